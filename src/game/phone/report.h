// What a phone reports of how the game is played. A computer reports nothing.
#pragma once

#include <string_view>

namespace game {

class Game;

// Whoever reads the reports knows them by these numbers.
enum class Report {
  IntroBegins = 2,
  IntroEnds,
  AsksForName,
  NameGiven,
  LevelChosen,
  ModeChosen,
  TaleBegins = 11,
  TaleEnds,
  PlaceOpened,
  SceneWon,
  PuzzleWon,
  ItemTaken,
  GuideWanted,
  TaskWanted,
  HintWanted,
};

// `about` names what it is about, and `answer` is "yes" or "no".
void report(Game& game, Report what, std::string_view about = {}, std::string_view answer = {});

}  // namespace game
