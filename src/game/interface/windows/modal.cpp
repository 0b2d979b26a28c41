#include "game/interface/windows/modal.h"

#include <algorithm>

#include "engine/keys.h"
#include "game/core/game.h"
#include "game/interface/dialogs/text_dialog.h"
#include "game/interface/windows/window_stack.h"

namespace game {

namespace {
constexpr double kButtonWidth = 190, kButtonHeight = 48;
}  // namespace

Modal::Modal(Game& game, const std::string& name) : name(name), window("wnd_dialog_" + name), game(game) {
  game.stage.create(Kind::Group, window);
}

void Modal::hide() { game.ui.windows->Hide(window); }

void Modal::panel(Point size, const std::string& title) {
  size_ = size;
  const std::string back = "spr_dialog_" + name + "_back";
  Object& paper = game.stage.create(Kind::Sprite, back, window);
  paper.look = "panel";
  paper.label = " ";
  paper.width = size.x;
  paper.height = size.y;
  paper.depth = -1;
  paper.input = true;
  if (!title.empty()) makeText(game, window, "txt_dialog_" + name + "_title", {0, 42 - size.y / 2}, 30).text = title;
}

Object& Modal::button(const std::string& side, const std::string& text, Action press) {
  const double x = side == "left" ? -1 : side == "right" ? 1 : 0;
  return button(
      side, text,
      {x * (size_.x / 4 + 4) - kButtonWidth / 2, size_.y / 2 - 18 - kButtonHeight, kButtonWidth, kButtonHeight},
      std::move(press));
}

Object& Modal::button(const std::string& side, const std::string& text, const Rect& area, Action press) {
  return makeButton(game, window, part("obj", "button_" + side), area, text, std::move(press));
}

void Modal::show(const std::string& side, bool on) {
  Object& object = game.stage[part("obj", "button_" + side)];
  object.visible = object.input = object.active = on;
}

Dialogs::Dialogs(Game& game) : game_(game) {
  keys_ = game.bus.on(engine::message::kKey, [this](const Value& key) {
    if (key.value("code", 0) != engine::keys::kEnter) return;
    if (game_.ui.text->isOpen()) return game_.ui.text->Hide();
    Modal* const dialog = top();
    if (dialog && game_.stage[dialog->window].input) dialog->Enter();
  });
}

Dialogs::~Dialogs() = default;

void Dialogs::Add(std::unique_ptr<Modal> dialog) { all_.push_back(std::move(dialog)); }

Modal* Dialogs::find(const std::string& name) const {
  const auto found = std::find_if(all_.begin(), all_.end(), [&](const auto& dialog) { return dialog->name == name; });
  return found == all_.end() ? nullptr : found->get();
}

Modal* Dialogs::top() const {
  const std::string window = game_.ui.windows->top();
  const auto found =
      std::find_if(all_.begin(), all_.end(), [&](const auto& dialog) { return dialog->window == window; });
  return found == all_.end() ? nullptr : found->get();
}

void Dialogs::Show(const std::string& name, const std::string& command, bool fromPointer) {
  Modal* const dialog = find(name);
  if (!dialog) return game_.platform.log.line("ERROR: there is no dialog " + name);
  const Point from = fromPointer ? game_.platform.input.pointer() : WindowStack::kMiddle;
  game_.ui.windows->Show(
      dialog->window, [dialog, command] { dialog->Open(command); }, from);
}

bool Dialogs::back() {
  if (game_.ui.text->isOpen()) return game_.ui.text->Hide(), true;
  const std::string window = game_.ui.windows->top();
  if (window.empty()) return false;
  if (Modal* const dialog = top()) dialog->Close();
  else game_.ui.windows->Hide(window);
  return true;
}

}  // namespace game
