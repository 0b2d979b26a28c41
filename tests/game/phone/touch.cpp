#include "game/phone/touch.h"

#include "playing/playing.h"

namespace game {
namespace {

struct TouchTest : testing::Test {
  SaveFolder saves;
  Playing play{[](Game&, const std::string&) {}, saves.path};
  Game& game = play.game();
  Touch& touch = *game.touch;

  Object& make(const std::string& name, const std::string& parent = std::string(Stage::kRooms)) {
    Object& object = game.stage.create(Kind::Sprite, name, parent);
    object.x = 300;
    object.y = 300;
    object.width = object.height = 50;
    object.input = true;
    return object;
  }
  bool glows(const std::string& exit) { return game.motion.running(exit + "_focus", Channel::Opacity); }
};

TEST_F(TouchTest, TheFirstPauseToEndFreesThePointer) {
  int pressed = 0, ended = 0;
  make("thing").onPress = [&] { ++pressed; };
  touch.TapDown(0.5, [&] { ++ended; });
  play.engine.tick(0.2);
  touch.TapDown(0.7, [&] { ++ended; });
  EXPECT_NE(play.hand.click("thing"), "");
  play.engine.tick(0.3);
  EXPECT_EQ(play.hand.click("thing"), "");
  EXPECT_EQ(pressed, 1);
  EXPECT_EQ(ended, 1);
}

TEST_F(TouchTest, ExitsGlowFromTheStartOrOnceTheStoryHasOpenedThem) {
  game.stage.create(Kind::Group, "rm_square", Stage::kRooms);
  game.level.room_names = {"rm_square"};
  for (const std::string room : {"street", "edorahouse", "entrypoint"}) {
    make("grm_square_" + room, "rm_square").input = room == "entrypoint";
    make("grm_square_" + room + "_focus", "rm_square").opacity = 0;
  }
  touch.findExits();
  touch.GrmLightOn("rm_square");
  EXPECT_TRUE(glows("grm_square_entrypoint"));
  EXPECT_FALSE(glows("grm_square_street"));

  touch.GrmEventLightOn("grm_square_street_focus");
  touch.GrmEventLightOff("grm_square_entrypoint_focus");
  play.engine.tick(0.1);
  touch.GrmLightOn("rm_square");
  EXPECT_TRUE(glows("grm_square_street"));
  EXPECT_FALSE(glows("grm_square_entrypoint"));
  EXPECT_FALSE(glows("grm_square_edorahouse"));
}

TEST_F(TouchTest, ARoomComesToLightOnce) {
  game.stage.create(Kind::Group, "rm_yard", Stage::kRooms);
  for (const char* name : {"gfx_yard_well", "grm_yard_hall", "gzz_yard_cellar", "gzz_yard_chest"})
    make(name, "rm_yard");
  game.stage["gzz_yard_cellar"].visible = false;  // takes no time from what can be seen
  touch.AnimRoomGmfx("rm_yard");
  EXPECT_EQ(game.stage["gzz_yard_chest"].opacity, 0);
  EXPECT_EQ(game.stage["grm_yard_hall"].opacity, 1);
  play.engine.tick(1);
  EXPECT_EQ(game.stage["gfx_yard_well"].opacity, 1);
  EXPECT_EQ(game.stage["gzz_yard_chest"].opacity, 0);
  play.engine.tick(0.5);
  EXPECT_EQ(game.stage["gzz_yard_chest"].opacity, 1);
  touch.AnimRoomGmfx("rm_yard");
  EXPECT_EQ(game.stage["gzz_yard_chest"].opacity, 1);
}

TEST_F(TouchTest, SmallVideosAreEnlargedOnce) {
  make("vid_docks_vid_intro2").pictureOffset.x = 40;
  make("vid_docks_vid_anim_order").scaleX = 0.5;
  game.level.smallVideos = {{"docks", {"vid_docks_vid_intro2", "vid_docks_vid_anim_order"}}};
  touch.VideoResizeInRoom("rm_docks");
  touch.VideoResizeInRoom("rm_docks");
  EXPECT_DOUBLE_EQ(game.stage["vid_docks_vid_intro2"].scaleY, 2.1);
  EXPECT_EQ(game.stage["vid_docks_vid_intro2"].pictureOffset.x, 20);
  EXPECT_EQ(game.stage["vid_docks_vid_anim_order"].scaleX, 0.5);
}

TEST_F(TouchTest, ATapOnAnItemPointsAndThenPresses) {
  game.stage.create(Kind::Group, "hub", Stage::kRooms);
  std::string heard;
  Object& item = make("inv_rope", "hub");
  item.onEnter = [&] { heard += "name "; };
  item.onPress = [&] { heard += "taken"; };
  make("inv_plain", "hub").x = 500;
  touch.InventoryPopupInit("hub");
  play.engine.input.move({300, 300});
  EXPECT_EQ(heard, "");
  EXPECT_EQ(play.hand.click("inv_rope"), "");
  EXPECT_EQ(heard, "name taken");
  EXPECT_EQ(play.hand.click("inv_plain"), "");
}

TEST_F(TouchTest, PhonesZoomOnlyIntoHiddenObjectScenes) {
  const std::tuple<bool, const char*, bool> cases[]{
      {true, "ho_caveho", true}, {true, "rm_castle", false}, {false, "ho_caveho", false}, {true, "", false}};
  for (const auto& [on, room, allowed] : cases) {
    touch.Scale(on, room);
    EXPECT_EQ(play.engine.display.zoomAllowed, allowed) << room;
  }
}

}  // namespace
}  // namespace game
