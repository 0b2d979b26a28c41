// What a dropped item does. The hint records say where each item is needed, so no room tests drops.
//
// Whoever brings the right thing to the right place has understood, however roughly they aim, and whoever comes near
// gets a clue: what else fits there, or what has to happen first. Only what makes no sense at all is refused.
#pragma once

#include "game/core/words.h"

namespace game {

class Game;
struct HintRecord;

// What is said when one of these items is tried on something that needs another one, or on another item in the bar.
struct NearMiss {
  std::string place;
  Names items;
  std::string caption = "";  // else each try has its own: bbt_inv_rasp_on_gfx_net_sharpening_net_zone

  std::string captionFor(const std::string& item) const;
};

class Drops {
 public:
  explicit Drops(Game& game) : game_(game) {}

  bool UseItemLock = false;  // while one room gives way to another

  void nearMisses(const std::vector<NearMiss>& tries);

  void UseItem(const std::string& item);
  void SoundWrong();  // of whatever is put down where it does nothing

  // Whether the item was dropped on a place that takes it now: one of a zone only inside a zone, one
  // of the room only while no zone covers it.
  bool ApplyCheck(const std::string& item, const std::string& place, bool inZone) const;

 private:
  using Uses = std::vector<std::pair<std::string, const HintRecord*>>;  // by event
  // The very place, or anywhere on the thing that it is a part of, or on what that stands on or in.
  enum class Aim { Spot, Thing, Whole };

  bool covered() const;  // something to read or to solve lies over the scene, so every drop is wrong
  // What it was put down on, if that is the bar, a button or a window; nothing for the scene.
  const Object* besideTheScene(const std::string& item) const;
  bool lands(const std::string& item, const std::string& spot, Aim aim) const;
  Uses usesOf(const std::string& item) const;  // all that are still to come

  // Asks those below, one after the other. Each acts or speaks if it knows the item there, and then no other is asked.
  // So the spot itself comes before all that lies around it, and a use before any sentence.
  bool isAnswered(const std::string& item);
  bool use(const std::string& item, Aim aim);            // it is needed there, or in what that leads to
  bool react(const std::string& item, Aim aim);          // a near miss, which has a sentence of its own
  bool belongsBeside(const std::string& item, Aim aim);  // it is needed in this place, but for something else
  bool comesEarly(const std::string& item, Aim aim);     // it is needed there, but not yet
  // A near miss in the close-up that it is tried on.
  bool reactInside(const std::string& item, const std::function<bool(const std::string& gate)>& isTriedOn);
  bool answers(const std::string& place) const;  // a near miss there
  void refuse();
  bool open(const HintRecord& use);  // what lies between the player and the place of that use, unless they are there

  struct Reaction {
    std::string place;
    std::string caption;
  };

  Game& game_;
  std::map<std::string, std::vector<Reaction>> reactions_;  // by item
};

}  // namespace game
