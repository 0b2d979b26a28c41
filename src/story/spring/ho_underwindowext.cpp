// Under the window of the voodoo store. Whatever is found flies into the list, and three flowers open the cabinet
// of the phoenix.
#include "game/steps/plates.h"
#include "story/spring/modules.h"

namespace game {

namespace {

const std::vector<Surface> kSurfaces{
    shelf({-171, 160}, {1195, 160}, 86,
          {"spider", "butterfly", "figurine", "flowerpot", "plant", "candle", "bottle", "sphere", "cactus",
           "seedling_one", "table_lamp", "snow_globe", "vase", "flytrap_five"}),
    shelf({-120, 282}, {340, 282}, 80, {"comb", "key", "die", "tin", "book", "perfume", "ring"}),
    shelf({-120, 392}, {340, 392}, 80, {"doll", "scissors", "hourglass", "yarn", "teapot", "box", "spool", "hat_box"}),
    shelf({-120, 502}, {340, 502}, 80,
          {"fish", "horseshoe", "scroll", "jar", "mirror", "potion", "glass_float", "shell"}),
    shelf({684, 282}, {1144, 282}, 80, {"heart", "goblet", "jar", "lantern", "tin", "idol", "wallet"}),
    shelf({684, 392}, {1144, 392}, 80,
          {"umbrella", "arrow", "sphere", "bottle", "bundle", "voodoo_bag", "medallion", "globe"}),
    shelf({684, 502}, {1144, 502}, 80,
          {"snail", "anchor", "root", "book", "die", "black_candle", "jam", "wooden_duck"}),
    shelf({-171, 628}, {1195, 628}, 96,
          {"jug", "cloth", "basket", "bucket", "stones", "plant", "box", "bundle", "cauldron", "crate", "drum", "bag",
           "typewriter", "lunch_box", "urn", "rolled_carpet", "lidded_basket"})};

HiddenObjectRows scene() {
  const auto behind = [](const std::string& thing, const std::string& number, const std::string& cover,
                         const std::string& sound) {
    return Reveal{.name = thing,
                  .animation = "anm_underwindowext_anm_click" + number,
                  .sequence = "click" + number,
                  .sound = "aud_ho_underwindow_" + sound,
                  .cover = cover,
                  .zone = "obj_underwindowext_anm_click" + number};
  };
  return {.name = "underwindowext",
          .room = "voodoostoreext",
          .backdrop = "cupboard",
          .reward = "phoenixfeatherext",
          .ambience = "aud_voodoostore_env",
          .things = {{"1", "doll"},
                     {"2", "goblet"},
                     {"3", "comb"},
                     {"4", "horseshoe"},
                     {"5", "butterfly"},
                     {"6", "scissors"},
                     {"7", "moon"},
                     {"8", "spider"},
                     {"9", "hourglass"},
                     {"10", "key"},
                     {"11", "anchor"},
                     {"12", "heart"},
                     {"13", "arrow"},
                     {"14", "umbrella"},
                     {"15", "snail"},
                     {"feather", "feather"}},
          .odd = {{"moon", "", {{842, 54}, 80}},
                  {"comb", "wooden_duck", {{0.02, -0.47}, 0.42, 3.14}},
                  {"umbrella", "cactus", {{0, -0.55}, 0.7}}},
          .surfaces = kSurfaces,
          .reveals = {behind("11", "4", "fish", "fish"), behind("12", "3", "figurine", "figurine"),
                      behind("13", "2", "cloth", "move"), behind("15", "1", "jug", "flacon")},
          .light = {0.95, 0.93, 1}};
}

PlateRows flowers() {
  return {.plates = {{{"1", "2", "3", "4", "5"}, "rose"},
                     {{"6", "7", "8", "9", "10"}, "crown", "aud_ho_underwindow_crown"},
                     {{"11", "12", "13", "14", "15"}, "lavender"}},
          .closed = "cabinet",
          .opened = "cabinet_open",
          .last = "feather",
          .drop = "aud_ho_panel_down",
          .insert = "aud_ho_underwindow_flower",
          .open = "aud_ho_underwindow_win",
          .asks = "underwindowext_lock",
          .collects = true,
          .piece = "spr_%_lock_",
          .place = "obj_%_anm_use_lock"};
}

}  // namespace

std::unique_ptr<Module> ho_underwindowext(Game& game) { return std::make_unique<PlateScene>(game, scene(), flowers()); }

}  // namespace game
