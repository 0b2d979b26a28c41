#include "game/puzzles/piece_puzzle.h"

#include <algorithm>
#include <cmath>
#include <random>

#include "game/core/game.h"
#include "game/hints/hint_effect.h"
#include "game/rules/early_clicks.h"
#include "game/rules/puzzles.h"
#include "game/services/cursors.h"
#include "game/services/locks.h"
#include "game/services/sounds.h"
#include "game/toolkit/anim.h"
#include "game/toolkit/geometry.h"
#include "game/toolkit/timers.h"

namespace game {

namespace {

constexpr double kLit = 0.5, kPointedAt = 0.3, kHeld = 0.6, kAbove = 20;
constexpr std::size_t kSparkling = 5;     // pieces at most
constexpr double kTear = 12, kRough = 5;  // from one corner of a tear to the next, and how far they stray

// Both sides of a tear are the same, so whoever looks closely sees what belongs together. The rim has stayed straight.
std::vector<Point> torn(const std::vector<Point>& corners, Point whole, Point home) {
  std::vector<Point> outline;
  for (std::size_t i = 0; i < corners.size(); ++i) {
    const Point from = corners[i], to = corners[(i + 1) % corners.size()];
    const double steps = std::round(Len(from, to) / kTear);
    for (double step = 0; step < steps; ++step) {
      Point at{std::lerp(from.x, to.x, step / steps), std::lerp(from.y, to.y, step / steps)};
      const double x = std::floor(home.x + at.x + 0.3), y = std::floor(home.y + at.y + 0.3);
      std::minstd_rand chance(static_cast<unsigned>(static_cast<int>(97 * x + 7919 * y)));
      const auto stray = [&](double there, double rim) {
        const double far = (static_cast<double>(chance() % 1000) / 500 - 1) * kRough;
        return std::abs(there) < rim / 2 - 2 ? far : 0;
      };
      at.x += stray(x, whole.x);
      at.y += stray(y, whole.y);
      outline.push_back(at);
    }
  }
  return outline;
}

}  // namespace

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
  go(next, game.earlyClicks->hurried(seconds), [this] { moved(); });
}

void PiecePuzzle::moved() {
  if (solved() && !won()) return celebrate();  // a developer may have won it meanwhile
  game.locks->Lock(false);
  save();
}

void PiecePuzzle::reset() {
  letGo();
  sound("reset");
  layAnew(start, 0.6, [this] { moved(); });
}

void PiecePuzzle::skip() {
  letGo();
  layAnew(solution, 1, [this] { celebrate(); });
}

void PiecePuzzle::layAnew(const State& target, double seconds, Action then) {
  const Names falling = loose();
  if (falling.empty()) return go(target, seconds, std::move(then));
  game.locks->Lock(true);
  const how::Wave wave{.x = 0, .y = 0, .speed = 1200};
  const how::Fall off{.g = 90, .y_max = 600, .y_min = -600};
  how::Wave down = wave;
  down.func_end = [this, target, falling, wave, off, then = std::move(then)] {
    for (const std::string& piece : falling) {
      Object& fallen = game.stage[piece];
      fallen.scaleX = fallen.scaleY = 1;
      fallen.angle = 0;
    }
    now = target;
    arrange(0);
    how::Wave back = wave;
    back.func_end = then;
    how::Fall from = off;
    from.reverse = true;
    game.anim->ObjsDropWave(falling, back, from);
  };
  game.anim->ObjsDropWave(falling, down, off);
}

void PiecePuzzle::celebrate() {
  letRest();
  game.timers->StartTimer(lasts(), [this] { cheer(); });
}

void PiecePuzzle::cheer() {
  sound("win");
  // A wave runs over the pieces: each pops and lights up, and its light stays.
  const Point middle = game.stage.toField(board);
  how::Wave wave{.x = middle.x, .y = middle.y, .speed = 700};
  const Names pieces = shining();
  Names lights;
  for (const std::string& piece : pieces) lights.push_back(piece + "_focus");
  const how::Resize pop{.t = 0.15};
  game.anim->ScaleWave(pieces, 1.08, wave, pop);
  game.timers->StartTimer(pop.t.value(), [this, pieces, wave, pop] { game.anim->ScaleWave(pieces, 1, wave, pop); });
  wave.func_end = [this, pieces] {
    const std::size_t apart = (pieces.size() + kSparkling - 1) / kSparkling;
    for (std::size_t i = 0; i < pieces.size(); i += apart) game.anim->FxFind(pieces[i]);
    game.timers->StartTimer(0.7, [this] { win(); });
  };
  game.anim->ObjsLightWave(lights, true, wave, kLit);
}

void PiecePuzzle::refuse() const { sound("wrong"); }

