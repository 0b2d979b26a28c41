// The frame around an open zoom zone, with the ways out: its button, and everything around the zone.
//
// It grows and shrinks with the zone. Whatever belongs to the zone and must move with it hangs below the
// skin, whose origin is the middle of the zone.
#pragma once

#include "game/interface/widget.h"

namespace game {

class ZoneFrame : public Widget {
 public:
  explicit ZoneFrame(Game& game) : Widget(game, "int_frame_subroom") {}

  void Construct(double width, double height);  // around a zone of this size
  void Show(const Keys& opacity, const Keys& position, const Keys& scale);
  void Hide(const Keys& opacity, const Keys& position, const Keys& scale);
  void ButtonCloseClick();

 protected:
  void build() override;

 private:
  void move(const Keys& position, const Keys& scale);
};

}  // namespace game
