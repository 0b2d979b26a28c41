#include "game/services/background_videos.h"

#include <algorithm>

#include "game/core/level_load.h"
#include "game/steps/room.h"
#include "playing/playing.h"

namespace game {
namespace {

const std::string kSound = "levels/common/audio/aud_fire";

struct Hall : Room {
  explicit Hall(Game& g)
      : Room(g, {.name = "hall",
                 .exits = {"grm_hall_yard"},
                 .steps = {click("door")},
                 .zones = {{.name = "desk", .steps = {get("pen")}}}}) {}
  void Init() override {
    Room::Init();
    game.stage.create(Kind::Video, "vid_fire", name).clips[""] = {2, 20};
    game.platform.sound.seconds[kSound] = 10;
    game.videos->VidStaticInit(
        {.clips = {"vid_fire"}, .place = name, .until = {"clk_door"}, .least = 1, .most = 1, .sounds = {"aud_fire"}});
  }
};

void level(Game& game, const std::string&) {
  game.ui.WidgetAdd("int_frame_subroom", 8);
  game.level = {.name = "test",
                .type = "std",
                .startRoom = "rm_hall",
                .modules = {[](Game& g) { return std::make_unique<Hall>(g); },
                            room({.name = "yard", .exits = {"grm_yard_hall"}})},
                .progress_names = {"opn_hall", "clk_door", "get_pen", "opn_yard"}};
  LevelLoad(game);
}

TEST(BackgroundVideos, GoOnFromWhereTheyWereUntilTheStoryEndsThem) {
  SaveFolder saves;
  Playing play(level, saves.path);
  const auto playedFor = [&](double seconds) {
    int moved = 0;
    for (double waited = 0; waited < seconds; waited += 0.1) {
      const double before = play["vid_fire"].frame;
      play.hand.wait(0.1);
      moved += play["vid_fire"].frame != before;
    }
    return moved;
  };
  const auto heard = [&] {
    const std::vector<engine::Playing>& all = play.engine.sound.playing();
    return std::count_if(all.begin(), all.end(),
                         [](const engine::Playing& one) { return one.path == kSound && !one.paused; });
  };
  EXPECT_GT(playedFor(7), 35) << "two seconds, and then a second of rest";

  // Covered and left, both while it plays and while it rests.
  for (const char* away : {"gzz_hall_desk", "grm_hall_yard"})
    for (const double later : {0.5, 1.5}) {
      SCOPED_TRACE(away);
      play.hand.wait(later);
      play.click(away);
      EXPECT_EQ(playedFor(4), 0);
      EXPECT_EQ(heard(), 0);
      play.click(std::string(away) == "gzz_hall_desk" ? "obj_int_frame_subroom_button" : "grm_yard_hall");
      EXPECT_EQ(heard(), 1);
      EXPECT_GT(playedFor(4), 15);
    }

  play.click("gfx_hall_clk_door_zone");
  playedFor(3);
  EXPECT_EQ(playedFor(4), 0);
  play.game().videos->VidStaticShow("vid_fire");
  EXPECT_GT(playedFor(6), 30) << "the story has the last word";
  play.click("grm_hall_yard");
  play.click("grm_yard_hall");
  EXPECT_GT(playedFor(6), 30) << "also for whoever comes back";
}

}  // namespace
}  // namespace game
