// Letters and notes: small in the scene, large to read.
#pragma once

#include "shared/words.h"

namespace game {

class Game;

class Notes {
 public:
  explicit Notes(Game&) {}

  void NoteInit(const std::string& /*closed*/, const std::string& /*opened*/, const std::string& /*caption*/ = "") {}
  // The note no longer keeps its place from being complete.
  void NoteRelaseLock(const std::string& /*closed*/) {}
  void NoteHide() {}
  const std::string& NoteOpened() const { return opened_; }  // empty when none is open
  int holds(const std::string& /*place*/) const { return 0; }

 private:
  std::string opened_;
};

}  // namespace game
