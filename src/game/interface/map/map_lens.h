// The magnifier in the corner of the map. It explains the marks, until a room is looked at: then it shows the room,
// and its name runs around the rim.
#pragma once

#include "game/core/words.h"

namespace game {

class Game;

class MapLens {
 public:
  explicit MapLens(Game& game) : game_(game) {}

  void build(const std::string& skin);
  void update();  // the marks that this player gets

  void Show(const std::string& room);
  void Hide();

 private:
  void showName(const std::string& text);

  Game& game_;
};

}  // namespace game
