// Sheets from which a developer goes to any place of the level, and takes any of its items.
#pragma once

#include <functional>
#include <memory>

#include "game/core/words.h"

namespace game {

class Game;
class Modal;
class ProgressEditor;

Names placesOf(const Game& game);  // its rooms, each with its close-ups

std::unique_ptr<Modal> placesGrid(Game& game, std::function<void(const std::string& place)> go);
std::unique_ptr<Modal> itemsGrid(Game& game, ProgressEditor& editor);

}  // namespace game
