// Lays out what is to be collected in a level, where no scene file has done so: each thing in a free spot of its place,
// so that it covers nothing that can be clicked, now or later.
#pragma once

namespace game {

class Game;

void layCollectibles(Game& game);  // after all places have been made

}  // namespace game
