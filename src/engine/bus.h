// Messages by name, between parts that do not know each other: the engine and the game, the
// buttons and the rules.
//
// Sending runs every handler, in the order in which they subscribed, before it returns. Handlers
// may subscribe, unsubscribe and send.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/calls.h"
#include "engine/value.h"

namespace engine {

// Lasts as long as somebody listens: it ends with its owner.
class [[nodiscard]] Subscription {
 public:
  Subscription() = default;
  explicit Subscription(std::shared_ptr<void> listener) : listener_(std::move(listener)) {}

 private:
  std::shared_ptr<void> listener_;
};

class Bus {
 public:
  explicit Bus(Calls& calls) : calls_(calls) {}

  Subscription on(std::string_view id, std::function<void(const Value&)> handler);
  void send(std::string_view id, const Value& fields = Value::object());

  // A question has one answerer, the latest; without any the answer is null.
  Subscription answer(std::string_view id, std::function<Value(const Value&)> answerer);
  Value ask(std::string_view id, const Value& fields = Value::object());

 private:
  using Listener = std::function<Value(const Value&)>;
  std::vector<std::weak_ptr<Listener>> listeners(std::string_view id);

  Calls& calls_;
  std::unordered_map<std::string, std::vector<std::weak_ptr<Listener>>> listeners_;
};

}  // namespace engine
