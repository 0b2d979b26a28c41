// Finds a spot for each of the many things in a picture where something is to be found, from a whole scene to a chest
// in a close-up.
//
// They stand on the surfaces of the picture, hang from them or lie about in heaps, each in a size and at an angle of
// its own. What is wanted is among its like, and something else may stand half before it, but never before its middle.
// A place always looks the same.
#pragma once

#include <random>

#include "game/core/words.h"

namespace game {

// Things are side by side on a line.
struct Surface {
  Point from, to;
  double size = 90;
  Names things = {};  // drawings of what belongs there; what is wanted lies among its like
  double deep = 0;    // they lie about in an area that reaches so far below the line
  bool hangs = false;
  double cords = 0;  // as long are those that hang from something higher up
};

inline Surface shelf(Point from, Point to, double size, Names things = {}) {
  return {from, to, size, std::move(things)};
}
inline Surface hooks(Point from, Point to, double size, Names things, double cords = 0) {
  return {from, to, size, std::move(things), 0, true, cords};
}
inline Surface heap(Point from, Point to, double deep, double size, Names things = {}) {
  return {from, to, size, std::move(things), deep};
}

class Strewing {
 public:
  struct Spot {
    Point middle{512, 330};
    double size = 90, angle = 0;
    engine::Colour tint = {};
    Rect cord = {};  // that it hangs on
  };
  struct Other : Spot {  // one of those that are only there
    std::string drawing;
    bool before = false;  // it lies before what can be clicked, and covers a little of it
    bool mirrored = false;
  };

  // What can be clicked lies as a whole in one of the areas that are `seen`, and nothing lies on what is `free`.
  Strewing(const std::string& place, std::vector<Surface> surfaces, std::vector<Rect> seen, std::vector<Rect> free);

  double between(double least, double most);

  // For something that can be clicked. It lies among its like where it can. What must be of a certain size is seen
  // nearly as a whole, and with it what it carries: it needs this area around its middle, in its sizes.
  Spot take(const std::string& drawing, double size = 0, const Rect& needs = {-0.5, -0.5, 1, 1});
  void keep(const Spot& spot);           // something that can be clicked lies there already
  bool isFull() const { return full_; }  // something has found no place of its own

  // Fills what is left, with nothing that looks as if it were wanted.
  std::vector<Other> fill(const Names& clutter, const Names& wanted);

 private:
  struct Foot {
    Point at;  // or the hook
    const Surface* on;
    double size;
    bool taken = false;  // by what can be clicked
  };
  struct Taken {
    Rect area;
    double most = 0;       // which share of it may be covered; nothing of what stands still
    bool covered = false;  // by one other thing, or both ends of a key might be
  };

  Spot stand(const Foot& foot, double size);
  Spot standBehind(const Foot& foot);
  std::string choose(const Names& kinds, const Surface& on, Point at);
  bool isSeen(const Rect& other) const;    // and not hidden by what can be clicked
  bool mayCover(const Rect& other) const;  // what can be clicked, a little

  const std::vector<Surface> surfaces_;
  const std::vector<Rect> seen_;
  std::vector<Foot> feet_;
  std::vector<Taken> taken_;
  std::map<std::string, std::vector<std::pair<const Surface*, Point>>> laid_;  // where each drawing is
  std::mt19937 random_;
  bool full_ = false;
};

}  // namespace game