void PiecePuzzle::refuse(const std::string& object) const {
  refuse();
  if (game.motion.running(object, Channel::Position)) return;
  const double x = game.stage[object].x, y = game.stage[object].y;
  game.motion.animate(object, Channel::Position,
                      {{0, Even, x, y}, {0.05, Even, x - 4, y}, {0.15, Even, x + 4, y}, {0.2, Even, x, y}});
}

void PiecePuzzle::sound(const std::string& what) const {
  game.sounds->SoundSfx((game.puzzles->fillsScreen() ? "aud_mg_" : "aud_mmg_") + name + "_" + what);
}

Names PiecePuzzle::pieces(std::size_t count) const {
  Names names;
  while (names.size() < count) names.push_back(piece(static_cast<int>(names.size()) + 1));
  return names;
}

void PiecePuzzle::press(const std::string& object, Action action) const {
  Object& pressed = game.stage[object];
  pressed.input = true;
  pressed.onPress = std::move(action);
  pressed.onEnter = [this, object] {
    game.cursors->ShCur(CURSOR_HAND);
    shine(object, ownLight(object) + kPointedAt, 0.2);
  };
  pressed.onLeave = [this, object] {
    game.cursors->ShCur(CURSOR_DEFAULT);
    shine(object, ownLight(object), 0.2);
  };
}

void PiecePuzzle::press(const std::string& object, Action action, std::function<bool()> free) {
  press(object, [this, object, action = std::move(action), free] {
    if (free()) return action();
    letGo();
    refuse(object);
  });
  Object& pressed = game.stage[object];
  pressed.onEnter = [free = std::move(free), lightUp = pressed.onEnter](const engine::PointerEvent& event) {
    if (free()) lightUp(event);
  };
}

double PiecePuzzle::ownLight(const std::string& object) const {
  const auto light = lights_.find(object);
  return light == lights_.end() ? 0 : light->second;
}

void PiecePuzzle::pressButton(const std::string& object, Action action, bool tips) const {
  press(object, [this, object, action = std::move(action), tips] {
    const Object& button = game.stage[object];
    const double x = button.scaleX, y = button.scaleY, angle = button.angle;
    if (tips)
      game.motion.animate(object, Channel::Angle, {{0, Even, angle}, {0.1, SlowDown, angle - 0.6}, {0.3, Both, angle}});
    else
      game.motion.animate(object, Channel::Scale,
                          {{0, Even, x, y}, {0.08, SlowDown, x * 0.8, y * 0.8}, {0.2, Both, x, y}});
    action();
  });
}

void PiecePuzzle::drag(const std::string& object, Action dropped, Action moved) {
  press(object, [this] { sound("click"); });
  Object& dragged = game.stage[object];
  dragged.draggable = true;
  dragged.onDragMove = std::move(moved);
  const Action letGo = [this, object] {
    game.stage[object].depth -= kAbove;
    shine(object, ownLight(object), 0.2);
  };
  dragged.onDragStart = [this, object, letGo] {
    game.motion.stop(object, Channel::Position);
    game.stage[object].depth += kAbove;
    shine(object, ownLight(object) + kHeld, 0.1);
    game.platform.input.homeBy([this, letGo, before = now] {
      letGo();
      now = before;
      arrange(0.2);
    });
  };
  dragged.onDrop = [this, object, letGo, dropped = std::move(dropped)] {
    game.platform.input.putDown(object);
    letGo();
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

void PiecePuzzle::glow(const std::string& object, double light, double seconds) {
  lights_[object] = light;
  shine(object, light, seconds);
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

std::vector<Rect> PiecePuzzle::aroundAll(const std::vector<Point>& middles, Point size) {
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
  focus.glow = true;  // a picture that shines isn't pale
  focus.width = size.x * 1.3;
  focus.height = size.y * 1.3;
  focus.opacity = 0;
  game.stage.attach(focus.name, object);
  return drawn;
}

void PiecePuzzle::write(const Object& piece, const std::string& text) const {
  Object& written = game.stage.create(Kind::Text, piece.name + "_text", piece.name);
  written.text = text;
  written.style.size = 23;
  written.style.colour = {0.25, 0.16, 0.08};
}

void PiecePuzzle::cut(Object& piece, const std::string& drawing, Point whole, Point home, Cut how) const {
  const double x = piece.width / 2, y = piece.height / 2;
  piece.corners = {{-x, -y}, {x, -y}, {x, y}, {-x, y}};
  if (how == Cut::Diamond) piece.corners = {{0, -y}, {x, 0}, {0, y}, {-x, 0}};
  if (how == Cut::Torn) piece.corners = torn(piece.corners, whole, home);
  piece.picture = "things/" + drawing;
  piece.pictureOffset = {-home.x, -home.y};
  piece.width = whole.x;
  piece.height = whole.y;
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
