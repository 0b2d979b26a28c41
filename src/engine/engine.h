// The stage machinery as one thing. It knows nothing of this game, needs no screen, and its time
// passes only when somebody calls tick().
#pragma once

#include <filesystem>
#include <functional>
#include <string>

#include "engine/bus.h"
#include "engine/calls.h"
#include "engine/input.h"
#include "engine/log.h"
#include "engine/motion.h"
#include "engine/platform.h"
#include "engine/sound.h"
#include "engine/stage.h"
#include "engine/store.h"
#include "engine/texts.h"

namespace engine {

// The messages that the engine itself sends.
namespace message {
inline constexpr std::string_view kKey = "Platform_Key";                // code
inline constexpr std::string_view kMoved = "Platform_Moved";            // the pointer, even over nothing
inline constexpr std::string_view kPressed = "Platform_Pressed";        // wherever, and after whatever came of it
inline constexpr std::string_view kMissed = "Platform_Missed";          // a press that nothing answers
inline constexpr std::string_view kLevelPause = "Platform_LevelPause";  // pause: 1 or 0
inline constexpr std::string_view kScreenMode = "Platform_ScreenMode";  // fullscreen, widescreen: whether it changed
inline constexpr std::string_view kScreenUpdate = "Platform_ScreenUpdate";  // the field has another width
inline constexpr std::string_view kClosing = "Platform_Closing";            // the application ends now
inline constexpr std::string_view kPaused = "Platform_Paused";              // the window lost the player
inline constexpr std::string_view kUnpaused = "Platform_Unpaused";
inline constexpr std::string_view kToMainMenu = "Platform_ToMainMenu";
inline constexpr std::string_view kBack = "Platform_Back";                // the back key of a phone
inline constexpr std::string_view kSubtitle = "Platform_Subtitle";        // show, text_id
inline constexpr std::string_view kScriptError = "Platform_ScriptError";  // error
inline constexpr std::string_view kLoading = "Platform_IsLoading";        // a question: is the level loading?
}  // namespace message

// How a level begins. Plain values: nothing of it is ever run as code.
struct Start {
  std::string level;  // empty when the application starts
  std::string parameter;
};

struct Folders {
  std::filesystem::path assets;
  std::filesystem::path saves;
};

class Engine {
 public:
  explicit Engine(Folders folders, Config config = {});

  const Folders folders;
  const Config config;

  Log log;
  Calls calls;
  Bus bus{calls};
  Stage stage;
  Motion motion{stage, calls, log};
  Input input{stage, calls, bus, config.onDevice() ? 60.0 : 24.0};
  Sound sound;
  Texts texts;
  Texts drawings;  // of things that look like something else than their name says
  Display display;
  Device device;
  ProfileStore profiles;
  SettingsStore settings;

  // Who builds a level; called for the start of the application and after every switch.
  std::function<void(const Start&)> onStart;
  std::function<bool(const std::string& level)> hasLevel;  // asked before the old level is given up
  std::function<void(double seconds)> onTick;              // for what goes on whatever is paused

  void start(const Start& from = {}) { begin(from); }
  void switchLevel(Start start);  // as soon as the running handlers have returned
  bool loading() const { return loading_; }

  // How loud, how bright and how large: from the last time, and for the next one. See settings.problem().
  void loadSettings();
  bool saveSettings();

  void pauseLevel(bool on);
  void tick(double seconds);

  void quit() { quitting_ = true; }
  bool quitting() const { return quitting_; }

 private:
  void begin(const Start& start);
  void fitField();

  bool loading_ = false;
  bool quitting_ = false;
  bool wide_ = true;  // the field that everything was laid out for
  Subscription isLoading_;
};

}  // namespace engine
