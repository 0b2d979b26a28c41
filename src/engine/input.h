// The pointer and the keys: who is told what when they move.
//
// Real and injected events take the same road, and are handled inside the call that brings them. One
// object gets the press, the topmost under the pointer, and swallows it even without a handler.
//
// Dragging. A press on a draggable object picks it up; releasing it drops it. A click without a move
// leaves it on the pointer, and a later press drops it, so nobody has to hold a button down. By
// default the object itself follows the pointer, in whatever parent it has, and returns to where it
// was after the drop. Its drag-start handler may have another object carried in its place; that one
// stays on the pointer until it is put down, so a drop that is refused can be tried again.
//
// Nothing stays on the pointer when something else begins: whoever begins it sends home what is held.
#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/bus.h"
#include "engine/calls.h"
#include "engine/stage.h"

namespace engine {

class Input {
 public:
  // Two presses nearer to each other than that mean the same place.
  Input(Stage& stage, Calls& calls, Bus& bus, double near) : stage_(stage), calls_(calls), bus_(bus), near_(near) {}

  void move(Point onField);
  void press(Point onField) { press(onField, now_); }  // a touch comes without a move before it: enter precedes press
  void release(Point onField);

  // What the last press or drop has done isn't meant twice: until it is so many seconds old, another press in the same
  // place does nothing. It is the second half of a double click, or comes from somebody impatient.
  void restHere(double seconds = 0.5);
  static constexpr double kDouble = 0.35;  // where the next thing to be clicked may lie beside it

  // Whoever can answer a press only later puts it off, and makes it then. Whatever else has been pressed in the same
  // place until then came from somebody impatient, too.
  double putOff();
  void press(Point onField, double when);
  std::string veil;  // a group over everything that does so: a finger aims at what lies below it

  // Every key goes to the bus; text and Enter go to the text field that was pressed last.
  void key(int code);
  void type(std::string_view text);
  void focus(std::string_view field) { focus_ = field; }  // as if it had been pressed
  const Object* focused() const;                          // the text field that takes the keys

  Point pointer() const { return pointer_; }
  const std::string& pressed() const { return pressed_; }  // what took the press, until the button is let go
  const std::string& dragged() const { return dragged_; }  // what the drag handlers are called for

  void drag(std::string_view object);  // as if it had been pressed; comes to the pointer if it isn't there

  // For drag-start handlers: what hangs on the pointer instead of the dragged object, so far beside it; and how the
  // dragged thing gets home, when that takes more than putting it back where it was.
  void carry(std::string_view object, Point beside = {});
  void homeBy(Action way) { way_ = std::move(way); }

  void putDown(std::string_view object);  // the drag or the carry is over, and it stays where it is
  bool sendHome();                        // as if what is held had never been touched; false when nothing is

  // Whoever reaches for a button with something in hand means the button. Only the game knows what is one.
  std::function<bool(const Object&)> isButton = [](const Object&) { return false; };

  // Whether something dropped now would land on the target: it lies in the picture, and the pointer or the
  // object's own centre is over it.
  bool droppedOn(std::string_view object, std::string_view target) const;

  void tick(double seconds);
  // Things may have moved, vanished or lost their input under a pointer at rest.
  void refresh();
  void clear();

 private:
  struct Press {
    Point at;
    double when = 0, rests = 0;
  };

  void press();
  void tell(std::string_view object, Handler Properties::*handler);
  const std::string& held() const { return carried_.empty() ? dragged_ : carried_; }
  std::string under() const;
  void leave();
  void follow();
  void drop();
  void letGo();
  bool overButton() const;

  Stage& stage_;
  Calls& calls_;
  Bus& bus_;
  const double near_;
  double now_ = 0;
  Point pointer_{512, 384};
  std::string hovered_, pressed_, focus_;
  Handler leaves_;  // that of the hovered object, which may have gone by then
  std::string dragged_, carried_;
  Press last_, before_;
  bool moved_ = false;  // since the press, far enough to be no click
  Point grip_;          // the pointer against what is held, on the field

  // How the dragged object was before.
  Pose home_;
  double homeDepth_ = 0;
  bool homeInput_ = false;
  std::string homeIn_;
  Action way_;
};

}  // namespace engine
