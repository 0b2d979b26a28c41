// More movements in the manner of the toolkit's, that no place of the story needs yet.
#pragma once

#include "game/core/words.h"

namespace game {

class Game;

namespace how {

// Pulses that follow each other and together last exactly `time`.
struct Pulses {
  double time = 1;
  std::size_t count = 1;
  double minValue = 0, maxValue = 1;
  double percentOverlay = 0;  // the share of a pulse that lies over the next one, from 0 to 1
  bool oneWay = false;        // each rises and stays
};

struct Walk {
  std::optional<double> ang_t;                     // turns to face each leg, in this time at most
  std::function<void(std::size_t leg)> func_step;  // as each leg starts, from 1
  Action func_end;
};

}  // namespace how

void ObjPath(Game& game, const std::string& object, const std::vector<Point>& path, double speed,
             const how::Walk& walk = {});

// Plays a sequence between two rounds of an idle one.
void PlayFromStatic(Game& game, const std::string& object, const std::string& sequence, const std::string& idle,
                    Action end = {}, bool lock = true);

void LightBlink(Game& game, const std::string& object, Action end = {});

// Keys for others to run: one list for each pulse.
std::vector<Keys> Liquid(Game& game, const how::Pulses& pulses);

// Gives each part of an animation a group that moves with it, so that other things can hang there: "obj_hand" for the
// part "spr_hand".
void ReTag(Game& game, const std::string& animation);

}  // namespace game
