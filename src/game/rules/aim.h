// What a player aims at. A step happens at a spot: a keyhole, a wound, a hollow. Whoever means it points at the
// door, the patient or the wall, so these find the whole thing around a spot.
#pragma once

#include "game/core/words.h"

namespace game {

class Game;

// What is seen on top there, of the things in a place: the bare backdrop is none.
std::string thingAt(const Game& game, const std::string& place, Point onField);
// The thing that a spot is a part of; the spot itself, where it has the place to itself.
std::string thingAround(const Game& game, const std::string& spot);

}  // namespace game
