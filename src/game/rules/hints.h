// Where each step of the story takes place: the one description that hints, dropped items, the
// closing of finished zones and the map all read.
#pragma once

#include "game/core/words.h"

namespace game {

class Game;

struct HintRecord {
  std::string type;               // "get", "use", "click" or "win"; empty for collected pieces
  std::string room;               // the room that it lies in, or "inv_complex_inv" for an item scene
  std::optional<std::string> zz;  // the place inside the room; "" for a piece in the room itself
  std::string zz_gate;            // what leads to that place
  std::string use_place;          // what is clicked, or dropped on
  std::string get_obj;            // what is picked up
  std::string inv_obj;            // what is used
  Action customhint;              // shows the hint in place of the usual effect
};

inline const std::string kItemScenes = "inv_complex_inv";

class Hints {
 public:
  explicit Hints(Game& game) : game_(game) {}

  std::map<std::string, HintRecord> hint;  // by event

  // What has to be clicked before the way to a step can be seen, if anything. The first that answers is shown.
  std::vector<std::function<std::string(const HintRecord&)>> detours;

  const HintRecord* find(const std::string& event) const;

  // Whether all that is to be done in the place of this event is done. The steps of a place are those
  // whose records name it; a note that may be read again keeps it open.
  bool ZzCompleteCheck(const std::string& event);
  // The same for a place, and only for steps of one type, or for all of other types.
  bool ZzCompleteCheck(const std::string& place, const std::string& type, bool others = false) const;

 private:
  Game& game_;
  std::map<std::string, Names> steps_;  // of each place; emptied once it has been found complete
};

}  // namespace game
