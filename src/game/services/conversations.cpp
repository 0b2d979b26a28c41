#include "game/services/conversations.h"

#include "game/core/events.h"
#include "game/core/game.h"
#include "game/core/navigation.h"
#include "game/core/rooms.h"
#include "game/interface/dialogs/character_dialog.h"
#include "game/interface/dialogs/objective_dialog.h"
#include "game/services/locks.h"
#include "game/services/sounds.h"
#include "game/steps/steps.h"
#include "game/toolkit/anim.h"
#include "game/toolkit/timers.h"

namespace game {

namespace {
constexpr double kFade = 0.3;  // of everything that makes room for the speaker
constexpr double kGift = 170;
constexpr Point kBreast{600, 440}, kOut{760, 330};  // from where to where a gift is held out
}  // namespace

void Conversations::Start(const std::string& name, const Conversation& conversation, Action end) {
  if (!name_.empty()) close();
  name_ = name;
  now_ = conversation;
  end_ = std::move(end);
  line_ = 0;
  // The speaker stands in the room, and the player must be able to answer.
  if (game_.navigation->IsInSubRoom()) game_.navigation->CloseSubRoom();
  game_.locks->Lock(false);
  game_.ui.objectiveDialog->Hide();
  game_.ui.DisplaySetVisible(false, kFade);
  game_.sounds->VolumeFadingOn();
  const std::string picture = "dlg_" + name;
  game_.stage.attach(picture, game_.rooms->GetCurrentRoom());
  game_.stage[picture].opacity = 0;
  game_.anim->Light(picture, true);
  game_.anim->Light(conversation.figure, false);
  game_.ui.character->added() ? goOn() : close();
}

void Conversations::goOn() {
  if (line_ == now_.lines.size()) return close();
  const Line before = line_ > 0 ? now_.lines[line_ - 1] : Line{};
  const Line& line = now_.lines[line_++];
  const std::string id = name_ + "_" + std::to_string(line_), picture = "dlg_" + name_;
  const std::string voice = line.voice.empty() ? "aud_" + id + "_voc" : line.voice;
  const std::string mouth = picture + "_lipsing_root";
  speech_.say(voice, "str_" + id, faceFor(voice, game_.rooms->GetCurrentRoom()),
              game_.stage.exists(mouth) ? mouth : picture);
  game_.ui.character->Show(
      name_, "str_" + id, [this] { goOn(); }, [this] { close(); });
  if (!before.gives.empty()) handOver(before.gives);
  if (line.gives.empty()) game_.anim->Light(Conversation::hand(name_), false);
  else holdOut(line.gives);
  if (line.gesture.empty()) return play("anm_" + name_, before.after);
  // Nobody has to wait for it, and whoever has gone on doesn't see it any more.
  play("anm_" + name_, before.after, [this, name = name_, at = line_, gesture = line.gesture] {
    game_.timers->StartTimer(0.5, [this, name, at, gesture] {
      if (name_ == name && line_ == at) game_.anim->AnimPlay("anm_" + name, gesture, {}, "reserved/aud_get_to_us");
    });
  });
}

void Conversations::play(const std::string& speaker, Names sequences, Action end) {
  if (sequences.empty()) return end ? end() : void();
  const std::string first = sequences.front();
  sequences.erase(sequences.begin());
  game_.anim->AnimPlay(speaker, first, [this, speaker, sequences, end] { play(speaker, sequences, end); });
}

void Conversations::close() {
  // Whatever follows may begin with another conversation, so this one must be over before its end runs.
  const std::string name = std::exchange(name_, ""), picture = "dlg_" + name;
  const Conversation said = std::move(now_);
  const Action end = std::move(end_);
  speech_.hush();
  game_.sounds->VolumeFadingOff();
  game_.sounds->SoundBackTheme();
  game_.ui.character->Hide();
  game_.ui.DisplaySetVisible(true, kFade);
  game_.stage[picture].flattened = true;
  game_.anim->Light(picture, false, 1, kFade, [this, picture] { game_.stage.detach(picture); });
  game_.anim->Light(Conversation::hand(name), false);
  game_.anim->Light(said.figure, true);
  const std::size_t last = line_ > 0 ? line_ - 1 : 0;
  if (end) end();
  for (std::size_t line = last; line < said.lines.size(); ++line)
    if (!said.lines[line].gives.empty()) handOver(said.lines[line].gives);
  if (!said.lines.empty()) play("anm_" + name, said.lines.back().after);
}

void Conversations::holdOut(const std::string& item) {
  const Steps::Row* row = game_.steps->find("get_" + item);
  if (!row || !game_.stage.exists(row->step.thing)) return;
  const std::string hand = Conversation::hand(name_);
  Object& gift = game_.stage[row->step.thing];
  game_.stage.attach(gift.name, hand);
  gift.x = gift.y = gift.angle = 0;
  gift.width = gift.height = kGift;
  gift.visible = gift.active = true;
  constexpr double begins = 0.4, out = 1;
  game_.motion.animate(hand, Channel::Opacity, {{begins, Even, 0}, {begins + 0.3, Even, 1}});
  game_.motion.animate(hand, Channel::Scale, {{begins, Even, 0.5, 0.5}, {out, SlowDown, 1, 1}});
  game_.motion.animate(hand, Channel::Position,
                       {{begins, Even, kBreast.x, kBreast.y}, {out, SlowDown, kOut.x, kOut.y}});
}

void Conversations::handOver(const std::string& item) {
  const std::string event = "get_" + item;
  if (const Steps::Row* row = game_.steps->find(event)) {
    Object& object = game_.stage[row->step.thing];
    object.visible = object.active = true;
  }
  game_.events->CallEventHandler(event);
}

}  // namespace game
