// What outlives the game: the players' profiles and the settings of the machine.
//
// A saved game is somebody's evening. Every write is safe against being killed (see safe_file.h), and
// what cannot be saved or read is said in plain words. File names are numbers: nothing that a player
// types becomes part of a path.
#pragma once

#include <array>
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/value.h"

namespace engine {

class ProfileStore {
 public:
  static constexpr std::size_t kMost = 8;

  explicit ProfileStore(std::filesystem::path folder);

  // The list itself can be damaged; it then reads as empty until it is written again.
  bool damaged() const { return damaged_; }
  std::vector<std::string> names() const;
  std::optional<std::string> current() const;

  bool add(std::string_view name);  // not when the name is taken, whatever its case, or all are in use
  bool remove(std::string_view name);
  bool choose(std::string_view name);  // the next load reads this profile's record

  // Loading keeps what is newer in memory: the record is read only when it has been neither loaded nor
  // saved since the profile was chosen.
  enum class Loaded { Read, Kept, Failed };
  Loaded load(Value& record);
  bool save(const Value& record);

  // Why the last operation failed, in words for the player.
  const std::string& problem() const { return problem_; }

 private:
  struct Profile {
    std::string name;
    int number;
  };

  std::filesystem::path file(int number) const;
  bool writeList();

  std::filesystem::path folder_;
  std::vector<Profile> profiles_;
  std::string current_;
  bool loaded_ = false;
  bool damaged_ = false;
  std::string problem_;
};

struct Settings {
  std::array<double, 4> volumes{1, 1, 1, 1};  // by SoundChannel
  double gamma = 1;                           // 0.5 to 1.5
  bool fullScreen = false;
  bool wideScreen = true;
  bool systemCursor = false;
  bool performanceMode = false;
};

class SettingsStore {
 public:
  explicit SettingsStore(std::filesystem::path folder) : file_(std::move(folder) / "settings.json") {}

  Settings load() const;  // what is missing or out of range has its default
  bool save(const Settings& settings);

 private:
  std::filesystem::path file_;
};

}  // namespace engine
