// Makes everything that a row of the story means: its hint record and its handlers, which both play it
// and bring it back from a saved game, and the closing of a place that is finished.
//
// A step that is played raises an event at each of its moments:
//
//   use_wrench_inv  the item leaves the bar, if this was its last use; what is picked up comes there in the end
//   use_wrench_beg  `begin` and `shows`; then it is told and played
//   use_wrench_end  it is done: `end` and `logic`; then its place closes if that was all, and `then` follows
//
// A plain pick-up happens all at once, with the event "get_wrench". So does any step that a saved game brings back.
#pragma once

#include <deque>
#include <set>

#include "game/steps/place.h"

namespace game {

// What a row takes from where it stands.
struct StepPlace {
  std::string room;               // "rm_square", or "inv_complex_inv" for an item scene
  std::optional<std::string> zz;  // "zz_statue", "mg_rivod", "inv_complex_rope"; none in the room itself
  std::string gate;               // what leads to it
  std::string at;                 // the place that `begin` and `end` wait for, or instant
  std::string name() const;       // "statue"
};

class Steps {
 public:
  explicit Steps(Game& game) : game_(game) {}

  // All rows of a level are told before anything is drawn, since they speak of each other.
  void Define(const StepPlace& place, Step step);
  void Define(const std::string& room, Consequence consequence);
  void Init();  // once everything is there that they speak of

  std::string thing(const std::string& event) const;  // what a step is done to

  // Performs a step as a click or a drop would, with the dropped item.
  void perform(const std::string& event, const std::string& item = "");

  struct Row {
    StepPlace place;
    Step step;
  };
  const std::map<std::string, Row>& rows() const { return rows_; }
  const Row* find(const std::string& event) const;  // none for what needs no row, such as a first visit

  struct Bound {
    std::string room;
    Consequence consequence;
  };
  const std::deque<Bound>& consequences() const { return consequences_; }

 private:
  void init(const StepPlace& place, const Step& step);
  void init(const Bound& bound);
  void bind(const Step& step);  // to what is clicked, where the scene file has bound nothing

  // The four handlers of a step. They run live and on every load, so they never play anything.
  void inventory(const StepPlace& place, const Step& step);
  void begin(const StepPlace& place, const Step& step);
  void end(const StepPlace& place, const Step& step);
  void logic(const StepPlace& place, const Step& step);

  void take(const StepPlace& place, const Step& step);  // without anything that is played
  void act(const StepPlace& place, const Step& step, const std::string& item = "");
  void awaitClicks(const Step& step);
  void play(const StepPlace& place, const Step& step, std::size_t part, Action end);  // from this part on
  void start(const StepPlace& place, const Step::Play& part, const Action& next);
  void bringToLight(const Step& step);  // with its last part
  void uncover(const Step& step);       // what lay in a thing, or behind it, is seen as soon as that has changed
  void setDone(const StepPlace& place, const Step& step);
  void finish(const StepPlace& place, const Step& step);
  bool stays(const StepPlace& place, const Step& step) const;  // for a moment, so that one sees what has come of it
  void touch(const Step& step);

  bool complete(const StepPlace& place, const Step& step) const;
  void closeWayIn(const StepPlace& place, const Step& step);  // once the place is complete
  void leave(const StepPlace& place);                         // unless the player is somewhere else already
  bool hasHappened(const Step& step) const;

  Game& game_;
  std::map<std::string, Row> rows_;
  Names told_;  // the same, in the order in which they have been told
  std::deque<Bound> consequences_;
  std::set<std::string> won_;  // puzzles, in this level; a chain of steps sets them done later
};

}  // namespace game
