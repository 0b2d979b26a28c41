#include "game/puzzles/zone_hunt.h"

#include <algorithm>
#include <cmath>

#include "game/core/events.h"
#include "game/core/game.h"
#include "game/core/names.h"
#include "game/core/navigation.h"
#include "game/hints/hint_effect.h"
#include "game/interface/controls.h"
#include "game/interface/dialogs/scene_complete_dialog.h"
#include "game/interface/panels/inventory.h"
#include "game/interface/panels/task_panel.h"
#include "game/interface/panels/zone_frame.h"
#include "game/phone/touch.h"
#include "game/rules/hidden_objects.h"
#include "game/rules/hints.h"
#include "game/rules/items.h"
#include "game/rules/progress.h"
#include "game/services/found_effect.h"
#include "game/services/sounds.h"
#include "game/steps/objects/clutter.h"
#include "game/steps/objects/item_objects.h"
#include "game/toolkit/anim.h"
#include "game/toolkit/has.h"

namespace game {

namespace {
constexpr double kFoundPicture = 0.4;
constexpr double kFade = 0.35;
constexpr double kPanelAt = 250;       // below the middle of the zone
constexpr double kAboveButtons = 258;  // and on a phone, whose buttons are larger, this is where it ends
constexpr Rect kOpening{-320, -240, 640, 480}, kSeen{-290, -200, 580, 395};  // above the panel
constexpr Point kLine{196, 24};
constexpr double kLetters = 18, kOnPhone = 25;
constexpr double kPicture = 74, kPeeps = 0.25, kCovers = 1.25;
}  // namespace

ZoneHunt::ZoneHunt(Game& game, ZoneHuntRows rows)
    : Puzzle(game, rows.name, "obj_" + rows.zone + "_ho_root"), rows(std::move(rows)) {}

std::string ZoneHunt::line(std::size_t thing) const {
  return (rows.pictures ? "spr_" + rows.zone + "_contour_" : "txt_" + rows.zone + "_task_") + std::to_string(thing + 1);
}

std::string ZoneHunt::prize() const {
  return "spr_" + rows.zone + "_" + (rows.part.empty() ? rows.reward : GetObjectName(rows.part));
}

bool ZoneHunt::canBeFound(const HiddenThing& thing) const {
  return !isFound(thing.name) && std::ranges::all_of(thing.after, [this](const auto& first) { return isFound(first); });
}

void ZoneHunt::complete(Step& win) {
  const Action give = [this] {
    const std::string item = "inv_" + rows.reward;
    const Action arrived = [this, item] { game.items->partArrived(item, rows.part); };
    game.ui.inventory->InventoryItemAdd(item, prize(), rows.part.empty() ? Action() : arrived);
    if (rows.rewardOpens) game.stage[item].draggable = false;
  };
  win.at(board).hinted([this] { game.hintEffect->HintShowAnm(next()); }).logic({run(give)});
  win.ends.push_back(remove(panel()));
  if (rows.restStays) win.ends.push_back(run([this] { leaveRest(); }));
  game.hints->detours.push_back([this](const HintRecord& record) {
    const Object& here = game.stage[board];
    const bool covered = here.input && game.stage.live(here) && record.zz == game.stage.parent(board);
    return covered && record.use_place != board ? next() : "";
  });
}

void ZoneHunt::enter() {
  game.touch->enlarges(board);
  game.stage.attach(panel(), game.ui.frame->skin);
  Object& list = game.stage[panel()];
  if (!rows.pictures) list.scaleX = list.scaleY = legible(game, kLetters, kOnPhone) / kLetters;
  const double height = game.stage["back " + panel()].height * list.scaleY;
  list.y = game.platform.config.onPhone() ? kAboveButtons - height / 2 : kPanelAt;
  game.motion.animate(panel(), Channel::Opacity, {{0, Even, 0}, {kFade, Even, 1}});
}

void ZoneHunt::leave() { game.stage.detach(panel()); }

bool ZoneHunt::restore(const Value& state) {
  const Value finds = state.is_object() ? state.value("find", Value()) : Value();
  if (!finds.is_object()) return false;
  for (const HiddenThing& thing : rows.things)
    if (finds.contains(thing.name)) found_.insert(thing.name);
  for (const Reveal& reveal : rows.reveals)
    if (finds.contains(reveal.name)) found_.insert(reveal.name);
  return true;
}

Value ZoneHunt::state() const {
  Value finds = Value::object();
  for (const std::string& thing : found_) finds[thing] = true;
  return {{"lvl", 1}, {"find", finds}};
}

void ZoneHunt::show() {
  for (const HiddenThing& thing : rows.things) {
    if (isFound(thing.name)) game.stage.remove(object(thing));
    else game.stage[object(thing)].onPress = [this, &thing] { find(thing); };
  }
  for (const Reveal& reveal : rows.reveals) {
    if (isFound(reveal.name)) game.stage.remove(cover(reveal.name));
    else game.stage[cover(reveal.name)].onPress = [this, &reveal] { uncover(reveal); };
  }
  refresh();
}

void ZoneHunt::refresh() {
  const auto isReveal = [this](const std::string& name) {
    return std::ranges::any_of(rows.reveals, [&](const Reveal& reveal) { return reveal.name == name; });
  };
  // A found picture makes room for the next one, or stays there pale.
  const bool makesRoom =
      std::ranges::any_of(rows.things, [](const HiddenThing& thing) { return !thing.after.empty(); });
  for (std::size_t i = 0; i < rows.things.size(); ++i) {
    const HiddenThing& thing = rows.things[i];
    const bool found = isFound(thing.name), free = canBeFound(thing);
    game.stage[object(thing)].input = free;
    const Object& now = game.stage[line(i)];
    if (rows.pictures && !makesRoom) {
      game.motion.animate(line(i), Channel::Opacity,
                          {{0, Even, now.opacity}, {kFade, Even, found ? kFoundPicture : 1}});
      continue;
    }
    if (rows.pictures) {
      // A picture may already be wanted while the thing still has to be uncovered.
      const bool wanted = !found && std::ranges::all_of(thing.after, [&](const auto& first) {
        return isFound(first) || isReveal(first);
      });
      const double size = wanted ? 1 : 0;
      game.motion.animate(line(i), Channel::Scale, {{0, Even, now.scaleX, now.scaleY}, {kFade, Even, size, size}});
      continue;
    }
    const engine::Colour from = now.style.colour, to = found  ? TaskPanel::kCompleted
                                                       : free ? TaskPanel::kOpen
                                                              : TaskPanel::kMarked;
    game.motion.animate(line(i), Channel::TextColour,
                        {{0, Even, from.r, from.g, from.b}, {kFade, Even, to.r, to.g, to.b}});
  }
}

void ZoneHunt::rest() {
  for (const HiddenThing& thing : rows.things) game.stage.remove(object(thing));
}

void ZoneHunt::find(const HiddenThing& thing) {
  found_.insert(thing.name);
  save();
  game.sounds->SoundSfx("reserved/aud_ho_clk");
  refresh();
  if (std::ranges::all_of(rows.things, [this](const HiddenThing& one) { return isFound(one.name); })) {
    game.anim->FxFind(object(thing));  // the last one goes with the place, which closes
    return finish();
  }
  game.found->FxAnmObj(object(thing), [this, gone = object(thing)] { game.stage.remove(gone); });
}

void ZoneHunt::uncover(const Reveal& reveal) {
  game.platform.input.restHere(engine::Input::kDouble);  // what lies below has to be seen first
  found_.insert(reveal.name);
  save();
  game.sounds->SoundSfx(reveal.sound);
  const std::string gone = cover(reveal.name);
  game.stage[gone].input = false;
  game.anim->Light(gone, false, 1, kFade, [this, gone] { game.stage.remove(gone); });
  refresh();
}

// The prize comes into the bar when the player has seen it.
void ZoneHunt::finish() {
  const std::string won = "win_" + rows.name;
  game.anim->Light(panel(), false, 1, kFade);
  game.navigation->CloseSubRoom();
  game.hiddenObjects->DialogHo_Hide_Custom = [this, won] { game.events->CallEventHandler(won); };
  game.ui.won->Show(prize());
  if (!rows.part.empty()) game.progress->SetEventDone(rows.part);
  game.progress->SetEventDone(won);
}

// The board goes with all that is on it.
void ZoneHunt::leaveRest() {
  rest();
  for (const std::string& other : game.stage.children(board)) game.stage.attach(other, game.stage.parent(board));
}

std::string ZoneHunt::next(const std::string& thingOrReveal) const {
  for (const HiddenThing& thing : rows.things) {
    if (thing.name != thingOrReveal) continue;
    for (const std::string& first : thing.after)
      if (!isFound(first)) return next(first);
    return object(thing);
  }
  return cover(thingOrReveal);
}

std::string ZoneHunt::next() const {
  const auto wanted =
      std::ranges::find_if(rows.things, [this](const HiddenThing& thing) { return !isFound(thing.name); });
  return wanted == rows.things.end() ? "" : next(wanted->name);
}

namespace {

Object& ground(Game& game, const std::string& parent, double width, double height, const char* look) {
  Object& object = game.stage.create(Kind::Sprite, "back " + parent, parent);
  object.look = look;
  object.label = " ";
  object.width = width;
  object.height = height;
  return object;
}

}  // namespace

void ZoneHunt::sketch(const std::string& place, Point at) const {
  sketchBoard(place, at, {}).depth = 4;
  // What else is to be done in the place waits behind it.
  ground(game, board, kOpening.width, kOpening.height, "puzzle").input = true;

  Strewing strewing(board, rows.surfaces, {kSeen}, {});
  std::map<std::string, Strewing::Spot> spots;
  const auto put = [&](const HiddenThing& thing) {
    // What waits for another find lies below it.
    const auto above = thing.after.empty() ? spots.end() : spots.find(thing.after.front());
    Strewing::Spot spot = above == spots.end() ? strewing.take(thing.drawing) : above->second;
    if (above != spots.end()) spot.middle.x += spot.size * kPeeps;
    spots[thing.name] = spot;
    lay(game, object(thing), board, thing.drawing, spot).depth = thing.after.empty() ? 2 : 1.5;
    spot.size *= kCovers;
    for (const Reveal& reveal : rows.reveals)
      if (has(thing.after, reveal.name)) {
        const std::string lid = cover(reveal.name);
        Object& lying = lay(game, lid, board, reveal.cover, spot);
        lying.depth = 1.8;
        lying.input = true;
        lightUp(game, lid + "_light", lid, {}, spot.size);
      }
  };
  for (const bool waits : {false, true})
    for (const HiddenThing& thing : rows.things)
      if (thing.after.empty() != waits) put(thing);
  if (strewing.isFull()) game.platform.log.line("ERROR: no room for all that is to be found in " + rows.name);

  Names wanted;
  for (const HiddenThing& thing : rows.things) wanted.push_back(thing.drawing);
  for (const Reveal& reveal : rows.reveals) wanted.push_back(reveal.cover);
  layClutter(game, board, strewing.fill(rows.clutter, wanted));
  sketchPanel();
  makePrize(game, prize(), "inv_" + rows.reward);
}

void ZoneHunt::sketchPanel() const {
  game.stage.create(Kind::Group, panel());
  if (rows.pictures) {
    const double width = kPicture * static_cast<double>(rows.things.size());
    ground(game, panel(), width + 20, kPicture + 10, "panel").input = true;
    for (std::size_t i = 0; i < rows.things.size(); ++i) {
      Object& contour = game.stage.create(Kind::Sprite, line(i), panel());
      contour.picture = "things/" + rows.things[i].drawing;
      contour.tint = {0.12, 0.1, 0.14};
      contour.width = contour.height = kPicture - 10;
      contour.depth = 1;
      contour.x = (static_cast<double>(i) + 0.5) * kPicture - width / 2;
    }
    return;
  }
  const double lines = std::ceil(static_cast<double>(rows.things.size()) / 3);
  ground(game, panel(), 3 * kLine.x + 20, lines * kLine.y + 18, "tray").input = true;
  for (std::size_t i = 0; i < rows.things.size(); ++i) {
    Object& text = game.stage.create(Kind::Text, line(i), panel());
    text.text = "tsk_" + rows.zone + "_" + rows.things[i].name;
    text.style.size = kLetters;
    text.style.outline = 1.5;
    text.depth = 1;
    text.x = (static_cast<double>(i % 3) - 1) * kLine.x;
    text.y = (static_cast<double>(i / 3) - (lines - 1) / 2) * kLine.y;
  }
}

}  // namespace game
