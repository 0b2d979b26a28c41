// What the game asks of its window, so that something of it can be kept outside.
#pragma once

#include <string_view>

namespace engine::message {

inline constexpr std::string_view kPicture = "Platform_Picture";  // a question: can the screen be saved as `file`?
// The same of a sound: so many `seconds` of what is played from `path`.
inline constexpr std::string_view kRecording = "Platform_Recording";

}  // namespace engine::message
