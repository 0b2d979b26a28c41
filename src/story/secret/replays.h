// What can be played again in the secret room, in the order in which the player leafs through it.
#pragma once

#include "game/core/module.h"

namespace game {

struct Replay {
  std::string place;    // "mg_toswamps"
  std::string drawing;  // what stands for it, below assets/things
  ModuleMaker make;
};

std::vector<Replay> miniGames();
std::vector<Replay> hiddenObjectScenes();

// The room that leads to all of them.
std::unique_ptr<Module> rm_secretroomscr(Game& game);

}  // namespace game
