// Who plays. Each player has a story of their own.
#pragma once

#include "game/interface/windows/modal.h"

namespace game {

// Makes a player current, and says first what became of a damaged save.
void setPlayer(Game& game, const std::string& name, const Action& next = {});

class ProfileDialog : public Modal {
 public:
  explicit ProfileDialog(Game& game);

  void Open(const std::string& command) override;
  void Close() override { accept(); }
  void Enter() override { accept(); }

 private:
  void choose(std::size_t line);
  void accept();
  void askToDelete();
  void remove(const std::string& name);

  std::size_t current_ = 0;  // the line that is marked
};

// A new player's name, by the keys or by the letters on the screen.
class AddProfileDialog : public Modal {
 public:
  explicit AddProfileDialog(Game& game);

  void Open(const std::string& command) override;  // "new": somebody must play; "add": one more
  void Close() override;
  void Enter() override { accept(); }

 private:
  void key(const std::string& letter, const Rect& area);
  void accept();

  bool must_ = false;
};

}  // namespace game
