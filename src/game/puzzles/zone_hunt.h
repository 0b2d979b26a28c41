// A few hidden things to find inside a zone: what lies in a chest or in a wagon that has just been opened.
//
// The names follow from the hunt, which shares its own with the zone: for the task "tsk_childchest_aaa" the player
// finds "spr_childchest_aaa", below "obj_childchest_ho_root", and the step that it wins is "win_childchest". The
// root comes with the step that opens the hunt.
#pragma once

#include <set>

#include "game/steps/hidden_objects.h"
#include "game/steps/step.h"

namespace game {

struct ZoneHuntRows {
  std::string name;                 // "childchest"
  std::string opening;              // "clk_childchest": from then on it can be played
  std::string reward;               // "councilicon1"
  std::vector<HiddenThing> things;  // one of each
  Names clutter;                    // drawings of what is only there
};

class ZoneHunt {
 public:
  ZoneHunt(Game& game, ZoneHuntRows rows);

  std::string root() const { return "obj_" + rows.name + "_ho_root"; }
  Step won();  // its row in the zone

  void sketch() const;
  void play();   // as the zone opens, and once the hunt has been opened
  void leave();  // once the zone has closed

 private:
  std::string panel() const { return "spr_" + rows.name + "_task_panel"; }
  std::string object(const HiddenThing& thing) const { return "spr_" + rows.name + "_" + thing.name; }
  std::string prize() const { return "spr_" + rows.name + "_" + rows.reward; }
  std::string line(std::size_t thing) const;

  void restore();
  void save() const;
  void find(std::size_t thing);
  void win();
  void hint() const;

  Game& game;
  const ZoneHuntRows rows;
  std::set<std::string> found_;
  bool restored_ = false;  // once for each level load
};

}  // namespace game
