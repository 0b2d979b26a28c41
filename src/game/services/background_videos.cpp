#include "game/services/background_videos.h"

#include <algorithm>

#include "game/core/events.h"
#include "game/core/game.h"
#include "game/core/names.h"
#include "game/core/navigation.h"
#include "game/core/rooms.h"
#include "game/hints/search.h"
#include "game/rules/progress.h"
#include "game/services/place_hooks.h"
#include "game/services/sounds.h"
#include "game/toolkit/anim.h"
#include "game/toolkit/has.h"

namespace game {

void BackgroundVideos::VidStaticInit(const BackgroundVideo& video) {
  const std::string& name = video.clips.front();
  Running& added = videos_[name] = {video};
  for (const std::string& clip : video.clips) {
    game_.stage[clip].visible = false;
    game_.stage[clip].scenery = true;
  }
  for (const std::string& reaction : video.reactions) game_.stage[reaction].visible = false;
  for (const Names* events : {&video.from, &video.until})
    game_.events->AddFollower(*events, [this, name] { follow(name); });
  game_.hooks->ZRMeventAdd("PreOpenBefore", video.place, [this, &added] {
    if (isWanted(added)) game_.stage[added.name()].visible = true;
  });
  game_.hooks->ZRMeventAdd("OpenBefore", video.place, [this, name, &added] {
    if (isWanted(added)) VidStaticContinue(name);
  });
  game_.hooks->ZRMeventAdd("PreCloseBefore", video.place, [this, name] { VidStaticPause(name); });
}

// Below a zone the clips stand still together with their room, but their sounds don't know of it.
void BackgroundVideos::VidStaticInitAll() {
  for (const auto& [name, running] : videos_)
    for (const std::string& zone : game_.hintSearch->placesIn(running.video.place)) {
      if (!isZone(zone)) continue;
      game_.hooks->ZRMeventAdd("PreOpenBefore", zone, [this, &running = running] { mute(running, true); });
      game_.hooks->ZRMeventAdd("CloseBefore", zone, [this, &running = running] { mute(running, false); });
    }
}

bool BackgroundVideos::isWanted(const Running& running) const {
  return running.told || game_.progress->isBetween(running.video.from, running.video.until);
}

void BackgroundVideos::follow(const std::string& video) {
  Running& running = videos_[video];
  const std::string& place = running.video.place;
  if (place != game_.rooms->GetCurrentRoom() && place != game_.navigation->GetCurrentSubRoom()) return;
  if (!isWanted(running)) VidStaticDetach(video);
  else if (!running.started) play(running, true);
}

void BackgroundVideos::VidPlay(const std::string& video, Action end) {
  const auto reacts = [&](const auto& entry) { return has(entry.second.video.reactions, video); };
  const auto owner = std::ranges::find_if(videos_, reacts);
  if (owner == videos_.end()) return game_.motion.play(video, "", std::move(end));
  const auto give = [this, video, name = owner->first](bool way) {
    hold(name, way);
    game_.stage[videos_[name].name()].visible = !way;
    game_.stage[video].visible = way;
  };
  give(true);
  game_.motion.play(video, "", [give, end = std::move(end)] {
    give(false);
    if (end) end();
  });
}

void BackgroundVideos::play(Running& running, bool draw) {
  if (running.video.clips.empty() || !isWanted(running)) return;
  Stage& stage = game_.stage;
  const std::string before = running.name();
  const double opacity = stage[before].opacity;
  game_.motion.stop(before, Channel::Sequence);
  game_.motion.stop(before, Channel::Timer);
  std::uniform_int_distribution<std::size_t> any(0, running.video.clips.size() - 1);
  if (draw && running.started) running.clip = any(game_.random);
  running.started = true;
  const std::string now = running.name();
  if (!stage.exists(now)) return;
  stage[before].visible = false;
  stage[now].visible = true;
  stage[now].opacity = opacity;
  if (!running.sound().empty()) game_.sounds->SoundSfx(running.sound(), 0);
  // The pause runs on the clip itself, so that it waits together with it.
  std::uniform_real_distribution<double> pause(running.video.least, running.video.most);
  game_.motion.play(now, "", [this, &running, now, seconds = pause(game_.random)] {
    game_.motion.start(now, seconds, [this, &running = running] { play(running, true); });
  });
}

void BackgroundVideos::hold(const std::string& video, bool on) {
  for (const Channel channel : {Channel::Sequence, Channel::Timer})
    game_.motion.pause(videos_[video].name(), channel, on);
  mute(videos_[video], on);
}

void BackgroundVideos::mute(const Running& running, bool on) {
  game_.platform.sound.pause("levels/common/audio/" + running.sound(), on);
}

BackgroundVideos::Running& BackgroundVideos::tell(const std::string& video, bool on) {
  Running& running = videos_[video];
  running.told = on;
  return running;
}

void BackgroundVideos::VidStaticPlay(const std::string& video) { play(tell(video, true), true); }

void BackgroundVideos::VidStaticPause(const std::string& video) { hold(video, true); }

void BackgroundVideos::VidStaticContinue(const std::string& video) {
  Running& running = videos_[video];
  running.started ? hold(video, false) : play(running, true);
}

void BackgroundVideos::VidStaticShow(const std::string& video, double time) {
  play(tell(video, true), false);
  game_.anim->Light(videos_[video].name(), true, 1, time);
}

void BackgroundVideos::VidStaticHide(const std::string& video, double time) {
  tell(video, false);
  hold(video, true);
  game_.anim->Light(videos_[video].name(), false, 1, time);
}

void BackgroundVideos::VidStaticAttach(const std::string& video) {
  VidStaticDetach(video);
  Object& clip = game_.stage[videos_[video].name()];
  clip.visible = true;
  clip.opacity = 1;
}

void BackgroundVideos::VidStaticDetach(const std::string& video) {
  Running& running = tell(video, false);
  game_.motion.stop(running.name());
  game_.sounds->SoundSfxStop(running.sound());
  game_.stage[running.name()].visible = running.started = false;
}

}  // namespace game
