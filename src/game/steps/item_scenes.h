// The items of a level that open into a small scene of their own.
//
// They are one module, since an item goes wherever the player does: its steps wait for no room.
#pragma once

#include "game/steps/puzzle_host.h"

namespace game {

class ItemScenes : public PuzzleHost {
 public:
  // The module of the level "level" is "level_inv".
  ItemScenes(Game& game, std::vector<ItemSceneRows> scenes);

  void Tell() override;
  void MakeObjects() override;
  void Init() override;
  Puzzle* puzzleIn(const std::string& scene) const override;

  const std::vector<ItemSceneRows> scenes;

 private:
  std::string openPlace() const override;
};

}  // namespace game
