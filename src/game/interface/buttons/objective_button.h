// The current objective: the button in the bar that names it, and what moves it on.
#pragma once

#include "game/interface/widget.h"

namespace game {

class ObjectiveButton : public Widget {
 public:
  explicit ObjectiveButton(Game& game);

  void SetTask(const std::string& task);
  void KeyTaskAdd(const std::string& task, Action end = {});  // told in any case; the end comes once it has been read
  void KeyTaskDone(bool announce = false);
  void KeyUpdate();  // after a level has loaded

  // Whether this event brings a new objective.
  void Update_FromSetEventDone(const std::string& event);

 private:
  void build() override;
  void press();
  void change(const std::string& task);
};

}  // namespace game
