// What a player aims at, and what keeps them from it. A step happens at a spot: a keyhole, a wound, a hollow. Whoever means it points at the
// door, the patient or the wall, so these find the whole thing around a spot.
#pragma once

#include "game/core/words.h"

namespace game {

class Game;

// A thing, and no mere spot: the bare backdrop is none.
bool isSeen(const Object& object);
// What is seen there of the things in a place, the nearest first, and a whole
// before its parts.
Names thingsAt(const Game& game, const std::string& place, Point onField);
// The things that a spot lies on, and the one that it is a part of: the spot itself, where it has the place to itself.
Names thingsAround(const Game& game, const std::string& spot);
std::string thingAround(const Game& game, const std::string& spot);
// Whoever waits in a room, or stands in the way there, comes first: the heroine names them, where she has a text
// such as bbt_first_pepper for the step.
bool nameWhatComesFirst(const Game& game);

}  // namespace game
