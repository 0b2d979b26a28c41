#include "game/services/notes.h"

#include <algorithm>

#include "game/core/game.h"
#include "game/core/navigation.h"
#include "game/interface/controls.h"
#include "game/interface/panels/item_viewer.h"
#include "game/phone/touch.h"
#include "game/services/captions.h"
#include "game/services/cursors.h"
#include "game/services/locks.h"
#include "game/services/place_hooks.h"
#include "game/services/sounds.h"
#include "game/toolkit/anim.h"
#include "game/toolkit/timers.h"

namespace game {

namespace {
constexpr double kTime = 0.45, kDark = 0.45;
const std::string kBack = "spr_note_init_black_back", kTimer = "tmr_note", kLock = "noteanim";
}  // namespace

void Notes::NoteInit(const Note& added) {
  Stage& stage = game_.stage;
  if (!stage.exists(added.closed) || !stage.exists(added.opened)) return;
  const auto [kept, first] = notes_.try_emplace(added.closed, added);
  if (!first) return;
  const Note& note = kept->second;
  stage[note.opened].visible = true;
  stage[note.opened].opacity = 0;
  stage[note.opened].input = false;
  if (!stage.exists(kBack)) {
    Object& back = stage.create(Kind::Sprite, kBack);
    back.look = "black";
    back.width = 2048;
    back.height = 1024;
    back.opacity = 0;
    back.onPress = [this] { NoteHide(); };
  }
  for (const std::string& name : {note.closed, note.opened})
    stage[name].onPress = [this, &note, own = stage[name].onPress](const engine::PointerEvent& event) {
      own(event);
      click(note);
    };
  // Nothing is read in the secret room.
  if (game_.level.type != "scr") {
    game_.cursors->showOver(stage[note.closed], CURSOR_LOUPE);
    game_.cursors->showOver(stage[note.opened], CURSOR_HAND);
    game_.cursors->showOver(stage[kBack], CURSOR_HAND);
  }

  const std::string place = game_.navigation->ObjGetOwnerZzRmMgHo(note.closed);
  if (note.holds) ++holds_[place];
  game_.hooks->ZRMeventAdd("CloseAfter", place, [this, &note] {
    if (out_ != &note) return;
    if (!opened_.empty() && note.preclose) note.preclose();  // whoever leaves with it open has read it as well
    putBack();
  });
}

int Notes::holds(const std::string& place) const {
  const auto found = holds_.find(place);
  return found == holds_.end() ? 0 : found->second;
}

void Notes::NoteHide() {
  const Handler press = game_.stage[opened_].onPress;
  press({opened_, game_.platform.input.pointer()});
}

void Notes::click(const Note& note) {
  if (game_.level.type == "scr") game_.stage[note.closed].input = false;
  else opened_ == note.opened ? hide(note) : show(note);
}

void Notes::show(const Note& note) {
  if (note.preopen) note.preopen();
  game_.touch->resetZoom();  // all of it is to be read
  out_ = &note;
  opened_ = note.opened;
  Stage& stage = game_.stage;
  Object& opened = stage[note.opened];
  home_ = {opened.x, opened.y};
  const std::string parent = stage.parent(note.opened);
  Object& back = stage[kBack];
  stage.attach(kBack, parent);
  back.depth = opened.depth - 0.01;
  back.input = true;
  const Point middle = stage.fromField(parent, {512, 384});
  back.x = middle.x;
  back.y = middle.y;
  // An item scene lies on something dark already.
  game_.anim->Light(kBack, game_.ui.viewer->GetCurrentName().empty(), kDark, kTime);
  game_.sounds->SoundSfx(note.sfx_open);
  fly(note, true, [this, &note] {
    game_.stage[note.opened].input = true;
    if (!note.caption.empty()) game_.captions->ShowBbt(note.caption);
    if (note.open) note.open();
  });
}

void Notes::hide(const Note& note) {
  if (note.preclose) note.preclose();
  opened_.clear();
  game_.stage[note.opened].input = game_.stage[kBack].input = false;
  game_.platform.input.restHere();
  game_.sounds->SoundSfx(note.sfx_close);
  game_.anim->Light(kBack, false, kDark, kTime);
  fly(note, false, [this, &note] {
    putBack();
    if (note.close) note.close();
  });
}

void Notes::fly(const Note& note, bool open, Action end) {
  game_.locks->LockCustom(kLock, true);
  const std::string parent = game_.stage.parent(note.opened);
  const Point from = game_.stage.positionIn(note.closed, parent);
  double size = enlarged(game_, game_.stage.size(note.opened));
  Point to = home_;
  if (game_.navigation->IsInSubRoom() || game_.ui.viewer->IsOnScreen()) {
    // A close-up has less room, but only the words have to be seen whole.
    constexpr Point room{620, 450};
    Point words = game_.stage.size("txt_" + note.opened);
    if (words.y <= 0) words = game_.stage.size(note.opened);
    size = std::clamp(std::min(room.x / words.x, room.y / words.y), 1.0, size);
  } else if (size > 1) {
    to = game_.stage.fromField(parent, {512, 384});
  }
  const engine::Key small{0, Even, from.x, from.y}, large{0, Even, to.x, to.y};
  const auto way = [&](engine::Key closed, engine::Key opened) {
    engine::Key &first = open ? closed : opened, &last = open ? opened : closed;
    last.time = kTime;
    last.ease = SlowDown;
    return Keys{first, last};
  };
  game_.motion.animate(note.opened, Channel::Position, way(small, large));
  game_.motion.animate(note.opened, Channel::Scale, way({0, Even, 0.5, 0.5}, {0, Even, size, size}));
  game_.anim->Light(note.opened, open, 1, kTime);
  if (open || !note.vanishes) game_.anim->Light(note.closed, !open, 1, kTime);
  game_.timers->StartTimer(kTimer, kTime, [this, end] {
    game_.locks->LockCustom(kLock, false);
    end();
  });
}

void Notes::putBack() {
  const Note& note = *std::exchange(out_, nullptr);
  opened_.clear();
  // The place may have closed while the note was on its way.
  game_.stage.remove(kTimer);
  game_.locks->LockCustom(kLock, false);
  for (const std::string& name : {note.closed, note.opened, kBack}) game_.motion.stop(name, Channel::Opacity);
  game_.motion.stop(note.opened, Channel::Position);
  game_.motion.stop(note.opened, Channel::Scale);
  Object& opened = game_.stage[note.opened];
  opened.x = home_.x;
  opened.y = home_.y;
  opened.scaleX = opened.scaleY = 1;
  opened.opacity = 0;
  opened.input = false;
  game_.stage[note.closed].opacity = note.vanishes ? 0 : 1;
  if (note.vanishes) game_.stage[note.closed].input = false;
  game_.stage[kBack].opacity = 0;
  game_.stage.detach(kBack);
}

}  // namespace game
