// One named thing on the stage, with everything that can be said about it.
//
// All of it is plain data: whoever holds an object reads and writes its fields, and the tree,
// the pointer and the window look at them when they need them.
#pragma once

#include <algorithm>
#include <array>
#include <concepts>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

namespace engine {

enum class Kind { Group, Sprite, Text, TextField, Video, Animation, Particles, Timer, Grid };

struct Point {
  double x = 0, y = 0;
  friend bool operator==(const Point&, const Point&) = default;
};

struct Rect {
  double left = 0, top = 0, width = 0, height = 0;
  bool contains(Point p) const { return p.x >= left && p.x < left + width && p.y >= top && p.y < top + height; }
  friend bool operator==(const Rect&, const Rect&) = default;
};

inline Rect around(Point middle, Point size) { return {middle.x - size.x / 2, middle.y - size.y / 2, size.x, size.y}; }

// What lies in both; without width or height where they don't meet.
inline Rect common(const Rect& one, const Rect& other) {
  const double left = std::max(one.left, other.left), top = std::max(one.top, other.top);
  return {left, top, std::max(std::min(one.left + one.width, other.left + other.width) - left, 0.0),
          std::max(std::min(one.top + one.height, other.top + other.height) - top, 0.0)};
}

struct Colour {
  double r = 1, g = 1, b = 1;
  friend bool operator==(const Colour&, const Colour&) = default;
};

// What a pointer handler is told: the object it was called for and where the pointer is on the field.
struct PointerEvent {
  std::string object;
  Point at;
};

// A pointer handler is a value: it can be kept, wrapped, put back and called by code. An empty one
// does nothing, and one that replaces itself while it runs still runs to its end.
class Handler {
 public:
  Handler() = default;
  template <class Action>
  requires(!std::same_as<std::remove_cvref_t<Action>, Handler>) Handler(Action action) {
    std::function<void(const PointerEvent&)> told;
    if constexpr (std::invocable<Action&, const PointerEvent&>) told = std::move(action);
    else if (std::function<void()> plain = std::move(action))
      told = [plain = std::move(plain)](const PointerEvent&) { plain(); };
    if (told) action_ = std::make_shared<std::function<void(const PointerEvent&)>>(std::move(told));
  }

  explicit operator bool() const { return action_ != nullptr; }
  void operator()(const PointerEvent& event = {}) const {
    if (const auto running = action_) (*running)(event);
  }

 private:
  std::shared_ptr<std::function<void(const PointerEvent&)>> action_;
};

struct TextStyle {
  enum class Align { Left, Centre, Right };
  std::string font;
  double size = 20;
  Colour colour;
  double outline = 0;
  Colour outlineColour{0, 0, 0};
  Align align = Align::Centre;
  double widest = 0;  // lines break at this width; 0 never breaks
};

// How long a sequence or a video runs, and in how many frames.
struct Clip {
  double seconds = 1;
  int frames = 25;
  std::vector<double> sentences{0};  // of a film: when each of those that tell it begins
};

// Standing at this frame means standing at the last one.
inline constexpr double kLastFrame = 999;

// Where something is, and how it stands there.
struct Pose {
  double x = 0, y = 0;  // in the parent's space
  double scaleX = 1, scaleY = 1;
  double angle = 0;  // radians, counter-clockwise on the screen
  double opacity = 1;
};

// What somebody does in a film, see film.h.
struct Act {
  double at = 0;     // 2.5 is the middle of the second sentence
  Pose pose;         // as it stands then
  double every = 0;  // until then it goes somewhere and back again, each time in so many seconds
  Pose there = {};
};

struct Properties : Pose {
  // Three flags of the object's own; what its ancestors say comes on top (see Stage).
  bool visible = true;
  bool input = false;
  bool active = true;

  double depth = 0;  // larger is in front
  Colour tint;

  std::string picture;           // path below assets/, without ending
  std::string look;              // how it is sketched while there is no picture, see window/looks
  std::string drawing;           // what the sketch is a drawing of, below assets/things; its own name, when empty
  std::string label;             // what is written on it
  double width = 0, height = 0;  // 0: the picture's own
  Point pictureOffset;           // the picture's centre against the position
  bool glow = false;             // adds its light instead of covering
  std::string mask;              // drawn only where this object is
  bool flattened = false;        // the subtree fades as one picture
  bool fillsField = false;       // nothing is seen behind the subtree, which fades and moves as one picture

  std::optional<Rect> inputArea;  // takes the place of the picture as the area that can be pressed
  std::optional<Rect> clip;       // nothing below this object is drawn or pressed outside of it

  std::string text;  // an id of the string tables, or the text itself when literal
  bool literal = false;
  std::array<std::string, 5> parameters;  // put into the text as they are
  std::size_t longest = 0;                // what is typed into a field, in letters; 0: no limit
  bool marked = false;                    // of a field: the next letter takes the place of all
  TextStyle style;

  std::map<std::string, Clip> clips;  // what can be played: sequences by name, a video under ""
  std::string sequence;
  double frame = 0;
  bool playing = false;   // set and cleared by Motion
  bool scenery = false;   // moves on and on by itself, and nobody waits for it
  std::string tag;        // the part of an animation that this object rides on
  double seconds = 0;     // of a stopwatch: what it shows
  std::vector<Act> acts;  // in a film, in the order in which they come

  std::vector<Point> corners;  // of a grid: 4 x 4 points, row by row; a sprite is cut out along them

  bool draggable = false;
  Handler onPress, onRelease, onEnter, onLeave;
  Handler onDragStart, onDragMove, onDrop;  // of the thing that is dragged
  Handler onDragEnter, onDragLeave;         // of what lies under it
  Handler onSubmit;                         // Enter in a text field

  // Lies over an area of its parent's space, and is as large.
  void fill(const Rect& area) {
    x = area.left + area.width / 2;
    y = area.top + area.height / 2;
    width = area.width;
    height = area.height;
  }
};

struct Object : Properties {
  Object(Kind kind, std::string name) : kind(kind), name(std::move(name)) {}

  const Kind kind;
  const std::string name;

  // Kept by Stage; everyone else only reads them.
  Object* parent = nullptr;
  std::vector<Object*> children;
  unsigned long attached = 0;  // rises with every attach: of equal depths, the later is in front
  bool removed = false;        // gone from the stage, though a running handler may still hold it

  // All that can be said about another object, without its name and its place in the tree.
  void copy(const Properties& other) { static_cast<Properties&>(*this) = other; }
};

}  // namespace engine
