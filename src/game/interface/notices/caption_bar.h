// The black bar with what the heroine thinks, or with what somebody says in passing.
//
// A text stays until another one takes its place, or the player clicks anywhere. While a film is on it waits.
#pragma once

#include "game/interface/widget.h"
#include "game/services/speech.h"

namespace game {

struct Caption {
  std::string text = "";     // its id
  std::string speaker = "";  // whose picture stands beside it: "rivod"
  std::string voice = "";    // the line, where it is spoken; the caption then goes with the speaker's face
  std::string figure = "";   // what that face takes the place of
};

class CaptionBar : public Widget {
 public:
  explicit CaptionBar(Game& game) : Widget(game, "int_blackbartext"), speech_(game) {}

  void Show(Caption caption);
  void Hide();
  void Wait(bool on);
  // The place in which somebody speaks is closing.
  void HideLipSink(const std::string& /*zone*/) { hush(); }

 private:
  void build() override;
  void present(const Caption& caption);
  void leave();
  void hush();

  Speech speech_;
  std::string figure_;
  bool shown_ = false, waits_ = false;
  Caption now_;
  std::optional<Caption> next_;  // until the one before has gone
};

}  // namespace game
