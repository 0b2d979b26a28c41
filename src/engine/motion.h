// Animation, and everything else that takes time: tracks of keys, sequences, videos, timers and flights.
//
// They are all runs: a run moves something on one channel of one object, and has an end action that
// comes exactly once, never inside the call that started it. A new run on a channel replaces the one
// before it and drops its end action, and so does stopping it or deleting the object. Only sequences and
// flights end even then, at the next tick: the game waits for them. A branch that is inactive or detached
// stands still and goes on later; an invisible one runs on.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/calls.h"
#include "engine/log.h"
#include "engine/stage.h"

namespace engine {

// clang-format off
enum class Channel {
  Position, X, Y,
  Scale, ScaleX, ScaleY, Angle,
  Opacity, Tint, TextColour,
  Frame, ClipWidth,
  Sequence, Timer, Flight,
};
// clang-format on

// How the segment that ends at a key is shaped.
enum Ease { Even = 0, SpeedUp = 1, SlowDown = 2, Both = 3 };

// Before the first key its value holds; two keys at one time are a step. Channels with two or three
// values (positions, scales, colours) use b and c as well.
struct Key {
  double time;
  int ease;
  double a;
  double b = 0;
  double c = 0;
};
using Keys = std::vector<Key>;

class Motion {
 public:
  Motion(Stage& stage, Calls& calls, Log& log) : stage_(stage), calls_(calls), log_(log) {}

  // On a missing object a track does not run and never ends.
  void animate(std::string_view object, Channel channel, Keys keys, Action end = {});
  void loop(std::string_view object, Channel channel, Keys keys);

  // Plays a sequence of an animation object, or a video (whose sequence is ""). What cannot play
  // still ends, at the next tick and in any branch: the game's locks fall in end actions, and a missing
  // picture must not hold them.
  void play(std::string_view object, std::string_view sequence, Action end = {});
  void playLoop(std::string_view object, std::string_view sequence);

  void start(std::string_view timer, double seconds, Action end = {});
  double left(std::string_view timer) const;    // 0 once it has run out
  void startStopwatch(std::string_view timer);  // counts into the object's `seconds`

  // Flies to wherever the target is by then, and ends even if one of the two has gone meanwhile.
  void fly(std::string_view object, std::string_view target, double seconds, double endScale, Action end);

  void stop(std::string_view object, Channel channel);
  void stop(std::string_view object);
  void pause(std::string_view object, Channel channel, bool on);
  bool running(std::string_view object, Channel channel) const;

  void tick(double seconds);
  void clear();

  // Nothing is about to happen by itself. Loops never end, and a timer with some time to go (a
  // recharge, a delay before something hides) is no reason to wait.
  bool still() const { return !next(); }
  std::string moving() const;  // something that is about to happen, by the name of its object

 private:
  struct Run {
    Object* object;  // none for what cannot play, or has gone in the middle of a flight
    Channel channel;
    Keys keys;
    double length = 0;
    double at = 0;
    bool loops = false;
    bool paused = false;
    bool ended = false;
    bool dropped = false;
    Action end;

    struct Flight {
      std::string target;
      Point from, to;  // on the field
      double fromScale, toScale;
    };
    std::optional<Flight> flight;

    bool missing() const { return channel == Channel::Sequence && keys.empty(); }  // there is nothing to play
    bool awaited() const { return flight || (channel == Channel::Sequence && end); }
  };

  const Run* next() const;
  Run* find(const Object* object, Channel channel) const;
  Run& begin(Object* object, Channel channel, Action end);
  void follow(Run& run, Keys keys);
  void drop(Run& run);
  bool waits(const Run& run) const;
  void apply(Run& run);
  void fly(Run& run);
  void forget(Run& run);
  void forgetRemoved();

  Stage& stage_;
  Calls& calls_;
  Log& log_;
  std::vector<std::unique_ptr<Run>> runs_;           // in the order in which they were started
  std::unordered_multimap<const Object*, Run*> of_;  // the same by object, dropped ones until the next tick
};

}  // namespace engine
