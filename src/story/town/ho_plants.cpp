// The greenhouse corner of the voodoo store. A rose wants water before it blooms, and something sits under four
// large leaves.
#include "game/steps/hidden_object_scene.h"
#include "story/town/modules.h"

namespace game {

namespace {

const Names kPots{"bud",    "egg",          "shovel",      "doll",         "can",          "flowerpot",
                  "jar",    "plant",        "insecticide", "tin",          "bottle",       "label",
                  "glove",  "seedling_one", "jug",         "flytrap_five", "bucket",       "sponge",
                  "cactus", "tomato_plant", "seed_bag",    "bud_three",    "pepper_plant", "thirsty_rose"};

const std::vector<Surface> kSurfaces{
    hooks({-160, 58}, {1184, 58}, 88,
          {"bee", "spider", "fern_basket", "birdhouse", "wind_chime", "cage", "straw_hat", "dried_herbs", "basket",
           "hose", "lantern", "mittens"}),
    shelf({-171, 300}, {330, 300}, 88, kPots),
    shelf({-171, 440}, {330, 440}, 92, kPots),
    shelf({694, 300}, {1195, 300}, 88, kPots),
    shelf({694, 440}, {1195, 440}, 92, kPots),
    heap({366, 236}, {658, 236}, 80, 84,
         {"ladybird", "clover", "leaves", "lavender", "butterfly", "branch", "bird", "lilies"}),
    heap({362, 412}, {662, 412}, 44, 80,
         {"mushroom", "snail", "clover", "plant", "bush", "root", "pumpkin", "cabbage", "tomato", "garden_gnome"}),
    heap({-171, 560}, {1195, 560}, 80, 94,
         {"mushroom", "large_leaf", "skull",  "bush",         "root",  "stones",  "plant",
          "bucket",   "barrel",     "carrot", "pumpkin",      "shell", "cone",    "rock",
          "cabbage",  "hose",       "rake",   "garden_gnome", "corn",  "seed_bag"})};

// The leaves are lifted one after the other. The last one frees what sits below.
Reveal leaf(int number) {
  const std::string n = std::to_string(number), above = "jjj_" + std::to_string(number - 1);
  return {.name = number == 4 ? "jjj" : "jjj_" + n,
          .animation = "anm_plants_anm_unmark_jjj_" + n,
          .sequence = "click_leaf" + n,
          .sound = "aud_ho_plants_leaf",
          .cover = "large_leaf",
          .after = number == 1 ? Names{} : Names{above},
          .lies = "jjj",
          .zone = "gfx_plants_unmark_jjj_zone_" + n};
}

HiddenObjectRows scene() {
  return {.name = "plants",
          .room = "voodoostore",
          .backdrop = "greenhouse",
          .reward = "lavender",
          .ambience = "aud_mg_voodoostore_env",
          .things = {{"aaa", "mushroom", 3},
                     {"bbb", "blooming_rose"},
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
          .odd = {{"ladybird", "garden_gnome", {{0.02, -0.3}, 0.4, 0.3}},
                  {"skull", "flowerpot", {{0, -0.28}, 0.5}},
                  {"egg", "birdhouse", {{0, 0}, 0.38}}},
          .surfaces = kSurfaces,
          .reveals = {{.name = "bbb",
                       .animation = "anm_plants_anm_unmark_bbb",
                       .sequence = "use_bbb",
                       .sound = "aud_ho_plants_insert",
                       .part = "can",
                       .cover = "thirsty_rose",
                       .opened = "watered_pot",
                       .idle = {{"idle_bbb", "", "need_plants_can"}}},
                      leaf(1),
                      leaf(2),
                      leaf(3),
                      leaf(4)},
          .numbered = "_mul_"};
}

}  // namespace

std::unique_ptr<Module> ho_plants(Game& game) { return std::make_unique<HiddenObjectScene>(game, scene()); }

}  // namespace game
