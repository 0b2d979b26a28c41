// Things that move when they are clicked, just for the fun of it.
#pragma once

#include "game/core/words.h"

namespace game {

class Game;

struct Toy {
  std::string object;
  std::string sequence = "", sound = "";
  std::string idle = "";  // what it does all the time
  bool leaves = false;    // and does not come back
};

// For MakeObjects(), where no scene file has them; that says where they are.
void makeToys(Game& game, const std::string& place, const std::vector<Toy>& toys);
// For Init().
void bindToys(Game& game, const std::vector<Toy>& toys);

}  // namespace game
