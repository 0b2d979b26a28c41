// A page of the story, told over a picture.
//
// Who tells it turns the pages, and hides the dialog after the last one. A narrator whose face moves hangs below
// "obj_int_dialog_story", which stands where the face belongs.
#pragma once

#include "game/interface/dialogs/narration.h"

namespace game {

class StoryDialog : public Narration {
 public:
  explicit StoryDialog(Game& game) : Narration(game, "int_dialog_story") {}

  // A page over the same picture as before changes the text only. `next` is asked for by a click anywhere. A
  // narrator stays until another one is named.
  void Show(const std::string& picture, const std::string& text, Action next, Action skip, double skipDelay = 0,
            const std::string& narrator = "");
  void Hide() { end(); }

 private:
  void build() override;
  void portray(const std::string& narrator);

  std::string narrator_;
};

}  // namespace game
