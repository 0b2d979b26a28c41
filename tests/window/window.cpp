#include "window/window.h"

#include <gtest/gtest.h>

#include <fstream>
#include <sstream>

#include "engine/scene_file.h"
#include "window/script.h"

// Newer versions of the library keep what they have found out about the system's fonts.
extern "C" const char* __lsan_default_suppressions() { return "leak:libfontconfig"; }

namespace window {
namespace {

// A game of one scene file. Its pictures are ten dots square: a white one, so that tints show as they are, and a flag.
// A banner, twice as wide, is drawn in lines.
struct WindowTest : testing::Test {
  WindowTest() {
    std::filesystem::create_directories(folder);
    const Surface white = emptySurface(10, 10);
    SDL_FillRect(white.get(), nullptr, 0xFFFFFFFF);
    IMG_SavePNG(white.get(), (folder / "white.png").c_str());
    const SDL_Rect right{5, 0, 5, 10};
    SDL_FillRect(white.get(), &right, 0xFF0000FF);
    IMG_SavePNG(white.get(), (folder / "flag.png").c_str());
    std::ofstream(folder / "banner.svg") << R"(<svg xmlns="http://www.w3.org/2000/svg" width="20" height="10"
      viewBox="-5 0 20 10" fill="#ffffff"><path d="M-5 0H15V10H-5Z"/><path d="M5 0H15V10H5Z" fill="#0000ff"/></svg>)";
    engine.display.wideScreen = false;
  }
  ~WindowTest() override { std::filesystem::remove_all(folder); }

  void load(const std::string& objects) {
    std::ofstream(folder / "scene.xml") << "<scene><group name='RoomLayer'>" << objects << "</group></scene>";
    const auto note = [this](std::string_view call) {
      return engine::Handler([this, what = std::string(call)] { happened += what + " "; });
    };
    ASSERT_TRUE(engine::loadScene(folder / "scene.xml", engine.stage, note, engine.log));
    ASSERT_EQ(engine.log.lines(), std::vector<std::string>{});
  }

  std::string play(const std::string& lines) {
    std::istringstream script(lines);
    return Script(engine).run(script, "test");
  }

