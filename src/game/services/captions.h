// What the heroine thinks, in the black bar: where something leads, what is missing, what went wrong.
//
// A caption is asked for by a short id; its text is "bbt_" and that id.
#pragma once

#include "game/interface/notices/caption_bar.h"

namespace game {

class Captions {
 public:
  explicit Captions(Game& game) : game_(game) {}

  // With a count, one of the texts "bbt_<id>_1" and so on: in turn, or any but the last.
  void ShowBbt(const std::string& id, int count = 0, bool random = false);
  // Said by somebody else. It is shown even to those who play without captions.
  void ShowBbt(const std::string& id, Caption said);

  // Nothing is shown, and the answer is false, where there is no such text.
  bool ShowBbtIfExist(const std::string& id);
  bool ShowBbtOpn(const std::string& room);     // on the first visit
  bool ShowBbtAfter(const std::string& event);  // after a step of the story
  void WrongApply();                            // an item was dropped where it does nothing

 private:
  bool think(const std::string& id);  // what nobody has asked for
  int otherThan(int last, int count);
  bool shown() const;

  Game& game_;
};

}  // namespace game
