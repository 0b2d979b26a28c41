// A folder for one test alone, which is gone with it.
#pragma once

#include <cstdlib>
#include <filesystem>
#include <string>

namespace engine {

struct OwnFolder {
  OwnFolder() {
    std::string name = std::filesystem::temp_directory_path() / "game-test-XXXXXX";
    path = ::mkdtemp(name.data());
  }
  ~OwnFolder() { std::filesystem::remove_all(path); }
  OwnFolder(const OwnFolder&) = delete;

  std::filesystem::path path;
};

}  // namespace engine
