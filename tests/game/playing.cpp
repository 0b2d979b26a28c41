#include "game/playing.h"

#include <unistd.h>

#include <atomic>

namespace game {

SaveFolder::SaveFolder() {
  static std::atomic<int> number = 0;
  path = std::filesystem::temp_directory_path() /
         ("game-test-" + std::to_string(getpid()) + "-" + std::to_string(++number));
  std::filesystem::create_directories(path);
}

SaveFolder::~SaveFolder() { std::filesystem::remove_all(path); }

Playing::Playing(LevelDriver driver, const std::filesystem::path& saves, engine::Config config)
    : engine({ASSETS, saves}, std::move(config)), application(engine, {{"test", std::move(driver)}}, "test") {
  if (!engine.profiles.current()) {
    engine.profiles.add("Ann");
    application.player.ProfileSet("Ann", true);
  }
  engine.start();
  settle();
}

void Playing::click(const std::string& object) {
  ASSERT_EQ(hand.click(object), "");
  settle();
}

void Playing::drop(const std::string& item, const std::string& target) {
  ASSERT_EQ(hand.drop(item, target), "");
  settle();
}

void Playing::settle() {
  EXPECT_EQ(hand.settle(), "");
  EXPECT_FALSE(game().locks->any());
}

}  // namespace game
