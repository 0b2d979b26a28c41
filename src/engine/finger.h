// What fingers on the glass mean.
//
// One finger is a pointer. It covers more than it can point at, so it may miss a small thing by a little: as if
// whatever is smaller than a fingertip were as large as one. It may roll a little as well, and means the point where it
// came down. Two fingers enlarge the picture, where the game allows that: all of it, or what somebody answers to
// message::kEnlarged. There a finger presses only as it leaves, since another one may follow it, and moves what has
// been enlarged. While the level is paused, the picture behind the dialog keeps still.
#pragma once

#include <map>

#include "engine/engine.h"

namespace engine {

namespace message {
// A question: the name of what two fingers enlarge. It fills the frame that its parent is cut to.
inline constexpr std::string_view kEnlarged = "Platform_Enlarged";
}  // namespace message

// Where a touch at this point goes: there, or to the small thing beside it. Who hits a small one means that one.
Point aimed(const Stage& stage, Point touched, double fingertip, const Object* veil = nullptr);

class Fingers {
 public:
  explicit Fingers(Engine& engine) : engine_(engine) {}

  double tip = 87;  // how wide one is, on the field

  void down(long long finger, Point at);
  void move(long long finger, Point at);
  void up(long long finger);

 private:
  enum class Does { Nothing, Rests, Points, Pulls };  // the first one

  bool mayEnlarge() const { return engine_.display.zoomAllowed && engine_.stage.live(picture()); }
  void press();
  Object& picture() const;
  void enlarge(Point from, Point to, double larger);

  Engine& engine_;
  std::map<long long, Point> down_;
  long long first_ = 0;
  Does does_ = Does::Nothing;
  bool pressed_ = false;
  Point meant_, missed_;  // where the first one came down, as it was meant, and how far beside that
};

}  // namespace engine
