// Finds the step that the player can do next, from where they are.
//
// Which places a room has and what leads to them is read off once for each level: from the order of the
// story, the hint records and the gates in the scenes.
#pragma once

#include "game/rules/hints.h"

namespace game {

class HintSearch {
 public:
  explicit HintSearch(Game& game) : game_(game) {}

  void SmartHint_Init();

  // The event of the first step that can be done now, or nothing. The search without a room begins in the
  // zone or item scene that is open.
  std::string SmartHint_GetNearestPrg() const;
  std::string SmartHint_GetNearestPrg_InRoom(const std::string& room) const { return event(inRoom(room)); }

  // The step that the hint leads to: the nearest, else the first in the story whose room is open. A first look at a
  // room has no record; the way in is what is clicked.
  std::string next() const;

  // The places inside a room, in the order of the walkthrough.
  Names placesIn(const std::string& room) const;
  // The room from which a place is entered; empty when nothing is known.
  std::string roomOf(const std::string& place) const;
  // What is clicked there, or in the zone around it, to enter the place.
  std::string gateTo(const std::string& place) const;
  // Whether the player can get into a room now. Only a close-up room has no other way in than its gate.
  bool isOpen(const std::string& room) const;

 private:
  static constexpr std::size_t kNone = std::string::npos;  // after every step

  std::size_t inRoom(const std::string& room) const;
  std::size_t inPlace(const std::string& place) const;
  bool canBeDone(const std::string& event, const HintRecord& record, bool first) const;
  std::string event(std::size_t step) const;
  void link(const std::string& place, const std::string& room);

  Game& game_;
  std::map<std::string, std::vector<std::size_t>> steps_;  // of a place, as positions in the story
  std::map<std::string, Names> places_;                    // of a room
  std::map<std::string, std::string> rooms_;               // of a place
  std::map<std::string, std::string> entrances_;           // the first room with a gate to a place
};

}  // namespace game
