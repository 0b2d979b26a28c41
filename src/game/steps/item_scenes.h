// The items of a level that open into a small scene of their own.
//
// They are one module, since an item goes wherever the player does: its steps wait for no room.
#pragma once

#include "game/core/module.h"
#include "game/steps/place.h"

namespace game {

class ItemScenes : public Module {
 public:
  // The module of the level "level" is "level_inv".
  ItemScenes(Game& game, std::vector<ItemSceneRows> scenes);

  void Sketch() override;
  void Init() override;
  void Reset() override;
  void Skip() override;

 private:
  Puzzle* puzzle() const;  // of the scene that is open

  const std::vector<ItemSceneRows> scenes_;
};

}  // namespace game
