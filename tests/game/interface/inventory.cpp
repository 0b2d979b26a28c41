// The bar as a player meets it: things fly in, are dragged out, come back or are used up.
#include "game/interface/panels/inventory.h"

#include "game/core/level_load.h"
#include "game/core/names.h"
#include "playing/playing.h"

namespace game {
namespace {

const Names kThings{"rope", "lamp", "key", "coin", "map", "axe", "bell", "cup"};

void attic(Game& game, const std::string&) {
  RoomRows rows{.name = "attic", .steps = {use("lamp").at("spr_attic_hook").plays("anm_attic_hook", "swing")}};
  Names events{"opn_attic", "use_lamp"};
  for (const std::string& thing : kThings) {
    rows.steps.push_back(get(thing));
    events.push_back("get_" + thing);
  }
  for (const char* widget : {"int_inventory", "int_pause"}) game.ui.WidgetAdd(widget, 9);
  game.ui.WidgetAdd("int_button_lock", 0);
  game.level = {
      .name = "test", .type = "std", .startRoom = "rm_attic", .modules = {room(rows)}, .progress_names = events};
  LevelLoad(game);
}

class Bar : public testing::Test {
 protected:
  SaveFolder saves;
  Playing play{attic, saves.path};
  Inventory& bar = *play.game().ui.inventory;

