#include "story/town/small_talk.h"

#include "game/core/game.h"
#include "game/services/captions.h"
#include "game/services/cursors.h"

namespace game {

void chats(Game& game, const std::string& figure, const std::string& speaker, std::function<std::string()> line) {
  game.cursors->showOver(game.stage[figure], CURSOR_TALK);
  game.stage[figure].onPress = [&game, speaker, line = std::move(line)] {
    game.captions->ShowBbt(line(), {.speaker = speaker});
  };
}

}  // namespace game
