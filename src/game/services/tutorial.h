// How a game teaches its controls: a bubble of the tutorial window for each thing, once its time has
// come.
//
// Every step is an event of the progress list. It is done when the player has answered its bubble, or when the
// player needs no such help, so nothing is explained twice. Rooms and widgets only say when a step may come;
// whether it does, and what follows, stands in its row.
#pragma once

#include "game/core/record.h"
#include "game/interface/notices/tutorial_window.h"

namespace game {

class Game;

struct TutorialStep {
  std::string name;
  Point at;          // the window's centre, where that covers nothing that it shows
  Names shows = {};  // objects that it points at; it only comes where they are. The bar stays open for an item.

  // It comes when all of `after` and none of `before` are done, only `in` one place, or while a puzzle is `untouched`.
  Names after, before;
  std::string in, untouched;

  bool special = false;              // explains more than the ordinary controls, and isn't skipped with them
  bool CustomMode::*help = nullptr;  // not for who plays without this help
  bool notHardcore = false;

  bool announcement = false;  // explains a notification, which stays for it

  std::string next;  // comes after the answer, and after some seconds
  double wait = 0;
  std::string with;  // is explained by this one as well
};

class Tutorial {
 public:
  explicit Tutorial(Game& game) : game_(game) {}

  // Before the level loads. The first step asks whether the player wants the others. In a level that doesn't teach,
  // nothing here does anything.
  void Init(std::vector<TutorialStep> steps);

  void ask(Action then);                                           // the first step; what follows waits for the answer
  void first(const std::string& step);                             // "tutorial_get"
  void known(const std::string& step);                             // the player has found it out without a tip
  void TutorialDisable();                                          // no more help at all
  bool skippable() const { return !steps_.empty() && !skipped_; }  // the player may still skip the ordinary steps

 private:
  const std::string& question() const { return steps_.front().name; }
  bool isDue(const TutorialStep& step) const;
  bool isWanted(const TutorialStep& step) const;
  bool isHere(const TutorialStep& step) const;
  bool isTheMoment(const TutorialStep& step) const;
  void wait(const std::string& step, double seconds);
  void show(const TutorialStep& step);
  void answered(const std::string& button);
  void goOn();
  void click(const TutorialStep& step);
  void skipOrdinary();
  void close();

  Game& game_;
  std::vector<TutorialStep> steps_;
  bool skipped_ = false;
  const TutorialStep* current_ = nullptr;  // whose bubble is up
  Action then_;                            // waits for the answer to the question
  std::vector<engine::Subscription> messages_;
};

}  // namespace game
