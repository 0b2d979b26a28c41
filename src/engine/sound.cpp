#include "engine/sound.h"

#include <algorithm>

namespace engine {

void Sound::play(std::string_view path, SoundChannel channel, bool loop, double fadeIn, std::string_view says) {
  Playing sound{++started_, std::string(path), channel, std::string(says)};
  sound.loop = loop;
  if (fadeIn > 0) sound.level = 0, sound.fade = 1 / fadeIn;
  playing_.push_back(std::move(sound));
}

void Sound::stop(std::string_view path, double fadeOut) {
  if (fadeOut <= 0) return void(std::erase_if(playing_, [&](const Playing& sound) { return sound.path == path; }));
  for (Playing& sound : playing_)
    if (sound.path == path) sound.fade = std::min(sound.fade, -1 / fadeOut);
}

void Sound::stop(SoundChannel channel, double fadeOut) {
  if (fadeOut <= 0)
    return void(std::erase_if(playing_, [&](const Playing& sound) { return sound.channel == channel; }));
  for (Playing& sound : playing_)
    if (sound.channel == channel) sound.fade = std::min(sound.fade, -1 / fadeOut);
}

void Sound::pause(std::string_view path, bool on) {
  for (Playing& sound : playing_)
    if (sound.path == path) sound.paused = on;
}

void Sound::pauseAll(bool on) {
  for (Playing& sound : playing_) sound.paused = on;
}

bool Sound::playing(std::string_view path) const {
  // What fades out is no longer playing for the game.
  return std::any_of(playing_.begin(), playing_.end(),
                     [&](const Playing& sound) { return sound.path == path && sound.fade >= 0; });
}

double Sound::loudness(const Playing& sound) const {
  const auto channel = static_cast<std::size_t>(sound.channel);
  return sound.level * volumes[channel] * ducking[channel];
}

void Sound::tick(double time) {
  std::erase_if(playing_, [&](Playing& sound) {
    if (sound.paused) return sound.fade < 0;  // stopped meanwhile, and nobody hears it fade
    sound.at += time;
    sound.level = std::clamp(sound.level + sound.fade * time, 0.0, 1.0);
    if (sound.fade < 0 && sound.level == 0) return true;
    if (sound.level == 1 && sound.fade > 0) sound.fade = 0;
    const auto length = seconds.find(sound.path);
    return !sound.loop && sound.at >= (length == seconds.end() ? 1 : length->second);
  });
}

}  // namespace engine
