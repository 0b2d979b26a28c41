#include "game/interface/panels/sparkle.h"

#include "game/core/game.h"
#include "game/core/messages.h"
#include "game/core/rooms.h"
#include "game/interface/panels/item_panel.h"

namespace game {

void Sparkle::build() {
  hint_ = game.bus.on(message::kPointAt, [this](const Value& message) {
    for (const Value& target : message.value("hint", Value::array())) shine(target);
  });
}

void Sparkle::shine(const Value& target) {
  const std::string name = target.value("obj_name", ""), sparks = "pfx_int_effects_ho_hint_" + name;
  const bool inPanel = target.value("itempanel", false);
  if (inPanel) game.ui.items->ItemShowObject(name);
  if (!game.stage.exists(sparks)) {
    // What lies in a panel takes its sparks along when the panel moves.
    const bool rides = (inPanel || name.find("_taskpanel_") != std::string::npos) && game.stage.exists(name);
    Object& made = part(Kind::Particles, sparks, rides ? name : "");
    made.picture = "interface/resources/effects_ho_hint";
    // Sparks alone are lost among many bright things.
    const std::string light = sparks + "_light";
    Object& halo = part(Kind::Sprite, light, "glow", {-75, -75, 150, 150}, sparks);
    halo.glow = halo.scenery = true;
    game.motion.loop(light, Channel::Opacity, {{0, Even, 0}, {0.5, Both, 0.55}, {1, Both, 0}});
    if (!rides) {
      made.x = target.value("pos_x", 0.0);
      made.y = target.value("pos_y", 0.0);
    }
  }
  game.motion.start(sparks, 3, [this, sparks] { game.stage.remove(sparks); });
  watch(sparks, name);
}

// They go with what they show: once that is found, or the player is elsewhere.
void Sparkle::watch(const std::string& sparks, const std::string& target) {
  const bool found = game.stage.parent(sparks) == skin && !game.stage[target].input;
  if (found || game.rooms->switching()) return game.stage.remove(sparks);
  game.motion.start(sparks + "_light", 0.1, [this, sparks, target] { watch(sparks, target); });
}

}  // namespace game
