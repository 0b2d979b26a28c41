#include "game/tools/aids.h"

#include <algorithm>
#include <chrono>
#include <sstream>
#include <thread>

#include "engine/developer.h"
#include "engine/keys.h"
#include "game/core/game.h"
#include "game/core/messages.h"
#include "game/core/module.h"
#include "game/core/names.h"
#include "game/core/navigation.h"
#include "game/core/rooms.h"
#include "game/interface/buttons/hint_button.h"
#include "game/interface/dialogs/character_dialog.h"
#include "game/interface/dialogs/story_dialog.h"
#include "game/interface/dialogs/text_dialog.h"
#include "game/interface/dialogs/video_dialog.h"
#include "game/interface/panels/item_viewer.h"
#include "game/interface/windows/message_box.h"
#include "game/interface/windows/window_stack.h"
#include "game/rules/awards.h"
#include "game/rules/collectibles.h"
#include "game/rules/hidden_objects.h"
#include "game/rules/hints.h"
#include "game/rules/progress.h"
#include "game/rules/puzzles.h"
#include "game/services/flashbacks.h"
#include "game/services/locks.h"
#include "game/services/near_view.h"
#include "game/steps/steps.h"

namespace game {

namespace {
const std::string kSlow = "tmr_tools_slow";
// What the tools themselves say.
const Names kOwnTexts{"wnd_dialog_tools", "wnd_dialog_places",   "wnd_dialog_items", "txt_tools_on",
                      "obj_tools_open",   "spr_tools_read_outs", "obj_tools_review"};
}  // namespace

Aids::Aids(Game& game) : game_(game) {
  paceAsked_ = game.bus.answer(engine::message::kPace, [this](const Value&) { return pace_; });
  fontsAsked_ =
      game.bus.answer(engine::message::kFonts, [this](const Value&) { return fonts_ ? Value(kOwnTexts) : Value(); });
  silenceAsked_ = game.bus.answer(engine::message::kSilence, [this](const Value&) { return silent_; });
  game.stage.create(Kind::Timer, kSlow, Stage::kRoot).scenery = true;
}

Aids::~Aids() { showInterface(true); }

std::vector<Command> Aids::all() {
  return {{'S', "S  Skip what is told", [this] { skipTale(); }, true},
          {' ', "Space  Skip a puzzle or a scene", [this] { skipPuzzle(); }},
          {'H', "H  The hint is ready", [this] { game_.ui.hint->Reload(0); }},
          {'N', "N  Slow, fast, usual time", [this] { changePace(); }, true},
          {0, "Fonts of all texts", [this] { fonts_ = !fonts_; }, true},
          {0, "Sound on or off", [this] { silent_ = !silent_; }, true},
          {0, "Hide effects and gates",
           [this] {
             hide({"fx_", "pfx_", "gfx_", "grm_", "gho_", "gmg_", "gzz_"}, std::string(Stage::kLevel));
           }},
          {0, "Hide gates",
           [this] {
             hide({"gfx_", "grm_", "gho_", "gmg_", "gzz_"}, std::string(Stage::kLevel));
           }},
          {'V', "V  The picture alone", [this] { showInterface(alone_); }},
          {0, "A slow machine", [this] { held_ = !held_, hold(); }, true},
          {0, "Collectibles left here", [this] { tellCollectibles(); }},
          {0, "Screen of the collectibles", [this] { visit("miniature"); }},
          {0, "Screen of the achievements", [this] { visit("achievement"); }},
          {0, "Write all hints into the log", [this] { logHints(); }},
          {0, "Phone: ask for a rating", [this] { game_.platform.device.ask("rating"); }, true},
          {0, "Phone: drag by touch", [this] { game_.platform.device.ask("drag mode", true); }, true},
          {0, "Phone: don't drag by touch", [this] { game_.platform.device.ask("drag mode", false); }, true},
          {0, "Phone: the back key", [this] { game_.platform.input.key(engine::keys::kEscape); }, true},
          {0, "Count for awards", [this] { game_.ui.ask->Ask(counts(), {{"ok"}}); }},
          {0, "Take all cards and pieces", [this] { collect(true); }, true},
          {0, "Give back cards and pieces", [this] { collect(false); }, true},
          {'U', "U  The stories are won",
           [this] {
             for (const char* type : {"std", "ext"}) game_.player.record.progress[type].common.gamewin = true;
           },
           true}};
}

Names Aids::on() const {
  Names told;
  if (pace_ != 1) told.push_back(pace_ < 1 ? "slow" : "fast");
  if (alone_) told.push_back("V is on");
  if (silent_) told.push_back("no sound");
  if (held_) told.push_back("a slow machine");
  if (fonts_) told.push_back("fonts");
  return told;
}

void Aids::follow() {
  if (alone_ && (!game_.ui.windows->top().empty() || game_.ui.text->isOpen())) showInterface(true);
}

void Aids::showInterface(bool on) {
  alone_ = !on;
  game_.stage[Stage::kInterface].visible = on;
}

bool Aids::skipTale() {
  const Object& logo = game_.stage["obj_intro_logo"];
  if (game_.stage.live(logo) && logo.input) {
    logo.onPress({logo.name, {}});
    return true;
  }
  bool told = false;
  for (Narration* tale :
       std::initializer_list<Narration*>{game_.ui.video.get(), game_.ui.story.get(), game_.ui.character.get()})
    told |= tale->Skip();
  game_.flashbacks->Skip();  // it waits for a letter to be read
  return told;
}

void Aids::skipPuzzle() {
  if (game_.locks->any()) return;  // as its button does
  game_.platform.input.sendHome();
  const std::string room = game_.rooms->GetCurrentRoom(), place = game_.navigation->GetCurrentPlace();
  if (isHiddenObjectScene(room)) {
    if (!game_.progress->IsEventDone("win_" + GetObjectName(room))) game_.hiddenObjects->DialogHo_Show();
    return;
  }
  // Small ones have no buttons, and lie open as soon as they can be won. One that is a mere click has its own hint.
  const auto open = std::ranges::find_if(game_.steps->rows(), [&](const auto& told) {
    const auto& [step, row] = told;
    return (row.step.kind == Step::Kind::Win || row.step.hint) && row.place.zz == place &&
           !game_.progress->IsEventDone(step) && (game_.stage[row.step.thing].input || game_.nearView->near() == step);
  });
  const bool none = open == game_.steps->rows().end();
  if (!none && open->second.step.kind == Step::Kind::Click) return game_.steps->perform(open->first);
  if (none && game_.puzzles->current_mg.empty()) return;
  if (isMiniGame(place)) game_.awards->CountSkipMgAchievement();
  Module* const module = game_.modules->Find(game_.ui.viewer->IsOnScreen() ? game_.level.inventory() : room);
  if (module) module->Skip();
}

void Aids::hide(const Names& kinds, const std::string& below) {
  if (std::any_of(kinds.begin(), kinds.end(), [&](const std::string& kind) { return below.starts_with(kind); }))
    game_.stage[below].visible = false;
  for (const std::string& child : game_.stage.children(below)) hide(kinds, child);
}

void Aids::changePace() { pace_ = pace_ == 1 ? 0.2 : pace_ < 1 ? 2.5 : 1; }

void Aids::collect(bool all) {
  Achievements& achievements = game_.player.record.achievements;
  for (std::vector<bool>* pieces : {&achievements.card, &achievements.puzzle}) pieces->assign(pieces->size(), all);
  game_.collectibles->Lay();  // those that lie in the rooms go with them
}

void Aids::visit(const char* screen) { game_.bus.send(message::kNotification, {{"notification_type", screen}}); }

void Aids::tellCollectibles() {
  std::string told;
  for (const Collectible& thing : game_.collectibles->left())
    if (thing.room == game_.rooms->GetCurrentRoom()) told += thing.name() + " in " + thing.place() + "\n";
  game_.ui.ask->Ask(told.empty() ? "Nothing is left here." : told, {{"ok"}});
}

void Aids::logHints() const {
  for (const auto& [event, hint] : game_.hints->hint)
    game_.platform.log.line(event + ": " + hint.type + " in " + hint.zz.value_or(hint.room) + ", by " + hint.zz_gate +
                            "; " + hint.inv_obj + " " + hint.get_obj + hint.use_place);
}

void Aids::hold() {
  if (!held_) return;
  std::this_thread::sleep_for(std::chrono::milliseconds(80));
  game_.motion.start(kSlow, 0, [this] { hold(); });
}

std::string Aids::counts() const {
  const Achievements& achievements = game_.player.record.achievements;
  std::ostringstream told;
  for (const auto& [award, count] : achievements.counter)
    told << award << ": " << count << " (" << achievements.counter_std.at(award) << " + "
         << achievements.counter_ext.at(award) << ")   ";
  return told.str();
}

}  // namespace game
