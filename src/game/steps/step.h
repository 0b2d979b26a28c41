// One step of the story, as one row of data.
//
//   use("dragonheart").plays("anm_fountain_dragoheart", "use_dragoheart")
//       .end({opacity("spr_nearcastle_zz_fou_heart", 1), remove("spr_nearcastle_zz_fou_leg")})
//       .logic({enable("spr_fountain_silverkey")})
//
// From its name and the place where it stands follow the things that it is about, its hint, its
// operation, its sound and what finishes when it is done (see Steps). A row names only what differs.
//
// When a saved game loads, the instant share of all done steps (inventory and logic) comes back first,
// and the share of a room (begin and end) when the player enters it. So no row may rely on its own end
// having been there before its logic.
#pragma once

#include "game/services/conversations.h"
#include "game/services/cut_scenes.h"
#include "game/services/flashbacks.h"
#include "game/services/notes.h"
#include "game/steps/effect.h"

namespace game {

struct Step {
  enum class Kind { Get, Use, Click, Win };

  // Something that is played before the step is done; the parts of a step follow each other.
  struct Play {
    enum class Kind { Animation, Video, Pause, Look, Fade, Own };

    Kind kind;
    std::string object = "";                      // what moves, or what the view goes near to
    std::string sequence = "";                    // of an animation
    std::string sound = "";                       // of its own
    double seconds = 0;                           // of a pause or a look
    Names covers = {};                            // fade while the next part goes on
    bool below = false;                           // but not before that has changed what lies below them
    std::function<void(Action end)> action = {};  // a movement of its own, which must call its end
    bool inRoom = false;                          // the zone closes first, and the room goes on
    Names others = {};                            // only plays once these are done as well

    bool moves() const { return kind == Kind::Animation || kind == Kind::Video; }
  };

  Kind kind;
  std::string event;                   // "use_wrench"
  std::string item;                    // "wrench": what is used or picked up
  std::string thing;                   // what is clicked or dropped on; of a pick-up, what is taken
  std::optional<std::string> sound;    // named after the step, unless the row says otherwise; empty for silence
  std::optional<Conversation> talked;  // comes before all that is played
  std::optional<CutScene> filmed;      // and so do these
  std::optional<Flashback> recalled;
  std::optional<Note> note;  // what is read here; the step is done once the player has put it back
  std::vector<Play> played;
  Effects shown;  // before it plays, live only: the end must show them as well
  Effects begins, ends, enables;
  Names together;         // steps that are done with this one: earlier ones of a chain, and gifts
  bool byItself = false;  // as the player comes in: there is nothing to click
  bool waits = false;     // such an earlier step: a later one sets it done
  bool opens = false;     // the item opens into a scene of its own, and is clicked instead of dragged
  bool given = false;     // it is simply there in the bar, without a flight
  bool isPart = false;    // one of several that make up the item
  std::string first;      // a step that this one makes up for, if the player has left it out
  std::string next;       // a step that follows by itself
  struct Idle {
    std::string object, sequence;
    std::string after = "";  // a sequence that goes on from then
    std::string sound = "";
  };
  std::vector<Idle> idles;  // what a click does while the item is still missing: one of them
  Action hint;
  Action beforeCheck, afterCheck;  // live only, around the question whether the place is finished

  bool isTold() const { return talked || filmed || recalled; }
  const Play* firstMove() const;  // what the step is done to, in most cases; none if nothing moves

