// Awards for playing well: scenes and puzzles are timed and counted while they are played, and whatever is earned is
// announced at once.
//
// What outlives the level is in the player's record: awards, counts, and for a place that is left in the middle the
// rest of its clocks. Only the collector's edition has awards, and only the two stories earn them.
#pragma once

#include "game/core/record.h"
#include "game/interface/notices/notifications.h"

namespace game {

class Game;

class Awards {
 public:
  explicit Awards(Game& game) : game_(game) {}

  void GetAchievement(const std::string& award);  // once

  // Hidden-object scenes, by their names without prefix.
  void StartHoAchievements(const std::string& scene);     // each time that one opens
  void CountTaskHoAchievement(const std::string& scene);  // something has been found
  void CountHintHoAchievement();                          // with help
  void StopHoAchievements();                              // everything has been found
  void ShowHoAchievements();                              // and the player has seen the prize

  // Mini-games.
  void StartMgAchievements(const std::string& puzzle);
  void CountSkipMgAchievement();
  void ShowMgAchievements(const std::string& puzzle);  // it has been won

  // Before the player leaves the place for long.
  void SaveAchievementsTimers(const std::string& place);

 private:
  // In time so far. Each place has a clock of its own for each award.
  struct Run {
    bool active = false;
    int counter = 0;  // things found
  };

  bool awarded() const;  // whether anything can be earned here
  Achievements& record() const;
  bool has(const std::string& award) const;
  // An award that a place can't earn any more.
  bool missed(const std::string& award, const std::string& place) const;
  void miss(const std::string& award, const std::string& place);

  void start(const std::string& award, double seconds, const std::string& place);
  void resumeFinds(int things, const std::string& place);
  void findInTime(int things, const std::string& place);
  bool stop(const std::string& award, const std::string& place);  // true when it was still in time
  void save(const std::string& award, const std::string& place);
  double left(const std::string& award, double most, const std::string& place) const;
  std::vector<int> tiers() const;
  std::optional<int> countUp(const std::string& award);

  Game& game_;
  std::map<std::string, Run> runs_;  // by clock
  std::vector<Announcement> held_;   // until the player has seen the prize
};

}  // namespace game
