// Announces achievements and collected pieces. What comes while one is on screen waits for its turn, and no time runs
// out behind a film, a talk, a prize or whatever else lies over it.
#pragma once

#include <deque>

#include "game/interface/overlay.h"

namespace game {

struct Announcement {
  std::string what;          // an achievement, or "card", "puzzle", "morphing", "morphtrash" for a found piece
  std::optional<int> count;  // found so far, or the step that an achievement has reached
  std::string picture = "";  // of what was found
};

class Notifications : public Overlay {
 public:
  explicit Notifications(Game& game)
      : Overlay(game, "int_panel_notification", {0.6, 0.6, SlowDown, SpeedUp, false, -420}, Edge::Left) {}

  void Show(const Announcement& announcement);
  void Hide();

 private:
  void build() override;
  void next();
  bool isHidden() const;
  bool meetsWords(const Rect& own) const;
  void stay(double seconds);
  std::string fill(const Announcement& announcement);  // and the lesson about it
  void offer();                                        // the way to where it is collected
  void press();

  std::deque<Announcement> waiting_;
  Announcement now_;
  std::string screen_;  // which the button leads to
};

}  // namespace game
