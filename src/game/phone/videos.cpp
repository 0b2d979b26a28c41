// Videos that were made small and are drawn large.
#include "game/core/game.h"
#include "game/core/names.h"
#include "game/phone/touch.h"

namespace game {

namespace {

// By the place in which, or in a zone of which, they play.
const std::map<std::string, Names> kVideos{
    {"demonho",
     {"vid_demonho_vid_dem_static_70", "vid_demonho_vid_dem_attack_40", "vid_demonho_vid_dem_takehit_50",
      "vid_demonho_vid_dem_death_77"}},
    {"castle", {"vid_castle_vid_anim_scare3_274", "vid_castle_vid_anim_levitation_192"}},
    {"docks",
     {"vid_docks_vid_anim_order", "vid_docks_vid_intro2", "vid_docks_vid_drago_static_60",
      "vid_docks_vid_drago_flyaway_56"}},
    {"entrypoint", {"vid_entrypoint_intro", "vid_entrypoint_intro2"}},
    {"kennel", {"vid_candlesticks_vid_flashback_1", "vid_candlesticks_vid_flashback_2"}},
    {"mill", {"vid_mill_millstone_91", "vid_mill_millstone_loop"}},
    {"nearcastle", {"vid_nearcastle_vid_crow_flyaway", "vid_nearcastle_vid_vamp_scream"}},
    {"nearmill", {"vid_nearmill_vid_flashback_2", "vid_nearmill_vid_flashback_1", "vid_nearmill_vid_flight_2"}},
    {"nearprison", {"vid_nearprison_dragon_flyaway_56"}},
    {"neartower", {"vid_neartower_vid_drago_flyaway_61", "vid_neartower_vid_outro", "vid_neartower_vid_hello"}},
    {"prisoncell", {"vid_prisoncell_vid_outro1"}},
    {"silverlake", {"vid_silverlake_outro_2"}},
    {"square", {"vid_square_vid_attack1"}},
    {"street", {"vid_street_vid_drago_attack_145", "vid_street_vid_dragon_fly_163", "vid_street_vid_drago_aheal_76"}},
    {"swamps", {"vid_swamps_dem_on_horse_268", "vid_swamps_vid_use_amulet_162"}},
    {"voodoostore", {"vid_magicsphere_vid_magic_sphere"}},
    {"entrypointext",
     {"vid_entrypointext_drago_tryfly_67", "vid_entrypointext_drago_static_61", "vid_entrypointext_vid_intro"}},
    {"lighthousetowerext", {"vid_lighthousetowerext_lighthousetower_star"}},
    {"nearcastleext", {"vid_nearcastleext_star"}},
    {"nearprisonext", {"vid_nearprisonext_vid_nearprison_star", "vid_nearprisonext_vid_zoom_to_bird_109"}},
    {"sacredsourceext", {"vid_sacredsourceext_vid_outro"}},
    {"underworldext", {"vid_underworldext_vid_disappearance"}},
    {"voodoostoreext", {"vid_voodoostoreext_vid_portal_loop_48", "vid_voodoostoreext_vid_portal_open_116"}},
};

}  // namespace

void Touch::VideoResizeInRoom(const std::string& place) {
  const auto videos = kVideos.find(GetObjectName(place));
  if (videos == kVideos.end()) return;
  for (const std::string& name : videos->second) {
    Object& video = game_.stage[name];
    if (video.scaleX != 1) continue;    // enlarged before, or sized by its room
    if (!video.look.empty()) continue;  // a sketch has its full size
    video.scaleX = 2 * video.scaleX + 0.1;
    video.scaleY = 2 * video.scaleY + 0.1;
    video.pictureOffset.x /= 2;
    video.pictureOffset.y /= 2;
  }
}

}  // namespace game
