// Small things that make it quicker to try something, and to see what is there. All of them end with the level.
#pragma once

#include "engine/bus.h"
#include "game/core/words.h"

namespace game {

class Game;

// What developers can do, with its key if it has one.
struct Command {
  int key;
  std::string text;
  Action act;
  bool inMenu = false;
};

class Aids {
 public:
  explicit Aids(Game& game);
  ~Aids();
  Aids(const Aids&) = delete;

  std::vector<Command> all();
  Names on() const;  // what is not as usual
  void follow();     // what opens must be seen, also by who has hidden all but the picture
  bool skipTale();   // false when nothing is told
  void showInterface(bool on);

 private:
  void skipPuzzle();
  void hide(const Names& kinds, const std::string& below);
  void changePace();
  void collect(bool all);
  void visit(const char* screen);
  void tellCollectibles();
  void logHints() const;
  void hold();
  std::string counts() const;

  Game& game_;
  double pace_ = 1;
  bool alone_ = false;  // the picture
  bool silent_ = false;
  bool held_ = false;   // as if the machine were slow
  bool fonts_ = false;  // are told, and not what is written
  engine::Subscription paceAsked_, fontsAsked_, silenceAsked_;
};

}  // namespace game
