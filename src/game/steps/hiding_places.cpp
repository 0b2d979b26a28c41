#include "game/steps/hiding_places.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "game/core/game.h"
#include "game/core/names.h"
#include "game/rules/collectibles.h"
#include "game/services/cursors.h"

namespace game {

namespace {

constexpr double kSize = 50, kGap = 4, kStep = 14;
constexpr Rect kRoom{70, 96, 884, 490};  // clear of the bar and the buttons, on both screens
constexpr double kGround = 440;          // begins below this in every room
constexpr double kLarge = 260;           // what is larger both ways comes over the place for a while

// What the shape-changers change between.
constexpr std::array kShapes{"apple",  "teapot",  "bell",  "hat",   "umbrella", "boot",   "star",
                             "candle", "cup",     "globe", "watch", "basket",   "fan",    "lantern",
                             "yarn",   "spool",   "key",   "sweet", "ring",     "bottle", "mask",
                             "book",   "feather", "wheel", "crow",  "spider",   "jar",    "medallion"};

struct Taken {
  Rect area;
  bool clickable;
};

void collect(const Game& game, const Object& object, Point at, std::vector<Taken>& taken) {
  if (object.name.starts_with("back ") || object.kind == Kind::Text) return;
  const Rect area = game.stage.area(object);
  const bool large = area.width > kLarge && area.height > kLarge;
  if (area.width > 0 && area.height > 0 && !large)
    taken.push_back({{at.x + area.left, at.y + area.top, area.width, area.height},
                     object.input || object.draggable || object.onPress});
  for (const Object* child : object.children) collect(game, *child, {at.x + child->x, at.y + child->y}, taken);
}

// From the edge of a thing around this point to that of another; below 0 where they overlap.
double gap(Point spot, const Rect& other) {
  const double x = std::abs(spot.x - other.left - other.width / 2) - (other.width + kSize) / 2,
               y = std::abs(spot.y - other.top - other.height / 2) - (other.height + kSize) / 2;
  return std::max(x, y);
}

Point freeSpot(const Game& game, const std::string& place, int number) {
  const Object& object = game.stage[place];
  const Rect area = isZone(place)
                        ? Rect{-object.width * 0.42, -object.height * 0.36, object.width * 0.84, object.height * 0.76}
                        : kRoom;
  std::vector<Taken> taken;
  for (const Object* child : object.children) collect(game, *child, {child->x, child->y}, taken);
  std::vector<Point> free;
  Point widest;
  double most = -1e9;
  for (double y = area.top + kSize / 2; y <= area.top + area.height - kSize / 2; y += kStep)
    for (double x = area.left + kSize / 2; x <= area.left + area.width - kSize / 2; x += kStep) {
      double toClicked = 1e6, toAny = 1e6;
      for (const Taken& other : taken) {
        const double far = gap({x, y}, other.area);
        toAny = std::min(toAny, far);
        if (other.clickable) toClicked = std::min(toClicked, far);
      }
      if (toAny >= kGap) free.push_back({x, y});
      if (toClicked > most) most = toClicked, widest = {x, y};
    }
  // Not always in the same corner, but nothing hangs in the sky where there is room on the ground.
  const auto ground = std::ranges::find_if(free, [&](Point spot) { return isRoom(place) && spot.y > kGround; });
  const std::size_t high = ground == free.end() ? free.size() / 2 : static_cast<std::size_t>(ground - free.begin());
  return free.empty() ? widest : free[high + static_cast<std::size_t>(number) * 997 % (free.size() - high)];
}

Object& shape(Game& game, const std::string& name, const std::string& parent, const std::string& drawing) {
  Object& made = game.stage.create(Kind::Sprite, name, parent);
  made.picture = "things/" + drawing;
  made.width = made.height = kSize;
  return made;
}

void change(Game& game, const Collectible& thing) {
  const auto number = static_cast<std::size_t>(thing.number);
  const std::string name = thing.object(), usual = usualShape(name), other = otherShape(name);
  shape(game, usual, name, thing.kind == "miniature" ? "mouse" : kShapes[number % kShapes.size()]);
  shape(game, other, name, disguiseOf(thing.number)).opacity = 0;
  changeShape(game, usual, other, 4 + thing.number % 4);
}

void draw(Game& game, const Collectible& thing) {
  const Object* laid = game.stage.find(thing.object());
  const Point at = laid ? Point{laid->x, laid->y} : freeSpot(game, thing.place(), thing.number);
  const bool changes = thing.kind == "miniature" || thing.kind == "morphtrash";
  Object& object = shape(game, thing.object(), thing.place(), changes ? "" : thing.kind == "card" ? "card" : "piece");
  object.x = at.x;
  object.y = at.y;
  object.depth = 3;
  if (!changes) return;
  object.picture.clear();
  object.look = "none";
  change(game, thing);
}

}  // namespace

std::string disguiseOf(int number) { return kShapes[(static_cast<std::size_t>(number) * 11 + 5) % kShapes.size()]; }

void changeShape(Game& game, const std::string& usual, const std::string& other, double stays) {
  const auto turn = [&](double from, double to) {
    return Keys{
        {0, Even, from}, {stays, Even, from}, {stays + 1, Both, to}, {stays + 3, Even, to}, {stays + 4, Both, from}};
  };
  game.motion.loop(usual, Channel::Opacity, turn(1, 0));
  game.motion.loop(other, Channel::Opacity, turn(0, 1));
}

void layCollectibles(Game& game) {
  for (const Collectible& thing : game.collectibles->Lay()) {
    // A scene file may say what it looks like, or no more than where it lies.
    if (game.stage[thing.object()].picture.empty()) draw(game, thing);
    Object& object = game.stage[thing.object()];
    object.input = true;
    object.onPress = [&game, thing] { game.collectibles->Get(thing); };
    game.cursors->showOver(object, CURSOR_GET);
  }
}

}  // namespace game
