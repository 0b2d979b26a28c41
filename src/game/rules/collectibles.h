// Things that are collected for their own sake: puzzle pieces, cards, and things that change their shape.
//
// They lie in rooms and zones. One that has been taken stays taken, whatever the player begins anew, and a zone isn't
// finished as long as a piece or a card lies in it. Only the collector's edition has them; in all others they count as
// taken.
#pragma once

#include "game/core/record.h"

namespace game {

class Game;

// One of them. The level says where they lie (see CollectibleRows).
struct Collectible {
  std::string kind;        // "puzzle", "card", "miniature" or "morphtrash"
  int number;              // from 1
  std::string room, zone;  // "rm_square" and "zz_statue"; without a zone it lies in the room itself

  std::string name() const { return kind + std::to_string(number); }  // as requirements know it
  std::string object() const;
  std::string place() const { return zone.empty() ? room : zone; }
};

// Of something that changes its shape.
inline std::string usualShape(const std::string& object) { return object + "_a"; }
inline std::string otherShape(const std::string& object) { return object + "_b"; }

class Collectibles {
 public:
  explicit Collectibles(Game& game) : game_(game) {}

  // For the level's load, once its places are there. Answers what is still to be taken.
  std::vector<Collectible> Lay();

  std::vector<Collectible> all() const;  // in the places that this level has
  std::vector<Collectible> left() const;

  void Get(const Collectible& thing);
  int Newest(const std::string& kind);  // the number of the last one found; 0 once it has been asked for
  bool leftIn(const std::string& room) const;

 private:
  bool isTaken(const Collectible& thing) const;
  std::vector<bool>& taken(const std::string& kind) const;

  Game& game_;
  std::map<std::string, int> newest_;
};

}  // namespace game
