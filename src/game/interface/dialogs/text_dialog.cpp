#include "game/interface/dialogs/text_dialog.h"

#include <algorithm>
#include <utility>

#include "game/core/game.h"
#include "game/core/names.h"
#include "game/interface/frame_grid.h"
#include "game/interface/windows/window_stack.h"

namespace game {

namespace {
const std::string kText = "txt_int_dialog", kFrame = "grd_int_dialog", kHow = "txt_int_dialog_close";
constexpr double kBorder = 80, kLeastWidth = 220, kWidest = 440, kLeastHeight = 150, kMostHeight = 500;
constexpr double kTextSize = 24;
}  // namespace

void TextDialog::build() {
  depth_ = game.stage[name].depth;
  cover("obj_dialog_transpanent").onPress = [this] { Hide(); };
  part(Kind::Grid, kFrame).look = "panel";
  words(kText, {}, kTextSize, kWidest - kBorder);
  words(kHow, {}, 16).text = "str_int_close";
  // A disk that stays full is told of once, not at every step.
  saveFailed_ = game.bus.on(kSaveFailed, [this, told = std::string()](const Value& failure) mutable {
    const std::string text = failure.value("text", "");
    if (std::exchange(told, text) == text) return;
    Show(text);
    // Below a window, it would be read only after the evening that it warns of.
    game.stage[name].depth = game.stage[game.ui.windows->name].depth + 1;
  });
  awaitShow();
}

void TextDialog::Show(const std::string& text, double x, double y) {
  if (!added()) return;
  game.platform.input.restHere(engine::Input::kDouble);  // the next click puts it away
  Object& written = game.stage[kText];
  written.literal = !game.platform.texts.has(text);  // a path in it may look like a parameter
  write(kText, text, kTextSize, kMostHeight - kBorder);
  const Point size = game.stage.size(written);
  double height = size.y;
  for (const std::string& picture : pictures_[text]) height += game.stage.size(picture).y;
  written.y = (size.y - height) / 2 - 8;
  stack(text, written.y + size.y / 2, size.x);
  FrameGridSet(
      game.stage, name,
      {std::max(size.x + kBorder, kLeastWidth), std::clamp(height + kBorder, kLeastHeight, kMostHeight), 102, 88});
  game.stage[kHow].y = game.stage[kFrame].height / 2 - 24;
  fitPanel(game.stage.size(kFrame));

  game.stage[name].depth = depth_;

  Object& panel = game.stage[skin];
  panel.x = x;
  panel.y = y;
  panel.opacity = 0;  // another text comes anew
  come();
}

void TextDialog::ShowRules(const std::string& text) {
  Show(text);
  if (added()) game.platform.pauseLevel(waits_ = true);
}

void TextDialog::Hide() {
  if (std::exchange(waits_, false)) game.platform.pauseLevel(false);
  go();
  giveWay();
}

void TextDialog::stack(const std::string& text, double y, double width) {
  for (const auto& [other, pictures] : pictures_)
    for (const std::string& picture : pictures) game.stage.detach(picture);
  for (const std::string& picture : pictures_[text]) {
    const Point size = game.stage.size(picture);
    Object& object = game.stage[picture];
    object.x = (size.x - width) / 2;
    object.y = y + size.y / 2;
    y += size.y;
    game.stage.attach(picture, skin);

    const std::string caption = "txt_" + GetObjectName(picture);
    Object& beside = game.stage[caption];
    beside.style = game.stage[kText].style;
    beside.style.align = engine::TextStyle::Align::Left;
    beside.style.widest = width - size.x;
    write(caption, std::string(beside.text), kTextSize, size.y);
    beside.x = (size.x + game.stage.size(beside).x) / 2;
    game.stage.attach(caption, picture);
  }
}

void TextDialog::PicturesClear(const std::string& text) {
  for (const std::string& picture : pictures_[text]) game.stage.detach(picture);
  pictures_.erase(text);
}

}  // namespace game