  Step& at(std::string object) { return thing = std::move(object), *this; }
  Step& withItem(std::string name) { return item = std::move(name), *this; }
  Step& sounds(std::string name) { return sound = std::move(name), *this; }
  Step& shows(Effects effects) { return shown = std::move(effects), *this; }
  Step& adds(Play part) { return played.push_back(std::move(part)), *this; }
  Step& plays(std::string object, std::string sequence, std::string sound = "") {
    return playsLast({}, std::move(object), std::move(sequence), std::move(sound));
  }
  Step& video(std::string object, std::string sound = "") {
    return adds({.kind = Play::Kind::Video, .object = std::move(object), .sound = std::move(sound)});
  }
  Step& film(CutScene scene) { return filmed = std::move(scene), *this; }
  Step& recalls(Flashback flashback) { return recalled = std::move(flashback), *this; }
  Step& reads(Note paper) { return note = std::move(paper), *this; }
  Step& pauses(double seconds) { return adds({.kind = Play::Kind::Pause, .seconds = seconds}); }
  // The view goes near something in the room, which is to be seen from then on.
  Step& looksAt(std::string thing, double seconds = 1) {
    return adds({.kind = Play::Kind::Look, .object = std::move(thing), .seconds = seconds});
  }
  // A solved puzzle gives way to what it opens.
  Step& uncovers(std::string board) {
    return adds({.kind = Play::Kind::Fade, .covers = {std::move(board)}, .below = true});
  }
  // What the player has put into a lid or a door goes with it, as the next part opens it.
  Step& takesAlong(Names things, Names others = {}) {
    return adds({.kind = Play::Kind::Fade, .covers = std::move(things), .others = std::move(others)});
  }
  Step& moves(std::function<void(Action)> action) {
    return adds({.kind = Play::Kind::Own, .action = std::move(action)});
  }
  Step& thenInRoom(std::string object, std::string sequence, std::string sound = "") {
    return plays(std::move(object), std::move(sequence), std::move(sound)).played.back().inRoom = true, *this;
  }
  // Where several steps can be done in any order, and the last one sets something going. The others are these.
  Step& playsLast(Names others, std::string object, std::string sequence, std::string sound = "") {
    return adds({.kind = Play::Kind::Animation,
                 .object = std::move(object),
                 .sequence = std::move(sequence),
                 .sound = std::move(sound),
                 .others = std::move(others)});
  }
  Step& begin(Effects effects) { return begins = std::move(effects), *this; }
  Step& end(Effects effects) { return ends = std::move(effects), *this; }
  // What `logic` and `frees` reveal or free to be taken is seen as soon as the last part has changed the picture.
  Step& logic(Effects effects) {
    enables.insert(enables.end(), effects.begin(), effects.end());
    return *this;
  }
  Step& frees(const Names& steps) {
    for (const std::string& step : steps) enables.push_back(game::frees(step));
    return *this;
  }
  Step& inChain() { return waits = true, *this; }
  Step& endsChain(Names steps) { return together = std::move(steps), *this; }
  Step& opensScene() { return opens = true, *this; }
  Step& handedOver() { return given = true, *this; }
  Step& makesUpFor(std::string step) { return first = std::move(step), *this; }
  Step& leadsTo(std::string step) { return next = std::move(step), *this; }
  Step& partOf(std::string whole) { return isPart = true, item = std::move(whole), *this; }
  Step& touched(std::string object, std::string sequence, std::string after = "") {
    return idles.push_back({std::move(object), std::move(sequence), std::move(after)}), *this;
  }
  Step& touchSounds(const std::string& name) {
    if (idles.empty()) idles.emplace_back();
    for (Idle& idle : idles) idle.sound = name;
    return *this;
  }
  Step& hinted(Action action) { return hint = std::move(action), *this; }
  Step& thenBefore(Action action) { return beforeCheck = std::move(action), *this; }
  Step& then(Action action) { return afterCheck = std::move(action), *this; }
};

// Each takes the event without its kind. An item with several uses has a word for each place behind its
// name: use("hairpin_lantern").
Step get(const std::string& item);
Step use(const std::string& itemAndPlace);
Step click(const std::string& name);
Step talk(const std::string& roomAndSpeaker, Conversation conversation);
Step win(const std::string& puzzle);

// What the step is done to, in a place with this name: the row's own word for it, or the usual one.
std::string thingOf(const Step& step, const std::string& place);

}  // namespace game
