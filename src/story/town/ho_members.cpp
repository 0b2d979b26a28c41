// The cabinet in Rivod's house, where the members of the council have left their things. Twelve of them are
// wanted, a few at a time; the ink lies behind them.
#include "game/steps/hidden_object_scene.h"
#include "story/town/modules.h"

namespace game {

namespace {

HiddenObjectRows scene() {
  return {.name = "members",
          .room = "edorahouse",
          .backdrop = "room",
          .reward = "ink",
          .ambience = "aud_edorahouse_env",
          .things = {{"aaa", "crown"},
                     {"bbb", "hourglass"},
                     {"ccc", "compass"},
                     {"ddd", "goblet"},
                     {"eee", "violin"},
                     {"fff", "glove"},
                     {"ggg", "owl"},
                     {"hhh", "comb"},
                     {"iii", "gem"},
                     {"jjj", "trumpet"},
                     {"kkk", "moon"},
                     {"lll", "fan"}},
          .clutter = {"book",  "scroll", "candle", "envelope", "teapot", "cup",  "paper",  "portrait",
                      "card",  "die",    "mirror", "lantern",  "globe",  "box",  "casket", "yarn",
                      "spool", "bell",   "key",    "tin",      "hat",    "pipe", "cage",   "flowerpot"},
          .pictures = true,
          .atOnce = 5,
          .lessons = {"tutorial_newho1"},
          .wall = {0.5, 0.36, 0.36}};
}

}  // namespace

std::unique_ptr<Module> ho_members(Game& game) { return std::make_unique<HiddenObjectScene>(game, scene()); }

}  // namespace game
