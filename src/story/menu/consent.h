// The player's word on what a phone may send. It is kept for the phone and not for each player, and outlives the game,
// so that nobody is asked twice. A computer has nothing to remember, since it sends nothing.
#pragma once

#include <filesystem>
#include <string>

namespace game {

bool hasConsent(const std::filesystem::path& saves);
std::string keepConsent(const std::filesystem::path& saves, bool given);  // what went wrong, in words for the player

}  // namespace game
