// Where the things of a place lie as long as no scene file says it: on a grid, so that all that can be clicked is seen
// and reached.
#pragma once

#include "game/steps/step.h"

namespace game {

constexpr double kThing = 84;        // how large a thing is
constexpr Point kScenery{136, 150};  // what moves behind a thing; it can be read below that

// Places on a grid, handed out one after another.
class Spots {
 public:
  Spots(const Rect& area, std::size_t count);
  Point next();

 private:
  Rect area_;
  double columns_, rows_, taken_ = 0;
};

// Where one thing after the other is done to the same picture, they have one place together.
std::map<const Step*, Point> layOut(const Game& game, const std::string& place, const std::vector<Step>& steps,
                                    Spots spots);
Spots spotsFor(const std::string& place, const std::vector<Step>& steps, const Rect& area);

// The picture or the character that something is done to.
std::string subjectOf(const Step& step);
// The thing looks different from then on, and doesn't only move.
bool changesLook(const Game& game, const Step::Play& part);
// A close-up of a jailer's chest shows the chest already.
bool fillsPlace(const Game& game, const std::string& place, const std::string& object);

}  // namespace game
