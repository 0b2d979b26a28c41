// The tomb below the castle. Two chests wait for an amulet each, a stone lion keeps its mouth shut, and
// something moves in a jug.
#include "game/steps/hidden_object_scene.h"
#include "story/coast/modules.h"

namespace game {

namespace {

const std::vector<Surface> kSurfaces{
    hooks({-100, 50}, {1124, 50}, 84,
          {"bat", "spider", "chain", "lantern", "rope", "root", "censer", "wreath", "little_web", "dreamcatcher"}, 60),
    shelf({-171, 250}, {250, 250}, 86,
          {"skull", "hourglass", "candle", "book", "bell", "jug", "scroll", "black_candle", "urn", "idol"}),
    shelf({-171, 385}, {250, 385}, 92,
          {"bone", "safe_with_a_star_hollow", "scroll", "mask", "scales", "ring", "casket", "wilted_bouquet", "vase"}),
    shelf({774, 250}, {1195, 250}, 86,
          {"torch", "goblet", "lion", "statue", "globe", "portrait", "candlesticks", "urn"}),
    shelf({774, 385}, {1195, 385}, 92,
          {"shield", "jug", "casket", "mirror", "ring", "figurine", "idol", "cracked_vase"}),
    shelf({330, 415}, {694, 415}, 84, {"amulet", "medallion", "gem", "dagger", "candle", "saber"}),
    heap({-171, 540}, {1195, 540}, 90, 100, {"arrow",         "bone",         "chest_with_an_eye_hollow",
                                             "stones",        "crate",        "barrel",
                                             "grave",         "gargoyle",     "brick",
                                             "shard",         "millstone",    "figurine",
                                             "book",          "rock",         "statue",
                                             "broken_column", "cracked_vase", "urn",
                                             "wreath",        "banner"})};

HiddenObjectRows scene() {
  const std::string moves = "anm_intomp_unmark_";
  return {.name = "intomp",
          .room = "castle",
          .backdrop = "tomb",
          .reward = "bloodbank",
          .ambience = "aud_ho_intomp_env",
          .things = {{"aaa", "skull"},
                     {"bbb", "gem"},
                     {"ccc", "bat"},
                     {"ddd", "torch"},
                     {"eee", "goblet"},
                     {"fff", "shield"},
                     {"ggg", "arrow"},
                     {"hhh", "bone"},
                     {"iii", "spider"},
                     {"jjj", "snake"},
                     {"kkk", "hourglass"},
                     {"lll", "crown"}},
          .odd = {{"skull", "statue", {{0, -0.36}, 0.42}},
                  {"bone", "idol", {{0, 0.08}, 0.62, 0.8}},
                  {"arrow", "portrait", {{0.1, 0}, 0.7}},
                  {"spider", "little_web", {{0, 0}, 0.6}}},
          .surfaces = kSurfaces,
          .reveals = {{.name = "lll",
                       .animation = moves + "lll",
                       .sequence = "use_lllamulet",
                       .sound = "aud_ho_intomp_left",
                       .part = "amulet",
                       .cover = "chest_with_an_eye_hollow",
                       .opened = "chest_open",
                       .idle = {{"idle_lll", "", "need_intomp_amulet"}}},
                      {.name = "eee",
                       .animation = moves + "eee",
                       .sequence = "use_eeeamulet",
                       .sound = "aud_ho_intomp_right",
                       .part = "medallion",
                       .cover = "safe_with_a_star_hollow",
                       .opened = "safe_open",
                       .idle = {{"idle_eee", "", "need_intomp_medallion"}}},
                      {.name = "bbb",
                       .animation = moves + "bbb",
                       .sequence = "click_bbb",
                       .sound = "aud_ho_intomp_lion",
                       .cover = "lion",
                       .opened = "lion_open"},
                      {.name = "jjj",
                       .animation = moves + "jjj",
                       .sequence = "click_jjj",
                       .sound = "aud_ho_intomp_click",
                       .cover = "jug",
                       .opened = "jug_open"}},
          .pictures = true,
          .light = {0.9, 0.92, 1}};
}

}  // namespace

std::unique_ptr<Module> ho_intomp(Game& game) { return std::make_unique<HiddenObjectScene>(game, scene()); }

}  // namespace game
