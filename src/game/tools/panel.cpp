#include "game/tools/panel.h"

#include <algorithm>

#include "engine/letters.h"
#include "game/core/game.h"

namespace game {

namespace {

constexpr Point kSize{1000, 744};
constexpr Rect kLines{-484, -306, 968, 576};
constexpr int kColumns = 4;
constexpr double kWide = kLines.width / kColumns, kField = 300;
constexpr engine::Colour kColours[]{{0.2, 0.15, 0.13}, {0.75, 0.1, 0.05}, {0.5, 0.47, 0.4}};

// Scripts click it too, and their words end with a blank.
std::string nameOf(const DeveloperPanel::Line& line) {
  std::string name = "line_" + line.text;
  std::replace(name.begin(), name.end(), ' ', '_');
  return name;
}

}  // namespace

DeveloperPanel::DeveloperPanel(Game& owner, std::vector<Tab> tabs, Run run)
    : Modal(owner, "tools"), tabs_(std::move(tabs)), run_(std::move(run)) {
  panel(kSize);
  const double wide = kLines.width / double(tabs_.size() + 1);
  for (std::size_t i = 0; i < tabs_.size(); ++i)
    button("tab_" + tabs_[i].name, tabs_[i].name, {kLines.left + wide * double(i), -360, wide - 8, 42},
           [this, i] { Open(tabs_[i].name); });
  button("close", "Close", {kLines.left + wide * double(tabs_.size()), -360, wide, 42}, [this] { hide(); });

  const Object& paper = makeSheet(game, window, part("spr", "field"), "slot", {-484, kField - 20, 500, 40});
  Object& field = game.stage.create(Kind::TextField, part("ted", "field"), window);
  field.x = paper.x;
  field.y = paper.y;
  field.literal = field.input = true;
  field.longest = 60;
  field.inputArea = Rect{-250, -20, 500, 40};
  field.style = buttonText(18, {1, 0.95, 0.8});
  makeText(game, window, part("txt", "said"), {0, 346}, 17, kLines.width).literal = true;

  const auto below = [&](const char* name, const char* text, double left, double width, Action press) {
    button(name, text, {left, kField - 21, width, 42}, std::move(press));
  };
  below("enter", "Run", 24, 90, [this] { Enter(); });
  below("keys", "Keys", 122, 90, [this] { keyboard(); });
  below("back", "<", 374, 50, [this] { page(-1); });
  below("on", ">", 432, 50, [this] { page(1); });
}

void DeveloperPanel::Open(const std::string& tab) {
  const auto found = std::find_if(tabs_.begin(), tabs_.end(), [&](const Tab& other) { return other.name == tab; });
  if (found != tabs_.end()) tab_ = static_cast<std::size_t>(found - tabs_.begin());
  for (const Tab& other : tabs_)
    game.stage[part("obj", "button_tab_" + other.name)].tint =
        other.name == tabs_[tab_].name ? engine::Colour{} : engine::Colour{0.7, 0.7, 0.7};
  first_ = 0;
  say(tabs_[tab_].help);
  write("");
  list();
}

void DeveloperPanel::Enter() {
  const std::string typed = game.stage[part("ted", "field")].text;
  if (!typed.empty()) say(run_(typed));
}

void DeveloperPanel::follow() {
  const std::string& typed = game.stage[part("ted", "field")].text;
  if (game.stage.live(game.stage[window]) && typed != typed_) {
    typed_ = typed;
    first_ = 0;
    list();
  }
}

void DeveloperPanel::write(const std::string& text) {
  game.stage[part("ted", "field")].text = typed_ = text;
  game.platform.input.focus(part("ted", "field"));
}

void DeveloperPanel::say(const std::string& text) { game.stage[part("txt", "said")].text = text; }

void DeveloperPanel::page(int columns) {
  first_ = std::max(first_ + columns, 0);
  list();
}

void DeveloperPanel::list() {
  std::vector<Line> lines = tabs_[tab_].lines();
  // A statement fits the line up to its bracket.
  const std::string wanted = typed_.substr(0, typed_.find_first_of("(="));
  std::erase_if(lines, [&](const Line& line) { return line.text.find(wanted) == line.text.npos; });
  if (!wanted.empty()) say(lines.empty() ? "Not found" : "Found: " + std::to_string(lines.size()));

  const std::string group = part("obj", "list");
  game.stage.create(Kind::Group, group, window).input = true;
  const double high = game.platform.config.onDevice() ? 32 : 24;  // fingers are wider
  const int rows = static_cast<int>(kLines.height / high), count = static_cast<int>(lines.size());
  first_ = std::clamp(first_, 0, std::max((count + rows - 1) / rows - kColumns, 0));
  for (int i = first_ * rows; i < std::min(count, (first_ + kColumns) * rows); ++i) {
    const Line& line = lines[static_cast<std::size_t>(i)];
    const int place = i - first_ * rows;
    Object& text = makeText(game, group, part("txt", nameOf(line)),
                            {kLines.left + kWide * (place / rows + 0.5), kLines.top + high * (place % rows + 0.5)}, 15);
    text.literal = true;
    text.text = line.text;
    while (text.style.size > 13 && game.stage.size(text).x > kWide - 8) --text.style.size;
    // A long note is read where it leads to.
    for (std::string begins = line.text; !begins.empty() && game.stage.size(text).x > kWide - 8;) {
      engine::dropLastLetter(begins);
      text.text = begins + "…";
    }
    text.width = kWide - 8;
    text.height = high;
    text.style.align = engine::TextStyle::Align::Left;
    text.style.colour = kColours[line.state];
    text.input = true;
    text.inputArea = Rect{-kWide / 2, -high / 2, kWide, high};
    text.onPress = line.press;
    game.cursors->showOver(text, CURSOR_HAND);
  }
  for (const auto& [arrow, there] :
       {std::pair("back", first_ > 0), std::pair("on", (first_ + kColumns) * rows < count)})
    show(arrow, there);
}

void DeveloperPanel::keyboard() {
  const std::string group = part("obj", "keyboard");
  if (game.stage.exists(group)) return game.stage.remove(group);
  Object& paper = makeSheet(game, window, group, "panel", {-400, 19, 800, 250});
  paper.depth = 5;
  paper.input = true;
  const Names rows{"1234567890", "qwertyuiop", "asdfghjkl_", "zxcvbnm.-=", "XYOIDR()\" "};
  constexpr double size = 46;
  for (std::size_t row = 0; row < rows.size(); ++row)
    for (std::size_t i = 0; i < rows[row].size(); ++i)
      key(std::string(1, rows[row][i]), {-340 + 62 * double(i), -118 + (size + 2) * double(row), 58, size});
  key("⌫", {282, -118, 90, size});
}

void DeveloperPanel::key(const std::string& letter, const Rect& area) {
  const std::string name = part("obj", "key") + "_" + letter;
  makeButton(game, part("obj", "keyboard"), name, area, letter, [this, letter] {
    constexpr int backspace = 8;
    game.platform.input.focus(part("ted", "field"));
    if (letter == "⌫") game.platform.input.key(backspace);
    else game.platform.input.type(letter);
  });
  Object& label = game.stage["txt_dialog_tools_key_" + letter];
  label.literal = true;
}

}  // namespace game
