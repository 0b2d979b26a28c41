#include "game/core/zone_transitions.h"

#include "game/core/game.h"
#include "game/core/names.h"
#include "game/core/zones.h"
#include "game/interface/notices/caption_bar.h"
#include "game/interface/panels/zone_frame.h"
#include "game/rules/hints.h"
#include "game/rules/progress.h"
#include "game/rules/puzzles.h"
#include "game/services/cursors.h"
#include "game/services/locks.h"
#include "game/toolkit/anim.h"

namespace game {

namespace {
constexpr double kDark = 0.8, kTime = 0.5;
std::string overlayOf(const std::string& zone) { return "obj_" + word(zone, 1) + "_overlay"; }
}  // namespace

ZoneTransitions::ZoneTransitions(Game& game) : game_(game) {
  Object& black = game.stage.create(Kind::Sprite, BLACK);
  black.look = "black";
  black.fill(kWholeField);
  black.opacity = 0;
}

void ZoneTransitions::Show(const std::string& zone, Point from, Point to, bool nested, Action end) {
  game_.locks->LockCustom("subroom_impl", true);
  if (game_.stage.exists(overlayOf(zone))) {
    game_.stage[overlayOf(zone)].depth = 10;
    game_.stage.attach(overlayOf(zone), game_.ui.frame->skin);
  }
  const Keys opacity{{0, Even, 0}, {kTime / 2, SlowDown, 1}, {kTime, Even, 1}};
  const Keys position{{0, Even, from.x, from.y}, {kTime, SpeedUp, to.x, to.y}};
  const Keys scale{{0, SpeedUp, 0, 0}, {kTime, SpeedUp, 1, 1}};
  game_.motion.animate(zone, Channel::Opacity, opacity, [this, end] {
    game_.locks->LockCustom("subroom_impl", false);
    end();
  });
  game_.motion.animate(zone, Channel::Position, position);
  game_.motion.animate(zone, Channel::Scale, scale);
  if (nested) return prepareExit(zone);
  game_.motion.animate(BLACK, Channel::Opacity, {{0, Even, game_.stage[BLACK].opacity}, {kTime, Even, kDark}});
  game_.ui.frame->Show(opacity, position, scale);
}

void ZoneTransitions::prepareExit(const std::string& zone) {
  const std::string name = "obj_" + word(zone, 1) + "_exit";
  Object& exit = game_.stage[name];
  exit.opacity = 0;
  exit.input = true;
  exit.inputArea = {-25, -25, 50, 50};
  exit.onPress = [this] { game_.ui.frame->ButtonCloseClick(); };
  exit.onEnter = [this, name] {
    game_.cursors->ShCur(CURSOR_HAND);
    game_.anim->Light(name, true);
  };
  exit.onLeave = [this, name] {
    game_.cursors->ShCur(CURSOR_DEFAULT);
    game_.anim->Light(name, false);
  };
}

void ZoneTransitions::Hide(const std::string& zone, Point from, Point to, bool othersRemain, Action end) {
  // The zone may go before it has quite opened, and then nothing else lowers this lock.
  game_.locks->LockCustom("subroom_impl", game_.zones->opening());
  const Keys opacity{{0, Even, 1}, {kTime / 2, Even, 1}, {kTime, SpeedUp, 0}};
  const Keys position{{0, Even, to.x, to.y}, {kTime, Even, from.x, from.y}};
  const Keys scale{{0, Even, 1, 1}, {kTime, Even, 0, 0}};
  game_.motion.animate(zone, Channel::Opacity, opacity, [this, zone, end] {
    end();
    game_.stage.detach(overlayOf(zone));
  });
  game_.motion.animate(zone, Channel::Position, position);
  game_.motion.animate(zone, Channel::Scale, scale);
  if (!othersRemain) {
    game_.motion.animate(BLACK, Channel::Opacity, {{0, Even, kDark}, {kTime, Even, 0}});
    game_.ui.frame->Hide(opacity, position, scale);
  }
  endPuzzle(zone);
  game_.ui.caption->HideLipSink(zone);
}

void ZoneTransitions::endPuzzle(const std::string& zone) {
  // A zone inside a mini-game leaves that game running; the puzzle of the zone itself ends with it.
  const std::string playing = game_.puzzles->current_mg;
  const std::string puzzle = playing.empty() ? GetObjectName(zone) : playing;
  const HintRecord* record = game_.hints->find("win_" + puzzle);
  if (!playing.empty() && record && isMiniGame(record->zz.value_or(""))) return;
  const ProgressEntry* win = game_.progress->find("win_" + puzzle);
  if (win && win->isHalfDone()) game_.puzzles->MiniGameHide(puzzle, false);
}

}  // namespace game
