// The dialogs that both the menu and a running game have: settings, and how much help the player wants.
#pragma once

#include <string>

namespace game {

class Game;

void addSettingsDialogs(Game& game);

// The ways into a game, and who plays it; only the menu has them.
void addPlayerDialogs(Game& game);

// Writes down what has been chosen, and lets the game of this progress type begin or go on.
void play(Game& game, const std::string& type);

}  // namespace game
