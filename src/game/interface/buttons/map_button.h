// The button that opens the map.
#pragma once

#include "game/interface/buttons/corner_button.h"

namespace game {

class MapButton : public CornerButton {
 public:
  explicit MapButton(Game& game);

  // From now on there is no quick way out, until the level is left.
  void Lock();

 protected:
  void build() override;
};

}  // namespace game
