#include "game/puzzles/swap_puzzle.h"

#include <algorithm>
#include <cmath>

#include "game/core/game.h"
#include "game/rules/early_clicks.h"
#include "game/services/locks.h"
#include "game/toolkit/anim.h"
#include "game/toolkit/geometry.h"

namespace game {

SwapPuzzle::SwapPuzzle(Game& game, SwapRows rows)
    : PiecePuzzle(game, rows, rows.start, rows.solved), rows_(std::move(rows)) {}

void SwapPuzzle::sketch(const std::string& place, Point at) const {
  sketchGround(place, at, aroundAll(rows_.places, rows_.size));
  Point whole;
  for (const Point& home : rows_.places) {
    whole.x = std::max(whole.x, 2 * std::abs(home.x) + rows_.size.x);
    whole.y = std::max(whole.y, 2 * std::abs(home.y) + rows_.size.y);
  }
  for (int number = 1; number <= std::ssize(start); ++number) {
    const std::string drawing = rows_.drawings.empty() ? "" : rows_.drawings[number - 1];
    Object& piece = sketchPiece(this->piece(number), drawing,
                                rows_.places[std::ranges::find(start, number) - start.begin()], rows_.size);
    if (!rows_.labels.empty()) write(piece, rows_.labels + std::to_string(number));
    if (!rows_.picture.empty())
      cut(piece, rows_.picture, whole, rows_.places[std::ranges::find(solution, number) - solution.begin()], rows_.cut);
  }
}

bool SwapPuzzle::possible(const State& state) const { return std::ranges::is_permutation(state, start); }

bool SwapPuzzle::solved() const {
  const auto alike = [this](int one, int other) { return rows_.kinds[one - 1] == rows_.kinds[other - 1]; };
  return std::ranges::equal(now, solution, alike);
}

std::size_t SwapPuzzle::placeOf(int piece) const { return std::ranges::find(now, piece) - now.begin(); }

void SwapPuzzle::arrange(double seconds) {
  for (std::size_t place = 0; place < now.size(); ++place) fly(piece(now[place]), rows_.places[place], seconds);
}

void SwapPuzzle::bind() {
  for (const int number : now) drag(piece(number), [this, number] { drop(number); });
}

Names SwapPuzzle::shining() const {
  Names inPlace;
  for (const int number : now) inPlace.push_back(piece(number));
  return inPlace;
}

// The two that change places next.
Names SwapPuzzle::next() const {
  for (std::size_t place = 0; place < now.size(); ++place)
    if (now[place] != solution[place]) return {piece(now[place]), piece(solution[place])};
  return {};
}

std::size_t SwapPuzzle::placeUnder(int piece) const {
  const Object& held = game.stage[this->piece(piece)];
  for (const Point at : {game.platform.input.pointer(), game.stage.toField(held.name)}) {
    const Object* const there = game.stage.under(at, &held);
    for (std::size_t place = 0; there && place < now.size(); ++place)
      if (there->name == this->piece(now[place])) return place;
  }
  return placeOf(piece);
}

void SwapPuzzle::drop(int piece) {
  const std::size_t from = placeOf(piece), to = placeUnder(piece);
  const bool reaches = Len(rows_.places[from], rows_.places[to]) <= rows_.reach;
  if (to != from && reaches) return swap(from, to);
  if (!reaches) refuse(this->piece(now[to]));
  fly(this->piece(piece), rows_.places[from], 0.2);
}

void SwapPuzzle::swap(std::size_t first, std::size_t second) {
  const Point from = rows_.places[first], to = rows_.places[second];
  const double time = game.earlyClicks->hurried(std::sqrt(std::hypot(to.x - from.x, to.y - from.y) / 2500));
  const std::string one = piece(now[first]), other = piece(now[second]);
  std::swap(now[first], now[second]);
  sound("move");
  game.locks->Lock(true);
  for (const std::string& piece : {one, other}) game.stage[piece].depth = 15;
  fly(one, to, time);
  game.motion.animate(other, Channel::Position, game.anim->Spiral(to, from, {.Rot = 0.1, .T = time}),
                      [this, one, other] {
                        for (const std::string& piece : {one, other}) game.stage[piece].depth = 2;
                        moved();
                      });
}

}  // namespace game
