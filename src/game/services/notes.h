// Letters and notes: small in the scene, large to read.
//
// A click on the small one flies the large one out of it, over a darkened place; a click on that, or
// beside it, puts it back. A place with a note in it is never complete, so its way in stays and the note
// can be read again; some notes don't ask for that.
#pragma once

#include "game/core/words.h"

namespace game {

class Game;

struct Note {
  std::string closed, opened;  // the small object, and the large one where it is to be read
  std::string caption = "";    // what the heroine says to it
  bool holds = true;           // keeps its place from being complete
  bool vanishes = false;       // is gone once it has been read
  Action preopen = {}, open = {}, preclose = {}, close = {};
  std::string sfx_open = "reserved/aud_paper_open", sfx_close = "reserved/aud_paper_close";
};

class Notes {
 public:
  explicit Notes(Game& game) : game_(game) {}

  void NoteInit(const Note& note);                           // for Init(), when both objects are there
  void NoteHide();                                           // as a click on the open note would
  const std::string& NoteOpened() const { return opened_; }  // empty when none is open
  int holds(const std::string& place) const;

 private:
  void click(const Note& note);
  void show(const Note& note);
  void hide(const Note& note);
  void fly(const Note& note, bool open, Action end);
  void putBack();

  Game& game_;
  std::map<std::string, Note> notes_;  // by the small object
  std::map<std::string, int> holds_;
  const Note* out_ = nullptr;  // the one that is not at rest, and where it rests
  Point home_;
  std::string opened_;
};

}  // namespace game
