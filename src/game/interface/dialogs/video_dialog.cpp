#include "game/interface/dialogs/video_dialog.h"

#include "game/core/game.h"
#include "game/services/sounds.h"

namespace game {

namespace {
const std::string kBelow = "obj_int_dialog_video_input", kHint = "obj_int_button_hint_impl";
constexpr double kCut = 0.1;  // seconds: who skips has heard enough, and nothing may click
}  // namespace

void VideoDialog::build() {
  Narration::build();
  cover(kBelow);
}

bool VideoDialog::Show(const std::string& video, bool blockInput, Action skip, double skipDelay) {
  if (!added() || telling()) return false;
  game.stage[kBelow].input = blockInput;
  game.stage[kHint].active = false;  // nobody gets hints for watching
  if (game.platform.config.onDevice()) game.platform.device.ask("keep awake", true);
  const Action stop = [this, skip = std::move(skip)] {
    if (!skip) return;
    game.sounds->SoundVid("", kCut);
    game.sounds->SoundVoice("", kCut);
    skip();
  };
  return tell(video, stop, skipDelay);
}

void VideoDialog::Hide() {
  if (!telling()) return;
  game.sounds->SoundVoice();
  if (game.platform.config.onDevice()) game.platform.device.ask("keep awake", false);
  end([this] { game.stage[kHint].active = true; });
}

}  // namespace game
