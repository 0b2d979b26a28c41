// What only developers' tools ask of the engine and its window.
#pragma once

#include <string_view>

namespace engine {

namespace message {
inline constexpr std::string_view kPace = "Platform_Pace";  // a question: how much faster time goes, as a factor
// A question: how many frames a second are shown, as `rate`, and how many strokes the last one took, as `strokes`.
inline constexpr std::string_view kFrames = "Platform_Frames";
// A question: the objects whose texts, and those below them, still say what they say, while each other text says which
// font it is written in. Null when all say what they say.
inline constexpr std::string_view kFonts = "Platform_Fonts";
inline constexpr std::string_view kSilence = "Platform_Silence";  // a question: whether nothing is to be heard
}  // namespace message

}  // namespace engine
