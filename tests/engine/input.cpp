#include "engine/input.h"

#include "engine/bare_engine.h"

namespace engine {
namespace {

struct InputTest : BareEngine {
  // Says everything that the pointer tells this object.
  Object& talking(std::string_view name, Point at = {}) {
    Object& object = square(name, Stage::kRooms, at);
    const std::string who(name);
    object.onPress = note(who + ".press");
    object.onRelease = note(who + ".release");
    object.onEnter = note(who + ".enter");
    object.onLeave = note(who + ".leave");
    object.onDragStart = note(who + ".start");
    object.onDrop = note(who + ".drop");
    object.onDragEnter = note(who + ".over");
    object.onDragLeave = note(who + ".off");
    return object;
  }
  void click(Point at) {
    input.press(at);
    input.release(at);
  }
};

TEST_F(InputTest, OnlyTheTopmostIsToldInsideTheInjectingCallAndEnterComesFirst) {
  talking("under");
  talking("over", {50, 0});
  click({20, 0});
  EXPECT_EQ(happened, "over.enter over.press over.release");

  // It swallows the press even when it has nothing to say.
  happened.clear();
  stage["over"].onPress = {};
  input.press({20, 0});
  EXPECT_EQ(happened, "");
}

TEST_F(InputTest, WhoIsToldIsDecidedAfterEarlierHandlersRan) {
  talking("a");
  talking("b", {200, 0}).onEnter = [this] { square("cover", Stage::kRooms, {200, 0}); };
  input.press({200, 0});
  EXPECT_EQ(happened, "");

  // What the leave handler takes away is not entered.
  stage.remove("cover");
  input.move({0, 0});
  happened.clear();
  stage["b"].onEnter = note("b.enter");
  stage["a"].onLeave = [this] { stage["b"].input = false; };
  input.move({200, 0});
  EXPECT_EQ(happened, "");

  // Things come and go under a pointer at rest.
  stage["b"].input = true;
  engine.tick(0.01);
  EXPECT_EQ(happened, "b.enter");
}

TEST_F(InputTest, AHandlerIsAValueAndMayReplaceItselfOrDeleteItsObject) {
  Object& door = talking("door");
  const Handler kept = door.onPress;
  door.onPress = [this, kept, after = std::string("after, with enough text to live on the heap")] {
    stage["door"].onPress = kept;
    kept();
    note(after)();
  };
  click({0, 0});
  EXPECT_EQ(happened, "door.enter door.press after, with enough text to live on the heap door.release");

  happened.clear();
  stage["door"].onPress = [this, after = std::string("after, with enough text to live on the heap")] {
    stage.remove("door");
    note(after)();
  };
  click({0, 0});
  EXPECT_EQ(happened, "after, with enough text to live on the heap door.leave") << "or the pointer stays a hand";

  stage["door"].onPress = Action{};
  EXPECT_FALSE(Handler(Action{}));
}

TEST_F(InputTest, AThingIsDraggedByHoldingOrByClicking) {
  talking("goal", {300, 0});
  for (const bool holding : {true, false}) {
    talking("ball").draggable = true;
    input.move({10, 0});
    happened.clear();
    input.press({10, 0});
    if (!holding) input.release({10, 0});
    EXPECT_EQ(happened, "ball.press ball.leave ball.start");
    happened.clear();
    input.move({310, 5});
    EXPECT_EQ(stage.toField("ball"), (Point{300, 5}));
    EXPECT_TRUE(input.droppedOn("ball", "goal"));
    holding ? input.release({310, 5}) : click({310, 5});
    EXPECT_EQ(happened, "goal.over ball.drop goal.off goal.enter");
    EXPECT_EQ(stage.toField("ball"), Point{}) << "it returns to where it was";
    input.move({310, 500});
  }
}

TEST_F(InputTest, AHandBackAtItsStartDropsWhatItHolds) {
  talking("ball").draggable = true;
  input.press({0, 0});
  input.move({200, 0});
  input.release({0, 0});
  EXPECT_EQ(input.dragged(), "");
}

TEST_F(InputTest, ADroppedThingStaysWhereItsHandlerPutsIt) {
  Object& box = stage.create(Kind::Group, "box", Stage::kRooms);
  box.x = 300;
  struct Case {
    const char* what;
    std::function<void()> put;
    Point ends;
  };
  const Case cases[] = {
      {"moved", [&] { stage["ball"].x = 7; }, {7, 40}},
      {"into another parent", [&] { stage.attach("ball", "box"); }, {500, 40}},
      {"replaced",
       [&] {
         square("ball", Stage::kRooms, {200, 40});
       },
       {200, 40}},
      {"deleted", [&] { stage.remove("ball"); }, {}},
      {"kept", [&] { input.putDown("ball"); }, {200, 40}},
      {"left alone", [] {}, {5, 5}},
  };
  for (const Case& c : cases) {
    Object& ball = square("ball", Stage::kRooms, {5, 5});
    ball.draggable = true;
    ball.onDrop = c.put;
    input.press({5, 5});
    input.move({200, 40});
    input.release({200, 40});
    EXPECT_EQ(stage.toField("ball"), c.ends) << c.what;
    EXPECT_EQ(input.dragged(), "") << c.what;
  }

  // Lifted into another layer for the drag, it still finds home.
  square("ball", Stage::kRooms, {5, 5}).draggable = true;
  stage["ball"].onDragStart = [this] { stage.attach("ball", "box"); };
  input.press({5, 5});
  input.move({200, 40});
  EXPECT_EQ(stage.toField("ball"), (Point{200, 40}));
  input.release({200, 40});
  EXPECT_EQ(stage.toField("ball"), (Point{5, 5}));
}

TEST_F(InputTest, WhatVanishesFromThePointerLeavesItFree) {
  talking("button", {300, 0});
  const std::pair<const char*, Handler Properties::*> moments[] = {
      {"pressed", &Properties::onPress}, {"picked up", &Properties::onDragStart}, {"moved", &Properties::onDragMove}};
  for (const auto& [when, handler] : moments) {
    Object& ball = square("ball");
    ball.draggable = true;
    ball.*handler = [this] { stage.remove("ball"); };
    input.press({0, 0});
    input.move({200, 0});
    input.release({200, 0});
    happened.clear();
    click({300, 0});
    EXPECT_EQ(happened, "button.enter button.press button.release") << when;
    input.move({200, 0});
  }
}

TEST_F(InputTest, ACarriedThingStaysOnThePointerUntilItIsPutDown) {
  // The way of the inventory: the press is on a picture, the pointer carries the group around it.
  Object& bar = stage.create(Kind::Group, "bar", Stage::kInterface);
  stage.create(Kind::Group, "slot", "bar");
  bool taken = false;
  const auto item = [&] {
    Object& picture = square("item", "slot");
    picture.draggable = true;
    picture.onDragStart = [this] { input.carry("slot"); };
    picture.onDrop = [&, this] {
      note("dropped")();
      if (taken) input.putDown("slot");
    };
  };
  item();
  click({10, 0});
  input.move({200, 50});
  EXPECT_EQ(stage.toField("slot"), (Point{200, 50}));
  bar.y = 30;  // the bar slides away under it
  engine.tick(0.01);
  EXPECT_EQ(stage.toField("slot"), (Point{200, 50}));

  click({200, 50});
  EXPECT_EQ(happened, "dropped");
  EXPECT_EQ(input.dragged(), "item") << "a refused drop can be tried again";
  engine.tick(1);
  taken = true;
  click({200, 50});
  EXPECT_EQ(happened, "dropped dropped");
  EXPECT_EQ(input.dragged(), "");
  EXPECT_EQ(stage.toField("slot"), (Point{200, 50})) << "whoever carries it decides where it goes";

  // Used up while it is carried, group or picture.
  for (const char* gone : {"slot", "item"}) {
    stage.create(Kind::Group, "slot", "bar");
    item();
    bar.y = 0;
    click({10, 0});
    stage.remove(gone);
    engine.tick(0.01);
    EXPECT_EQ(input.dragged(), "") << gone;
  }
}

TEST_F(InputTest, WhatIsHeldGoesHomeAsIfItHadNeverBeenTouched) {
  EXPECT_FALSE(input.sendHome());
  stage.create(Kind::Group, "air", Stage::kInterface);
  Object& ball = talking("ball");
  ball.draggable = true;
  ball.scaleX = ball.scaleY = 0.5;
  ball.onDragStart = [this] {
    stage.attach("ball", "air");
    stage["ball"].scaleX = stage["ball"].depth = 7;
    stage["ball"].input = false;
  };
  click({0, 0});
  input.move({300, 40});
  happened.clear();
  EXPECT_TRUE(input.sendHome());
  EXPECT_EQ(happened, "") << "it wasn't dropped";
  EXPECT_EQ(input.dragged(), "");
  EXPECT_EQ(stage.parent("ball"), Stage::kRooms);
  EXPECT_EQ(stage.toField("ball"), Point{});
  EXPECT_TRUE(ball.input && ball.scaleX == 0.5 && ball.depth == 0);

  ball.onDragStart = [this] { input.homeBy(note("walks")); };
  input.move({0, 0});
  click({0, 0});
  happened.clear();
  input.sendHome();
  EXPECT_EQ(happened, "walks ball.enter");
}

TEST_F(InputTest, WhoReachesForAButtonWithSomethingInHandMeansTheButton) {
  input.isButton = [](const Object& object) { return object.name == "menu" || object.name == "hole"; };
  stage.create(Kind::Group, "frame", Stage::kInterface);
  talking("menu", {300, 0});
  stage.attach("menu", "frame");
  talking("hole", {600, 0});
  talking("ball").draggable = true;
  const auto take = [&] {
    input.move({0, 0});
    click({0, 0});
    happened.clear();
  };
  take();
  click({300, 0});
  EXPECT_EQ(happened, "menu.over menu.off menu.enter menu.press menu.release");
  EXPECT_EQ(stage.toField("ball"), Point{});

  take();
  input.press({0, 0});
  EXPECT_EQ(input.dragged(), "ball") << "a double click takes it as well";
  engine.tick(1);
  input.press({0, 0});  // put down where it was
  input.release({0, 0});
  input.press({0, 0});
  EXPECT_EQ(input.dragged(), "") << "a double click puts it down as well";
  engine.tick(1);
  input.press({0, 0});
  input.move({300, 0});
  happened.clear();
  input.release({300, 0});
  EXPECT_EQ(happened, "menu.off menu.enter") << "a drag that ends there is no click";

  take();
  click({600, 0});
  EXPECT_EQ(happened, "hole.over ball.drop hole.off hole.enter") << "beside it on the board, it is a place for it";
}

TEST_F(InputTest, ADoubleClickMissesOnceAndMayHitWhatLiesBeside) {
  const Subscription missed = engine.bus.on(message::kMissed, [this](const Value&) { note("missed")(); });
  talking("ball");
  for (const double x : {-55, -55, -45}) click({x, 0});
  EXPECT_EQ(happened, "missed ball.enter ball.press ball.release");
}

TEST_F(InputTest, APressOnOneThingMayStartTheDragOfAnother) {
  talking("cell").onPress = [this] { input.drag("marker"); };
  talking("marker", {500, 500});
  input.press({10, 10});
  input.move({100, 100});
  input.release({100, 100});
  EXPECT_EQ(happened, "cell.enter cell.leave marker.start cell.over cell.off marker.drop");
}

TEST_F(InputTest, KeysGoToTheTextFieldThatWasPressedLast) {
  square("name").width = 100;
  stage.create(Kind::TextField, "field", Stage::kRooms).inputArea = {200, 0, 50, 50};
  stage["field"].input = true;
  stage["field"].onSubmit = note("submit");
  const Subscription keys = engine.bus.on(message::kKey, [this](const Value& key) { note(key.at("code").dump())(); });
  input.type("nobody hears it");
  click({210, 10});
  click({10, 10});  // wants no keys
  input.type("Zoé");
  input.key(8);
  EXPECT_EQ(stage["field"].text, "Zo");
  input.key(13);
  EXPECT_EQ(happened, "8 submit 13");

  stage.detach("field");
  input.type("x");
  input.key(13);
  EXPECT_EQ(stage["field"].text, "Zo");
  EXPECT_EQ(happened, "8 submit 13 13");
}

}  // namespace
}  // namespace engine
