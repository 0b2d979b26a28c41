// The player that plays by itself, with the same pointer as a person.
//
// It makes one decision at a time and never waits: whoever runs it calls turn() when the game stands still, be it a
// timer in a window (see AutoRun) or a test with a clock of its own. Which step of the story comes next is a matter of
// choice. How to get there, what has to be cleared away first, and what stands in the way when nothing helps, it finds
// out by itself.
#pragma once

#include "engine/hand.h"
#include "game/core/record.h"

namespace game {

class Game;
struct HintRecord;

class AutoPlayer {
 public:
  // Asked at every turn, with the step that the player is on the way to, if any. No step ends the play.
  using Choice = std::function<std::string(const std::string& onTheWayTo)>;

  explicit AutoPlayer(Game& game) : AutoPlayer(game, [this](const std::string&) { return nextOfStory(); }) {}
  AutoPlayer(Game& game, Choice choice);

  bool asksForHints = false;  // at each new place and step; a hint that shows something else is an error in the log
  int looksAtMap = 0;         // so many times from now on, and travels by it where that leads to the step
  // In the place of a step that comes now: something else to press first, or "" for a turn that is left out.
  std::function<std::optional<std::string>(const std::string& step)> detour;

  // After so many presses on one thing, or after so many turns, the story must have moved.
  int mostPresses = 10, mostTurns = 40;
  int pressesBeforeFake = 0;  // then it does what a press does, though nobody could press there; 0: it never does

  engine::Hand& hand() { return hand_; }

  // One press, or one item picked up or put down. False when there is nothing more to do, or when it gets nowhere.
  bool turn();
  const std::string& problem() const { return problem_; }  // where, at what and why it gave up
  const std::string& trouble() const { return trouble_; }  // the last thing that went wrong since the story moved

  // The steps that a player could do now, wherever they are.
  Names possible() const;
  std::string nextOfStory() const;

 private:
  struct Deed {
    std::string item, target;  // without an item the target is pressed
    bool operator==(const Deed&) const = default;
  };
  struct Way {
    std::string from, gate;
  };
  using Ways = std::map<std::string, Way>;

  Ways lookAround(bool throughShutGates = false) const;
  Names gatesTo(const std::string& room, const Ways& ways) const;
  std::string shutWay(const std::string& room) const;
  std::string shut(const std::string& gate) const;

  bool isDone(const std::string& step) const;
  std::string huntOver(const std::string& step) const;
  bool nearPuzzle() const;
  bool besidePuzzle(const std::string& step) const;     // another one is near, and covers the rest
  std::string obstacle(const std::string& step) const;  // nothing, when it can be done now
  std::string inTheWay() const;

  std::string wayTo(const std::string& step) const;  // the next thing to press; nothing when the player is there
  std::string enter(const std::string& place, const HintRecord* record) const;
  std::optional<Deed> deed(const std::string& step) const;  // nothing for what has to be solved
  std::string uncovers(const std::string& item) const;

  bool perform(const Deed& deed);
  bool press(const std::string& target);
  bool solve();
  bool compareHint(const Deed& deed);
  std::optional<Deed> askForHint();
  bool useMap();
  bool tried(const std::string& target, const std::string& problem);
  std::string complaint(const std::string& problem) const;

  Game& game_;
  engine::Hand hand_;
  const Choice choice_;

  Ways ways_;                  // from the room on screen
  std::string step_;           // that it is on the way to, until it has
  bool acted_ = false;         // there
  std::string pressed_;        // last, or where the item goes that it holds
  std::optional<Deed> shown_;  // by a hint, and to be done next
  std::string asked_;          // where and for what it has asked for a hint

  struct Story {
    int done = 0;
    ProgressEntry entry;
    bool operator==(const Story&) const = default;
  };
  Story before_;
  int presses_ = 0, turns_ = 0;
  std::string trouble_, problem_;
};

}  // namespace game
