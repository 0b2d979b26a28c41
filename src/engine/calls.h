// The one door through which the engine calls the game.
//
// A handler that throws must not end the game, and some things (a level switch, the clearing away
// of deleted objects) must wait until the handlers that asked for them have returned. Both are
// settled here, so that pointer, motion and bus just call.
#pragma once

#include <functional>
#include <string>
#include <vector>

namespace engine {

using Action = std::function<void()>;

class Calls {
 public:
  std::function<void(const std::string& error)> onFailure;

  // Runs the action; what it throws is reported and goes no further.
  void operator()(const Action& action);

  // Runs the action as soon as no handler is running any more: now, if none is.
  void afterwards(Action action);

  bool running() const { return depth_ > 0; }

 private:
  int depth_ = 0;
  std::vector<Action> waiting_;
};

}  // namespace engine
