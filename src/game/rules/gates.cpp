#include "game/rules/gates.h"

#include <cmath>

#include "game/core/game.h"
#include "game/core/game_mode.h"
#include "game/core/names.h"
#include "game/core/navigation.h"
#include "game/core/rooms.h"
#include "game/services/captions.h"

namespace game {

std::string gateTarget(std::string_view gate) {
  const std::string kind = GetObjectPrefix(gate);
  if (kind != "gzz" && kind != "grm" && kind != "gmg" && kind != "gho") return "";
  return kind.substr(1) + "_" + word(gate, 2);
}

std::string sparksOf(const std::string& gate) { return "pfx_" + gate; }

Gates::Gates(Game& game)
    : game_(game), mode_(game.bus.on(kGameModeChanged, [this](const Value& mode) {
        const bool shown = mode.value("mode", GameMode::Casual) == GameMode::Casual;
        for (const Object* object : game_.stage.all())
          if (object->parent && object->name == sparksOf(object->parent->name))
            game_.stage[object->name].visible = shown;
      })) {}

// A place that is played again for its own sake leads back to where it was chosen.
std::string Gates::leadsTo(const std::string& gate) const {
  const std::string target = gateTarget(gate);
  const bool replayed = game_.level.type == "scr" && isRoom(target) && !game_.stage.exists(target);
  return replayed ? game_.level.startRoom : target;
}

void Gates::Gate_MDown(const std::string& gate, std::optional<Point> from) {
  const std::string target = leadsTo(gate);
  if (isZone(target)) return game_.navigation->GotoSubRoom(target, from);
  if (target.empty()) return;
  if (!game_.stage.exists(target)) return game_.captions->ShowBbt("no_way");
  // The story may send the player on from inside a zone.
  if (game_.navigation->IsInSubRoom()) game_.navigation->CloseSubRoom();
  game_.navigation->GotoRoom(target);
}

// An exit has its name below it, and pulses by itself.
void Gates::Gate_MEnter(const std::string& gate, std::optional<CursorId> cursor) {
  const std::string target = leadsTo(gate);
  const bool walks = isRoom(target) && !game_.rooms->isZoomable(target);
  game_.cursors->ShCur(cursor.value_or(target.empty() ? CURSOR_DEFAULT : walks ? CURSOR_UP : CURSOR_LOUPE));
  if (isRoom(target)) return;
  const std::string focus = gate + "_focus";
  const double a = game_.stage[focus].opacity;
  game_.motion.animate(focus, Channel::Opacity, {{0, SlowDown, a}, {std::sqrt(1 - a) / 3, SlowDown, 1}});
}

void Gates::Gate_MLeave(const std::string& gate) {
  game_.cursors->show(CURSOR_DEFAULT);
  if (isRoom(leadsTo(gate))) return;
  const std::string focus = gate + "_focus";
  const double a = game_.stage[focus].opacity;
  game_.motion.animate(focus, Channel::Opacity, {{0, SlowDown, a}, {a, SlowDown, 0}});
}

}  // namespace game
