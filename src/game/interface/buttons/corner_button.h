// The plain buttons in the corners. A press only says so on the bus; what it leads to is decided there. What is written
// on "int_button_map" is the text "str_int_button_map".
#pragma once

#include "game/interface/widget.h"
#include "game/phone/report.h"

namespace game {

struct CornerButtonRow {
  Rect area;  // on a field 1024 wide
  std::string_view message;
  const char* pressSound = "";
  bool heard = false;  // as the pointer comes
  std::optional<Report> reported = {};
};

class CornerButton : public Widget {
 public:
  CornerButton(Game& game, const std::string& name, Edge edge, const CornerButtonRow& row)
      : Widget(game, name, edge), press("obj_" + name), row_(row) {}

  void MouseDown();

 protected:
  void build() override;

  const std::string press;  // what takes the click

 private:
  const CornerButtonRow row_;
};

// A puzzle's buttons come in from the edge one after the other, and leave in the same way.
class PuzzleButton : public CornerButton {
 protected:
  using CornerButton::CornerButton;
  void build() override;
  void slideIn(double after);
  void slideOut(double after);
};

}  // namespace game
