/*
 * Turns rows of data into items of the bar that open as scenes of their own. Sketch makes their
 * objects, and Init binds steps, notes, operations and clicks to them. Reset and Skip go to the
 * puzzle of the scene that is open, which puzzle() looks up anew each time.
 */
#include "levels/common/steps/item_scenes.h"

#include "interface/complex_inv.h"
#include "levels/common/hints/effect.h"
#include "levels/common/port/touch.h"
#include "levels/common/puzzle/puzzle.h"
#include "levels/common/rules/hints.h"
#include "levels/common/rules/progress.h"
#include "levels/common/services/place_hooks.h"
#include "levels/common/steps/notes.h"
#include "levels/common/steps/sketch.h"
#include "levels/common/steps/steps.h"
#include "shared/events.h"
#include "shared/game.h"
#include "shared/rooms.h"

namespace game {

ItemScenes::ItemScenes(Game& game, std::vector<ItemSceneRows> scenes)
    : Module(game, game.level.inventory()), scenes_(std::move(scenes)) {}

void ItemScenes::Sketch() {
  for (const ItemSceneRows& scene : scenes_) {
    const std::string object = "inv_complex_" + scene.name;
    game.stage.create(Kind::Group, object, Rooms::kHub);
    sketch(game, object, scene.steps, ItemViewer::kScene);
    sketchNotes(game, object, scene.notes);
  }
}

void ItemScenes::Init() {
  for (const ItemSceneRows& scene : scenes_) {
    const std::string object = "inv_complex_" + scene.name, item = "inv_" + scene.name;
    for (const Step& step : scene.steps) game.steps->Define({name, kItemScenes, object, item, kInstant}, step);
    for (const Note& note : scene.notes) game.notes->NoteInit(note);
    // A scene "box" with a moment "open" is called as "box_open".
    for (const auto& [moment, action] : scene.moments)
      operations[scene.name + "_" + moment] = [action](const std::string&) { action(); };
    if (scene.puzzle)
      game.hooks->ZRMeventAdd("PreOpenAfter", object, [this, &scene] {
        // Until the `playable` event is done, the scene opens without starting its puzzle.
        if (game.progress->IsEventDone(scene.playable)) scene.puzzle->play();
      });
    // A second click on the item closes it again.
    game.stage[item].onPress = [this, object] {
      game.hintEffect->DeleteHintFx();
      // With another scene open, a click closes that one and doesn't switch to this item.
      game.ui.viewer->GetCurrentName().empty() ? game.ui.viewer->Show(object) : game.ui.viewer->Hide();
    };
  }
  game.touch->InventoryPopupInit("level_inv_hub");
  game.touch->fixUI();
}

// Null when no scene of these rows is open or the open one has no puzzle; the row keeps ownership.
Puzzle* ItemScenes::puzzle() const {
  const std::string open = game.ui.viewer->GetCurrentComplexInv();
  for (const ItemSceneRows& scene : scenes_)
    if ("inv_complex_" + scene.name == open) return scene.puzzle.get();
  return nullptr;
}

void ItemScenes::Reset() {
  if (Puzzle* played = puzzle()) played->Reset();
}

void ItemScenes::Skip() {
  if (Puzzle* played = puzzle()) played->Skip();
}

}  // namespace game
