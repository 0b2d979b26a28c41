#include "window/speaker.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <fstream>

#include "playing/playing.h"
#include "story/main_game.h"
#include "window/sounds/sketch.h"

namespace window {
namespace {

using engine::SoundChannel;

struct Heard {
  double loudness = 0, peak = 0, jump = 0;  // on average, at most, and from one moment to the next
};

Heard listen(Speaker& speaker, double seconds) {
  std::vector<float> stereo(2 * static_cast<std::size_t>(seconds * kRate));
  speaker.write(stereo.data(), static_cast<int>(stereo.size() / 2));
  Heard heard;
  for (std::size_t i = 0; i < stereo.size(); ++i) {
    const double now = stereo[i], before = i < 2 ? now : stereo[i - 2];
    heard.loudness += now * now / static_cast<double>(stereo.size());
    heard.peak = std::max(heard.peak, std::abs(now));
    heard.jump = std::max(heard.jump, std::abs(now - before));
  }
  heard.loudness = std::sqrt(heard.loudness);
  return heard;
}

TEST(Speaker, AFileFollowsTheListWithoutAClick) {
  const game::SaveFolder folder;
  // A second at half of full scale, on which every click shows. What is inside decides, and not the ending.
  constexpr std::uint32_t kSlow = 8000, kBytes = kSlow;
  const std::uint32_t head[]{0x46464952, 36 + kBytes, 0x45564157, 0x20746D66, 16,    0x00010001,
                             kSlow,      kSlow,       0x00080001, 0x61746164, kBytes};
  std::ofstream(folder.path / "bell.ogg", std::ios::binary).write(reinterpret_cast<const char*>(head), sizeof head)
      << std::string(kBytes, '\xC0');
  engine::Engine engine({folder.path, folder.path});
  Speaker speaker(engine);
  engine.sound.play("bell", SoundChannel::Effects);
  speaker.follow(false);
  EXPECT_NEAR(engine.sound.seconds["bell"], 1, 0.01);
  listen(speaker, 0.1);
  const struct {
    const char* what;
    std::function<void()> happens;
    double peak;
  } cases[]{
      {"quieter", [&] { engine.sound.volumes[0] = 0.5; }, 0.25},
      {"paused", [&] { engine.sound.pauseAll(true); }, 0},
      {"on again", [&] { engine.sound.pauseAll(false); }, 0.25},
      {"stopped", [&] { engine.sound.stop("bell"); }, 0},
  };
  for (const auto& [what, happens, peak] : cases) {
    SCOPED_TRACE(what);
    happens();
    speaker.follow(false);
    EXPECT_LT(listen(speaker, 0.1).jump, 0.01);
    EXPECT_NEAR(listen(speaker, 0.1).peak, peak, 0.01);
  }
}

TEST(Speaker, ManySketchesAtOnceStayBelowFullScale) {
  engine::Engine engine({"", ""});
  Speaker speaker(engine);
  for (const char* name : {"aud_mg_win", "aud_clk_anmattack1_square", "aud_use_hammer_street", "aud_touch_small_stone"})
    for (int i = 0; i < 8; ++i) engine.sound.play(name, SoundChannel::Effects);
  speaker.follow(false);
  const Heard heard = listen(speaker, 1);
  EXPECT_LT(heard.peak, 0.96);
  EXPECT_GT(heard.peak, 0.7);
}

TEST(Speaker, WhatIsTouchedTwiceNeverSoundsTheSame) {
  engine::Engine engine({"", ""});
  Speaker speaker(engine);
  std::array<std::vector<float>, 2> heard;
  for (std::vector<float>& stereo : heard) {
    engine.sound.play("aud_touch_small_stone", SoundChannel::Effects);
    speaker.follow(false);
    stereo.resize(kRate);
    speaker.write(stereo.data(), kRate / 2);
  }
  EXPECT_NE(heard[0], heard[1]);
}

TEST(Speaker, MusicMakesRoomQuicklyAndComesBackSlowly) {
  engine::Engine engine({"", ""});
  Speaker speaker(engine);
  engine.sound.play("aud_docks_env", SoundChannel::Ambience, true);
  const auto after = [&](double share, double seconds) {
    engine.sound.ducking[static_cast<std::size_t>(SoundChannel::Ambience)] = share;
    speaker.follow(false);
    listen(speaker, seconds);
    return listen(speaker, 0.1).loudness;
  };
  const double usual = after(1, 2);
  EXPECT_LT(after(0.1, 0.2), 0.3 * usual);
  EXPECT_LT(after(1, 0.02), 0.6 * usual);
  EXPECT_GT(after(1, 0.6), 0.6 * usual);
}

TEST(Speaker, WhoeverSpeaksIsHeardMostOfTheTimeInSyllablesAndAsLoudAsOthers) {
  engine::Engine engine({"", ""});
  Speaker speaker(engine);
  for (const char* name : {"aud_astrid_1_voc", "aud_dragon_1_voc", "aud_jellyfish_1_voc", "aud_patrolman_1_voc"}) {
    SCOPED_TRACE(name);
    engine.sound.play(name, SoundChannel::Voice);
    speaker.follow(false);
    const double seconds = engine.sound.seconds[name];
    std::vector<double> heard;
    double energy = 0;
    for (double at = 0; at < seconds; at += 0.05) {
      const double now = listen(speaker, 0.05).loudness;
      if (now < 0.01) continue;
      heard.push_back(now);
      energy += now * now;
    }
    EXPECT_GT(heard.size() * 0.05, 0.6 * seconds);
    EXPECT_NEAR(std::sqrt(energy / static_cast<double>(heard.size())), 0.048, 0.008);
    std::ranges::sort(heard);
    EXPECT_GT(heard[heard.size() * 9 / 10], 2 * heard[heard.size() / 10]) << "it is slurred";
    engine.sound.stop(name);
  }
}

TEST(Speaker, MusicNeverSinksAwayBetweenItsNotes) {
  engine::Engine engine({"", ""});
  for (const char* name : {"aud_track1_mus_env", "aud_track2_mus_env", "aud_track4_mus_env", "aud_mg_mus"}) {
    Speaker speaker(engine);
    engine.sound.play(name, SoundChannel::Soundtrack, true);
    speaker.follow(false);
    listen(speaker, 2);
    std::vector<double> heard;
    for (int i = 0; i < 300; ++i) heard.push_back(listen(speaker, 0.2).loudness);
    const auto [quietest, loudest] = std::ranges::minmax(heard);
    EXPECT_GT(quietest, loudest / 4.5) << name;
    engine.sound.stop(name);
  }
}

TEST(Speaker, WhatTheWallsSendBackDiesAway) {
  Hall hall;
  std::vector<float> stereo(2 * kRate, 0.5f);  // it would grow if the walls gave more than they get
  const auto then = [&] {
    for (int at = 0; at + 64 <= kRate; at += 64) hall.answer(&stereo[2 * static_cast<std::size_t>(at)], 64, 0.35);
    const float loudest = std::abs(*std::ranges::max_element(stereo, {}, [](float value) { return std::abs(value); }));
    std::ranges::fill(stereo, 0.0f);
    return loudest;
  };
  EXPECT_LT(then(), 1);
  EXPECT_GT(then(), 0.001);
  then();
  EXPECT_LT(then(), 1e-4);
}

// Each bar is a passage, and four of them are a line.
TEST(Speaker, PuzzleMusicDoesNotGoRoundInCircles) {
  std::vector<std::vector<double>> begun, chords;
  for (const unsigned long puzzle : {1, 2}) {
    begun.emplace_back();
    Score score = sketchSound({puzzle, "aud_mg_mus", SoundChannel::Soundtrack});
    for (int bar = 0; bar < 80; ++bar, score.passage = score.next()) {
      if (bar % 4 == 0) chords.emplace_back();
      const std::vector<Note>& notes = score.passage.notes;
      chords.back().push_back(std::ranges::min(notes, {}, &Note::pitch).pitch);
      if (bar < 4)
        for (const Note& note : notes) begun.back().push_back(note.pitch);
    }
  }
  EXPECT_NE(begun[0], begun[1]) << "another puzzle begins with the same tune";
  for (std::size_t line = 1; line < 20; ++line) EXPECT_NE(chords[line], chords[line - 1]) << line;
}

// From the first picture to the dragon. With a name in SOUNDS, it is written there to be listened to.
TEST(Speaker, TheFirstMinutesAreNeverSilentNorClippedAndWhatIsDoneStandsOut) {
  const game::SaveFolder saves;
  game::Playing play(game::StartMainGame, saves.path);
  play.engine.start();  // again, since the first film has passed unheard
  engine::Sound& sound = play.engine.sound;
  Speaker speaker(play.engine);
  const char* const path = std::getenv("SOUNDS");
  std::ofstream file(path ? path : "/dev/null", std::ios::binary);

  constexpr int kFrames = kRate / 60;
  std::vector<float> stereo(2 * kFrames);
  std::vector<double> energies;  // of each sixtieth of a second
  std::vector<std::pair<std::string, std::size_t>> effects;
  unsigned long last = 0;
  float peak = 0;
  const auto pass = [&](double seconds) {
    for (double left = seconds; left > 0; left -= 1.0 / 60) {
      play.engine.tick(1.0 / 60);
      for (const engine::Playing& one : sound.playing())
        if (one.id > last && one.channel == SoundChannel::Effects) effects.emplace_back(one.path, energies.size());
      if (!sound.playing().empty()) last = std::max(last, sound.playing().back().id);
      speaker.follow(false);
      speaker.write(stereo.data(), kFrames);
      file.write(reinterpret_cast<const char*>(stereo.data()), sizeof(float) * 2 * kFrames);
      double energy = 0;
      for (const float sample : stereo) energy += sample * sample, peak = std::max(peak, std::abs(sample));
      energies.push_back(energy / (2 * kFrames));
    }
  };

  const struct {
    const char* what;
    const char* on;  // where an item is dropped
    double then;     // seconds
  } steps[]{
      {"anm_entrypoint_intro", "", 12},
      {"obj_int_tutorial_buttons_right", "", 5},
      {"gmg_entrypoint_rivod", "", 5},
      {"spr_rivod_piece_1", "", 1},
      {"spr_rivod_piece_2", "", 60},
      {"obj_int_button_skip_button", "", 6},
      {"spr_rivod_councilcascet", "", 2},
      {"spr_rivod_keygates", "", 3},
      {"gzz_entrypoint_gates", "", 2},
      {"spr_gates_emblemcity", "", 3},
      {"inv_keygates", "gfx_gates_keygates_zone", 3},
      {"gfx_gates_clk_gates_zone", "", 5},
      {"grm_entrypoint_square", "", 14},
  };
  pass(14);
  for (const auto& [what, on, then] : steps) {
    ASSERT_EQ(*on ? play.hand.drop(what, on) : play.hand.click(what), "");
    pass(then);
  }

  EXPECT_LT(peak, 0.96);
  for (std::size_t second = 1; second < energies.size() / 60; ++second)
    EXPECT_GT(*std::max_element(energies.begin() + 60 * second, energies.begin() + 60 * (second + 1)), 1e-5) << second;
  std::vector<double> sorted = energies;
  std::nth_element(sorted.begin(), sorted.begin() + sorted.size() / 2, sorted.end());
  const double usual = sorted[sorted.size() / 2];
  EXPECT_GT(effects.size(), 10u);
  for (const auto& [name, at] : effects) {
    const auto begin = energies.begin() + static_cast<std::ptrdiff_t>(at);
    const double loudest = *std::max_element(begin, std::min(begin + 60, energies.end()));
    EXPECT_GT(loudest, 4 * usual) << name << " after " << at / 60 << " s";
  }
}

}  // namespace
}  // namespace window
