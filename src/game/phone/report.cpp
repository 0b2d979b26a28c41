#include "game/phone/report.h"

#include "game/core/game.h"

namespace game {

void report(Game& game, Report what, std::string_view about, std::string_view answer) {
  if (game.platform.config.onDevice()) game.platform.device.analytics(static_cast<int>(what), about, answer);
}

}  // namespace game
