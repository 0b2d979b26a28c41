#include "game/steps/objects/clutter.h"

#include <algorithm>

#include "game/core/game.h"
#include "game/steps/objects/make_object.h"
#include "game/steps/objects/note_objects.h"

namespace game {

namespace {

// What can be clicked lies where a narrow field shows it, too: above the panel, and above or beside the hint.
constexpr Rect kAbove{34, 8, 956, 582}, kBeside{124, 8, 866, 636};
constexpr Rect kSign{kWayBack.x - 52, kWayBack.y - 54, 104, 110};
constexpr double kCovered = 84, kNote = 74, kPart = 84;
constexpr double kOpens = 0.3;  // the thing is seen at once, and who has seen it clicks it
constexpr engine::Colour kCord{0.23, 0.17, 0.15};

std::vector<Rect> freeIn(const HiddenObjectRows& scene) {
  std::vector<Rect> free = scene.free;
  free.push_back(kSign);
  return free;
}

class Strewer {
 public:
  using Spot = Strewing::Spot;

  Strewer(Game& game, const HiddenObjectRows& scene, const std::string& place)
      : game_(game), scene_(scene), place_(place), strewing_(place, scene.surfaces, {kAbove, kBeside}, freeIn(scene)) {}

  // What is in an odd place has no other, so it is there first.
  void oddPlaces() {
    for (const bool carried : {false, true})
      for (const OddPlace& odd : scene_.odd) {
        if (odd.on.empty() == carried) continue;
        const Spot spot = carried ? carry(odd) : odd.spot;
        strewing_.keep(spot);
        odd_[odd.thing].push_back(spot);
      }
  }

  // What hides something is larger, so it chooses first.
  void things() {
    for (const bool covered : {true, false})
      for (const HiddenThing& thing : scene_.things) {
        const auto reveal = std::ranges::find_if(
            scene_.reveals, [&](const Reveal& one) { return one.name == thing.name && !one.cover.empty(); });
        if ((reveal != scene_.reveals.end()) != covered) continue;
        const std::vector<Spot>& odd = odd_[thing.drawing];
        std::size_t laid = 0;
        for (const std::string& object : objectsOf(scene_, thing)) {
          const bool astray = laid % 2 == 1;  // every other one of several doesn't lie among its like
          Spot spot = laid < odd.size() ? odd[laid]
                      : covered         ? strewing_.take(reveal->cover, kCover)
                                        : strewing_.take(astray ? "" : thing.drawing);
          if (covered) spot.size = kCovered;
          put(object, thing.drawing, spot);
          spots_[thing.name] = spot;
          ++laid;
        }
      }
  }

  void reveals() {
    for (const Reveal& reveal : scene_.reveals)
      if (!reveal.animation.empty()) this->reveal(reveal);
  }

  void reveal(const Reveal& reveal) {
    const auto own = spots_.find(reveal.lies.empty() ? reveal.name : reveal.lies);
    Spot spot = own == spots_.end() ? strewing_.take(reveal.cover, kCover) : own->second;
    Point& at = spot.middle;
    if (!reveal.lies.empty()) at = {at.x + strewing_.between(-14, 14), at.y + strewing_.between(-10, 10)};
    spots_[reveal.name] = spot;
    game_.stage[thingOf(scene_, reveal)].visible = false;

    Object& cover = make(Kind::Animation, reveal.animation, "scenery", at, kCover);
    cover.clips.try_emplace(reveal.sequence);
    if (reveal.idle) cover.clips.try_emplace(reveal.idle->sequence, engine::Clip{.seconds = 0.2});
    if (!reveal.cover.empty()) {
      cover.clips[reveal.sequence].seconds = kOpens;
      cover.picture = "things/" + reveal.cover;
      cover.look = "lying";
    }
    // Of several layers, the first lies on top, and each is turned another way.
    cover.depth = 1.9 - 0.05 * ++layers_;
    if (!reveal.lies.empty()) cover.angle = 0.5 * (layers_ % 4) - 0.75;
    if (!reveal.byItself) {
      const std::string zone = zoneOf(scene_, reveal);
      make(Kind::Sprite, zone, "none", at, kCover);
      if (reveal.idle && !reveal.after.empty()) make(Kind::Sprite, zone + "_ghost", "none", at, kCover);
      lightUp(game_, zone + "_light", zone);
    }
    if (reveal.part.empty()) return;
    const auto home = spots_.find(reveal.partLies);
    const std::string part = partOf(scene_, reveal);
    const Object& dragged =
        put(part, reveal.part, home == spots_.end() ? strewing_.take(reveal.part, kPart) : home->second);
    lightUp(game_, part + "_sh", place_, {dragged.x, dragged.y}).depth = 1.95;
  }

