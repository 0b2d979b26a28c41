// Where words may lie without being in the way: over nothing that somebody could want to click or to read.
#pragma once

#include "game/core/words.h"

namespace game {

class Game;

std::optional<Rect> areaOnField(const Game& game, const std::string& object);  // as long as it is in the picture
bool meet(const Rect& one, const Rect& other);
// Those that take clicks, or did before they were solved.
int thingsIn(const Game& game, const Rect& onField, std::string_view place = Stage::kRoot);

}  // namespace game
