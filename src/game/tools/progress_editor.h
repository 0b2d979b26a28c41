// Moves the story by hand, forwards and back. Whatever lets a developer do so stands on this.
//
// Forwards, steps happen here and now, as they would come back from a saved game: nothing is played. Back, the level
// begins again, so that no room keeps anything of what has been taken back.
#pragma once

#include "game/core/words.h"

namespace game {

class Aids;
class Game;

class ProgressEditor {
 public:
  // `done` are the steps in the order in which they have been done, whatever level was played meanwhile.
  ProgressEditor(Game& game, Names& done, Aids& aids);

  void execute(const Names& steps);       // those of them that are still to be done
  void prepare(const std::string& step);  // so that it can be done: all before it is
  void executeNext();                     // the first that is still to be done, lessons apart
  void standBefore(const std::string& step);
  void standAfter(const std::string& step);  // forwards or back
  void takeBackLast();
  void bringToThisPlace();   // until something can be done where the player is
  void takeBackThisPlace();  // to before the first thing that has been done there

  // Puts an item into the bar: it is picked up now, or the story goes back to before it was used up. False if it does.
  bool bring(const std::string& item);
  Names items() const;

  // All steps, in the order in which a player meets them. The secret room tells nothing: what is won there begins anew.
  const Names& story() const;
  bool isDone(const std::string& step) const;
  std::string next() const;  // nothing when all is done
  Names here() const;        // those that are done where the player is

 private:
  bool isOpen(const std::string& step) const;  // still to be done in this level
  void happen(const std::string& step);
  void stopPlaying(const std::string& step);         // what it wins, if that is open
  Names atOneStroke(const std::string& step) const;  // whoever plays does these together, gifts among them
  Names until(const std::string& step) const;        // from the first one, and with it
  bool isHere(const std::string& step) const;
  std::string firstHere(bool done) const;

  Game& game_;
  Names& done_;
  Aids& aids_;
};

}  // namespace game
