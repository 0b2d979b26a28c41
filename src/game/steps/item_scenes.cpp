#include "game/steps/item_scenes.h"

#include "game/core/events.h"
#include "game/core/game.h"
#include "game/core/messages.h"
#include "game/core/rooms.h"
#include "game/hints/hint_effect.h"
#include "game/interface/panels/item_viewer.h"
#include "game/phone/touch.h"
#include "game/rules/hints.h"
#include "game/services/place_hooks.h"
#include "game/steps/objects/note_objects.h"
#include "game/steps/objects/place_objects.h"
#include "game/steps/puzzle.h"

namespace game {

ItemScenes::ItemScenes(Game& game, std::vector<ItemSceneRows> scenes)
    : PuzzleHost(game, game.level.inventory()), scenes(std::move(scenes)) {}

void ItemScenes::Tell() {
  for (const ItemSceneRows& scene : scenes)
    tell({kItemScenes, "inv_complex_" + scene.name, "inv_" + scene.name, kInstant}, scene.steps, scene.puzzle);
}

void ItemScenes::MakeObjects() {
  for (const ItemSceneRows& scene : scenes) {
    const std::string object = "inv_complex_" + scene.name;
    game.stage.create(Kind::Group, object, Rooms::kHub);
    const Rect& area = ItemViewer::kScene;
    if (scene.puzzle.what) scene.puzzle.what->sketch(object, {area.left + area.width / 2, area.top + area.height / 2});
    makeNotes(game, object, scene.notes);  // before the steps, which may speak of them
    makeObjects(game, object, scene.steps, area);
  }
}

void ItemScenes::Init() {
  for (const ItemSceneRows& scene : scenes) {
    const std::string object = "inv_complex_" + scene.name, item = "inv_" + scene.name;
    for (const Note& note : scene.notes) game.notes->NoteInit(note);
    game.drops->nearMisses(scene.nearMisses);
    for (const auto& [moment, action] : scene.moments)
      operations[scene.name + "_" + moment] = [action = action](const std::string&) { action(); };
    if (scene.puzzle.what) game.hooks->ZRMeventAdd("PreOpenAfter", object, [this, &scene] { play(scene.puzzle); });
    // A second click on the item closes it again.
    game.stage[item].onPress = [this, object] {
      game.hintEffect->DeleteHintFx();
      game.ui.viewer->GetCurrentName() == object ? game.bus.send(message::kLeave) : game.ui.viewer->Show(object);
    };
  }
  game.touch->InventoryPopupInit("level_inv_hub");
  game.touch->fixUI();
}

std::string ItemScenes::openPlace() const { return game.ui.viewer->GetCurrentComplexInv(); }

Puzzle* ItemScenes::puzzleIn(const std::string& place) const {
  for (const ItemSceneRows& scene : scenes)
    if ("inv_complex_" + scene.name == place) return scene.puzzle.what.get();
  return nullptr;
}

}  // namespace game
