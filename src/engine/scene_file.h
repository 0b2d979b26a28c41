// Scene files: the objects of a place, as an artist writes them down.
//
//   <scene>
//     <group name="rm_square">
//       <sprite name="spr_square_lamp" x="310" y="220" width="60" height="140" picture="..."/>
//       <animation name="anm_square_door"> <sequence name="open" seconds="1.5"/> </animation>
//     </group>
//   </scene>
//
// An element names its kind; its attributes are the properties of Object, and what is left out stays
// as it is. A file may therefore speak of objects that exist already: it changes only what it says
// about them, and moves them only when it has them elsewhere in the tree.
//
// Only who is spoken of elsewhere needs a name. `like="crowd"` puts all that crowd.xml, beside this file, holds into a
// group. How films are written is told in film.h.
#pragma once

#include <filesystem>
#include <functional>
#include <string_view>

#include "engine/log.h"
#include "engine/stage.h"

namespace engine {

// Makes a pointer handler of the call that an attribute such as press="rm_square.get_lamp" names.
using Binder = std::function<Handler(std::string_view call)>;

// False when the file is there but damaged; one line in the log then says where. A missing file is
// no error, since everything can be sketched.
bool loadScene(const std::filesystem::path& file, Stage& stage, const Binder& bind, Log& log);

// As the file's header says it; nothing for a missing or unreadable file.
Point pictureSize(const std::filesystem::path& png);

}  // namespace engine
