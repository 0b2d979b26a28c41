#include "window/studio.h"

#include <algorithm>

namespace window {

Studio::Studio() {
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

std::optional<std::pair<std::string, Surface>> Studio::collect() {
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
    wake_.wait(guard, [this] { return closed_ || !orders_.empty(); });
    if (closed_) return;
    const Order order = std::move(orders_.back());
    orders_.pop_back();
    if (!begun_.insert(order.name).second) continue;
    guard.unlock();
    Surface picture = order.paint();
    guard.lock();
    done_.emplace_back(order.name, std::move(picture));
  }
}

}  // namespace window
