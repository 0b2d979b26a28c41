// The tomb below the castle. Two chests wait for an amulet each, a stone lion keeps its mouth shut, and
// something moves in a jug.
#include "game/steps/hidden_object_scene.h"
#include "story/coast/modules.h"

namespace game {

namespace {

HiddenObjectRows scene() {
  const std::string moves = "anm_intomp_unmark_";
  return {.name = "intomp",
          .room = "castle",
          .backdrop = "cellar",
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
          .clutter = {"candle", "chain", "stones", "statue", "scroll", "book",     "rope",     "lantern",
                      "shard",  "key",   "dagger", "ring",   "mirror", "globe",    "crate",    "barrel",
                      "root",   "mask",  "bell",   "scales", "casket", "figurine", "portrait", "millstone"},
          .reveals = {{.name = "lll",
                       .animation = moves + "lll",
                       .sequence = "use_lllamulet",
                       .sound = "aud_ho_intomp_left",
                       .part = "amulet",
                       .cover = "chest",
                       .opened = "chest_open"},
                      {.name = "eee",
                       .animation = moves + "eee",
                       .sequence = "use_eeeamulet",
                       .sound = "aud_ho_intomp_right",
                       .part = "medallion",
                       .cover = "safe",
                       .opened = "safe_open"},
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
          .wall = {0.4, 0.38, 0.44},
          .shelves = {0.75, 0.78, 0.9}};
}

}  // namespace

std::unique_ptr<Module> ho_intomp(Game& game) { return std::make_unique<HiddenObjectScene>(game, scene()); }

}  // namespace game
