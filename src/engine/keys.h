// The codes of keys: the usual virtual-key numbers. Letters and digits have their own.
#pragma once

namespace engine::keys {

inline constexpr int kBackspace = 8, kEnter = 13, kPause = 19, kEscape = 27, kSpace = 32, kPageUp = 33, kPageDown = 34,
                     kEnd = 35, kHome = 36, kLeft = 37, kUp = 38, kRight = 39, kDown = 40, kDelete = 46,
                     kBackquote = 192;
inline constexpr int kPad = 96, kPlus = 107, kMinus = 109;  // on the number pad, which begins with the zero
inline constexpr int kF1 = 112, kF4 = 115, kF5 = 116, kF12 = 123;
inline constexpr int kAlt = 1000;  // a key that is pressed together with Alt is another key, that much further on

}  // namespace engine::keys
