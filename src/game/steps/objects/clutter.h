// Strews the things of a hidden-object scene over it, among many that are only there.
//
// They stand closely and overlap, each in a size, a tint and an angle of its own. No two that can be clicked
// are neighbours, so none covers another. A scene always looks the same.
//
// A thing is drawn by a picture below assets/things; while there is none, its name stands on it.
#pragma once

#include "game/steps/hidden_object_scene.h"

namespace game {

inline constexpr Point kWayBack{972, 594};  // in a corner, above the buttons: it is no find

void strew(Game& game, const HiddenObjectRows& scene, const std::string& place);

}  // namespace game
