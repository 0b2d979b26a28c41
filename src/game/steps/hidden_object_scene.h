// A hidden-object scene made of one row: what is to be found in it, what keeps some of that from being found,
// and what the player gets in the end. A scene with something of its own is a class on top of this one.
//
// What can be done at a moment follows from what has been done already, and from nothing else: the scene asks
// for it after every find and as it opens. So it comes back from a saved game as it was left.
//
// The names follow from the scene and the thing: "spr_newsstand_aaa" is found for the task
// "tsk_newsstand_aaa", and the prize is "spr_newsstand_win".
#pragma once

#include <set>

#include "game/core/module.h"
#include "game/services/notes.h"
#include "game/steps/objects/strewing.h"

namespace game {

struct HiddenThing {
  std::string name;     // "aaa"
  std::string drawing;  // what it looks like: "watch"
  int count = 1;        // several are "spr_newsstand_hhh_mull_1" and so on
  Names after = {};     // things to be found and reveals to be done before it can be taken
};

// Where nobody looks for a thing: a crown on a teddy bear, a compass as the face of a clock, a pencil as a bar of wood.
struct OddPlace {
  std::string thing;    // its drawing
  std::string on;       // that of what carries it; else it is a part of the place's own picture
  Strewing::Spot spot;  // from the middle of what carries it, in sizes of that
};

// "aaa" for the first thing of a scene, "bbb" for the next one.
inline std::string nthThing(std::size_t number) { return std::string(3, static_cast<char>('a' + number)); }

// Something that has to be done in the scene. The player clicks its zone, or drags its part there, and an
// animation plays. One that is named after a thing frees that thing, which nobody sees before.
struct Reveal {
  std::string name;
  std::string animation = "", sequence = "";
  std::string sound = "";
  std::string part = "";              // what the part looks like; without one it is a click
  std::string cover = "";             // what the thing hides behind, or in
  std::string opened = "";            // what the cover looks like then; without this it is gone
  Names after = {};                   // as that of a thing
  std::string lies = "";              // the other reveal whose place it shares; by itself it lies where its thing does
  std::string partLies = "";          // the reveal that the part comes out of
  std::string zone = "", piece = "";  // the names of zone and part, where they are not the usual ones
  std::string around = "";            // what the zone is a part of, where the part may be put down anywhere on that
  std::string missed = "";            // the sound of a part put down elsewhere, where it has one of its own
  bool byItself = false;              // nobody has to do anything for it but what it waits for
  bool meanwhile = false;             // such a one that nobody has to wait for either
  std::function<void(Action end)> moves = {};  // in the place of the sequence; it must call its end

  // What a click on the place of a part does while the part is not there.
  struct Idle {
    std::string sequence, sound, caption;
  };
  std::optional<Idle> idle = {};
};

struct HiddenObjectRows {
  std::string name;                 // "newsstand" for "ho_newsstand"
  std::string room;                 // the one that it belongs to: "square"
  std::string backdrop = "street";  // as that of a room
  std::string reward;               // "newspaper"
  std::string ambience;
  std::vector<HiddenThing> things;
  std::vector<OddPlace> odd;
  Names clutter;  // drawings of what is only there, on surfaces that have none of their own
  std::vector<Surface> surfaces{heap({-171, 250}, {1195, 250}, 370, 92)};
  std::vector<Rect> free = {};  // where something stands that nothing may cover
  std::vector<Reveal> reveals = {};
  std::vector<Note> notes = {};
  bool disguised = false;                                 // what is to be found looks like all the rest
  bool pictures = false;                                  // the player looks for pictures, not for words
  std::size_t atOnce = 99;                                // of the pictures; the next one comes when one is found
  bool rewardOpens = false;                               // into a scene of its own, and is clicked instead of dragged
  Names lessons = {};                                     // of the tutorial, once the scene is open
  std::string numbered = "_mull_";                        // before the number of one of several things
  engine::Colour wall{0.88, 0.88, 0.88}, light{1, 1, 1};  // tints of the place, and of all that lies there
};

class HiddenObjectScene : public Module {
 public:
  HiddenObjectScene(Game& game, HiddenObjectRows rows);

  void MakeObjects() override;
  void Init() override;
  void PreOpen() override;
  void Open() override;
  void PreClose() override;
  void ItemFound(const std::string& taskOrItem) override;

  const HiddenObjectRows rows;

 protected:
  // The scene as the player has left it, at each visit and after all that is done there.
  virtual void refresh();

  bool isFree(const std::string& reveal) const;         // it has been done
  bool isDone(const std::string& thingOrReveal) const;  // of a thing: it has been found
  bool areDone(const Names& names) const;
  // What a hint may show while this thing is wanted: groups of objects, the first that takes input as a whole.
  virtual std::vector<Names> hintsFor(const HiddenThing& thing) const;
  virtual void find(const HiddenThing& thing, const std::string& object);
  void taken(const HiddenThing& thing, const std::string& object);  // without anything to be seen
  void unmark(const Reveal& row);
  void goOn();  // after something has been done: with what follows by itself

  // A scene with an area of its own in the panel shows there what to look for, as a shadow that goes with the find.
  std::string contourOf(const std::string& thing) const;
  virtual void settleContour(const std::string& thing);  // of a thing that has been found on an earlier visit
  // What has to be freed first is marked by the colour that it has in a list.
  Object& sketchContour(const std::string& thing, const std::string& parent, double size);

 private:
  const HiddenThing* thingNamed(const std::string& name) const;
  const Reveal* revealOf(const HiddenThing& thing) const;
  bool canBeTaken(const HiddenThing& thing) const;
  void showPanel();
  void bind(const Reveal& row);
  void settle(const Reveal& row);
  void uncover(const Reveal& row);

  bool firstVisit_ = false;
  std::set<std::string> coming_;  // reveals that have begun
};

// The objects of a thing; and of one that is kept from being found, with what frees it.
Names objectsOf(const HiddenObjectRows& scene, const HiddenThing& thing);
std::string thingOf(const HiddenObjectRows& scene, const Reveal& reveal);
std::string zoneOf(const HiddenObjectRows& scene, const Reveal& reveal);
std::string partOf(const HiddenObjectRows& scene, const Reveal& reveal);

}  // namespace game
