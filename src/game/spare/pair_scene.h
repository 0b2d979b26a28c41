// A hidden-object scene in which two things belong together. The first one that is clicked shines until a second one
// is, and only the two of a pair are found.
#pragma once

#include "game/steps/hidden_object_scene.h"

namespace game {

// Each of its things lies there twice.
class PairScene : public HiddenObjectScene {
 public:
  using HiddenObjectScene::HiddenObjectScene;

  void Sketch() override;
  bool clk_hint() override;  // the partner of the one that shines, or a pair

 private:
  void pick(const HiddenThing& thing, const std::string& object);

  std::string picked_;
};

}  // namespace game
