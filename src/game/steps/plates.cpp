#include "game/steps/plates.h"

#include <algorithm>

#include "game/core/game.h"
#include "game/interface/controls.h"
#include "game/interface/panels/task_panel.h"
#include "game/services/found_effect.h"
#include "game/services/sounds.h"
#include "game/toolkit/anim.h"

namespace game {

namespace {

constexpr double kWidth = 744, kHeight = 112, kMiddle = 10;  // of the row of plates, around the panel's place
constexpr double kRim = 8;                                   // of a plate, on which no shadow lies
constexpr double kBelow = 200;                               // where a plate has dropped out of sight
constexpr Point kStands{512, 344};
constexpr double kStandsSize = 270, kPiece = 68, kPitch = 72;
constexpr engine::Colour kHollow{0.16, 0.13, 0.16};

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
                            .meanwhile = true,
                            .moves = [&scene, i](Action end) { scene.drop(i, std::move(end)); }});
  }
  for (std::size_t i = 0; i < plates.plates.size(); ++i) {
    const std::string piece = name(plates.piece, i), place = name(plates.place, i) + "_anm";
    Reveal row{.name = numbered("item_", i),
               .animation = place,
               .sequence = "use",
               .sound = plates.plates[i].insert.empty() ? plates.insert : plates.plates[i].insert,
               .part = plates.plates[i].piece,
               .cover = plates.plates[i].piece,
               .opened = plates.plates[i].piece,
               .after = {dropped[i]},
               .lies = plates.last,
               .partLies = plates.last,
               .zone = name(plates.place, i),
               .piece = piece,
               .around = plates.anywhere ? "anm_" + rows.name + "_middle" : "",
               .missed = plates.missed};
    if (!plates.asks.empty()) row.idle = {"touch", "", plates.asks};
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
  rows.odd.push_back({std::ranges::find(rows.things, plates.last, &HiddenThing::name)->drawing, "", {kStands}});
  rows.free.push_back({kStands.x - kStandsSize / 2, kStands.y - kStandsSize / 2, kStandsSize, kStandsSize});
  return rows;
}

void PlateScene::MakeObjects() {
  HiddenObjectScene::MakeObjects();
  sketchMiddle();
  Object& panel = game.stage.create(Kind::Group, "obj_" + rows.name + "_taskpanel", name);
  panel.x = 512;
  panel.y = 699;
  game.stage.create(Kind::Group, panel.name + "_task", panel.name).y = kMiddle + 8;
  for (std::size_t i = 0; i < plates.plates.size(); ++i) {
    const double pitch = kWidth / static_cast<double>(plates.plates.size());
    const Rect area{pitch * static_cast<double>(i) - kWidth / 2 + 4, kMiddle - kHeight / 2, pitch - 8, kHeight};
    const Point middle{area.left + area.width / 2, kMiddle};
    const std::string piece = named(plates.piece, rows.name, i);
    game.stage.attach(piece, panel.name);
    put(piece, middle, kPiece);
    game.stage.remove(piece + "_sh");
    makeSheet(game, panel.name, plateOf(i), "panel", area).depth = 5;
    if (plates.words) sketchWords(i);
    else sketchContours(i);
  }
}

void PlateScene::sketchWords(std::size_t plate) {
  double y = -27;
  for (const std::string& thing : plates.plates[plate].things) {
    Object& text = game.stage.create(Kind::Text, contourOf(thing), plateOf(plate));
    text.text = "tsk_" + rows.name + "_" + thing;
    text.y = y;
    text.style.size = legible(game, 19, 25);
    text.style.colour = {0.2, 0.16, 0.18};
    fitLine(game, text, game.stage[plateOf(plate)].width - 30, 10);
    y += 27;
  }
}

// In one line, or in two when there are many.
void PlateScene::sketchContours(std::size_t plate) {
  const Names& things = plates.plates[plate].things;
  const std::size_t most = things.size() > 4 ? 3 : things.size();
  const double lines = things.size() > 4 ? 2 : 1;
  const double width = game.stage[plateOf(plate)].width - 2 * kRim;
  const double size = std::min(width / static_cast<double>(most), kHeight / lines) - 4;
  for (std::size_t at = 0; at < things.size(); ++at) {
    const std::size_t line = at / most, inLine = std::min(most, things.size() - line * most);
    Object& contour = sketchContour(things[at], plateOf(plate), size);
    contour.x = (static_cast<double>(at % most) - static_cast<double>(inLine - 1) / 2) * (size + 4);
    contour.y = (static_cast<double>(line) - (lines - 1) / 2) * (size + 2);
  }
}

void PlateScene::put(const std::string& object, Point at, double size) {
  Object& there = game.stage[object];
  there.x = at.x;
  there.y = at.y;
  there.angle = 0;
  there.width = there.height = size;
}

void PlateScene::sketchMiddle() {
  put("anm_" + rows.name + "_middle", kStands, kStandsSize);
  put("spr_" + rows.name + "_" + plates.last, kStands, kStandsSize * 0.5);
  const std::size_t count = plates.plates.size(), columns = count > 3 ? 2 : count;
  for (std::size_t i = 0; i < count; ++i) {
    const double across = static_cast<double>(i % columns) - static_cast<double>(columns - 1) / 2;
    const double down = static_cast<double>(i / columns) - static_cast<double>((count - 1) / columns) / 2;
    const Point at{kStands.x + across * kPitch, kStands.y + down * kPitch};
    const std::string place = named(plates.place, rows.name, i);
    for (const char* part : {"", "_ghost"}) put(place + part, at, kPitch);
    put(place + "_anm", at, 0.76 * kPitch);
    game.stage[place].depth = 1.96;  // its light shines around the hollow, which stays dark until it is filled
    Object& rim = game.stage.create(Kind::Sprite, place + "_rim", name);  // so that the hollow stands out
    rim.picture = "things/socket";
    put(rim.name, at, kPitch);
    rim.depth = 1.97;
    Object& hollow = game.stage[place + "_anm"];
    hollow.tint = kHollow;
    hollow.depth = 1.98;
  }
}

void PlateScene::refresh() {
  HiddenObjectScene::refresh();
  for (std::size_t i = 0; i < plates.plates.size(); ++i) {
    if (!isDone(numbered("panel_", i))) continue;
    game.stage.remove(plateOf(i));
    if (isDone(numbered("item_", i))) continue;
    game.stage[named(plates.piece, rows.name, i)].visible = true;
  }
  if (!isFree(plates.last)) return;
  takePieces();
  game.ui.tasks->ShowTask13();
}

void PlateScene::find(const HiddenThing& thing, const std::string& object) {
  const std::string shadow = contourOf(thing.name);
  if (!plates.collects || !game.stage.exists(shadow)) return HiddenObjectScene::find(thing, object);
  game.sounds->SoundSfx("reserved/aud_ho_clk");
  game.found->lift(object);
  game.anim->FxFind(object);
  const double size = game.stage[shadow].width / game.stage[object].width;
  game.motion.fly(object, shadow, 0.4, size, [this, &thing, object] {
    settleContour(thing.name);
    game.stage.detach(object);
  });
  taken(thing, object);
}

void PlateScene::settleContour(const std::string& thing) {
  if (plates.collects) game.stage[contourOf(thing)].tint = {1, 1, 1};
  else HiddenObjectScene::settleContour(thing);
}

void PlateScene::takePieces() {
  for (std::size_t i = 0; i < plates.plates.size(); ++i)
    for (const char* part : {"_anm", "_rim"}) game.stage.remove(named(plates.place, rows.name, i) + part);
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
