#include "window/speaker.h"

#include <algorithm>
#include <cmath>

namespace window {

namespace {
constexpr int kRate = 44100, kChannels = 2, kAtOnce = 64;
constexpr std::size_t kMostFiles = 40;
}  // namespace

Speaker::Speaker(engine::Engine& engine) : engine_(engine) {
  engine.sound.device = Mix_OpenAudio(kRate, AUDIO_S16SYS, kChannels, 1024) == 0;
  if (engine.sound.device) Mix_AllocateChannels(kAtOnce);
  else engine.log.line(std::string("no sound: ") + Mix_GetError());
}

Speaker::~Speaker() {
  if (!engine_.sound.device) return;
  Mix_HaltChannel(-1);
  files_.clear();
  Mix_CloseAudio();
}

Mix_Chunk* Speaker::load(const std::string& path) {
  if (files_.size() > kMostFiles && Mix_Playing(-1) == 0) files_.clear();
  const auto [found, isNew] = files_.try_emplace(path);
  Chunk& chunk = found->second;
  const auto file = engine_.folders.assets / (path + ".ogg");
  if (isNew && std::filesystem::exists(file)) chunk.reset(Mix_LoadWAV(file.c_str()));
  if (chunk) engine_.sound.seconds[path] = chunk->alen / static_cast<double>(kRate * kChannels * sizeof(Sint16));
  return chunk.get();
}

void Speaker::follow(bool silent) {
  if (!engine_.sound.device) return;
  const auto& playing = engine_.sound.playing();
  std::erase_if(channels_, [&](const auto& channel) {
    const bool over =
        std::none_of(playing.begin(), playing.end(), [&](const auto& sound) { return sound.id == channel.first; });
    if (over && channel.second >= 0) Mix_HaltChannel(channel.second);
    return over;
  });
  for (const engine::Playing& sound : playing) {
    const auto [found, isNew] = channels_.try_emplace(sound.id, -1);
    int& channel = found->second;
    if (isNew)
      if (Mix_Chunk* const chunk = load(sound.path)) channel = Mix_PlayChannel(-1, chunk, sound.loop ? -1 : 0);
    if (channel < 0) continue;
    Mix_Volume(channel, static_cast<int>(std::lround(engine_.sound.loudness(sound) * MIX_MAX_VOLUME)));
    if (silent || sound.paused) Mix_Pause(channel);
    else Mix_Resume(channel);
  }
}

}  // namespace window
