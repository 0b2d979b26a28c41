// One game at a time in a folder: two would overwrite each other's saved games.
//
// The system itself lets go of the folder when the game ends, however it ends.
#pragma once

#include <filesystem>

namespace engine {

class FolderLock {
 public:
  explicit FolderLock(const std::filesystem::path& folder);
  ~FolderLock();
  FolderLock(const FolderLock&) = delete;
  FolderLock& operator=(const FolderLock&) = delete;

  // Not when the folder can't be written: then no game can do harm in it.
  bool isOpenElsewhere() const { return elsewhere_; }

 private:
  int file_;
  bool elsewhere_;
};

}  // namespace engine
