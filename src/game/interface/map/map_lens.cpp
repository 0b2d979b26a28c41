#include "game/interface/map/map_lens.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/letters.h"
#include "game/core/game.h"
#include "game/core/game_mode.h"
#include "game/interface/controls.h"
#include "game/interface/map/map_pages.h"
#include "game/toolkit/anim.h"
#include "game/toolkit/photograph.h"

namespace game {

namespace {

const std::string kLens = "spr_map_magnifier", kLegend = "spr_map_legend", kView = "obj_map_general";
constexpr Point kMiddle{868, 612}, kOnPhone{960, 590};  // there it is larger

constexpr double kRadius = 156, kFrom = 0.73 * std::numbers::pi, kBetween = 0.015, kSpace = 10;  // of the name
constexpr double kLetter = 0.25, kNext = 0.025;                                                  // seconds
constexpr double kGlass = 272, kRow = 30, kMark = 26, kGap = 9;
constexpr Point kPicture{200, 150};  // as large as the glass has room for
constexpr Rect kRoom{0, 0, 1024, 768};

struct LegendRow {
  const char* text;
  std::string drawing;
  bool helps = false;     // not for who plays without this help
  std::string only = "";  // in this story
  bool collectors = false;
};
const std::vector<LegendRow> kRows{
    {"str_map_legend_player", "interface/resources/map/pointer_screen_player"},
    {"str_map_legend_action", "interface/resources/map/pointer_screen_action", true},
    {"str_map_legend_place", "interface/resources/map/pointer_screen_place"},
    {"str_map_legend_puzzle", "things/piece", true, "", true},
    {"str_map_legend_lock", "interface/resources/map/pointer_screen_lock", false, "ext"},
};

std::string rowOf(std::size_t number) { return kLegend + "_" + std::to_string(number + 1); }
std::string markOf(std::size_t number) { return rowOf(number) + "_mark"; }
std::string textOf(std::size_t number) { return "txt_map_legend_" + std::to_string(number + 1); }

Names lettersOf(const std::string& text) {
  Names letters;
  for (const char byte : text)
    if (engine::goesOn(byte) && !letters.empty()) letters.back() += byte;
    else letters.emplace_back(1, byte);
  return letters;
}

}  // namespace

void MapLens::build(const std::string& skin) {
  // A narrow screen has no room for the larger one.
  const bool phone = game_.platform.config.onPhone() && game_.platform.display.wideScreen;
  Object& lens = mapSprite(game_, kLens, skin, "interface/resources/map/magnifier", phone ? kOnPhone : kMiddle, kGlass);
  if (phone) lens.scaleX = lens.scaleY = 1.25;
  lens.depth = 6;
  game_.stage.create(Kind::Group, kView, kLens).opacity = 0;
  game_.stage.create(Kind::Group, kLegend, kLens);
  for (std::size_t i = 0; i < kRows.size(); ++i) {
    game_.stage.create(Kind::Group, rowOf(i), kLegend);
    mapSprite(game_, markOf(i), rowOf(i), kRows[i].drawing, {}, kMark);
    Object& text = makeText(game_, rowOf(i), textOf(i), {}, phone ? 16 : legible(game_, 15, 18));
    text.text = kRows[i].text;
    text.style.align = engine::TextStyle::Align::Left;
  }
}

void MapLens::update() {
  const auto applies = [&](const LegendRow& row) {
    return (tasksShown(game_) || !row.helps) && (row.only.empty() || row.only == game_.level.type) &&
           (game_.platform.config.collectorsEdition || !row.collectors);
  };
  double y = -kRow * static_cast<double>(std::count_if(kRows.begin(), kRows.end(), applies) - 1) / 2, widest = 0;
  for (std::size_t i = 0; i < kRows.size(); ++i) {
    game_.stage[textOf(i)].width = 0;  // as wide as its words are
    if (applies(kRows[i])) widest = std::max(widest, game_.stage.size(textOf(i)).x);
  }
  const double left = -(kMark + kGap + widest) / 2;
  for (std::size_t i = 0; i < kRows.size(); ++i) {
    Object& row = game_.stage[rowOf(i)];
    row.visible = applies(kRows[i]);
    row.y = y;
    if (row.visible) y += kRow;
    game_.stage[markOf(i)].x = left + kMark / 2;
    Object& text = game_.stage[textOf(i)];
    text.width = widest;
    text.x = left + kMark + kGap + widest / 2;
  }
}

void MapLens::Show(const std::string& room) {
  Object& view = game_.stage.create(Kind::Sprite, "spr_map_impl_" + room + "2_magnifier", kView);
  view.look = "none";
  view.width = kPicture.x;
  view.height = kPicture.y;
  hangUp(game_.stage, takePhotograph(game_, "rm_" + room, kRoom), view.name);
  for (const std::string& before : game_.stage.children(kView))
    if (before != view.name) game_.stage.remove(before);
  game_.anim->Light(kLegend, false);
  game_.anim->Light(kView, true);
  showName(game_.platform.texts.text("pop_" + room));
}

void MapLens::Hide() {
  game_.anim->Light(kLegend, true);
  game_.anim->Light(kView, false);
  for (const std::string& letter : game_.stage.children(kLens)) {
    if (!letter.starts_with("txt_")) continue;
    game_.anim->Light(letter, false, 1, kLetter);
    game_.motion.animate(letter, Channel::Scale,
                         {{0, Even, 1, 1}, {kLetter / 4, SpeedUp, 1.75, 1.15}, {kLetter, SlowDown, 0, 0}});
  }
}

// The letters pop up one after another, clockwise.
void MapLens::showName(const std::string& text) {
  for (const std::string& old : game_.stage.children(kLens))
    if (old.starts_with("txt_")) game_.stage.remove(old);
  double angle = kFrom, before = 0, start = 0;
  for (const std::string& letter : lettersOf(text)) {
    const std::string name = "txt_map_magnifier_letter_" + std::to_string(std::lround(start / kNext) + 1);
    Object& object = game_.stage.create(Kind::Text, name, kLens);
    object.text = letter;
    object.literal = true;
    object.style.size = 33;
    object.style.colour = {54 / 255.0, 237 / 255.0, 1};
    object.style.outline = 2;
    const double width = std::max(game_.stage.size(object).x, kSpace);
    if (before > 0) angle -= (before + width) / 2 / kRadius + kBetween;
    before = width;
    object.x = kRadius * std::cos(angle);
    object.y = -kRadius * std::sin(angle);
    object.angle = angle - std::numbers::pi / 2;
    object.opacity = object.scaleX = object.scaleY = 0;
    const double end = start + kLetter;
    game_.motion.animate(name, Channel::Opacity, {{start, Even, 0}, {end, SpeedUp, 1}});
    game_.motion.animate(name, Channel::Scale,
                         {{start, Even, 0, 0}, {start + 0.75 * kLetter, SlowDown, 1.5, 1.15}, {end, SpeedUp, 1, 1}});
    start += kNext;
  }
}

}  // namespace game
