#include "game/core/events.h"

#include "game/core/game.h"
#include "game/core/rooms.h"
#include "game/rules/progress.h"

namespace game {

void Events::AddSubscriber(const std::string& event, Action func, const std::string& room) {
  subscribers_[event].push_back({room, std::move(func)});
}

void Events::AddFollower(const std::vector<std::string>& events, const Action& func, const std::string& room) {
  // A step that is played is raised moment by moment, and comes back as a whole.
  for (const std::string& event : events)
    for (const char* moment : {"", "_end"}) AddSubscriber(event + moment, func, room);
}

void Events::AddSubscribersToQueue(const std::string& event) {
  const auto found = subscribers_.find(event);
  if (found == subscribers_.end()) return;
  for (const Subscriber& subscriber : found->second) queue_.push_back(&subscriber);
}

void Events::Happen(const std::string& event) {
  game_.progress->SetEventDone(event);
  CallEventHandler(event);
}

void Events::AddListener(std::function<void(const std::string&)> listener) {
  listeners_.push_back(std::move(listener));
}

void Events::tellListeners(const std::string& event) const {
  for (const auto& listener : listeners_) game_.platform.calls([&] { listener(event); });
}

void Events::CallRoomEventHandlers(const std::string& room) {
  for (std::size_t at = 0; at < queue_.size();) {
    const Subscriber& subscriber = *queue_[at];
    if (subscriber.room != room && subscriber.room != kInstant) {
      ++at;
      continue;
    }
    queue_.erase(queue_.begin() + static_cast<std::ptrdiff_t>(at));
    game_.platform.calls(subscriber.func);
  }
}

void Events::CallEventHandler(const std::string& event) { CallEventHandler(event, game_.rooms->GetCurrentRoom()); }

void Events::CallEventHandler(const std::string& event, const std::string& room) {
  AddSubscribersToQueue(event);
  CallRoomEventHandlers(room);
}

}  // namespace game
