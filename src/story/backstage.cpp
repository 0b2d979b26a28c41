#include "story/backstage.h"

#include "game/core/game.h"
#include "game/core/level_load.h"
#include "game/core/module.h"
#include "game/core/navigation.h"
#include "game/services/place_hooks.h"
#include "game/steps/guide_writer.h"
#include "game/toolkit/has.h"
#include "game/toolkit/photograph.h"

namespace game {

namespace {

// Nothing in it leads anywhere, or says what it is or what to look for: it is a painting.
void clear(Photograph::Thing& place) {
  const Names signs{"way_on", "way_back", "loupe", "place"};
  std::erase_if(place.parts, [&](const Photograph::Thing& part) {
    return has(signs, part.looks.look) || part.name.ends_with("_taskpanel");
  });
  place.looks.label = " ";
  for (Photograph::Thing& part : place.parts) clear(part);
}

struct Backstage {
  Backstage(const Level& level, const engine::Engine& platform)
      : stage({platform.folders.assets, ""}, platform.config), nobody(stage), game(stage, nobody) {
    stage.texts = platform.texts;
    stage.drawings = platform.drawings;
    game.level = level;
  }

  Photograph of(const std::string& room) const {
    Photograph made = takePhotograph(game.stage, room, kWholeField);
    clear(made.whole);
    return made;
  }

  engine::Engine stage;
  Player nobody;
  Game game;
};

}  // namespace

std::vector<GuideChapter> guideTo(const Level& level, const engine::Engine& platform) {
  Backstage behind(level, platform);
  return writeGuide(behind.game);
}

Photograph photographOf(const Level& level, const engine::Engine& platform, const ProgressStore& progress) {
  Backstage behind(level, platform);
  makeModules(behind.game);
  ProgressStore& store = behind.nobody.record.progress[level.type];
  if (progress.common.gamestart) store = progress;
  bringBack(behind.game, store);
  const std::string& saved = store.common.currentroom;
  const std::string room = behind.game.modules->Find(saved) ? saved : level.startRoom;
  behind.game.navigation->GotoRoom(room);
  // What moves there by itself begins as the player comes in.
  behind.game.hooks->ZRMeventRun("OpenBefore", room);
  return behind.of(room);
}

std::vector<Photograph> photographsOf(const Names& rooms, const Level& level, const engine::Engine& platform) {
  Backstage behind(level, platform);
  makeModules(behind.game);
  std::vector<Photograph> all;
  for (const std::string& room : rooms) all.push_back(behind.of(room));
  return all;
}

}  // namespace game
