#include "story/menu/screen.h"

#include "game/core/game.h"
#include "game/core/names.h"
#include "game/core/navigation.h"

namespace game {

void Screen::leave() { game.navigation->GotoRoom("rm_menu"); }

std::string Screen::part(const char* kind, const std::string& of) const {
  return std::string(kind) + "_" + GetObjectName(name) + "_" + of;
}

void Screen::backdrop(const char* place) {
  Object& back = game.stage.create(Kind::Sprite, "back " + name, name);
  back.look = place;
  back.label = " ";
  back.x = 512;
  back.y = 384;
  back.width = 1366;
  back.height = 768;
  back.depth = -10;
}

Object& Screen::heading(const std::string& text, double y) {
  Object& made = game.stage.create(Kind::Text, part("txt", "heading"), name);
  made.text = text;
  made.x = 512;
  made.y = y;
  made.style = buttonText(44, {1, 0.93, 0.75});
  made.style.outline = 3;
  return made;
}

Object& Screen::button(const std::string& id, const std::string& text, const Rect& area, Action press) {
  return makeButton(game, name, part("obj", id), area, text, std::move(press));
}

void Screen::exitButton() {
  button("button_main_menu", "str_common_back", {412, 704, 200, 48}, [this] { leave(); });
}

void Screen::tray(const Rect& area) {
  Object& made = game.stage.create(Kind::Sprite, part("spr", "tray"), name);
  made.look = "tray";
  made.x = area.left + area.width / 2;
  made.y = area.top + area.height / 2;
  made.width = area.width;
  made.height = area.height;
  made.depth = -5;
}

bool GuestScreen::inGame() const { return !game.level.type.empty(); }

void GuestScreen::PreOpen() {
  if (inGame()) game.ui.DisplaySetVisible(false);
}

void GuestScreen::Close() {
  if (inGame()) game.ui.DisplaySetVisible(true);
}

void GuestScreen::leave() {
  const std::string room = game.navigation->GetCurrentRoom();  // a visit isn't recorded
  game.navigation->GotoRoom(room.empty() ? home() : room);
}

}  // namespace game
