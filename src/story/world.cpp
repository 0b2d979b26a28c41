#include "story/world.h"

#include <iterator>
#include <sstream>

namespace game {

MapRows worldMap() {
  return {.rooms =
              {
                  {"entrypoint", 1, {160, 560}, "gates"},
                  {"square", 1, {330, 430}, "angel_of_the_square"},
                  {"edorahouse", 1, {210, 230}, "house"},
                  {"street", 1, {520, 300}, "lantern"},
                  {"voodoostore", 1, {760, 210}, "jellyfish"},

                  {"nearprison", 2, {300, 440}, "scales"},
                  {"prisoncell", 2, {600, 260}, "prison"},

                  {"docks", 3, {150, 560}, "boat"},
                  {"lighthouse", 3, {190, 250}, "lighthouse"},
                  {"swamps", 3, {430, 330}, "marsh"},
                  {"nearcastle", 3, {600, 480}, "fountain"},
                  {"castle", 3, {790, 240}, "castle"},

                  {"silverlake", 4, {190, 540}, "lake"},
                  {"forest", 4, {330, 290}, "tree"},
                  {"kennel", 4, {520, 180}, "kennel"},
                  {"nearmill", 4, {540, 440}, "grain"},
                  {"mill", 4, {700, 330}, "mill"},
                  {"neartower", 4, {860, 190}, "tower"},

                  {"entrypointext", 5, {160, 560}, "barn"},
                  {"sacredsourceext", 5, {400, 400}, "fountain"},
                  {"nearprisonext", 5, {230, 210}, "prison"},
                  {"swampsext", 5, {600, 250}, "marsh"},
                  {"nearcastleext", 5, {830, 240}, "castle"},

                  {"docksext", 6, {160, 560}, "boat"},
                  {"lighthousetowerext", 6, {200, 240}, "lighthouse"},
                  {"voodoostoreext", 6, {450, 430}, "mask"},
                  {"underworldext", 6, {600, 230}, "grave"},
                  {"crucibleext", 6, {830, 240}, "flame"},
              },
          .arrows = {{1, 2, "nearprison"},
                     {2, 1, "nearprison"},
                     {2, 3, "docks"},
                     {3, 2, "docks"},
                     {3, 4, "silverlake"},
                     {4, 3, "silverlake"},
                     {5, 6, "docksext"},
                     {6, 5, "docksext"}}};
}

// The first twelve pieces make the first jigsaw, and so on. Saved games know each thing by its place in its list, so
// new ones go to the end. The menu has room for these pieces, cards and miniatures, and for no more.
std::vector<CollectibleRows> worldCollectibles() {
  const auto rows = [](const char* kind, const char* text) {
    std::istringstream places(text);
    return CollectibleRows{kind, Names(std::istream_iterator<std::string>(places), {})};
  };
  return {
      rows("puzzle", R"(
          edorahouse entrypoint square street voodoostore nearprison prisoncell entrypoint/lantern
          edorahouse/consolemirror voodoostore/ladiestable prisoncell/sink nearprison/statueofjustice

          docks/mailbox lighthouse/net lighthouse/workingtable docks lighthouse swamps swamps/tree nearcastle
          nearcastle/fence nearcastle/fountain castle/clock castle

          silverlake silverlake/bonfire kennel forest/tornthings nearmill nearmill/overseerthings nearmill/breakage
          mill mill/boxes neartower forest/wagon forest

          entrypointext entrypointext/frogsext sacredsourceext nearprisonext nearprisonext/ditchext crucibleext
          swampsext swampsext/understairsext swampsext/creviceext nearcastleext voodoostoreext underworldext
      )"),
      rows("card", R"(
          street/birdhouse square/statue nearprison/firehydrant
          docks/well lighthouse/workingtable castle/bat
          silverlake/bonfire nearmill/overseerthings mill/boxes
          swampsext/creviceext nearcastleext/fountainext docksext/fenceext
      )"),
      rows("miniature", R"(
          square street voodoostore nearprison
          docks swamps nearcastle castle
          silverlake forest nearmill neartower
      )"),
      rows("morphtrash", R"(
          entrypoint square edorahouse street voodoostore nearprison prisoncell
          docks lighthouse swamps nearcastle castle
          silverlake forest kennel nearmill mill neartower
          entrypointext sacredsourceext nearprisonext swampsext nearcastleext
          docksext lighthousetowerext voodoostoreext underworldext crucibleext
      )"),
  };
}

// For recorded films: those that are still sketched have their full size.
std::map<std::string, Names> smallVideos() {
  return {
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
      {"neartower", {"vid_neartower_vid_outro", "vid_neartower_vid_hello"}},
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
}

}  // namespace game
