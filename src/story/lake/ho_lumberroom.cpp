// The lumber room of the kennel. Who opens the jug finds a candle, and with that sees what is in the chest; and the
// spider gives up its place for a fly.
#include "game/steps/hidden_object_scene.h"
#include "story/lake/modules.h"

namespace game {

namespace {

const std::vector<Surface> kSurfaces{
    hooks({-171, 52}, {1195, 52}, 88,
          {"umbrella", "kite", "skate", "spider", "cage", "chain", "ladder", "rope", "lantern", "fan", "saw",
           "chandelier", "broom", "wind_chime", "hose"}),
    heap({330, 230}, {694, 230}, 70, 96,
         {"clock", "harp", "globe", "mirror", "portrait", "armchair", "picture_frame", "gramophone", "table_lamp",
          "vase"}),
    heap({110, 350}, {914, 350}, 100, 104,
         {"jug", "racket", "bear", "sock", "top", "boot", "basket", "yarn", "cage", "suitcase", "violin",
          "dressing_table", "toy_rabbit", "armchair", "rocking_horse", "chair", "hat_box", "dress_form",
          "rolled_carpet"}),
    heap({-171, 520}, {1195, 520}, 110, 104,
         {"chest", "drum",       "iron",        "fly",   "wheel",    "crate",     "barrel", "bucket", "tin",
          "saw",   "bundle",     "box",         "globe", "suitcase", "table",     "book",   "spool",  "hammer",
          "sled",  "typewriter", "wooden_duck", "chair", "hat_box",  "lunch_box", "stool"})};

HiddenObjectRows scene() {
  return {.name = "lumberroom",
          .room = "kennel",
          .backdrop = "lumberroom",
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
          .odd = {{"bear", "armchair", {{0, -0.1}, 0.7}},
                  {"umbrella", "table_lamp", {{0, -0.2}, 0.75}},
                  {"clock", "dress_form", {{0, -0.5}, 0.5, 0.1}}},
          .surfaces = kSurfaces,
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
          .pictures = true};
}

}  // namespace

std::unique_ptr<Module> ho_lumberroom(Game& game) { return std::make_unique<HiddenObjectScene>(game, scene()); }

}  // namespace game
