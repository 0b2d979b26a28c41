// A hidden-object scene in which two things belong together. The first one that is clicked shines until a second one
// is, and only the two of a pair are found.
#pragma once

#include "game/spare/pair_panel.h"
#include "game/steps/hidden_object_scene.h"

namespace game {

// Each of its things lies there twice.
class PairScene : public HiddenObjectScene {
 public:
  // `closed` is the drawing of what each thing lies in until it is picked, such as "box". Without it they all lie open.
  // `last` is the thing that closes the scene, if one does.
  PairScene(Game& game, HiddenObjectRows rows, std::string closed = "", std::string last = "");

  void MakeObjects() override;
  bool clk_hint() override;  // the partner of the one that shines, or a pair

 private:
  void refresh() override;
  void pick(const HiddenThing& thing, const std::string& object);
  void compare(const HiddenThing& thing, const std::string& first, const std::string& second);
  void open(const std::string& object, bool on);
  void sound(const std::string& object) const;  // of what opens, and closes again
  std::size_t pairsFound() const;

  const std::string closed_, last_;
  PairPanel panel_;
  std::string picked_;
};

}  // namespace game
