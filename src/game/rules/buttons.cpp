#include "game/rules/buttons.h"

#include "engine/keys.h"
#include "game/core/game.h"
#include "game/core/game_mode.h"
#include "game/core/messages.h"
#include "game/core/module.h"
#include "game/core/names.h"
#include "game/core/navigation.h"
#include "game/core/rooms.h"
#include "game/core/zones.h"
#include "game/interface/buttons/info_button.h"
#include "game/interface/buttons/skip_button.h"
#include "game/interface/controls.h"
#include "game/interface/dialogs/scene_complete_dialog.h"
#include "game/interface/dialogs/story_dialog.h"
#include "game/interface/dialogs/teleport_dialog.h"
#include "game/interface/dialogs/text_dialog.h"
#include "game/interface/dialogs/video_dialog.h"
#include "game/interface/map/map.h"
#include "game/interface/notices/tutorial_window.h"
#include "game/interface/panels/inventory.h"
#include "game/interface/panels/item_viewer.h"
#include "game/interface/windows/modal.h"
#include "game/interface/windows/strategy_guide.h"
#include "game/interface/windows/window_stack.h"
#include "game/rules/awards.h"
#include "game/rules/early_clicks.h"
#include "game/rules/hidden_objects.h"
#include "game/services/cursors.h"
#include "game/services/locks.h"
#include "game/services/near_view.h"
#include "game/services/notes.h"
#include "game/services/sounds.h"
#include "game/services/tutorial.h"

