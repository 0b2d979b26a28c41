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

// What the shape-changers change between: nothing that looks like an item.
constexpr std::array kShapes{"carrot", "teapot",   "bell",  "hat",   "cactus", "boot",      "shell",
                             "pear",   "cup",      "globe", "watch", "basket", "fan",       "crab",
                             "yarn",   "spool",    "acorn", "sweet", "ring",   "clover",    "mask",
                             "book",   "cherries", "wheel", "crow",  "spider", "butterfly", "snail"};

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

// The spots along one side of a place that a thing's middle may take.
struct Side {
  Side(double from, double length)
      : first(from + kSize / 2), spots(static_cast<std::size_t>(std::max(0.0, (length - kSize) / kStep + 1))) {}
  double at(std::size_t spot) const { return first + static_cast<double>(spot) * kStep; }
  // From the first spot that is too near to what lies there, to the first behind it.
  std::pair<std::size_t, std::size_t> near(double from, double length) const {
    const auto number = [&](double spot) {
      return static_cast<std::size_t>(std::clamp(spot, 0.0, static_cast<double>(spots)));
    };
    const double reach = kSize / 2 + kGap;
    return {number(std::floor((from - reach - first) / kStep) + 1),
            number(std::ceil((from + length + reach - first) / kStep))};
  }

  double first;
  std::size_t spots;
};

Point freeSpot(const Game& game, const std::string& place, int number) {
  const Object& object = game.stage[place];
  const Rect area = isZone(place)
                        ? Rect{-object.width * 0.42, -object.height * 0.36, object.width * 0.84, object.height * 0.76}
                        : kRoom;
  std::vector<Taken> taken;
  for (const Object* child : object.children) collect(game, *child, {child->x, child->y}, taken);
  const Side across{area.left, area.width}, down{area.top, area.height};
  std::vector<bool> covered(across.spots * down.spots);
  for (const Taken& other : taken) {
    const auto [left, right] = across.near(other.area.left, other.area.width);
    const auto [top, bottom] = down.near(other.area.top, other.area.height);
    for (std::size_t row = top; row < bottom; ++row)
      for (std::size_t column = left; column < right; ++column) covered[row * across.spots + column] = true;
  }
  std::vector<Point> spots, free;
  for (std::size_t i = 0; i < covered.size(); ++i) {
    spots.push_back({across.at(i % across.spots), down.at(i / across.spots)});
    if (!covered[i]) free.push_back(spots.back());
  }
  if (spots.empty()) return {};
  if (free.empty())
    return *std::ranges::max_element(spots, {}, [&](Point spot) {
      double toClicked = 1e6;
      for (const Taken& other : taken)
        if (other.clickable) toClicked = std::min(toClicked, gap(spot, other.area));
      return toClicked;
    });
  // Not always in the same corner, but nothing hangs in the sky where there is room on the ground.
  const auto ground = std::ranges::find_if(free, [&](Point spot) { return isRoom(place) && spot.y > kGround; });
  const std::size_t high = ground == free.end() ? free.size() / 2 : static_cast<std::size_t>(ground - free.begin());
  return free[high + static_cast<std::size_t>(number) * 997 % (free.size() - high)];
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
  // What has been taken keeps its spot as well, or else what is left would lie elsewhere in a game that is loaded.
  // A scene file may say what it looks like, or no more than where it lies.
  for (const Collectible& thing : game.collectibles->all())
    if (game.stage[thing.object()].picture.empty()) draw(game, thing);
  for (const Collectible& thing : game.collectibles->Lay()) {
    Object& object = game.stage[thing.object()];
    object.input = true;
    object.onPress = [&game, thing] { game.collectibles->Get(thing); };
    game.cursors->showOver(object, CURSOR_GET);
  }
}

}  // namespace game
