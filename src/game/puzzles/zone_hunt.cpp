#include "game/puzzles/zone_hunt.h"

#include <algorithm>
#include <cmath>

#include "game/core/events.h"
#include "game/core/game.h"
#include "game/core/navigation.h"
#include "game/hints/effect.h"
#include "game/interface/dialog_ho.h"
#include "game/interface/frame_subroom.h"
#include "game/interface/inventory.h"
#include "game/interface/taskpanel.h"
#include "game/rules/hidden_objects.h"
#include "game/rules/progress.h"
#include "game/services/found_effect.h"
#include "game/services/sounds.h"
#include "game/steps/sketch.h"
#include "game/toolkit/anim.h"

namespace game {

namespace {
constexpr double kFade = 0.35, kPanelAt = 250;  // below the middle of the zone
constexpr int kColumns = 6, kLines = 3;         // of what lies there
constexpr Point kCell{92, 100}, kLine{196, 24};
}  // namespace

ZoneHunt::ZoneHunt(Game& game, ZoneHuntRows rows)
    : Puzzle(game, rows.name, "obj_" + rows.name + "_ho_root"), rows(std::move(rows)) {}

std::string ZoneHunt::line(std::size_t thing) const {
  return "txt_" + rows.name + "_task_" + std::to_string(thing + 1);
}

void ZoneHunt::complete(Step& win) {
  const Action give = [this] {
    game.ui.inventory->InventoryItemAdd("inv_" + rows.reward, prize());
    if (rows.rewardOpens) game.stage["inv_" + rows.reward].draggable = false;
  };
  win.at(board).hinted([this] { hint(); }).logic({run(give)});
  win.ends.push_back(remove(panel()));
}

void ZoneHunt::enter() {
  game.stage.attach(panel(), game.ui.frame->skin);
  game.stage[panel()].y = kPanelAt;
  game.motion.animate(panel(), Channel::Opacity, {{0, Even, 0}, {kFade, Even, 1}});
}

void ZoneHunt::leave() { game.stage.detach(panel()); }

bool ZoneHunt::restore(const Value& state) {
  const Value finds = state.is_object() ? state.value("find", Value()) : Value();
  if (!finds.is_object()) return false;
  for (const HiddenThing& thing : rows.things)
    if (finds.contains(thing.name)) found_.insert(thing.name);
  return true;
}

Value ZoneHunt::state() const {
  Value finds = Value::object();
  for (const std::string& thing : found_) finds[thing] = true;
  return {{"lvl", 1}, {"find", finds}};
}

void ZoneHunt::show() {
  for (std::size_t i = 0; i < rows.things.size(); ++i) {
    const bool found = found_.contains(rows.things[i].name);
    game.stage[line(i)].style.colour = found ? TaskPanel::kCompleted : TaskPanel::kOpen;
    if (found) game.stage.remove(object(rows.things[i]));
    else game.stage[object(rows.things[i])].onPress = [this, i] { find(i); };
  }
}

void ZoneHunt::rest() {
  for (const HiddenThing& thing : rows.things) game.stage.remove(object(thing));
}

void ZoneHunt::find(std::size_t number) {
  const HiddenThing& thing = rows.things[number];
  found_.insert(thing.name);
  save();
  const engine::Colour from = TaskPanel::kOpen, to = TaskPanel::kCompleted;
  game.motion.animate(line(number), Channel::TextColour,
                      {{0, Even, from.r, from.g, from.b}, {kFade, Even, to.r, to.g, to.b}});
  game.sounds->SoundSfx("reserved/aud_ho_clk");
  game.found->FxAnmObj(object(thing), [this, gone = object(thing)] { game.stage.remove(gone); });
  if (found_.size() == rows.things.size()) finish();
}

// The prize comes into the bar when the player has seen it.
void ZoneHunt::finish() {
  const std::string won = "win_" + rows.name;
  game.anim->Light(panel(), false, 1, kFade);
  game.navigation->CloseSubRoom();
  game.hiddenObjects->DialogHo_Hide_Custom = [this, won] { game.events->CallEventHandler(won); };
  game.ui.won->Show(prize());
  game.progress->SetEventDone(won);
}

void ZoneHunt::hint() const {
  const auto next = std::find_if(rows.things.begin(), rows.things.end(),
                                 [this](const HiddenThing& thing) { return !found_.contains(thing.name); });
  if (next != rows.things.end()) game.hintEffect->HintShowAnm(object(*next));
}

void ZoneHunt::sketch(const std::string& place, Point at) const {
  // A tint passes on to all that lies on it, so each ground is an object of its own.
  const auto ground = [this](const std::string& parent, double width, double height, engine::Colour tint) {
    Object& object = game.stage.create(Kind::Sprite, "back " + parent, parent);
    object.look = "panel";
    object.label = " ";
    object.width = width;
    object.height = height;
    object.tint = tint;
  };
  sketchBoard(place, {at.x, at.y - 36}, {}).depth = 4;
  ground(board, kColumns * kCell.x + 24, kLines * kCell.y + 20, {0.62, 0.5, 0.42});

  // Every third one is to be found, so none hides another.
  std::size_t thing = 0, other = 0;
  for (int cell = 0; cell < kColumns * kLines; ++cell) {
    const int column = cell % kColumns, row = cell / kColumns;
    const bool hidden = (column + row) % 3 == 1 && thing < rows.things.size();
    if (!hidden && rows.clutter.empty()) continue;
    const std::string drawing = hidden ? rows.things[thing].drawing : rows.clutter[other % rows.clutter.size()];
    const std::string name = hidden ? object(rows.things[thing]) : object({"clutter_" + std::to_string(other), ""});
    Object& lying = game.stage.create(Kind::Sprite, name, board);
    lying.look = "item";
    lying.picture = "things/" + drawing;
    lying.label = drawing;
    lying.x = (column - (kColumns - 1) / 2.0) * kCell.x + cell * 37 % 15 - 7;
    lying.y = (row - (kLines - 1) / 2.0) * kCell.y + cell * 53 % 21 - 10;
    lying.width = lying.height = 84 + cell * 29 % 20;
    lying.angle = (cell * 41 % 11 - 5) * 0.09;
    lying.input = hidden;
    lying.depth = hidden ? 2 : 1;
    ++(hidden ? thing : other);
  }

  game.stage.create(Kind::Group, panel());
  const double lines = std::ceil(static_cast<double>(rows.things.size()) / 3);
  // The colours of the lines are bright.
  ground(panel(), 3 * kLine.x + 20, lines * kLine.y + 18, {0.24, 0.22, 0.28});
  for (std::size_t i = 0; i < rows.things.size(); ++i) {
    Object& text = game.stage.create(Kind::Text, line(i), panel());
    text.text = "tsk_" + rows.name + "_" + rows.things[i].name;
    text.style.size = 18;
    text.style.outline = 1.5;
    text.depth = 1;
    text.x = (static_cast<double>(i % 3) - 1) * kLine.x;
    text.y = (static_cast<double>(i / 3) - (lines - 1) / 2) * kLine.y;
  }
  sketchPrize(game, prize(), "inv_" + rows.reward);
}

}  // namespace game
