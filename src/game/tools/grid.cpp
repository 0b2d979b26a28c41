#include "game/tools/grid.h"

#include <algorithm>

#include "game/core/game.h"
#include "game/steps/objects/small_view.h"

namespace game {

Grid::Grid(Game& owner, const std::string& called) : Modal(owner, called), sheet(part("obj", "sheet")) {
  panel({1000, 744});
  Object& frame = game.stage.create(Kind::Group, part("obj", "frame"), window);
  frame.clip = kArea;
  frame.input = true;
  Object& told = makeText(game, window, part("txt", "told"), {-164, 304}, 17, 640);
  told.literal = true;
  told.width = 640;
  told.height = 108;
  told.style.align = engine::TextStyle::Align::Left;
  button("up", "Up", {166, 312, 80, 44}, [this] { scroll(1); });
  button("down", "Down", {254, 312, 80, 44}, [this] { scroll(-1); });
  button("close", "Close", {350, 312, 134, 44}, [this] { hide(); });
}

void Grid::Open(const std::string&) {
  game.stage.create(Kind::Group, sheet, part("obj", "frame")).input = true;
  next_ = 0;
  say("");
  fill();
  scroll(0);
}

void Grid::columns(int count, double high) {
  columns_ = count;
  wide_ = kArea.width / count;
  high_ = high;
}

void Grid::beginRow() { next_ = (next_ + columns_ - 1) / columns_ * columns_; }

Object& Grid::tile(const std::string& called, const std::string& seen, Point size) {
  Object& made = makeView(game, seen, part("obj", "tile_" + called), sheet, size);
  made.x = kArea.left + wide_ * (next_ % columns_ + 0.5);
  made.y = kArea.top + high_ * (next_ / columns_ + 0.5);
  made.input = true;
  made.inputArea = Rect{-wide_ / 2, -high_ / 2, wide_, high_};
  ++next_;
  return made;
}

void Grid::say(const std::string& text) { game.stage[part("txt", "told")].text = text; }

// By as many rows as are seen, up to the last one.
void Grid::scroll(double by) {
  beginRow();
  const double least = std::min(kArea.height - high_ * (next_ / columns_), 0.0);
  top_ = std::clamp(top_ + by * std::floor(kArea.height / high_) * high_, least, 0.0);
  game.motion.animate(sheet, Channel::Y, {{0, Even, game.stage[sheet].y}, {0.3, SlowDown, top_}});
  show("up", top_ < 0);
  show("down", top_ > least);
}

}  // namespace game
