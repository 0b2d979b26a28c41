// Widgets for stories that need more than this one: no level has them yet. A level that wants one makes it, keeps it
// and gives it its place with Init().
#pragma once

#include "game/interface/overlay.h"

namespace game {

// A page with the player's name on it. Its button stands above the menu's.
class Diary : public Overlay {
 public:
  explicit Diary(Game& game) : Overlay(game, "int_diary", {0.5, 0.5, Both, Both}) {}

  void Show();
  void Hide();

 private:
  void build() override;
};

// Shows a room as it once was: without its exits and the places where items are used.
class VisionButton : public Widget {
 public:
  explicit VisionButton(Game& game) : Widget(game, "int_button_providence", Edge::Right) {}

  void Show();
  void Hide();

 private:
  void build() override;
  void MouseDown();

  std::string seen_;  // the room, while the vision lasts
};

// Two tabs over the bottom of a hidden-object scene. They choose whether the list of tasks or the bar of items lies
// in front, so that items can be used there.
class TaskHeader : public Widget {
 public:
  explicit TaskHeader(Game& game) : Widget(game, "int_taskheader") {}

  void Show();  // after the list of tasks has come
  void Hide();  // before it goes

 private:
  void build() override;
  void bringToFront(bool tasks);

  bool shown_ = false, tasks_ = true;
};

// On the item "inv_casket": the way into the scene "mg_casket", and back to the room that the player came from.
class CasketButton : public Widget {
 public:
  explicit CasketButton(Game& game) : Widget(game, "int_cube") {}

  void Load();  // it glows while something can be done inside

 private:
  void build() override;
  void MouseDown();
};

// Lays the scene "deploy_inv_map" of the item "inv_map" over the game.
class DeployPanel : public Overlay {
 public:
  explicit DeployPanel(Game& game) : Overlay(game, "int_deploy_inv", {1, 1, Both, Both}) {}

  void Show(const std::string& item);  // or puts away what is there
  void Hide();

 private:
  void build() override;

  std::string scene_;
};

}  // namespace game
