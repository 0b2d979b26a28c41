// How much help the player wants: one of three ready modes, or each kind of help by itself.
#pragma once

#include "game/interface/slider.h"
#include "game/interface/windows/modal.h"

namespace game {

class GameModeDialog : public Modal {
 public:
  explicit GameModeDialog(Game& game);

  // "options", or the progress type of the story that begins anew once the player has chosen.
  void Open(const std::string& command) override;
  void Close() override;
  void Enter() override { accept(); }

 private:
  void tick(std::size_t mode);
  void keep();
  void accept();

  std::string story_;  // that begins
  std::size_t chosen_ = 0;
};

class CustomModeDialog : public Modal {
 public:
  explicit CustomModeDialog(Game& game);

  void Open(const std::string& command) override;
  void Close() override;
  void Enter() override { Close(); }

 private:
  void showTime(const char* name, double seconds);

  std::unique_ptr<Slider> hint_, skip_;
};

}  // namespace game