  static std::string thing(const std::string& item) { return "spr_attic_" + item; }
  bool open() { return play["int_inventory_impl"].y < 700; }
  void take(int many) {
    for (int at = 0; at < many; ++at) play.click(thing(kThings[at]));
  }
  // What can be seen, from left to right.
  Names shown() {
    Names names;
    for (const std::string& item : bar.things())
      if (play["hub_int_inventory_" + GetObjectName(item)].opacity == 1) names.push_back(GetObjectName(item));
    return names;
  }
};

TEST_F(Bar, WhatIsTakenFliesInAndGoesWithItsUse) {
  play["inv_lamp"].onEnter = [this] { play["inv_lamp"].tag = "own"; };
  ASSERT_EQ(play.hand.click(thing("lamp")), "");
  play.hand.wait(0.3);
  EXPECT_TRUE(play.engine.stage.exists(thing("lamp"))) << "in the air";
  EXPECT_FALSE(play.hand.reach("inv_lamp"));
  play.settle();
  EXPECT_FALSE(play.engine.stage.exists(thing("lamp")));

  play.drop("inv_lamp", thing("rope"));
  EXPECT_EQ(play.engine.stage.parent("inv_lamp"), "itm_int_inventory_lamp") << "nothing to do there: it is back";
  EXPECT_EQ(play["inv_lamp"].tag, "own") << "its own handlers go on";
  play.drop("inv_lamp", "spr_attic_hook");
  EXPECT_FALSE(bar.holds("inv_lamp"));
  EXPECT_EQ(play.engine.stage.parent("inv_lamp"), "int_inventory_items_hub");
  EXPECT_FALSE(play.engine.stage.exists("hub_int_inventory_lamp"));
  EXPECT_FALSE(play["inv_lamp"].onDragStart) << "the bar has let go of it";
}

TEST_F(Bar, AButtonIsPressedAlsoWithAnItemInHand) {
  const std::string pin = "obj_int_button_lock";
  take(1);
  const bool before = bar.InventoryAutoHideGet();
  play.drop("inv_rope", pin);
  EXPECT_EQ(bar.InventoryAutoHideGet(), before) << "it has only been let go there";
  play.click("inv_rope");
  play.click(pin);
  EXPECT_NE(bar.InventoryAutoHideGet(), before);
  EXPECT_EQ(play.engine.input.dragged(), "") << "it is back";
}

TEST_F(Bar, ComesBackFromASaveWithoutFlights) {
  take(3);
  play.game().player.Save();
  Playing again(attic, saves.path);
  EXPECT_EQ(again.game().ui.inventory->things(), bar.things());
  for (const std::string& item : bar.things()) EXPECT_TRUE(again.hand.reach(item)) << item;
}

TEST_F(Bar, ShowsAWindowOfItsSlots) {
  play.engine.display.wideScreen = false;
  take(8);
  EXPECT_EQ(shown(), (Names{"key", "coin", "map", "axe", "bell", "cup"})) << "the last one taken can be seen";
  EXPECT_FALSE(play.hand.reach("obj_int_inventory_btn_right"));
  ASSERT_EQ(play.hand.click("obj_int_inventory_btn_left"), "");
  play.click("obj_int_inventory_btn_left");
  EXPECT_EQ(shown().front(), "rope") << "a second click while the slots still move";
  EXPECT_FALSE(play.hand.reach("obj_int_inventory_btn_left"));
  bar.ShowObject("inv_bell");
  bar.InventoryItemRemove("inv_axe");
  play.settle();
  EXPECT_EQ(shown(), (Names{"rope", "lamp", "key", "coin", "map", "bell"})) << "the row stays full";
  play.engine.display.wideScreen = true;
  play.settle();
  EXPECT_EQ(shown().size(), 7) << "a wide field has room for more";
}

TEST_F(Bar, KeepsOneThingInTheFirstPlace) {
  play.engine.display.wideScreen = false;
  bar.KeepFirst("inv_map");
  take(8);
  EXPECT_EQ(shown(), (Names{"map", "key", "coin", "axe", "bell", "cup"}));
  bar.ShowObject("inv_rope");
  play.settle();
  EXPECT_EQ(shown(), (Names{"map", "rope", "lamp", "key", "coin", "axe"}));
  bar.InventoryItemRemove("inv_map");
  play.settle();
  EXPECT_EQ(shown(), (Names{"rope", "lamp", "key", "coin", "axe", "bell"}));
}

TEST_F(Bar, SurvivesItemsThatVanishOnTheWay) {
  std::string ends;
  const auto add = [&](const std::string& from, char mark) {
    bar.InventoryItemAdd("inv_coin", thing(from), [&ends, mark] { ends += mark; });
  };
  add("rope", 'a');
  add("rope", 'x');  // a second click on the same thing
  play.hand.wait(0.2);
  add("key", 'b');
  EXPECT_EQ(bar.InventoryItemAddFly("inv_coin"), 2);
  play.settle();
  EXPECT_EQ(ends, "ab");
  EXPECT_EQ(bar.InventoryItemAddFly("inv_coin"), 0);

  // Removed in flight, and there again before the old flight has ended.
  add("map", 'c');
  bar.InventoryItemRemove("inv_coin");
  play.hand.wait(0.2);
  add("axe", 'd');
  EXPECT_EQ(bar.InventoryItemAddFly("inv_coin"), 1);
  play.settle();
  EXPECT_EQ(ends, "abd");

  // Removed while it is on the pointer: the next press is an ordinary one.
  ASSERT_EQ(play.hand.click("inv_coin"), "");
  EXPECT_EQ(play.engine.input.dragged(), "inv_coin");
  bar.InventoryItemRemove("inv_coin");
  EXPECT_EQ(play.engine.input.dragged(), "");
  play.click(thing("bell"));
  EXPECT_TRUE(bar.holds("inv_bell"));
}

TEST_F(Bar, ARefusedDropLeavesTheItemOnThePointer) {
  take(2);
  bar.InvSetDropable("inv_lamp", false, true);
  ASSERT_EQ(play.hand.drop("inv_lamp", "spr_attic_hook"), "");
  EXPECT_EQ(play.engine.input.dragged(), "inv_lamp");
  ASSERT_EQ(play.hand.click("spr_attic_hook"), "");
  play.settle();
  EXPECT_FALSE(bar.holds("inv_lamp"));
}

TEST_F(Bar, OpensAndClosesByItselfOnlyWhenItMay) {
  EXPECT_TRUE(open()) << "a new player has it pinned";
  play.hand.wait(12);
  EXPECT_TRUE(open());
  play.click("obj_int_button_lock");
  play.hand.wait(1);
  EXPECT_FALSE(open());

  ASSERT_EQ(play.hand.click(thing("rope")), "");
  play.hand.wait(0.6);
  EXPECT_TRUE(open()) << "for what flies in";
  play.hand.wait(1);
  EXPECT_FALSE(open());

  play.click("spr_int_inventory_tab");
  play.click(thing("key"));
  play.hand.wait(5);
  EXPECT_TRUE(open()) << "the player has opened it";
  play.hand.wait(6);
  EXPECT_FALSE(open());

  bar.TempLock(true);
  play.hand.wait(15);
  EXPECT_TRUE(open()) << "somebody points into it";
  bar.TempLock(false);
  play.hand.wait(1);
  EXPECT_FALSE(open());

  play.click("obj_int_button_lock");
  bar.InventoryAutoHideSave();
  play.game().player.Save();
  Playing again(attic, saves.path);
  EXPECT_LT(again["int_inventory_impl"].y, 700) << "pinned for good";
}

TEST_F(Bar, ThePauseOverlayWorksWhileTheRestOfTheDisplayDoesNot) {
  take(1);
  play.game().ui.InterfaceSetInput(false);
  EXPECT_FALSE(play.hand.reach("inv_rope"));
  play.engine.bus.send(engine::message::kPaused);
  play.hand.wait(1);
  EXPECT_TRUE(play.hand.reach("obj_int_pause_pause"));
  play.engine.bus.send(engine::message::kUnpaused);
  play.game().ui.InterfaceSetInput(true);
  play.settle();
  EXPECT_TRUE(play.hand.reach("inv_rope"));
}

}  // namespace
}  // namespace game
