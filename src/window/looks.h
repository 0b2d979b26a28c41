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
  bool shy = false;    // nothing is to be seen of what has neither a drawing nor a label: shadows, covers, traces
};

const Look& lookOf(const engine::Object& object);
const Look& creature();  // a character who is no human, and has a drawing

std::string labelOf(const engine::Object& object, const Look& look);

// What it is a picture of: what it says itself, or what its name says. Never its label, so any text can be reworded.
std::string subjectOf(const engine::Object& object);
Rect labelArea(const Look& look, Point size, double seen);  // of a field that is so wide

// What is drawn may reach this far beyond the thing's size.
inline constexpr double kMargin = 8;

// `share` is how far a dial has gone.
Surface sketch(const Look& look, Point size, const std::string& subject, double share, double zoom);

}  // namespace window
