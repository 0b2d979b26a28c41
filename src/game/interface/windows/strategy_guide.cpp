#include "game/interface/windows/strategy_guide.h"

#include <cmath>

#include "game/core/game.h"
#include "game/interface/controls.h"
#include "game/interface/windows/window_stack.h"
#include "game/rules/progress.h"
#include "game/toolkit/anim.h"
#include "game/toolkit/photograph.h"

namespace game {

namespace {

const std::string kTitle = "txt_int_strategy_guide_title", kCount = "txt_int_strategy_guide_count",
                  kPage = "obj_int_strategy_guide_page", kToc = "obj_int_strategy_guide_toc",
                  kText = "txt_int_strategy_guide_page", kImage = "obj_int_strategy_guide_page_image_",
                  kWindow = "wnd_int_strategy_guide_image", kLarge = "spr_int_strategy_guide_image";
constexpr const char* kBookmark = "strategy_guide_page";
constexpr double kTurn = 0.2;
constexpr Point kMiddle{512, 370};
constexpr Rect kPaper{-430, -330, 860, 660};
constexpr double kTextLeft = kPaper.left + 48, kTextTop = -258, kTextHeight = 500, kIndent = 16, kBetween = 5;
constexpr double kLeastLetters = 14;

// Where the text ends, and where the pictures stand, by their number.
struct Layout {
  double textWidth;
  std::vector<Point> pictures;
};
constexpr double kLeft = 100, kRight = 295, kTop = -200, kCentre = -60, kBottom = 80;
const std::array<Layout, 7> kLayouts{{
    {650, {}},
    {500, {{kRight, kTop}}},
    {500, {{kRight, kTop}, {kRight, kCentre}}},
    {500, {{kRight, kTop}, {kRight, kCentre}, {kRight, kBottom}}},
    {360, {{kLeft, kTop}, {kRight, kTop}, {kLeft, kCentre}, {kRight, kCentre}}},
    {360, {{kLeft, kTop}, {kRight, kTop}, {kLeft, kCentre}, {kRight, kCentre}, {kRight, kBottom}}},
    {360, {{kLeft, kTop}, {kRight, kTop}, {kLeft, kCentre}, {kRight, kCentre}, {kLeft, kBottom}, {kRight, kBottom}}},
}};

}  // namespace

void StrategyGuide::build() {
  game.stage[skin].x = kMiddle.x;
  game.stage[skin].y = kMiddle.y;
  fitPanel({kPaper.width, kPaper.height + 28});
  cover("obj_int_strategy_guide_cover");
  Object& back = part(Kind::Sprite, "spr_int_strategy_guide_shade", "shade", {-683, -kMiddle.y, 1366, 768});
  back.label = " ";
  back.depth = -2;
  part(Kind::Sprite, "spr_int_strategy_guide_back", "panel", kPaper).depth = -1;
  words(kTitle, {0, kPaper.top + 40}, 28);
  words(kCount, {kPaper.left + kPaper.width - 60, kPaper.top + 40}, 18).literal = true;
  for (const std::string& view : {kToc, kPage}) part(Kind::Group, view);
  part(Kind::Group, kText, kPage);

  const double y = kPaper.top + kPaper.height - 62;
  const auto button = [&](const std::string& id, double x, double width, Action press) {
    makeButton(game, skin, "btn_int_strategy_guide_button_" + id, {x - width / 2, y, width, 46},
               "str_int_strategy_guide_" + id, std::move(press));
  };
  button("prev", -330, 120, [this] { step(-1); });
  button("toc", -110, 180, [this] { turn(kContents); });
  button("close", 110, 180, [this] { Hide(); });
  button("next", 330, 120, [this] { step(1); });

  game.stage.create(Kind::Group, kWindow);
  Object& large = game.stage.create(Kind::Sprite, kLarge, kWindow);
  large.width = 800;
  large.height = 600;
  large.input = true;
  large.onPress = [this] { game.ui.windows->Hide(kWindow); };
  hover(game, kLarge, {.cursor = CURSOR_DOWN});
  awaitShow();
}

void StrategyGuide::read() {
  if (!pages_.empty() || !author) return;
  for (const GuideChapter& chapter : author()) {
    contents_.emplace_back(chapter.header, int(pages_.size()) + 1);
    for (const GuidePage& page : chapter.pages) pages_.push_back({chapter.header, page});
  }
}

void StrategyGuide::Show(std::optional<int> page) {
  if (!added() || isShown()) return;
  read();
  turn(page.value_or(bookmark()));
  come();
  game.stage[skin].input = true;  // whoever has called for it can leaf through it at once
}

void StrategyGuide::Hide() {
  go();
  giveWay();
}

// The bonus chapter has a book of its own: that page of the other one would tell what is still to come.
int StrategyGuide::bookmark() const {
  if (game.level.type != "ext") return game.player.record.strategy_guide_page;
  const Value& kept = game.progress->store().common.more;
  const Value page = kept.is_object() ? kept.value(kBookmark, Value()) : Value();
  return page.is_number_integer() ? page.get<int>() : kContents;
}

void StrategyGuide::putBookmark() {
  if (game.level.type != "ext") game.player.record.strategy_guide_page = current_;
  else game.progress->store().common.more = {{kBookmark, current_}};
}

void StrategyGuide::step(int by) {
  const int last = int(pages_.size());
  if (current_ == kContents) return turn(by > 0 ? 1 : last);
  const int next = current_ + by;
  turn(next < 1 || next > last ? kContents : next);
}

void StrategyGuide::turn(int page) {
  // A shorter book than the one that was saved opens at its contents.
  const bool known = page >= 1 && page <= int(pages_.size());
  current_ = known ? page : kContents;
  putBookmark();
  const std::string &view = known ? kPage : kToc, &other = known ? kToc : kPage;
  for (const std::string& each : {kPage, kToc}) game.stage[each].visible = game.stage[each].input = each == view;
  game.motion.stop(other, Channel::Opacity);
  game.stage[view].opacity = 0;
  game.anim->Light(view, true, 1, kTurn);
  game.stage[kCount].text = known ? std::to_string(page) + "/" + std::to_string(pages_.size()) : "";
  if (known) fill(pages_[std::size_t(page) - 1]);
  else fillContents();
}

void StrategyGuide::fillContents() {
  game.stage[kTitle].text = "str_int_strategy_guide_contents";
  for (const std::string& line : game.stage.children(kToc)) game.stage.remove(line);
  const double rows = std::max(8.0, std::ceil(double(contents_.size()) / 2));
  for (std::size_t i = 0; i < contents_.size(); ++i) {
    const auto& [header, page] = contents_[i];
    const double column = std::floor(double(i) / rows), row = std::fmod(double(i), rows);
    makeButton(game, kToc, "obj_int_strategy_guide_toc_chapter_" + std::to_string(i + 1),
               {-390 + 400 * column, -250 + row * 480 / rows, 380, std::min(46.0, 480 / rows - 6)}, header,
               [this, first = page] { turn(first); });
    game.stage["txt_int_strategy_guide_toc_chapter_" + std::to_string(i + 1)].style.size = legible(game, 20, 30);
  }
}

void StrategyGuide::fill(const Page& page) {
  game.stage[kTitle].text = page.header;
  const std::vector<GuidePicture>& pictures = page.content.pictures;
  const Layout& layout = kLayouts[std::min(pictures.size(), kLayouts.size() - 1)];
  write(page.content.lines, layout.textWidth);
  for (std::size_t i = 0; i < 6; ++i) game.stage.remove(kImage + std::to_string(i + 1));
  for (std::size_t i = 0; i < layout.pictures.size(); ++i) {
    Object& picture = game.stage.create(Kind::Sprite, kImage + std::to_string(i + 1), kPage);
    picture.x = layout.pictures[i].x;
    picture.y = layout.pictures[i].y;
    picture.width = 152;
    picture.height = 114;
    hang(pictures[i], picture.name);
    if (pictures[i].photograph)
      makeText(game, picture.name, "txt_int_strategy_guide_page_image_" + std::to_string(i + 1), {0, 67},
               legible(game, 13, 17))
          .text = pictures[i].label;
    pressable(game, picture, [this, i] { enlarge(i); }, {.sounds = true});
  }
}

// In letters as large as fit. Each point has its dot to itself, however many lines it takes.
void StrategyGuide::write(const Names& points, double width) {
  Stage& stage = game.stage;
  for (const std::string& old : stage.children(kText)) stage.remove(old);
  const auto part = [](const char* what, std::size_t point) {
    return std::string("txt_int_strategy_guide_") + what + "_" + std::to_string(point + 1);
  };
  for (std::size_t i = 0; i < points.size(); ++i) {
    for (const auto& [what, text] : {std::pair("dot", std::string("•")), std::pair("point", points[i])}) {
      Object& made = makeText(game, kText, part(what, i), {}, 0, width - kIndent);
      made.text = text;
      made.literal = true;
      made.style.align = engine::TextStyle::Align::Left;
    }
  }
  double size = legible(game, 20), y = 0;
  do {
    y = kTextTop;
    for (std::size_t i = 0; i < points.size(); ++i) {
      Object &dot = stage[part("dot", i)], &text = stage[part("point", i)];
      dot.style.size = text.style.size = size;
      const Point taken = stage.size(text);
      dot.x = kTextLeft;
      dot.y = y + stage.size(dot).y / 2;
      text.x = kTextLeft + kIndent + taken.x / 2;
      text.y = y + taken.y / 2;
      y += taken.y + kBetween;
    }
  } while (y > kTextTop + kTextHeight && --size >= kLeastLetters);
}

void StrategyGuide::hang(const GuidePicture& picture, const std::string& frame) {
  Object& object = game.stage[frame];
  object.look = picture.photograph ? "slot" : "item";
  object.drawing = picture.drawing;
  object.label = picture.photograph ? " " : picture.label;
  takeDown(game.stage, frame);
  if (picture.photograph) hangUp(game.stage, *picture.photograph, frame);
}

void StrategyGuide::enlarge(std::size_t picture) {
  clickSound(game);
  hang(pages_[std::size_t(current_) - 1].content.pictures[picture], kLarge);
  game.ui.windows->Show(kWindow, {}, game.stage.toField(kImage + std::to_string(picture + 1)));
}

}  // namespace game
