// A character talks with the player: line by line, in the character dialog, over the room.
//
// A conversation is data, and part of the step that it belongs to (see talk() in step.h). Its name, such
// as "edorahouse_astrid1", gives the names of all that it needs: the lines "str_<name>_1" and so on,
// their voices "aud_<name>_1_voc", the speaker's picture "dlg_<name>", and the animation in it,
// "anm_<name>".
#pragma once

#include "game/services/speech.h"

namespace game {

struct Line {
  std::string voice = "";  // where it isn't named after the line
  // The speaker holds out an item, for all to see, and the player's next click takes it.
  std::string gives = "";    // "evidence"
  std::string gesture = "";  // the speaker's sequence for it
  Names after = {};          // and what the speaker does once it has been taken
};

struct Conversation {
  std::vector<Line> lines;
  std::string figure = "";  // stands for the speaker in the room, and is gone while the picture is there

  static std::string hand(const std::string& name) { return "obj_dlg_" + name + "_hand"; }  // with what is given in it
};

class Conversations {
 public:
  explicit Conversations(Game& game) : game_(game), speech_(game) {}

  // The end comes whether the player hears all or skips; whatever has not been handed over by then is
  // handed over after it.
  void Start(const std::string& name, const Conversation& conversation, Action end);

 private:
  void goOn();
  void close();
  void holdOut(const std::string& item);
  void handOver(const std::string& item);
  void play(const std::string& speaker, Names sequences, Action end = {});  // one after another

  Game& game_;
  Speech speech_;
  std::string name_;  // empty while nobody talks
  Conversation now_;
  Action end_;
  std::size_t line_ = 0;  // how many have been shown
};

}  // namespace game