  void notes() {
    for (const Note& note : scene_.notes) {
      const Spot spot = strewing_.take("note", kNote);
      makeNote(game_, place_, note, spot.middle);
      game_.stage[note.closed].angle = spot.angle;
      nameAfter(game_, game_.stage[note.closed], note.closed);
      game_.stage[note.opened].x = 512;
      game_.stage[note.opened].y = 330;
    }
  }

  // What the item panel shows.
  void pictures() {
    const std::string home = "obj_" + scene_.name + "_items";
    game_.stage.create(Kind::Group, home, place_).visible = false;
    for (const HiddenThing& thing : scene_.things) {
      const Object& object = game_.stage[objectsOf(scene_, thing).front()];
      Object& picture = game_.stage.create(Kind::Sprite, "itm_" + scene_.name + "_" + thing.name, home);
      picture.picture = object.picture;
      picture.look = object.look;
      picture.width = picture.height = 90;
    }
  }

  void clutter() {
    if (strewing_.isFull()) game_.platform.log.line("ERROR: no room for all that is to be found in " + place_);
    Names wanted{"note"};
    for (const HiddenThing& thing : scene_.things)
      if (!scene_.disguised) wanted.push_back(thing.drawing);
    for (const Reveal& reveal : scene_.reveals) wanted.insert(wanted.end(), {reveal.cover, reveal.part});
    layClutter(game_, place_, strewing_.fill(scene_.clutter, wanted), scene_.light);
  }

 private:
  Spot carry(const OddPlace& odd) {
    const auto& [at, size, angle, tint, cord] = odd.spot;
    const double left = std::min(-0.5, at.x - size / 2), top = std::min(-0.5, at.y - size / 2),
                 right = std::max(0.5, at.x + size / 2), bottom = std::max(0.5, at.y + size / 2);
    Spot below = strewing_.take(odd.on, kCover, {left, top, right - left, bottom - top});
    below.angle = 0;
    lay(game_, "clutter " + place_ + " " + odd.thing, place_, odd.on, below, scene_.light).depth = 1.5;
    return {{below.middle.x + at.x * below.size, below.middle.y + at.y * below.size}, size * below.size, angle, tint};
  }

  Object& make(Kind kind, const std::string& name, const std::string& look, Point at, double size) {
    Object& object = game_.stage.create(kind, name, place_);
    object.look = look;
    object.x = at.x;
    object.y = at.y;
    object.width = object.height = size;
    object.depth = 2;
    nameAfter(game_, object, name);
    return object;
  }

  Object& put(const std::string& name, const std::string& drawing, const Spot& spot) {
    return lay(game_, name, place_, drawing, spot, scene_.light);
  }

  Game& game_;
  const HiddenObjectRows& scene_;
  const std::string place_;
  Strewing strewing_;
  std::map<std::string, std::vector<Spot>> odd_;  // the places of what looks like this
  std::map<std::string, Spot> spots_;             // where things and reveals lie
  int layers_ = 0;
};

}  // namespace

Object& lightUp(Game& game, const std::string& name, const std::string& parent, Point at, double size) {
  Object& light = game.stage.create(Kind::Sprite, name, parent);
  light.look = "glow";
  light.glow = true;
  light.tint = {1, 0.6, 0.2};
  light.opacity = 0.4;
  light.x = at.x;
  light.y = at.y;
  light.width = light.height = 1.35 * size;
  return light;
}

Object& lay(Game& game, const std::string& name, const std::string& place, const std::string& drawing,
            const Strewing::Spot& spot, engine::Colour light) {
  if (spot.cord.height > 0) {
    Object& cord = game.stage.create(Kind::Sprite, name + " cord", place);
    cord.look = "flat";
    cord.fill(spot.cord);
    cord.tint = kCord;
    cord.depth = 0.9;
  }
  Object& object = game.stage.create(Kind::Sprite, name, place);
  object.look = "lying";
  object.picture = "things/" + drawing;
  object.label = drawing;
  object.fill(around(spot.middle, {spot.size, spot.size}));
  object.angle = spot.angle;
  object.tint = {spot.tint.r * light.r, spot.tint.g * light.g, spot.tint.b * light.b};
  object.depth = 2;
  return object;
}

void layClutter(Game& game, const std::string& place, const std::vector<Strewing::Other>& clutter,
                engine::Colour light) {
  int laid = 0;
  for (const Strewing::Other& other : clutter) {
    Object& object = lay(game, "clutter " + place + " " + std::to_string(++laid), place, other.drawing, other, light);
    object.depth = other.before ? 2.4 : 1;  // the way back is in front of all
    if (other.mirrored) object.scaleX = -1;
  }
}

void strew(Game& game, const HiddenObjectRows& scene, const std::string& place) {
  Strewer strewer(game, scene, place);
  strewer.oddPlaces();
  strewer.things();
  strewer.reveals();
  strewer.notes();
  if (scene.pictures) strewer.pictures();
  strewer.clutter();
}

}  // namespace game
