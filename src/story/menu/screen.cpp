#include "story/menu/screen.h"

#include "game/core/game.h"
#include "game/core/names.h"
#include "game/core/navigation.h"
#include "game/interface/dialogs/character_dialog.h"
#include "game/interface/notices/caption_bar.h"
#include "game/interface/windows/message_box.h"
#include "game/services/sounds.h"

namespace game {

void Screen::leave() { game.navigation->GotoRoom("rm_menu"); }

std::string Screen::part(const char* kind, const std::string& of) const {
  return std::string(kind) + "_" + GetObjectName(name) + "_" + of;
}

void Screen::backdrop(const char* place) { sheet("back " + name, place).depth = -10; }

Object& Screen::sheet(const std::string& object, const std::string& look, const Rect& area, const std::string& parent) {
  return makeSheet(game, parent.empty() ? name : parent, object, look, area);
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

void Screen::board(const char* place, const char* look, const Rect& area, double headingY) {
  backdrop(place);
  heading("str_" + GetObjectName(name), headingY);
  sheet(part("spr", "board"), look, area).depth = -5;
}

Object& Screen::button(const std::string& id, const std::string& text, const Rect& area, Action press) {
  return makeButton(game, name, part("obj", id), area, text, std::move(press));
}

void Screen::exitButton() {
  button("button_main_menu", "str_common_back", {412, 704, 200, 48}, [this] { leave(); });
}

void Screen::arrows(const std::string& control, Point middle, double apart, const std::function<void(int by)>& turn,
                    const std::string& parent) {
  for (const int by : {-1, 1})
    makeButton(game, parent.empty() ? name : parent, control + (by < 0 ? "_left" : "_right"),
               {middle.x + by * apart - 36, middle.y - 30, 72, 60},
               by < 0 ? "str_int_strategy_guide_prev" : "str_int_strategy_guide_next", [turn, by] { turn(by); });
}

bool GuestScreen::inGame() const { return !game.level.type.empty(); }

void GuestScreen::PreOpen() {
  if (!inGame()) return;
  talks_ = game.ui.character->isOpen();
  setAround(false);
  game.sounds->SoundEnv();  // what is heard in the room stays there
}

void GuestScreen::Close() {
  if (inGame()) setAround(true);
}

// Whoever comes from a talk, or has a new task before them, finds it as it was.
void GuestScreen::setAround(bool on) {
  CharacterDialog& talk = *game.ui.character;
  if (talks_) talk.WidgetSetVisible(on), talk.WidgetSetInput(on);
  else game.ui.DisplaySetVisible(on, on ? 0.5 : 0);  // the screen comes out of the dark without it
  game.ui.caption->Wait(name, !on);
}

void GuestScreen::leave() {
  const std::string room = game.navigation->GetCurrentRoom();  // a visit isn't recorded
  game.navigation->GotoRoom(room.empty() ? home() : room);
}

Action opensPage(Game& game, const std::string& page) {
  return [&game, page] {
    game.platform.device.ask(page);
    game.ui.ask->Ask("page", {{"ok"}});
  };
}

}  // namespace game
