// Ten buttons that want to be pressed in the right order. A right one lights a lamp; a wrong one puts all of them out
// again, and the player begins anew. Nothing of that is remembered.
//
// It is part of a step of its zone (a click), which it performs once all digits have been entered.
#pragma once

#include "game/core/words.h"

namespace game {

class Game;

class Keypad {
 public:
  // "net" and "combination" for "zz_net" and "clk_combination"
  Keypad(Game& game, std::string zone, std::string name, std::vector<int> code)
      : game_(game), prefix_("spr_" + zone + "_" + name + "_"), name_(std::move(name)), code_(std::move(code)) {}

  void sketch(const std::string& panel) const;  // the place of the step, which exists already
  void bind();
  void hint() const;

 private:
  std::string button(int digit) const { return prefix_ + std::to_string(digit); }
  std::string lamp(const char* colour, std::size_t number) const {
    return prefix_ + "light_" + colour + "_" + std::to_string(number + 1);
  }
  void press(int digit);
  void wrong();

  Game& game_;
  const std::string prefix_, name_;
  const std::vector<int> code_;
  std::size_t entered_ = 0;  // all of them right
};

}  // namespace game
