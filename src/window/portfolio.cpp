#include "window/portfolio.h"

#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <chrono>
#include <functional>
#include <string>
#include <tuple>
#include <vector>

#include "window/png_file.h"

namespace window {

namespace fs = std::filesystem;

Portfolio::Portfolio(fs::path folder, std::uintmax_t room) : folder_(std::move(folder)), room_(room), added_(room) {}

fs::path Portfolio::fileOf(const std::string& madeFrom) const {
  return folder_ / (std::to_string(std::hash<std::string>{}(madeFrom)) + ".png");
}

Surface Portfolio::find(const std::string& madeFrom) const {
  const fs::path file = fileOf(madeFrom);
  Surface picture = readPng(file);
  std::error_code ignored;
  if (picture) fs::last_write_time(file, fs::file_time_type::clock::now(), ignored);
  return picture;
}

void Portfolio::keep(const std::string& madeFrom, const SDL_Surface& picture) {
  std::error_code error;
  fs::create_directories(folder_, error);
  // Another game may put in the same one, and either may be killed in the middle.
  static std::atomic<int> number = 0;
  const fs::path unfinished = folder_ / (std::to_string(getpid()) + "-" + std::to_string(++number) + ".new");
  if (writePng(unfinished, picture)) fs::rename(unfinished, fileOf(madeFrom), error);
  else fs::remove(unfinished, error);
  const std::uintmax_t size = fs::file_size(fileOf(madeFrom), error);
  if (!error && (added_ += size) > room_ / 8) makeRoom();
}

void Portfolio::makeRoom() {
  added_ = 0;
  std::error_code ignored;
  std::vector<std::tuple<fs::file_time_type, std::uintmax_t, fs::path>> kept;
  for (fs::directory_iterator at(folder_, ignored), end; at != end; at.increment(ignored))
    if (const std::uintmax_t size = at->file_size(ignored); !ignored)
      kept.emplace_back(at->last_write_time(ignored), size, at->path());
  std::ranges::sort(kept, std::greater{});
  std::uintmax_t all = 0;
  for (const auto& [seen, size, file] : kept)
    if ((all += size) > room_ - room_ / 8) fs::remove(file, ignored);
}

}  // namespace window
