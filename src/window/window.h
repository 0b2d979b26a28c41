// The window that a player sees and touches. It shows the engine's stage, plays its sounds, and brings it
// the pointer, the keys and the time.
#pragma once

#include <chrono>
#include <optional>
#include <string>
#include <tuple>

#include "engine/finger.h"
#include "window/painter.h"
#include "window/speaker.h"

namespace window {

struct Size {
  int width = 0, height = 0;  // in dots
  friend bool operator==(const Size&, const Size&) = default;
};

class Window {
 public:
  // Without a size it is as large as the field, or as the screen leaves room for. What was painted is kept in that
  // folder, for the next time.
  Window(engine::Engine& engine, int width, int height, const std::filesystem::path& portfolio = {});
  ~Window();
  Window(const Window&) = delete;

  const std::string& problem() const { return problem_; }  // why the game can't start
  void run();                                              // until the player or the game has had enough

 private:
  void openRenderer();
  void fitScreen();
  void handle(const SDL_Event& event);
  void touch(const SDL_TouchFingerEvent& event);
  double fingertip() const;
  void key(const SDL_KeyboardEvent& event);
  Point pointer(double x, double y) const;
  void away(bool on);
  bool fillsScreen() const;
  void fillScreen();
  void showCursor();
  bool show();
  void rest(std::chrono::steady_clock::time_point begun, bool shown);

  engine::Engine& engine_;
  std::string problem_;
  SystemWindow window_;
  Renderer renderer_;
  bool uncovered_ = true;  // what was shown there may be lost
  Size size_, painted_;    // while the window is being resized, its picture is stretched
  std::chrono::steady_clock::time_point resized_{};
  std::tuple<unsigned long, Size, double> shown_;  // the picture, the window's size and how bright it is
  std::optional<Painter> painter_;
  std::optional<Speaker> speaker_;
  engine::Fingers fingers_;
  bool closed_ = false;
  bool away_ = false;
  bool filled_ = false, fullScreen_ = false;                          // the screen, as it was seen and wanted last
  std::optional<std::chrono::steady_clock::time_point> asked_;        // for that, if it isn't done yet
  std::optional<std::chrono::steady_clock::time_point> silentSince_;  // with a device that has gone, or come
  std::string cursor_;  // what is shown: a picture, or a system shape's number
  SystemCursor shape_;
};

engine::Config machine();  // what the system says of itself

// For what has to be said before there is a game to say it.
void tell(const std::string& title, const std::string& text);

}  // namespace window
