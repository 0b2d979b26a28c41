// The engine's words that the whole game speaks.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/engine.h"

namespace game {

using engine::Action;
using engine::around;
using engine::Channel;
using engine::Even, engine::SpeedUp, engine::SlowDown, engine::Both;
using engine::Handler;
using engine::Keys;
using engine::Kind;
using engine::Object;
using engine::Point;
using engine::Rect;
using engine::Stage;
using engine::Value;

using Names = std::vector<std::string>;

// All that a wide screen shows. The field's own 1024 begin at 0, and a narrow screen shows no more than these.
inline constexpr Rect kWholeField{-171, 0, 1366, 768};

}  // namespace game
