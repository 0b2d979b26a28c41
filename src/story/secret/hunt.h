// The secret game: six quests, one after the other, each for some things of one kind. They look like all that lies
// around, and are what they really are only for a moment now and then.
//
// Which quest is played follows from what has been found, and from nothing else. So a game that is closed between two
// quests, or with the last find, goes on or is won.
#pragma once

#include <array>

#include "story/secret/hunt_panel.h"
#include "story/secret/records.h"

namespace game {

struct Quest {
  const char* name;
  int finds;
  const char* drawing;
};
inline constexpr std::array<Quest, 6> kQuests{{{"portrait", 4, "portrait"},
                                               {"statuette", 8, "statue"},
                                               {"croissant", 12, "croissant"},
                                               {"lily", 16, "lilies"},
                                               {"dove", 20, "dove"},
                                               {"morvane", 1, "morvane"}}};

std::string drawingOf(const std::string& quest);

// The seventh lily is "lily7sgm": found by the event "get_lily7sgm", and seen as "anm_lily7sgm".
std::string findName(const Quest& quest, int number);

class Hunt {
 public:
  explicit Hunt(Game& game);

  void enter();   // a room; the first one brings the hunt back as it was left
  void opened();  // and can be seen
  void GetPartQuest(const Quest& quest, int number);
  void leave();

 private:
  bool isFound(const Quest& quest, int number) const;
  int found(const Quest& quest) const;
  bool isOver() const { return quest_ == kQuests.size(); }
  void begin();
  void next();
  void activate();
  void show();
  void showWhetherHere();
  void win();

  Game& game_;
  HuntPanel panel_;
  std::size_t quest_ = 0;
  bool begun_ = false;
  Farewell farewell_;
};

}  // namespace game
