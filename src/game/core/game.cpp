#include "game/core/game.h"

#include "engine/scene_file.h"
#include "game/core/events.h"
#include "game/core/module.h"
#include "game/core/names.h"
#include "game/core/navigation.h"
#include "game/core/room_transitions.h"
#include "game/core/rooms.h"
#include "game/core/zone_transitions.h"
#include "game/core/zones.h"
#include "game/hints/hint_effect.h"
#include "game/hints/search.h"
#include "game/phone/touch.h"
#include "game/rules/awards.h"
#include "game/rules/buttons.h"
#include "game/rules/collectibles.h"
#include "game/rules/drops.h"
#include "game/rules/early_clicks.h"
#include "game/rules/gates.h"
#include "game/rules/hidden_objects.h"
#include "game/rules/hints.h"
#include "game/rules/idle_clicks.h"
#include "game/rules/items.h"
#include "game/rules/progress.h"
#include "game/rules/puzzles.h"
#include "game/services/background_videos.h"
#include "game/services/captions.h"
#include "game/services/conversations.h"
#include "game/services/cursors.h"
#include "game/services/cut_scenes.h"
#include "game/services/flashbacks.h"
#include "game/services/found_effect.h"
#include "game/services/locks.h"
#include "game/services/near_view.h"
#include "game/services/notes.h"
#include "game/services/place_hooks.h"
#include "game/services/plus_markers.h"
#include "game/services/sounds.h"
#include "game/services/tutorial.h"
#include "game/steps/steps.h"
#include "game/toolkit/anim.h"
#include "game/toolkit/timers.h"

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
      idleClicks(std::make_unique<IdleClicks>(*this)),
      earlyClicks(std::make_unique<EarlyClicks>(*this)),
      puzzles(std::make_unique<Puzzles>(*this)),
      hiddenObjects(std::make_unique<HiddenObjects>(*this)),
      buttons(std::make_unique<Buttons>(*this)),
      awards(std::make_unique<Awards>(*this)),
      collectibles(std::make_unique<Collectibles>(*this)),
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
      nearView(std::make_unique<NearView>(*this)),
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
