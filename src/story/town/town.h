// The first chapter: the town, from its gates to the prison.
#pragma once

#include "game/services/tutorial.h"
#include "story/chapter.h"

namespace game {

Chapter town();

// How the controls are taught; all of that happens here.
std::vector<TutorialStep> townLessons();

}  // namespace game
