// The game from the moment the program starts until it ends: for each level it makes a new Game, and
// hands it the player.
#pragma once

#include <map>
#include <memory>
#include <string>

#include "game/core/game.h"

namespace game {

class Application {
 public:
  Application(engine::Engine& platform, std::map<std::string, LevelDriver> levels, std::string first);

  Player player;
  // Comes with each level once that has started, and goes before it.
  std::function<std::shared_ptr<void>(Game&)> companion;
  Game& game() { return *game_; }

 private:
  void begin(const engine::Start& start);

  engine::Engine& platform_;
  const std::map<std::string, LevelDriver> levels_;
  const std::string first_;
  std::random_device seed_;
  std::unique_ptr<Game> game_;
  std::shared_ptr<void> beside_;  // the companion of this level
  engine::Subscription away_, closing_;
};

}  // namespace game
