// The frame around an open zoom zone, with the way out.
#pragma once

#include "interface/widget.h"

namespace game {

class ZoneFrame : public Widget {
 public:
  explicit ZoneFrame(Game& game) : Widget(game, "int_frame_subroom") {}

  void Construct(double /*width*/ = 0, double /*height*/ = 0) {}
  void Show(const Keys& /*opacity*/, const Keys& /*position*/, const Keys& /*scale*/) {}
  void Hide(const Keys& /*opacity*/, const Keys& /*position*/, const Keys& /*scale*/) {}
  void BlockClose(bool /*on*/) {}
  void ButtonCloseClick() {}
};

}  // namespace game
