// Lays out what is to be collected in a level, where no scene file has done so: each thing in a free spot of its place,
// so that it covers nothing that can be clicked, now or later.
#pragma once

#include <string>

namespace game {

class Game;

void layCollectibles(Game& game);  // after all places have been made

// What a shape-changer is for a moment.
std::string disguiseOf(int number);

// Two pictures of one thing. It stays the usual one for so many seconds, and is the other one for a moment.
void changeShape(Game& game, const std::string& usual, const std::string& other, double stays);

}  // namespace game
