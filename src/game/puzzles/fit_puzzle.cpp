#include "game/puzzles/fit_puzzle.h"

#include <algorithm>

#include "game/core/game.h"
#include "game/toolkit/anim.h"
#include "game/toolkit/geometry.h"

namespace game {

namespace {
constexpr double kNear = 36;  // who drops a piece this near to a small place means it
constexpr double kAskew = 0.14;
}  // namespace

FitPuzzle::FitPuzzle(Game& game, FitRows rows)
    : PiecePuzzle(game, rows, State(rows.pieces.size()), rows.solved), rows_(std::move(rows)) {}

void FitPuzzle::sketch(const std::string& place, Point at) const {
  std::vector<Rect> areas = aroundAll(rows_.places, rows_.placeSize);
  for (const FitRows::Piece& piece : rows_.pieces) areas.push_back(around(piece.home, piece.size));
  const bool broken = !rows_.picture.empty();
  const auto part = [&](Object& object, Point home) { cut(object, rows_.picture, rows_.pictureSize, home, Cut::Torn); };
  sketchGround(place, at, areas, broken ? "none" : "panel");
  if (broken) sketchPiece(prefix + "whole", rows_.picture, {}, rows_.pictureSize).depth = 0.5;
  for (int i = 0; i < std::ssize(rows_.places); ++i) {
    Object& there = sketchPiece(hollow(i + 1), broken ? "" : rows_.ground, rows_.places[i], rows_.placeSize);
    there.depth = 1;
    if (rows_.ground.empty()) there.look = "none";
    if (!broken) continue;
    part(there, rows_.places[i]);
    there.tint = {0.3, 0.26, 0.36};  // a hole
  }
  for (int i = 0; i < std::ssize(rows_.pieces); ++i) {
    const FitRows::Piece& piece = rows_.pieces[i];
    Object& drawn = sketchPiece(this->piece(i + 1), piece.drawing, piece.home, piece.size);
    drawn.depth = 3;
    if (piece.only == 0) continue;
    const Point home = rows_.places[piece.only - 1];
    if (broken) {
      part(drawn, home);
      continue;
    }
    // Its place has its shape.
    Object& shape = sketchPiece(this->piece(i + 1) + "_shape", piece.drawing, home, piece.size);
    shape.tint = {0, 0, 0};
    shape.opacity = 0.4;
  }
}

int FitPuzzle::placeAt(Point spot, double reach) const {
  const auto far = [spot](Point place) { return Len(spot, place); };
  const auto nearest = std::ranges::min_element(rows_.places, {}, far);
  return far(*nearest) < reach ? static_cast<int>(nearest - rows_.places.begin()) + 1 : 0;
}

std::vector<int> FitPuzzle::covered(int piece, int place) const {
  if (place == 0) return {};
  const std::vector<Point>& covers = rows_.pieces[piece].covers;
  const Point first = rows_.places[place - 1], middle{first.x - covers[0].x, first.y - covers[0].y};
  std::vector<int> places;
  for (const Point& part : covers) places.push_back(placeAt({middle.x + part.x, middle.y + part.y}, 2));
  return places;
}

bool FitPuzzle::fits(int piece, int place, const State& others) const {
  const int only = rows_.pieces[piece].only;
  if (only != 0 && only != place) return false;
  std::vector<int> taken{0};
  for (int other = 0; other < std::ssize(others); ++other)
    if (other != piece) std::ranges::copy(covered(other, others[other]), std::back_inserter(taken));
  return std::ranges::none_of(covered(piece, place), [&](int part) { return std::ranges::count(taken, part) > 0; });
}

bool FitPuzzle::possible(const State& state) const {
  if (state.size() != now.size()) return false;
  for (int piece = 0; piece < std::ssize(state); ++piece) {
    if (state[piece] < 0 || state[piece] > std::ssize(rows_.places)) return false;
    if (state[piece] != 0 && !fits(piece, state[piece], state)) return false;
  }
  return true;
}

bool FitPuzzle::solved() const {
  std::size_t count = 0;
  for (int piece = 0; piece < std::ssize(now); ++piece) count += covered(piece, now[piece]).size();
  return count == rows_.places.size();
}

void FitPuzzle::arrange(double seconds) {
  const auto laid = static_cast<double>(std::ssize(now) - std::ranges::count(now, 0));
  for (int i = 0; i < std::ssize(now); ++i) {
    const FitRows::Piece& piece = rows_.pieces[i];
    Point to = piece.home;
    if (now[i] != 0)
      to = {rows_.places[now[i] - 1].x - piece.covers[0].x, rows_.places[now[i] - 1].y - piece.covers[0].y};
    fly(this->piece(i + 1), to, seconds);
    if (!piece.laid.empty())
      game.stage[this->piece(i + 1)].picture = "things/" + (now[i] == 0 ? piece.drawing : piece.laid);
    for (const std::string& there : rows_.alsoSeen)
      game.stage[there + std::to_string(i + 1)].angle = now[i] != 0 ? 0 : i % 2 == 0 ? kAskew : -kAskew;
    if (rows_.welds)
      glow(this->piece(i + 1), now[i] == 0 ? 0 : 0.5 * laid / static_cast<double>(now.size()), seconds + 0.3);
  }
  settle();
}

// What lies in the one place that takes it is there for good.
void FitPuzzle::settle() {
  for (int i = 0; i < std::ssize(now); ++i)
    if (rows_.pieces[i].only != 0) game.stage[piece(i + 1)].input = now[i] == 0;
}

void FitPuzzle::bind() {
  for (int i = 0; i < std::ssize(now); ++i) drag(piece(i + 1), [this, i] { drop(i); });
  settle();
  if (!rows_.hinted) return;
  for (int i = 1; i <= std::ssize(rows_.places); ++i) game.stage[hollow(i)].input = true;  // as wherever a hint points
}

Names FitPuzzle::next() const {
  const auto loose = std::ranges::find(now, 0);
  if (loose == now.end()) return {};
  const int number = static_cast<int>(loose - now.begin());
  return {piece(number + 1), hollow(rows_.pieces[number].only)};
}

void FitPuzzle::drop(int piece) {
  const Object& dropped = game.stage[this->piece(piece + 1)];
  const Point first = rows_.pieces[piece].covers[0];
  const int place = placeAt({dropped.x + first.x, dropped.y + first.y}, std::max(rows_.placeSize.x * 0.6, kNear));
  State next = now;
  next[piece] = place != 0 && fits(piece, place, now) ? place : 0;
  if (place != 0 && next[piece] == 0) refuse();
  if (rows_.welds && next[piece] != 0) game.anim->FxFind(this->piece(piece + 1));
  move(next, 0.2);
}

}  // namespace game
