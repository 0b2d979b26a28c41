#include "game/services/cut_scenes.h"

#include <utility>

#include "game/core/game.h"
#include "game/core/navigation.h"
#include "game/core/rooms.h"
#include "game/core/zones.h"
#include "game/interface/dialogs/video_dialog.h"
#include "game/services/place_hooks.h"
#include "game/services/sounds.h"
#include "game/toolkit/anim.h"
#include "game/toolkit/timers.h"

namespace game {

namespace {

constexpr double kLastWords = 0.15;  // seconds until they are gone

// Some of the room's air goes on below a film: not every film has sounds from its beginning to its end.
void leaveAir(engine::Sound& sound, double share) {
  sound.ducking[static_cast<std::size_t>(engine::SoundChannel::Ambience)] = share;
}

}  // namespace

void CutScenes::Darken(const std::string& room) {
  game_.stage[room].tint = {0, 0, 0};
  game_.ui.DisplaySetVisible(false, 0);
}

void CutScenes::Start(const CutScene& scene, Action end) {
  if (const Action stop = stop_) stop();
  const std::string room = game_.rooms->GetCurrentRoom();
  const auto once = std::make_shared<Action>([end = std::move(end)] {
    if (end) end();
  });
  const Action over = stop_ = [this, scene, room, once] {
    if (const Action then = std::exchange(*once, {})) finish(scene, room, then);
  };
  if (game_.navigation->IsInSubRoom()) game_.navigation->CloseSubRoom();
  game_.ui.DisplaySetVisible(false, 0);
  leaveAir(game_.platform.sound, 1.0 / 3);
  hold(room);
  if (!game_.ui.video->Show(scene.video, true, over, scene.skipAfter)) return game_.timers->StartTimer(0, over);
  game_.sounds->SoundVid(scene.sound.empty() ? scene.video : scene.sound);
  game_.sounds->SoundVoice(scene.voice, 0, scene.text.empty() ? "str_" + scene.video : scene.text);
  if (scene.plays) scene.plays(over);
  else game_.motion.play(scene.video, "", over);
}

// A zone that is still closing wakes the room once it has gone.
void CutScenes::hold(const std::string& room) {
  if (!stop_) return;
  game_.stage[room].active = false;
  if (game_.zones->moving()) game_.timers->StartTimer(0.1, [this, room] { hold(room); });
}

void CutScenes::finish(const CutScene& scene, const std::string& room, const Action& end) {
  stop_ = {};
  game_.motion.stop(scene.video, Channel::Sequence);
  // Somebody may speak at once, and nobody could read both.
  const std::string words = "txt_" + scene.video;
  for (const std::string& part : game_.stage.children(words))
    if (game_.stage[part].kind == Kind::Text) game_.anim->Light(part, false, 1, kLastWords);
  game_.ui.video->Hide();
  game_.ui.DisplaySetVisible(true);
  leaveAir(game_.platform.sound, 1);
  game_.stage[room].active = true;
  game_.sounds->SoundBackTheme();  // instead of the film's, which would go on below a talk that follows
  end();
  game_.stage[room].tint = {};  // it may have been dark until now
  if (!game_.rooms->switching()) return;
  // The story goes on elsewhere, so neither this room nor what lies around it is to be seen on the way. Both come back
  // just before the next room opens, which may hide the latter again for a film or a talk of its own.
  Darken(room);
  game_.hooks->ZRMeventAdd("OpenBefore", game_.navigation->GetCurrentRoom(), [this, room] {
    if (std::exchange(game_.stage[room].tint, {}).r == 0) game_.ui.DisplaySetVisible(true);
  });
}

}  // namespace game
