// A question with two or three answers, or a notice with one. It goes before what the answer leads to happens.
#pragma once

#include "game/interface/windows/modal.h"

namespace game {

struct Answer {
  std::string text;  // "yes" for "str_common_yes"
  Action then = {};
  bool final = false;  // nothing brings back what it takes, so it wants a click: Enter doesn't give it
};

class MessageBox : public Modal {
 public:
  explicit MessageBox(Game& game);

  // The question is one of the texts "str_dialog_common_...", or the text itself. Of several answers the last is the
  // one that changes nothing, and the way back gives it. `about` is the question's %1.
  void Ask(const std::string& question, std::vector<Answer> answers, const std::string& about = "");

  void Open(const std::string& command) override;
  void Close() override { answer(answers_.size() - 1); }
  void Enter() override {
    if (!answers_.front().final) answer(0);
  }

 private:
  void answer(std::size_t number);

  std::vector<Answer> answers_;
};

}  // namespace game
