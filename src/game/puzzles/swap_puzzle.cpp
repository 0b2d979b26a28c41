#include "game/puzzles/swap_puzzle.h"

#include <algorithm>
#include <cmath>

#include "game/core/game.h"
#include "game/services/cursors.h"
#include "game/services/locks.h"
#include "game/services/sounds.h"
#include "game/toolkit/anim.h"
#include "game/toolkit/timers.h"

namespace game {

namespace {
constexpr double kRaised = 1.1, kLit = 0.5;
constexpr engine::Colour kKinds[] = {{1, 0.72, 0.55}, {0.62, 0.85, 1}, {0.75, 0.95, 0.65}, {0.95, 0.9, 0.6}};
}  // namespace

SwapPuzzle::SwapPuzzle(Game& game, SwapRows rows)
    : Puzzle(game, rows.name, rows.board), rows_(std::move(rows)), pieces_(rows_.start) {}

void SwapPuzzle::sketch(const std::string& place, Point at) const {
  Point reach;
  for (const Point& piece : rows_.places) reach = {std::max(reach.x, std::abs(piece.x)), std::max(reach.y, std::abs(piece.y))};
  sketchBoard(place, at, {2 * reach.x + 1.2 * rows_.size.x, 2 * reach.y + 1.2 * rows_.size.y});
  const bool coloured =
      *std::max_element(rows_.kinds.begin(), rows_.kinds.end()) <= static_cast<int>(std::size(kKinds));
  for (std::size_t i = 0; i < rows_.start.size(); ++i) {
    const std::string name = object(static_cast<int>(i) + 1);
    Object& piece = game.stage.create(Kind::Sprite, name, rows_.board);
    piece.look = "puzzle";
    piece.label = rows_.labels[i];
    piece.width = rows_.size.x;
    piece.height = rows_.size.y;
    piece.depth = 2;
    if (coloured) piece.tint = kKinds[rows_.kinds[i] - 1];
    Object& focus = game.stage.create(Kind::Sprite, name + "_focus", name);
    focus.look = "glow";
    focus.width = rows_.size.x * 1.3;
    focus.height = rows_.size.y * 1.3;
    focus.opacity = 0;
  }
}

bool SwapPuzzle::restore(const Value& state) {
  if (!state.is_array()) return false;
  std::vector<int> pieces;
  for (const Value& piece : state) {
    if (!piece.is_number_integer()) return false;
    pieces.push_back(piece);
  }
  if (!std::is_permutation(pieces.begin(), pieces.end(), rows_.start.begin(), rows_.start.end())) return false;
  pieces_ = std::move(pieces);
  return true;
}

std::size_t SwapPuzzle::placeOf(int piece) const {
  return static_cast<std::size_t>(std::find(pieces_.begin(), pieces_.end(), piece) - pieces_.begin());
}

void SwapPuzzle::show() {
  for (std::size_t place = 0; place < pieces_.size(); ++place) {
    const int number = pieces_[place];
    const std::string name = object(number), focus = name + "_focus";
    Object& piece = game.stage[name];
    piece.x = rows_.places[place].x;
    piece.y = rows_.places[place].y;
    piece.input = !won();
    piece.onPress = [this, number] { click(number); };
    piece.onEnter = [this, focus] {
      game.cursors->ShCur(CURSOR_HAND);
      game.anim->Light(focus, true, kLit, 0.2);
    };
    piece.onLeave = [this, focus] {
      game.cursors->ShCur(CURSOR_DEFAULT);
      game.anim->Light(focus, false, kLit, 0.2);
    };
  }
}

void SwapPuzzle::rest() {
  pieces_ = rows_.solved;
  show();
  for (const int piece : pieces_) {
    game.stage[object(piece)].input = false;
    game.stage[object(piece) + "_focus"].opacity = kLit;
  }
}

void SwapPuzzle::select(int piece, bool on) {
  selected_ = on ? piece : 0;
  game.sounds->SoundSfx("aud_mg_" + name + "_click");
  game.anim->Scale(object(piece), on ? kRaised : 1, {.t = 0.1, .interpolation = Even});
}

void SwapPuzzle::click(int piece) {
  if (selected_ == 0) return select(piece, true);
  if (selected_ == piece) return select(piece, false);
  const int first = std::exchange(selected_, 0);
  game.locks->Lock(true);
  swap(placeOf(first), placeOf(piece), [this] {
    if (solved()) return celebrate();
    game.locks->Lock(false);
    save();
  });
}

void SwapPuzzle::swap(std::size_t first, std::size_t second, Action then) {
  const Point from = rows_.places[first], to = rows_.places[second];
  const double time = std::sqrt(std::hypot(to.x - from.x, to.y - from.y) / 2500);
  const std::string one = object(pieces_[first]), other = object(pieces_[second]);
  std::swap(pieces_[first], pieces_[second]);
  game.sounds->SoundSfx("aud_mg_" + name + "_move");
  game.anim->Scale(one, 1, {.t = 0.1, .interpolation = Even});
  for (const std::string& piece : {one, other}) game.stage[piece].depth = 15;
  const auto down = [this](const std::string& piece) { game.stage[piece].depth = 2; };
  game.motion.animate(one, Channel::Position, game.anim->Spiral(from, to, {.Rot = 0.1, .T = time}),
                      [down, one] { down(one); });
  game.motion.animate(other, Channel::Position, game.anim->Spiral(to, from, {.Rot = 0.1, .T = time}),
                      [down, other, then] {
                        down(other);
                        then();
                      });
}

void SwapPuzzle::arrange(const std::vector<int>& target, std::size_t place, Action then) {
  if (place == target.size()) return then();
  const Action next = [this, target, place, then] { arrange(target, place + 1, then); };
  if (pieces_[place] == target[place]) return next();
  swap(place, placeOf(target[place]), next);
}

void SwapPuzzle::reset() {
  if (selected_ != 0) select(selected_, false);
  game.locks->Lock(true);
  arrange(rows_.start, 0, [this] {
    game.locks->Lock(false);
    save();
  });
}

void SwapPuzzle::skip() {
  if (selected_ != 0) select(selected_, false);
  game.locks->Lock(true);
  arrange(rows_.solved, 0, [this] { celebrate(); });
}

bool SwapPuzzle::solved() const {
  const auto alike = [this](int one, int other) { return rows_.kinds[one - 1] == rows_.kinds[other - 1]; };
  return std::equal(pieces_.begin(), pieces_.end(), rows_.solved.begin(), alike);
}

void SwapPuzzle::celebrate() {
  game.sounds->SoundSfx("aud_mg_" + name + "_win");
  // A light runs along the places and stays.
  double start = 0;
  for (const int piece : pieces_) {
    game.stage[object(piece)].input = false;
    game.motion.animate(
        object(piece) + "_focus", Channel::Opacity,
        {{start, Even, 0}, {start + 0.2, Even, kLit}, {start + 0.3, Even, 0}, {start + 0.5, Even, kLit}});
    start += 0.1;
  }
  game.timers->StartTimer(start + 0.5, [this] { win(); });
}

}  // namespace game
