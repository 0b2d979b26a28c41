// A hidden-object scene made of one row: what is to be found in it, and what the player gets for that.
// A scene with something of its own is a class on top of this one.
//
// The names follow from the scene and the thing: "spr_newsstand_aaa" is found for the task
// "tsk_newsstand_aaa", and the prize is "spr_newsstand_win".
#pragma once

#include "game/core/module.h"
#include "game/services/notes.h"

namespace game {

struct HiddenThing {
  std::string name;     // "aaa"
  std::string drawing;  // what it looks like: "watch"
  int count = 1;        // several are "spr_newsstand_hhh_mull_1" and so on
};

// Keeps a thing from being found: the player clicks its zone, or drags its part there, and an animation frees
// the thing.
struct Reveal {
  std::string thing;
  std::string animation, sequence;
  std::string sound;
  std::string part = "";  // what the part looks like; without one it is a click
};

struct HiddenObjectRows {
  std::string name;    // "newsstand" for "ho_newsstand"
  std::string room;    // the one that it belongs to: "square"
  std::string backdrop = "street";  // as that of a room
  std::string reward;  // "newspaper"
  std::string ambience;
  std::vector<HiddenThing> things;
  Names clutter;  // drawings of what is only there
  std::vector<Reveal> reveals = {};
  std::vector<Note> notes = {};
  bool pictures = false;            // the player looks for pictures, not for words
  std::string numbered = "_mull_";  // before the number of one of several things
};

class HiddenObjectScene : public Module {
 public:
  HiddenObjectScene(Game& game, HiddenObjectRows rows);

  void Sketch() override;
  void Init() override;
  void PreOpen() override;
  void PreClose() override;

 protected:
  // The scene as the player has left it; at each visit, before it can be seen.
  virtual void restore();

  const HiddenObjectRows rows;

 private:
  void showPanel();
  void find(const HiddenThing& thing, const std::string& object);
  void bind(const Reveal& row);
  void unmark(const Reveal& row);
  void settle(const Reveal& row);
};

// The objects of a thing; and of one that is kept from being found, with what frees it.
Names objectsOf(const HiddenObjectRows& scene, const HiddenThing& thing);
std::string thingOf(const HiddenObjectRows& scene, const Reveal& reveal);
std::string zoneOf(const HiddenObjectRows& scene, const Reveal& reveal);
std::string partOf(const HiddenObjectRows& scene, const Reveal& reveal);

}  // namespace game
