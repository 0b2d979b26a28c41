// The player's word on what a phone may send. It is kept for the phone and not for each player, and outlives the game,
// so that nobody is asked twice. A computer has nothing to remember, since it sends nothing.
#pragma once

#include <filesystem>

#include "engine/texts.h"

namespace game {

bool hasConsent(const std::filesystem::path& saves);
engine::Sentence keepConsent(const std::filesystem::path& saves, bool given);  // what went wrong, as writeSafely says

}  // namespace game
