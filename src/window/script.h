// Plays the game from a text, without a mouse and a display, as fast as the machine can. Whatever a player could not do
// ends the script, and says why.
#pragma once

#include <istream>
#include <string>

#include "engine/engine.h"
#include "engine/hand.h"
#include "window/painter.h"

namespace window {

inline constexpr const char* kScriptWords = R"(
a script has one of these on each line
  click NAME        press and release where that object can be reached
  drop ITEM NAME    pick up the one, carry it to the other and let go
  move X Y          the pointer, on the field
  press X Y         and its button
  release X Y
  key K             a letter, a digit, F1 to F12, Alt+F1, Enter, Escape, Backspace, Space, Delete, PageUp, PageDown
  wait SECONDS      let time pass
  settle            let it pass until nothing moves by itself any more
  look              print the names of all that could be clicked now
  shot FILE.png     save what is on the screen
  quit
)";

class Script {
 public:
  // The size is that of the shots; 0 by 0 is the field's own.
  explicit Script(engine::Engine& engine, int width = 0, int height = 0);

  // Why it ended before its end, as "name:line: reason"; else nothing.
  std::string run(std::istream& script, const std::string& name);

 private:
  std::string obey(const std::string& line);
  std::string key(const std::string& name);
  std::string look();
  std::string shoot(const std::string& file);

  engine::Engine& engine_;
  engine::Hand hand_;
  const int width_, height_;
  const Surface sheet_;  // a renderer wants one; the painter has its own
  const Renderer renderer_;
  Painter painter_;
  bool over_ = false;
};

}  // namespace window
