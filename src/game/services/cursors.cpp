#include "game/services/cursors.h"

#include "game/core/game.h"

namespace game {

Cursors::Cursors(Game& game) : game_(game) {
  constexpr int none = 0, arrow = 2, hand = 4;
  game.platform.display.cursors = {
      {"", none},
      {"cursors/cursor", arrow},
      {"cursors/cursor_loupe", hand},
      {"cursors/cursor_get", hand},
      {"cursors/cursor_hand", hand},
      {"cursors/cursor_use", hand},
      {"cursors/cursor_down", hand},
      {"cursors/cursor_up", hand},
      {"cursors/cursor_left", hand},
      {"cursors/cursor_right", hand},
      {"cursors/cursor_lock", arrow},
      {"cursors/cursor_talk", hand},
  };
  show(CURSOR_DEFAULT);
}

void Cursors::ShCur(CursorId cursor) {
  const ProfileRecord& record = game_.player.record;
  const bool plain = record.gamemode == GameMode::Custom && !record.gamemode_custom.cursor;
  show(plain ? CURSOR_DEFAULT : cursor);
}

void Cursors::showOver(Object& object, CursorId cursor) {
  object.onEnter = [this, cursor] { ShCur(cursor); };
  object.onLeave = [this] { ShCur(CURSOR_DEFAULT); };
}

void Cursors::show(CursorId cursor) { game_.platform.display.cursor = cursor; }

}  // namespace game
