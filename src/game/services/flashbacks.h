// Something that happened long ago, told while the heroine reads of it: full pictures, a line for each.
//
// A row of data, like a conversation, and part of the step that it belongs to (see recalls() in step.h). Its
// name, such as "nearmill_vid_flashback", gives the names of all that it needs: the pictures are the videos
// "vid_<name>_1" and so on, on "obj_<name>_root"; the lines are "str_<name>_1", and the narrator's voice and
// face "aud_<name>_1_voc" and "vid_<name>_1_voc".
#pragma once

#include "game/services/speech.h"

namespace game {

struct Flashback {
  std::string name;
  Names sounds;  // one for each picture

  std::string root() const { return "obj_" + name + "_root"; }
  std::string picture(std::size_t number) const { return "vid_" + name + "_" + std::to_string(number); }
};

class Flashbacks {
 public:
  explicit Flashbacks(Game& game) : game_(game), speech_(game) {}

  // The end comes once, whether the player reads all or skips.
  void Start(const Flashback& flashback, Action end);
  void Skip();  // also one that has yet to begin

 private:
  void show(std::size_t number);
  void drift(const std::string& picture);
  void finish();

  Game& game_;
  Speech speech_;
  Flashback now_;  // without a name while nothing is told
  Action end_;
  bool over_ = false;  // the picture has been played to its end
};

}  // namespace game
