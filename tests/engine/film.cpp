#include "engine/film.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <cmath>
#include <fstream>

#include "engine/scene_file.h"
#include "playing/playing.h"

namespace engine {
namespace {

struct Film : testing::Test {
  // The first sentence takes two seconds, the second four.
  void load(const std::string& actors) {
    std::ofstream(folder.path / "film.xml") << "<scene><video name='film'>" + actors + "</video></scene>";
    std::ofstream(folder.path / "bird.xml")
        << "<scene><sprite name='wing'><key every='1' scaley='-1'/></sprite></scene>";
    stage.create(Kind::Video, "film").clips[""] = {.seconds = 6, .sentences = {0, 2}};
    ASSERT_TRUE(loadScene(folder.path / "film.xml", stage, {}, log));
  }
  const Object& at(double seconds, const std::string& actor) {
    showFilm(stage["film"], seconds);
    return stage[actor];
  }
  const game::SaveFolder folder;
  Stage stage;
  Log log;
};

TEST_F(Film, ActorsAreWhereTheWordsWantThem) {
  load("<sprite name='ship' x='10'> <key at='1.5'/> <key at='2' x='50'/> <key at='2.5' x='90' opacity='0'/> </sprite>");
  EXPECT_FALSE(at(0.9, "ship").visible);
  EXPECT_EQ(at(1, "ship").x, 10);
  EXPECT_EQ(at(2, "ship").x, 50);
  const double between = at(3, "ship").x;
  EXPECT_TRUE(between > 50 && between < 90) << between;
  EXPECT_EQ(at(6, "ship").opacity, 0);
  EXPECT_THAT(log.lines(), testing::IsEmpty());
}

TEST_F(Film, NobodyGlidesPastAKeyOnWhichItRestsOrTurns) {
  load("<sprite name='ball'> <key at='1'/> <key at='1.5' x='100'/> <key at='2'/> <key at='3' x='0'/> </sprite>");
  for (double now = 0; now <= 6; now += 0.1) {
    const double x = std::round(at(now, "ball").x * 1000) / 1000;
    EXPECT_TRUE(x >= 0 && x <= 100) << x << " after " << now;
    EXPECT_TRUE(x == 100 || now < 1 || now > 2) << x << " after " << now;
  }
}

TEST_F(Film, WhatIsLikeAnotherFileMovesByItself) {
  load("<group like='bird' x='5'/> <group like='worm'/>");
  EXPECT_EQ(stage.toField("wing").x, 5);
  EXPECT_EQ(at(0, "wing").scaleY, 1);
  EXPECT_NEAR(at(0.5, "wing").scaleY, -1, 0.01);
  EXPECT_NEAR(at(5, "wing").scaleY, 1, 0.01);
  ASSERT_EQ(log.lines().size(), 1u);
  EXPECT_NE(log.lines()[0].find("worm.xml"), std::string::npos) << log.lines()[0];
}

TEST_F(Film, ARealOneIsNotCovered) {
  load("<sprite name='ship'/>");
  stage["film"].picture = "films/real";
  EXPECT_FALSE(at(1, "ship").visible);
}

}  // namespace
}  // namespace engine
