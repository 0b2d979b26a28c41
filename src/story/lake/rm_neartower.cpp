// Below the tower, where the story ends. The dagger and the shield open the fight with the demon (see ho_demonho), and
// its own seal closes the portal for good.
#include "game/core/game.h"
#include "game/interface/buttons/map_button.h"
#include "game/rules/gates.h"
#include "game/rules/progress.h"
#include "game/steps/room.h"
#include "story/ending.h"
#include "story/lake/modules.h"

namespace game {

namespace {

const std::string kFight = "gho_neartower_demonho";
const Names kArms{"use_magicdagger", "use_magicshield"};
const Names kDemon{"vid_neartower_vid_static1_70", "vid_neartower_vid_static2_71"};
constexpr double kFar = 0.78, kFarY = 372;  // how it looks after a step back

class NearTower : public Room {
 public:
  explicit NearTower(Game& game) : Room(game, {.name = "neartower"}) { rows = story(); }

  // Only the dragon knows the way. The fight locks the map as well, before one can see that it was free.
  void PreOpen() override {
    Room::PreOpen();
    game.ui.mapButton->Lock();
  }
  void Close() override {
    Room::Close();
    game.ui.mapButton->UnLock();
  }

 private:
  RoomRows story();
  Step arm(const std::string& item, const std::string& sequence);
  void stepBack();
};

// The second one, whichever it is, lets the fight begin.
Step NearTower::arm(const std::string& item, const std::string& sequence) {
  const std::string held = "anm_neartower_anm_static_" + sequence;
  return use(item)
      .plays(held, sequence)
      .end({loop(held, "static_" + sequence)})
      .logic({when(kArms, enable(kFight))})
      .then([this] {
        if (game.progress->CheckRequirements(kArms)) game.gates->Gate_MDown(kFight);
      });
}

// The demon fears the dagger.
void NearTower::stepBack() {
  for (const std::string& demon : kDemon) {
    game.motion.animate(demon, Channel::Scale, {{0, Even, 1, 1}, {0.6, Both, kFar, kFar}});
    game.motion.animate(demon, Channel::Y, {{0, Even, game.stage[demon].y}, {0.6, Both, kFarY}});
  }
}

RoomRows NearTower::story() {
  return {
      .name = "neartower",
      .exits = {"grm_neartower_nearmill", kFight},
      .backdrop = "tower",
      .ambience = "aud_neartower_env",
      .theme = "reserved/aud_danger_moment3_mus",
      .arrivals = {{"clk_helloanim"}, {"clk_portalclose", {"win_demonho"}}},
      .steps =
          {
              click("helloanim")
                  .film({"vid_neartower_vid_hello", "aud_vid_hello", "aud_neartower_hello_1_voc", "", 0})
                  .frees(kArms),
              arm("magicdagger", "dagger"),
              arm("magicshield", "shield"),
              click("portalclose").sounds("").frees({"use_demonseal"}),
              use("demonseal").inChain().sounds("").frees({"clk_outro3"}).leadsTo("clk_outro3"),
              click("outro3")
                  .film({"vid_neartower_vid_outro", "aud_vid_outro3lvl", "aud_neartower_outro_1_voc", "", 0})
                  .endsChain({"use_demonseal"})
                  .then([this] { endStory(game); }),
          },
      .consequences = {{{"win_demonho"},
                        {remove("anm_neartower_anm_static_shield"), remove("anm_neartower_anm_static_dagger"),
                         remove("vid_neartower_vid_portal_static_48"), reveal("spr_neartower_back_2"),
                         remove("anm_neartower_anm_static_branches"), reveal("anm_neartower_anm_static_branches_2")}},
                       {{"use_magicdagger"}, {run([this] { stepBack(); })}}},
      .videos = {{.clips = kDemon, .place = name, .from = {"clk_helloanim"}, .until = {"win_demonho"}}},
      .nearMisses =
          {
              {"gfx_neartower_magicdagger_zone", {"magicshield"}},
              {"gfx_neartower_magicshield_zone", {"magicdagger"}},
              {"vid_neartower_vid_static1_70", {"magicdagger", "magicshield"}, "neartower_armed"},
              {"vid_neartower_vid_static2_71", {"magicdagger", "magicshield"}, "neartower_armed"},
          },
  };
}

}  // namespace

std::unique_ptr<Module> rm_neartower(Game& game) { return std::make_unique<NearTower>(game); }

}  // namespace game
