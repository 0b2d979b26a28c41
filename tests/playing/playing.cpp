#include "playing/playing.h"

#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <map>
#include <sstream>

#include "game/core/names.h"
#include "game/core/navigation.h"
#include "game/core/rooms.h"
#include "game/hints/search.h"
#include "game/interface/panels/inventory.h"
#include "game/interface/panels/item_viewer.h"
#include "game/rules/progress.h"
#include "game/rules/puzzles.h"
#include "game/services/near_view.h"
#include "game/steps/steps.h"

namespace game {

namespace {

struct Thing {
  std::string place;  // that it lies in
  const Object* object;
};
using Things = std::map<std::string, Thing>;

bool isPlace(const std::string& name) {
  return isRoom(name) || isZone(name) || isMiniGame(name) || isHiddenObjectScene(name) ||
         name.starts_with("inv_complex_");
}

// Clocks, sparks, lights under the pointer, birds and what else plays in the background are no part of the story, and
// neither is a puzzle that nobody has brought near.
bool passes(const Object& object) {
  const std::string& name = object.name;
  if (name.ends_with("_zoom") && !object.visible) return true;
  return object.scenery || !object.acts.empty() || object.kind == Kind::Timer || object.kind == Kind::Particles ||
         name.ends_with("_focus") || name.starts_with("obj_hint_") || name.starts_with("fly_");
}

void collect(Game& game, const Object& object, const std::string& around, Things& things) {
  if (passes(object)) return;
  const bool item = game.ui.inventory->holds(object.name);
  const std::string &place = item || isPlace(object.name) ? object.name : around, room = game.rooms->GetCurrentRoom();
  const bool here = place == room || isItem(place) || (isZone(place) && game.hintSearch->roomOf(place) == room);
  // Whether a place itself is open is up to the player.
  if (here && (item || place != object.name)) things[object.name] = {place, &object};
  for (const Object* child : object.children) collect(game, *child, place, things);
}

// How it was left by somebody who touched it before its time.
bool idles(const Game& game, const Object& object) {
  const auto& rows = game.steps->rows();
  return std::any_of(rows.begin(), rows.end(), [&](const auto& row) {
    return std::ranges::any_of(row.second.step.idles, [&](const Step::Idle& idle) {
      return idle.object == object.name && (idle.sequence == object.sequence || idle.after == object.sequence);
    });
  });
}

std::string differences(Game& left, Game& loaded, const std::string& name, const Object& before, const Object& after) {
  std::ostringstream told;
  const auto compare = [&](const char* what, const auto& one, const auto& other) {
    if (one != other) told << "\n  " << name << ": " << what << " was " << one << ", is " << other;
  };
  const auto fades = [&](Game& game) { return game.motion.running(name, Channel::Opacity); };
  compare("visible", before.visible, after.visible);
  compare("input", before.input, after.input);
  compare("active", before.active, after.active);
  if (!fades(left) && !fades(loaded)) compare("opacity", before.opacity, after.opacity);
  if (before.sequence == after.sequence && before.playing == after.playing && before.frame == after.frame)
    return told.str();
  if (idles(left, before) || idles(loaded, after)) return told.str();
  compare("sequence", before.sequence, after.sequence);
  compare("playing", before.playing, after.playing);
  if (!before.playing && !after.playing) compare("frame", before.frame, after.frame);
  return told.str();
}

}  // namespace

SaveFolder::SaveFolder() {
  static std::atomic<int> number = 0;
  path = std::filesystem::temp_directory_path() /
         ("game-test-" + std::to_string(getpid()) + "-" + std::to_string(++number));
  std::filesystem::remove_all(path);  // of a run that was stopped, and had the same number
  std::filesystem::create_directories(path);
}

SaveFolder::~SaveFolder() { std::filesystem::remove_all(path); }

Playing::Playing(LevelDriver driver, const std::filesystem::path& saves, engine::Config config,
                 std::map<std::string, LevelDriver> others)
    : engine({ASSETS, saves}, std::move(config)),
      application(engine, (others.emplace("test", driver), std::move(others)), "test"),
      driver_(driver) {
  if (!engine.profiles.current()) {
    engine.profiles.add("Ann");
    application.player.ProfileSet("Ann", true);
  }
  engine.start();
  settle();
}

void Playing::click(const std::string& object) {
  ASSERT_EQ(hand.click(object), "");
  settle();
}

void Playing::drop(const std::string& item, const std::string& target) {
  ASSERT_EQ(hand.drop(item, target), "");
  settle();
}

void Playing::drag(const std::string& piece, Point to) {
  const auto from = hand.reach(piece);
  ASSERT_TRUE(from) << piece;
  const Point here = engine.stage.toField(piece), there{from->x + to.x - here.x, from->y + to.y - here.y};
  engine.input.press(*from);
  engine.input.move(there);
  engine.input.release(there);
  settle();
}

void Playing::settle() {
  EXPECT_EQ(hand.settle(90), "");  // the last film and the credits take more than a minute
  EXPECT_FALSE(game().locks->any());
}

void Playing::beginAt(const std::string& step) {
  engine.switchLevel({"test", step});
  settle();
}

testing::AssertionResult Playing::comesBack() {
  engine.bus.send(engine::message::kClosing);
  SaveFolder copy;
  std::filesystem::copy(engine.folders.saves, copy.path, std::filesystem::copy_options::recursive);
  Playing again(driver_, copy.path, engine.config);
  const std::string here = game().rooms->GetCurrentRoom(), there = again.game().rooms->GetCurrentRoom();
  // Who has won a scene and still looks at the prize goes on outside, and has it already.
  const bool won = hand.reach("obj_int_dialog_ho_button").has_value();
  if (won || game().progress->store().common.currentroom != here) return testing::AssertionSuccess();
  if (there != here) return testing::AssertionFailure() << "the game goes on in " << there << ", not in " << here;
  // The same zone, close-up and item are open in both.
  if (game().navigation->IsInSubRoom()) again.game().navigation->GotoSubRoom(game().navigation->GetCurrentSubRoom());
  again.settle();
  const bool near = game().nearView->isNear();
  if (near != again.game().nearView->isNear())
    again.game().nearView->mmgZoomShow("win_" + (near ? game() : again.game()).puzzles->current_mg);
  if (game().ui.viewer->IsOnScreen()) again.game().ui.viewer->Show(game().ui.viewer->GetCurrentName());
  again.settle();
  Things left, loaded;
  collect(game(), engine.stage[Stage::kRoot], "", left);
  collect(again.game(), again.engine.stage[Stage::kRoot], "", loaded);

  std::string told;
  for (const auto& [name, thing] : left) {
    const auto found = loaded.find(name);
    if (found == loaded.end()) told += "\n  " + name + ": was in " + thing.place + ", is gone";
    else if (found->second.place != thing.place)
      told += "\n  " + name + ": was in " + thing.place + ", is in " + found->second.place;
    else told += differences(game(), again.game(), name, *thing.object, *found->second.object);
  }
  for (const auto& [name, thing] : loaded)
    if (!left.contains(name)) told += "\n  " + name + ": was gone, is in " + thing.place;
  return told.empty() ? testing::AssertionSuccess() : testing::AssertionFailure() << "after loading," << told;
}

}  // namespace game
