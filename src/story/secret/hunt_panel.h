// What the player of the secret game has around the picture: the clock, what is looked for and how many of it have
// been found, a bar of six parts, one for each quest, and the way out.
#pragma once

#include "game/interface/widget.h"

namespace game {

// Where the quest is told on a narrow field. Nothing that could be found lies behind it.
inline constexpr Rect kQuestPaper{49, 26, 96, 132};

class HuntPanel : public Widget {
 public:
  HuntPanel(Game& game, Action leave) : Widget(game, "int_panelsgm"), leave_(std::move(leave)) {}

  void StartTimer(double seconds);
  double GetTime() const;
  void StopTimer();
  void keepTime();  // and shows it. So does every tick, for a program can end at any moment

  // "croissant", and how many: "2/12". Another quest slides in when the one before has gone; none stays away.
  void SetCurQuest(const std::string& quest = "", const std::string& count = "");
  void SetCurQuestGray(bool on);  // nothing of it is here

  void SetPrgBar(std::size_t full);  // parts of the bar
  void AnimPrgBar(std::size_t full, Action end = {});

 private:
  void build() override;
  void WideScreenUpdate() override;
  void tick();
  void slide(double to, Action end = {});

  const Action leave_;
  std::string CurQuestShowed, count_;
};

}  // namespace game
