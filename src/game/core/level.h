// What a level is made of, declared by its driver before it loads.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "game/core/words.h"

namespace game {

class Game;
class Module;

using ModuleMaker = std::function<std::unique_ptr<Module>(Game&)>;

struct Level {
  std::string name;      // "level"
  std::string type;      // the progress type that it plays: "std"
  std::string startRoom;

  // The module of the items that open into scenes of their own.
  std::string inventory() const { return name + "_inv"; }

  ModuleMaker items;                 // makes that module; some levels have none
  std::vector<ModuleMaker> modules;  // rooms, hidden-object scenes and mini-games, in load order
  Names progress_names;              // every event, in the order in which a player meets them
  Names level_tasks;                 // the events that move the objective on

  // Screens that belong to no level and can be visited in all: what has been won and collected, and who made it.
  std::map<std::string, ModuleMaker> guests;

  Names room_names;                            // of the modules, as they have been loaded
  std::map<std::string, std::string> exitroom;  // where a hidden-object scene leads back to
};

// Builds a level into a fresh game and enters it. The parameter comes from whoever switched to it.
using LevelDriver = std::function<void(Game&, const std::string& parameter)>;

}  // namespace game
