#include "game/puzzles/memory_puzzle.h"

#include <algorithm>
#include <numeric>

#include "game/core/game.h"
#include "game/services/locks.h"
#include "game/toolkit/timers.h"

namespace game {

namespace {

constexpr Point kButton{78, 78}, kCube{76, 76}, kMoon{36, 36};
constexpr Point kSets{176, -24};  // the moon, from the middle; it rises on the other side
constexpr double kCubes = 100;    // from one to the next
constexpr double kFirst = 0.6, kTurn = 0.3, kNext = 0.15;
constexpr engine::Colour kShown{1, 1, 1}, kRight{0.55, 1, 0.4}, kWrong{1, 0.45, 0.35};

}  // namespace

MemoryPuzzle::MemoryPuzzle(Game& game, MemoryRows rows)
    : PiecePuzzle(game, rows, {1}, {static_cast<int>(rows.levels.size()) + 1}), rows_(std::move(rows)) {}

const MemoryRows::Level& MemoryPuzzle::level() const {
  return rows_.levels[std::min(static_cast<std::size_t>(now[0]), rows_.levels.size()) - 1];
}

// In pairs on both sides of the middle, above and below the cubes.
Point MemoryPuzzle::buttonAt(int number) const {
  const int group = (number - 1) / 4, corner = (number - 1) % 4;
  const double beside = level().buttons > 4 ? 90 : 141;
  const double x = beside + (group == 1 ? 100 : group == 2 ? 50 : 0);
  const double y = (level().buttons > 8 ? 190 : 161) - (group == 2 ? 80 : 0);
  return {corner % 2 == 0 ? -x : x, corner < 2 ? y : -y};
}

void MemoryPuzzle::sketch(const std::string& place, Point at) const {
  sketchGround(place, at, {around(Point{}, {520, 452})});
  const auto put = [this](const std::string& object, int number, Point size) {
    Object& on = game.stage.create(Kind::Sprite, sign(object), object);
    on.picture = "things/" + rows_.signs[static_cast<std::size_t>(number) - 1];
    on.width = size.x * 0.75;
    on.height = size.y * 0.75;
    on.depth = 1;
  };
  for (int number = 1; number <= std::ssize(rows_.signs); ++number) {
    sketchPiece(piece(number), "stone_button", {}, kButton);
    put(piece(number), number, kButton);
  }
  const auto count = static_cast<double>(rows_.levels.size());
  for (std::size_t i = 0; i < rows_.levels.size(); ++i)
    sketchPiece(lamp(i), "lamp_out", {(static_cast<double>(i) - (count - 1) / 2) * 54, -104}, {48, 48});
  sketchPiece(moon(), "full_moon", {-kSets.x, kSets.y}, kMoon).depth = 1;
  const int most = std::ranges::max(rows_.levels, {}, &MemoryRows::Level::cubes).cubes;
  for (int number = 1; number <= most; ++number) {
    sketchPiece(cube(number), "cube", {}, kCube);
    put(cube(number), number, kCube);
  }
}

bool MemoryPuzzle::possible(const State& state) const {
  return state.size() == 1 && state[0] >= 1 && state[0] <= solution[0];
}

void MemoryPuzzle::arrange(double seconds) {
  for (int number = 1; number <= std::ssize(rows_.signs); ++number) {
    Object& button = game.stage[piece(number)];
    button.visible = button.input = number <= level().buttons;
    fly(piece(number), buttonAt(number), seconds);
  }
  for (int number = 1; game.stage.exists(cube(number)); ++number) {
    game.stage[cube(number)].visible = game.stage[cube(number)].input = number <= level().cubes;
    fly(cube(number), {(number - (level().cubes + 1) / 2.0) * kCubes, 0}, seconds);
  }
  showSigns(solved());  // the last ones stay, as the proof of it
  for (std::size_t i = 0; i < rows_.levels.size(); ++i)
    game.stage[lamp(i)].picture = static_cast<int>(i) + 1 < now[0] ? "things/lamp_lit" : "things/lamp_out";
}

void MemoryPuzzle::bind() {
  for (int number = 1; number <= std::ssize(rows_.signs); ++number)
    press(piece(number), [this, number] { answer(number); });
  for (int number = 1; game.stage.exists(cube(number)); ++number) press(cube(number), [this] { reset(); });
  arrange(0);
  // It begins when the pointer comes to it, so nobody misses the first sign.
  for (const std::string& object : game.stage.children(board)) {
    Object& there = game.stage[object];
    there.onEnter = [this, before = there.onEnter](const engine::PointerEvent& event) {
      before(event);
      if (cubes_.empty()) deal();
    };
  }
}

void MemoryPuzzle::reset() {
  sound("reset");
  deal();
}

void MemoryPuzzle::showSigns(bool on) {
  for (int number = 1; game.stage.exists(cube(number)); ++number) game.stage[sign(cube(number))].visible = on;
}

void MemoryPuzzle::turnCube(int number, bool open) const {
  sound(open ? "open" : "close");
  game.motion.animate(cube(number), Channel::ScaleX, {{0, Even, 1}, {kTurn / 2, SpeedUp, 0}, {kTurn, SlowDown, 1}});
  game.timers->StartTimer(kTurn / 2,
                          [this, number, open] { game.stage[sign(cube(number))].visible = open || solved(); });
}

void MemoryPuzzle::deal() {
  std::vector<int> signs(rows_.signs.size());
  std::iota(signs.begin(), signs.end(), 1);
  const auto draw = [&](int count) {
    std::ranges::shuffle(signs, game.random);
    signs.resize(static_cast<std::size_t>(count));
    return signs;
  };
  buttons_ = draw(level().buttons);
  cubes_ = draw(level().cubes);
  answered_ = 0;
  showSigns(false);
  const auto show = [this](const std::string& object, int number) {
    game.stage[sign(object)].picture = "things/" + rows_.signs[static_cast<std::size_t>(number) - 1];
    game.stage[sign(object)].tint = kShown;
    game.stage[object].tint = kShown;
  };
  for (int i = 0; i < level().buttons; ++i) {
    show(piece(i + 1), buttons_[i]);
    game.stage[piece(i + 1)].input = false;
  }
  for (int i = 0; i < level().cubes; ++i) {
    show(cube(i + 1), cubes_[i]);
    game.timers->StartTimer(cube(i + 1) + "_opens", kFirst + i * kNext, [this, i] { turnCube(i + 1, true); });
  }
  const double seen = kFirst + kNext * level().cubes + kTurn, time = seen + level().seconds;
  game.timers->StartTimer(board + "_seen", seen, [this] {
    for (int i = 0; i < level().buttons; ++i) game.stage[piece(i + 1)].input = !solved();
  });
  game.timers->StartTimer(closing(), time, [this] { close(); });
  game.motion.animate(moon(), Channel::Position,
                      {{0, Even, -kSets.x, kSets.y}, {time / 2, SlowDown, 0, -38}, {time, SpeedUp, kSets.x, kSets.y}});
}

void MemoryPuzzle::close() {
  game.stage.remove(closing());
  for (int i = 0; i < level().cubes; ++i)
    game.timers->StartTimer(cube(i + 1) + "_closes", i * kNext, [this, i] { turnCube(i + 1, false); });
}

void MemoryPuzzle::answer(int button) {
  if (game.stage.exists(closing())) close();  // whoever knows the signs need not wait for the moon
  sound("click");
  const int asked = cubes_[answered_++];
  const bool right = buttons_[button - 1] == asked;
  game.stage[piece(button)].input = false;
  game.stage[piece(button)].tint = game.stage[cube(answered_)].tint = right ? kRight : kWrong;
  game.stage.remove(cube(answered_) + "_closes");
  turnCube(answered_, true);
  if (right && answered_ < std::ssize(cubes_)) return;  // whoever knows the next one need not wait
  game.locks->Lock(true);
  game.timers->StartTimer(right ? 2 * kTurn : 1, [this, right] {
    if (!right) {
      refuse();
      game.locks->Lock(false);
      return deal();
    }
    go({now[0] + 1}, 0.5, [this] { moved(); });
    if (!solved()) deal();
  });
}

}  // namespace game
