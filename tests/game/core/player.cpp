// What a player has done must survive whatever becomes of the game, and what the disk says is not believed blindly.
#include "game/core/player.h"

#include <fstream>

#include "game/core/level_load.h"
#include "game/core/navigation.h"
#include "game/core/rooms.h"
#include "game/rules/progress.h"
#include "playing/playing.h"

namespace game {
namespace {

RoomRows hall() { return {.name = "hall", .exits = {"grm_hall_yard"}, .steps = {get("apple"), get("pear")}}; }

void orchard(Game& game, const std::string&) {
  game.ui.WidgetAdd("int_dialog", 30);
  game.level = {.name = "test",
                .type = "std",
                .startRoom = "rm_hall",
                .modules = {room(hall()), room({.name = "yard"})},
                .progress_names = {"opn_hall", "get_apple", "get_pear", "opn_yard"}};
  LevelLoad(game);
}

TEST(Player, LosesNothingByLookingAtAnotherProfileOrClosing) {
  SaveFolder saves;
  {
    Playing play(orchard, saves.path);
    Player& player = play.application.player;
    play.engine.profiles.add("Ben");
    play.click("spr_hall_apple");
    EXPECT_TRUE(player.ProfileSet("Ben", true));
    EXPECT_EQ(player.record.current().events["get_apple"].done, 0);
    for (const int pears : {0, 1}) {
      EXPECT_TRUE(player.ProfileSet("Ann"));
      auto& events = player.record.current().events;
      EXPECT_EQ(events["get_apple"].done, 1);
      EXPECT_EQ(events["get_pear"].done, pears);
      events["get_pear"].done = 1;
    }
    play.game().bus.send(engine::message::kClosing);
    Value stored;
    engine::ProfileStore(saves.path, play.engine.texts).load(stored);
    EXPECT_EQ(stored["project"]["name"], play.engine.texts.text("window_title_ce"));
  }
  Playing play(orchard, saves.path);
  for (const char* event : {"get_apple", "get_pear"}) EXPECT_TRUE(play.game().progress->IsEventDone(event)) << event;
}

// The disk takes its own time, which the clock of the tests doesn't know.
void untilWritten(Playing& play) {
  do play.hand.wait(1.1);
  while (play.engine.profiles.saving());
}

TEST(Player, LosesNoStepToAPowerCut) {
  SaveFolder saves;
  Playing play(orchard, saves.path);
  play.application.player.background = true;
  for (const char* fruit : {"apple", "pear"}) {
    play.click(std::string("spr_hall_") + fruit);
    untilWritten(play);
    Playing next(orchard, saves.path);
    EXPECT_TRUE(next.game().progress->IsEventDone(std::string("get_") + fruit));
  }
}

TEST(Player, PlaysOnWhereNothingCanBeSavedAndIsToldOnce) {
  SaveFolder saves;
  std::ofstream(saves.path / "file") << "in the way";
  Playing play(orchard, saves.path / "file" / "saves");
  play.application.player.background = true;
  untilWritten(play);
  play.settle();
  EXPECT_NE(play["txt_int_dialog"].text.find("can't be saved"), std::string::npos) << play["txt_int_dialog"].text;
  play.click("obj_dialog_transpanent");
  play.click("spr_hall_apple");
  untilWritten(play);
  play.click("spr_hall_pear");
  EXPECT_TRUE(play.game().progress->IsEventDone("get_pear"));
}

TEST(Player, StartsSoundlyFromADamagedOrForeignSave) {
  const struct {
    const char* path;
    Value value;
    const char* room;
  } cases[]{
      {"/progress/std/common/currentroom", "rm_yard", "rm_yard"},
      {"/progress/std/common/currentroom", "rm_cellar", "rm_hall"},
      {"/progress/std/common/currentroom", "RoomLayer", "rm_hall"},
      {"/progress/std/common/hinttimer", 1e12, "rm_hall"},
      {"/progress/std/events/get_unicorn", {{"done", 1}}, "rm_hall"},
      {"/progress/std/events/get_apple/done", -7, "rm_hall"},
      {"/progress/std/events/get_apple/start", 1, "rm_hall"},  // taking an apple is never half done
      {"/progress/std/events", Value::object(), "rm_hall"},
      {"/currentprogress", "../level", "rm_hall"},
      {"/achievements/data", 3, "rm_hall"},
      {"/progress", "lost", "rm_hall"},  // no record at all: the version before it is played
  };
  for (const auto& [path, value, room] : cases) {
    SCOPED_TRACE(path + (": " + value.dump()));
    SaveFolder saves;
    {
      Playing play(orchard, saves.path);
      play.game().bus.send(engine::message::kClosing);
      engine::ProfileStore store(saves.path, play.engine.texts);
      Value record;
      store.load(record);
      record[Value::json_pointer(path)] = value;
      EXPECT_TRUE(store.save(record));
    }
    Playing play(orchard, saves.path);
    EXPECT_EQ(play.game().rooms->GetCurrentRoom(), room);
    const ProgressStore& store = play.game().progress->store();
    EXPECT_LE(store.common.hinttimer, 1);
    EXPECT_EQ(store.events.at("get_apple").done, 0);
    if (room == std::string("rm_hall")) {
      EXPECT_TRUE(play.hand.reach("spr_hall_apple"));
    }
  }
}

TEST(Player, NeverWritesAnEmptyRecordOverOneThatCannotBeRead) {
  SaveFolder saves;
  engine::ProfileStore(saves.path, {}).add("Ann");
  std::ofstream(saves.path / "1.json") << "not a saved game";
  {
    Playing play(orchard, saves.path);
    play.game().bus.send(engine::message::kClosing);
  }
  EXPECT_FALSE(std::filesystem::exists(saves.path / "1.json"));
  EXPECT_TRUE(std::filesystem::exists(saves.path / "1.json.damaged-1"));
}

}  // namespace
}  // namespace game
