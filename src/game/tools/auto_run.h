// Lets the game play itself, in a window or without one, and writes down where it got stuck and what went wrong.
//
// The player that plays by itself (see AutoPlayer) gets its turns from a timer here. On its way it also does what
// testers are curious about: it touches what belongs to no step, opens the map, leaves for the menu in the middle of
// something. How much of that, how fast, and where it begins by itself, is up to the settings "bot.*", which are
// listed in auto_run.cpp.
#pragma once

#include <filesystem>

#include "game/tools/auto_player.h"

namespace game {

class ProgressEditor;

class AutoRun {
 public:
  // Pictures are saved in the folder.
  AutoRun(Game& game, ProgressEditor& editor, const std::filesystem::path& pictures);

  ~AutoRun();

  void startOrStop();
  bool isOn() const { return player_.has_value(); }
  std::string takePicture() const;  // named after the step that comes next; says where it is

 private:
  void beginByItself();
  void start();
  void stop(const std::string& why, bool testerGoesOn = false);
  void listFaults();

  void go();
  void again(double seconds);
  bool gameStandsStill();
  void giveUp(const std::string& why);
  void over();  // the story
  void openSecretGame();
  bool leaveForMenu();

  std::string choose();
  std::optional<std::string> detour(const std::string& step);
  std::string untouched(const std::string& place);

  double number(const std::string& setting) const;

  Game& game_;
  ProgressEditor& editor_;
  const std::filesystem::path pictures_;
  std::optional<AutoPlayer> player_;  // while it plays
  engine::Subscription pace_, hints_;
  std::size_t said_ = 0;   // lines of the log before that
  double waited_ = 0;      // seconds, for the game to stand still
  std::string next_, at_;  // the step that comes next, and the one that it has come to
  int steps_ = 0;          // since the last picture
  bool handsOver_ = false;
  std::map<std::string, int> touched_;
};

}  // namespace game
