// The sparkles that show a hint inside a hidden-object scene.
#pragma once

#include "game/interface/widget.h"

namespace game {

class Sparkle : public Widget {
 public:
  explicit Sparkle(Game& game) : Widget(game, "int_effects") {}

 protected:
  void build() override;

 private:
  void shine(const Value& target);
  void watch(const std::string& sparks, const std::string& target);

  engine::Subscription hint_;
};

}  // namespace game
