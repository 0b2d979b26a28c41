// People who stay in a room have something to say whenever they are clicked.
#pragma once

#include <functional>
#include <string>

namespace game {

class Game;

// The line is chosen anew at each click. The figure must take input.
void chats(Game& game, const std::string& figure, const std::string& speaker, std::function<std::string()> line);

}  // namespace game
