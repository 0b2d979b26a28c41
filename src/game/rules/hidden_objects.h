// What has been found in a hidden-object scene, and what follows when nothing is left to find.
//
// The record of a scene is its win event's progress entry. The panels read it when the scene opens, so a
// scene that was left half done comes back as it was.
#pragma once

#include "game/core/record.h"

namespace game {

class Game;

class HiddenObjects {
 public:
  explicit HiddenObjects(Game& game) : game_(game) {}

  // Scenes are named without their prefix.
  void InitHo(const std::string& scene);  // the first visit

  // A marked task needs something to be done in the scene before its object can be taken.
  void SetMarkedTask(const std::string& scene, const std::string& task);
  void UnmarkTask(const std::string& scene, const std::string& task);
  bool IsUnmarkedTask(const std::string& scene, const std::string& task) const;

  int found(const std::string& scene, const std::string& taskOrItem) const;  // how many objects of it

  bool isFound(const std::string& scene, const std::string& object) const;

  // An object of the task panel, or of the item panel with its entry there. Without an animation, it is up to who
  // asks what becomes of the object.
  void HoTaskFind(const std::string& scene, const std::string& object, const std::string& task,
                  bool noAnimation = false);
  void HoItemFind(const std::string& scene, const std::string& object, const std::string& entry);

  void ProcessHoStart(const std::string& scene);  // takes away what an earlier session has found

  void DialogHo_Show();  // everything is found
  void DialogHo_Hide();  // the player has seen the prize

  // Takes the place of what usually follows the next of these dialogs. A hunt inside a zone sets it.
  Action DialogHo_Hide_Custom;

 private:
  ProgressEntry& session(const std::string& scene) const;
  void complete(const std::string& scene, double pause);
  void markWon(const std::string& scene);
  std::string exit() const;  // where the scene on screen leads back to

  Game& game_;
};

}  // namespace game
