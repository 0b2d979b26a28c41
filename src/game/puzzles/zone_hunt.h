// A few hidden things to find inside a zone: what lies in a chest or in a wagon that has just been opened.
//
// The names follow from the hunt, which shares its own with the zone, as a rule: for the task "tsk_childchest_aaa" the
// player finds "spr_childchest_aaa", below "obj_childchest_ho_root", and the step that it wins is "win_childchest".
#pragma once

#include <set>

#include "game/steps/hidden_object_scene.h"
#include "game/steps/puzzle.h"

namespace game {

struct ZoneHuntRows {
  std::string name;                 // "childchest"
  std::string reward;               // "councilicon1"
  std::vector<HiddenThing> things;  // one of each
  Names clutter;                    // drawings of what is only there
  std::vector<Surface> surfaces{heap({-215, -60}, {215, -60}, 190, 92)};
  bool rewardOpens = false;          // into a scene of its own, and is clicked instead of dragged
  std::vector<Reveal> reveals = {};  // what has to be clicked away from something; that names it in its `after`
  bool pictures = false;             // the panel shows them, each as soon as its turn has come
  std::string zone = name;
  std::string part = "";   // the pick-up that comes with it, when the reward is one of several parts
  bool restStays = false;  // what wasn't wanted goes on lying there
};

class ZoneHunt : public Puzzle {
 public:
  ZoneHunt(Game& game, ZoneHuntRows rows);

  void leave() override;
  void complete(Step& win) override;
  void sketch(const std::string& place, Point at) const override;

  const ZoneHuntRows rows;

 protected:
  bool restore(const Value& state) override;
  Value state() const override;
  void enter() override;
  void show() override;
  void rest() override;
  void reset() override {}  // the hint helps here, and there is nothing to put back
  void skip() override { finish(); }

 private:
  std::string panel() const { return "spr_" + rows.zone + "_task_panel"; }
  std::string object(const HiddenThing& thing) const { return "spr_" + rows.zone + "_" + thing.name; }
  std::string prize() const;
  std::string line(std::size_t thing) const;
  std::string cover(const std::string& reveal) const { return "gfx_" + rows.zone + "_" + reveal + "_zone"; }

  bool isFound(const std::string& thingOrReveal) const { return found_.contains(thingOrReveal); }
  bool canBeFound(const HiddenThing& thing) const;
  std::string next(const std::string& thingOrReveal) const;  // the object to click on the way to it
  std::string next() const;                                  // the same for the first that is still wanted
  void refresh();                                            // what can be found now, and what the panel says of it
  void find(const HiddenThing& thing);
  void uncover(const Reveal& reveal);
  void finish();
  void leaveRest();
  void sketchPanel() const;

  std::set<std::string> found_;  // and uncovered
};

}  // namespace game
