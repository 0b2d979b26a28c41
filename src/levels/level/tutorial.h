// How the main game teaches its controls: a bubble of the tutorial window for each thing, once its time has
// come.
//
// Every step is an event of the progress list. It is done when the player has answered its bubble, or when the
// player needs no such help, so nothing is explained twice. Rooms and widgets only say when a step may come;
// whether it does, and what follows, stands in its row.
#pragma once

#include "shared/words.h"

namespace game {

class Game;
struct TutorialStep;

class Tutorial {
 public:
  explicit Tutorial(Game& game) : game_(game) {}

  // Before the level loads. In a level that doesn't teach, nothing here does anything.
  void Init();

  void first(const std::string& step);                      // "tutorial_get"
  void TutorialDisable();                                   // no more help at all
  bool skippable() const { return teaches_ && !skipped_; }  // the player may still skip the ordinary steps

 private:
  bool isDue(const TutorialStep& step) const;
  bool isWanted(const TutorialStep& step) const;
  void show(const TutorialStep& step);
  void answered(const std::string& button);
  void click(const TutorialStep& step);
  void TutorialSpecialDisable();
  void close();

  Game& game_;
  bool teaches_ = false;
  bool skipped_ = false;
  const TutorialStep* current_ = nullptr;  // whose bubble is up
  std::vector<engine::Subscription> messages_;
};

}  // namespace game
