// Files that must survive a crash, a full disk and a pulled plug.
//
// A new version is written beside the old one, flushed and renamed over it, and the version before
// it is kept. A file that cannot be read is set aside, never overwritten.
#pragma once

#include <filesystem>
#include <functional>
#include <string>

namespace engine {

// What went wrong, in words for the player; empty when the file is safely written.
std::string writeSafely(const std::filesystem::path& file, const std::string& content);

enum class Found { Whole, Previous, Missing, Damaged };

// Reads the file, or the version before it when this one is damaged. `accept` says whether a content
// is whole; a damaged file is set aside under a name of its own.
struct Reading {
  Found found;
  std::string content;
};
Reading readSafely(const std::filesystem::path& file, const std::function<bool(const std::string&)>& accept);

}  // namespace engine
