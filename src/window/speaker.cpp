#include "window/speaker.h"

#include <sndfile.h>

#include <algorithm>
#include <array>
#include <chrono>
#include <cmath>
#include <cstdint>
#include <fstream>

#include "engine/keepsakes.h"
#include "window/sounds/sketch.h"

namespace window {

namespace {

constexpr int kFrameBytes = 2 * sizeof(float), kBlock = 64;
// Seconds in which most of a change of loudness is made. What lies behind the rest makes room for a voice quickly, and
// comes back at its leisure.
constexpr double kSlope = 0.01, kMakeRoom = 0.07, kComeBack = 0.2;
constexpr double kEndless = 40;    // what goes on for ever is said to last so long,
constexpr double kFarewell = 1.5;  // and goes softly
constexpr double kChamber = 0.2;   // where music is played that is kept
constexpr float kAlone = 5;        // by itself, what lies behind a game may be so much louder

bool isBehind(engine::SoundChannel channel) {
  return channel == engine::SoundChannel::Ambience || channel == engine::SoundChannel::Soundtrack;
}

// As it is where it is quiet; what is too loud is bent, and never reaches 1.
float bent(float value) {
  constexpr float kStraight = 0.7f, kRest = 0.95f - kStraight;
  const float size = std::abs(value);
  return size <= kStraight ? value : std::copysign(kStraight + kRest * std::tanh((size - kStraight) / kRest), value);
}

// Read as it is heard, like a sketch: a whole piece of music would hold up the game, and fill the memory. Nothing, if
// there is no such file, or none that can be heard.
Speaker::Source recording(const std::filesystem::path& path, bool loop, double& seconds) {
  SF_INFO info{};
  const std::shared_ptr<SNDFILE> file(sf_open(path.c_str(), SFM_READ, &info), sf_close);
  if (!file || info.frames == SF_COUNT_MAX) return {};  // one that was cut off has no end
  const std::shared_ptr<SDL_AudioStream> heard(
      SDL_NewAudioStream(AUDIO_F32SYS, static_cast<Uint8>(info.channels), info.samplerate, AUDIO_F32SYS, 2, kRate),
      SDL_FreeAudioStream);
  if (!heard) return {};  // too many channels
  seconds = static_cast<double>(info.frames) / info.samplerate;
  // A fifth of a second comes out even at every usual rate. Anything else would crackle where it is joined.
  const sf_count_t block = info.samplerate / 5;
  std::vector<float> read(static_cast<std::size_t>(block * info.channels));
  return [=](float* stereo, int count) mutable {
    const int wanted = count * kFrameBytes;
    if (SDL_AudioStreamAvailable(heard.get()) < wanted) {
      sf_count_t frames = sf_readf_float(file.get(), read.data(), block);
      if (loop && frames < block && sf_seek(file.get(), 0, SEEK_SET) == 0)
        frames += sf_readf_float(file.get(), read.data() + frames * info.channels, block - frames);
      std::fill(read.begin() + frames * info.channels, read.end(), 0.0f);
      SDL_AudioStreamPut(heard.get(), read.data(), static_cast<int>(read.size() * sizeof(float)));
    }
    SDL_AudioStreamGet(heard.get(), stereo, wanted);
  };
}

void play(void* speaker, Uint8* stream, int bytes) {
  static_cast<Speaker*>(speaker)->write(reinterpret_cast<float*>(stream), bytes / kFrameBytes);
}

}  // namespace

Speaker::Speaker(engine::Engine& engine)
    : engine_(engine), recordings_(engine.bus.answer(engine::message::kRecording, [this](const engine::Value& wanted) {
        return record(wanted.value("path", ""), wanted.value("seconds", 0), wanted.value("file", ""));
      })) {}

void Speaker::open() {
  close();
  SDL_QuitSubSystem(SDL_INIT_AUDIO);  // or else it never learns of a server that has come back
  const SDL_AudioSpec wanted{
      .freq = kRate, .format = AUDIO_F32SYS, .channels = 2, .samples = 1024, .callback = play, .userdata = this};
  if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) device_ = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
  engine_.sound.device = device_ != 0;
  if (!device_) return engine_.log.once(std::string("no sound: ") + SDL_GetError());
  SDL_PauseAudioDevice(device_, 0);
}

void Speaker::close() {
  if (device_) SDL_CloseAudioDevice(std::exchange(device_, 0));
}

Speaker::~Speaker() { close(); }

Speaker::Part Speaker::begin(const engine::Playing& sound) {
  auto& lengths = engine_.sound.seconds;
  double seconds = 0;
  if (Source source = recording(engine_.folders.assets / (sound.path + ".ogg"), sound.loop, seconds)) {
    lengths[sound.path] = seconds;
    return {std::move(source)};
  }
  const engine::Texts& texts = engine_.texts;
  Score score = sketchSound(sound, texts.has(sound.says) ? texts.text(sound.says) : "");
  const bool endless = score.next != nullptr;
  const double hall = score.hall;
  lengths.try_emplace(sound.path, endless ? kEndless : score.passage.seconds);
  return {[performance = Performance(std::move(score), sound.id)](float* stereo, int count) mutable {
            performance.play(stereo, count);
          },
          endless, hall};
}

