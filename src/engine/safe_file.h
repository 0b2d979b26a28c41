// Files that must survive a crash, a full disk and a pulled plug.
//
// A new version is written beside the old one, flushed and renamed over it, and the version before
// it is kept. A file carries a sum over all of it, so that one wrong bit is noticed. One that is damaged
// is set aside under a name of its own, never overwritten. What is kept is an object with something in it.
#pragma once

#include <filesystem>
#include <functional>
#include <string>

#include "engine/texts.h"
#include "engine/value.h"

namespace engine {

// What went wrong, as it is told to the player; without a text when the file is safely written.
Sentence writeSafely(const std::filesystem::path& file, const Value& content);

enum class Found { Whole, Previous, Missing, Damaged, Closed };

using Take = std::function<bool(Value&)>;  // may keep the value, and returns false when it can't be used

// What `take` can't use is damaged, too.
// `Previous` means that the file was damaged, and the version before it was taken instead. `Closed` means that the
// system doesn't let us read it now, and `why`: it may be sound, and neither this nor writing touches it.
Found readSafely(const std::filesystem::path& file, const Take& take, std::string* why = nullptr);
Value peekSafely(const std::filesystem::path& file);  // the newest sound version, or null; changes nothing

void removeSafely(const std::filesystem::path& file);  // and the version before it

}  // namespace engine
