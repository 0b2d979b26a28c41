// The third chapter: the silver lake, the forest and the mill, and the tower where the story ends.
#pragma once

#include "story/chapter.h"

namespace game {

Chapter lake();

}  // namespace game
