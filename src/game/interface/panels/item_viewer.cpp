#include "game/interface/panels/item_viewer.h"

#include <utility>

#include "game/core/game.h"
#include "game/core/messages.h"
#include "game/core/module.h"
#include "game/core/names.h"
#include "game/core/navigation.h"
#include "game/core/rooms.h"
#include "game/core/zones.h"
#include "game/hints/hint_effect.h"
#include "game/interface/controls.h"
#include "game/interface/dialogs/teleport_dialog.h"
#include "game/interface/notices/caption_bar.h"
#include "game/interface/panels/inventory.h"
#include "game/rules/hints.h"
#include "game/rules/progress.h"
#include "game/rules/puzzles.h"
#include "game/services/locks.h"
#include "game/services/notes.h"
#include "game/services/place_hooks.h"
#include "game/steps/steps.h"

namespace game {

namespace {
constexpr double kTime = 0.5;
constexpr Rect kField{-683, -384, 1366, 768};

std::string itemOf(const std::string& scene) { return word(scene, 2); }
}  // namespace

void ItemViewer::build() {
  game.stage[name].depth -= 0.5;  // behind the bar, from which items are dropped on the scene
  game.stage[skin].x = 512;
  game.stage[skin].y = 384;
  const Action close = [this] { game.bus.send(message::kLeave); };  // what lies on the scene goes first
  Object& back = part(Kind::Sprite, "spr_int_complex_inv_impl_back", "shade", kField);
  back.depth = -1;
  back.input = true;
  back.onPress = close;
  const double right = kScene.left + kScene.width, bottom = kScene.top + kScene.height;
  const auto exit = [&](const std::string& object, const char* label, const Rect& area, CursorId cursor) {
    Object& button = part(Kind::Sprite, object, "button", area);
    button.depth = 1;
    button.label = label;
    pressable(game, button, close, {.cursor = cursor});
  };
  exit(kExit, "×", {right - 23, kScene.top - 23, 46, 46}, CURSOR_HAND);
  exit("obj_int_complex_inv_impl_exit", "▼", {-70, bottom + 6, 140, 32}, CURSOR_DOWN);
  game.stage["obj_int_complex_inv_impl_exit"].depth = -0.5;  // a letter that is read in the scene may reach over it
  pauseWithLevel();
  awaitShow();
}

// The level's inventory module may have a word in each moment of a scene.
void ItemViewer::execute(const std::string& scene, const std::string& moment, const std::string& operation) {
  const Module* inventory = game.modules->Find(game.level.inventory());
  game.hooks->around(moment, scene, [&] {
    if (!inventory) return;
    const auto found = inventory->operations.find(itemOf(scene) + "_" + operation);
    if (found != inventory->operations.end()) game.platform.calls([&] { found->second(""); });
  });
}

void ItemViewer::Show(const std::string& scene) {
  // The room on its way may be a puzzle, which needs the buttons for itself.
  if (!added() || !game.stage.exists(scene) || game.rooms->switching()) return;
  if (state_ != State::Hidden) {
    game.notes->NoteHide();
    Hide();
    if (!isClosing()) return;
    next_ = scene;
    return game.locks->LockCustom("complex", true);
  }
  state_ = State::Showing;
  scene_ = scene;
  game.hintEffect->DeleteZzHintFx(skin);
  Object& object = game.stage[scene];
  object.clip = kField;
  object.inputArea = kScene;  // a press that finds nothing in it must not close it
  game.stage.attach(scene, skin);
  game.notes->NoteHide();
  game.ui.teleport->Hide();
  if (game.navigation->IsInSubRoom() && !game.zones->closing()) game.navigation->CloseSubRoom();
  game.locks->LockCustom("complex", true);
  appear(Channel::Opacity, {{0, Both, 0}, {kTime, Both, 1}}, [this] { shown(); });
  WidgetSetInput(true);  // what is clicked as it appears is done once it is there
  game.platform.input.restHere();
  grow(true);
  execute(scene, "PreOpen", "preopen");
}

void ItemViewer::shown() {
  game.locks->LockCustom("complex", false);
  state_ = State::Shown;
  game.ui.caption->MakeRoom();
  execute(scene_, "Open", "open");
}

void ItemViewer::grow(bool on) {
  const std::string slot = game.ui.inventory->slotOf("inv_" + itemOf(scene_));
  const double x = game.stage.exists(slot) ? game.stage.positionIn(slot, skin).x : 0;
  const engine::Key small{0, Even, 0, 0}, whole{0, Even, 1, 1}, there{0, Even, x, 384}, here{0, Even, 0, 0};
  const auto way = [](engine::Key from, engine::Key to) { return Keys{from, {kTime, SlowDown, to.a, to.b}}; };
  game.motion.animate(scene_, Channel::Scale, on ? way(small, whole) : way(whole, small));
  game.motion.animate(scene_, Channel::Position, on ? way(there, here) : way(here, there));
}

void ItemViewer::Hide() {
  next_.clear();
  if (state_ != State::Shown) return;
  // The last pick-up has closed the viewer, or is still being played and will.
  if (takeWhatIsLeft() && (state_ != State::Shown || game.locks->any())) return;
  leave();
}

bool ItemViewer::takeWhatIsLeft() {
  if (!game.hints->ZzCompleteCheck(scene_, "get", true) || game.hints->ZzCompleteCheck(scene_, "get")) return false;
  Names left;
  for (const auto& [event, record] : game.hints->hint)
    if (record.zz == scene_ && record.type == "get" && !game.progress->IsEventDone(event)) left.push_back(event);
  for (const std::string& event : left) game.steps->perform(event);
  return true;
}

void ItemViewer::leave() {
  state_ = State::Hiding;
  giveWay();
  vanish(Channel::Opacity, {{0, Both, 1}, {kTime, Both, 0}}, [this] {
    game.stage.attach(scene_, Rooms::kHub);  // like a zone that has closed
    state_ = State::Hidden;
    execute(std::exchange(scene_, ""), "Close", "close");
    game.locks->LockCustom("complex", false);
    if (!next_.empty()) Show(std::exchange(next_, ""));
  });
  grow(false);
  execute(scene_, "PreClose", "preclose");
  const std::string puzzle = game.puzzles->current_mg;
  const ProgressEntry* win = game.progress->find("win_" + puzzle);
  if (win && win->isHalfDone()) game.puzzles->MiniGameHide(puzzle, false);
}

}  // namespace game
