// A pool of threads that paint beside the game. A sketch takes longer than a frame has, so the first sight of a place
// would stop the picture; here it is painted by others while the game goes on, and hung up when it is dry.
#pragma once

#include <condition_variable>
#include <filesystem>
#include <functional>
#include <memory>
#include <mutex>
#include <optional>
#include <set>
#include <string>
#include <thread>
#include <utility>
#include <vector>

#include "window/portfolio.h"
#include "window/sdl.h"

namespace window {

class Studio {
 public:
  using Picture = std::shared_ptr<SDL_Surface>;
  using Paint = std::function<Surface()>;  // runs on another thread, so it holds all that it needs
  struct Order {
    std::string name;
    Paint paint;
    std::filesystem::path drawing;  // that it is painted after; none where only this program knows how it looks
  };

  // What took long to paint is kept in that folder, if there is one.
  explicit Studio(const std::filesystem::path& portfolio = {});
  ~Studio();
  Studio(const Studio&) = delete;

  // What is wanted now, the most urgent first; orders that nobody has begun are forgotten.
  void order(std::vector<Order> wanted);

  // One after the other, what has been finished since.
  std::optional<std::pair<std::string, Picture>> collect();

 private:
  struct Kept {
    std::string madeFrom;
    Picture picture;
  };
  void work();
  Kept make(const Order& order);

  std::optional<Portfolio> portfolio_;
  std::mutex lock_;
  std::condition_variable wake_;
  std::vector<Order> orders_;  // the most urgent last
  std::set<std::string> begun_;
  std::vector<std::pair<std::string, Picture>> done_;
  std::vector<Kept> toKeep_;  // once nothing else is to do
  bool closed_ = false;
  std::vector<std::thread> painters_;
};

}  // namespace window
