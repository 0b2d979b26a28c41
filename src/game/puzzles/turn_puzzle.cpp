#include "game/puzzles/turn_puzzle.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "game/core/game.h"
#include "game/toolkit/timers.h"

namespace game {

namespace {
constexpr Point kHandle{60, 60};
}

TurnPuzzle::TurnPuzzle(Game& game, TurnRows rows)
    : PiecePuzzle(game, rows, rows.start, rows.solved), rows_(std::move(rows)) {}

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
    sketchPiece(this->piece(i + 1), piece.faces.front(), piece.at, piece.size);
  }
  for (const TurnRows::Handle& handle : rows_.handles)
    if (!handle.object.empty()) sketchPiece(handle.object, handle.drawing, handle.at, kHandle).angle = handle.angle;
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
      turn(object, now[i] * 2 * std::numbers::pi / rows_.steps, seconds);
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

void TurnPuzzle::bind() {
  for (std::size_t i = 0; i < rows_.handles.size(); ++i)
    press(handle(i), [this, &turns = rows_.handles[i].turns] {
      State next = now;
      for (std::size_t j = 0; j < next.size(); ++j) next[j] = (next[j] + turns[j] + rows_.steps) % rows_.steps;
      move(next);
    });
}

}  // namespace game
