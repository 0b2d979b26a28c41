#include "engine/finger.h"

#include "engine/bare_engine.h"
#include "playing/playing.h"
#include "story/main_game.h"

namespace engine {
namespace {

TEST(Finger, MeansTheSmallThingThatItMisses) {
  Stage stage;
  const auto make = [&](const char* name, Point at, Point size, bool answers = true) {
    Object& object = stage.create(Kind::Sprite, name, Stage::kRooms);
    object.x = at.x;
    object.y = at.y;
    object.width = size.x;
    object.height = size.y;
    object.input = true;
    if (answers) object.onPress = [] {};
  };
  make("wall", {500, 400}, {1000, 800});
  make("coin", {300, 300}, {40, 40});
  make("other coin", {350, 300}, {40, 40});
  make("picture", {600, 300}, {40, 40}, false);
  make("door", {800, 300}, {100, 200});
  const struct {
    Point touched;
    const char* means;
  } cases[]{
      {{300, 300}, "coin"},       {{300, 339}, "coin"},       {{300, 350}, "wall"}, {{322, 300}, "coin"},
      {{328, 300}, "other coin"}, {{331, 300}, "other coin"}, {{600, 325}, "wall"}, {{745, 300}, "wall"},
  };
  for (const auto& [touched, means] : cases)
    EXPECT_EQ(stage.under(aimed(stage, touched, 87))->name, means) << touched.x << " " << touched.y;
  EXPECT_EQ(aimed(stage, {300, 339}, 0).y, 339);
}

struct FingersTest : BareEngine {
  FingersTest() { square("coin", Stage::kRooms, {300, 300}).onPress = note("pressed"); }

  // One finger rests there, and the other moves away until it is twice as far.
  void spread(Point rests) {
    fingers.down(1, rests);
    fingers.down(2, {rests.x + 200, rests.y});
    fingers.move(2, {rests.x + 400, rests.y});
    fingers.up(2);
    fingers.up(1);
  }

  Fingers fingers{engine};
  const Object& level = stage[Stage::kLevel];
};

TEST_F(FingersTest, ATapMayRoll) {
  stage["coin"].draggable = true;
  fingers.down(1, {300, 300});
  fingers.move(1, {315, 300});
  fingers.up(1);
  EXPECT_EQ(input.dragged(), "coin") << "it is held, and not dropped where it lay";
  EXPECT_LT(stage["coin"].y, 300) << "and is seen to be";
  fingers.down(1, {300, 320});
  fingers.up(1);
  EXPECT_EQ(input.dragged(), "coin") << "whoever taps twice has it as well";
}

TEST_F(FingersTest, TwoEnlargeThePictureWhereTheyMay) {
  spread({300, 300});
  EXPECT_EQ(level.scaleX, 1);
  EXPECT_EQ(happened, "pressed");

  happened.clear();
  engine.display.zoomAllowed = true;
  spread({300, 300});
  EXPECT_EQ(level.scaleX, 2);
  EXPECT_EQ(stage.fromField(Stage::kLevel, {500, 300}), (Point{400, 300})) << "what lay between them still does";
  EXPECT_EQ(happened, "") << "nobody meant the coin";

  fingers.down(1, {900, 600});
  fingers.move(1, {5000, 5000});
  fingers.up(1);
  EXPECT_EQ(stage.toField(Stage::kLevel, {engine.display.left(), 0}), (Point{engine.display.left(), 0}))
      << "the picture fills the field";
  EXPECT_EQ(happened, "");

  const Point coin = stage.toField("coin");
  fingers.down(1, coin);
  EXPECT_EQ(happened, "") << "another finger may follow";
  fingers.up(1);
  EXPECT_EQ(happened, "pressed");

  happened.clear();
  square("knob", Stage::kInterface, {600, 300}).onPress = note("held");
  engine.pauseLevel(true);
  fingers.down(1, {600, 300});
  EXPECT_EQ(happened, "held") << "it may follow the finger, and the picture behind it doesn't";
}

TEST_F(FingersTest, WhoHoldsAThingMayLookForItsPlace) {
  stage["coin"].draggable = true;
  engine.display.zoomAllowed = true;
  fingers.down(1, {300, 300});
  fingers.up(1);
  spread({300, 600});
  EXPECT_EQ(level.scaleX, 2);
  EXPECT_EQ(input.dragged(), "coin");
}

TEST_F(FingersTest, TwoEnlargeWhatTheGameSaysWithinItsFrame) {
  Object& zone = stage.create(Kind::Group, "zone", Stage::kRooms);
  zone.x = 512;
  zone.y = 350;
  zone.clip = around({}, {640, 480});
  const Object& hunt = stage.create(Kind::Group, "hunt", "zone");
  const auto answer = engine.bus.answer(message::kEnlarged, [](const Value&) { return "hunt"; });
  engine.display.zoomAllowed = true;
  spread({412, 350});
  EXPECT_EQ(hunt.scaleX, 2);
  EXPECT_EQ(level.scaleX, 1);
  EXPECT_EQ(stage.toField("hunt", {-100, 0}), (Point{412, 350}));

  fingers.down(1, {400, 300});
  fingers.move(1, {5000, 5000});
  fingers.up(1);
  EXPECT_EQ(stage.toField("hunt", {-320, -240}), (Point{192, 110})) << "the picture fills its frame";
}

// On a phone of five inches a unit of the field is 0.08 mm, and a finger misses by 1.5 mm.
TEST(Finger, MayMissTheButtonsAroundThePicture) {
  game::SaveFolder saves;
  game::Playing play(game::StartMainGame, saves.path, {.platform = "android"});
  play.hand.wait(5);
  int tried = 0;
  for (const Object* object : play.engine.stage.all()) {
    const auto at = play.hand.reach(object->name);
    if (!at || !object->onPress || !object->name.starts_with("obj_int_")) continue;
    const Rect area = play.engine.stage.area(*object);
    if (std::min(area.width, area.height) > 87) continue;
    ++tried;
    for (const Point beside : {Point{area.left - 19, area.top + area.height / 2},
                               {area.left + area.width + 19, area.top + area.height / 2},
                               {area.left + area.width / 2, area.top - 19}}) {
      const Point touched = play.engine.stage.toField(object->name, beside);
      const Object* const meant = play.engine.stage.under(aimed(play.engine.stage, touched, 87));
      EXPECT_TRUE(meant == object) << object->name << ", not " << (meant ? meant->name : "nothing");
    }
  }
  EXPECT_GT(tried, 0);
}

}  // namespace
}  // namespace engine
