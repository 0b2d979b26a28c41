// Buttons and other controls: how they look, and how they answer the pointer.
//
// Names tie a control together: "obj_dialog_options_button_left" has its light in
// "spr_dialog_options_button_left_focus" and its words in "txt_dialog_options_button_left".
#pragma once

#include "game/core/words.h"
#include "game/services/cursors.h"

namespace game {

class Game;

// The words on a button. They turn white under the pointer, and have their own colour again when it leaves.
inline constexpr engine::Colour kButtonText{75 / 255.0, 223 / 255.0, 1};
inline constexpr engine::Colour kPaperText{0.23, 0.18, 0.16};
inline constexpr engine::Colour kPlayChoiceText{110 / 255.0, 41 / 255.0, 0};  // on the bright panels of the chapters
engine::TextStyle buttonText(double size, engine::Colour colour = kButtonText);

struct Hover {
  bool sounds = false;  // as the pointer comes
  CursorId cursor = CURSOR_HAND;
  bool firm = false;  // doesn't give way under a press
};

// Something by its look, without words, that fills an area of its parent.
Object& makeSheet(Game& game, const std::string& parent, const std::string& object, const std::string& look,
                  const Rect& area);

// The control's light glows and its words turn white while the pointer is over it, as far as it has any. What is
// written on paper stays dark.
void hover(Game& game, const std::string& control, const Hover& how = {});

// Gives a thing a light that lies over it, and something to do.
void pressable(Game& game, Object& control, Action press, const Hover& how = {});
bool isPressable(const Stage& stage, const Object& control);

// A button with its words, below `parent`. It is heard.
Object& makeButton(Game& game, const std::string& parent, const std::string& control, const Rect& area,
                   const std::string& text, Action press, const Hover& how = {.sounds = true});

void clickSound(Game& game);  // of menus and their dialogs

// A box to tick, with its words beside it.
void makeCheck(Game& game, const std::string& parent, const std::string& control, Point at, const std::string& text,
               Action press);
void setCheck(Game& game, const std::string& control, bool on);

// On a phone's small screen letters are as high as those of a printed book, or as high as there is room for. A panel
// that is made for smaller ones grows as a whole, by so much, as far as the field allows it.
inline constexpr double kBookLetters = 38;
double legible(const Game& game, double size, double most = kBookLetters);
double enlarged(const Game& game, Point panel);

// Dark letters, for a panel.
Object& makeText(Game& game, const std::string& parent, const std::string& object, Point at, double size,
                 double widest = 0);
// In letters as large as fit.
void fitText(Game& game, const std::string& object, const std::string& text, double size, double height);
void fitLine(const Game& game, Object& line, double width, double least);

}  // namespace game
