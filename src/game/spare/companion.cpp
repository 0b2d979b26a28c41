#include "game/spare/companion.h"

#include <cmath>
#include <numbers>

#include "game/core/game.h"
#include "game/core/names.h"
#include "game/core/navigation.h"
#include "game/rules/drops.h"
#include "game/rules/hints.h"
#include "game/rules/progress.h"
#include "game/services/captions.h"
#include "game/services/cursors.h"
#include "game/services/sounds.h"

namespace game {

namespace {

const std::string kPortrait = "anm_simon", kCarried = "inv_simon", kInHand = "anm_simon_cursor_state",
                  kArrow = "spr_simon_arrow", kAway = "obj_simon_no_simon";
constexpr Rect kPlace{14, 470, 90, 116};
const Names kMoods{"static_3", "static_4", "static_5"};

}  // namespace

void Companion::build() {
  Object& portrait = part(Kind::Animation, kPortrait, "thing", kPlace);
  portrait.scenery = true;
  for (const char* sequence : {"first", "start", "end", "static_1", "doready", "dobackready", "dojump", "doreturn"})
    portrait.clips[sequence] = {2};
  for (const std::string& mood : kMoods) portrait.clips[mood] = {3};

  Object& carried = part(Kind::Sprite, kCarried, "none", kPlace);
  carried.depth = 1;
  carried.input = carried.draggable = true;
  Object& inHand = part(Kind::Animation, kInHand, "thing", {-36, -46, 72, 92}, kCarried);
  inHand.opacity = 0;
  carried.onDragStart = [this] {
    hold(true);
    game.platform.input.homeBy([this, home = engine::Pose(game.stage[kCarried])] {
      static_cast<engine::Pose&>(game.stage[kCarried]) = home;
      hold(false);
    });
  };
  carried.onDragMove = [this] { point(); };
  carried.onDrop = [this] {
    game.stage[kArrow].visible = false;
    game.drops->UseItem(kCarried);
  };
  Object& arrow = game.stage.create(Kind::Sprite, kArrow, Interface::kTop);
  arrow.look = "button";
  arrow.label = "◄";
  arrow.width = arrow.height = 40;
  arrow.visible = false;

  Object& away = part(Kind::Sprite, kAway, "place", kPlace);
  away.visible = false;
  look("squirrel", "no_simonbbt");
  pauseWithLevel();
  rest();
}

// What has been broken off ends as well, and must not go on.
void Companion::play(const std::string& sequence, const Action& then) {
  game.motion.play(kPortrait, sequence, [this, then, mine = ++played_] {
    if (mine == played_) then();
  });
}

void Companion::rest() {
  std::uniform_int_distribution<std::size_t> any(0, kMoods.size() - 1);
  play("static_1", [this, mood = kMoods[any(game.random)]] { play(mood, [this] { rest(); }); });
}

// While it is in the hand, its place is only a shadow of it.
void Companion::hold(bool on) {
  game.stage[kInHand].opacity = on;
  game.stage[kPortrait].opacity = on ? 0.3 : 1;
  game.stage[kArrow].visible = false;
  game.cursors->ShCur(CURSOR_DEFAULT);
  if (on) play("doready", [] {});
  else if (!inScene_) play("dobackready", [this] { rest(); });
}

void Companion::SimonJump(const Action& end) {
  inScene_ = true;
  game.stage[kCarried].input = false;
  game.sounds->SoundSfx("aud_dojump");
  play("dojump", [this, end] {
    game.stage[kPortrait].visible = false;
    if (end) end();
  });
}

void Companion::SimonReturn() {
  inScene_ = false;
  SimonSetVisible(true);
  game.stage[kCarried].input = false;
  game.sounds->SoundSfx("aud_doreturn");
  play("doreturn", [this] {
    game.stage[kCarried].input = true;
    rest();
  });
}

void Companion::SimonVoc(const std::string& video) {
  SimonVocStop();
  ++played_;
  speaks_ = video;
  WidgetSetInput(false);
  const std::string line = GetObjectName(video);
  game.sounds->SoundVoice("aud_" + line, 0, "str_" + line);
  game.stage.attach(video, kPortrait);
  game.motion.play(video, "", [this] { SimonVocStop(); });
}

void Companion::SimonVocStop() {
  if (speaks_.empty()) return;
  game.stage.detach(std::exchange(speaks_, ""));
  WidgetSetInput(true);
  rest();
}

void Companion::LoadAnotherPrg(const std::string& person) {
  if (game.level.type != "std") return;
  const bool second = person != "simon" && game.progress->IsEventDone("get_mouse") &&
                      !game.progress->IsEventDone("use_elf_sewingtable");
  look(second ? "mouse" : "squirrel", second ? "no_mousebbt" : "no_simonbbt");
}

void Companion::look(const std::string& drawing, const std::string& missing) {
  for (const std::string& seen : {kPortrait, kInHand}) game.stage[seen].drawing = drawing;
  game.stage[kAway].onPress = [this, missing] { game.captions->ShowBbt(missing); };
}

void Companion::SimonFirstVid() {
  WidgetSetVisible(true);
  play("first", [this] { rest(); });
}

void Companion::SimonVidStart() {
  if (game.platform.input.dragged() == kCarried) return;
  ++played_;
  game.motion.playLoop(kPortrait, "start");
}

void Companion::SimonVidEnd() {
  if (game.stage[kPortrait].sequence == "start") play("end", [this] { rest(); });
}

void Companion::SimonSetVisible(bool on) {
  for (const std::string& part : {kPortrait, kCarried}) game.stage[part].visible = on;
  game.stage[kCarried].input = on;
  game.stage[kAway].visible = game.stage[kAway].input = !on;
  rest();
}

std::string Companion::target() const {
  const std::string here = game.navigation->GetCurrentPlace();
  for (const std::string& event : game.level.progress_names) {
    const HintRecord* record = game.hints->find(event);
    if (!record || record->inv_obj != kCarried || game.progress->IsEventDone(event)) continue;
    const std::string& place = record->zz.value_or(record->room) == here ? record->use_place : record->zz_gate;
    if ((record->room == here || record->zz == here) && game.stage[place].input) return place;
  }
  return "";
}

void Companion::point() {
  const std::string to = target();
  const bool there = !to.empty() && game.platform.input.droppedOn(kCarried, to);
  game.cursors->ShCur(there ? CURSOR_USE : CURSOR_DEFAULT);
  Object& arrow = game.stage[kArrow];
  arrow.visible = !to.empty() && !there;
  const Point from = game.platform.input.pointer(), at = game.stage.toField(to);
  arrow.x = from.x + 60;
  arrow.y = from.y - 40;
  arrow.angle = std::atan2(at.y - from.y, from.x - at.x);
}

}  // namespace game
