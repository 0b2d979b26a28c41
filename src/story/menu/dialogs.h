// The dialogs that both the menu and a running game have: settings, and how much help the player wants.
#pragma once

#include <string>

namespace game {

class Game;

void addSettingsDialogs(Game& game);

// The ways into a game, and who plays it; only the menu has them.
void addPlayerDialogs(Game& game);

// The bonus chapter opens with the end of the main story, and the secret room with the end of the bonus chapter.
bool isOpen(const Game& game, const std::string& type);
bool isNew(const Game& game, const std::string& type);  // and nobody has been there yet

// Writes down what has been chosen, and lets the game of this progress type begin or go on.
void play(Game& game, const std::string& type);

}  // namespace game
