// The cabinet in Rivod's house, where the members of the council have left their things. Twelve of them are
// wanted, a few at a time; the ink lies behind them.
#include "game/steps/hidden_object_scene.h"
#include "story/town/modules.h"

namespace game {

namespace {

const std::vector<Surface> kSurfaces{
    shelf({-130, 178}, {240, 178}, 72,
          {"owl", "moon", "portrait", "globe", "crow", "clock", "picture_frame", "snow_globe", "bat"}),
    shelf({327, 178}, {697, 178}, 72, {"crown", "fan", "mirror", "medallion", "mask", "perfume", "ring", "candles"}),
    shelf({784, 178}, {1154, 178}, 72,
          {"comb", "gem", "pearl", "shell", "starfish", "coral", "sea_urchin", "glass_float"}),
    shelf({-130, 272}, {240, 272}, 86, {"hat", "candle", "book", "horn", "bone", "feather", "scroll", "vase", "pipe"}),
    shelf({327, 272}, {697, 272}, 86,
          {"rose", "goblet", "candlesticks", "black_candle", "card", "yarn", "wilted_bouquet", "jam"}),
    shelf({784, 272}, {1154, 272}, 86, {"ship", "bottle", "bell", "flute", "compass", "casket", "buoy", "lifebuoy"}),
    shelf({-130, 390}, {240, 390}, 72,
          {"trumpet", "glove", "horseshoe", "saber", "pipe", "arrow", "belt", "horse_figure", "wheel"}),
    shelf({327, 390}, {697, 390}, 72,
          {"compass", "hourglass", "feather", "egg", "nest", "globe", "wing", "crystal", "magnifier"}),
    shelf({784, 390}, {1154, 390}, 72, {"violin", "flute", "acorn", "grapes", "clover", "wreath", "cone", "mushroom"}),
    shelf({-130, 484}, {240, 484}, 86, {"shield", "book", "cup", "boot", "scales", "lantern", "saddle", "helmet"}),
    shelf({327, 484}, {697, 484}, 86, {"hourglass", "goblet", "map", "die", "spectacles", "sphere", "folded_plan"}),
    shelf({784, 484}, {1154, 484}, 86, {"apple", "pear", "leaves", "drum", "teapot", "honey", "corn", "cherries"}),
    shelf({-171, 624}, {1195, 624}, 92,
          {"envelope",   "scroll",     "candle", "teapot",    "book",   "portrait",    "casket", "spool",
           "bell",       "tin",        "cage",   "flowerpot", "letter", "paper",       "cup",    "folder",
           "table_lamp", "typewriter", "wallet", "calendar",  "vase",   "full_inkwell"})};

HiddenObjectRows scene() {
  return {.name = "members",
          .room = "edorahouse",
          .backdrop = "cabinet",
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
          .odd = {{"crown", "bear", {{0, -0.46}, 0.5, -0.15}},
                  {"compass", "clock", {{0, 0.06}, 0.46}},
                  {"moon", "picture_frame", {{0.07, -0.1}, 0.42}},
                  {"fan", "crow", {{-0.3, 0.15}, 0.6, 0.9}}},
          .surfaces = kSurfaces,
          .pictures = true,
          .atOnce = 5,
          .lessons = {"tutorial_newho1"}};
}

}  // namespace

std::unique_ptr<Module> ho_members(Game& game) { return std::make_unique<HiddenObjectScene>(game, scene()); }

}  // namespace game
