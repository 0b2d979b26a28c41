// What outlives the game: the players' profiles and the settings of the machine.
//
// A saved game is somebody's evening. Every write is safe against being killed (see safe_file.h), and
// what cannot be saved or read is said in plain words. File names are numbers: nothing that a player
// types becomes part of a path.
#pragma once

#include <array>
#include <filesystem>
#include <functional>
#include <future>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/texts.h"
#include "engine/value.h"

namespace engine {

class ProfileStore {
 public:
  static constexpr std::size_t kMost = 8;
  static constexpr std::size_t kLongestName = 10;  // in characters

  ProfileStore(std::filesystem::path folder, const Texts& texts);

  // A list that is lost is made anew from the records, each of which knows its player. It is damaged, and
  // empty until it is written again, only when none of them can be read either. They stay on the disk, and
  // no new profile gets the file of an old one.
  bool damaged() const { return damaged_; }
  std::vector<std::string> names() const;  // the newest last

  // The profile chosen last, or the first one when that is gone. None only when there are no profiles.
  std::optional<std::string> current() const;

  // Names are the same whatever the case of A to Z. Adding chooses nothing, and fails when the name is taken
  // or all places are. A player whom the disk refuses (see problem()) can play all the same, until the game ends.
  bool add(std::string_view name);
  bool remove(std::string_view name);

  // The next load reads this profile's record. A choice that can't be written down (see problem())
  // holds until the game ends. After a name that isn't listed nothing is chosen.
  bool choose(std::string_view name);
  bool chosen() const { return chosen_; }  // the record in memory is the current profile's

  // Loading keeps what is newer in memory: the record is read only when it has been neither loaded nor
  // saved since the profile was chosen. It fails when nothing stored can be read, and for a profile
  // that has never been saved. A record that `usable` refuses counts as damaged; it gets the version
  // before it then.
  enum class Loaded { Read, Kept, Failed };
  Loaded load(Value& record, const std::function<bool(const Value&)>& usable = {});

  // Not before a profile was chosen or loaded: what is in memory then is nobody's, or that of a
  // profile just removed, and must not end up in the file of another.
  bool save(Value record);  // and waits for the disk

  // The same beside the game, which goes on at once; `record` is called there, too. One record is written after
  // the other: a second call, and whatever else needs the files, waits for the first. False when there is nobody
  // to save for.
  bool saveBeside(std::function<Value()> record);
  bool saving() const { return writing_.valid(); }  // until saved() has told how it went
  std::optional<bool> saved();                      // null as long as the disk is busy
  bool finish();                                    // waits for the disk, and tells the same

  // What the last operation could not do, in words for the player. After `Read` it tells that the
  // newest save was damaged and an older one is played.
  std::string problem() const { return texts_.text(problem_); }

 private:
  struct Profile {
    std::string name;
    int number;
  };

  const Profile* find(std::string_view name) const;
  const Profile* player() const;
  std::filesystem::path file(int number) const { return folder_ / (std::to_string(number) + ".json"); }
  std::set<int> numbers() const;  // of all files, also those that no list knows
  int freeNumber() const;
  void findPlayers();
  bool writeList();
  bool refuse(Sentence problem);

  std::filesystem::path folder_;
  const Texts& texts_;
  std::vector<Profile> profiles_;
  int current_ = 0;
  bool chosen_ = false;  // the record in memory belongs to the current profile
  bool loaded_ = false;  // and is no older than the stored one
  bool damaged_ = false;
  Sentence problem_;
  std::future<Sentence> writing_;  // what went wrong; it ends before the store does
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
  SettingsStore(std::filesystem::path folder, const Texts& texts)
      : file_(std::move(folder) / "settings.json"), texts_(texts) {}

  Settings load() const;  // what is missing or out of range has its default
  bool save(const Settings& settings);

  std::string problem() const { return texts_.text(problem_); }  // why the last save failed

 private:
  std::filesystem::path file_;
  const Texts& texts_;
  Sentence problem_;
};

}  // namespace engine
