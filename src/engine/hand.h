// A player's hand for whoever has none: tests, scripts and the player that plays by itself.
//
// It does what a person can do and nothing else. A click is a press and a release on the screen, at a
// place where the named thing really is what lies under the pointer.
#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/engine.h"

namespace engine {

class Hand {
 public:
  explicit Hand(Engine& engine) : engine_(engine) {}

  // Where it comes down when it means a point of the field. A pointer does so there, a finger beside it.
  std::function<Point(Point)> aim = [](Point meant) { return meant; };

  // Each says what is in the way, or nothing when it could be done.
  std::string click(const std::string& name);
  std::string drop(const std::string& item, const std::string& target);
  std::string pickUp(const std::string& item);  // the two halves of a drop, for whoever can't let time pass
  std::string putOn(const std::string& target);
  void letGo();                          // of what it holds, if anything, which goes home
  std::string settle(double most = 60);  // until nothing is about to happen by itself

  void clickAt(Point onField);  // whatever lies there
  void wait(double seconds);

  // Where the thing can be pressed; nothing when it can't.
  std::optional<Point> reach(const std::string& name) const;

 private:
  std::string whyNot(const std::string& name) const;
  std::string press(const std::string& name, Point meant);

  Engine& engine_;
};

}  // namespace engine
