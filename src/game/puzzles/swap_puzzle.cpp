#include "game/puzzles/swap_puzzle.h"

#include <algorithm>
#include <cmath>

#include "game/core/game.h"
#include "game/services/locks.h"
#include "game/toolkit/anim.h"
#include "game/toolkit/geometry.h"

namespace game {

namespace {
constexpr double kRaised = 1.1;
constexpr engine::Colour kKinds[] = {{1, 0.72, 0.55}, {0.62, 0.85, 1}, {0.75, 0.95, 0.65}, {0.95, 0.9, 0.6}};
}  // namespace

SwapPuzzle::SwapPuzzle(Game& game, SwapRows rows)
    : PiecePuzzle(game, rows, rows.start, rows.solved), rows_(std::move(rows)) {}

void SwapPuzzle::sketch(const std::string& place, Point at) const {
  sketchGround(place, at, around(rows_.places, rows_.size));
  Point whole;
  for (const Point& home : rows_.places) {
    whole.x = std::max(whole.x, 2 * std::abs(home.x) + rows_.size.x);
    whole.y = std::max(whole.y, 2 * std::abs(home.y) + rows_.size.y);
  }
  const bool coloured = *std::ranges::max_element(rows_.kinds) <= std::ssize(kKinds);
  for (int number = 1; number <= std::ssize(start); ++number) {
    Object& piece = sketchPiece(this->piece(number), "", rows_.places[std::ranges::find(start, number) - start.begin()],
                                rows_.size);
    if (!rows_.labels.empty()) piece.label = rows_.labels[number - 1];
    if (coloured) piece.tint = kKinds[rows_.kinds[number - 1] - 1];
    if (!rows_.picture.empty())
      cut(piece, rows_.picture, whole, rows_.places[std::ranges::find(solution, number) - solution.begin()]);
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
  for (const int number : now) press(piece(number), [this, number] { click(number); });
}

Names SwapPuzzle::shining() const {
  Names inPlace;
  for (const int number : now) inPlace.push_back(piece(number));
  return inPlace;
}

// The two that change places next; or the one that is still wanted, when the player has picked one up.
Names SwapPuzzle::next() const {
  for (std::size_t place = 0; place < now.size(); ++place) {
    if (now[place] == solution[place]) continue;
    const int here = now[place], wanted = solution[place];
    if (selected_ == 0) return {piece(here), piece(wanted)};
    return {piece(selected_ == here ? wanted : selected_ == wanted ? here : selected_)};
  }
  return {};
}

void SwapPuzzle::select(int piece, bool on) {
  selected_ = on ? piece : 0;
  sound("click");
  game.anim->Scale(this->piece(piece), on ? kRaised : 1, {.t = 0.1, .interpolation = Even});
}

void SwapPuzzle::letGo() {
  if (selected_ != 0) select(selected_, false);
}

void SwapPuzzle::click(int piece) {
  if (selected_ == 0) return select(piece, true);
  if (selected_ == piece) return select(piece, false);
  const Point from = rows_.places[placeOf(selected_)], to = rows_.places[placeOf(piece)];
  if (Len(from, to) > rows_.reach) {
    refuse();
    letGo();
    return select(piece, true);
  }
  const int first = std::exchange(selected_, 0);
  game.locks->Lock(true);
  swap(placeOf(first), placeOf(piece), [this] { moved(); });
}

void SwapPuzzle::swap(std::size_t first, std::size_t second, Action then) {
  const Point from = rows_.places[first], to = rows_.places[second];
  const double time = std::sqrt(std::hypot(to.x - from.x, to.y - from.y) / 2500);
  const std::string one = piece(now[first]), other = piece(now[second]);
  std::swap(now[first], now[second]);
  sound("move");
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

void SwapPuzzle::go(const State& target, double, Action then) {
  game.locks->Lock(true);
  goOn(target, 0, std::move(then));
}

void SwapPuzzle::goOn(const State& target, std::size_t place, Action then) {
  if (place == target.size()) return then();
  const Action next = [this, target, place, then] { goOn(target, place + 1, then); };
  if (now[place] == target[place]) return next();
  swap(place, placeOf(target[place]), next);
}

}  // namespace game
