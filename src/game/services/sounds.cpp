#include "game/services/sounds.h"

#include <algorithm>

#include "game/core/events.h"
#include "game/core/game.h"
#include "game/core/names.h"
#include "game/core/navigation.h"
#include "game/core/zones.h"
#include "game/hints/search.h"
#include "game/rules/progress.h"
#include "game/services/place_hooks.h"
#include "game/toolkit/timers.h"

namespace game {

namespace {

using engine::SoundChannel;

const std::string kSceneTheme = "reserved/aud_ho_mus", kPuzzleTheme = "reserved/aud_mg_mus";
const std::string kThemeTimer = "tmr_sound_theme";
constexpr int kTracks = 8;
constexpr double kUnknownLength = 120;

// Nobody reports the end of a theme, so the next one is started by the clock.
const std::map<std::string, double> kSeconds{
    {"aud_track1_mus_env", 110},
    {"aud_track2_mus_env", 90},
    {"aud_track3_mus_env", 136},
    {"aud_track4_mus_env", 105},
    {"aud_track5_mus_env", 84},
    {"aud_track6_mus_env", 100},
    {"aud_track7_mus_env", 119},
    {"aud_track8_mus_env", 90},
    {"aud_ho_mus", 42},
    {"aud_mg_mus", 46},
    {"aud_flashback_mus", 28},
    {"aud_maintheme_mus", 76},
    {"aud_danger_moment1_mus", 25},
    {"aud_danger_moment2_mus", 15},
    {"aud_danger_moment3_mus", 13},
    {"aud_fight_1_mus", 57},
};

std::string file(const std::string& name) { return "levels/common/audio/" + name; }

}  // namespace

Sounds::Sounds(Game& game) : game_(game), sound_(game.platform.sound) {
  for (const auto& [theme, seconds] : kSeconds) sound_.seconds[file("reserved/" + theme)] = seconds;
  // Whatever the level before this one has left on, nobody here would ever stop.
  for (const SoundChannel channel :
       {SoundChannel::Effects, SoundChannel::Ambience, SoundChannel::Voice, SoundChannel::Soundtrack})
    sound_.stop(channel, 0.5);
  VolumeFadingOff();
  game.events->AddListener([this](const std::string&) { SoundBackTheme(); });
}

void Sounds::SoundSfx(const std::string& name, double fade) {
  if (name.empty()) return sound_.stop(SoundChannel::Effects, fade < 0 ? 0.5 : fade);
  if (name.ends_with("_mus") && fade < 0) {
    game_.platform.log.line("WARNING: SoundTheme run us SFX >> " + name);
    return SoundTheme(name);
  }
  if (fade >= 0) sound_.stop(file(name));
  sound_.play(file(name), SoundChannel::Effects, false, fade);
}

void Sounds::SoundSfxStop(const std::string& name, double fade) { sound_.stop(file(name), fade); }

bool Sounds::SoundSfxGame(const std::string& name, double interval, int from, int to) {
  const std::string gate = "tmr_sound_tick_" + name;
  if (game_.stage.exists(gate)) return false;
  game_.timers->StartTimer(gate, interval, {});
  std::uniform_int_distribution<int> any(from, to);
  SoundSfx(to > 0 ? name + std::to_string(any(game_.random)) : name);
  return true;
}

void Sounds::SoundVoice(const std::string& name, double fade, const std::string& text) {
  sound_.stop(SoundChannel::Voice, name.empty() && fade > 0 ? fade : 0.5);
  if (!name.empty()) sound_.play(file(name), SoundChannel::Voice, false, fade, text);
}

void Sounds::SoundVid(const std::string& name, double fade) {
  SoundTheme();
  if (name.empty()) {
    SoundSfx("", fade);
    return SoundBackTheme();
  }
  SoundSfxStop(film_, fade);
  film_ = name.starts_with("vid_") ? "aud" + name.substr(3) : name;
  sound_.play(file(film_), SoundChannel::Effects);
}

void Sounds::PlayGetSound() { SoundSfxGame("reserved/aud_get_inv", 0); }

void Sounds::stopOthers(SoundChannel channel, double fade, const std::string& but) {
  const std::vector<engine::Playing> playing = sound_.playing();
  for (const engine::Playing& other : playing)
    if (other.channel == channel && other.path != file(but)) sound_.stop(other.path, fade);
}

void Sounds::SoundEnv(const std::string& name) {
  stopOthers(SoundChannel::Ambience, 1, name);
  if (!name.empty()) SoundEnvAdd(name, true);
}

void Sounds::SoundEnvAdd(const std::string& name, bool on) {
  if (on == sound_.playing(file(name))) return;
  if (on) sound_.play(file(name), SoundChannel::Ambience, true, 0.75);
  else sound_.stop(file(name), 0.75);
}

void Sounds::SoundEnvInit(Ambience ambience) { ambiences_.push_back(std::move(ambience)); }

void Sounds::SoundEnvInitAll() {
  for (const Ambience& ambience : ambiences_) {
    const Action stop = [this, ambience] { SoundEnvAdd(ambience.name, false); };
    const Action start = [this, ambience] {
      if (game_.progress->isBetween(ambience.from, ambience.until)) SoundEnvAdd(ambience.name, true);
    };
    for (const Names* events : {&ambience.from, &ambience.until})
      game_.events->AddFollower(*events, [this, ambience] {
        if (game_.navigation->GetCurrentPlace() == ambience.place)
          SoundEnvAdd(ambience.name, game_.progress->isBetween(ambience.from, ambience.until));
      });
    game_.hooks->ZRMeventAdd("PreOpenAfter", ambience.place, start);
    game_.hooks->ZRMeventAdd("PreCloseAfter", ambience.place, stop);
    if (isZone(ambience.place)) continue;
    for (const std::string& place : game_.hintSearch->placesIn(ambience.place)) {
      game_.hooks->ZRMeventAdd("PreOpenAfter", place, stop);
      game_.hooks->ZRMeventAdd("PreCloseAfter", place, [this, start] {
        if (game_.zones->GetSubRoomOpened().empty()) start();
      });
    }
  }
  ambiences_.clear();
}

void Sounds::SoundTheme(const std::string& name, bool loop) {
  if (!name.empty() && sound_.playing(file(name))) return;
  stopOthers(SoundChannel::Soundtrack, 1);
  game_.stage.remove(kThemeTimer);
  if (name.empty()) return void(background_ = false);
  SoundSfxStop(film_, 1);
  sound_.play(file(name), SoundChannel::Soundtrack, loop, 1);
  const double length = sound_.seconds.try_emplace(file(name), kUnknownLength).first->second;
  if (!loop) game_.timers->StartTimer(kThemeTimer, length, [this] { goOn(); });
}

void Sounds::goOn() {
  SoundTheme();
  if (scene_) return SoundTheme(kSceneTheme, true);
  if (puzzle_) return SoundTheme(kPuzzleTheme, true);
  std::uniform_int_distribution<int> any(1, kTracks);
  const int drawn = any(game_.random);
  track_ = drawn == track_ ? drawn % kTracks + 1 : drawn;
  SoundTheme("reserved/aud_track" + std::to_string(track_) + "_mus_env");
  background_ = true;
}

void Sounds::SoundHoTheme(bool on) {
  if (on && scene_) return;
  scene_ = on;
  goOn();
}

void Sounds::SoundMgTheme(bool on) {
  if (on && puzzle_) return;
  puzzle_ = on;
  goOn();
}

void Sounds::SoundBackTheme() {
  if (!scene_ && !puzzle_ && !background_) goOn();
}

void Sounds::VolumeFadingOn() {
  constexpr auto kVoice = static_cast<std::size_t>(SoundChannel::Voice);
  constexpr auto kMusic = static_cast<std::size_t>(SoundChannel::Soundtrack);
  constexpr auto kAmbience = static_cast<std::size_t>(SoundChannel::Ambience);
  // Nothing has to make room for voices that are turned off, nor has music that is hardly there.
  if (std::min(sound_.volumes[kVoice], sound_.volumes[kMusic]) <= 0.15) return;
  sound_.ducking[kMusic] = 0.5;
  sound_.ducking[kAmbience] = 0.6;
}

void Sounds::VolumeFadingOff() { sound_.ducking.fill(1); }

}  // namespace game
