// Goes on with a game, or begins it anew: the main story, and once that is won the bonus chapter beside it.
#pragma once

#include "game/interface/windows/modal.h"

namespace game {

// Asks first. The game that was is lost; that it has been won stays known.
void askForNewGame(Game& game, const std::string& type);

class PlayChoiceDialog : public Modal {
 public:
  explicit PlayChoiceDialog(Game& game);

  void Open(const std::string& command) override;
  void Enter() override { begin("std"); }

 private:
  void begin(const std::string& type);
};

}  // namespace game
