#include "game/steps/step.h"

#include <algorithm>

#include "game/core/names.h"

namespace game {

namespace {
Step row(Step::Kind kind, const std::string& prefix, const std::string& name) {
  Step step;
  step.kind = kind;
  step.event = prefix + name;
  return step;
}
}  // namespace

Step get(const std::string& item) { return row(Step::Kind::Get, "get_", item).withItem(item); }
Step use(const std::string& itemAndPlace) {
  return row(Step::Kind::Use, "use_", itemAndPlace).withItem(word(itemAndPlace, 0));
}
Step click(const std::string& name) { return row(Step::Kind::Click, "clk_", name); }
Step talk(const std::string& roomAndSpeaker, Conversation conversation) {
  Step step = row(Step::Kind::Click, "dlg_", roomAndSpeaker);
  for (const Line& line : conversation.lines)
    if (!line.gives.empty()) step.together.push_back("get_" + line.gives);
  step.talked = std::move(conversation);
  return step;
}
Step win(const std::string& puzzle) { return row(Step::Kind::Win, "win_", puzzle); }

const Step::Play* Step::firstMove() const {
  const auto first = std::ranges::find_if(played, &Play::moves);
  return first == played.end() ? nullptr : &*first;
}

std::string thingOf(const Step& step, const std::string& place) {
  if (!step.thing.empty()) return step.thing;
  const std::string own = GetObjectName(step.event);
  switch (step.kind) {
    case Step::Kind::Get: return "spr_" + place + "_" + own;
    case Step::Kind::Use: return "gfx_" + place + "_" + own + "_zone";
    default: return "gfx_" + place + "_" + step.event + "_zone";
  }
}

}  // namespace game
