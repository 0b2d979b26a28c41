#include "shared/game.h"

#include "engine/scene_file.h"
#include "levels/common/hints/effect.h"
#include "levels/common/hints/search.h"
#include "levels/common/port/touch.h"
#include "levels/common/rules/buttons.h"
#include "levels/common/rules/drops.h"
#include "levels/common/rules/gates.h"
#include "levels/common/rules/hidden_objects.h"
#include "levels/common/rules/hints.h"
#include "levels/common/rules/items.h"
#include "levels/common/rules/progress.h"
#include "levels/common/rules/puzzles.h"
#include "levels/common/services/background_videos.h"
#include "levels/common/services/captions.h"
#include "levels/common/services/close_up.h"
#include "levels/common/services/conversations.h"
#include "levels/common/services/cursors.h"
#include "levels/common/services/cut_scenes.h"
#include "levels/common/services/flashbacks.h"
#include "levels/common/services/found_effect.h"
#include "levels/common/services/locks.h"
#include "levels/common/services/notes.h"
#include "levels/common/services/place_hooks.h"
#include "levels/common/services/plus_markers.h"
#include "levels/common/services/sounds.h"
#include "levels/common/steps/steps.h"
#include "levels/common/toolkit/anim.h"
#include "levels/common/toolkit/timers.h"
#include "levels/level/tutorial.h"
#include "shared/events.h"
#include "shared/module.h"
#include "shared/names.h"
#include "shared/navigation.h"
#include "shared/room_transitions.h"
#include "shared/rooms.h"
#include "shared/zone_transitions.h"
#include "shared/zones.h"

namespace game {

Game::Game(engine::Engine& engine, Player& who)
    : platform(engine),
      stage(engine.stage),
      motion(engine.motion),
      bus(engine.bus),
      player(who),
      modules(std::make_unique<Modules>(*this)),
      events(std::make_unique<Events>(*this)),
      progress(std::make_unique<Progress>(*this)),
      steps(std::make_unique<Steps>(*this)),
      hooks(std::make_unique<PlaceHooks>(engine.calls)),
      rooms(std::make_unique<Rooms>(*this)),
      roomTransitions(std::make_unique<RoomTransitions>(*this)),
      zones(std::make_unique<Zones>(*this)),
      zoneTransitions(std::make_unique<ZoneTransitions>(*this)),
      navigation(std::make_unique<Navigation>(*this)),
      gates(std::make_unique<Gates>(*this)),
      hints(std::make_unique<Hints>(*this)),
      hintSearch(std::make_unique<HintSearch>(*this)),
      hintEffect(std::make_unique<HintEffect>(*this)),
      items(std::make_unique<Items>(*this)),
      drops(std::make_unique<Drops>(*this)),
      puzzles(std::make_unique<Puzzles>(*this)),
      hiddenObjects(std::make_unique<HiddenObjects>(*this)),
      buttons(std::make_unique<Buttons>(*this)),
      locks(std::make_unique<Locks>(*this)),
      timers(std::make_unique<Timers>(*this)),
      anim(std::make_unique<Anim>(*this)),
      cursors(std::make_unique<Cursors>(*this)),
      sounds(std::make_unique<Sounds>(*this)),
      captions(std::make_unique<Captions>(*this)),
      conversations(std::make_unique<Conversations>(*this)),
      cutScenes(std::make_unique<CutScenes>(*this)),
      flashbacks(std::make_unique<Flashbacks>(*this)),
      notes(std::make_unique<Notes>(*this)),
      found(std::make_unique<FoundEffect>(*this)),
      closeUps(std::make_unique<CloseUps>(*this)),
      videos(std::make_unique<BackgroundVideos>(*this)),
      plusMarkers(std::make_unique<PlusMarkers>(*this)),
      touch(std::make_unique<Touch>(*this)),
      tutorial(std::make_unique<Tutorial>(*this)),
      ui(*this) {}

Game::~Game() = default;

void Game::loadScene(const std::string& file) {
  // "rm_square.get_lamp": the operation of that module, told the object that was pressed.
  const auto bind = [this](std::string_view call) {
    const Names names = StringDivide(call, '.');
    const std::string operation = names.size() > 1 ? names[1] : "";
    return Handler([this, module = names[0], operation](const engine::PointerEvent& event) {
      modules->Call(module, operation, event.object);
    });
  };
  engine::loadScene(platform.folders.assets / (file + ".xml"), stage, bind, platform.log);
}

}  // namespace game
