// What the game is told about the machine and the build, and what it asks of them.
#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/value.h"

namespace engine {

// Fixed for a run: the build, the machine and the configured numbers.
struct Config {
  std::string platform = "pc";  // or "mac", "ios", "android"
  std::string deviceModel;
  std::string language = "en";
  std::string version = "1.0";
  bool tablet = false;
  bool collectorsEdition = true;
  bool cheatBuild = false;
  std::map<std::string, double> numbers;  // such as "inventory_slots"

  double number(const std::string& name, double otherwise) const {
    const auto found = numbers.find(name);
    return found == numbers.end() ? otherwise : found->second;
  }
  bool onDevice() const { return platform == "ios" || platform == "android"; }
  bool onPhone() const { return onDevice() && !tablet; }  // where a letter of the usual size is too small
};

struct Cursor {
  std::string picture;
  int systemShape = 0;  // shown while there is no picture: 0 none, 2 arrow, 4 hand, 10 four ways
};

// What the player sees the game through. The window carries out what is set here.
struct Display {
  bool wideScreen = true;
  bool fullScreen = false;
  bool systemCursor = false;
  bool performanceMode = false;
  double gamma = 1;
  std::vector<Cursor> cursors;
  int cursor = 1;
  std::vector<std::string> soon;  // places that may come into view next; what they show can be made ready
  bool zoomAllowed = false;       // by pinching, on devices
  bool multitouch = false;

  static constexpr double kHeight = 768;
  double width() const { return wideScreen ? 1366 : 1024; }
  double left() const { return wideScreen ? -171 : 0; }  // the field's own 1024 begin at 0
};

// The bridge to a phone's operating system. A desktop has none, and only remembers what was asked.
class Device {
 public:
  struct Call {
    std::string what;
    Value with;
  };

  std::string expansionFiles = "ready";  // or "download", "error"

  void ask(std::string what, Value with = {}) { calls_.push_back({std::move(what), std::move(with)}); }
  void analytics(int event, std::string_view text = {}, std::string_view answer = {}) {
    ask("analytics", {{"event", event}, {"text", text}, {"answer", answer}});
  }
  const std::vector<Call>& calls() const { return calls_; }

 private:
  std::vector<Call> calls_;
};

}  // namespace engine
