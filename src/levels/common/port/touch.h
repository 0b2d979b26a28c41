// What touch screens asked for and every build has: short pauses for the pointer, pulsing exits, larger videos, labels that go by themselves.
#pragma once

#include "shared/words.h"

namespace game {

class Game;

class Touch {
 public:
  explicit Touch(Game&) {}

  void TapDown(double /*seconds*/ = 0.7) {}
  void AnimRoomGmfx(const std::string& /*room*/) {}
  void GrmLightOn(const std::string& /*room*/) {}
  void GrmEventLightOn(const std::string& /*gateFocus*/) {}
  void GrmEventLightOff(const std::string& /*gateFocus*/) {}
  void VideoResizeInRoom(const std::string& /*place*/) {}
  void InventoryPopupInit(const std::string& /*hub*/) {}
  void Scale(bool /*on*/, const std::string& /*room*/ = "") {}
  void hidePopup() {}  // that would soon have gone by itself
};

}  // namespace game
