// A few hidden things to find inside a zone: what lies in a chest or in a wagon that has just been opened.
//
// The names follow from the hunt, which shares its own with the zone: for the task "tsk_childchest_aaa" the player
// finds "spr_childchest_aaa", below "obj_childchest_ho_root", and the step that it wins is "win_childchest".
#pragma once

#include <set>

#include "game/steps/hidden_objects.h"
#include "game/steps/puzzle.h"

namespace game {

struct ZoneHuntRows {
  std::string name;                 // "childchest"
  std::string reward;               // "councilicon1"
  std::vector<HiddenThing> things;  // one of each
  Names clutter;                    // drawings of what is only there
  bool rewardOpens = false;         // into a scene of its own, and is clicked instead of dragged
};

class ZoneHunt : public Puzzle {
 public:
  ZoneHunt(Game& game, ZoneHuntRows rows);

  void leave() override;
  void complete(Step& win) override;
  void sketch(const std::string& place, Point at) const override;

 protected:
  bool restore(const Value& state) override;
  Value state() const override;
  void enter() override;
  void show() override;
  void rest() override;
  void reset() override {}  // the hint helps here, and there is nothing to put back
  void skip() override {}

 private:
  std::string panel() const { return "spr_" + rows.name + "_task_panel"; }
  std::string object(const HiddenThing& thing) const { return "spr_" + rows.name + "_" + thing.name; }
  std::string prize() const { return "spr_" + rows.name + "_" + rows.reward; }
  std::string line(std::size_t thing) const;

  void find(std::size_t thing);
  void finish();
  void hint() const;

  const ZoneHuntRows rows;
  std::set<std::string> found_;
};

}  // namespace game
