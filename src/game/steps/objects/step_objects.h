// What the steps of a place speak of: the thing that is clicked, taken or used on, all that moves or changes then, and
// the items of the bar.
#pragma once

#include "game/steps/objects/layout.h"

namespace game {

void makeSteps(Game& game, const std::string& place, const std::vector<Step>& steps, Spots spots);

// What effects speak of, beside the thing that they belong to.
void makeChanges(Game& game, const std::string& place, const Effects& effects, Point at);

}  // namespace game
