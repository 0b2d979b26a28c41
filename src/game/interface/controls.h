// How the buttons and other controls of dialogs look and answer the pointer.
//
// Names tie a control together: "obj_dialog_options_button_left" has its light in
// "spr_dialog_options_button_left_focus" and its words in "txt_dialog_options_button_left".
#pragma once

#include "game/core/words.h"

namespace game {

class Game;

// The words on a button. They turn white under the pointer.
inline constexpr engine::Colour kButtonText{75 / 255.0, 223 / 255.0, 1};
inline constexpr engine::Colour kPlayChoiceText{110 / 255.0, 41 / 255.0, 0};  // on the bright panels of the chapters
engine::TextStyle buttonText(double size, engine::Colour colour = kButtonText);

struct ControlStyle {
  bool sounds = true;  // as the pointer comes
  bool words = true;   // change their colour
  engine::Colour text = kButtonText;
};
inline constexpr ControlStyle kQuiet{false, false};  // check boxes, sliders and rows of a list

// Without a press of its own the control keeps the one that it has.
void makeControl(Game& game, const std::string& control, Action press = {}, const ControlStyle& style = {});

// A whole button below `parent`: a control with its light and its words, which hang on it.
Object& makeButton(Game& game, const std::string& parent, const std::string& control, const Rect& area,
                   const std::string& text, Action press, const ControlStyle& style = {});

}  // namespace game
