// Somewhere in the middle of the story: everything before a step is done, and the next game goes on from there.
#pragma once

#include "playing/playing.h"
#include "story/main_game.h"

namespace game {

inline void beginAt(const SaveFolder& saves, const std::string& room, const std::string& first,
                    const LevelDriver& level = StartMainGame) {
  Playing before(level, saves.path);
  Game& game = before.game();
  ProgressStore& store = game.player.record.current();
  store.common.currentroom = room;
  for (const std::string& event : game.level.progress_names) {
    if (event == first) break;
    store.events[event].done = store.events[event].start = 1;
  }
  game.player.Save();
}

}  // namespace game
