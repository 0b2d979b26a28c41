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

// A room on the map.
struct MapRoom {
  std::string name;  // "square" for "rm_square"
  int page;
  Point at;             // on the page, where a narrow field shows it as well
  std::string drawing;  // one of assets/things
};

// Leads from one page of the map to another, once the player has been in this room.
struct MapArrow {
  int from, to;
  std::string room;
};

struct MapRows {
  std::vector<MapRoom> rooms;
  std::vector<MapArrow> arrows;
};

// Things to be collected, of one kind. Number one lies in the first place and so on: "square" is the room, and
// "square/statue" a zone of it.
struct CollectibleRows {
  std::string kind;  // see rules/collectibles
  Names places;
};

struct Level {
  std::string name;  // "level"
  std::string type;  // the progress type that it plays: "std"
  std::string startRoom;

  // The module of the items that open into scenes of their own.
  std::string inventory() const { return name + "_inv"; }

  ModuleMaker items;                 // makes that module; some levels have none
  std::vector<ModuleMaker> modules;  // rooms, hidden-object scenes and mini-games, in load order
  Names progress_names;              // every event, in the order in which a player meets them
  Names level_tasks;                 // the events that move the objective on
  MapRows map;                       // rooms that the level hasn't are not shown
  std::vector<CollectibleRows> collectibles;
  std::map<std::string, Names> smallVideos;  // drawn larger than they are, by the place in which, or in a zone of which

  // Screens that belong to no level and can be visited in all: what has been won and collected, and who made it.
  std::map<std::string, ModuleMaker> guests;

  Names room_names;                             // of the modules, as they have been loaded
  std::map<std::string, std::string> exitroom;  // where a hidden-object scene leads back to
};

// Builds a level into a fresh game and enters it. The parameter comes from whoever switched to it.
using LevelDriver = std::function<void(Game&, const std::string& parameter)>;

}  // namespace game
