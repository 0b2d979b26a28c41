#include "playing/players.h"

#include <algorithm>
#include <numbers>

#include "engine/finger.h"
#include "game/core/names.h"
#include "game/core/navigation.h"
#include "game/rules/progress.h"
#include "game/tools/auto_player.h"

namespace game {

namespace {

bool isDone(Playing& play, const std::string& step) { return play.game().progress->IsEventDone(step); }

void playOn(Playing& play, AutoPlayer& player, const Names& until, const Action& afterStep = {},
            const Action& beforeTurn = {}) {
  const auto done = [&] {
    return std::ranges::count_if(play.game().level.progress_names,
                                 [&](const auto& step) { return isDone(play, step); });
  };
  auto before = done();
  while (!play.game().progress->CheckRequirements(until)) {
    if (beforeTurn) beforeTurn();
    ASSERT_TRUE(player.turn() && player.trouble().empty()) << player.trouble() << "\n" << player.problem();
    play.settle();
    if (play.game().progress->CheckRequirements(until)) return;
    if (std::exchange(before, done()) != before && afterStep) afterStep();
    if (testing::Test::HasFatalFailure()) return;
  }
}

using Choice = std::function<std::string(AutoPlayer& player, const Names& now)>;

void playInAnyOrder(Playing& play, const Names& until, const Choice& choose) {
  Names before;
  std::string last;
  AutoPlayer player(play.game(), [&](const std::string& onTheWayTo) {
    if (!onTheWayTo.empty()) return onTheWayTo;
    const Names now = player.possible();
    for (const std::string& other : before)
      EXPECT_TRUE(isDone(play, other) || std::ranges::count(now, other))
          << last << " has made " << other << " impossible";
    before = now;
    return last = now.empty() ? "" : choose(player, now);
  });
  playOn(play, player, until);
}

}  // namespace

void playByHints(Playing& play, const Names& until) {
  AutoPlayer player(play.game());
  player.asksForHints = true;
  const auto& log = play.engine.log.lines();
  std::size_t read = log.size();
  playOn(play, player, until, [&] {
    for (; read < log.size(); ++read) EXPECT_FALSE(log[read].starts_with("ERROR")) << log[read];
    if (!isMiniGame(play.game().navigation->GetCurrentRoom())) {
      EXPECT_FALSE(play.engine.sound.playing("levels/common/audio/reserved/aud_mg_mus")) << "no puzzle is open";
    }
    // A conversation begins anew after loading.
    if (play.hand.reach("obj_int_dialog_character_input")) return;
    EXPECT_TRUE(play.comesBack()) << "before " << player.nextOfStory();
  });
}

void playByFinger(Playing& play, const Names& until) {
  constexpr double unit = 0.08, misses = 1.5 / unit, tip = 7 / unit;
  std::mt19937 random(1);
  AutoPlayer player(play.game());
  player.hand().aim = [&](Point meant) {
    const std::string place = play.game().navigation->GetCurrentPlace();
    const bool seeks = isHiddenObjectScene(place) || play.hand.reach("back obj_" + GetObjectName(place) + "_ho_root");
    if (seeks) return meant;  // as if at the second try
    const double direction = std::uniform_real_distribution(0.0, 2 * std::numbers::pi)(random);
    const Point touched{meant.x + misses * std::cos(direction), meant.y + misses * std::sin(direction)};
    return play.engine.input.dragged().empty() ? engine::aimed(play.engine.stage, touched, tip) : touched;
  };
  playOn(play, player, until, {}, [&] {  // what lies below a caption has to wait until that has been read
    for (const std::string caption = "obj_int_blackbartext_transpanent"; play.hand.reach(caption);) play.click(caption);
  });
}

void playAtRandom(Playing& play, const Names& until, unsigned seed) {
  SCOPED_TRACE("seed " + std::to_string(seed));
  std::mt19937 random(seed);
  playInAnyOrder(play, until, [&](AutoPlayer& player, const Names& now) {
    player.looksAtMap = random() % 4 == 0;
    return now[random() % now.size()];
  });
}

void playLeaving(Playing& play, const std::string& left, const std::string& until) {
  playInAnyOrder(play, {until, left}, [&](AutoPlayer&, Names now) {
    if (now.size() > 1) std::erase(now, left);
    return now.front();
  });
}

}  // namespace game
