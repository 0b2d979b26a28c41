#include "game/services/flashbacks.h"

#include "game/core/game.h"
#include "game/core/navigation.h"
#include "game/core/rooms.h"
#include "game/interface/dialogs/story_dialog.h"
#include "game/services/notes.h"
#include "game/services/sounds.h"
#include "game/toolkit/anim.h"
#include "game/toolkit/timers.h"

namespace game {

namespace {
constexpr double kTurn = 0.5, kLooks = 0.3;
constexpr Point kMiddle{512, 384};
const std::string kNarrator = "obj_int_dialog_story", kWaits = "tmr_flashback_paper";

// She may have just opened the paper that tells of it, or have gone to look at a card that was found a moment ago.
void onceRead(Game& game, const Action& then) {
  const bool isBack = game.rooms->GetCurrentRoom() == game.navigation->GetCurrentRoom() && !game.rooms->switching();
  if (isBack && game.notes->NoteOpened().empty()) return then();
  game.timers->StartTimer(kWaits, kLooks, [&game, then] { onceRead(game, then); });
  game.stage[kWaits].scenery = true;  // as long as the player reads
}
}  // namespace

void Flashbacks::Start(const Flashback& flashback, Action end) {
  Skip();
  now_ = flashback;
  end_ = std::move(end);
  over_ = false;
  game_.ui.DisplaySetVisible(false);  // nobody leaves before it has been told
  const Action begin = [this] {
    if (game_.navigation->IsInSubRoom()) game_.navigation->CloseSubRoom();
    game_.sounds->VolumeFadingOn();
    game_.ui.story->added() ? show(1) : finish();
  };
  onceRead(game_, begin);
}

void Flashbacks::Skip() {
  if (!now_.name.empty()) finish();
}

void Flashbacks::show(std::size_t number) {
  if (number > now_.sounds.size()) return finish();
  game_.sounds->SoundTheme("reserved/aud_flashback_mus", true);
  game_.sounds->SoundSfx();
  game_.sounds->SoundSfx(now_.sounds[number - 1]);
  const std::string line = now_.name + "_" + std::to_string(number), picture = now_.picture(number);
  game_.ui.story->Show(
      now_.root(), "str_" + line, [this, number] { show(number + 1); }, [this] { finish(); }, 0.5);
  speech_.say("aud_" + line + "_voc", "str_" + line, picture + "_voc", kNarrator);

  // A picture that was still playing gives way at once.
  game_.stage.attach(picture, now_.root());
  game_.stage[picture].scenery = true;
  game_.stage[picture].opacity = 0;
  game_.anim->Light(picture, true, 1, std::exchange(over_, false) ? kTurn : 0,
                    [this, before = now_.picture(number - 1)] { game_.stage.detach(before); });
  game_.motion.play(picture, "", [this, picture] {
    over_ = true;
    drift(picture);
  });
}

// A picture that has ended must not freeze.
void Flashbacks::drift(const std::string& picture) {
  if (!game_.stage.exists(picture)) return;
  const auto any = [this](double from, double to) {
    return std::uniform_real_distribution<double>(from, to)(game_.random);
  };
  const double time = any(4, 5), scale = any(1.05, 1.15);
  const Object& now = game_.stage[picture];
  game_.motion.animate(picture, Channel::Scale, {{0, Even, now.scaleX, now.scaleY}, {time, Both, scale, scale}});
  game_.motion.animate(picture, Channel::Position,
                       {{0, Even, now.x, now.y}, {time, Both, kMiddle.x + any(-25, 25), kMiddle.y + any(-25, 25)}},
                       [this, picture] { drift(picture); });
}

void Flashbacks::finish() {
  now_ = {};
  game_.stage.remove(kWaits);
  const Action end = std::exchange(end_, {});
  speech_.hush();
  game_.sounds->VolumeFadingOff();
  game_.sounds->SoundVid();
  game_.ui.story->Hide();
  game_.ui.DisplaySetVisible(true);
  if (end) end();
}

}  // namespace game
