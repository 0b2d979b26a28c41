// Who plays. Each player has a story of their own.
#pragma once

#include "game/interface/windows/modal.h"

namespace game {

class ProfileDialog : public Modal {
 public:
  explicit ProfileDialog(Game& game);

  void Open(const std::string& command) override;
  void Close() override { OkDown(); }
  void Enter() override { OkDown(); }

 private:
  void NameDown(std::size_t line);
  void OkDown();
  void DeleteDown();
  void remove(const std::string& name);

  std::size_t current_ = 0;  // the line that is marked
};

// A new player's name, by the keys or by the letters on the screen.
class AddProfileDialog : public Modal {
 public:
  explicit AddProfileDialog(Game& game);

  void Open(const std::string& command) override;  // "new": somebody must play; "add": one more
  void Close() override;
  void Enter() override { Down(); }

 private:
  void key(const std::string& letter, const Rect& area);
  void Down();

  bool must_ = false;
};

}  // namespace game
