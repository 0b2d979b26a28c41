#include "game/tools/story_list.h"

#include <algorithm>

#include "game/core/game.h"
#include "game/core/names.h"
#include "game/rules/hints.h"
#include "game/steps/steps.h"
#include "game/toolkit/has.h"

namespace game {

namespace {

const std::map<std::string, engine::Colour> kPapers{{"use", {1, 0.8, 0.78}},    {"get", {0.8, 0.95, 0.75}},
                                                    {"opn", {0.35, 0.3, 0.28}}, {"win", {0.93, 0.72, 0.95}},
                                                    {"dlg", {0.7, 0.9, 0.95}},  {"clk", {1, 0.98, 0.9}}};

// The first visit of a place is no step of it.
std::string placeOf(const Game& game, const std::string& step) {
  if (const HintRecord* record = game.hints->find(step)) {
    if (record->room == kItemScenes) return record->zz_gate;  // the item
    return record->zz.value_or("").empty() ? record->room : *record->zz;
  }
  for (const char* kind : {"rm_", "ho_", "mg_"})
    if (const std::string place = kind + GetObjectName(step); has(game.level.room_names, place)) return place;
  return "";
}

}  // namespace

DeveloperPanel::Line lineOf(const Game& game, const std::string& step) {
  DeveloperPanel::Line line{.text = step, .place = placeOf(game, step)};
  const auto paper = kPapers.find(GetObjectPrefix(step));
  line.paper = paper == kPapers.end() ? engine::Colour{} : paper->second;
  line.told = step + (line.place.empty() ? "" : " in " + line.place);
  const Steps::Row* const row = game.steps->find(step);
  if (!row) return line;
  const auto mark = [&](const char* letter, const std::string& meaning) {
    line.mark = letter + line.mark;
    line.told += " · " + std::string(letter) + ": " + meaning;
  };
  const auto uses = std::ranges::count_if(game.steps->rows(), [&](const auto& other) {
    return other.second.step.kind == Step::Kind::Use && other.second.step.item == row->step.item;
  });
  if (row->step.isPart) mark("M", "one of several parts");
  if (row->step.kind == Step::Kind::Use && uses > 1) mark("M", "its item has " + std::to_string(uses) + " uses");
  if (row->step.kind == Step::Kind::Get && row->step.opens) mark("O", "opens into a scene of its own");
  if (row->place.room == kItemScenes) mark("D", "is done inside an item");
  return line;
}

}  // namespace game
