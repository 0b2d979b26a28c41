#include "game/interface/buttons/map_button.h"

#include "game/core/game.h"
#include "game/core/messages.h"
#include "game/toolkit/anim.h"

namespace game {

namespace {
const std::string kLock = "spr_int_button_map_button_lock";
}

MapButton::MapButton(Game& game)
    : CornerButton(game, "int_button_map", Edge::Right,
                   {.area = {908, 660, 108, 56},
                    .message = message::kMap,
                    .pressSound = "reserved/aud_openmap",
                    .heard = true}) {}

void MapButton::build() {
  CornerButton::build();
  Object& lock = part(Kind::Sprite, kLock);
  lock.copy(game.stage[press]);
  lock.label = game.platform.texts.text("str_int_button_map_locked");
  lock.tint = {0.6, 0.6, 0.6};
  lock.opacity = 0;
  lock.input = false;
  lock.onPress = lock.onEnter = lock.onLeave = {};
}

// The picture lies over the button and takes its clicks. The button's own input goes on and off with
// every conversation, which must not free it.
void MapButton::Lock() {
  game.stage[kLock].input = true;
  game.anim->Light(kLock, true, 1, 0.5);
}

void MapButton::UnLock() {
  game.stage[kLock].input = false;
  game.anim->Light(kLock, false, 1, 0.5);
}

}  // namespace game
