// Finds a spot for each of the many things in a picture where something is to be found, from a whole scene to a chest
// in a close-up.
//
// They stand on the surfaces of the picture, hang from them or lie about in heaps, each in a size and at an angle of
// its own. Nothing that can be clicked covers another. A place always looks the same.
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
};

inline Surface shelf(Point from, Point to, double size, Names things = {}) {
  return {from, to, size, std::move(things)};
}
inline Surface hooks(Point from, Point to, double size, Names things) {
  return {from, to, size, std::move(things), 0, true};
}
inline Surface heap(Point from, Point to, double deep, double size, Names things = {}) {
  return {from, to, size, std::move(things), deep};
}

class Strewing {
 public:
  struct Spot {
    Point middle{512, 330};
    double size = 90, angle = 0;
  };
  struct Other : Spot {  // one of those that are only there
    std::string drawing;
    bool before = false;  // it lies before what can be clicked, and covers a little of it
    bool mirrored = false;
    engine::Colour tint;
  };

  // What can be clicked lies as a whole in one of the areas that are `seen`, and nothing lies on what is `free`.
  Strewing(const std::string& place, std::vector<Surface> surfaces, std::vector<Rect> seen, std::vector<Rect> free);

  double between(double least, double most);

  // For something that can be clicked, of this size if it must be. It lies among its like where it can.
  Spot take(const std::string& drawing, double size = 0);
  bool isFull() const { return full_; }  // something has found no place of its own

  // Fills what is left, with nothing that looks as if it were wanted.
  std::vector<Other> fill(const Names& clutter, const Names& wanted);

 private:
  struct Foot {
    Point at;  // or the hook
    const Surface* on;
    double size;
  };

  Spot stand(const Foot& foot, double size);

  const std::vector<Surface> surfaces_;
  const std::vector<Rect> seen_;
  std::vector<Foot> feet_;   // still free
  std::vector<Rect> taken_;  // by what stands still, and then by what can be clicked
  const std::size_t free_;   // so many of them are kept free
  std::mt19937 random_;
  bool full_ = false;
};

}  // namespace game
