// The player whose game this is: the record in memory and the way it reaches the disk.
//
// It lives as long as the process, while everything else is made anew for each level.
#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "game/core/record.h"

namespace game {

class Player {
 public:
  explicit Player(engine::Engine& platform) : platform_(platform) { ProfileInit(); }

  ProfileRecord record;

  // Makes a profile current, with the record that is stored for it; with `fresh`, with a new one in
  // its place. False when the stored record can't be read: the player goes on with a new one, and the
  // damaged file has been set aside.
  bool ProfileSet(std::string_view profile, bool fresh = false);
  void ProfileInit();  // an empty record, which is nobody's yet

  // A fresh start for one progress type; that it has been won once stays known.
  void ProgressReset(const std::string& type, bool gamewin = false);

  // What is newer in memory stays. False when there is nothing to play with.
  bool Load();
  // Whatever cannot be saved is said to the player. Without a record that was loaded there is nothing to save: an
  // empty one must not take the place of one that can't be read.
  bool Save();
  // On the disk when it returns, for who is about to leave: a failure must be told before.
  bool SaveNow();

  // Set while somebody plays in a window. The picture never waits for the disk then: Save() returns at once, and
  // whatever has changed is saved soon, asked for or not, so that a power cut costs a second and not an evening.
  // Without it, a save is on the disk when Save() returns.
  bool background = false;
  void Tick(double seconds);

 private:
  bool write();  // beside the game
  bool heard(bool saved);

  engine::Engine& platform_;
  bool loaded_ = false;                         // the record is the current profile's, not just an empty one
  std::shared_ptr<const ProfileRecord> saved_;  // what was handed to the disk last; null when that has failed
  bool due_ = false;                            // somebody has asked for a save
  double since_ = 0;                            // the last look at what has changed, in seconds
};

std::string ProfileNameTrim(std::string_view name);

// Sent when a save has failed, with the reason as `text`.
inline constexpr std::string_view kSaveFailed = "Event_SaveFailed";

}  // namespace game
