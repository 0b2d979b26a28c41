// How things look while nobody has painted them: one row for each kind of thing.
//
// Paper is to be read, wood is to be pressed, and brass marks what answers. What has a drawing stands in the picture
// by itself, with neither frame nor name; people, exits and items in the bar keep theirs.
//
// The game says what a thing is (Object::look), what it is a picture of (Object::drawing) and what is written on it
// (Object::label); the row says how such things are drawn. Colours and marks follow from the drawing's name, so that
// every place has a light of its own, and an item is known again in the inventory.
#pragma once

#include "window/canvas.h"

namespace window {

struct Drawn;

struct Look {
  std::string_view name;
  void (*draw)(Canvas&, const Drawn&);  // none: just the fill
  Colour fill, ink;
  double opacity;  // of the fill
  double border, corner;

  enum class Says { Nothing, Undrawn, Label };  // its name: never, if there is no drawing of it, always
  enum class Where { Middle, Below, Corner };
  Says says = Says::Nothing;
  Where where = Where::Middle;
  double textSize = 0;
  Colour text = {};

  double detail = 1;   // of what is soft anyway, fewer points will do
  double drawing = 0;  // how much of the height a drawing of the thing takes, if there is one; 1 fills it all

  enum Habit : unsigned {
    Shy = 1,      // nothing is to be seen of what has neither a drawing nor a label: shadows, covers, traces
    Bundled = 2,  // what has no drawing is a bundle
    Lies = 4,     // its shade falls on what is behind it
    Fills = 8,    // it is drawn as far as its sequence has come
    Lives = 16,   // it moves all the time; of others a line tells how long what has just been done goes on
  };
  unsigned habits = 0;
  bool has(Habit habit) const { return habits & habit; }
};

const Look& lookOf(const engine::Object& object, bool isDrawn = false);
std::vector<std::string> looks();  // all that an object can have, with those of places
std::string labelOf(const engine::Object& object, const Look& look);
Rect labelArea(const Look& look, Point size, double seen);  // of a field that is so wide

// What is drawn may reach this far beyond the thing's size.
inline constexpr double kMargin = 8;

// `share` is how far its sequence has come.
Surface sketch(const Look& look, Point size, const std::string& subject, double share, double zoom);

}  // namespace window
