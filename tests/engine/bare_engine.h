// The engine as the game gets it, without files and with a clock that the test steps.
#pragma once

#include <gtest/gtest.h>

#include "engine/engine.h"

namespace engine {

class BareEngine : public ::testing::Test {
 protected:
  // A square of 100 around its own position.
  Object& square(std::string_view name, std::string_view parent = Stage::kRooms, Point at = {}) {
    Object& object = stage.create(Kind::Sprite, name, parent);
    object.width = object.height = 100;
    object.x = at.x;
    object.y = at.y;
    object.input = true;
    return object;
  }

  // For what is interesting only in the order in which it happens.
  Action note(const std::string& what) {
    return [this, what] { happened += (happened.empty() ? "" : " ") + what; };
  }
  std::string happened;

  Engine engine{Folders{"no assets", "no saves"}};
  Stage& stage = engine.stage;
  Motion& motion = engine.motion;
  Input& input = engine.input;
};

}  // namespace engine
