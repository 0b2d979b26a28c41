// The disk cache: pictures that were painted in an earlier evening, so that this one has them at once.
//
// Nobody needs it: what is missing, damaged or can't be written is simply painted again, and what nobody has looked at
// for longest goes when there is no more room.
#pragma once

#include <atomic>
#include <cstdint>
#include <filesystem>
#include <string>

#include "window/sdl.h"

namespace window {

class Portfolio {
 public:
  explicit Portfolio(std::filesystem::path folder, std::uintmax_t room = 256 << 20);

  // Under a text that says all that the picture is made from, so that a drawing that has been changed is another one.
  // Several may look and put in at the same time.
  Surface find(const std::string& madeFrom) const;
  void keep(const std::string& madeFrom, const SDL_Surface& picture);

 private:
  std::filesystem::path fileOf(const std::string& madeFrom) const;
  void makeRoom();

  const std::filesystem::path folder_;
  const std::uintmax_t room_;
  std::atomic<std::uintmax_t> added_;  // since there was made room; much at first, when nobody has looked yet
};

}  // namespace window
