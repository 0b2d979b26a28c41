// Shows a hint: sparks that spiral in on their target and leave a ring there, or a glow on an item of the bar.
#pragma once

#include "game/core/words.h"

namespace game {

class Game;

class HintEffect {
 public:
  explicit HintEffect(Game& game) : game_(game) {}

  // In the item scene, zone or room that the player sees. A target that shows one already keeps it.
  void HintShowAnm(const std::string& target);

  // The player has understood: the last effect goes at once. Any before it ends by itself.
  void DeleteHintFx();
  void DeleteZzHintFx(const std::string& zone);  // that an earlier visit has left there

 private:
  std::string space() const;
  void spiral(const std::string& target, const std::string& group);
  void glow(const std::string& item, const std::string& group);
  // Particles have no look.
  void light(const std::string& name, const std::string& group, const std::string& picture, const std::string& look,
             Point size);

  Game& game_;
  std::string latest_;
};

}  // namespace game
