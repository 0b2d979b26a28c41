// Strews the things of a hidden-object scene over it, among many that are only there.
// A thing is drawn by a picture below assets/things; while there is none, its name stands on it.
#pragma once

#include "game/steps/hidden_object_scene.h"

namespace game {

inline constexpr Point kWayBack{972, 594};  // in a corner, above the buttons: it is no find
inline constexpr double kCover = 112;       // as large is what hides something

// Something can be done here: it has a light of the colour that its task has in the list.
Object& lightUp(Game& game, const std::string& name, const std::string& parent, Point at = {}, double size = kCover);

// A drawing that lies about.
Object& lay(Game& game, const std::string& name, const std::string& place, const std::string& drawing,
            const Strewing::Spot& spot, engine::Colour light = {});
void layClutter(Game& game, const std::string& place, const std::vector<Strewing::Other>& clutter,
                engine::Colour light = {});

void strew(Game& game, const HiddenObjectRows& scene, const std::string& place);

}  // namespace game
