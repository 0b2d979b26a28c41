// The attic of the castle, under old cloths and feathers.
#include "game/steps/hidden_object_scene.h"
#include "story/spring/modules.h"

namespace game {

namespace {

const std::vector<Surface> kSurfaces{
    hooks({236, 84}, {788, 84}, 84, {"racket", "skate", "cage", "lantern", "fan", "mask", "chandelier", "wind_chime"}),
    hooks({-140, 350}, {210, 110}, 80,
          {"umbrella", "hat", "saber", "lantern", "shawl", "scarf", "coat", "walking_cane"}),
    hooks({814, 110}, {1164, 350}, 80, {"trumpet", "basket", "boot", "cage", "bag", "straw_hat", "mittens", "tie"}),
    shelf({372, 300}, {652, 300}, 84, {"owl", "globe", "mirror", "candle", "clock", "vase", "table_lamp"}),
    shelf({110, 420}, {430, 420}, 84,
          {"spectacles", "book", "yarn", "teapot", "spool", "photograph", "snow_globe", "perfume"}),
    shelf({594, 420}, {914, 420}, 84, {"doll", "key", "casket", "envelope", "scroll", "hat_box", "typewriter"}),
    heap({-171, 530}, {1195, 530}, 100, 104,
         {"cabinet",    "cloth",    "pillow",        "case",          "harp",       "crate",      "box",
          "bundle",     "portrait", "ladder",        "tin",           "suitcase",   "armchair",   "feather",
          "toy_rabbit", "drum",     "globe",         "rocking_horse", "dress_form", "gramophone", "rolled_carpet",
          "sled",       "chair",    "picture_frame", "wooden_duck"})};

HiddenObjectRows scene() {
  const auto hidden = [](const std::string& thing, const std::string& how, Reveal row) {
    row.name = thing;
    row.animation = "anm_attichoext_anm_" + how + "_" + thing;
    row.sequence = how + "_" + thing;
    row.zone = "obj_attichoext_unmark_" + thing + "_usezone";
    row.piece = "spr_attichoext_unmark_" + thing + "_useobj";
    return row;
  };
  return {
      .name = "attichoext",
      .room = "nearcastleext",
      .backdrop = "attic",
      .reward = "bellowsext",
      .ambience = "aud_ho_attic_env",
      .things = {{"aaa", "harp"},
                 {"bbb", "violin"},
                 {"ccc", "doll"},
                 {"ddd", "drum"},
                 {"eee", "racket"},
                 {"fff", "mouse"},
                 {"ggg", "umbrella"},
                 {"hhh", "skate"},
                 {"iii", "owl"},
                 {"jjj", "spectacles"},
                 {"kkk", "trumpet"},
                 {"lll", "crown"}},
      .odd = {{"spectacles", "bear", {{0, -0.3}, 0.5}},
              {"doll", "rocking_horse", {{0, -0.3}, 0.55}},
              {"trumpet", "gramophone", {{0.1, -0.2}, 0.7}},
              {"owl", "picture_frame", {{0, 0}, 0.6}}},
      .surfaces = kSurfaces,
      .reveals = {hidden("lll", "click", {.sound = "aud_ho_attic_open", .cover = "cabinet", .opened = "cabinet_open"}),
                  hidden("ddd", "click", {.sound = "aud_ho_attic_cloth", .cover = "cloth"}),
                  hidden("fff", "click", {.sound = "aud_ho_attic_feather", .cover = "pillow"}),
                  hidden("bbb", "use",
                         {.sound = "aud_ho_attic_insert",
                          .part = "key",
                          .cover = "case",
                          .opened = "case_open",
                          .idle = {{"idle_case", "aud_touch_small_wood", "need_attichoext_key"}}})}};
}

}  // namespace

std::unique_ptr<Module> ho_attichoext(Game& game) { return std::make_unique<HiddenObjectScene>(game, scene()); }

}  // namespace game
