#include "story/chapter.h"

#include <iterator>
#include <sstream>

#include "game/steps/item_scenes.h"

namespace game {

void tell(Level& level, std::vector<Chapter> chapters) {
  for (const Chapter& chapter : chapters) {
    std::istringstream events(chapter.events);
    level.progress_names.insert(level.progress_names.end(), std::istream_iterator<std::string>(events), {});
    level.modules.insert(level.modules.end(), chapter.modules.begin(), chapter.modules.end());
  }
  level.items = [chapters = std::move(chapters)](Game& game) {
    std::vector<ItemSceneRows> scenes;
    for (const Chapter& chapter : chapters)
      if (chapter.items)
        for (ItemSceneRows& scene : chapter.items(game)) scenes.push_back(std::move(scene));
    return std::make_unique<ItemScenes>(game, std::move(scenes));
  };
}

}  // namespace game