double Speaker::loudness(const engine::Playing& sound, bool endless) const {
  if (sound.paused) return 0;
  const bool ends = endless && !sound.loop;
  const double left = ends ? engine_.sound.seconds.at(sound.path) - sound.at : kFarewell;
  return engine_.sound.loudness(sound) * std::clamp(left / kFarewell, 0.0, 1.0);
}

void Speaker::follow(bool silent) {
  if (!engine_.sound.device) return;
  const std::vector<engine::Playing>& playing = engine_.sound.playing();
  for (const engine::Playing& sound : playing)
    if (!parts_.contains(sound.id) && !added_.contains(sound.id)) {
      Part& part = added_[sound.id] = begin(sound);
      part.behind = isBehind(sound.channel);
      if (!silent) part.loudness = loudness(sound, part.endless);  // whatever is struck sounds at once
    }

  const std::unique_lock lock(mutex_, std::chrono::milliseconds(5));
  if (!lock) return;  // a slow disk is being read, and no picture waits for that
  parts_.merge(added_);
  for (auto& [id, part] : parts_) part.wanted = 0, part.over = true;
  for (const engine::Playing& sound : playing) {
    Part& part = parts_.at(sound.id);
    part.wanted = silent ? 0 : loudness(sound, part.endless);
    part.over = false;
  }
  std::erase_if(parts_, [](const auto& part) { return part.second.over && part.second.loudness == 0; });
}

void Speaker::write(float* stereo, int frames) {
  const std::lock_guard lock(mutex_);
  std::fill(stereo, stereo + 2 * frames, 0.0f);
  std::array<float, 2 * kBlock> block{};
  for (int left = frames; left > 0; left -= kBlock, stereo += 2 * kBlock) {
    const int count = std::min(left, kBlock);
    double hall = 0;
    for (auto& [id, part] : parts_) {
      if (part.wanted > 0) hall = std::max(hall, part.hall);
      if (part.loudness == 0 && part.wanted == 0) continue;  // stands still
      part.play(block.data(), count);
      const double slope = !part.behind ? kSlope : part.wanted < part.loudness ? kMakeRoom : kComeBack;
      const double share = std::min(count / (slope * kRate), 1.0);
      double next = part.loudness + share * (part.wanted - part.loudness);
      if (next < 1e-4 && part.wanted == 0) next = 0;
      const double step = (next - part.loudness) / count;
      for (int i = 0; i < 2 * count; ++i)
        stereo[i] += block[static_cast<std::size_t>(i)] * static_cast<float>(part.loudness + step * (i / 2));
      part.loudness = next;
    }
    hall_.answer(stereo, count, hall);
    std::transform(stereo, stereo + 2 * count, stereo, bent);
  }
}

bool Speaker::record(const std::string& path, int seconds, const std::filesystem::path& wav) {
  const Part part = begin({.id = 1, .path = path, .channel = engine::SoundChannel::Soundtrack, .loop = true});
  constexpr int kSides = 2, kDeep = sizeof(std::int16_t);
  const auto frames = static_cast<std::uint32_t>(seconds * kRate), size = frames * kSides * kDeep;
  std::ofstream file(wav, std::ios::binary);
  const auto number = [&](auto value) { file.write(reinterpret_cast<const char*>(&value), sizeof value); };
  const auto word = [&](const char* letters) { file.write(letters, 4); };
  word("RIFF"), number(36 + size), word("WAVE"), word("fmt "), number(std::uint32_t{16});
  number(std::uint16_t{1}), number(std::uint16_t{kSides}), number(std::uint32_t{kRate});
  number(std::uint32_t{kRate * kSides * kDeep}), number(std::uint16_t{kSides * kDeep}),
      number(std::uint16_t{8 * kDeep});
  word("data"), number(size);
  Hall hall;
  std::array<float, kSides * kBlock> block{};
  std::array<std::int16_t, kSides * kBlock> written{};
  for (std::uint32_t at = 0; at < frames && file; at += kBlock) {
    const std::uint32_t count = std::min<std::uint32_t>(kBlock, frames - at);
    part.play(block.data(), static_cast<int>(count));
    hall.answer(block.data(), static_cast<int>(count), kChamber);
    const double left = static_cast<double>(frames - at) / kRate;
    const auto loudness = static_cast<float>(32767 * std::clamp(left / kFarewell, 0.0, 1.0));
    std::ranges::transform(block, written.begin(),
                           [&](float value) { return static_cast<std::int16_t>(loudness * bent(kAlone * value)); });
    file.write(reinterpret_cast<const char*>(written.data()), count * kSides * kDeep);
  }
  return file.good();
}

}  // namespace window
