#include "game/core/events.h"

#include "playing/playing.h"

namespace game {
namespace {

TEST(Events, RunForTheirPlaceAndDepthFirst) {
  struct Raise {
    std::string event, room;
  };
  struct Subscriber {
    std::string event, room, name;
    Raise then = {};
  };
  const struct {
    std::string what;
    std::vector<Subscriber> subscribers;
    std::vector<Raise> raised;
    std::string ran;
    std::size_t wait;
  } cases[]{
      {"other places wait", {{"e", "a", "a1"}, {"e", kInstant, "i"}, {"e", "b", "b1"}}, {{"e", "b"}}, "i b1 ", 1},
      {"once for each raise, in order, as soon as anything is raised there",
       {{"e", "b", "e1"}, {"f", "b", "f1"}},
       {{"e", "a"}, {"f", "a"}, {"e", "a"}, {"nobody listens", "b"}},
       "e1 f1 e1 ",
       0},
      {"a raise within is a whole walk of its own",
       {{"e", "a", "e1", {"f", "a"}}, {"e", "a", "e2"}, {"f", "a", "f1"}},
       {{"e", "a"}},
       "e1 e2 f1 ",
       0},
      {"a raise within for another place leaves its share of this one to the walk that goes on",
       {{"e", "a", "e1", {"f", "b"}}, {"e", "a", "e2"}, {"f", "b", "f1"}, {"f", "a", "f2"}},
       {{"e", "a"}},
       "e1 f1 e2 f2 ",
       0},
      {"which passes over as many as have gone in front of it",
       {{"e", "b", "b1"}, {"e", "a", "a1", {"nobody listens", "b"}}, {"e", "a", "a2"}, {"e", "a", "a3"}},
       {{"e", "a"}},
       "a1 b1 a3 ",
       1},
  };
  for (const auto& [what, subscribers, raised, expected, wait] : cases) {
    SCOPED_TRACE(what);
    SaveFolder saves;
    Playing play([](Game&, const std::string&) {}, saves.path);
    Events& events = *play.game().events;
    std::string ran;
    for (const auto& [event, room, name, then] : subscribers)
      events.AddSubscriber(
          event,
          [&ran, &events, name = name, then = then] {
            ran += name + " ";
            if (!then.event.empty()) events.CallEventHandler(then.event, then.room);
          },
          room);
    for (const auto& [event, room] : raised) events.CallEventHandler(event, room);
    EXPECT_EQ(ran, expected);
    EXPECT_EQ(events.waiting(), wait);
  }
}

}  // namespace
}  // namespace game
