/*
 * Enlarges a small note for reading and sends it back. NoteInit binds the small and the large
 * object to one click handler, which shows or hides depending on opened_. Both ways go through
 * fly(), which holds a lock until a timer ends the flight. opened_, moving_ and home_ describe the
 * note in play: which is open, which is in flight and where the large one belongs. reset()
 * restores the resting state, after a hide as well as when the place closes.
 */
#include "levels/common/services/notes.h"

#include "interface/complex_inv.h"
#include "levels/common/rules/drops.h"
#include "levels/common/services/captions.h"
#include "levels/common/services/cursors.h"
#include "levels/common/services/locks.h"
#include "levels/common/services/place_hooks.h"
#include "levels/common/services/sounds.h"
#include "levels/common/toolkit/anim.h"
#include "levels/common/toolkit/timers.h"
#include "shared/game.h"
#include "shared/navigation.h"

namespace game {

namespace {
constexpr double kTime = 0.45, kDark = 0.45;
const std::string kBack = "spr_note_init_black_back", kTimer = "tmr_note", kLock = "noteanim";
}  // namespace

void Notes::NoteInit(const Note& added) {
  Stage& stage = game_.stage;
  if (!stage.exists(added.closed) || !stage.exists(added.opened)) return;
  // The handlers below refer to the kept copy, as they outlive the argument. A repeated call
  // returns before they could be wrapped twice.
  const auto [kept, first] = notes_.try_emplace(added.closed, added);
  if (!first) return;
  const Note& note = kept->second;
  // One black back serves all notes.
  if (!stage.exists(kBack)) {
    Object& back = stage.create(Kind::Sprite, kBack);
    back.look = "black";
    back.width = 2048;
    back.height = 1024;
    back.opacity = 0;
    back.input = true;
    back.onPress = [this] { NoteHide(); };
  }
  // It is shown by opacity alone; without input, the unseen note can't catch clicks.
  stage[note.opened].visible = true;
  stage[note.opened].opacity = 0;
  stage[note.opened].input = false;

  // Nothing can be read in the secret room.
  const bool readable = game_.level.type != "scr";
  const auto bind = [&](const std::string& name, CursorId cursor) {
    Object& object = stage[name];
    // A press handler that the object already had is kept and runs first.
    object.onPress = [this, &note, own = object.onPress](const engine::PointerEvent& event) {
      own(event);
      click(note);
    };
    if (!readable) return;
    object.onEnter = [this, cursor] { game_.cursors->ShCur(cursor); };
    object.onLeave = [this] { game_.cursors->ShCur(CURSOR_DEFAULT); };
  };
  bind(note.closed, CURSOR_LOUPE);
  bind(note.opened, CURSOR_HAND);
  const std::string place = game_.navigation->ObjGetOwnerZzRmMgHo(note.closed);
  if (note.holds) ++holds_[place];
  game_.hooks->ZRMeventAdd("CloseAfter", place, [this, &note] { reset(note); });
}

int Notes::holds(const std::string& place) const {
  const auto found = holds_.find(place);
  return found == holds_.end() ? 0 : found->second;
}

// Uses the large note's own press handler, so a click on the back closes it just as a click on the
// note does.
void Notes::NoteHide() {
  const Handler press = game_.stage[opened_].onPress;
  press({opened_, game_.platform.input.pointer()});
}

void Notes::click(const Note& note) {
  // There a click opens nothing and only makes the note deaf to further ones.
  if (game_.level.type == "scr") game_.stage[note.closed].input = false;
  else opened_ == note.opened ? hide(note) : show(note);
}

void Notes::show(const Note& note) {
  if (note.preopen) note.preopen();
  opened_ = note.opened;
  game_.drops->UseItemLock = true;
  Stage& stage = game_.stage;
  Object& opened = stage[note.opened];
  // The flight moves the large note, so its place is kept here for fly() to aim at and reset() to
  // restore.
  home_ = Point{opened.x, opened.y};
  const std::string parent = stage.parent(note.opened);
  Object& back = stage[kBack];
  stage.attach(kBack, parent);
  // Just behind the note: at a depth of 20, the back gets 19.99.
  back.depth = opened.depth - 0.01;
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
  // reset() reads this to keep a vanishing note unseen from now on.
  read_.insert(note.closed);
  opened_.clear();
  game_.drops->UseItemLock = false;
  game_.stage[note.opened].input = false;
  game_.sounds->SoundSfx(note.sfx_close);
  game_.anim->Light(kBack, false, kDark, kTime);
  fly(note, false, [this, &note] {
    reset(note);
    if (note.close) note.close();
  });
}

// Needs home_, which show() sets. The same two keys serve both ways: opening runs from the small
// note's spot at 0 to home_ at 0.45 seconds, closing swaps them, and scale goes between 0.5 and 1
// likewise.
void Notes::fly(const Note& note, bool open, Action end) {
  game_.locks->LockCustom(kLock, true);
  moving_ = note.opened;
  const Point from = game_.stage.positionIn(note.closed, game_.stage.parent(note.opened));
  const engine::Key small{0, Even, from.x, from.y}, large{0, Even, home_->x, home_->y};
  const auto way = [&](engine::Key closed, engine::Key opened) {
    engine::Key &first = open ? closed : opened, &last = open ? opened : closed;
    last.time = kTime;
    last.ease = SlowDown;
    return Keys{first, last};
  };
  game_.motion.animate(note.opened, Channel::Position, way(small, large));
  game_.motion.animate(note.opened, Channel::Scale, way({0, Even, 0.5, 0.5}, {0, Even, 1, 1}));
  game_.anim->Light(note.opened, open, 1, kTime);
  // A vanishing note isn't faded in again when it closes.
  if (open || !note.vanishes) game_.anim->Light(note.closed, !open, 1, kTime);
  game_.timers->StartTimer(kTimer, kTime, [this, end] {
    game_.locks->LockCustom(kLock, false);
    moving_.clear();
    end();
  });
}

void Notes::reset(const Note& note) {
  // Whatever was under way ends here: the place may close in the middle of it.
  if (moving_ == note.opened) {
    // Without its timer the flight never reaches its end, so the lock has to be released here.
    game_.stage.remove(kTimer);
    game_.locks->LockCustom(kLock, false);
    moving_.clear();
  }
  Object& opened = game_.stage[note.opened];
  if (opened_ == note.opened) {
    opened_.clear();
    game_.drops->UseItemLock = false;
  }
  // Movements stop before the values are set, or they would go on changing them.
  for (const std::string& object : {note.closed, note.opened, kBack}) game_.motion.stop(object);
  opened.input = false;
  opened.opacity = 0;
  opened.scaleX = opened.scaleY = 1;
  if (home_) {
    opened.x = home_->x;
    opened.y = home_->y;
    home_.reset();
  }
  // A note that vanishes goes to 0 only once it has been read; until then it stays in the scene.
  game_.stage[note.closed].opacity = note.vanishes && read_.contains(note.closed) ? 0 : 1;
  game_.stage[kBack].opacity = 0;
  game_.stage.detach(kBack);
}

}  // namespace game
