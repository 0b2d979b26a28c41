// What a player aims at, and what keeps them from it.
//
// A step happens at a spot: a keyhole, a wound, a hollow. Whoever means it points at the door, the patient or the
// wall, so these find the whole thing around a spot.
#pragma once

#include "game/core/words.h"

namespace game {

class Game;

bool isSeen(const Object& object);  // a thing, and no mere spot or backdrop

// The things that are seen there in a place: the nearest first, and a whole before its parts.
Names thingsAt(const Game& game, const std::string& place, Point onField);
Names thingsAround(const Game& game, const std::string& spot);
// The one that the spot is a part of; the spot itself, where it has the place to itself.
std::string thingAround(const Game& game, const std::string& spot);
// Whether whoever points at the thing means that spot: it is a part of the thing, or the way to a close-up of it.
bool isMeantBy(const Game& game, const std::string& thing, const std::string& spot);

// What has to be done before that step. Whoever waits in this room, or stands in the way there, comes first, where the
// heroine has a text for it, such as bbt_first_pepper; and so does what only has to be picked up.
bool nameWhatComesFirst(const Game& game, const std::string& step);

}  // namespace game
