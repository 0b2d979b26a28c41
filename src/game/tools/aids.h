// Small things that make it quicker to try something, and to see what is there. All of them end with the level.
#pragma once

#include <array>
#include <optional>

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

 private:
  void skipTale();
  void skipPuzzle();
  void hide(const Names& kinds, const std::string& below);
  void changePace();
  void switchSound();
  void collect(bool all);
  void visit(const char* screen);
  void tellCollectibles();
  void logHints() const;
  void hold();
  std::string counts() const;

  Game& game_;
  std::optional<std::array<double, 4>> loud_;  // the player's volumes, while all is silent
  double pace_ = 1;
  bool held_ = false;   // as if the machine were slow
  bool fonts_ = false;  // are told, and not what is written
  engine::Subscription paceAsked_, fontsAsked_;
};

}  // namespace game
