#include "game/steps/objects/strewing.h"

#include <algorithm>
#include <cmath>

#include "game/toolkit/has.h"

namespace game {

namespace {

constexpr double kBeside = 0.64, kBefore = 0.55;  // from one to the next, and to the row in front, in sizes
constexpr double kFar = 0.35;                     // so much smaller are the farthest of a deep area
constexpr double kHidden = 0.12;                  // of a thing that is wanted, at most
constexpr double kGaps = 0.08;                    // so many hooks and places on a shelf stay empty

constexpr engine::Colour kTints[]{{1, 1, 1},      {1, 0.86, 0.72}, {0.78, 0.9, 0.8},
                                  {0.8, 0.84, 1}, {1, 0.78, 0.78}, {0.86, 0.8, 0.74}};

Rect around(const Strewing::Spot& spot, double share = 1) {
  const double side = spot.size * share;
  return {spot.middle.x - side / 2, spot.middle.y - side / 2, side, side};
}

double shared(const Rect& one, const Rect& other) {
  const double wide = std::min(one.left + one.width, other.left + other.width) - std::max(one.left, other.left);
  const double high = std::min(one.top + one.height, other.top + other.height) - std::max(one.top, other.top);
  return std::max(wide, 0.0) * std::max(high, 0.0);
}

}  // namespace

Strewing::Strewing(const std::string& place, std::vector<Surface> surfaces, std::vector<Rect> seen,
                   std::vector<Rect> free)
    : surfaces_(std::move(surfaces)), seen_(std::move(seen)), taken_(std::move(free)), free_(taken_.size()) {
  std::seed_seq seed(place.begin(), place.end());
  random_.seed(seed);
  for (const Surface& on : surfaces_) {
    const double length = std::hypot(on.to.x - on.from.x, on.to.y - on.from.y);
    for (double down = 0; down <= on.deep;) {
      const double size = on.size * (1 - kFar * std::min(1.0, (on.deep - down) / 200));
      const int count = std::max(1, static_cast<int>(length / size / kBeside));
      const double shift = on.deep > 0 ? between(-0.3, 0.3) : 0;
      for (int i = 0; i < count; ++i) {
        const double along = (i + 0.5 + shift + between(-0.12, 0.12)) / count;
        feet_.push_back(
            {{std::lerp(on.from.x, on.to.x, along), std::lerp(on.from.y, on.to.y, along) + down}, &on, size});
      }
      down += size * kBefore;
    }
  }
  std::shuffle(feet_.begin(), feet_.end(), random_);
}

double Strewing::between(double least, double most) { return least + (most - least) * random_() / 4294967296.0; }

Strewing::Spot Strewing::stand(const Foot& foot, double size) {
  const double lean = between(-0.45, 0.45);  // of what lies about
  return {{foot.at.x, foot.at.y + (foot.on->hangs ? 0.44 : -0.46) * size}, size, foot.on->deep > 0 ? lean : 0};
}

Strewing::Spot Strewing::take(const std::string& drawing, double size) {
  // Anything may stand or lie about, but it needs a reason to hang.
  const auto fits = [&](const Surface& on, int pass) {
    return pass == 0 ? has(on.things, drawing) : pass == 2 || !on.hangs;
  };
  for (const double share : {1.0, 0.85, 0.7})  // where there is little room, smaller
    for (const int pass : {0, 1, 2})
      for (auto foot = feet_.begin(); foot != feet_.end(); ++foot) {
        if (!fits(*foot->on, pass)) continue;
        const Spot spot = stand(*foot, share * (size > 0 ? size : foot->size * between(0.85, 1.1)));
        const Rect area = around(spot);
        if (std::ranges::none_of(
                seen_, [&](const Rect& seen) { return shared(area, seen) > 0.97 * area.width * area.height; }))
          continue;
        if (std::ranges::any_of(taken_, [&](const Rect& other) { return shared(area, other) > 0; })) continue;
        taken_.push_back(area);
        feet_.erase(foot);
        return spot;
      }
  full_ = true;
  return {};
}

// Farther things are behind nearer ones.
std::vector<Strewing::Other> Strewing::fill(const Names& clutter, const Names& wanted) {
  const auto isWanted = [&](const std::string& drawing) { return has(wanted, drawing); };
  std::map<const Surface*, Names> kinds;
  for (const Surface& on : surfaces_) {
    Names& own = kinds[&on];
    std::ranges::copy_if(on.things, std::back_inserter(own), std::not_fn(isWanted));
    if (own.empty() && !on.hangs) own = clutter;
    std::shuffle(own.begin(), own.end(), random_);
  }
  std::map<std::string, std::vector<Point>> laid;
  // How far the nearest one of its like is, with some luck, or else they would come in the same order again and again.
  const auto distance = [&](const std::string& drawing, Point to) {
    double nearest = 1e9;
    for (const Point& at : laid[drawing]) nearest = std::min(nearest, std::hypot(at.x - to.x, at.y - to.y));
    return nearest * between(0.5, 1);
  };
  std::ranges::sort(feet_, {}, [](const Foot& foot) { return std::pair(foot.at.y, foot.at.x); });
  std::vector<double> hidden(taken_.size());  // which share of each
  std::vector<Other> others;
  for (const Foot& foot : feet_) {
    const Names& own = kinds[foot.on];
    if (own.empty() || (foot.on->deep == 0 && between(0, 1) < kGaps)) continue;
    const Spot spot = stand(foot, foot.size * between(0.78, 1.12));
    const Rect area = around(spot, 0.8);
    bool before = random_() % 2, seen = true;
    for (std::size_t i = 0; i < taken_.size(); ++i) {
      const double common = shared(area, taken_[i]), hides = common / (taken_[i].width * taken_[i].height);
      before = before && hidden[i] + hides < (i < free_ ? 1e-9 : kHidden);
      seen = seen && common < (i < free_ ? 0.2 : 0.6) * area.width * area.height;
    }
    if (!seen) continue;
    for (std::size_t i = 0; i < taken_.size() && before; ++i)
      hidden[i] += shared(area, taken_[i]) / (taken_[i].width * taken_[i].height);
    std::vector<double> apart;
    for (const std::string& one : own) apart.push_back(distance(one, spot.middle));
    const std::string& drawing = own[static_cast<std::size_t>(std::ranges::max_element(apart) - apart.begin())];
    laid[drawing].push_back(spot.middle);
    others.push_back({spot, drawing, before, random_() % 2 == 0, kTints[random_() % std::size(kTints)]});
  }
  return others;
}

}  // namespace game
