// A value whose shape only its reader knows: the fields of a message, the inner state of a puzzle,
// a saved record.
#pragma once

#include <nlohmann/json.hpp>

namespace engine {

using Value = nlohmann::json;

}  // namespace engine
