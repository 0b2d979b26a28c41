#include "game/steps/objects/note_objects.h"

#include "game/core/game.h"
#include "game/core/names.h"
#include "game/interface/controls.h"

namespace game {

void makeNotes(Game& game, const std::string& place, const std::vector<Note>& notes) {
  const Rect room = game.stage.area(game.stage[place]);
  Point at{room.left + 130, room.top + room.height - 60};
  for (const Note& note : notes) {
    makeNote(game, place, note, at);
    at.x += 70;
  }
}

void makeNote(Game& game, const std::string& place, const Note& note, Point at) {
  if (game.stage.exists(note.closed)) return;
  Object& closed = game.stage.create(Kind::Sprite, note.closed, place);
  closed.look = "note";
  closed.x = at.x;
  closed.y = at.y;
  closed.width = 56;
  closed.height = 70;
  closed.depth = 3;
  closed.input = true;
  Object& opened = game.stage.create(Kind::Sprite, note.opened, place);
  opened.look = "note";
  if (isRoom(place)) {  // its origin is a corner
    opened.x = 512;
    opened.y = 340;
  }
  opened.width = 420;
  opened.height = 440;
  opened.depth = 20;
  makeText(game, note.opened, "txt_" + note.opened, {}, 24, 350).text = "str_" + note.opened;
}

}  // namespace game
