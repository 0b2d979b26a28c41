#include "engine/bus.h"

#include <algorithm>

namespace engine {

namespace {
// Questions and messages of one name are kept apart.
std::string question(std::string_view id) { return "?" + std::string(id); }
}  // namespace

Subscription Bus::on(std::string_view id, std::function<void(const Value&)> handler) {
  auto listener = std::make_shared<Listener>([handler = std::move(handler)](const Value& fields) {
    handler(fields);
    return Value();
  });
  listeners_[std::string(id)].push_back(listener);
  return Subscription(listener);
}

Subscription Bus::answer(std::string_view id, std::function<Value(const Value&)> answerer) {
  auto listener = std::make_shared<Listener>(std::move(answerer));
  listeners_[question(id)].push_back(listener);
  return Subscription(listener);
}

void Bus::send(std::string_view id, const Value& fields) {
  // One call around them all, so that a level switch waits until everybody has been told.
  calls_([&] {
    // A handler may end the subscription of one that comes after it, and with it the listener's owner.
    for (const auto& listening : listeners(id))
      if (const auto listener = listening.lock()) calls_([&] { (*listener)(fields); });
  });
}

Value Bus::ask(std::string_view id, const Value& fields) {
  Value answer;
  const auto answerers = listeners(question(id));
  if (!answerers.empty())
    if (const auto latest = answerers.back().lock()) calls_([&] { answer = (*latest)(fields); });
  return answer;
}

std::vector<std::weak_ptr<Bus::Listener>> Bus::listeners(std::string_view id) {
  const auto found = listeners_.find(std::string(id));
  if (found == listeners_.end()) return {};
  std::erase_if(found->second, [](const auto& listener) { return listener.expired(); });
  return found->second;
}

}  // namespace engine
