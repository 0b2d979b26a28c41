// The button that opens the map.
#pragma once

#include "game/interface/buttons/corner_button.h"

namespace game {

class MapButton : public CornerButton {
 public:
  explicit MapButton(Game& game);

  // As long as it is locked, there is no quick way out.
  void Lock();
  void UnLock();

 protected:
  void build() override;
};

}  // namespace game
