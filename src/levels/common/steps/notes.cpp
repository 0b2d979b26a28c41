/*
 * Sets the notes that the stage lacks in a row along the bottom of their place, each with a large
 * version and its text.
 */
#include "levels/common/steps/notes.h"

#include "shared/game.h"

namespace game {

void sketchNotes(Game& game, const std::string& place, const std::vector<Note>& notes) {
  const Rect room = game.stage.area(game.stage[place]);
  double x = room.left + 60;
  for (const Note& note : notes) {
    if (game.stage.exists(note.closed)) continue;
    Object& closed = game.stage.create(Kind::Sprite, note.closed, place);
    closed.look = "note";
    closed.input = true;
    // Moves on before placing: the first note lies 130 from the left edge, the next 200. Notes
    // that exist already take up no space.
    closed.x = x += 70;
    closed.y = room.top + room.height - 60;
    closed.width = 56;
    closed.height = 70;
    closed.depth = 3;
    Object& opened = game.stage.create(Kind::Sprite, note.opened, place);
    opened.look = "note";
    opened.width = 420;
    opened.height = 440;
    opened.depth = 20;
    Object& text = game.stage.create(Kind::Text, "txt_" + note.opened, note.opened);
    text.text = "str_" + note.opened;
    text.style.size = 24;
    text.style.widest = 350;
    text.style.colour = {0.23, 0.18, 0.16};
  }
}

}  // namespace game
