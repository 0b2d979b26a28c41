// How long a hunt has taken, and the best time so far. Both outlive the hunt.
#pragma once

#include "game/core/record.h"

namespace game {

class Game;

// Where the clock of the hunt stops, in seconds.
inline constexpr double kLongest = 3599;

// A time that is kept beside the progress, in seconds; nothing when there is none, or a damaged one.
std::optional<double> keptTime(const ProgressCommon& common, const char* name);
void keep(ProgressCommon& common, const char* name, const Value& what);
inline constexpr const char *kHuntTime = "time", *kBestTime = "time_sgm", *kShowTime = "ShowTime";

std::string clockText(double seconds);  // "07:05"

// A new hunt: nothing has been found. Who knows how it is played needn't be told again.
void resetHunt(Game& game);
int foundInHunt(const Game& game);

// Before the player goes to another level: a save that fails is said first, and they can still stay. Whoever wants
// to go all the same asks again.
class Farewell {
 public:
  bool isSaved(Game& game);

 private:
  bool told_ = false;
};

}  // namespace game
