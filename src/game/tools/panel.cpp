#include "game/tools/panel.h"

#include <algorithm>
#include <cctype>

#include "engine/keys.h"
#include "engine/letters.h"
#include "game/core/game.h"
#include "game/steps/objects/small_view.h"

namespace game {

namespace {

constexpr Point kSize{1000, 744};
constexpr Rect kLines{-484, -306, 968, 576};
constexpr int kColumns = 4;
constexpr double kWide = kLines.width / kColumns, kField = 300, kShade = 0.75;
constexpr Point kView{440, 290};
const std::string kShift = "Shift";
constexpr engine::Colour kColours[]{{0.2, 0.15, 0.13}, {0.75, 0.1, 0.05}, {0.3, 0.26, 0.22}};

// Scripts click it too, and their words end with a blank.
std::string nameOf(const DeveloperPanel::Line& line) {
  std::string name = "line_" + line.text;
  std::replace(name.begin(), name.end(), ' ', '_');
  return name;
}

std::string inSmall(std::string text) {
  std::ranges::transform(text, text.begin(), [](unsigned char letter) { return std::tolower(letter); });
  return text;
}

engine::Colour paperOf(const DeveloperPanel::Line& line) {
  const engine::Colour paper = line.paper.value_or(engine::Colour{0.95, 0.88, 0.72});
  const double light = line.state == DeveloperPanel::Line::Done ? 0.8 : 1;
  return {paper.r * light, paper.g * light, paper.b * light};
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
  write("");
  list();
}

void DeveloperPanel::Enter() {
  follow();  // or what comes of it would be written over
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
  lines_ = tabs_[tab_].lines();
  // A statement fits the line up to its bracket.
  const std::string wanted = inSmall(typed_.substr(0, typed_.find_first_of("(=")));
  std::erase_if(lines_, [&](const Line& line) { return inSmall(line.text).find(wanted) == std::string::npos; });
  tellFound();

  game.stage.create(Kind::Group, part("obj", "list"), window).input = true;
  game.stage.remove(part("obj", "place"));
  const double high = game.platform.config.onDevice() ? 32 : 24;  // fingers are wider
  const int rows = static_cast<int>(kLines.height / high), count = static_cast<int>(lines_.size());
  first_ = std::clamp(first_, 0, std::max((count + rows - 1) / rows - kColumns, 0));
  for (int i = first_ * rows; i < std::min(count, (first_ + kColumns) * rows); ++i) {
    const int place = i - first_ * rows;
    add(static_cast<std::size_t>(i),
        {kLines.left + kWide * (place / rows), kLines.top + high * (place % rows), kWide, high});
  }
  for (const auto& [arrow, there] :
       {std::pair("back", first_ > 0), std::pair("on", (first_ + kColumns) * rows < count)})
    show(arrow, there);
}

void DeveloperPanel::tellFound() {
  say(typed_.empty() ? tabs_[tab_].help : lines_.empty() ? "Not found" : "Found: " + std::to_string(lines_.size()));
}

void DeveloperPanel::add(std::size_t number, const Rect& area) {
  const Line& line = lines_[number];
  const std::string group = part("obj", "list");
  const Rect inside{area.left + 2, area.top + 1, area.width - 4, area.height - 2};
  Object& paper = makeSheet(game, group, part("spr", nameOf(line)), "flat", inside);
  paper.opacity = line.paper ? 1 : 0;
  paper.tint = paperOf(line);
  Object& text =
      makeText(game, group, part("txt", nameOf(line)), {area.left + area.width / 2, area.top + area.height / 2}, 15);
  text.literal = true;
  const std::string words = line.mark.empty() ? line.text : line.mark + "  " + line.text;
  text.text = words;
  fitLine(game, text, kWide - 12, 13);
  // A long note is read where it leads to.
  for (std::string begins = words; !begins.empty() && game.stage.size(text).x > kWide - 12;) {
    engine::dropLastLetter(begins);
    text.text = begins + "…";
  }
  text.width = kWide - 12;
  text.height = area.height;
  text.style.align = engine::TextStyle::Align::Left;
  const bool dark = line.paper && line.paper->g < 0.5;
  text.style.colour = dark ? engine::Colour{1, 0.95, 0.85} : kColours[line.state];
  text.input = true;
  text.inputArea = Rect{-area.width / 2, -area.height / 2, area.width, area.height};
  text.onPress = line.press;
  text.onEnter = [this, number] { point(number, true); };
  text.onLeave = [this, number] { point(number, false); };
}

// Shows what a click would do, and where.
void DeveloperPanel::point(std::size_t number, bool on) {
  if (number >= lines_.size()) return;  // the click itself has made the list shorter
  game.cursors->ShCur(on ? CURSOR_HAND : CURSOR_DEFAULT);
  const Line& line = lines_[number];
  const bool back = line.state == Line::Done;
  for (std::size_t i = 0; i < lines_.size(); ++i) {
    const bool sameWay = (lines_[i].state == Line::Done) == back;
    const bool meant = i == number ? !back : line.inOrder && sameWay && (i > number) == back;
    Object& paper = game.stage[part("spr", nameOf(lines_[i]))];
    const engine::Colour usual = paperOf(lines_[i]);
    paper.tint = on && meant ? engine::Colour{usual.r * kShade, usual.g * kShade, usual.b * kShade} : usual;
    paper.opacity = lines_[i].paper || (on && meant) ? 1 : 0;
  }
  const std::string view = part("obj", "place");
  game.stage.remove(view);
  if (line.told.empty()) return;
  if (!on) return tellFound();
  say(line.told);
  if (line.place.empty()) return;
  // On the half where the pointer isn't.
  Object& seen = makeView(game, line.place, view, window, kView);
  seen.x = game.stage.fromField(window, game.platform.input.pointer()).x > 0 ? -kLines.width / 4 : kLines.width / 4;
  seen.depth = 4;
}

void DeveloperPanel::keyboard() {
  const std::string group = part("obj", "keyboard");
  if (game.stage.exists(group)) return game.stage.remove(group);
  Object& paper = makeSheet(game, window, group, "panel", {-400, 19, 800, 250});
  paper.depth = 5;
  paper.input = true;
  const Names rows{"1234567890", "qwertyuiop", "asdfghjkl_", "zxcvbnm.-=", "(),\"/ "};
  constexpr double size = 46;
  for (std::size_t row = 0; row < rows.size(); ++row)
    for (std::size_t i = 0; i < rows[row].size(); ++i)
      key(std::string(1, rows[row][i]),
          {-340 + 62 * double(i), -118 + (size + 2) * double(row), rows[row][i] == ' ' ? 306.0 : 58, size});
  key("⌫", {282, -118, 90, size});
  key(kShift, {282, -70, 90, size});
  capital_ = false;
}

void DeveloperPanel::key(const std::string& letter, const Rect& area) {
  makeButton(game, part("obj", "keyboard"), part("obj", "key") + "_" + letter, area, letter, [this, letter] {
    if (letter == kShift) return shift(!capital_);
    game.platform.input.focus(part("ted", "field"));
    if (letter == "⌫") game.platform.input.key(engine::keys::kBackspace);
    else game.platform.input.type(game.stage[part("txt", "key_" + letter)].text);
    shift(false);
  });
  game.stage[part("txt", "key_" + letter)].literal = true;
}

// For one letter.
void DeveloperPanel::shift(bool on) {
  capital_ = on;
  for (char letter = 'a'; letter <= 'z'; ++letter)
    game.stage[part("txt", "key_") + letter].text = static_cast<char>(on ? std::toupper(letter) : letter);
}

}  // namespace game
