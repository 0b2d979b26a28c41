// The running game: all its parts, made anew each time a level starts.
//
// Parts find each other here, so none of them is global and a test can run two games side by side.
// What outlives a level is the player (see Player) and the engine.
#pragma once

#include <random>

#include "game/core/level.h"
#include "game/core/player.h"
#include "game/core/words.h"
#include "game/interface/interface.h"

namespace game {

class Anim;
class Awards;
class BackgroundVideos;
class Buttons;
class Captions;
class Collectibles;
class Conversations;
class Cursors;
class CutScenes;
class Drops;
class EarlyClicks;
class Events;
class Flashbacks;
class FoundEffect;
class Gates;
class HintEffect;
class HiddenObjects;
class Hints;
class HintSearch;
class IdleClicks;
class Items;
class Locks;
class Modules;
class Navigation;
class NearView;
class Notes;
class PlaceHooks;
class PlusMarkers;
class Progress;
class Puzzles;
class Rooms;
class RoomTransitions;
class Sounds;
class Steps;
class Timers;
class Touch;
class Tutorial;
class Zones;
class ZoneTransitions;

class Game {
 public:
  Game(engine::Engine& platform, Player& player);
  ~Game();
  Game(const Game&) = delete;

  engine::Engine& platform;
  Stage& stage;
  engine::Motion& motion;
  engine::Bus& bus;
  Player& player;

  Level level;  // what is played now, as its driver has declared it

  // The story: what has happened and who acts on it.
  const std::unique_ptr<Modules> modules;
  const std::unique_ptr<Events> events;
  const std::unique_ptr<Progress> progress;
  const std::unique_ptr<Steps> steps;

  // Where the player is.
  const std::unique_ptr<PlaceHooks> hooks;
  const std::unique_ptr<Rooms> rooms;
  const std::unique_ptr<RoomTransitions> roomTransitions;
  const std::unique_ptr<Zones> zones;
  const std::unique_ptr<ZoneTransitions> zoneTransitions;
  const std::unique_ptr<Navigation> navigation;
  const std::unique_ptr<Gates> gates;

  // The rules.
  const std::unique_ptr<Hints> hints;
  const std::unique_ptr<HintSearch> hintSearch;
  const std::unique_ptr<HintEffect> hintEffect;
  const std::unique_ptr<Items> items;
  const std::unique_ptr<Drops> drops;
  const std::unique_ptr<IdleClicks> idleClicks;
  const std::unique_ptr<EarlyClicks> earlyClicks;
  const std::unique_ptr<Puzzles> puzzles;
  const std::unique_ptr<HiddenObjects> hiddenObjects;
  const std::unique_ptr<Buttons> buttons;
  const std::unique_ptr<Awards> awards;
  const std::unique_ptr<Collectibles> collectibles;

  // Services that content asks for things.
  const std::unique_ptr<Locks> locks;
  const std::unique_ptr<Timers> timers;
  const std::unique_ptr<Anim> anim;
  const std::unique_ptr<Cursors> cursors;
  const std::unique_ptr<Sounds> sounds;
  const std::unique_ptr<Captions> captions;
  const std::unique_ptr<Conversations> conversations;
  const std::unique_ptr<CutScenes> cutScenes;
  const std::unique_ptr<Flashbacks> flashbacks;
  const std::unique_ptr<Notes> notes;
  const std::unique_ptr<FoundEffect> found;
  const std::unique_ptr<NearView> nearView;
  const std::unique_ptr<BackgroundVideos> videos;
  const std::unique_ptr<PlusMarkers> plusMarkers;
  const std::unique_ptr<Touch> touch;
  const std::unique_ptr<Tutorial> tutorial;

  Interface ui;

  std::mt19937 random;  // everything left to chance draws from here, so a test can fix it

  // A scene file below assets/, named without its ending; its handlers call operations by name.
  void loadScene(const std::string& file);
};

}  // namespace game
