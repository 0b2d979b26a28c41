/*
 * Plays background clips in a chain: play() draws a clip, shows it, runs it, lets a random pause
 * pass and calls itself again. VidStaticInit only records a video; VidStaticInitAll then ties the
 * recorded ones to the opening and closing of their place and its zones, so it has to come after
 * them. Pausing holds the clip and its pause timer where they stand, and continuing either
 * releases them or starts the chain.
 */
#include "levels/common/services/background_videos.h"

#include <random>

#include "levels/common/hints/search.h"
#include "levels/common/rules/progress.h"
#include "levels/common/services/place_hooks.h"
#include "levels/common/services/sounds.h"
#include "levels/common/toolkit/anim.h"
#include "shared/game.h"
#include "shared/names.h"

namespace game {

namespace {
const std::string& clipOf(const BackgroundVideo& video, std::size_t clip) { return video.clips[clip]; }
}  // namespace

// A second video with the same first clip replaces the entry and starts over at clip 0. The list
// of clips must not be empty.
void BackgroundVideos::VidStaticInit(const BackgroundVideo& video) { videos_[video.clips.front()] = {video}; }

void BackgroundVideos::VidStaticInitAll() {
  for (auto& [name, running] : videos_) {
    const std::string& place = running.video.place;
    const Action hold = [this, name = name] { VidStaticPause(name); };
    const Action go = [this, name = name] { VidStaticContinue(name); };
    game_.hooks->ZRMeventAdd("OpenBefore", place, go);
    game_.hooks->ZRMeventAdd("PreCloseBefore", place, hold);
    for (const std::string& zone : game_.hintSearch->placesIn(place)) {
      if (!isZone(zone)) continue;
      game_.hooks->ZRMeventAdd("PreOpenBefore", zone, hold);
      game_.hooks->ZRMeventAdd("CloseBefore", zone, go);
    }
  }
}

bool BackgroundVideos::may(const Running& running) const {
  const BackgroundVideo& video = running.video;
  return game_.progress->CheckRequirements(video.from) &&
         (video.until.empty() || !game_.progress->CheckRequirements(video.until));
}

void BackgroundVideos::play(Running& running) {
  // The chain ends here outside its events; with `started` false, the next VidStaticContinue asks
  // again.
  if (!may(running)) return void(running.started = false);
  running.started = true;
  const BackgroundVideo& video = running.video;
  const std::string before = clipOf(video, running.clip);
  running.clip = std::uniform_int_distribution<std::size_t>(0, video.clips.size() - 1)(game_.random);
  const std::string& now = clipOf(video, running.clip);
  // The same clip may be drawn twice in a row, and then stays visible.
  if (now != before) {
    game_.stage[before].visible = false;
    game_.stage[now].visible = true;
  }
  if (running.clip < video.sounds.size() && !video.sounds[running.clip].empty()) game_.sounds->SoundSfx(video.sounds[running.clip]);
  // The pause runs on the video itself, so it stands still with it.
  const double pause = std::uniform_real_distribution<double>(video.least, video.most)(game_.random);
  // std::map keeps its entries in place, so `running` stays valid in both callbacks.
  game_.motion.play(now, "", [this, &running, now, pause] {
    game_.motion.start(now, pause, [this, &running] { play(running); });
  });
}

void BackgroundVideos::hold(Running& running, bool on) {
  const std::string& now = clipOf(running.video, running.clip);
  for (const Channel channel : {Channel::Sequence, Channel::Timer}) game_.motion.pause(now, channel, on);
}

void BackgroundVideos::VidStaticPause(const std::string& video) {
  const auto found = videos_.find(video);
  if (found != videos_.end()) hold(found->second, true);
}

void BackgroundVideos::VidStaticContinue(const std::string& video) {
  const auto found = videos_.find(video);
  if (found == videos_.end()) return;
  // Another play() would set a second chain beside the paused one.
  if (found->second.started) hold(found->second, false);
  else play(found->second);
}

void BackgroundVideos::VidStaticHide(const std::string& video, double time) {
  VidStaticPause(video);
  const auto found = videos_.find(video);
  if (found != videos_.end()) game_.anim->Light(clipOf(found->second.video, found->second.clip), false, 1, time);
}

// Continues first, since that may draw another clip, and the fade must go to the new one.
void BackgroundVideos::VidStaticShow(const std::string& video, double time) {
  VidStaticContinue(video);
  const auto found = videos_.find(video);
  if (found != videos_.end()) game_.anim->Light(clipOf(found->second.video, found->second.clip), true, 1, time);
}

}  // namespace game
