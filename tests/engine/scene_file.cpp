#include "engine/scene_file.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <fstream>

#include "playing/playing.h"

namespace engine {
namespace {

struct SceneFile : ::testing::Test {
  bool load(const std::string& text) {
    const auto file = folder.path / "scene.xml";
    std::ofstream(file) << text;
    return loadScene(
        file, stage, [this](std::string_view call) { return [this, call = std::string(call)] { called = call; }; },
        log);
  }
  const game::SaveFolder folder;
  Stage stage;
  Log log;
  std::string called;
};

TEST_F(SceneFile, ChangesOnlyWhatItSaysAboutThingsThatExist) {
  stage.create(Kind::Group, "room", Stage::kRooms);
  Object& lamp = stage.create(Kind::Sprite, "lamp", "room");
  stage.create(Kind::Sprite, "shade", "room");
  lamp.x = 1, lamp.y = 2, lamp.input = true;
  EXPECT_TRUE(load(R"(<scene>
    <group name="room">
      <sprite name="lamp" x="310" area="-5 -6 7 8" press="room.get_lamp">
        <sprite name="shade" visible="false"/>
      </sprite>
      <animation name="door" scale="2"><sequence name="open" seconds="1.5" frames="30"/></animation>
    </group>
  </scene>)"));
  EXPECT_THAT(log.lines(), testing::IsEmpty());
  EXPECT_EQ(&lamp, stage.find("lamp"));
  EXPECT_EQ((Point{lamp.x, lamp.y}), (Point{310, 2}));
  EXPECT_TRUE(lamp.input);
  EXPECT_EQ(lamp.inputArea, (Rect{-5, -6, 7, 8}));
  lamp.onPress();
  EXPECT_EQ(called, "room.get_lamp");
  EXPECT_EQ(stage.parent("room"), Stage::kRooms);
  EXPECT_EQ(stage.parent("shade"), "lamp");
  EXPECT_THAT(stage.children("room"), testing::ElementsAre("lamp", "door"));
  EXPECT_EQ(stage["door"].clips.at("open").seconds, 1.5);
}

TEST_F(SceneFile, SaysWhereItIsDamaged) {
  stage.create(Kind::Sprite, "a");
  const std::tuple<const char*, bool, const char*> cases[] = {
      {"<scene>\n<group name='a'>\n</scene>", false, "xml:3: "},
      {"", false, "xml:1: "},
      {"<!-- rooms -->\n<room/>", false, "xml:2: "},
      {"<scene>\n<sprit name='a'/></scene>", true, "xml:2: no object is a <sprit>"},
      {"<scene>\n\n<sprite x='1'/></scene>", true, "xml:3: an object needs a name"},
      {"<scene>\n<sprite name='b'/></scene>", true, "xml:2: there is no b"},
      {"<scene>\n<sprite name='a' xx='1'/></scene>", true, "xml:2: objects have no 'xx'"},
      {"<scene>\n<sprite name='a' x='3l'/></scene>", true, "xml:2: x='3l'"},
      {"<scene>\n<sprite name='a' area='1 2 3'/></scene>", true, "xml:2: area='1 2 3'"},
  };
  for (const auto& [text, readable, line] : cases) {
    log = {};
    EXPECT_EQ(load(text), readable) << text;
    ASSERT_EQ(log.lines().size(), 1u) << text;
    EXPECT_NE(log.lines()[0].find(line), std::string::npos) << log.lines()[0];
  }
  EXPECT_TRUE(loadScene("no such file", stage, {}, log));
  EXPECT_EQ(log.lines().size(), 1u);
}

}  // namespace
}  // namespace engine
