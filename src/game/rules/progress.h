// What has happened in the story of the level that is played.
#pragma once

#include "game/core/record.h"

namespace game {

class Game;

class Progress {
 public:
  explicit Progress(Game& game) : game_(game) {}

  // Writes the event down and tells those who follow the progress. Raising the event is another step,
  // and the caller's (see Events).
  void SetEventDone(const std::string& event);
  bool IsEventDone(const std::string& event) const;
  void SetEventStart(const std::string& event);
  bool IsEventStart(const std::string& event) const;

  // Names of events, and of collected pieces such as "puzzle12" and "card3".
  bool CheckRequirements(const Names& names) const { return met(names) == names.size(); }
  std::size_t met(const Names& names) const;
  // Once the ones are done and as long as the others are not; without others, for ever.
  bool isBetween(const Names& from, const Names& until) const {
    return CheckRequirements(from) && (until.empty() || !CheckRequirements(until));
  }

  ProgressStore& store() const;
  ProgressEntry* find(const std::string& event) const;  // null for an event that the level doesn't know

 private:
  bool isMet(const std::string& name) const;
  ProgressEntry* known(const std::string& event) const;

  Game& game_;
};

}  // namespace game
