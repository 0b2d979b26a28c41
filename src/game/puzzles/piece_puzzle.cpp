#include "game/puzzles/piece_puzzle.h"

#include <algorithm>
#include <cmath>

#include "game/core/game.h"
#include "game/hints/hint_effect.h"
#include "game/rules/puzzles.h"
#include "game/services/cursors.h"
#include "game/services/locks.h"
#include "game/services/sounds.h"
#include "game/toolkit/anim.h"
#include "game/toolkit/geometry.h"
#include "game/toolkit/timers.h"

namespace game {

namespace {
constexpr double kLit = 0.5, kAbove = 20;
}

void PiecePuzzle::complete(Step& win) {
  if (!hinted_) return;
  win.hinted([this] {
    for (const std::string& object : next()) game.hintEffect->HintShowAnm(object);
  });
}

void PiecePuzzle::enter() {
  if (!hinted_) Puzzle::enter();
}

bool PiecePuzzle::restore(const Value& state) {
  if (!state.is_array()) return false;
  State read;
  for (const Value& number : state) {
    if (!number.is_number_integer()) return false;
    read.push_back(number);
  }
  if (!possible(read)) return false;
  now = std::move(read);
  if (!solved()) return true;
  now = start;  // nobody could win it any more
  return false;
}

void PiecePuzzle::show() {
  arrange(0);
  bind();
}

void PiecePuzzle::rest() {
  now = solution;
  arrange(0);
  for (const std::string& object : shining()) game.stage[object + "_focus"].opacity = kLit;
  letRest();
}

void PiecePuzzle::letRest() const {
  for (const std::string& object : game.stage.children(board)) game.stage[object].input = false;
}

void PiecePuzzle::go(const State& target, double seconds, Action then) {
  game.locks->Lock(true);
  now = target;
  arrange(seconds);
  game.timers->StartTimer(seconds, std::move(then));
}

void PiecePuzzle::move(const State& next, double seconds) {
  sound("move");
  go(next, seconds, [this] { moved(); });
}

void PiecePuzzle::moved() {
  if (solved()) return celebrate();
  game.locks->Lock(false);
  save();
}

void PiecePuzzle::reset() {
  letGo();
  sound("reset");
  go(start, 0.6, [this] { moved(); });
}

void PiecePuzzle::skip() {
  letGo();
  go(solution, 1, [this] { celebrate(); });
}

void PiecePuzzle::celebrate() {
  sound("win");
  letRest();
  // A light runs over the pieces and stays.
  double start = 0;
  const Names lights = shining();
  const double pause = std::min(0.1, 1.0 / static_cast<double>(lights.size() + 1));
  for (const std::string& object : lights) {
    game.motion.animate(
        object + "_focus", Channel::Opacity,
        {{start, Even, 0}, {start + 0.2, Even, kLit}, {start + 0.3, Even, 0}, {start + 0.5, Even, kLit}});
    start += pause;
  }
  game.timers->StartTimer(start + 0.5, [this] { win(); });
}

void PiecePuzzle::refuse() const { sound("wrong"); }

void PiecePuzzle::sound(const std::string& what) const {
  game.sounds->SoundSfx((game.puzzles->fillsScreen() ? "aud_mg_" : "aud_mmg_") + name + "_" + what);
}

Names PiecePuzzle::pieces(std::size_t count) const {
  Names names;
  while (names.size() < count) names.push_back(piece(static_cast<int>(names.size()) + 1));
  return names;
}

void PiecePuzzle::press(const std::string& object, Action action, double light) const {
  Object& pressed = game.stage[object];
  pressed.input = true;
  pressed.onPress = std::move(action);
  pressed.onEnter = [this, object] {
    game.cursors->ShCur(CURSOR_HAND);
    shine(object, kLit, 0.2);
  };
  pressed.onLeave = [this, object, light] {
    game.cursors->ShCur(CURSOR_DEFAULT);
    shine(object, light, 0.2);
  };
  shine(object, light, 0.2);
}

void PiecePuzzle::drag(const std::string& object, Action dropped, Action moved) const {
  press(object, [this] { sound("click"); });
  Object& dragged = game.stage[object];
  dragged.draggable = true;
  dragged.onDragMove = std::move(moved);
  dragged.onDragStart = [this, object] { game.stage[object].depth += kAbove; };
  dragged.onDrop = [this, object, dropped = std::move(dropped)] {
    game.platform.input.putDown(object);
    game.stage[object].depth -= kAbove;
    dropped();
  };
}

void PiecePuzzle::fly(const std::string& object, Point to, double seconds) const {
  Object& flying = game.stage[object];
  if (seconds > 0)
    return game.motion.animate(object, Channel::Position,
                               {{0, Even, flying.x, flying.y}, {seconds, SlowDown, to.x, to.y}});
  game.motion.stop(object, Channel::Position);
  flying.x = to.x;
  flying.y = to.y;
}

void PiecePuzzle::turn(const std::string& object, double angle, double seconds) const {
  if (seconds > 0) game.anim->AngNorm(object, angle, {.t = seconds});
  else game.stage[object].angle = angle;
}

void PiecePuzzle::shine(const std::string& object, double most, double seconds) const {
  const std::string focus = object + "_focus";
  game.motion.animate(focus, Channel::Opacity, {{0, Even, game.stage[focus].opacity}, {seconds, Even, most}});
}

void PiecePuzzle::sketchGround(const std::string& place, Point at, const std::vector<Rect>& areas,
                               const std::string& look) const {
  Point reach;
  for (const Rect& area : areas) {
    reach.x = std::max({reach.x, -area.left, area.left + area.width});
    reach.y = std::max({reach.y, -area.top, area.top + area.height});
  }
  constexpr double edge = 15;
  const Point size{2 * (reach.x + edge), 2 * (reach.y + edge)};
  Object& there = sketchBoard(place, at, size);
  if (there.kind == Kind::Sprite) return void(there.look = look);
  Object& ground = game.stage.create(Kind::Sprite, "back " + board, board);  // a group is nothing to be seen
  ground.look = look;
  ground.label = " ";
  ground.width = size.x;
  ground.height = size.y;
  ground.input = true;
}

Point PiecePuzzle::onMap(const Names& map, double cell, int column, int row) {
  const auto at = [cell](int number, std::ptrdiff_t count) { return (number - (count - 1) / 2.0) * cell; };
  return {at(column, std::ssize(map.front())), at(row, std::ssize(map))};
}

Rect PiecePuzzle::around(Point middle, Point size) {
  return {middle.x - size.x / 2, middle.y - size.y / 2, size.x, size.y};
}

std::vector<Rect> PiecePuzzle::around(const std::vector<Point>& middles, Point size) {
  std::vector<Rect> areas;
  for (const Point& middle : middles) areas.push_back(around(middle, size));
  return areas;
}

Object& PiecePuzzle::sketchPiece(const std::string& object, const std::string& drawing, Point at, Point size) const {
  Object& focus = game.stage.create(Kind::Sprite, object + "_focus");
  Object& drawn = game.stage.create(Kind::Sprite, object, board);
  drawn.look = "puzzle";
  drawn.label = " ";
  if (!drawing.empty()) drawn.picture = "things/" + drawing;
  drawn.x = at.x;
  drawn.y = at.y;
  drawn.width = size.x;
  drawn.height = size.y;
  drawn.depth = 2;
  focus.look = "glow";
  focus.width = size.x * 1.3;
  focus.height = size.y * 1.3;
  focus.opacity = 0;
  game.stage.attach(focus.name, object);
  return drawn;
}

void PiecePuzzle::cut(Object& piece, const std::string& drawing, Point whole, Point home) const {
  piece.clip = around(Point{}, {piece.width, piece.height});
  Object& picture = game.stage.create(Kind::Sprite, piece.name + "_picture", piece.name);
  picture.picture = "things/" + drawing;
  picture.x = -home.x;
  picture.y = -home.y;
  picture.width = whole.x;
  picture.height = whole.y;
}

Object& PiecePuzzle::sketchFlat(const std::string& object, engine::Colour colour, Point at, Point size) const {
  Object& flat = game.stage.create(Kind::Sprite, object, board);
  flat.look = "flat";
  flat.tint = colour;
  flat.x = at.x;
  flat.y = at.y;
  flat.width = size.x;
  flat.height = size.y;
  flat.depth = 1;
  return flat;
}

void PiecePuzzle::span(Object& line, Point from, Point to) const {
  line.x = (from.x + to.x) / 2;
  line.y = (from.y + to.y) / 2;
  line.width = Len(from, to);
  line.angle = std::atan2(from.y - to.y, to.x - from.x);
}

}  // namespace game
