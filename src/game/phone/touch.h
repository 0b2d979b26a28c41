// What touch screens asked for, and every build has: short pauses for the pointer, exits that glow by
// themselves, larger videos, labels that go again without a hand that moves away.
#pragma once

#include <set>

#include "game/core/words.h"

namespace game {

class Game;

class Touch {
 public:
  explicit Touch(Game& game);

  // Of texts and pages that only phones need in their own language; "en" on desktops.
  std::string ios_lang() const;

  // Keeps the pointer off the level. The first pause to end ends all of them.
  void TapDown(double seconds, Action end);

  // The first time that a room is entered, what can be clicked there comes to light bit by bit.
  void AnimRoomGmfx(const std::string& room);

  // Exits to other rooms. Each pulses from the start or once the story has opened it.
  void findExits();                           // of all places, as they are before the story begins
  void GrmLightOn(const std::string& place);  // as the player enters it
  void GrmEventLightOn(const std::string& gateFocus);
  void GrmEventLightOff(const std::string& gateFocus);

  void VideoResizeInRoom(const std::string& place);

  // A tap on an item does what pointing at it and then clicking did.
  void InventoryPopupInit(const std::string& hub);

  // The label on screen goes by itself after a while, or as soon as the player goes anywhere.
  void ShowPopUp();
  void hidePopup();

  void Scale(bool on, const std::string& room = "");  // pinching zooms, where things are hidden
  void enlarges(const std::string& picture);          // it zooms this; nothing when there is none
  void resetZoom();                                   // back to the whole picture
  void fixUI();                                       // fills the gap at the bottom of one phone
  const std::string& picture() const { return picture_; }

 private:
  struct Exit {
    std::string place, gate;
    bool lit;
  };
  Exit* exitOf(const std::string& focus);
  void pulse(const std::string& focus);

  Game& game_;
  std::set<std::string> seen_;  // rooms that have come to light
  std::vector<Exit> exits_;
  std::string picture_{Stage::kLevel};
  engine::Subscription asked_;
};

}  // namespace game
