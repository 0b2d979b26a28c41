// What the heroine thinks, in the black bar: where something leads, what is missing, what went wrong.
#pragma once

#include "shared/words.h"

namespace game {

class Game;

class Captions {
 public:
  explicit Captions(Game&) {}

  // The text is "bbt_" and the id. With a count, one of its numbered variants.
  void ShowBbt(const std::string& /*id*/, int /*count*/ = 0, bool /*random*/ = false) {}
  void ShowBbtIfExist(const std::string& /*id*/) {}
  void ShowBbtOpn(const std::string& /*room*/) {}
  void ShowBbtAfter(const std::string& /*event*/) {}
  void WrongApply() {}
};

}  // namespace game
