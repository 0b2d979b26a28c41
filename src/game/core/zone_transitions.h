// How a zoom zone looks as it opens and closes: it grows out of the place that was clicked while the
// room behind it darkens, and goes back there.
#pragma once

#include "game/core/words.h"

namespace game {

class Game;

class ZoneTransitions {
 public:
  static constexpr const char* BLACK = "spr_subroom_black_screen";

  explicit ZoneTransitions(Game& game);

  // `nested`, `othersRemain`: over another zone, whose frame and dark background stay.
  void Show(const std::string& zone, Point from, Point to, bool nested, Action end);
  void Hide(const std::string& zone, Point from, Point to, bool othersRemain, Action end);

 private:
  void prepareExit(const std::string& zone);
  void endPuzzle(const std::string& zone);

  Game& game_;
};

}  // namespace game
