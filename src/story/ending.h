// How a story ends: with its last event it is won, and the credits follow.
#pragma once

namespace game {

class Game;

bool isOver(const Game& game);
void endStory(Game& game);  // whoever quits before the credits come has won as well

}  // namespace game
