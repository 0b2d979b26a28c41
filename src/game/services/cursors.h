// The shapes of the pointer, which tell what a click would do.
#pragma once

#include "game/core/words.h"

namespace game {

class Game;

enum CursorId {
  CURSOR_NULL,
  CURSOR_DEFAULT,
  CURSOR_LOUPE,
  CURSOR_GET,
  CURSOR_HAND,
  CURSOR_USE,
  CURSOR_DOWN,
  CURSOR_UP,
  CURSOR_LEFT,
  CURSOR_RIGHT,
  CURSOR_LOCK,
  CURSOR_TALK,
};

class Cursors {
 public:
  explicit Cursors(Game& game);

  // Over things in the scene: who plays without this help sees the ordinary pointer.
  void ShCur(CursorId cursor);
  void show(CursorId cursor);

  // For as long as the pointer is over this object of the scene.
  void showOver(Object& object, CursorId cursor);

 private:
  Game& game_;
};

}  // namespace game
