#include "game/steps/plates.h"

#include <algorithm>

#include "game/core/game.h"
#include "game/interface/taskpanel.h"
#include "game/services/found_effect.h"
#include "game/services/locks.h"
#include "game/services/sounds.h"
#include "game/toolkit/anim.h"

namespace game {

namespace {

constexpr double kWidth = 744, kHeight = 112, kMiddle = 10;  // of the row of plates, around the panel's place
constexpr double kBelow = 200;                               // where a plate has dropped out of sight
constexpr Point kStands{512, 344};
constexpr double kStandsSize = 270, kPiece = 68, kPitch = 72;

std::string named(const std::string& pattern, const std::string& scene, std::size_t number) {
  return std::string(pattern).replace(pattern.find('%'), 1, scene) + std::to_string(number + 1);
}

std::string numbered(const char* word, std::size_t number) { return word + std::to_string(number + 1); }

}  // namespace

PlateScene::PlateScene(Game& game, HiddenObjectRows scene, PlateRows plates)
    : HiddenObjectScene(game, with(*this, std::move(scene), plates)), plates(std::move(plates)) {}

HiddenObjectRows PlateScene::with(PlateScene& scene, HiddenObjectRows rows, const PlateRows& plates) {
  const auto name = [&](const std::string& pattern, std::size_t number) { return named(pattern, rows.name, number); };
  Names dropped, placed;
  for (std::size_t i = 0; i < plates.plates.size(); ++i) {
    dropped.push_back(numbered("panel_", i));
    rows.reveals.push_back({.name = dropped.back(),
                            .sound = plates.drop,
                            .after = plates.plates[i].things,
                            .byItself = true,
                            .moves = [&scene, i](Action end) { scene.drop(i, std::move(end)); }});
  }
  for (std::size_t i = 0; i < plates.plates.size(); ++i) {
    const std::string piece = name(plates.piece, i), place = name(plates.place, i) + "_anm";
    Reveal row{.name = numbered("item_", i),
               .animation = place,
               .sequence = "use",
               .sound = plates.insert,
               .part = plates.plates[i].piece,
               .cover = "hollow",
               .opened = plates.plates[i].piece,
               .after = {dropped[i]},
               .lies = plates.last,
               .partLies = plates.last,
               .zone = name(plates.place, i),
               .piece = piece};
    if (plates.fly) {
      row.byItself = true;
      row.after = dropped;
      row.moves = [&scene, piece, place](Action end) { scene.fly(piece, place, std::move(end)); };
    }
    placed.push_back(row.name);
    rows.reveals.push_back(std::move(row));
  }
  rows.reveals.push_back({.name = plates.last,
                          .animation = "anm_" + rows.name + "_middle",
                          .sequence = "open",
                          .sound = plates.open,
                          .cover = plates.closed,
                          .opened = plates.opened,
                          .after = placed,
                          .byItself = true,
                          .moves = [&scene](Action end) { scene.open(std::move(end)); }});
  rows.stands = true;
  return rows;
}

void PlateScene::Sketch() {
  HiddenObjectScene::Sketch();
  sketchMiddle();
  Object& panel = game.stage.create(Kind::Group, "obj_" + rows.name + "_taskpanel", name);
  panel.x = 512;
  panel.y = 699;
  game.stage.create(Kind::Group, panel.name + "_task", panel.name).y = kMiddle + 8;
  const double pitch = kWidth / static_cast<double>(plates.plates.size());
  double x = (pitch - kWidth) / 2;
  for (std::size_t i = 0; i < plates.plates.size(); ++i, x += pitch) {
    const std::string piece = named(plates.piece, rows.name, i);
    game.stage.attach(piece, panel.name);
    Object& below = game.stage[piece];
    below.x = x;
    below.y = kMiddle;
    below.angle = 0;
    below.width = below.height = kPiece;
    game.stage.remove(piece + "_sh");

    Object& plate = game.stage.create(Kind::Sprite, plateOf(i), panel.name);
    plate.look = "panel";
    plate.label = " ";
    plate.x = x;
    plate.y = kMiddle;
    plate.width = pitch - 8;
    plate.height = kHeight;
    plate.depth = 5;
    const Names& things = plates.plates[i].things;
    const std::size_t columns = things.size() > 4 ? 3 : things.size(), lines = (things.size() + columns - 1) / columns;
    const double size = std::min(plate.width / static_cast<double>(columns), kHeight / static_cast<double>(lines)) - 4;
    for (std::size_t at = 0; at < things.size(); ++at) {
      if (plates.words) {
        Object& text = game.stage.create(Kind::Text, contourOf(things[at]), plateOf(i));
        text.text = "tsk_" + rows.name + "_" + things[at];
        text.y = 27 * (static_cast<double>(at) - 1);
        text.style.size = 19;
        text.style.colour = {0.2, 0.16, 0.18};
        continue;
      }
      const std::size_t line = at / columns, inLine = std::min(columns, things.size() - line * columns);
      Object& shadow = sketchContour(things[at], plateOf(i), size);
      shadow.x = (static_cast<double>(at % columns) - static_cast<double>(inLine - 1) / 2) * (size + 4);
      shadow.y = (static_cast<double>(line) - static_cast<double>(lines - 1) / 2) * (size + 2);
    }
  }
}

void PlateScene::sketchMiddle() {
  const auto put = [this](const std::string& name, Point at, double size) {
    Object& object = game.stage[name];
    object.x = at.x;
    object.y = at.y;
    object.angle = 0;
    object.width = object.height = size;
  };
  put("anm_" + rows.name + "_middle", kStands, kStandsSize);
  put("spr_" + rows.name + "_" + plates.last, kStands, kStandsSize * 0.5);
  const std::size_t count = plates.plates.size(), columns = count > 3 ? 2 : count;
  for (std::size_t i = 0; i < count; ++i) {
    const double across = static_cast<double>(i % columns) - static_cast<double>(columns - 1) / 2;
    const double down = static_cast<double>(i / columns) - static_cast<double>((count - 1) / columns) / 2;
    const Point at{kStands.x + across * kPitch, kStands.y + down * kPitch};
    const std::string place = named(plates.place, rows.name, i);
    put(place, at, kPitch);
    put(place + "_anm", at, kPiece);
    game.stage[place + "_anm"].depth = 1.98;
  }
}

void PlateScene::refresh() {
  HiddenObjectScene::refresh();
  for (std::size_t i = 0; i < plates.plates.size(); ++i)
    if (isDone(numbered("panel_", i))) game.stage.remove(plateOf(i));
  if (!isFree(plates.last)) return;
  takePieces();
  game.ui.tasks->ShowTask13();
}

void PlateScene::find(const HiddenThing& thing, const std::string& object) {
  const std::string shadow = contourOf(thing.name);
  if (!plates.collects || !game.stage.exists(shadow)) return HiddenObjectScene::find(thing, object);
  if (!game.locks->Lock(true)) return;
  game.sounds->SoundSfx("reserved/aud_ho_clk");
  game.found->lift(object);
  const double size = game.stage[shadow].width / game.stage[object].width;
  game.motion.fly(object, shadow, 0.4, size, [this, &thing, object, shadow] {
    game.locks->Lock(false);
    settleContour(thing.name);
    taken(thing, object);
  });
}

void PlateScene::settleContour(const std::string& thing) {
  if (plates.collects) game.stage[contourOf(thing)].tint = {1, 1, 1};
  else HiddenObjectScene::settleContour(thing);
}

void PlateScene::takePieces() {
  for (std::size_t i = 0; i < plates.plates.size(); ++i) game.stage.remove(named(plates.place, rows.name, i) + "_anm");
}

void PlateScene::open(Action end) {
  takePieces();
  game.stage["anm_" + rows.name + "_middle"].picture = "things/" + plates.opened;
  game.anim->AnimPlay("anm_" + rows.name + "_middle", "open", std::move(end));
}

void PlateScene::drop(std::size_t plate, Action end) {
  const double y = game.stage[plateOf(plate)].y;
  game.motion.animate(plateOf(plate), Channel::Y, {{0, Even, y}, {0.5, Even, y}, {1, SpeedUp, y + kBelow}},
                      std::move(end));
}

void PlateScene::fly(const std::string& piece, const std::string& place, Action end) {
  game.found->lift(piece);
  game.motion.fly(piece, place, 0.5, 1, std::move(end));
}

}  // namespace game
