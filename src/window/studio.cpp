#include "window/studio.h"

#include <algorithm>
#include <chrono>
#include <fstream>
#include <iterator>

#include "window/large_pages.h"

namespace window {

namespace fs = std::filesystem;

namespace {

constexpr std::chrono::milliseconds kLong{2};  // what is painted faster isn't worth a file

// What a picture is made from: the drawing, word for word, or this very program. Nothing, if that can't be told.
std::string sourceOf(const fs::path& drawing) {
  if (drawing.empty()) {
    std::error_code error;
    const auto built = fs::last_write_time("/proc/self/exe", error);
    return error ? "" : std::to_string(built.time_since_epoch().count());
  }
  std::ifstream file(drawing, std::ios::binary);
  return {std::istreambuf_iterator<char>(file), {}};
}

}  // namespace

Studio::Studio(const fs::path& portfolio) {
  useLargePages();
  if (!portfolio.empty()) portfolio_.emplace(portfolio);
  // One core stays for the game.
  const unsigned hands = std::clamp(std::thread::hardware_concurrency(), 2u, 4u) - 1;
  for (unsigned i = 0; i < hands; ++i) painters_.emplace_back([this] { work(); });
}

Studio::~Studio() {
  {
    const std::lock_guard guard(lock_);
    closed_ = true;
  }
  wake_.notify_all();
  for (std::thread& painter : painters_) painter.join();
}

void Studio::order(std::vector<Order> wanted) {
  {
    const std::lock_guard guard(lock_);
    orders_ = std::move(wanted);
    std::reverse(orders_.begin(), orders_.end());
  }
  wake_.notify_all();
}

std::optional<std::pair<std::string, Studio::Picture>> Studio::collect() {
  const std::lock_guard guard(lock_);
  if (done_.empty()) return {};
  auto picture = std::move(done_.back());
  done_.pop_back();
  begun_.erase(picture.first);
  return picture;
}

void Studio::work() {
  std::unique_lock guard(lock_);
  while (true) {
    wake_.wait(guard, [this] { return closed_ || !orders_.empty() || !toKeep_.empty(); });
    if (closed_) return;
    if (orders_.empty()) {
      const Kept kept = std::move(toKeep_.back());
      toKeep_.pop_back();
      guard.unlock();
      portfolio_->keep(kept.madeFrom, *kept.picture);
      guard.lock();
      continue;
    }
    const Order order = std::move(orders_.back());
    orders_.pop_back();
    if (!begun_.insert(order.name).second) continue;
    guard.unlock();
    Kept made = make(order);
    guard.lock();
    done_.emplace_back(order.name, made.picture);
    if (!made.madeFrom.empty()) toKeep_.push_back(std::move(made));
  }
}

// Says what it is made from only when it is worth keeping, and not kept yet.
Studio::Kept Studio::make(const Order& order) {
  const std::string source = portfolio_ ? sourceOf(order.drawing) : "";
  if (source.empty()) return {"", order.paint()};
  std::string madeFrom = order.name + '\n' + source;
  if (Surface known = portfolio_->find(madeFrom)) return {"", std::move(known)};
  const auto before = std::chrono::steady_clock::now();
  Picture picture = order.paint();
  const bool worthIt = picture && std::chrono::steady_clock::now() - before > kLong;
  return {worthIt ? std::move(madeFrom) : "", std::move(picture)};
}

}  // namespace window
