// The window that a player sees and touches. It shows the engine's stage, plays its sounds, and brings it
// the pointer, the keys and the time.
#pragma once

#include <optional>
#include <string>

#include "engine/finger.h"
#include "window/painter.h"
#include "window/speaker.h"

namespace window {

class Window {
 public:
  // What was painted is kept in that folder, for the next time.
  Window(engine::Engine& engine, int width, int height, const std::filesystem::path& portfolio = {});
  ~Window();
  Window(const Window&) = delete;

  const std::string& problem() const { return problem_; }  // why there is no window
  void run();                                              // until the player or the game has had enough

 private:
  void handle(const SDL_Event& event);
  void touch(const SDL_TouchFingerEvent& event);
  double fingertip() const;
  void key(const SDL_KeyboardEvent& event);
  Point pointer(double x, double y) const;
  void away(bool on);
  bool fillsScreen() const;
  void carryOut();
  void showCursor();
  void show();

  engine::Engine& engine_;
  std::string problem_;
  SystemWindow window_;
  Renderer renderer_;
  std::optional<Painter> painter_;
  std::optional<Speaker> speaker_;
  engine::Fingers fingers_;
  bool closed_ = false;
  bool away_ = false;
  bool fullScreen_ = false;
  std::string title_;
  std::string cursor_;  // what is shown: a picture, or a system shape's number
  SystemCursor shape_;
};

engine::Config machine();  // what the system says of itself

// For what has to be said before there is a game to say it.
void tell(const std::string& title, const std::string& text);

}  // namespace window
