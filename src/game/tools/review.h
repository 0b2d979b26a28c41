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
  // Says where the picture is now, or why not. Either way the game goes on.
  std::string save(const std::string& nextStep);

  void follow();          // a note grows while it is written
  void scale(double by);  // the mark that is being dragged

  struct Note {
    std::string text, place;
    std::filesystem::path picture;
  };
  std::vector<Note> saved() const;

 private:
  void mark();
  void write();
  void confirm();
  void link(int number);
  std::string nameOf(const char* part, int number) const;

  Game& game_;
  const std::filesystem::path folder_;
  int marks_ = 0;
  bool writing_ = false;
};

}  // namespace game
