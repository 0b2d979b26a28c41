#include "story/guide.h"

#include "game/core/game.h"
#include "game/core/module.h"
#include "game/steps/guide_writer.h"

namespace game {

std::vector<GuideChapter> guideTo(const Level& level, const engine::Engine& platform) {
  engine::Engine stage({platform.folders.assets, ""}, platform.config);
  stage.texts = platform.texts;
  Player nobody(stage);
  Game game(stage, nobody);
  game.level = level;
  if (game.level.items) game.modules->Add(game.level.items(game)).Tell();
  for (const ModuleMaker& maker : game.level.modules) game.modules->Add(maker(game)).Tell();
  return writeGuide(game);
}

}  // namespace game
