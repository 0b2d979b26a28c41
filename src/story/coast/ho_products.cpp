// The pantry of the lighthouse keeper. Some of what he keeps there has to be fished, opened or uncovered first.
#include "game/steps/hidden_object_scene.h"
#include "story/coast/modules.h"

namespace game {

namespace {

const std::vector<Surface> kSurfaces{
    hooks({540, 56}, {1195, 56}, 84,
          {"grapes", "pan", "pretzel", "basket", "lantern", "ladle", "garlic", "ham", "dried_herbs", "colander",
           "dish_towel"}),
    shelf({-171, 330}, {470, 130}, 80,
          {"pear", "flowerpot", "candle", "book", "oil", "lemon", "honey", "jug", "cabbage", "tomato", "milk_can"}),
    shelf({600, 250}, {1195, 250}, 80,
          {"fish", "jar", "tin", "medicine", "teapot", "cup", "clock", "honey", "nuts_in_a_jar", "jam", "pickles"}),
    shelf(
        {600, 355}, {1195, 355}, 80,
        {"bread", "cherries", "jar", "box", "matches", "lemon", "pepper", "tin", "croissant", "pie", "cake", "tomato"}),
    shelf({-171, 450}, {300, 450}, 90,
          {"carrot", "bottle", "crate", "cauldron", "bucket", "flour_sack", "jug", "basket", "milk_can", "corn"}),
    shelf({380, 470}, {900, 470}, 88,
          {"cloth", "cup", "iron", "teapot", "scissors", "bread", "knife", "egg", "apple", "croissant", "pie",
           "colander"}),
    heap({-171, 560}, {1195, 560}, 70, 100, {"pumpkin",       "fish_in_a_barrel",
                                             "chest",         "net",
                                             "stones",        "message_in_a_bottle",
                                             "basket",        "bucket",
                                             "crate",         "rope",
                                             "lidded_basket", "flour_sack",
                                             "oil",           "jug",
                                             "cauldron",      "cabbage",
                                             "milk_can",      "barrel",
                                             "corn",          "stool"})};

HiddenObjectRows scene() {
  const std::string moves = "anm_products_anm_unmark_";
  return {.name = "products",
          .room = "lighthouse",
          .backdrop = "pantry",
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
          .odd = {{"carrot", "flour_sack", {{0, 0}, 0.5, 0.5}},
                  {"cherries", "pie", {{0, -0.3}, 0.5}},
                  {"pretzel", "clock", {{0, 0.06}, 0.5}}},
          .surfaces = kSurfaces,
          .reveals = {{.name = "aaa",
                       .animation = moves + "aaa",
                       .sequence = "use_aaa",
                       .sound = "aud_ho_products_insert_down",
                       .part = "key",
                       .cover = "chest",
                       .opened = "chest_open",
                       .idle = {{"idle_aaa", "", "need_products_key"}}},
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
                       .cover = "fish_in_a_barrel",
                       .opened = "barrel_of_water",
                       .idle = {{"idle_kkk", "", "need_products_net"}}},
                      {.name = "lll",
                       .animation = moves + "lll",
                       .sequence = "use_stone",
                       .sound = "aud_ho_products_break_bottle",
                       .part = "stones",
                       .cover = "message_in_a_bottle",
                       .idle = {{"idle_lll", "", "need_products_stones"}}}},
          .rewardOpens = true};
}

}  // namespace

std::unique_ptr<Module> ho_products(Game& game) { return std::make_unique<HiddenObjectScene>(game, scene()); }

}  // namespace game
