#include "game/steps/objects/item_objects.h"

#include "game/core/game.h"
#include "game/core/names.h"
#include "game/rules/drops.h"
#include "game/rules/items.h"
#include "game/steps/objects/make_object.h"

namespace game {

namespace {
const std::string kItemHub = "level_inv_hub";
}

void makeItem(Game& game, const std::string& name) {
  if (!game.stage.exists(kItemHub)) game.stage.create(Kind::Group, kItemHub);
  Object& item = makeObject(game, name, kItemHub, {}, "item");
  nameAlways(game, item, name);
  item.width = 122;  // as a slot, so that its name can be read there
  item.height = 98;
  item.onDrop = [&game, name] { game.drops->UseItem(name); };
}

void makeParts(Game& game, const std::string& whole) {
  Object& item = game.stage[whole];
  item.drawing = drawingOf(game, game.platform.drawings.has(whole + "_all") ? whole + "_all" : whole);
  if (game.stage.exists("back " + whole)) return;
  const Rect drawing{-30, -44, 60, 50};
  // What is still missing shines through the paper.
  Object& paper = makeObject(game, "back " + whole, whole, {0, drawing.top + drawing.height / 2}, "flat");
  paper.width = drawing.width;
  paper.height = drawing.height;
  paper.tint = {0.95, 0.9, 0.78};
  paper.opacity = 0.75;
  paper.label = " ";
  const Names all = game.items->partsOf(whole);
  const std::size_t lines = all.size() > 3 ? 2 : 1, columns = (all.size() + lines - 1) / lines;
  const double width = drawing.width / static_cast<double>(columns),
               height = drawing.height / static_cast<double>(lines), gap = 1.5;
  for (std::size_t n = 0; n < all.size(); ++n) {
    const std::string name = whole + std::to_string(n + 1);
    Object& piece = game.stage.create(Kind::Sprite, name, whole);
    piece.look = item.look;
    piece.drawing = item.drawing;
    piece.label = item.label;
    piece.width = item.width;
    piece.height = item.height;
    piece.depth = 1;
    piece.visible = false;
    piece.clip = {drawing.left + width * static_cast<double>(n % columns) + gap,
                  drawing.top + height * static_cast<double>(n / columns) + gap, width - 2 * gap, height - 2 * gap};
  }
}

void makeMark(Game& game, const std::string& name) {
  const std::string item = "inv_" + word(name, 1);
  makeItem(game, item);
  Object& dot = makeObject(game, name, item, {-40 + 9.0 * NumberFromString(name).value_or(0), 42}, "glow");
  dot.width = dot.height = 12;
  dot.depth = 1;
}

void makePrize(Game& game, const std::string& picture, const std::string& item) {
  makeItem(game, item);
  Object& won = game.stage.create(Kind::Sprite, picture);
  won.copy(game.stage[item]);
  won.onDrop = {};
  won.width = won.height = 150;
}

}  // namespace game
