// On the item "inv_casket": the way into the scene "mg_casket", and back to the room that the player came from. It
// tells whether an item can be used in there, or something else be done.
#pragma once

#include "game/interface/widget.h"

namespace game {

class CasketButton : public Widget {
 public:
  explicit CasketButton(Game& game) : Widget(game, "int_cube") {}

  enum class State { Passive, Opened, Active };
  State GetState() const { return state_; }

  void Load();  // after everything that may have changed it

 private:
  void build() override;
  void press();

  State state_ = State::Passive;
};

}  // namespace game
