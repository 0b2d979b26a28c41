#include "engine/sound.h"

#include <gtest/gtest.h>

namespace engine {
namespace {

TEST(Sound, AFadingLoopIsOverForTheGameAtOnceAndSilentInTheEnd) {
  Sound sound;
  sound.play("theme", SoundChannel::Soundtrack, true);
  sound.tick(10);
  sound.stop("theme", 2);
  sound.stop(SoundChannel::Soundtrack, 5);  // it is on its way already
  sound.tick(0);                            // two frames within a millisecond
  EXPECT_FALSE(sound.playing("theme"));
  sound.tick(1);
  sound.volumes = sound.ducking = {1, 1, 1, 0.5};
  ASSERT_EQ(sound.playing().size(), 1u);
  EXPECT_EQ(sound.loudness(sound.playing()[0]), 0.125);
  sound.tick(1);
  EXPECT_TRUE(sound.playing().empty());
}

TEST(Sound, OneThatIsStoppedWhileItWaitsGoesAsWell) {
  Sound sound;
  sound.play("growl", SoundChannel::Effects);
  sound.pause("growl", true);
  sound.stop(SoundChannel::Effects, 0.5);
  sound.tick(1);
  EXPECT_TRUE(sound.playing().empty());
}

}  // namespace
}  // namespace engine
