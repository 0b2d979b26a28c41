#include "game/services/sounds.h"

#include "game/core/level_load.h"
#include "game/steps/room.h"
#include "playing/playing.h"

namespace game {
namespace {

using engine::SoundChannel;

struct Hall : Room {
  explicit Hall(Game& g)
      : Room(g, {.name = "hall",
                 .exits = {"grm_hall_yard"},
                 .steps = {click("tap")},
                 .zones = {{.name = "desk", .steps = {get("pen")}}}}) {}
  void Init() override {
    Room::Init();
    game.sounds->SoundEnvInit({"aud_drops_env", name, {}, {"clk_tap"}});
  }
  void PreOpen() override { game.sounds->SoundEnv("aud_hall_env"); }
};

struct Yard : Room {
  explicit Yard(Game& g) : Room(g, {.name = "yard", .exits = {"grm_yard_hall"}}) {}
  void PreOpen() override { game.sounds->SoundEnv("aud_yard_env"); }
};

void level(Game& game, const std::string&) {
  game.ui.WidgetAdd("int_frame_subroom", 8);
  game.level = {
      .name = "test",
      .type = "std",
      .startRoom = "rm_hall",
      .modules = {[](Game& g) { return std::make_unique<Hall>(g); }, [](Game& g) { return std::make_unique<Yard>(g); }},
      .progress_names = {"opn_hall", "clk_tap", "get_pen", "opn_yard"}};
  LevelLoad(game);
}

struct SoundsTest : testing::Test {
  SaveFolder saves;
  Playing play{level, saves.path};
  Sounds& sounds = *play.game().sounds;

  // What is heard on a channel, without what is fading out: "aud_hall_env aud_drops_env ".
  std::string heard(SoundChannel channel) {
    std::string names;
    for (const engine::Playing& one : play.engine.sound.playing())
      if (one.channel == channel && one.fade >= 0) names += one.path.substr(one.path.rfind('/') + 1) + " ";
    return names;
  }
  std::string music() { return heard(SoundChannel::Soundtrack); }
};

TEST_F(SoundsTest, AmbienceFollowsThePlayerAndTheStory) {
  const auto ambience = [&] { return heard(SoundChannel::Ambience); };
  EXPECT_EQ(ambience(), "aud_hall_env aud_drops_env ");
  play.click("gzz_hall_desk");
  EXPECT_EQ(ambience(), "aud_hall_env ") << "the tap is not at the desk";
  play.click("obj_int_frame_subroom_button");
  EXPECT_EQ(ambience(), "aud_hall_env aud_drops_env ");
  play.click("grm_hall_yard");
  EXPECT_EQ(ambience(), "aud_yard_env ");
  play.click("grm_yard_hall");
  play.click("gfx_hall_clk_tap_zone");
  play.click("grm_hall_yard");
  play.click("grm_yard_hall");
  EXPECT_EQ(ambience(), "aud_hall_env ") << "somebody has closed it";
}

TEST_F(SoundsTest, MusicNeverStaysSilentAndNeverRepeats) {
  std::string last = music();
  EXPECT_NE(last, "");
  const auto another = [&](double after) {
    play.hand.wait(after);
    const std::string now = music();
    EXPECT_TRUE(now.starts_with("aud_track")) << now;
    EXPECT_NE(now, last);
    last = now;
  };
  another(137);
  sounds.SoundTheme("reserved/aud_danger_moment3_mus");
  EXPECT_EQ(music(), "aud_danger_moment3_mus ");
  play.hand.wait(5);
  sounds.SoundTheme("reserved/aud_danger_moment3_mus");  // asked for again, it just goes on
  sounds.SoundBackTheme();
  EXPECT_EQ(music(), "aud_danger_moment3_mus ");
  another(9);

  sounds.SoundVid("vid_attack");
  EXPECT_EQ(music(), "");
  EXPECT_EQ(heard(SoundChannel::Effects), "aud_attack ");
  sounds.SoundBackTheme();
  EXPECT_EQ(heard(SoundChannel::Effects), "") << "a video that is over has no more music than others";
  another(0);

  sounds.SoundHoTheme();
  sounds.SoundTheme("reserved/aud_danger_moment3_mus");
  play.hand.wait(14);
  EXPECT_EQ(music(), "aud_ho_mus ") << "a scene has its own music back";
  sounds.SoundHoTheme(false);
  another(0);
}

TEST_F(SoundsTest, MusicMakesRoomForAVoiceAndNothingGetsLouderThanThePlayerHasIt) {
  struct Case {
    double voice, music, ambience, musicThen, ambienceThen;
  };
  engine::Sound& sound = play.engine.sound;
  const auto loudness = [&](SoundChannel of) { return sound.loudness({0, "", of}); };
  for (const Case& c : {Case{1, 1, 1, 0.5, 0.6}, Case{0.3, 0.8, 0.5, 0.4, 0.3}, Case{1, 0.1, 1, 0.1, 1},
                        Case{0, 1, 1, 1, 1}, Case{1, 1, 0, 0.5, 0}}) {
    sound.volumes = {0.5, c.ambience, c.voice, c.music};
    sounds.VolumeFadingOn();
    EXPECT_DOUBLE_EQ(loudness(SoundChannel::Voice), c.voice);
    EXPECT_DOUBLE_EQ(loudness(SoundChannel::Soundtrack), c.musicThen);
    EXPECT_DOUBLE_EQ(loudness(SoundChannel::Ambience), c.ambienceThen);
    sounds.VolumeFadingOff();
    EXPECT_DOUBLE_EQ(loudness(SoundChannel::Soundtrack), c.music);
  }
}

}  // namespace
}  // namespace game
