// Under the window of the voodoo store. Whatever is found flies into the list, and three flowers open the cabinet
// of the phoenix.
#include "game/steps/plates.h"
#include "story/spring/modules.h"

namespace game {

namespace {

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
          .backdrop = "shop",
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
          .clutter = {"jar",    "bottle", "book",   "candle",    "basket", "box",     "scroll",
                      "teapot", "plant",  "sphere", "root",      "bundle", "lantern", "tin",
                      "yarn",   "mirror", "card",   "flowerpot", "stones", "bucket",  "die"},
          .reveals = {behind("11", "4", "fish", "fish"), behind("12", "3", "figurine", "figurine"),
                      behind("13", "2", "cloth", "move"), behind("15", "1", "jug", "flacon")},
          .wall = {0.4, 0.36, 0.5}};
}

PlateRows flowers() {
  return {.plates = {{{"1", "2", "3", "4", "5"}, "rose"},
                     {{"6", "7", "8", "9", "10"}, "crown"},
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
