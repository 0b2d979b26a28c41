// The settings: how loud, how bright and how large. Each acts at once, also in the middle of a game, which stands
// still as long as the dialog is open.
#pragma once

#include "game/interface/slider.h"
#include "game/interface/windows/modal.h"

namespace game {

class OptionsDialog : public Modal {
 public:
  explicit OptionsDialog(Game& game);

  void Open(const std::string& sender) override;  // "menu", or "game"
  void Close() override;
  void Enter() override { Close(); }

 private:
  struct Check {
    const char* name;
    bool engine::Display::*setting;
    bool inverse;  // ticked while the setting is off
  };
  static const std::array<Check, 4> kChecks;

  void tick(const Check& check);
  void showTicks();
  void tryOut(const std::string& name, engine::SoundChannel channel, bool on);
  void screenMode(const Value& changed);

  bool paused_ = false;  // the game, by this dialog
  bool asked_ = false;   // for another screen mode, among others
  std::vector<std::unique_ptr<Slider>> sliders_;
  engine::Subscription screenMode_;
};

}  // namespace game
