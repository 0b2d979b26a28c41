// What the screens around the game have in common: a landscape, a heading, buttons on top of it, and a way back.
#pragma once

#include "game/core/module.h"
#include "game/interface/controls.h"

namespace game {

class Screen : public Module {
 public:
  using Module::Module;

  void Back() override { leave(); }

 protected:
  virtual void leave();  // to the main menu, unless a screen knows better

  // For MakeObjects(). Names follow from the screen's: "obj_menu_but_play", "txt_menu_but_play".
  std::string part(const char* kind, const std::string& of) const;
  void backdrop(const char* place);  // see window/places/places.h
  // Something for others to lie on, such as paper, or a shade over all there is.
  Object& sheet(const std::string& object, const std::string& look, const Rect& area = kWholeField,
                const std::string& parent = "");
  Object& heading(const std::string& text, double y = 62);
  // A landscape, its heading "str_cards", and a board of this look on which all else lies.
  void board(const char* place, const char* look, const Rect& area, double headingY = 62);
  Object& button(const std::string& id, const std::string& text, const Rect& area, Action press);
  void exitButton();
  // Two buttons, "obj_cards_page_left" and "_right", that turn to the one before and to the next one.
  void arrows(const std::string& control, Point middle, double apart, const std::function<void(int by)>& turn,
              const std::string& parent = "");

  // Through the pages of something, and from the last one to the first.
  static int turned(int from, int by, int count) { return (from + by + count) % count; }
};

// A screen that a running game can visit as well. It stands for the display meanwhile, and leads back to where the
// player has come from.
class GuestScreen : public Screen {
 public:
  using Screen::Screen;

  void PreOpen() override;
  void Close() override;

 protected:
  void leave() override;
  bool inGame() const;
  virtual std::string home() const { return "rm_extra"; }  // in the menu

 private:
  void setAround(bool on);
  bool talks_ = false;
};

// For a button: a page outside the game, which a phone's system opens.
Action opensPage(Game& game, const std::string& page);

}  // namespace game
