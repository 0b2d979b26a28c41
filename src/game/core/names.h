// Names carry meaning: what stands before the first underscore tells the kind of a thing, the rest is
// its own name, in words joined by underscores.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "game/core/words.h"

namespace game {

std::string GetObjectPrefix(std::string_view name);  // "rm" of "rm_castle"; empty without an underscore
std::string GetObjectName(std::string_view name);    // "castle" of "rm_castle"; empty without an underscore

Names StringDivide(std::string_view name, char at = '_');
std::string word(std::string_view name, std::size_t number);  // from 0; empty when there is none
std::string lastWord(std::string_view name);
std::optional<int> NumberFromString(std::string_view name);  // 12 of "puzzle12"

inline bool isRoom(std::string_view name) { return name.starts_with("rm_"); }
inline bool isZone(std::string_view name) { return name.starts_with("zz_"); }
inline bool isMiniGame(std::string_view name) { return name.starts_with("mg_"); }
inline bool isHiddenObjectScene(std::string_view name) { return name.starts_with("ho_"); }
inline bool isItem(std::string_view name) { return name.starts_with("inv_"); }

}  // namespace game
