#include "game/steps/clutter.h"

#include <algorithm>

#include "game/core/game.h"
#include "game/steps/notes.h"
#include "game/steps/sketch.h"

namespace game {

namespace {

// Shelves cover a wide field. What can be clicked lies where a narrow one shows it, too, and above the panel.
constexpr int kColumns = 13, kSide = 2, kShelves = 7;
constexpr double kPitch = 105, kHeight = 96, kLeft = -117, kTop = 100;  // of the first place, and its board
constexpr std::pair kWayBack{kColumns / 2, kShelves - 2};               // stays free

constexpr engine::Colour kTints[]{{1, 1, 1},      {1, 0.86, 0.72}, {0.78, 0.9, 0.8},
                                  {0.8, 0.84, 1}, {1, 0.78, 0.78}, {0.86, 0.8, 0.74}};

class Strewer {
 public:
  Strewer(Game& game, const HiddenObjectRows& scene) : game_(game), scene_(scene), place_("ho_" + scene.name) {
    std::seed_seq seed(scene.name.begin(), scene.name.end());
    random_.seed(seed);
    for (int column = 0; column < kColumns; ++column)
      for (int shelf = 0; shelf < kShelves; ++shelf) {
        const Point at{kLeft + kPitch * column, kTop + kHeight * shelf};
        behind_.push_back({at.x + kPitch / 2, at.y - 8});
        if (std::pair(column, shelf) == kWayBack) continue;
        const bool seen = column >= kSide && column < kColumns - kSide && shelf < kShelves - 1;
        (seen && (column + shelf) % 2 == 0 ? clickable_ : others_).push_back(at);
      }
    std::shuffle(clickable_.begin(), clickable_.end(), random_);
    std::shuffle(others_.begin(), others_.end(), random_);
  }

  void things() {
    for (const HiddenThing& thing : scene_.things)
      for (const std::string& object : objectsOf(scene_, thing)) {
        const std::string id = "tsk_" + scene_.name + "_" + thing.name;
        put(object, thing.drawing, game_.platform.texts.text(id), spot()).input = true;
      }
  }

  void reveals() {
    for (const Reveal& reveal : scene_.reveals) {
      Object& thing = game_.stage[thingOf(scene_, reveal)];
      thing.visible = thing.input = false;
      Object& moves = make(Kind::Animation, reveal.animation, "scenery", {thing.x, thing.y}, 110);
      moves.clips.try_emplace(reveal.sequence);
      moves.depth = 1;
      Object& zone = make(Kind::Sprite, zoneOf(scene_, reveal), "place", {thing.x, thing.y}, 90);
      zone.input = true;
      if (reveal.part.empty()) continue;
      const std::string part = partOf(scene_, reveal);
      Object& dragged = put(part, reveal.part, reveal.part, spot());
      dragged.input = true;
      Object& shadow = game_.stage.create(Kind::Sprite, part + "_sh", place_);
      shadow.copy(dragged);
      shadow.input = false;
      shadow.tint = {0, 0, 0};
      shadow.opacity = 0.3;
      shadow.depth = 1.5;
      shadow.x += 5;
      shadow.y += 5;
    }
  }

  void notes() {
    for (const Note& note : scene_.notes) {
      const Point board = spot();
      sketchNote(game_, place_, note, {board.x, board.y - 38});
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
      picture.label = object.label;
      picture.width = picture.height = 90;
    }
  }

  void clutter() {
    for (int shelf = 0; shelf < kShelves; ++shelf) {
      const std::string name = "board " + scene_.name + " " + std::to_string(shelf);
      Object& board = make(Kind::Sprite, name, "scenery", {512, kTop + kHeight * shelf + 5}, 1400);
      board.picture = "things/board";
      board.height = 16;
      board.depth = 0.5;
    }
    others_.insert(others_.end(), clickable_.begin(), clickable_.end());
    for (const Point at : others_) {
      Object& object = lay(at, 1);
      object.depth = random_() % 2 ? 1 : 3;
    }
    for (const Point at : behind_) lay(at, 0.62);
  }

 private:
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
    Object& object = put("spr_" + scene_.name + "_clutter_" + std::to_string(laid_), drawing, drawing, at);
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
  std::size_t laid_ = 0;
};

}  // namespace

void strew(Game& game, const HiddenObjectRows& scene) {
  Strewer strewer(game, scene);
  strewer.things();
  strewer.reveals();
  strewer.notes();
  if (scene.pictures) strewer.pictures();
  if (!scene.clutter.empty()) strewer.clutter();
}

}  // namespace game
