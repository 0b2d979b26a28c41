// Marks on the frozen screen that say what is wrong there, and the picture in which they are saved.
//
// Beside each picture lies a file of the same name with the notes and where they were made, so both are found again.
#pragma once

#include <filesystem>

#include "game/core/words.h"

namespace game {

class Game;

class Review {
 public:
  Review(Game& game, std::filesystem::path folder) : game_(game), folder_(std::move(folder)) {}

  bool isOn() const;
  void start(Action save);  // what its button does
  void stop();              // nothing is saved, and the game goes on
  // Why that was not possible, or where the picture is now. Either way the game goes on.
  std::string save(const std::string& nextStep);

  void follow();          // a note grows while it is written
  void scale(double by);  // the mark that is being dragged

  struct Note {
    std::string text, place;
    std::filesystem::path picture;
  };
  std::vector<Note> saved() const;
  static std::string shortName(const std::filesystem::path& picture);  // with its folder, to be read in a small window

 private:
  void mark();
  void confirm();
  void link(int number);
  std::string nameOf(const char* part, int number) const;

  Game& game_;
  const std::filesystem::path folder_;
  int marks_ = 0;
  bool writing_ = false;
};

}  // namespace game
