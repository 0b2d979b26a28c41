#include "game/puzzles/turn_puzzle.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "game/core/game.h"
#include "game/toolkit/timers.h"

namespace game {

namespace {
constexpr Point kHandle{60, 60};
constexpr double kNextSign = 0.54, kFlat = 0.55;  // on a cylinder, where the next sign is, and how narrow it looks
}  // namespace

TurnPuzzle::TurnPuzzle(Game& game, TurnRows rows)
    : PiecePuzzle(game, rows, rows.start, rows.solved), rows_(std::move(rows)) {}

double TurnPuzzle::angle(int step) const { return step * 2 * std::numbers::pi / rows_.steps; }

std::string TurnPuzzle::sign(std::size_t piece, int number) const {
  return this->piece(piece + 1) + "_sign_" + std::to_string(number + 1);
}

std::string TurnPuzzle::handle(std::size_t number) const {
  const std::string& object = rows_.handles[number].object;
  return object.empty() ? piece(number + 1) : object;
}

void TurnPuzzle::sketch(const std::string& place, Point at) const {
  std::vector<Rect> areas;
  for (const TurnRows::Piece& piece : rows_.pieces) areas.push_back(around(piece.at, piece.size));
  for (const TurnRows::Handle& handle : rows_.handles) areas.push_back(around(handle.at, kHandle));
  sketchGround(place, at, areas);
  for (std::size_t i = 0; i < rows_.pieces.size(); ++i) {
    const TurnRows::Piece& piece = rows_.pieces[i];
    const bool turns = piece.faces.size() < 2, rolls = isCylinder(i);
    Object& drawn =
        sketchPiece(this->piece(i + 1), rolls ? "cylinder" : piece.faces[turns ? 0 : start[i]], piece.at, piece.size);
    if (turns) drawn.angle = angle(start[i]);
    if (rolls) sketchSigns(i);
  }
  for (const TurnRows::Handle& handle : rows_.handles)
    if (!handle.object.empty()) sketchPiece(handle.object, handle.drawing, handle.at, kHandle).angle = handle.angle;
}

void TurnPuzzle::sketchSigns(std::size_t number) const {
  const TurnRows::Piece& piece = rows_.pieces[number];
  game.stage[this->piece(number + 1)].clip = around(Point{}, piece.size);
  for (int face = 0; face < std::ssize(piece.faces); ++face) {
    Object& sign = game.stage.create(Kind::Sprite, this->sign(number, face), this->piece(number + 1));
    sign.picture = "things/" + piece.faces[face];
    sign.width = piece.size.x * 0.7;
    sign.height = piece.size.x * 0.7;
    sign.y = -above(number, face) * piece.size.y * kNextSign;
    sign.scaleY = above(number, face) == 0 ? 1 : kFlat;
    sign.depth = -1;  // below the light
  }
}

bool TurnPuzzle::solved() const {
  return PiecePuzzle::solved() || (rows_.anyWayUp && std::ranges::count(now, now.front()) == std::ssize(now));
}

bool TurnPuzzle::possible(const State& state) const {
  return state.size() == start.size() &&
         std::all_of(state.begin(), state.end(), [&](int step) { return step >= 0 && step < rows_.steps; });
}

Names TurnPuzzle::next() const {
  const auto wrong = std::ranges::mismatch(now, solution).in1;
  return wrong == now.end() ? Names{} : Names{piece(static_cast<int>(wrong - now.begin()) + 1)};
}

void TurnPuzzle::arrange(double seconds) {
  for (std::size_t i = 0; i < now.size(); ++i) {
    const std::string object = piece(i + 1);
    const Names& faces = rows_.pieces[i].faces;
    if (faces.size() < 2) {
      turn(object, angle(now[i]), seconds);
      continue;
    }
    if (isCylinder(i)) {
      roll(i, seconds);
      continue;
    }
    const std::string face = "things/" + faces[now[i]];
    if (seconds <= 0) game.stage[object].picture = face;
    if (game.stage[object].picture == face) continue;
    // It turns over, and shows its other side from the middle on.
    game.motion.animate(object, Channel::ScaleX, {{0, Even, 1}, {seconds / 2, SpeedUp, 0}, {seconds, SlowDown, 1}});
    game.timers->StartTimer(seconds / 2, [this, object, face] { game.stage[object].picture = face; });
  }
}

int TurnPuzzle::above(std::size_t piece, int face) const {
  const int count = static_cast<int>(rows_.pieces[piece].faces.size());
  return (face - now[piece] + count + 1) % count - 1;
}

void TurnPuzzle::roll(std::size_t number, double seconds) {
  const int count = static_cast<int>(rows_.pieces[number].faces.size());
  const double next = rows_.pieces[number].size.y * kNextSign;
  const bool right = now[number] == solution[number];
  for (int face = 0; face < count; ++face) {
    const int above = this->above(number, face);
    const std::string sign = this->sign(number, face);
    Object& drawn = game.stage[sign];
    const double y = -above * next, flat = above == 0 ? 1 : kFlat, from = seconds > 0 && above < 2 ? drawn.y : y;
    game.motion.animate(sign, Channel::Position, {{0, Even, 0, from}, {seconds, Both, 0, y}});
    Keys scale{{0, Even, drawn.scaleY}, {seconds, Both, flat}};
    // The right one winks.
    if (above == 0 && right && seconds > 0)
      scale.insert(scale.end(), {{seconds + 0.1, Even, 1}, {seconds + 0.2, Both, 0.1}, {seconds + 0.3, Both, 1}});
    game.motion.animate(sign, Channel::ScaleY, scale);
  }
  glow(piece(number + 1), right ? 0.25 : 0, seconds + 0.2);
}

void TurnPuzzle::bind() {
  for (std::size_t i = 0; i < rows_.handles.size(); ++i) {
    const TurnRows::Handle& handle = rows_.handles[i];
    const Action turned = [this, &turns = handle.turns] {
      State next = now;
      for (std::size_t j = 0; j < next.size(); ++j) next[j] = (next[j] + turns[j] + rows_.steps) % rows_.steps;
      move(next);
    };
    if (handle.object.empty()) {
      press(piece(i + 1), turned);
      continue;
    }
    pressButton(handle.object, turned, handle.tips);
    // What it turns shines as long as the pointer is on it.
    Object& button = game.stage[handle.object];
    const auto shown = [this, &turns = handle.turns](const engine::Handler& before, double light) {
      return [this, &turns, before, light](const engine::PointerEvent& event) {
        before(event);
        for (std::size_t j = 0; j < turns.size(); ++j)
          if (turns[j] != 0) shine(piece(j + 1), light, 0.2);
      };
    };
    button.onEnter = shown(button.onEnter, 0.4);
    button.onLeave = shown(button.onLeave, 0);
  }
}

}  // namespace game
