// The cave by the mill, where the water leaves what it has taken. A sea chest has three hollows in its lid.
#include "game/steps/plates.h"
#include "story/lake/modules.h"

namespace game {

namespace {

HiddenObjectRows scene() {
  return {.name = "caveho",
          .room = "nearmill",
          .backdrop = "cellar",
          .reward = "fishingrod",
          .ambience = "aud_caveho_env",
          .things = {{"aaa", "fish"},
                     {"bbb", "anchor"},
                     {"ccc", "crab"},
                     {"ddd", "turtle"},
                     {"eee", "octopus"},
                     {"fff", "bottle"},
                     {"ggg", "bat"},
                     {"hhh", "snake"},
                     {"iii", "boot"},
                     {"jjj", "lantern"},
                     {"kkk", "skull"},
                     {"lll", "snail"},
                     {"mmm", "rod"}},
          .clutter = {"barrel", "net",  "rope",  "stones", "bucket", "crate",  "oil",  "basket", "tin",    "chain",
                      "wheel",  "root", "plant", "hat",    "strip",  "ladder", "bush", "shard",  "sponge", "bundle"},
          .wall = {0.3, 0.42, 0.46},
          .shelves = {0.7, 0.85, 0.9}};
}

PlateRows lid() {
  return {.plates = {{{"aaa", "bbb", "ccc", "ddd"}, "shell"},
                     {{"eee", "fff", "ggg", "hhh"}, "starfish"},
                     {{"iii", "jjj", "kkk", "lll"}, "pearl"}},
          .closed = "chest",
          .opened = "chest_open",
          .drop = "aud_ho_caveho_down_open",
          .insert = "aud_ho_caveho_insert",
          .open = "aud_ho_caveho_down_open",
          .missed = "aud_ho_caveho_drop",
          .asks = "caveho_lock",
          .place = "gfx_%_use_fishingrod_"};
}

}  // namespace

std::unique_ptr<Module> ho_caveho(Game& game) { return std::make_unique<PlateScene>(game, scene(), lid()); }

}  // namespace game
