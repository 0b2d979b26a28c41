// The beginning of the main game, played by somebody who only does what the hint button shows.
#include <algorithm>

#include "game/core/names.h"
#include "game/rules/progress.h"
#include "playing/playing.h"
#include "story/main_game.h"

namespace game {
namespace {

const std::string kHint = "obj_int_button_hint_button", kSkip = "obj_int_button_skip_button";
const Names kLights{"obj_hint_", "pfx_int_effects_ho_hint_"};

// What wants a click before the story goes on.
const std::string kTalk = "obj_int_dialog_character_input";
const Names kInTheWay{kTalk, "anm_entrypoint_intro", "obj_int_tutorial_buttons_right", "obj_int_dialog_ho_button",
                      "obj_int_dialog_hint_teleport"};

// What the lights of the hint gather around.
Names shown(const Stage& stage, const std::string& parent = std::string(Stage::kRoot)) {
  Names targets;
  for (const std::string& name : stage.children(parent)) {
    if (!stage.live(stage[name])) continue;
    const auto light =
        std::find_if(kLights.begin(), kLights.end(), [&](const std::string& start) { return name.starts_with(start); });
    if (light != kLights.end()) targets.push_back(name.substr(light->size()));
    else
      for (const std::string& below : shown(stage, name)) targets.push_back(below);
  }
  return targets;
}

void goOn(Playing& play) {
  const auto reachable = [&](const std::string& object) { return play.hand.reach(object).has_value(); };
  const auto waiting = [&] { return std::find_if(kInTheWay.begin(), kInTheWay.end(), reachable); };
  if (waiting() != kInTheWay.end()) return play.click(*waiting());
  const std::string& button = reachable(kSkip) ? kSkip : kHint;
  play.hand.wait(100);  // both take their time to be ready
  ASSERT_EQ(play.hand.click(button), "");
  if (button == kSkip) return play.settle();
  play.hand.wait(1.2);
  if (waiting() != kInTheWay.end()) return;
  std::string item, place;
  for (const std::string& target : shown(play.engine.stage)) (isItem(target) ? item : place) = target;
  if (!item.empty() && !place.empty()) return play.drop(item, place);
  if (!item.empty() || !place.empty()) return play.click(item + place);
  FAIL() << "the hint shows nothing";
}

TEST(Beginning, CanBePlayedByHintsAloneAndComesBackAfterEveryStep) {
  SaveFolder saves;
  Playing play(StartMainGame, saves.path);
  const auto done = [&] {
    const Names& story = play.game().level.progress_names;
    return std::count_if(story.begin(), story.end(),
                         [&](const std::string& event) { return play.game().progress->IsEventDone(event); });
  };
  auto before = done();
  const Names last{"clk_streetgate", "get_portraitpart1", "get_portraitpart2", "use_keyfavn"};
  for (int turns = 0; !play.game().progress->CheckRequirements(last); ++turns) {
    ASSERT_LT(turns, 300) << "the hints lead nowhere any more";
    goOn(play);
    if (HasFatalFailure()) return;
    // A conversation begins anew after loading.
    if (done() == before || play.hand.reach(kTalk)) continue;
    before = done();
    EXPECT_TRUE(play.comesBack()) << before;
  }
}

}  // namespace
}  // namespace game
