// The cave by the mill, where the water leaves what it has taken. A sea chest has three hollows in its lid.
#include "game/steps/plates.h"
#include "story/lake/modules.h"

namespace game {

namespace {

const std::vector<Surface> kSurfaces{
    hooks({-171, 66}, {1195, 66}, 86,
          {"bat", "lantern", "net", "rope", "chain", "seaweed", "glass_float", "lifebuoy", "long_net"}, 70),
    shelf({-171, 235}, {300, 262}, 86, {"boot", "bottle", "tin", "hat", "basket", "umbrella", "buoy", "teapot"}),
    shelf({-171, 375}, {340, 405}, 92,
          {"skull", "snake", "barrel", "wheel", "oil", "bone", "lobster_pot", "driftwood"}),
    shelf({724, 262}, {1195, 235}, 86, {"bucket", "crate", "hat", "tin", "helmet", "cage", "suitcase", "glass_float"}),
    shelf({690, 405}, {1195, 375}, 92, {"anchor", "bundle", "strip", "shard", "ladder", "wheel", "driftwood", "buoy"}),
    heap({-60, 520}, {1000, 520}, 100, 98,
         {"fish", "octopus", "crab", "turtle", "snail", "stones", "sponge", "net", "reeds", "rock", "jellyfish",
          "paddles", "coral", "sea_urchin", "seaweed", "driftwood", "lobster_pot", "frog"})};

HiddenObjectRows scene() {
  return {.name = "caveho",
          .room = "nearmill",
          .backdrop = "cave",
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
          .odd = {{"crab", "lifebuoy", {{0, 0}, 0.62}},
                  {"octopus", "bucket", {{0, -0.3}, 0.66}},
                  {"lantern", "buoy", {{0, -0.52}, 0.5}}},
          .surfaces = kSurfaces};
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
