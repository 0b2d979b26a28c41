#include "game/puzzles/zone_hunt.h"

#include <algorithm>
#include <utility>

#include "game/core/game.h"
#include "game/core/navigation.h"
#include "game/hints/effect.h"
#include "game/interface/dialog_ho.h"
#include "game/interface/frame_subroom.h"
#include "game/interface/inventory.h"
#include "game/interface/taskpanel.h"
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

ZoneHunt::ZoneHunt(Game& game, ZoneHuntRows rows) : game(game), rows(std::move(rows)) {}

std::string ZoneHunt::line(std::size_t thing) const {
  return "txt_" + rows.name + "_task_" + std::to_string(thing + 1);
}

Step ZoneHunt::won() {
  return game::win(rows.name).at(root()).hinted([this] { hint(); }).end({remove(panel())}).logic({run([this] {
    game.ui.inventory->InventoryItemAdd("inv_" + rows.reward, prize());
  })});
}

void ZoneHunt::play() {
  if (!std::exchange(restored_, true)) restore();
  if (!game.progress->IsEventDone(rows.opening) || game.progress->IsEventDone("win_" + rows.name)) return;
  game.stage.attach(panel(), game.ui.frame->skin);
  game.stage[panel()].y = kPanelAt;
  game.motion.animate(panel(), Channel::Opacity, {{0, Even, 0}, {kFade, Even, 1}});
}

void ZoneHunt::leave() { game.stage.detach(panel()); }

void ZoneHunt::restore() {
  const ProgressEntry* entry = game.progress->find("win_" + rows.name);
  const bool won = game.progress->IsEventDone("win_" + rows.name);
  const Value finds = entry && entry->state.is_object() ? entry->state.value("find", Value()) : Value();
  for (std::size_t i = 0; i < rows.things.size(); ++i) {
    const HiddenThing& thing = rows.things[i];
    if (won || (finds.is_object() && finds.contains(thing.name))) {
      found_.insert(thing.name);
      game.stage.remove(object(thing));
    }
    game.stage[line(i)].style.colour = found_.contains(thing.name) ? TaskPanel::kCompleted : TaskPanel::kOpen;
    game.stage[object(thing)].onPress = [this, i] { find(i); };
  }
  save();
}

void ZoneHunt::save() const {
  Value finds = Value::object();
  for (const std::string& thing : found_) finds[thing] = true;
  if (ProgressEntry* entry = game.progress->find("win_" + rows.name)) entry->state = {{"lvl", 1}, {"find", finds}};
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
  if (found_.size() == rows.things.size()) win();
}

// The prize comes into the bar when the player has seen it.
void ZoneHunt::win() {
  game.anim->Light(panel(), false, 1, kFade);
  game.navigation->CloseSubRoom();
  game.ui.won->Show(prize());
  game.progress->SetEventDone("win_" + rows.name);
}

void ZoneHunt::hint() const {
  const auto next = std::find_if(rows.things.begin(), rows.things.end(),
                                 [this](const HiddenThing& thing) { return !found_.contains(thing.name); });
  if (next != rows.things.end()) game.hintEffect->HintShowAnm(object(*next));
}

void ZoneHunt::sketch() const {
  // A tint passes on to all that lies on it, so each ground is an object of its own.
  const auto ground = [this](const std::string& parent, double width, double height, engine::Colour tint) {
    Object& object = game.stage.create(Kind::Sprite, "back " + parent, parent);
    object.look = "panel";
    object.label = " ";
    object.width = width;
    object.height = height;
    object.tint = tint;
  };
  Object& inside = game.stage[root()];
  inside.x = 0;
  inside.y = -36;
  inside.depth = 4;
  ground(root(), kColumns * kCell.x + 24, kLines * kCell.y + 20, {0.62, 0.5, 0.42});

  // Every third one is to be found, so none hides another.
  std::size_t thing = 0, other = 0;
  for (int cell = 0; cell < kColumns * kLines; ++cell) {
    const int column = cell % kColumns, row = cell / kColumns;
    const bool hidden = (column + row) % 3 == 1 && thing < rows.things.size();
    if (!hidden && rows.clutter.empty()) continue;
    const std::string drawing = hidden ? rows.things[thing].drawing : rows.clutter[other % rows.clutter.size()];
    const std::string name = hidden ? object(rows.things[thing]) : object({"clutter_" + std::to_string(other), ""});
    Object& lying = game.stage.create(Kind::Sprite, name, root());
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
  ground(panel(), 3 * kLine.x + 20, 2 * kLine.y + 18, {0.24, 0.22, 0.28});  // the colours of the lines are bright
  for (std::size_t i = 0; i < rows.things.size(); ++i) {
    Object& text = game.stage.create(Kind::Text, line(i), panel());
    text.text = "tsk_" + rows.name + "_" + rows.things[i].name;
    text.style.size = 18;
    text.style.outline = 1.5;
    text.depth = 1;
    text.x = (static_cast<double>(i % 3) - 1) * kLine.x;
    text.y = (static_cast<double>(i / 3) - 0.5) * kLine.y;
  }
  sketchPrize(game, prize(), "inv_" + rows.reward);
}

}  // namespace game