  const std::filesystem::path folder =
      std::filesystem::temp_directory_path() /
      ("window-" + std::to_string(::getpid()) + "-" + testing::UnitTest::GetInstance()->current_test_info()->name());
  engine::Engine engine{{folder, folder}};
  std::string happened;
};

std::uint32_t pixel(const SDL_Surface& surface, int x, int y) {
  std::uint32_t value = 0;
  std::memcpy(&value, static_cast<const std::uint8_t*>(surface.pixels) + y * surface.pitch + x * 4, 4);
  return value & 0xFFFFFF;
}

Surface opened(const std::filesystem::path& png) {
  const Surface file(IMG_Load(png.c_str()));
  return Surface(file ? SDL_ConvertSurfaceFormat(file.get(), SDL_PIXELFORMAT_ARGB8888, 0) : nullptr);
}

TEST_F(WindowTest, AScriptDoesWhatAPlayerCanAndSaysWhatIsInTheWay) {
  const struct {
    const char* line;
    const char* happens;
    const char* problem;
  } cases[]{
      {"click coin", "take ", ""},
      {"click half", "half ", ""},  // its middle is covered, its edge is not
      {"click hidden", "", "test:2: hidden can't be reached: lid lies there"},
      {"click coins", "", "test:2: there is no coins"},
      {"drop coin slot", "take enter drop leave ", ""},
      {"drop coin hidden", "take ", "test:2: hidden can't be reached: lid lies there"},
      {"press 100 100", "take ", ""},
      {"press 100", "", "test:2: press takes 2 words, not 1"},
      {"press a b", "", "test:2: press takes two numbers"},
      {"wait soon", "", "test:2: wait takes a number of seconds"},
      {"key F13", "", "test:2: there is no key 'F13'"},
      {"shot no/such/folder.png", "", "test:2: can't write no/such/folder.png"},
      {"jump", "", "test:2: nobody knows how to 'jump'"},
      {"quit\njump", "", ""},
  };
  for (const auto& [line, happens, problem] : cases) {
    SCOPED_TRACE(line);
    engine.stage.clear();
    engine.input.clear();
    happened.clear();
    load(R"(<sprite name="slot" x="300" y="100" width="40" height="40" input="1" dragenter="enter" dragleave="leave"/>
            <sprite name="hidden" x="500" y="100" width="40" height="40" input="1" press="hidden"/>
            <sprite name="half" x="510" y="100" width="90" height="40" input="1" press="half"/>
            <sprite name="lid" x="500" y="100" width="50" height="50" input="1"/>
            <sprite name="coin" x="100" y="100" width="40" height="40" input="1" draggable="1" press="take" drop="drop"/>)");
    EXPECT_EQ(play("# a remark\n" + std::string(line)), problem);
    EXPECT_EQ(happened, happens);
  }
}

TEST_F(WindowTest, AShotShowsWhatTheSceneSays) {
  load(R"(<sprite name="plain" picture="white" x="50" y="50" width="40" height="20" tint="1 0 0"/>
          <sprite name="behind" picture="white" x="50" y="50" width="60" height="60" depth="-1" tint="0 0 1"/>
          <group name="turned" x="200" y="50" angle="1.5707963" scale="2" tint="0 1 0">
            <sprite name="arm" picture="white" x="20" width="20" height="10"/>
          </group>
          <group name="pale" x="300" y="50" opacity="0.5">
            <sprite name="paler" picture="white" width="40" height="40" opacity="0.5"/>
          </group>
          <group name="one" x="400" y="50" opacity="0.5" flattened="1">
            <sprite name="under" picture="white" width="40" height="40" tint="1 0 0"/>
            <sprite name="over" picture="white" width="20" height="20" tint="0 0 1"/>
          </group>
          <group name="cut" x="500" y="50" clip="-10 -10 20 20"><sprite name="large" picture="white" width="80" height="80"/></group>
          <group name="slanted" x="500" y="200" angle="0.7854" clip="-20 -20 40 40"><sprite name="wide" picture="white" width="80" height="80"/></group>
          <sprite name="window" x="605" y="50" width="10" height="80" look="none"/>
          <sprite name="masked" picture="white" x="600" y="50" width="40" height="40" mask="window"/>
          <sprite name="lit" picture="white" x="700" y="50" width="40" height="40" tint="0.2 0.4 0"/>
          <sprite name="light" picture="white" x="700" y="50" width="20" height="20" tint="0.2 0.2 0.2" glow="1"/>
          <group name="away" visible="0"><sprite name="unseen" picture="white" x="800" y="50" width="40" height="40"/></group>
          <sprite name="flag" picture="flag" x="850" y="50" width="40" height="40" angle="1.5707963267948966"/>
          <sprite name="banner" picture="banner" x="100" y="200" width="80" height="40" angle="1.5707963267948966"/>
          <sprite name="mirrored" picture="banner" x="200" y="200" width="80" height="40" scalex="-1"/>
          <sprite name="sketched" x="900" y="50" width="60" height="60" look="black"/>)");
  ASSERT_EQ(play("shot " + (folder / "shot.png").string()), "");
  const Surface shot = opened(folder / "shot.png");
  ASSERT_TRUE(shot);
  ASSERT_EQ(std::pair(shot->w, shot->h), std::pair(1024, 768));
  const struct {
    const char* what;
    int x, y;
    std::uint32_t colour;
  } probes[]{
      {"in front", 31, 41, 0xFF0000},
      {"behind it", 31, 62, 0x0000FF},
      {"outside", 81, 50, 0},
      {"an arm to the right points up when turned", 200, 10, 0x00FF00},
      {"and not down", 200, 90, 0},
      {"faded twice", 300, 50, 0x404040},
      {"as one picture, the lower layer", 385, 50, 0x800000},
      {"and the upper one covers it", 400, 50, 0x000080},
      {"inside the cut", 508, 58, 0xFFFFFF},
      {"cut off", 512, 50, 0},
      {"the tip of a cut that leans", 500, 176, 0xFFFFFF},
      {"and what is beside it", 520, 180, 0},
      {"behind the mask", 605, 50, 0xFFFFFF},
      {"beside it", 595, 50, 0},
      {"lit", 700, 50, 0x669933},
      {"unlit", 715, 50, 0x336600},
      {"below something invisible", 800, 50, 0},
      {"the right of a picture is up when turned", 850, 40, 0x0000FF},
      {"and its left is down", 850, 60, 0xFFFFFF},
      {"a drawing is turned like a picture", 100, 170, 0x0000FF},
      {"from end to end", 100, 230, 0xFFFFFF},
      {"and takes no more room", 125, 200, 0},
      {"what is mirrored has its right on the left", 170, 190, 0x0000FF},
      {"and its left on the right", 230, 210, 0xFFFFFF},
  };
  for (const auto& [what, x, y, colour] : probes) {
    const std::uint32_t found = pixel(*shot, x, y);
    for (const int part : {16, 8, 0})
      EXPECT_NEAR(found >> part & 255, colour >> part & 255, 2) << what << ", " << std::hex << found;
  }
}

TEST_F(WindowTest, APlaceThatMovesIsOnePictureAndStillChanges) {
  load(R"(<group name="place" scale="1.2" opacity="0.7">
            <sprite name="ground" picture="white" x="512" y="384" width="1100" height="800" tint="0 0 1"/>
            <sprite name="thing" picture="white" x="200" y="200" width="100" height="100" tint="1 0 0"/>
          </group>)");
  engine.stage["place"].fillsField = true;
  const Surface sheet = emptySurface(1, 1);
  const Renderer renderer(SDL_CreateSoftwareRenderer(sheet.get()));
  Painter painter(renderer.get(), engine);
  for (const auto& [green, there] : {std::pair(0.0, 0xB00000U), std::pair(1.0, 0xB0B000U)}) {
    engine.stage["thing"].tint.g = green;
    for (int i = 0; i < 3; ++i) painter.draw(1024, 768);
    ASSERT_TRUE(painter.save(folder / "shot.png"));
    const Surface shot = opened(folder / "shot.png");
    EXPECT_EQ(pixel(*shot, 290, 290) & 0xF0F0F0, there);  // it reaches from 180 to 300
    EXPECT_EQ(pixel(*shot, 310, 290) & 0xF0F0F0, 0x0000B0U);
  }
}

TEST_F(WindowTest, APictureIsNeverMissingWhileItIsPaintedForAnotherSizeAndRestsOnceItIsDone) {
  load(R"(<sprite name="banner" picture="banner" x="512" y="384" width="400" height="200"/>
          <sprite name="drawer" x="512" y="650" width="300" height="100" look="tray"/>
          <text name="word" x="512" y="100" literal="1" size="90" text="MMM"/>)");
  const Surface sheet = emptySurface(1, 1);
  const Renderer renderer(SDL_CreateSoftwareRenderer(sheet.get()));
  Painter painter(renderer.get(), engine, std::make_unique<Studio>());
  const auto dots = [&](int y, double size) {
    EXPECT_TRUE(painter.save(folder / "shot.png"));
    const Surface shot = opened(folder / "shot.png");
    int lit = 0;
    for (int x = 0; x < shot->w; ++x) lit += pixel(*shot, x, static_cast<int>(y * size)) != 0;
    return lit / size;
  };
  for (const double size : {1.0, 1.7, 0.6}) {
    SCOPED_TRACE(size);
    const auto draw = [&] { painter.draw(static_cast<int>(1024 * size), static_cast<int>(768 * size)); };
    draw();
    for (const auto& [y, width] : {std::pair(384, 400), std::pair(650, 300), std::pair(100, 50)}) {
      EXPECT_GE(dots(y, size), size == 1 ? 0 : width - 5) << y;
    }
    for (int i = 0; i < 500 && !painter.isComplete(); ++i, SDL_Delay(10)) draw();
    for (int i = 0; i < 30; ++i) draw();
    const unsigned long changes = painter.changes();
    for (int i = 0; i < 30; ++i) draw();
    EXPECT_EQ(painter.changes(), changes);
  }
}

TEST_F(WindowTest, ATallPictureThatLeansIsTakenFromNowhereElse) {
  const Surface tower = emptySurface(4, 2000);
  SDL_FillRect(tower.get(), nullptr, 0xFFFFFFFF);
  IMG_SavePNG(tower.get(), (folder / "tower.png").c_str());
  load(R"(<sprite name="tower" picture="tower" x="512" y="384" width="700" height="500" angle="0.2"/>)");
  ASSERT_EQ(play("shot " + (folder / "shot.png").string()), "");
  const Surface shot = opened(folder / "shot.png");
  for (const int x : {250, 400, 512, 600, 780}) EXPECT_EQ(pixel(*shot, x, 384), 0xFFFFFFU) << x;
}

TEST_F(WindowTest, ATextFillsTheRoomThatItIsSaidToTake) {
  const struct {
    const char* object;
    double widest;
    int lines;
  } cases[]{
      {R"(<text name="it" x="300" y="300" literal="1" size="30" text="Größe und Güte, Ägypten"/>)", 999, 1},
      {R"(<text name="it" x="300" y="300" literal="1" size="30" text="Größe und Güte, Ägypten" widest="250"/>)", 250,
       2},
      {R"(<text name="it" x="300" y="300" literal="1" size="30" text="a&#10;b&#10;c"/>)", 30, 3},
  };
  for (const auto& [object, widest, lines] : cases) {
    SCOPED_TRACE(object);
    engine.stage.clear();
    load(object);
    std::istringstream script("shot " + (folder / "shot.png").string());
    Script player(engine);
    const Point size = engine.stage.size("it");
    ASSERT_EQ(player.run(script, "test"), "");
    const Surface shot = opened(folder / "shot.png");
    int left = 1024, right = 0, top = 768, bottom = 0;
    for (int y = 0; y < 768; ++y)
      for (int x = 0; x < 1024; ++x)
        if (pixel(*shot, x, y))
          left = std::min(left, x), right = std::max(right, x), top = std::min(top, y), bottom = std::max(bottom, y);
    EXPECT_LE(size.x, widest);
    EXPECT_NEAR(size.y / lines, 35, 2);
    EXPECT_NEAR(right - left, size.x, 5);
    EXPECT_NEAR((left + right) / 2.0, 300, 3);
    EXPECT_GE(top, 300 - size.y / 2);
    EXPECT_LE(bottom, 300 + size.y / 2);
    EXPECT_GT(bottom - top, size.y - 26);
  }
}

TEST_F(WindowTest, NoLineIsALonelyWordOrCutsTheOneAbove) {
  Letters letters("no fonts of its own", engine.log);
  const TextStyle style{.font = kLabelFont, .size = 13, .widest = 170};
  const std::vector<Letters::Line>& lines = letters.lay("She is only ten, so look after her, please", style).lines;
  ASSERT_EQ(lines.size(), 2U);
  EXPECT_GT(lines[1].width, 0.7 * lines[0].width);
  const auto ink = [&](const char* text) {
    const Surface drawn = letters.draw(text, style, 1);
    Uint32 sum = 0;
    for (int i = 0; i < drawn->w * drawn->h; ++i) sum += static_cast<const Uint32*>(drawn->pixels)[i] >> 24;
    return sum;
  };
  EXPECT_EQ(ink("gyg\ngyg"), 2 * ink("gyg"));
}

TEST_F(WindowTest, WhatAFontLacksIsWrittenInOneThatHasIt) {
  Letters letters("no fonts of its own", engine.log);
  const auto width = [&](const char* text, const char* font) {
    TextStyle style;
    style.font = font;
    return letters.lay(text, style).size.x;
  };
  EXPECT_NE(width("Next", ""), width("Next", "DejaVuSans"));
  EXPECT_EQ(width("Next ▶", ""), width("Next ▶", "DejaVuSans"));
}

TEST_F(WindowTest, TheWindowBringsPointerKeysAndAbsence) {
  SDL_version library{};
  SDL_GetVersion(&library);
  if (library.patch >= 50) GTEST_SKIP() << "SDL 2 on top of SDL 3 crashes on text that a program types";
  setenv("SDL_VIDEODRIVER", "dummy", 1);
  setenv("SDL_AUDIODRIVER", "dummy", 1);
  load(R"(<sprite name="spot" x="1000" y="700" width="20" height="20" input="1" press="press" release="release"/>
          <field name="name" x="100" y="100" width="100" height="30" input="1" literal="1" submit="submit"/>)");
  const auto paused = engine.bus.on(engine::message::kPaused, [&](const engine::Value&) { happened += "paused "; });
  const auto back = engine.bus.on(engine::message::kUnpaused, [&](const engine::Value&) { happened += "back "; });
  const auto keys = engine.bus.on(
      engine::message::kKey, [&](const engine::Value& key) { happened += std::to_string(key.value("code", 0)) + " "; });

  // Twice as wide as the field is at half its height: bars of 256 on both sides.
  Window window(engine, 1024, 384);
  ASSERT_EQ(window.problem(), "");
  const auto mouse = [](Uint32 type, int x, int y) {
    SDL_Event event{};
    event.button = {.type = type,
                    .timestamp = 0,
                    .windowID = 0,
                    .which = 0,
                    .button = SDL_BUTTON_LEFT,
                    .state = 0,
                    .clicks = 1,
                    .padding1 = 0,
                    .x = x,
                    .y = y};
    SDL_PushEvent(&event);
  };
  const auto key = [](SDL_Keycode code, bool repeated = false) {
    SDL_Event event{};
    event.type = SDL_KEYDOWN;
    event.key.repeat = repeated;
    event.key.keysym.sym = code;
    SDL_PushEvent(&event);
  };
  const auto focus = [](Uint8 change) {
    SDL_Event event{};
    event.type = SDL_WINDOWEVENT;
    event.window.event = change;
    SDL_PushEvent(&event);
  };
  const auto finger = [](Uint32 type, float x, float y) {
    SDL_Event event{};
    event.type = type;
    event.tfinger.x = x / 1024;
    event.tfinger.y = y / 384;
    SDL_PushEvent(&event);
  };
  SDL_FlushEvents(SDL_FIRSTEVENT, SDL_LASTEVENT);
  mouse(SDL_MOUSEBUTTONDOWN, 256 + 500, 350);
  mouse(SDL_MOUSEBUTTONUP, 256 + 500, 350);
  finger(SDL_FINGERDOWN, 256 + 515, 350);
  finger(SDL_FINGERUP, 256 + 515, 350);
  mouse(SDL_MOUSEBUTTONDOWN, 256 + 50, 50);
  SDL_Event typed{};
  typed.type = SDL_TEXTINPUT;
  std::strcpy(typed.text.text, "é");
  SDL_PushEvent(&typed);
  key(SDLK_a);
  key(SDLK_a, true);
  key(SDLK_F12);
  key(SDLK_KP_ENTER);
  focus(SDL_WINDOWEVENT_FOCUS_LOST);
  focus(SDL_WINDOWEVENT_FOCUS_GAINED);
  SDL_Event quit{};
  quit.type = SDL_QUIT;
  SDL_PushEvent(&quit);
  window.run();
  EXPECT_EQ(happened, "press release press release 65 123 submit 13 paused back ");
  EXPECT_EQ(engine.stage["name"].text, "é");
}

}  // namespace
}  // namespace window
