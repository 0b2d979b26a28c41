// A question with one or two answers, or a notice with one. It goes before what the answer leads to happens.
#pragma once

#include "game/interface/windows/modal.h"

namespace game {

struct Answer {
  std::string text;  // "yes" for "str_common_yes"
  Action then = {};
};

class MessageBox : public Modal {
 public:
  explicit MessageBox(Game& game);

  // The question is one of the texts "str_dialog_common_...", or the text itself. Of two answers the second is the one
  // that changes nothing, and the way back gives it. `about` is the question's %1.
  void Ask(const std::string& question, std::vector<Answer> answers, const std::string& about = "");

  void Open(const std::string& command) override;
  void Close() override { answer(answers_.size() - 1); }
  void Enter() override { answer(0); }

 private:
  void answer(std::size_t number);

  std::vector<Answer> answers_;
};

}  // namespace game
