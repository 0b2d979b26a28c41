#include "game/steps/objects/small_view.h"

#include <algorithm>

#include "game/core/game.h"
#include "game/core/names.h"

namespace game {

Object& makeView(Game& game, const std::string& of, const std::string& view, const std::string& parent, Point size) {
  const bool isPlace = !isItem(of) && game.stage.exists("back " + of);
  const Object& whole = game.stage[isPlace ? "back " + of : of];
  Object& picture = game.stage.create(Kind::Sprite, "back " + view);
  picture.look = whole.look;
  picture.picture = whole.picture;
  picture.drawing = whole.drawing;
  picture.label = whole.label;
  picture.tint = whole.tint;
  picture.width = whole.width;
  picture.height = whole.height;
  // Places have their name at the top, and items below.
  const double top = isPlace ? 44 : isItem(of) ? whole.height * 0.04 : 0;
  const double high = isPlace ? whole.height - 88 : isItem(of) ? whole.height * 0.58 : whole.height;
  picture.scaleX = picture.scaleY = std::max(size.x / std::max(whole.width, 1.0), size.y / std::max(high, 1.0));
  picture.y = (whole.height / 2 - top - high / 2) * picture.scaleY;

  Object& made = game.stage.create(Kind::Group, view, parent);
  made.clip = around({}, size);
  game.stage.attach(picture.name, view);
  return made;
}

}  // namespace game
