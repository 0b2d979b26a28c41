#include "window/places/places.h"

#include <gtest/gtest.h>

#include "playing/playing.h"
#include "story/main_game.h"
#include "story/secret/secret.h"
#include "story/spring/spring.h"

namespace window {
namespace {

TEST(Places, EveryBackdropIsOneThatCanBePainted) {
  for (const game::LevelDriver level : {game::StartMainGame, game::StartSpring, game::StartSecretGame}) {
    game::SaveFolder saves;
    game::Playing play(level, saves.path);
    int rooms = 0;
    const std::function<void(const std::string&)> look = [&](const std::string& parent) {
      for (const std::string& name : play.engine.stage.children(parent)) {
        const bool backdrop =
            name.starts_with("back rm_") || name.starts_with("back mg_") || name.starts_with("back ho_");
        rooms += backdrop;
        EXPECT_TRUE(!backdrop || placeNamed(play[name].look)) << name << " has no such kind: " << play[name].look;
        look(name);
      }
    };
    look(std::string(engine::Stage::kRoot));
    EXPECT_GT(rooms, 0);
  }
}

}  // namespace
}  // namespace window
