// The black bar with what the heroine thinks.
#pragma once

#include "interface/widget.h"

namespace game {

class CaptionBar : public Widget {
 public:
  explicit CaptionBar(Game& game) : Widget(game, "int_blackbartext") {}

  void Show(const std::string& /*text*/, Action /*end*/ = {}) {}
  void HideLipSink(const std::string& /*zone*/) {}  // a speaking line of that zone falls silent
};

}  // namespace game
