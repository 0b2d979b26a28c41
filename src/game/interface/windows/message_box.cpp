#include "game/interface/windows/message_box.h"

#include <algorithm>

#include "game/core/game.h"

namespace game {

namespace {
const std::string kText = "txt_dialog_common";
constexpr double kWidth = 560, kBorder = 60, kButtons = 84, kNarrow = 160;
}  // namespace

MessageBox::MessageBox(Game& game) : Modal(game, "common") {
  makeText(game, window, kText, {}, 24, kWidth - 2 * kBorder);
}

void MessageBox::Ask(const std::string& question, std::vector<Answer> answers, const std::string& about) {
  answers_ = std::move(answers);
  game.stage[kText].parameters[0] = about;
  game.ui.dialogs->Show(name, question, true);
}

void MessageBox::Open(const std::string& question) {
  const std::string known = "str_dialog_common_" + question;
  Object& text = game.stage[kText];
  text.literal = !game.platform.texts.has(known);  // a path in it may look like a parameter
  text.text = text.literal ? question : known;
  const double height = game.stage.size(text).y;
  panel({kWidth, std::max(height + 2 * kBorder + kButtons - 20, 230.0)});
  text.y = -kButtons / 2 + 6;
  const std::array<Names, 3> rows{{{"center"}, {"left", "right"}, {"left", "center", "right"}}};
  for (const std::string& side : rows.back()) game.stage.remove(part("obj", "button_" + side));
  const Names& sides = rows.at(answers_.size() - 1);
  for (std::size_t i = 0; i < sides.size(); ++i) {
    Object& made = button(sides[i], "str_common_" + answers_[i].text, [this, i] { answer(i); });
    if (sides.size() == rows.size()) made.width = kNarrow, made.x *= kNarrow / (kNarrow - 24);
  }
}

void MessageBox::answer(std::size_t number) {
  const Action then = answers_[number].then;
  hide();
  if (then) then();
}

}  // namespace game
