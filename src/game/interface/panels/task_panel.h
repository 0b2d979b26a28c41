// The list of what is still to find in a hidden-object scene, one line for each task. The colour of a line
// tells how things stand.
//
// A scene can bring an area of its own, "obj_<scene>_taskpanel", drawn in the scene's space where it is to
// stand; it is shown in place of the lines.
#pragma once

#include "game/interface/widget.h"

namespace game {

struct HoTask {
  std::string name;         // "aaa" of "tsk_newsstand_aaa"
  int count = 1;            // objects still to find
  bool marked = false;      // something has to be done before the object can be taken
  std::vector<Names> hint;  // groups of objects: a hint shows the first one that can be clicked as a whole
};

class TaskPanel : public Widget {
 public:
  explicit TaskPanel(Game& game) : Widget(game, "int_taskpanel") {}

  // Of other lists of things to find, too.
  static constexpr engine::Colour kOpen{0, 221 / 255.0, 235 / 255.0}, kMarked{252 / 255.0, 183 / 255.0, 78 / 255.0},
      kCompleted{155 / 255.0, 150 / 255.0, 162 / 255.0};

  struct Colours {
    engine::Colour open = kOpen, marked = kMarked, completed = kCompleted;
  } colours;

  // Something that shares the bottom of the field with the list.
  struct Neighbour {
    virtual ~Neighbour() = default;
    virtual Keys slide(bool in) = 0;  // moves with the list, and says how that moves
    virtual void found(const std::string& object, const std::string& line) = 0;  // what it is, and where it stands
  }* neighbour = nullptr;

  // What the player has found and freed on earlier visits is taken into account.
  void Show(const std::string& scene, std::vector<HoTask> tasks);
  void Hide();

  // An object of this task has been found, and may still be seen. True when now nothing is left to find.
  bool TaskComplete(const std::string& task, const std::string& object = "");
  void TaskUnmark(const std::string& task);
  void HoHintShow();

  void ShowTask13();  // the line of the last task of some scenes, which nobody sees before its time

 private:
  void build() override;
  void WideScreenUpdate() override;
  Keys slide(bool in);
  HoTask* find(const std::string& task);
  void write(const HoTask& task);
  std::size_t lineOf(const HoTask& task) const;
  void makeRoomFor(const std::string& scene);

  std::string scene_;  // empty while the panel is down
  std::vector<HoTask> tasks_;
  std::string area_;  // the scene's own
};

}  // namespace game
