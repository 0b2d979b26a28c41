#include "game/steps/objects/clutter.h"

#include <algorithm>
#include <cmath>

#include "game/core/game.h"
#include "game/steps/objects/make_object.h"
#include "game/steps/objects/note_objects.h"

namespace game {

namespace {

// Shelves cover a wide field. What can be clicked lies where a narrow one shows it, too, and above the panel.
constexpr int kColumns = 13, kSide = 2, kShelves = 7;
constexpr double kPitch = 105, kHeight = 96, kLeft = -117, kTop = 100;  // of the first place, and its board
constexpr double kCover = 112;                                          // what hides a thing is as large as the largest
constexpr int kStands = 3;     // the middle shelf of the three that something large has for itself
constexpr double kClear = 76;  // nothing lies so near to the way back

constexpr engine::Colour kTints[]{{1, 1, 1},      {1, 0.86, 0.72}, {0.78, 0.9, 0.8},
                                  {0.8, 0.84, 1}, {1, 0.78, 0.78}, {0.86, 0.8, 0.74}};

class Strewer {
 public:
  Strewer(Game& game, const HiddenObjectRows& scene, std::string place)
      : game_(game), scene_(scene), place_(std::move(place)) {
    std::seed_seq seed(place_.begin(), place_.end());
    random_.seed(seed);
    for (int column = 0; column < kColumns; ++column)
      for (int shelf = 0; shelf < kShelves; ++shelf) {
        const Point at{kLeft + kPitch * column, kTop + kHeight * shelf};
        behind_.push_back({at.x + kPitch / 2, at.y - 8});
        if (std::hypot(at.x - kWayBack.x, at.y - kHeight / 2 - kWayBack.y) < kClear) continue;
        if (scene.stands && std::abs(column - kColumns / 2) < 2 && std::abs(shelf - kStands) < 2) continue;
        const bool seen = column >= kSide && column < kColumns - kSide && shelf < kShelves - 1;
        (seen && (column + shelf) % 2 == 0 ? clickable_ : others_).push_back(at);
      }
    std::shuffle(clickable_.begin(), clickable_.end(), random_);
    std::shuffle(others_.begin(), others_.end(), random_);
  }

  void things() {
    for (const HiddenThing& thing : scene_.things)
      for (const std::string& object : objectsOf(scene_, thing)) {
        const Object& put = this->put(object, thing.drawing, thing.drawing, spot());
        places_[thing.name] = {put.x, put.y};
      }
  }

  void reveals() {
    for (const Reveal& reveal : scene_.reveals)
      if (!reveal.animation.empty()) this->reveal(reveal);
  }

  void reveal(const Reveal& reveal) {
    const auto own = places_.find(reveal.lies.empty() ? reveal.name : reveal.lies);
    Point at = own == places_.end() ? middle(spot()) : own->second;
    if (!reveal.lies.empty()) at = {at.x + between(-14, 14), at.y + between(-10, 10)};
    places_[reveal.name] = at;
    game_.stage[thingOf(scene_, reveal)].visible = false;

    Object& cover = make(Kind::Animation, reveal.animation, "scenery", at, kCover);
    cover.clips.try_emplace(reveal.sequence);
    if (reveal.idle) cover.clips.try_emplace(reveal.idle->sequence);
    if (!reveal.cover.empty()) cover.picture = "things/" + reveal.cover;
    // Of several layers, the first lies on top.
    cover.depth = 1.9 - 0.05 * ++layers_;
    if (reveal.byItself) return;

    const std::string zone = zoneOf(scene_, reveal);
    make(Kind::Sprite, zone, "none", at, kCover * 0.9);
    if (reveal.idle && !reveal.after.empty()) make(Kind::Sprite, zone + "_ghost", "none", at, kCover * 0.9);
    halo(zone + "_light", zone, {});
    if (reveal.part.empty()) return;
    const auto home = places_.find(reveal.partLies);
    const Point board = home == places_.end() ? spot() : Point{home->second.x, home->second.y + 40};
    const std::string part = partOf(scene_, reveal);
    const Object& dragged = put(part, reveal.part, reveal.part, board);
    halo(part + "_sh", place_, {dragged.x, dragged.y}).depth = 1.95;
  }

  void notes() {
    for (const Note& note : scene_.notes) {
      const Point board = spot();
      makeNote(game_, place_, note, {board.x, board.y - 38});
      game_.stage[note.closed].angle = between(-0.3, 0.3);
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
    for (int shelf = 0; shelf < kShelves; ++shelf) {
      const std::string name = "board " + place_ + " " + std::to_string(shelf);
      Object& board = make(Kind::Sprite, name, "scenery", {512, kTop + kHeight * shelf + 5}, 1400);
      board.picture = "things/board";
      board.height = 16;
      board.depth = 0.5;
      board.tint = scene_.shelves;
    }
    others_.insert(others_.end(), clickable_.begin(), clickable_.end());
    for (const Point at : others_) {
      Object& object = lay(at, 1);
      object.depth = random_() % 2 ? 1 : 3;
    }
    for (const Point at : behind_) lay(at, 0.62);
  }

 private:
  // Something can be done here: it has a light of the colour that its task has in the list.
  Object& halo(const std::string& name, const std::string& parent, Point at) {
    Object& light = game_.stage.create(Kind::Sprite, name, parent);
    light.look = "glow";
    light.glow = true;
    light.tint = {1, 0.6, 0.2};
    light.opacity = 0.4;
    light.x = at.x;
    light.y = at.y;
    light.width = light.height = 1.35 * kCover;
    return light;
  }

  static Point middle(Point board) { return {board.x, board.y - 46}; }

  double between(double least, double most) { return least + (most - least) * random_() / 4294967296.0; }

  Point spot() {
    if (clickable_.empty()) return {512, 330};
    const Point at = clickable_.back();
    clickable_.pop_back();
    return at;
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

  Object& put(const std::string& name, const std::string& drawing, const std::string& label, Point board) {
    const double size = between(74, 110);
    Object& object = make(Kind::Sprite, name, "item", {board.x + between(-16, 16), board.y - size * 0.46}, size);
    object.picture = "things/" + drawing;
    object.label = label;
    object.angle = between(-0.45, 0.45);
    return object;
  }

  // One of those that are only there.
  Object& lay(Point at, double light) {
    const std::string& drawing = scene_.clutter[laid_++ % scene_.clutter.size()];
    Object& object = put("clutter " + place_ + " " + std::to_string(laid_), drawing, drawing, at);
    const engine::Colour tint = kTints[random_() % std::size(kTints)];
    object.tint = {tint.r * light, tint.g * light, tint.b * light};
    object.depth = 0;
    return object;
  }

  Game& game_;
  const HiddenObjectRows& scene_;
  const std::string place_;
  std::mt19937 random_;
  std::vector<Point> clickable_, others_;  // places still free
  std::vector<Point> behind_;              // in the second row
  std::map<std::string, Point> places_;    // where things and reveals lie
  std::size_t laid_ = 0;
  int layers_ = 0;
};

}  // namespace

void strew(Game& game, const HiddenObjectRows& scene, const std::string& place) {
  Strewer strewer(game, scene, place);
  strewer.things();
  strewer.reveals();
  strewer.notes();
  if (scene.pictures) strewer.pictures();
  if (!scene.clutter.empty()) strewer.clutter();
}

}  // namespace game
