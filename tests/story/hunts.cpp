// Every hidden-object scene of the story, each opened by itself: somebody who only does what the hints show
// finds everything, with a walk outside in the middle, and a save brings back each step.
#include "game/core/level_load.h"
#include "game/core/messages.h"
#include "game/core/navigation.h"
#include "game/core/rooms.h"
#include "game/interface/notices/notifications.h"
#include "game/interface/panels/inventory.h"
#include "game/interface/panels/item_panel.h"
#include "game/interface/panels/task_panel.h"
#include "game/rules/hidden_objects.h"
#include "playing/playing.h"
#include "story/coast/modules.h"
#include "story/lake/modules.h"
#include "story/spring/modules.h"
#include "story/town/modules.h"

namespace game {
namespace {

struct Hunt {
  const char *scene, *room, *reward;
  std::unique_ptr<Module> (*make)(Game&);
};

constexpr Hunt kHunts[]{
    {"attichoext", "nearcastleext", "bellowsext", ho_attichoext},
    {"barnhoext", "entrypointext", "axeext", ho_barnhoext},
    {"behindaltarext", "underworldext", "mittenext", ho_behindaltarext},
    {"caveho", "nearmill", "fishingrod", ho_caveho},
    {"demonho", "neartower", "demonseal", ho_demonho},
    {"intomp", "castle", "bloodbank", ho_intomp},
    {"lumberroom", "kennel", "statuettewolf", ho_lumberroom},
    {"members", "edorahouse", "ink", ho_members},
    {"memories", "lighthouse", "pencil", ho_memories},
    {"newsstand", "square", "newspaper", ho_newsstand},
    {"patrol", "nearprison", "patrolbadge1", ho_patrol},
    {"plants", "voodoostore", "lavender", ho_plants},
    {"products", "lighthouse", "nutsbank", ho_products},
    {"underwindowext", "voodoostoreext", "phoenixfeatherext", ho_underwindowext},
};

const Hunt& hunt(std::string_view scene) { return *std::ranges::find(kHunts, scene, &Hunt::scene); }

LevelDriver onlyThis(const Hunt& hunt) {
  return [hunt](Game& game, const std::string&) {
    for (const char* widget : {"inventory", "taskpanel", "itempanel", "effects", "button_hint", "panel_notification"})
      game.ui.WidgetAdd(std::string("int_") + widget, 9);
    game.ui.WidgetAdd("int_dialog_ho", 30);
    const std::string name = hunt.scene, outside = hunt.room;
    game.level = {.name = "test",
                  .type = "std",
                  .startRoom = "rm_" + outside,
                  .modules = {room({.name = outside, .exits = {"gho_" + outside + "_" + name}}), hunt.make},
                  .progress_names = {"opn_" + outside, "opn_" + name, "win_" + name}};
    LevelLoad(game);
  };
}

// What a hint in the scene would sparkle on, without the pictures in the panel.
Names hint(Playing& play) {
  Names objects;
  const auto heard = play.game().bus.on(message::kPointAt, [&](const Value& message) {
    for (const Value& target : message["hint"])
      if (!target["itempanel"]) objects.push_back(target["obj_name"]);
  });
  play.game().ui.tasks->HoHintShow();
  play.game().ui.items->HoHintShow();
  return objects;
}

class Hunts : public testing::TestWithParam<Hunt> {};

TEST_P(Hunts, AreWonByWhoFollowsTheHints) {
  const Hunt hunt = GetParam();
  const std::string name = hunt.scene, outside = hunt.room, way = "gho_" + outside + "_" + name;
  SaveFolder saves;
  Playing play(onlyThis(hunt), saves.path);
  play.engine.display.wideScreen = false;
  play.click(way);
  const std::string wayBack = "grm_" + name + "_" + outside;
  int steps = 0;
  while (!play["int_dialog_ho"].active) {
    const Names objects = hint(play);
    ASSERT_FALSE(objects.empty()) << "after " << steps << " steps";
    ASSERT_LT(++steps, 60);
    SCOPED_TRACE(objects.front());
    if (objects.size() == 1) {
      ASSERT_EQ(play.hand.click(objects.front()), "");
    } else {
      ASSERT_EQ(objects.size(), 2u);
      const bool second = play[objects.back()].draggable;
      ASSERT_EQ(play.hand.drop(objects[second], objects[!second]), "");
    }
    play.settle();
    ASSERT_TRUE(play.comesBack());
    if (steps != 8 || !play.hand.reach(wayBack)) continue;
    play.click(wayBack);
    play.click(way);
  }
  for (const std::string& object : play.engine.stage.children("ho_" + name))
    if (const std::string picture = play[object].picture; !picture.empty()) {
      EXPECT_TRUE(std::filesystem::exists(play.engine.folders.assets / (picture + ".svg"))) << picture;
    }
  play.click("obj_int_dialog_ho_button");
  EXPECT_EQ(play.game().rooms->GetCurrentRoom(), "rm_" + outside);
  EXPECT_TRUE(play.game().ui.inventory->holds(std::string("inv_") + hunt.reward));
  EXPECT_FALSE(play.engine.stage.exists(way));
}

TEST(Patrol, DropsItsPlateEvenIfTheGameEndedBefore) {
  SaveFolder saves;
  {
    Playing play(onlyThis(hunt("patrol")), saves.path);
    play.click("gho_nearprison_patrol");
    for (const char* thing : {"aaa", "bbb", "ccc", "ddd"})
      ASSERT_EQ(play.hand.click(std::string("spr_patrol_") + thing), "");
    EXPECT_TRUE(play.engine.stage.exists("spr_patrol_taskpanel_part_1"));
    play.game().bus.send(engine::message::kClosing);
  }
  Playing play(onlyThis(hunt("patrol")), saves.path);
  EXPECT_FALSE(play.engine.stage.exists("spr_patrol_taskpanel_part_1"));
}

INSTANTIATE_TEST_SUITE_P(Story, Hunts, testing::ValuesIn(kHunts),
                         [](const auto& hunt) { return std::string(hunt.param.scene); });

TEST(Barn, TakesAFittingAnywhereOnItsDoor) {
  SaveFolder saves;
  Playing play(onlyThis(hunt("barnhoext")), saves.path);
  HiddenObjects& found = *play.game().hiddenObjects;
  const std::string way = "gho_entrypointext_barnhoext", fitting = "spr_barnhoext_taskpanel_item_1";
  play.click(way);
  for (const char* row : {"lock_1", "panel_1"}) found.UnmarkTask("barnhoext", row);
  play.click("grm_barnhoext_entrypointext");
  play.click(way);
  const Point door = play.engine.stage.toField("anm_barnhoext_middle");
  for (const Point to : {Point{door.x - 250, door.y}, Point{door.x + 90, door.y + 110}}) {
    EXPECT_FALSE(found.IsUnmarkedTask("barnhoext", "item_1"));
    play.drag(fitting, to);
  }
  EXPECT_TRUE(found.IsUnmarkedTask("barnhoext", "item_1"));
}

TEST(Barn, AHorseshoeOpensTheFirstLockThatItTouches) {
  SaveFolder saves;
  Playing play(onlyThis(hunt("barnhoext")), saves.path);
  play.click("gho_entrypointext_barnhoext");
  const Point second = play.engine.stage.toField("spr_barnhoext_taskpanel_lock_2"),
              third = play.engine.stage.toField("spr_barnhoext_taskpanel_lock_3");
  play.drag("spr_barnhoext_item_lock_1", {(second.x + third.x) / 2, second.y - 80});
  EXPECT_TRUE(play.game().hiddenObjects->IsUnmarkedTask("barnhoext", "lock_2"));
}

TEST(Demon, IsSeenFightingByWhoHasEnlargedThePicture) {
  SaveFolder saves;
  Playing play(onlyThis(hunt("demonho")), saves.path);
  play.click("gho_neartower_demonho");
  Object& picture = play[std::string(Stage::kLevel)];
  picture.scaleX = picture.scaleY = 1.1;
  for (const char* thing : {"aaa", "bbb", "ccc"}) play.click(std::string("spr_demonho_") + thing);
  EXPECT_EQ(picture.scaleX, 1);
}

TEST(Patrol, ANoticeWaitsWhereItWouldHideWhatIsToBeFound) {
  SaveFolder saves;
  Playing play(onlyThis(hunt("patrol")), saves.path);
  play.engine.display.wideScreen = false;
  play.click("gho_nearprison_patrol");
  play.game().ui.notifications->Show({.what = "card", .count = 1});
  play.hand.wait(2);
  EXPECT_FALSE(play["int_panel_notification"].active);
  ASSERT_EQ(play.hand.click("spr_patrol_ccc"), "");
  play.hand.wait(3);
  EXPECT_TRUE(play["int_panel_notification"].active);
}

}  // namespace
}  // namespace game
