// How much help the player wants.
#pragma once

namespace game {

class Game;

// Tells the buttons and markers after the record's mode, or its custom switches, have changed.
void UpdateGameMode(Game& game);

// Whether the mode allows the hint and skip buttons.
bool hintsAllowed(const Game& game);
bool skipsAllowed(const Game& game);
// And the marks on the map that tell where something is to be done.
bool tasksShown(const Game& game);

// Before a level is left for good: what its buttons know goes into the record, and the record to the disk.
void ApplicationClose(Game& game);

// Sent by ApplicationClose, for what belongs to one game only: this is the last moment to write something down.
inline constexpr const char* kGameCloses = "Event_GameCloses";

// Sent by UpdateGameMode: `mode` is how the buttons shall look, `realmode` what the player chose.
inline constexpr const char* kGameModeChanged = "Event_GameMode";

}  // namespace game
