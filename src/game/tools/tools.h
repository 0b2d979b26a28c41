// The developers' tools: they get anywhere in the story, and say what is wrong there.
//
// Alt+F1 opens the panel, which lists all of them with their keys (see tools.cpp). Only developer builds have this
// folder.
#pragma once

#include <filesystem>

#include "game/core/words.h"

namespace game {

class Application;

// For every level that starts from now on. Reviews are saved in the folder.
void addDeveloperTools(Application& application, const std::filesystem::path& reviews);

// The names of all numbers that a developer can configure, some of them for each step of the story.
Names settings(const Names& steps);

}  // namespace game
