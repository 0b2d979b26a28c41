// How a change of rooms looks: through a black screen, or by zooming in on the gate of a close-up
// room and out again. Each transition ends exactly once, whatever is missing in the scene.
#pragma once

#include "game/core/words.h"

namespace game {

class Game;

class RoomTransitions {
 public:
  static constexpr const char* BLACK_NAME = "spr_room_black_screen";

  explicit RoomTransitions(Game& game);

  bool VIA_BLACK_SCREEN = true;  // a room may leave without it, by clearing this around one GotoRoom

  void ShowBlack(Action end);
  void HideBlack(Action end);

  static std::string gate(const std::string& zoomRoom, const std::string& parentRoom);

  // For the next Hide and Show: the close-up and the room that it belongs to.
  void SetZoomSwitch(const std::string& zoomRoom, const std::string& parentRoom);
  void Hide(const std::string& room, Action end);
  void Show(const std::string& room, Action end);

  // Moves an object so that the target stays where it is while everything grows (or shrinks back).
  void Zoom(const std::string& object, const std::string& target, bool in, Action end = {});

  // The view goes near a point of the room, and comes back.
  struct View {
    Point at;  // all else moves away from it
    double scale = 1.3;
    double stays = 0.6, back = 0.5;  // seconds; it is there after 0.8
  };
  void Look(const std::string& room, const View& view, Action end);

 private:
  void putInventoryAway(const std::string& room, bool fade);
  void arrive(const std::string& room, const Action& end);
  void fadeIn(const std::string& room, Action end);

  Game& game_;
  std::string zoomRoom_, parentRoom_;
};

}  // namespace game
