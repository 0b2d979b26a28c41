#include <algorithm>
#include <cmath>

#include "game/core/game.h"
#include "game/core/names.h"
#include "game/interface/panels/inventory.h"
#include "game/rules/hints.h"
#include "game/rules/items.h"
#include "game/tools/grid.h"
#include "game/tools/grids.h"
#include "game/tools/progress_editor.h"

namespace game {

namespace {

constexpr int kColumns = 13;
constexpr double kCell = 74, kPicture = 64, kReach = 200;  // of the lens

class ItemsGrid : public Grid {
 public:
  ItemsGrid(Game& owner, ProgressEditor& editor) : Grid(owner, "items"), editor_(editor) {
    button("take", "Take it", {166, 256, 318, 44}, [this] { take(); });
    game.stage.create(Kind::Timer, part("tmr", "lens"), window).scenery = true;
  }

 private:
  void fill() override {
    columns(kColumns, kCell);
    tiles_.clear();
    shown_.clear();
    for (const std::string& item : editor_.items()) add(item);
    choose("");
    say("Point at an item to read what it is for. Click it, and you can take it.");
    bulge();
  }

  void add(const std::string& item) {
    Object& made = tile(item, item, {kPicture, kPicture});
    tiles_.push_back({made.name, {made.x, made.y}});
    made.onPress = [this, item] {
      choose(item);
      turn(item);
    };
    made.onEnter = [this, item] {
      game.cursors->ShCur(CURSOR_HAND);
      say(told(item));
    };
    made.onLeave = [this] { game.cursors->ShCur(CURSOR_DEFAULT); };
  }

  std::string told(const std::string& item) const {
    std::string text = item + ": " + game.platform.texts.text("pop_" + item);
    for (const auto& [event, hint] : game.hints->hint)
      if (hint.type == "use" && hint.inv_obj == item)
        text += "\n" + event + " in " + hint.room + (hint.zz.value_or("").empty() ? "" : ", " + *hint.zz);
    return text;
  }

  void choose(const std::string& item) {
    chosen_ = item;
    show("take", !item.empty());
    game.stage[part("txt", "button_take")].text = "Take " + GetObjectName(item);
  }

  // Where an item has several parts, one after the other, and then the whole again.
  void turn(const std::string& item) {
    std::size_t& shown = shown_[item];
    shown = (shown + 1) % (game.items->partsOf(item).size() + 1);
    game.stage["back " + part("obj", "tile_" + item)].clip =
        shown > 0 ? game.stage[item + std::to_string(shown)].clip : std::nullopt;
  }

  void take() {
    const bool comes = editor_.bring(chosen_);
    say(chosen_ + (comes ? " is in the bar." : " has been used. The story goes back to before that."));
  }

  // What lies near the pointer is larger, and moves aside a little.
  void bulge() {
    const Point pointer = game.stage.fromField(sheet, game.platform.input.pointer());
    for (const auto& [name, at] : tiles_) {
      const double x = at.x - pointer.x, y = at.y - pointer.y, far = std::hypot(x, y);
      const double near = std::max(0.0, 1 - std::pow(far, 1.05) / kReach);
      const double aside = far > 0 ? std::min(3 * near, 1.0) / std::sqrt(far) : 0;
      Object& tile = game.stage[name];
      tile.scaleX = tile.scaleY = tile.depth = 1 + near / 2;
      tile.x = at.x + x * aside;
      tile.y = at.y + y * aside;
    }
    game.motion.start(part("tmr", "lens"), 0, [this] { bulge(); });
  }

  ProgressEditor& editor_;
  std::vector<std::pair<std::string, Point>> tiles_;  // and where they lie
  std::map<std::string, std::size_t> shown_;          // of items: the part that is seen; 0 is the whole
  std::string chosen_;
};

}  // namespace

std::unique_ptr<Modal> itemsGrid(Game& game, ProgressEditor& editor) {
  return std::make_unique<ItemsGrid>(game, editor);
}

}  // namespace game
