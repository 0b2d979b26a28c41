// How the story finds its objects when it begins.
#pragma once

namespace game {

class Game;

// After all modules have made theirs: what any row brings into the picture is not there yet.
void hideWhatComes(Game& game);

}  // namespace game
