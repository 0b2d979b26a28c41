#include "game/steps/objects/strewing.h"

#include <algorithm>
#include <cmath>

#include "game/toolkit/has.h"

namespace game {

namespace {

constexpr double kBeside = 0.64, kBefore = 0.55;  // from one to the next, and to the row in front, in sizes
constexpr double kFar = 0.35;                     // so much smaller are the farthest of a deep area
constexpr double kHidden = 0.3, kTouched = 0.12;  // of a thing that is wanted, and of what else is clicked, at most
constexpr double kFace = 0.45;                    // but never this part of it, in its middle
constexpr double kAside = 0.5;                    // from its middle to what stands half before it
constexpr double kSmallest = 0.7, kLargest = 1.2;
constexpr double kStands = 0.2, kHangs = 0.14, kLies = 0.7;  // how far something is turned, at most
constexpr double kShade = 0.62, kShaded = 0.08;    // what stands behind the rest is darker, and so much higher up
constexpr double kGaps = 0.08, kGapsBehind = 0.6;  // so many hooks and places on a shelf stay empty
constexpr std::size_t kAlike = 2;                  // of one kind in a row
constexpr double kCord = 2.5, kTied = 0.25;        // how thick it is, and how far down on a thing

// What is wanted keeps its own colour, but for the light of a lamp.
constexpr std::size_t kLamplight = 2;
constexpr engine::Colour kTints[]{{1, 1, 1},      {1, 0.86, 0.72}, {0.78, 0.9, 0.8},
                                  {0.8, 0.84, 1}, {1, 0.78, 0.78}, {0.86, 0.8, 0.74}};

Rect around(const Strewing::Spot& spot, double share = 1) {
  return around(spot.middle, {share * spot.size, share * spot.size});
}

Rect faceOf(const Rect& thing) {
  const Point middle{thing.left + thing.width / 2, thing.top + thing.height / 2};
  return around(middle, {kFace * thing.width, kFace * thing.height});
}

double areaOf(const Rect& rect) { return rect.width * rect.height; }

double shared(const Rect& one, const Rect& other) { return areaOf(engine::common(one, other)); }

}  // namespace

Strewing::Strewing(const std::string& place, std::vector<Surface> surfaces, std::vector<Rect> seen,
                   std::vector<Rect> free)
    : surfaces_(std::move(surfaces)), seen_(std::move(seen)) {
  for (const Rect& area : free) taken_.push_back({area});
  std::seed_seq seed(place.begin(), place.end());
  random_.seed(seed);
  for (const Surface& on : surfaces_) {
    const double length = std::hypot(on.to.x - on.from.x, on.to.y - on.from.y);
    for (double down = 0; down <= on.deep;) {
      const double size = on.size * (1 - kFar * std::min(1.0, (on.deep - down) / 200));
      const int count = std::max(1, static_cast<int>(length / size / kBeside));
      const double shift = on.deep > 0 ? between(-0.3, 0.3) : 0;
      for (int i = 0; i < count; ++i) {
        const double along = (i + 0.5 + shift + between(-0.3, 0.3)) / count;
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
  const Surface& on = *foot.on;
  const double most = on.deep > 0 ? kLies : on.hangs ? kHangs : kStands;
  const double angle = between(-most, most);
  const double away = (on.hangs ? 0.44 : -0.46) * size;  // its middle from where it touches
  Spot spot{{foot.at.x + away * std::sin(angle), foot.at.y + away * std::cos(angle)}, size, angle};
  spot.tint = kTints[random_() % std::size(kTints)];
  if (on.cords > 0) spot.cord = {foot.at.x - kCord / 2, foot.at.y - on.cords, kCord, on.cords + kTied * size};
  return spot;
}

// On a shelf, more stands behind the rest: in its shade, and between two others.
Strewing::Spot Strewing::standBehind(const Foot& foot) {
  Spot spot = stand(foot, foot.size * between(kSmallest, kLargest));
  spot.middle = {spot.middle.x + kBeside / 2 * foot.size, spot.middle.y - kShaded * foot.size};
  spot.tint = {spot.tint.r * kShade, spot.tint.g * kShade, spot.tint.b * kShade};
  return spot;
}

Strewing::Spot Strewing::take(const std::string& drawing, double size, const Rect& needs) {
  // Anything may stand or lie about, but it needs a reason to hang.
  const auto fits = [&](const Surface& on, int pass) {
    return pass == 0 ? has(on.things, drawing) : pass == 2 || !on.hangs;
  };
  for (const double share : {1.0, 0.85, 0.7})  // where there is little room, smaller
    for (const int pass : {0, 1, 2})
      for (Foot& foot : feet_) {
        if (foot.taken || !fits(*foot.on, pass)) continue;
        Spot spot = stand(foot, share * (size > 0 ? size : foot.size * between(0.9, 1.15)));
        const Rect area{spot.middle.x + needs.left * spot.size, spot.middle.y + needs.top * spot.size,
                        needs.width * spot.size, needs.height * spot.size};
        if (std::ranges::none_of(seen_, [&](const Rect& seen) { return shared(area, seen) > 0.97 * areaOf(area); }))
          continue;
        if (std::ranges::any_of(taken_, [&](const Taken& other) { return shared(area, other.area) > 0; })) continue;
        taken_.push_back({area, size > 0 ? kTouched : kHidden});
        foot.taken = true;
        laid_[drawing].push_back({foot.on, spot.middle});
        spot.tint = kTints[random_() % kLamplight];
        if (size > 0) return spot;
        const Foot under = foot;  // something stands half before it, on one side
        for (const double aside : {-kAside, kAside})
          feet_.push_back({{under.at.x + aside * spot.size, under.at.y - between(0, 4)}, under.on, 0.8 * spot.size});
        return spot;
      }
  full_ = true;
  return {};
}

void Strewing::keep(const Spot& spot) { taken_.push_back({around(spot), kTouched}); }

bool Strewing::isSeen(const Rect& other) const {
  return std::ranges::none_of(
      taken_, [&](const Taken& one) { return shared(other, one.area) > (one.most > 0 ? 0.6 : 0.2) * areaOf(other); });
}

bool Strewing::mayCover(const Rect& other) const {
  return std::ranges::all_of(taken_, [&](const Taken& one) {
    const double hides = shared(other, one.area) / areaOf(one.area);
    return hides == 0 || (!one.covered && hides < one.most && shared(other, faceOf(one.area)) == 0);
  });
}

// The one whose like is farthest, with some luck, or else they would come in the same order again and again. What
// belongs to a row is never there three times.
std::string Strewing::choose(const Names& kinds, const Surface& on, Point at) {
  std::string best;
  double most = 0;
  for (const std::string& drawing : kinds) {
    double nearest = 1e9;
    std::size_t inRow = 0;
    for (const auto& [where, other] : laid_[drawing]) {
      nearest = std::min(nearest, std::hypot(other.x - at.x, other.y - at.y));
      inRow += where == &on;
    }
    nearest *= between(1, 2);
    if (nearest <= most || (inRow >= kAlike && !on.things.empty())) continue;
    most = nearest;
    best = drawing;
  }
  if (!best.empty()) laid_[best].push_back({&on, at});
  return best;
}

std::vector<Strewing::Other> Strewing::fill(const Names& clutter, const Names& wanted) {
  std::map<const Surface*, Names> belongs;
  Names anything;
  for (const Surface& on : surfaces_) {
    Names& own = belongs[&on];
    std::ranges::copy_if(on.things.empty() ? clutter : on.things, std::back_inserter(own),
                         [&](const std::string& drawing) { return !has(wanted, drawing); });
    if (!on.hangs) anything.insert(anything.end(), own.begin(), own.end());
  }
  std::ranges::stable_sort(feet_, {}, [](const Foot& foot) { return foot.at.y; });  // the farthest ones first
  std::vector<Other> others;
  for (const bool behind : {true, false})
    for (const Foot& foot : feet_) {
      const Surface& on = *foot.on;
      if (behind ? on.deep > 0 || on.hangs : foot.taken) continue;
      if (on.deep == 0 && between(0, 1) < (behind ? kGapsBehind : kGaps)) continue;
      Other other{behind ? standBehind(foot) : stand(foot, foot.size * between(kSmallest, kLargest))};
      const Rect area = around(other, 0.8);
      if (other.middle.x < on.from.x || other.middle.x > on.to.x || !isSeen(area)) continue;
      if (!behind) other.drawing = choose(belongs[&on], on, other.middle);
      if (other.drawing.empty() && !on.hangs) other.drawing = choose(anything, on, other.middle);
      if (other.drawing.empty()) continue;
      other.before = !behind && mayCover(area);
      for (Taken& one : taken_) one.covered = one.covered || (other.before && shared(area, one.area) > 0);
      other.mirrored = random_() % 2 == 0;
      others.push_back(std::move(other));
    }
  return others;
}

}  // namespace game
