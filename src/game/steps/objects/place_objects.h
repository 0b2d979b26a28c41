// All that the rows of a place speak of, so that it can be played before anybody has drawn it, and also afterwards: the
// gates that lead on, the things to click, and what a player does to them.
#pragma once

#include "game/steps/hidden_object_scene.h"
#include "game/steps/place.h"

namespace game {

void makeObjects(Game& game, const RoomRows& room);
void makeObjects(Game& game, const MiniGameRows& miniGame);
void makeObjects(Game& game, const HiddenObjectRows& scene);
// The scene inside an item. `area` is where things may lie, in its space.
void makeObjects(Game& game, const std::string& place, const std::vector<Step>& steps, const Rect& area);

}  // namespace game
