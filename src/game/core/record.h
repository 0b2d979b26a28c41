// Everything that is saved for a player: the progress of all games, and how they like to play.
//
// A scene, an inventory, a gate is never saved. It follows from the events that are done, which are
// replayed onto the fresh scenes when a level loads.
#pragma once

#include <array>
#include <map>
#include <string>
#include <vector>

#include "game/core/words.h"

namespace game {

struct Find {
  std::string task;    // of a scene with tasks
  std::string item;    // of a scene with an item panel
  std::string object;  // what was found
  bool operator==(const Find&) const = default;
};

// How far one event of the story has come.
struct ProgressEntry {
  int done = 0;
  int start = 0;
  double skiptimer = 1;               // of a puzzle: the share of the skip button's recharge still to run
  std::vector<Find> found;            // of a hidden-object scene, in the order made
  std::map<std::string, int> unmark;  // its marked tasks, and whether each has been freed
  Value state;                        // of a puzzle or scene: whatever it keeps, checked when it is read
  bool isHalfDone() const { return start > 0 && done == 0; }
  bool operator==(const ProgressEntry&) const = default;
};

struct ProgressCommon {
  bool gamestart = false;
  bool gamewin = false;
  std::string chapter;      // the level that plays it
  std::string currentroom;  // where the next load starts; empty for the level's own start
  std::string currentmaproom;
  double hinttimer = 0;  // the share of the hint button's recharge still to run
  Value more;            // what one kind of story alone keeps
  bool operator==(const ProgressCommon&) const = default;
};

struct ProgressStore {
  ProgressCommon common;
  std::map<std::string, ProgressEntry> events;
  bool operator==(const ProgressStore&) const = default;
};

enum class GameMode { Casual, Advanced, Hardcore, Custom };

struct CustomMode {
  bool skip = true, hint = true, cursor = true, plus_inv = true;
  bool sparkle_area = true, tutorial = true, tasks = true, text = true;
  double hint_value = 60, skip_value = 60;  // seconds
  bool operator==(const CustomMode&) const = default;
};

struct Achievements {
  std::map<std::string, int> counter, counter_std, counter_ext;
  std::map<std::string, bool> flag, done;
  Value data = Value::object();
  std::vector<bool> miniature = std::vector<bool>(12), morphtrash = std::vector<bool>(28);
  std::vector<bool> card = std::vector<bool>(12);
  std::vector<bool> puzzle = std::vector<bool>(48), puzzle_done = std::vector<bool>(48);
  std::vector<bool> puzzle_screen = std::vector<bool>(4), done_puzzle_screen = std::vector<bool>(4);
  bool operator==(const Achievements&) const = default;
};

struct ProfileRecord {
  std::map<std::string, std::string> project;  // name and version of the game that wrote it
  GameMode gamemode = GameMode::Casual;
  CustomMode gamemode_custom;
  bool inventory_autohide = false;
  std::string currentprogress = "std";
  std::map<std::string, ProgressStore> progress;  // by progress type
  bool bonusunlock = false;
  std::map<std::string, std::string> task_current;  // the objective of each progress type
  Achievements achievements;
  std::map<std::string, int> bbt;  // the caption variant shown last
  int wrongapply = 0;              // the number of the sentence that the last wrong item got to hear
  int strategy_guide_page = -1;
  bool is_scr = false;
  Value bot;

  ProgressStore& current() { return progress[currentprogress]; }
  bool operator==(const ProfileRecord&) const = default;
};

struct ProgressType {
  const char* name;
  const char* level;
};
inline constexpr std::array<ProgressType, 4> kProgressTypes{
    {{"std", "level"}, {"ext", "levelext"}, {"scr", "levelscr"}, {"sgm", "levelsgm"}}};

Value toValue(const ProfileRecord& record);

// False, and no change, when the value is not a record.
bool fromValue(const Value& value, ProfileRecord& record);

}  // namespace game
