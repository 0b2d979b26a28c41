#include "story/menu/dialog_profile.h"

#include <algorithm>

#include "engine/keys.h"
#include "game/core/game.h"
#include "game/core/game_mode.h"
#include "game/interface/windows/message_box.h"
#include "game/interface/windows/window_stack.h"
#include "game/phone/report.h"
#include "game/phone/touch.h"

namespace game {

namespace {

using engine::ProfileStore;
const std::string kField = "ted_dialog_addprofile", kMark = "spr_dialog_profile_names_focus";

}  // namespace

void setPlayer(Game& game, const std::string& name, const Action& next) {
  const bool read = game.player.ProfileSet(name);
  const std::string news = game.platform.profiles.problem();  // an older version is played, or none can be opened
  if (!read || !news.empty()) game.ui.ask->Ask(read ? news : "corrupt", {{"ok", next}});
  else if (next) next();
}

ProfileDialog::ProfileDialog(Game& game) : Modal(game, "profile") {
  panel({760, 580}, "str_dialog_profile");
  for (std::size_t i = 0; i < ProfileStore::kMost; ++i) {
    Object& line = game.stage.create(Kind::Sprite, part("obj", "names_" + std::to_string(i + 1)), window);
    line.look = "button";
    line.label = " ";
    line.y = -188 + 46 * double(i);
    line.width = 420;
    line.height = 42;
    pressable(game, line, [this, i] { choose(i); });
    Object& name = game.stage.create(Kind::Text, part("txt", "names_" + std::to_string(i + 1)), line.name);
    name.literal = true;
    name.style = buttonText(24);
  }
  Object& mark = game.stage.create(Kind::Sprite, kMark, window);
  mark.look = "frame";
  mark.width = 432;
  mark.height = 54;
  button("left", "str_common_ok", [this] { accept(); });
  button("center", "str_dialog_profile_new", [&game] { game.ui.dialogs->Show("addprofile", "add", true); });
  button("right", "str_dialog_profile_delete", [this] { askToDelete(); });
}

void ProfileDialog::Open(const std::string&) {
  const Names names = game.platform.profiles.names();
  for (std::size_t i = 0; i < ProfileStore::kMost; ++i) {
    const std::string line = "names_" + std::to_string(i + 1);
    game.stage[part("txt", line)].text = i < names.size() ? names[i] : "";
    game.stage[part("obj", line)].input = i < names.size();
    game.stage[part("obj", line)].opacity = i < names.size() ? 1 : 0.4;
    if (i < names.size() && names[i] == game.platform.profiles.current()) choose(i);
  }
  Object& add = game.stage[part("obj", "button_center")];
  add.input = names.size() < ProfileStore::kMost;
  add.opacity = add.input ? 1 : 0.4;
}

void ProfileDialog::choose(std::size_t line) {
  current_ = line;
  game.stage[kMark].y = game.stage[part("obj", "names_" + std::to_string(line + 1))].y;
}

void ProfileDialog::accept() {
  hide();
  const Names names = game.platform.profiles.names();
  if (current_ >= names.size() || names[current_] == game.platform.profiles.current()) return;
  setPlayer(game, names[current_]);
  UpdateGameMode(game);
}

void ProfileDialog::askToDelete() {
  const Names names = game.platform.profiles.names();
  if (current_ >= names.size()) return;
  const std::string name = names[current_];
  game.ui.ask->Ask("delprofile", {{"yes", [this, name] { remove(name); }, true}, {"no"}}, name);
}

void ProfileDialog::remove(const std::string& name) {
  ProfileStore& profiles = game.platform.profiles;
  const bool mine = name == profiles.current();
  if (!profiles.remove(name)) return game.ui.ask->Ask(profiles.problem(), {{"ok"}});
  const Names left = profiles.names();
  if (left.empty()) game.player.ProfileInit();
  else if (mine) setPlayer(game, left.front());
  Open("");
  if (left.empty()) game.ui.dialogs->Show("addprofile", "new", true);
}

AddProfileDialog::AddProfileDialog(Game& game) : Modal(game, "addprofile") {
  panel({760, 470}, "str_dialog_addprofile");
  Object& paper = game.stage.create(Kind::Sprite, part("spr", "field"), window);
  paper.look = "slot";
  paper.label = " ";
  paper.y = -118;
  paper.width = 420;
  paper.height = 56;
  Object& field = game.stage.create(Kind::TextField, kField, window);
  field.y = paper.y;
  field.literal = true;
  field.input = true;
  field.longest = ProfileStore::kLongestName;
  field.inputArea = Rect{-210, -28, 420, 56};
  field.style.size = 32;
  field.style.colour = kPaperText;

  constexpr std::array rows{"QWERTYUIOP", "ASDFGHJKL", "ZXCVBNM"};
  constexpr double size = 54, step = 60;
  for (std::size_t row = 0; row < rows.size(); ++row) {
    const std::string_view letters = rows[row];
    const double left = -step * (double(letters.size()) + (row == 2 ? 1.6 : 0)) / 2, y = -64 + step * double(row);
    for (std::size_t i = 0; i < letters.size(); ++i)
      key(std::string(1, letters[i]), {left + step * double(i) + 3, y, size, size});
    if (row == 2) key("backspace", {left + step * double(letters.size()) + 3, y, size * 1.7, size});
  }
  button("left", "str_common_ok", [this] { accept(); });
  button("center", "str_common_ok", [this] { accept(); });
  button("right", "str_common_cancel", [this] { Close(); });
}

void AddProfileDialog::key(const std::string& letter, const Rect& area) {
  const bool wipes = letter == "backspace";
  button(letter, letter, area, [this, letter, wipes] {
    // They do what real keys do: large at the beginning of the name, small behind it.
    engine::Input& input = game.platform.input;
    const Object& field = game.stage[kField];
    const bool first = field.marked || field.text.empty();
    input.focus(kField);
    if (wipes) input.key(engine::keys::kBackspace);
    else input.type(first ? letter : std::string(1, char(letter[0] - 'A' + 'a')));
  });
  Object& label = game.stage[part("txt", "button_" + letter)];
  label.literal = true;
  label.text = wipes ? "⌫" : letter;
}

void AddProfileDialog::Open(const std::string& command) {
  must_ = command == "new";
  show("left", !must_);
  show("center", must_);
  show("right", !must_);
  const std::string language = game.touch->ios_lang();
  Object& field = game.stage[kField];
  field.text = language == "fr" ? "JOUEUR" : language == "de" ? "SPIELER" : "PLAYER";
  field.marked = true;
  game.platform.input.focus(kField);
  report(game, Report::AsksForName);
}

void AddProfileDialog::Close() {
  if (!must_) hide();
}

void AddProfileDialog::accept() {
  ProfileStore& profiles = game.platform.profiles;
  const std::string name = ProfileNameTrim(game.stage[kField].text);
  const Action again = [this] { game.platform.input.focus(kField); };  // a press has taken it away
  if (name.empty()) return game.ui.ask->Ask("emptyfield", {{"ok", again}});
  if (!profiles.add(name)) return game.ui.ask->Ask(profiles.problem(), {{"ok", again}});
  game.player.ProfileSet(name, true);
  report(game, Report::NameGiven);  // which is nobody's business
  hide();
  if (Modal* players = game.ui.dialogs->top()) players->Open("");
}

}  // namespace game