namespace game {

Buttons::Buttons(Game& game) : game_(game), hints_(game) {
  game.platform.input.isButton = [&stage = game.stage](const Object& control) { return isPressable(stage, control); };
  const auto on = [&](std::string_view message, std::function<void(const Value&)> answer) {
    messages_.push_back(game.bus.on(message, std::move(answer)));
  };
  on(message::kHint, [this](const Value& click) { hints_.ButtonHint_Click(click.value("hint_state", false)); });
  on(message::kRules, [this](const Value&) { tellRules(); });
  on(message::kReset, [this](const Value&) { reset(); });
  on(message::kSkip, [this](const Value& click) { skip(click.value("skip_ready", false)); });
  on(message::kPin,
     [this](const Value&) { game_.ui.inventory->InventoryAutoHideSet(!game_.ui.inventory->InventoryAutoHideGet()); });
  on(message::kMap, [this](const Value&) { openMap(); });
  on(message::kMenu, [this](const Value&) { game_.ui.dialogs->Show("options", "game", true); });
  on(message::kGuide, [this](const Value&) { game_.ui.strategyGuide->Show(); });
  on(message::kNotification, [this](const Value& click) {
    const std::map<std::string, std::string> screens{{"achievement", "rm_achievements"},
                                                     {"card", "rm_cards"},
                                                     {"puzzle", "rm_screensaver"},
                                                     {"miniature", "rm_collectibles"}};
    const auto screen = screens.find(click.value("notification_type", ""));
    if (screen != screens.end()) game_.navigation->Visit(screen->second);
  });
  on(message::kLeave, [this](const Value&) {
    const std::string screen = game_.rooms->GetCurrentRoom();  // Escape may have been pressed before it was there
    if (!leaveTop() && game_.level.guests.contains(screen)) game_.modules->Find(screen)->Back();
  });
  on(message::kNothingToPointAt, [this](const Value&) {
    if (Module* scene = game_.modules->Find(game_.rooms->GetCurrentRoom())) scene->CustomHint();
  });
  on(message::kSceneIsFound, [this](const Value&) { game_.hiddenObjects->DialogHo_Show(); });
  on(message::kPrizeIsTaken, [this](const Value&) { game_.hiddenObjects->DialogHo_Hide(); });
  on(engine::message::kKey, [this](const Value& key) {
    if (key.value("code", 0) == engine::keys::kEscape) Back();
  });
  on(engine::message::kBack, [this](const Value&) { Back(); });
  on(engine::message::kToMainMenu, [this](const Value&) {
    ApplicationClose(game_);
    game_.cursors->show(CURSOR_DEFAULT);
    game_.platform.switchLevel({"menu", "game"});
  });
}

// Of what lies in the place that the player is in, only the topmost goes.
bool Buttons::leaveTop() {
  if (game_.zones->closing() || game_.ui.viewer->isClosing()) return true;  // that was meant, and goes already
  if (!game_.notes->NoteOpened().empty()) return game_.notes->NoteHide(), true;
  if (game_.ui.viewer->IsOnScreen()) return game_.ui.viewer->Hide(), true;
  if (game_.nearView->isNear()) return game_.nearView->PutBack(), true;
  if (game_.navigation->IsInSubRoom()) return game_.navigation->CloseSubRoom(), true;
  return false;
}

// One step back: whatever lies on top goes, and with nothing there the room knows the way.
void Buttons::Back() {
  if (!game_.stage[Stage::kInterfaceRoot].active) return;  // a frozen screen shows nothing new
  // A window over a film goes before it.
  if (game_.ui.windows->top().empty() && (game_.ui.video->Skip() || game_.ui.story->Skip())) return;
  if (game_.locks->any()) return game_.earlyClicks->leave();
  if (game_.platform.input.sendHome() || game_.ui.dialogs->back()) return;
  // The credits hide the whole interface, and what can't be seen must not take the key.
  if (game_.stage[Stage::kInterface].input) {
    if (game_.ui.strategyGuide->isOpen()) return game_.ui.strategyGuide->Hide();
    if (game_.ui.tutorial->Back()) return;
    if (game_.ui.won->isOpen()) return game_.ui.won->Back();
    if (game_.ui.map->isOpen()) return game_.ui.map->Close();
    if (game_.stage[game_.ui.teleport->name].input) return game_.ui.teleport->Hide();
    if (game_.ui.tutorial->isOpen()) return void(leaveTop());  // with nothing there, the tip that goes was meant
  }
  if (leaveTop()) return;
  if (Module* room = game_.modules->Find(game_.rooms->GetCurrentRoom())) room->Back();
}

// The module whose puzzle is played: puzzles inside items belong to the inventory's own module.
Module* Buttons::puzzle() const {
  return game_.modules->Find(game_.ui.viewer->IsOnScreen() ? game_.level.inventory() : game_.rooms->GetCurrentRoom());
}

void Buttons::tellRules() {
  const std::string place = game_.navigation->GetCurrentPlace();
  std::string name = game_.ui.info->ShowForGame;
  if (name.empty()) name = GetObjectName(place);
  if (game_.level.type == "scr" && name.ends_with("scr")) name.resize(name.size() - 3);
  Module* module = game_.modules->Find(place);
  const std::string rules = module ? module->GetInfoId() : "";
  game_.ui.text->ShowRules(rules.empty() ? "ifo_" + name : rules);
  game_.sounds->SoundSfx("reserved/aud_click_menu");
}

void Buttons::openMap() {
  game_.tutorial->known("tutorial_map1");
  game_.ui.map->Show();
}

void Buttons::reset() {
  if (Module* module = puzzle()) module->Reset();
  game_.sounds->SoundSfx("reserved/aud_mgreset");
}

void Buttons::skip(bool charged) {
  if (!skipsAllowed(game_)) return game_.ui.text->Show("str_skip_hardcore");
  if (!charged) return game_.ui.text->Show("str_dialog_skip_not_ready");
  game_.sounds->SoundSfx("reserved/aud_skip");
  if (!game_.navigation->IsInSubRoom() && !game_.ui.viewer->IsOnScreen()) game_.awards->CountSkipMgAchievement();
  if (Module* module = puzzle()) module->Skip();
  game_.ui.skip->Reload(1);
}

}  // namespace game
