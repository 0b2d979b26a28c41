// The hint and the skip button: each use costs time, as much as the game mode says, and a dial shows how
// much of it has passed.
//
// A recharge is one timer in the button's own branch. So it waits while the level is paused, or while
// another button stands in this one's place. Whether a press is answered is not decided here: it only
// tells whether the button was charged.
#pragma once

#include "game/core/record.h"
#include "game/interface/widget.h"

namespace game {

struct RechargeRow {
  std::string_view message;
  const char* field;       // of the message: whether the button was charged
  const char* configured;  // the full time in seconds is the number "<configured>_casual" or "_adv"
  bool CustomMode::*chosen;
  double CustomMode::*seconds;
  bool (*allowed)(const Game&);
  double drain;  // the first seconds of a full recharge, in which the dial runs empty
  int key;       // charges it in a build for developers
  const char* chargedSound = "";
};

class RechargeButton : public Widget {
 public:
  RechargeButton(Game& game, const std::string& name, const RechargeRow& row);

  void Show();
  void Hide();

  // From now on this share of the full time is still to run: 1 after a use, 0 makes the button ready.
  void Reload(double share, double multiplier = 1);
  double GetTime() const;  // the share still to run; a little above 1 right after a use

  virtual void MouseDown();

 protected:
  void build() override;

 private:
  double fullTime() const;
  void runDial(bool drains);
  void ready();
  void twinkle();
  void followMode(const Value& mode);

  const RechargeRow row_;
  const std::string timer_, soundTimer_, dial_, lights_;
  bool charging_ = false;
  double full_ = 0;  // seconds in which the dial goes round; 0 before the first recharge
  engine::Subscription mode_, key_;
};

}  // namespace game
