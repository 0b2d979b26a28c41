// The greenhouse corner of the voodoo store. A rose wants water before it blooms, and something sits under four
// large leaves.
#include "game/steps/hidden_object_scene.h"
#include "story/town/modules.h"

namespace game {

namespace {

// The leaves are lifted one after the other. The last one frees what sits below.
Reveal leaf(int number) {
  const std::string n = std::to_string(number), above = "jjj_" + std::to_string(number - 1);
  return {.name = number == 4 ? "jjj" : "jjj_" + n,
          .animation = "anm_plants_anm_unmark_jjj_" + n,
          .sequence = "click_leaf" + n,
          .sound = "aud_ho_plants_leaf",
          .cover = "leaf",
          .after = number == 1 ? Names{} : Names{above},
          .lies = "jjj",
          .zone = "gfx_plants_unmark_jjj_zone_" + n};
}

HiddenObjectRows scene() {
  return {.name = "plants",
          .room = "voodoostore",
          .backdrop = "shop",
          .reward = "lavender",
          .ambience = "aud_mg_voodoostore_env",
          .things = {{"aaa", "mushroom", 3},
                     {"bbb", "rose"},
                     {"ccc", "snail"},
                     {"ddd", "ladybird"},
                     {"eee", "bee"},
                     {"fff", "shovel"},
                     {"ggg", "egg"},
                     {"hhh", "clover"},
                     {"iii", "doll"},
                     {"jjj", "frog"},
                     {"kkk", "skull"},
                     {"lll", "spider"}},
          .clutter = {"flowerpot", "plant", "bush",   "jar",         "basket", "bucket", "lantern", "bottle",
                      "birdhouse", "root",  "tin",    "crate",       "cage",   "candle", "rope",    "stones",
                      "box",       "label", "sponge", "insecticide", "book",   "barrel", "scissors"},
          .reveals = {{.name = "bbb",
                       .animation = "anm_plants_anm_unmark_bbb",
                       .sequence = "use_bbb",
                       .sound = "aud_ho_plants_insert",
                       .part = "can",
                       .cover = "bud"},
                      leaf(1),
                      leaf(2),
                      leaf(3),
                      leaf(4)},
          .numbered = "_mul_",
          .wall = {0.36, 0.46, 0.36}};
}

}  // namespace

std::unique_ptr<Module> ho_plants(Game& game) { return std::make_unique<HiddenObjectScene>(game, scene()); }

}  // namespace game
