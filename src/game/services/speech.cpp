#include "game/services/speech.h"

#include "game/core/game.h"
#include "game/core/names.h"
#include "game/services/sounds.h"
#include "game/toolkit/anim.h"

namespace game {

std::string faceFor(const std::string& voice, const std::string& place) {
  return "vid_" + GetObjectName(place) + "_vid_" + GetObjectName(voice);
}

void Speech::say(const std::string& voice, const std::string& text, const std::string& face, const std::string& parent,
                 Action end) {
  if (voice == voice_) return;
  hush();
  if (voice.empty()) return;
  voice_ = voice;
  game_.sounds->SoundVoice(voice, 0, text);
  if (!game_.stage.exists(face)) return;
  face_ = face;
  game_.stage.attach(face, parent);
  game_.stage[face].opacity = 0;
  game_.anim->Light(face, true);
  game_.motion.play(face, "", std::move(end));
}

void Speech::hush() {
  if (voice_.empty()) return;
  game_.sounds->SoundVoice();
  game_.motion.stop(face_, Channel::Sequence);
  game_.anim->Light(face_, false, 1, 0.3, [this, face = face_] { game_.stage.detach(face); });
  voice_.clear();
  face_.clear();
}

}  // namespace game
