#include "game/interface/dialogs/objective_dialog.h"

#include <utility>

#include "game/core/events.h"
#include "game/core/game.h"
#include "game/core/rooms.h"
#include "game/services/sounds.h"

namespace game {

namespace {
const std::string kPanel = "obj_int_dialog_task", kHeader = "txt_int_dialog_task_header",
                  kText = "txt_int_dialog_task_description";
const std::string kSound = "reserved/aud_global_task", kReading = "tmr_int_dialog_task_reading";
constexpr Rect kArea{-280, 6, 560, 104};  // above all that can be clicked in a room
constexpr double kTyped = 1.2, kStays = 8;
}  // namespace

void ObjectiveDialog::build() {
  game.stage[skin].x = 512;
  fitPanel({kArea.width, 500});
  const double size = game.stage[skin].scaleX;
  cover(kPanel, {512 + kArea.left * size, 0, kArea.width * size, (kArea.top + kArea.height) * size});
  goWithAnyClick(whenShown([this] { Hide(); }));
  part(Kind::Sprite, "spr_int_dialog_task", "panel", kArea);
  words(kHeader, {0, 28}, 17).style.colour = {0.42, 0.29, 0.21};
  words(kText, {0, 68}, 22, 500);
  words("txt_int_dialog_task_close", {258, 26}, 20).text = "×";
  part(Kind::Timer, kReading).scenery = true;  // nobody has to wait for it
  pauseWithLevel();
  awaitShow();
}

void ObjectiveDialog::Show(const std::string& state, std::string task, Action end) {
  if (!added()) return;
  // Whoever has gone on before the last task was put away reads the next one in its place.
  const std::string before = std::exchange(room_, game.rooms->GetCurrentRoom());
  if (isShown() && room_ == before) return Hide();
  if (task.empty()) task = game.player.record.task_current[game.level.type];
  if (const Action read = std::exchange(end_, std::move(end))) read();
  game.stage[kHeader].text = "str_dialog_task_header_" + state;
  game.sounds->SoundSfx(kSound);
  come();
  type("str_dialog_task_" + task);
  game.motion.start(kReading, kStays, [this] { Hide(); });
}

// The whole text is in its place, and comes to light from its first letter to its last.
void ObjectiveDialog::type(const std::string& text) {
  write(kText, text, 22, 60);
  Point size = game.stage.size(kText);
  size.x *= 1.3;  // letters may be wider than they are reckoned
  game.stage[kText].clip = Rect{-size.x / 2, -size.y / 2, 0, size.y};
  game.motion.animate(kText, Channel::ClipWidth, {{0, Even, 0}, {kTyped, Even, size.x}});
}

void ObjectiveDialog::Hide() {
  if (!isOpen()) return;
  game.sounds->SoundSfxStop(kSound, 0.5);
  go([this] {
    if (const Action end = std::exchange(end_, {})) end();
    if (game.level.type == "std") game.events->CallEventHandler("hide_dialog_task");
  });
}

}  // namespace game
