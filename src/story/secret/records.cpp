#include "story/secret/records.h"

#include <algorithm>

#include "game/core/game.h"
#include "game/interface/dialogs/text_dialog.h"

namespace game {

std::optional<double> keptTime(const ProgressCommon& common, const char* name) {
  const Value time = common.more.is_object() ? common.more.value(name, Value()) : Value();
  if (!time.is_number()) return {};
  return std::clamp(time.get<double>(), 0.0, kLongest);
}

void keep(ProgressCommon& common, const char* name, const Value& what) {
  if (!common.more.is_object()) common.more = Value::object();
  common.more[name] = what;
}

std::string clockText(double seconds) {
  const int whole = static_cast<int>(seconds);
  const auto two = [](int number) { return (number < 10 ? "0" : "") + std::to_string(number); };
  return two(whole / 60) + ":" + two(whole % 60);
}

void resetHunt(Game& game) {
  ProgressStore& hunt = game.player.record.progress["sgm"];
  hunt.common.gamestart = hunt.common.gamewin = false;
  hunt.common.currentroom.clear();
  keep(hunt.common, kHuntTime, 0);
  for (auto& [event, entry] : hunt.events)
    if (event.starts_with("get_")) entry = {};
}

int foundInHunt(const Game& game) {
  const auto& events = game.player.record.progress["sgm"].events;
  return static_cast<int>(std::count_if(events.begin(), events.end(), [](const auto& event) {
    return event.first.starts_with("get_") && event.second.done == 1;
  }));
}

bool Farewell::isSaved(Game& game) {
  if (game.player.SaveNow() || std::exchange(told_, true)) return true;
  game.ui.text->Show(game.platform.profiles.problem());
  return false;
}

}  // namespace game
