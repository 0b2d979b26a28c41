#include "engine/stage.h"

#include <gmock/gmock.h>

#include <numbers>

#include "engine/bare_engine.h"

namespace engine {
namespace {

using StageTest = BareEngine;

TEST_F(StageTest, APressGoesToTheTopmostThingThatTakesItWhateverItLooksLike) {
  // Two squares over each other, in a room inside the layer of rooms.
  struct Case {
    const char* what;
    std::function<void(Stage&)> change;
    const char* hit;
  };
  const Case cases[] = {
      {"the later one is in front", [](Stage&) {}, "front"},
      {"attached again, it is the later one", [](Stage& s) { s.attach("back", "room"); }, "back"},
      {"depth comes first", [](Stage& s) { s["back"].depth = 1; }, "back"},
      {"an unseen thing still takes the press", [](Stage& s) { s["front"].visible = false; }, "front"},
      {"so does a transparent one", [](Stage& s) { s["front"].opacity = 0; }, "front"},
      {"without input it lets the press through", [](Stage& s) { s["front"].input = false; }, "back"},
      {"inactive as well", [](Stage& s) { s["front"].active = false; }, "back"},
      {"without an area too", [](Stage& s) { s["front"].width = s["front"].height = 0; }, "back"},
      {"its input area counts, not the picture",
       [](Stage& s) {
         s["front"].inputArea = Rect{60, 0, 9, 9};
       },
       "back"},
      {"a detached one is not there", [](Stage& s) { s.detach("front"); }, "back"},
      {"all of an unseen room is out of reach", [](Stage& s) { s["room"].visible = false; }, ""},
      {"of one without input", [](Stage& s) { s["room"].input = false; }, ""},
      {"of an inactive one", [](Stage& s) { s["room"].active = false; }, ""},
      {"of a layer further up that takes none", [](Stage& s) { s[Stage::kLevel].input = false; }, ""},
      {"of a paused level", [](Stage& s) { s.pauseLevel(true); }, ""},
      {"outside of its clip",
       [](Stage& s) {
         s["room"].clip = Rect{0, 0, 9, 9};
       },
       ""},
      {"beside what is cut out of its picture",
       [](Stage& s) {
         s["front"].corners = {{-50, -50}, {50, 50}, {-50, 50}};
       },
       "back"},
  };
  for (const Case& c : cases) {
    stage.clear();
    stage.create(Kind::Group, "room", Stage::kRooms);
    square("back", "room", {200, 100});
    square("front", "room", {200, 100});
    c.change(stage);
    const Object* hit = stage.under({210, 90});
    EXPECT_EQ(hit ? hit->name : "", c.hit) << c.what;
  }
}

TEST_F(StageTest, PlacesPassDownTheTreeAndAPositiveAngleTurnsCounterClockwise) {
  Object& arm = stage.create(Kind::Group, "arm", Stage::kRooms);
  arm.x = 100, arm.y = 100, arm.scaleX = 2;
  arm.angle = std::numbers::pi / 2;
  square("hand", "arm", {30, 0});

  const Point hand = stage.toField("hand");
  EXPECT_NEAR(hand.x, 100, 1e-9);
  EXPECT_NEAR(hand.y, 40, 1e-9);
  const Point back = stage.fromField("hand", stage.toField("hand", {3, 4}));
  EXPECT_NEAR(back.x, 3, 1e-9);
  EXPECT_NEAR(back.y, 4, 1e-9);

  stage.attach("hand", Stage::kRooms);
  EXPECT_EQ(stage.toField("hand"), (Point{30, 0}));
}

TEST_F(StageTest, ANameIsGivenOnceAndTheThingItNamedGoesWithAllBelowIt) {
  square("box");
  square("lid", "box");
  square("box").x = 7;
  EXPECT_FALSE(stage.exists("lid"));
  EXPECT_THAT(stage.children(Stage::kRooms), testing::ElementsAre("box"));

  // What is out of the picture keeps its name, and nothing hangs below itself.
  square("lid", "box");
  stage.detach("box");
  stage.attach("box", "lid");
  stage["box"].x = 8;
  EXPECT_EQ(stage["box"].x, 8);
  EXPECT_EQ(stage.parent("lid"), "box");
}

TEST_F(StageTest, AMissingThingCanBeReadAndWrittenWithoutEffect) {
  stage["nobody"].visible = true;
  stage["nobody"].onPress = note("pressed");
  stage["nobody"].onPress();
  happened.clear();
  const Object& missing = stage["somebody"];
  EXPECT_FALSE(missing.visible || missing.input || missing.active);
  missing.onPress();
  EXPECT_EQ(happened, "");

  stage.attach("nobody", Stage::kRooms);
  stage.attach(Stage::kRooms, "nobody");
  stage.detach("nobody");
  stage.remove("nobody");
  EXPECT_EQ(stage.parent(Stage::kRooms), Stage::kLevel);
  EXPECT_EQ(stage.toField("nobody"), Point{});
  EXPECT_FALSE(stage.exists("nobody"));
}

}  // namespace
}  // namespace engine
