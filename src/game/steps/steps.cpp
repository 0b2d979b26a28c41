#include "game/steps/steps.h"

#include <algorithm>

#include "game/core/events.h"
#include "game/core/game.h"
#include "game/core/names.h"
#include "game/core/navigation.h"
#include "game/core/room_transitions.h"
#include "game/interface/panels/inventory.h"
#include "game/interface/panels/item_viewer.h"
#include "game/rules/gates.h"
#include "game/rules/hints.h"
#include "game/rules/items.h"
#include "game/rules/progress.h"
#include "game/rules/puzzles.h"
#include "game/services/background_videos.h"
#include "game/services/captions.h"
#include "game/services/cursors.h"
#include "game/services/locks.h"
#include "game/services/notes.h"
#include "game/services/sounds.h"
#include "game/steps/appear.h"
#include "game/steps/objects/layout.h"
#include "game/steps/objects/make_object.h"
#include "game/toolkit/anim.h"
#include "game/toolkit/timers.h"

namespace game {

namespace {

const std::string kUsed = "obj_used_item";
constexpr double kSeen = 0.4;  // seconds: what the last step in a place has brought

bool inItemScene(const StepPlace& place) { return place.room == kItemScenes; }

// The area that is clicked to pick up a thing, when the thing itself is small.
std::string clickZone(const Step& step) { return "gfx_" + GetObjectName(step.thing); }

// A puzzle that fills the screen is its own place; one inside a zone has a place there.
bool winsPlace(const StepPlace& place, const Step& step) {
  return step.kind == Step::Kind::Win && isMiniGame(place.zz.value_or(""));
}

// A plain pick-up, and a puzzle that is a place of its own. All others are raised moment by moment.
bool happensAtOnce(const StepPlace& place, const Step& step) {
  return winsPlace(place, step) || (step.kind == Step::Kind::Get && step.played.empty());
}

// A puzzle is played, and a note is read, long before the step is done.
bool endsAsItBegins(const Step& step) { return step.kind == Step::Kind::Win || step.note; }

const char* hintType(const StepPlace& place, const Step& step) {
  if (step.kind == Step::Kind::Get) return "get";
  if (step.kind == Step::Kind::Use) return "use";
  return winsPlace(place, step) ? "win" : "click";
}

// `now` is being done.
bool nothingLeftIn(const Game& game, const std::string& zone, const std::string& now = "") {
  return std::ranges::all_of(game.hints->hint, [&](const auto& step) {
    return step.second.zz != zone || step.first == now || game.progress->CheckRequirements({step.first});
  });
}

// What it waits for is done once this step is.
bool happens(const Game& game, const Effect& effect, const Step& step) {
  return std::ranges::all_of(effect.when, [&](const std::string& event) {
    return event == step.event || game.progress->CheckRequirements({event});
  });
}

// What moves is gone afterwards, and nothing else lies in its place.
bool leavesNothing(const Game& game, const Step& step, const std::string& moved) {
  const auto comes = [&](const Effect& effect) {
    const bool shows =
        effect.verb == Effect::Verb::Reveal || (effect.verb == Effect::Verb::Opacity && effect.value > 0);
    return shows && happens(game, effect, step) && game.stage[effect.object].look != "none" &&
           game.stage.parent(effect.object) == game.stage.parent(moved);
  };
  const auto goes = [&](const Effect& effect) {
    return effect.verb == Effect::Verb::Remove && effect.object == moved && happens(game, effect, step);
  };
  return std::ranges::any_of(step.ends, goes) && std::ranges::none_of(step.ends, comes);
}

void fadeAtItsEnd(Game& game, const Step::Play& part) {
  const double seconds = game.stage[part.object].clips[part.sequence].seconds;
  const double stays = std::max(seconds - kChanges, 0.0);
  game.motion.animate(part.object, Channel::Opacity, {{0, Even, 1}, {stays, Even, 1}, {seconds, Even, 0}});
}

// An item is seen where it belongs until something comes of it, unless the row shows that at once.
void layDown(Game& game, const Step& step) {
  if (step.played.empty() || !step.shown.empty() || !step.begins.empty()) return;
  const Step::Play& first = step.played.front();
  const bool becomes = first.kind != Step::Play::Kind::Animation || changesLook(game, first);
  if (becomes && game.stage[first.object].look != "none") return;
  const Object& spot = game.stage[step.thing];
  game.stage.remove(kUsed);
  Object& used = makeObject(game, kUsed, game.stage.parent(step.thing), {spot.x, spot.y}, "thing");
  used.drawing = game.stage["inv_" + step.item].drawing;
  used.width = used.height = std::min({spot.width, spot.height, kThing});
  used.depth = 4;
}

}  // namespace

std::string StepPlace::name() const { return lastWord(zz ? *zz : room); }

void Steps::Define(const StepPlace& place, Step row) {
  row.thing = winsPlace(place, row) ? *place.zz : thingOf(row, place.name());
  if (!row.sound && !row.isTold())
    row.sound = "aud_" + row.event + "_" + (inItemScene(place) ? place.name() : GetObjectName(place.room));
  const std::string event = row.event;
  if (!rows_.try_emplace(event, Row{place, std::move(row)}).second)
    return game_.platform.log.line("ERROR: there are two steps " + event);
  told_.push_back(event);
}

void Steps::Define(const std::string& room, Consequence consequence) {
  consequences_.push_back({room, std::move(consequence)});
}

void Steps::Init() {
  for (const std::string& event : told_) {
    auto& [place, step] = rows_.at(event);
    // What can be taken in a close-up is seen in the room as well, and goes from there with it.
    const std::string inRoom = "spr_" + GetObjectName(place.room) + "_" + GetObjectName(event);
    if (step.kind == Step::Kind::Get && place.zz && game_.stage.exists(inRoom)) step.ends.push_back(remove(inRoom));
    init(place, step);
  }
  for (const Bound& bound : consequences_) init(bound);
}

const Steps::Row* Steps::find(const std::string& event) const {
  const auto found = rows_.find(event);
  return found == rows_.end() ? nullptr : &found->second;
}

std::string Steps::thing(const std::string& event) const {
  const Row* row = find(event);
  if (!row) game_.platform.log.line("ERROR: there is no step " + event + " that could be freed");
  return row ? row->step.thing : "";
}

void Steps::init(const Bound& bound) {
  const Action happen = [this, &consequence = bound.consequence] {
    if (game_.progress->CheckRequirements(consequence.events)) apply(game_, consequence.effects);
  };
  game_.events->AddFollower(bound.consequence.events, happen, bound.consequence.instant ? kInstant : bound.room);
}

void Steps::init(const StepPlace& place, const Step& step) {
  const std::string& event = step.event;
  HintRecord record;
  record.type = hintType(place, step);
  record.room = place.room;
  record.zz = place.zz;
  record.zz_gate = place.gate;
  (step.kind == Step::Kind::Get ? record.get_obj : record.use_place) = step.thing;
  if (step.kind == Step::Kind::Use) record.inv_obj = "inv_" + step.item;
  record.customhint = step.hint;
  game_.hints->hint[event] = record;

  // The plain event brings the whole step back, and is how some steps happen; the others are the moments of a
  // step that is played.
  const bool inBar = step.kind == Step::Kind::Get || step.kind == Step::Kind::Use;
  const auto on = [&](const std::string& raised, void (Steps::*handler)(const StepPlace&, const Step&),
                      const std::string& at) {
    game_.events->AddSubscriber(
        raised, [this, handler, &place, &step] { (this->*handler)(place, step); }, at);
  };
  if (inBar) on(event, &Steps::inventory, kInstant);
  on(event, &Steps::begin, place.at);
  on(event, &Steps::end, place.at);
  on(event, &Steps::logic, kInstant);
  if (!happensAtOnce(place, step)) {
    if (inBar) on(event + "_inv", &Steps::inventory, place.at);
    on(event + "_beg", &Steps::begin, place.at);
    on(event + "_end", &Steps::end, place.at);
    on(event + "_end", &Steps::logic, kInstant);
  }

  bind(step);
  if (!step.note) return;
  Note note = *step.note;
  note.holds = note.holds && !inItemScene(place);
  note.preclose = [this, own = note.preclose, &place, &step] {
    if (own) own();
    if (!game_.progress->IsEventDone(step.event)) take(place, step);
  };
  game_.notes->NoteInit(note);
}

void Steps::bind(const Step& step) {
  const std::string& event = step.event;
  const auto clicks = [&](const std::string& name, const Action& press, CursorId cursor) {
    Object& object = game_.stage[name];
    if (!object.onPress) object.onPress = press;
    if (!object.onEnter) game_.cursors->showOver(object, cursor);
  };
  const Action perform = [this, event] {
    game_.ui.caption->Forget();  // whoever does it needs no advice any more
    this->perform(event);
  };
  if (step.kind == Step::Kind::Get) {
    clicks(step.thing, perform, CURSOR_GET);
    clicks(clickZone(step), perform, CURSOR_GET);
  } else if (step.kind == Step::Kind::Use) {
    clicks(
        step.thing, [this, event] { touch(rows_.at(event).step); }, CURSOR_USE);
  } else if (step.kind == Step::Kind::Click) {
    clicks(step.thing, perform, event.starts_with("dlg_") ? CURSOR_TALK : CURSOR_HAND);
  }
}

bool Steps::hasHappened(const Step& step) const {
  // A puzzle that has only been started comes back as well, and has won nothing yet.
  return step.kind != Step::Kind::Win || won_.contains(step.event) || game_.progress->IsEventDone(step.event);
}

void Steps::inventory(const StepPlace&, const Step& step) {
  if (step.kind == Step::Kind::Use) return game_.items->ProcessMultiUseAll(step.item, GetObjectName(step.event));
  const std::string item = "inv_" + step.item;
  const Action arrived = [this, item, event = step.event] { game_.items->partArrived(item, event); };
  game_.ui.inventory->InventoryItemAdd(item, step.given ? "" : step.thing, step.isPart ? arrived : Action());
  if (step.opens) game_.stage[item].draggable = false;
}

void Steps::begin(const StepPlace&, const Step& step) {
  if (endsAsItBegins(step)) return;
  game_.stage.remove(step.kind == Step::Kind::Get ? clickZone(step) : step.thing);
  apply(game_, step.begins);
}

void Steps::end(const StepPlace& place, const Step& step) {
  if (!hasHappened(step)) return;
  if (endsAsItBegins(step)) apply(game_, step.begins);
  for (const Step::Play& part : step.played) {
    if (!game_.progress->CheckRequirements(part.others)) continue;
    // A video is over; an animation rests where it ended, unless the row says otherwise.
    if (part.kind == Step::Play::Kind::Video) game_.stage.remove(part.object);
    if (part.kind == Step::Play::Kind::Animation) apply(game_, {stand(part.object, part.sequence)});
  }
  if (step.kind == Step::Kind::Get)
    for (const char* shadow : {"_sh", "_sh_top"}) game_.stage.remove(step.thing + shadow);
  apply(game_, step.ends);
  if (endsAsItBegins(step) && !winsPlace(place, step)) game_.stage.remove(step.thing);
  if (step.note) game_.stage[step.note->closed].input = !step.note->vanishes;
  if (step.note && step.note->vanishes) game_.stage[step.note->closed].opacity = 0;
  closeWayIn(place, step);
}

void Steps::logic(const StepPlace&, const Step& step) {
  if (hasHappened(step)) apply(game_, step.enables);
}

bool Steps::complete(const StepPlace& place, const Step& step) const {
  return place.zz && game_.hints->ZzCompleteCheck(step.event);
}

void Steps::closeWayIn(const StepPlace& place, const Step& step) {
  // A letter keeps its place open, but nobody has to look for anything there.
  if (place.zz && isZone(*place.zz) && nothingLeftIn(game_, *place.zz)) game_.stage.remove(sparksOf(place.gate));
  if (!complete(place, step)) return;
  if (inItemScene(place)) game_.ui.inventory->InventoryItemRemove(place.gate);
  else if (isZone(*place.zz)) apply(game_, {hide(place.gate)});
}

void Steps::leave(const StepPlace& place) {
  const std::string here = place.zz.value_or("");
  if (inItemScene(place)) {
    if (game_.ui.viewer->GetCurrentName() == here) game_.ui.viewer->Hide();
  } else if (isZone(here)) {
    if (game_.navigation->GetCurrentSubRoom() == here) game_.navigation->CloseSubRoom();
  } else if (game_.navigation->GetCurrentRoom() == here) {
    game_.navigation->GotoRoom(place.room);
  }
}

void Steps::perform(const std::string& event, const std::string& item) {
  const Row* row = find(event);
  if (!row) return game_.platform.log.line("ERROR: there is no step " + event);
  const auto& [place, step] = *row;
  Events& events = *game_.events;
  game_.platform.input.restHere(engine::Input::kDouble);
  if (!step.first.empty() && !game_.progress->IsEventDone(step.first)) perform(step.first);
  const Handler open = step.note ? game_.stage[step.note->closed].onPress : Handler();
  if (open) return open({step.note->closed, game_.platform.input.pointer()});
  if (step.note || (step.kind == Step::Kind::Get && happensAtOnce(place, step))) {
    apply(game_, step.shown);
    return take(place, step);
  }
  if (step.kind == Step::Kind::Win) game_.puzzles->MiniGameHide(GetObjectName(event));
  if (step.kind == Step::Kind::Use) {
    layDown(game_, step);
    game_.stage[item].visible = false;
    events.CallEventHandler(event + "_inv");
  }
  events.CallEventHandler(event + "_beg");
  apply(game_, step.shown);
  const Action go = [this, item, &place = place, &step = step] { act(place, step, item); };
  if (step.talked) game_.conversations->Start(GetObjectName(event), *step.talked, go);
  else if (step.filmed) game_.cutScenes->Start(*step.filmed, go);
  else if (step.recalled) game_.flashbacks->Start(*step.recalled, go);
  else go();
}

void Steps::take(const StepPlace& place, const Step& step) {
  setDone(place, step);
  finish(place, step);
}

void Steps::act(const StepPlace& place, const Step& step, const std::string& item) {
  // A room stands still as long as a zone lies over it.
  if (!place.zz && !step.played.empty() && game_.navigation->IsInSubRoom()) game_.navigation->CloseSubRoom();
  game_.locks->Lock(true);
  if (!step.sound.value_or("").empty()) game_.sounds->SoundSfx(*step.sound);
  play(place, step, 0, [this, item, &place, &step] {
    if (step.kind == Step::Kind::Use) game_.stage[item].visible = true;
    setDone(place, step);
    game_.locks->Lock(false);
    finish(place, step);
  });
}

// Players see what comes of it before it has ended, and an early click is kept only for what takes input.
void Steps::awaitClicks(const Step& step) {
  using Verb = Effect::Verb;
  for (const Effect& effect : step.enables) {
    if (!happens(game_, effect, step)) continue;
    if (effect.verb == Verb::Free) game_.stage[thing(effect.object)].input = true;
    const bool isInput = effect.verb == Verb::Input && effect.value > 0;
    if (isInput || effect.verb == Verb::Enable || effect.verb == Verb::OpenGate)
      game_.stage[effect.object].input = true;
  }
}

void Steps::play(const StepPlace& place, const Step& step, std::size_t part, Action end) {
  if (step.played.empty() && !step.isTold()) return game_.timers->StartTimer(0, std::move(end));
  if (part == step.played.size()) {
    // In the bar's own scenes its place is taken by what it has become.
    if (inItemScene(place)) game_.stage.remove(kUsed);
    else game_.anim->Light(kUsed, false, 1, kChanges, [this] { game_.stage.remove(kUsed); });
    return end();
  }
  if (part > 0) game_.anim->Light(kUsed, false);
  const Step::Play& now = step.played[part];
  const Action next = [this, &place, &step, part, end] { play(place, step, part + 1, end); };
  if (!game_.progress->CheckRequirements(now.others)) return next();
  if (now.inRoom) {
    // What opens in the room takes its magnifier with it, instead of leaving it in the air.
    if (nothingLeftIn(game_, *place.zz, step.event) && game_.notes->holds(*place.zz) == 0)
      apply(game_, {hide(place.gate)});
    leave(place);
  }
  start(place, now, next);
  if (part + 1 < step.played.size()) return;
  awaitClicks(step);
  bringToLight(step);
}

void Steps::start(const StepPlace& place, const Step::Play& part, const Action& next) {
  using Kind = Step::Play::Kind;
  switch (part.kind) {
    case Kind::Animation: {
      // Players see at once what has come of it: the next part may be elsewhere.
      const Action left = [this, &part, next] {
        apply(game_, {stand(part.object, part.sequence)});
        next();
      };
      return game_.anim->AnimPlay(part.object, part.sequence, left, part.sound);
    }
    case Kind::Video:
      if (!part.sound.empty()) game_.sounds->SoundSfx(part.sound);
      return game_.videos->VidPlay(part.object, next);
    case Kind::Pause: return game_.timers->StartTimer(part.seconds, next);
    case Kind::Look: {
      game_.stage[part.object].visible = true;
      const Point at = game_.stage.positionIn(part.object, place.room);
      return game_.roomTransitions->Look(place.room, {.at = at, .stays = part.seconds}, next);
    }
    case Kind::Fade: {
      const double stays = part.below ? kChanges : 0;
      for (const std::string& cover : part.covers) {
        const double full = game_.stage[cover].opacity;  // a fog never hides all that lies in it
        game_.motion.animate(cover, Channel::Opacity,
                             {{0, Even, full}, {stays, Even, full}, {stays + kChanges, Even, 0}});
      }
      return next();
    }
    case Kind::Own: return part.action(next);
  }
}

void Steps::bringToLight(const Step& step) {
  const Step::Play& last = step.played.back();
  if (last.kind == Step::Play::Kind::Video && game_.stage[last.object].look != "none") uncover(step);
  if (last.kind != Step::Play::Kind::Animation) return;
  // What lies below a board can't be seen before that goes.
  const bool covered = step.played.size() > 1 && step.played[step.played.size() - 2].below;
  if (changesLook(game_, last)) game_.timers->StartTimer(covered ? kChanges : 0, [this, &step] { uncover(step); });
  if (leavesNothing(game_, step, last.object)) fadeAtItsEnd(game_, last);
}

void Steps::uncover(const Step& step) {
  const auto show = [this](const std::string& object) {
    if (!game_.stage[object].visible || game_.stage[object].opacity == 0) appear(game_, object);
  };
  for (const Effect& effect : step.enables) {
    if (!happens(game_, effect, step)) continue;
    if (effect.verb == Effect::Verb::Reveal) show(effect.object);
    if (effect.offers()) show(thing(effect.object));
  }
}

void Steps::setDone(const StepPlace& place, const Step& step) {
  if (step.played.empty()) uncover(step);
  if (step.kind == Step::Kind::Win) won_.insert(step.event);
  if (!step.waits) {
    for (const std::string& other : step.together) game_.progress->SetEventDone(other);
    game_.progress->SetEventDone(step.event);
  }
  const bool atOnce = happensAtOnce(place, step);
  if (step.kind == Step::Kind::Get && !atOnce) game_.events->CallEventHandler(step.event + "_inv");
  game_.events->CallEventHandler(atOnce ? step.event : step.event + "_end");
  // The others have ended before they were done, when their places could not be complete yet.
  for (const std::string& other : step.together)
    if (const Row* row = find(other)) closeWayIn(row->place, row->step);
}

void Steps::finish(const StepPlace& place, const Step& step) {
  if (step.beforeCheck) step.beforeCheck();
  const bool isOver = complete(place, step);
  const auto speak = [this, &step] { game_.captions->ShowBbtAfter(step.event); };  // wherever the player is by now
  if (isOver && stays(place, step)) {
    game_.locks->Lock(true);  // what is clicked meanwhile is meant for what comes next, and not for this place
    return game_.timers->StartTimer(kSeen, [this, &place, speak] {
      game_.locks->Lock(false);
      leave(place);
      speak();
    });
  }
  if (isOver) leave(place);
  if (step.afterCheck) step.afterCheck();
  speak();
  if (!step.next.empty()) perform(step.next);
}

bool Steps::stays(const StepPlace& place, const Step& step) const {
  const bool goesOn = step.afterCheck || !step.next.empty();
  return !step.played.empty() && !goesOn && !isMiniGame(*place.zz) && game_.navigation->GetCurrentPlace() == place.zz;
}

void Steps::touch(const Step& step) {
  game_.captions->ShowBbtIfExist("need_" + GetObjectName(step.event));
  if (step.idles.empty()) return;
  std::uniform_int_distribution<std::size_t> any(0, step.idles.size() - 1);
  const Step::Idle& idle = step.idles[any(game_.random)];
  game_.platform.input.restHere(engine::Input::kDouble);
  game_.locks->Lock(true);
  const Action end = [this, idle] {
    game_.locks->Lock(false);
    if (!idle.after.empty()) game_.motion.playLoop(idle.object, idle.after);
  };
  if (idle.object.empty() || !idle.sequence.empty())
    return game_.anim->AnimPlay(idle.object, idle.sequence, end, idle.sound);
  game_.sounds->SoundSfx(idle.sound);
  game_.videos->VidPlay(idle.object, end);
}

}  // namespace game
