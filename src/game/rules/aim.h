// What a player aims at, and what keeps them from it.
//
// A step happens at a spot: a keyhole, a wound, a hollow. Whoever means it points at the door, the patient or the
// wall, so these find the whole thing around a spot.
#pragma once

#include "game/core/words.h"

namespace game {

class Game;

bool isSeen(const Object& object);  // a thing, and no mere spot or backdrop

// What a room shows of a close-up lies on the thing that leads there: "bat" for spr_castle_zz_bat_eye, else nothing.
std::string closeUpShownBy(const std::string& thing);

// The things that are seen there in a place: the nearest first, and a whole before its parts.
Names thingsAt(const Game& game, const std::string& place, Point onField);
Names thingsAround(const Game& game, const std::string& spot);
// The one that the spot is a part of; the spot itself, where it has the place to itself.
std::string thingAround(const Game& game, const std::string& spot);

// Whoever waits in this room, or stands in the way there, comes first. The heroine says so where she has a text for
// that step, such as bbt_first_pepper.
bool nameWhatComesFirst(const Game& game);

}  // namespace game
