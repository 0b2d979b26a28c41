// A short text that somebody has to read now, in a frame that fits it. A click anywhere puts it away.
#pragma once

#include "game/interface/overlay.h"

namespace game {

class TextDialog : public Overlay {
 public:
  explicit TextDialog(Game& game) : Overlay(game, "int_dialog", {0.3, 0.3, SlowDown, SlowDown}) {}

  // A text's id, or the text itself.
  void Show(const std::string& text, double x = 512, double y = 384);
  void ShowRules(const std::string& text);  // the puzzle waits while they are read
  void Hide();

  // Pictures that stand below a text whenever it is shown, each with its caption beside it: "txt_hand" for
  // "spr_hand".
  void PicturesAdd(const std::string& text, const std::string& picture) { pictures_[text].push_back(picture); }
  void PicturesClear(const std::string& text);

 private:
  void build() override;
  void stack(const std::string& text, double y, double width);  // the pictures, from there on downwards

  std::map<std::string, Names> pictures_;
  bool waits_ = false;
  double depth_ = 0;  // where it lies, unless it has to be read at once
  engine::Subscription saveFailed_;
};

}  // namespace game
