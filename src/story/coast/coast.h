// The second chapter: from the docks to the lighthouse, through the swamps and into the castle. The centaur and the
// vampiress each give a key of the council to whoever frees them.
#pragma once

#include "story/chapter.h"

namespace game {

Chapter coast();

}  // namespace game
