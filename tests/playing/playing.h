// A whole game without a window: a stepped clock, a save folder of its own, and a hand that can only do
// what a player can.
#pragma once

#include <gtest/gtest.h>

#include <filesystem>
#include <string>

#include "engine/hand.h"
#include "game/core/application.h"
#include "game/services/locks.h"
#include "game/steps/room.h"

namespace game {

struct SaveFolder {
  SaveFolder();
  ~SaveFolder();
  std::filesystem::path path;
};

// A room that is told by its rows alone.
inline ModuleMaker room(RoomRows rows) {
  return [rows = std::move(rows)](Game& game) { return std::make_unique<Room>(game, rows); };
}

class Playing {
 public:
  // The others are levels that this one leads to.
  Playing(LevelDriver driver, const std::filesystem::path& saves, engine::Config config = {},
          std::map<std::string, LevelDriver> others = {});

  engine::Engine engine;
  Application application;
  engine::Hand hand{engine};

  Game& game() { return application.game(); }
  Object& operator[](const std::string& object) { return engine.stage[object]; }

  // Each waits until the game stands still again, and then nothing may be locked.
  void click(const std::string& object);
  void drop(const std::string& item, const std::string& target);
  void drag(const std::string& piece, Point to);
  void settle();

  // The story goes on from there: all that comes before this step is done.
  void beginAt(const std::string& step);

  // Whether a save brings back what the player sees. The game is saved and loaded into a second one, and all that
  // lies in the room on screen, in its zones, in the bar and in the items that open is compared by name. Other
  // rooms catch up when they are entered, so that is when to ask about them.
  testing::AssertionResult comesBack();

 private:
  const LevelDriver driver_;
};

}  // namespace game
