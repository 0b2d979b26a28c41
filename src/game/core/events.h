// The story's events, and who acts when one happens.
//
// A subscriber is bound to a place that the player enters (a room, a hidden-object scene, a
// mini-game) or is instant. Raising an event queues its subscribers and walks the queue: those of the
// walked place and the instant ones run and leave it, the others wait until the player gets there. So
// an action can change another room at the moment it is entered, and a saved game is restored by
// queueing the subscribers of all that is done.
#pragma once

#include <deque>
#include <functional>
#include <string>
#include <unordered_map>
#include <vector>

#include "game/core/words.h"

namespace game {

class Game;

inline const std::string kInstant = "instant";

class Events {
 public:
  explicit Events(Game& game) : game_(game) {}

  void AddSubscriber(const std::string& event, Action func, const std::string& room = kInstant);
  // Each time that one of them has happened, whether it was played or comes back from a saved game.
  void AddFollower(const std::vector<std::string>& events, const Action& func, const std::string& room = kInstant);
  void AddSubscribersToQueue(const std::string& event);

  // Writes an event down and raises it. The steps that are played do both for themselves, moment by moment.
  void Happen(const std::string& event);
  // Hears of each event as it is written down. Nothing of that comes back from a saved game.
  void AddListener(std::function<void(const std::string& event)> listener);
  void tellListeners(const std::string& event) const;

  // Walks the queue for a place. Subscribers may raise events themselves: each raise runs a whole walk
  // of its own before this one goes on from where it is.
  void CallRoomEventHandlers(const std::string& room);

  void CallEventHandler(const std::string& event);  // for the room on screen
  void CallEventHandler(const std::string& event, const std::string& room);

  std::size_t waiting() const { return queue_.size(); }

 private:
  struct Subscriber {
    std::string room;
    Action func;
  };

  Game& game_;
  std::unordered_map<std::string, std::deque<Subscriber>> subscribers_;  // a deque never moves its elements
  std::vector<const Subscriber*> queue_;
  std::vector<std::function<void(const std::string&)>> listeners_;
};

}  // namespace game
