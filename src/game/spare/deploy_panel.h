// Lays the scene "deploy_inv_map" of the item "inv_map" over the game.
#pragma once

#include "game/interface/overlay.h"

namespace game {

class DeployPanel : public Overlay {
 public:
  explicit DeployPanel(Game& game) : Overlay(game, "int_deploy_inv", {1, 1, Both, Both}) {}

  void Show(const std::string& item);  // or puts away what is there
  void Hide();

 private:
  void build() override;

  std::string scene_;
};

}  // namespace game
