// The lumber room of the kennel. Who opens the jug finds a candle, and with that sees what is in the chest; and the
// spider gives up its place for a fly.
#include "game/steps/hidden_object_scene.h"
#include "story/lake/modules.h"

namespace game {

namespace {

HiddenObjectRows scene() {
  return {.name = "lumberroom",
          .room = "kennel",
          .backdrop = "cellar",
          .reward = "statuettewolf",
          .ambience = "aud_lumberroom_env",
          .things = {{"aaa", "skate"},
                     {"bbb", "kite"},
                     {"ccc", "racket"},
                     {"ddd", "top"},
                     {"eee", "drum"},
                     {"fff", "clock"},
                     {"ggg", "iron"},
                     {"hhh", "sock"},
                     {"iii", "bear"},
                     {"jjj", "umbrella"},
                     {"kkk", "button"},
                     {"lll", "harp"}},
          .clutter = {"crate", "barrel", "box",   "book",     "bucket", "basket", "ladder", "rope",
                      "cage",  "tin",    "wheel", "bottle",   "strip",  "saw",    "hammer", "boot",
                      "globe", "mirror", "yarn",  "portrait", "teapot", "chain",  "bundle", "spool"},
          .reveals = {{.name = "jug",
                       .animation = "anm_lumberroom_anm_click_jug",
                       .sequence = "click_jug",
                       .sound = "aud_ho_lumberroom_move_1",
                       .cover = "jug",
                       .opened = "jug_open",
                       .zone = "obj_lumberroom_click_jug_click"},
                      {.name = "lll",
                       .animation = "anm_lumberroom_anm_box",
                       .sequence = "box",
                       .sound = "aud_ho_lumberroom_insert",
                       .part = "candle",
                       .cover = "chest",
                       .opened = "chest_open",
                       .after = {"jug"},
                       .partLies = "jug",
                       .zone = "obj_lumberroom_unmark_lll",
                       .piece = "spr_lumberroom_candle_tr",
                       .idle = {{"idle_click_box", "aud_xx_ho_lumberroom_box", "need_lumberroom_candle"}}},
                      {.name = "kkk",
                       .animation = "anm_lumberroom_anm_spider",
                       .sequence = "spider_fly",
                       .sound = "aud_ho_lumberroom_take_spider",
                       .part = "fly",
                       .cover = "spider",
                       .zone = "obj_lumberroom_unmark_kkk",
                       .piece = "spr_lumberroom_fly",
                       .idle = {{"spider_idle_click", "aud_xx_ho_lumberroom_spider", "need_lumberroom_fly"}}}},
          .pictures = true,
          .wall = {0.44, 0.38, 0.3}};
}

}  // namespace

std::unique_ptr<Module> ho_lumberroom(Game& game) { return std::make_unique<HiddenObjectScene>(game, scene()); }

}  // namespace game
