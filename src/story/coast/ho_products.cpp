// The pantry of the lighthouse keeper. Some of what he keeps there has to be fished, opened or uncovered first.
#include "game/steps/hidden_object_scene.h"
#include "story/coast/modules.h"

namespace game {

namespace {

HiddenObjectRows scene() {
  const std::string moves = "anm_products_anm_unmark_";
  return {.name = "products",
          .room = "lighthouse",
          .backdrop = "lighthouse",
          .reward = "nutsbank",
          .ambience = "aud_ho_products_env",
          .things = {{"aaa", "spoon"},
                     {"bbb", "bread"},
                     {"ccc", "carrot"},
                     {"ddd", "pumpkin"},
                     {"eee", "pear"},
                     {"fff", "cherries"},
                     {"ggg", "pretzel"},
                     {"hhh", "pan"},
                     {"iii", "grapes"},
                     {"jjj", "cheese"},
                     {"kkk", "fish"},
                     {"lll", "scroll"}},
          .clutter = {"teapot", "cup",   "jar",      "tin",    "basket",   "bucket", "lantern",   "candle",
                      "crate",  "box",   "rope",     "book",   "matches",  "hat",    "oil",       "envelope",
                      "iron",   "clock", "medicine", "bundle", "cauldron", "bell",   "flowerpot", "scissors"},
          .reveals = {{.name = "aaa",
                       .animation = moves + "aaa",
                       .sequence = "use_aaa",
                       .sound = "aud_ho_products_insert_down",
                       .part = "key",
                       .cover = "chest",
                       .opened = "chest_open"},
                      {.name = "jjj",
                       .animation = moves + "jjj",
                       .sequence = "click_jjj",
                       .sound = "aud_ho_products_click_move_cloth",
                       .cover = "cloth"},
                      {.name = "kkk",
                       .animation = moves + "kkk",
                       .sequence = "use_kkk",
                       .sound = "aud_ho_products_insert_up",
                       .part = "net",
                       .cover = "barrel",
                       .opened = "barrel"},
                      {.name = "lll",
                       .animation = moves + "lll",
                       .sequence = "use_stone",
                       .sound = "aud_ho_products_break_bottle",
                       .part = "stones",
                       .cover = "bottle"}},
          .rewardOpens = true,
          .wall = {0.5, 0.44, 0.32}};
}

}  // namespace

std::unique_ptr<Module> ho_products(Game& game) { return std::make_unique<HiddenObjectScene>(game, scene()); }

}  // namespace game
