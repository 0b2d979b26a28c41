// The attic of the castle, under old cloths and feathers.
#include "game/steps/hidden_object_scene.h"
#include "story/spring/modules.h"

namespace game {

namespace {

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
      .backdrop = "room",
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
      .clutter = {"crate",  "box",    "book",  "portrait", "candle",   "basket", "cage",    "globe",
                  "mirror", "yarn",   "spool", "hat",      "boot",     "teapot", "lantern", "casket",
                  "scroll", "ladder", "tin",   "bundle",   "envelope", "fan",    "saber",   "pipe"},
      .reveals = {hidden("lll", "click", {.sound = "aud_ho_attic_open", .cover = "cabinet", .opened = "cabinet_open"}),
                  hidden("ddd", "click", {.sound = "aud_ho_attic_cloth", .cover = "cloth"}),
                  hidden("fff", "click", {.sound = "aud_ho_attic_feather", .cover = "pillow"}),
                  hidden("bbb", "use", {.sound = "aud_ho_attic_insert", .part = "key", .cover = "case"})},
      .wall = {0.46, 0.38, 0.42}};
}

}  // namespace

std::unique_ptr<Module> ho_attichoext(Game& game) { return std::make_unique<HiddenObjectScene>(game, scene()); }

}  // namespace game
