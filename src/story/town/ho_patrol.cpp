// The patrol wagon outside the prison. Its safe opens to whoever has the three signs of the patrol.
#include "game/steps/plates.h"
#include "story/town/modules.h"

namespace game {

namespace {

HiddenObjectRows scene() {
  return {.name = "patrol",
          .room = "nearprison",
          .backdrop = "prison",
          .reward = "patrolbadge1",
          .ambience = "aud_nearprison_env",
          .things = {{"aaa", "whistle"},
                     {"bbb", "handcuffs"},
                     {"ccc", "lantern"},
                     {"ddd", "boot"},
                     {"eee", "helmet"},
                     {"fff", "trumpet"},
                     {"ggg", "umbrella"},
                     {"hhh", "horseshoe"},
                     {"iii", "teapot"},
                     {"jjj", "camera"},
                     {"kkk", "scissors"},
                     {"lll", "glove"},
                     {"mmm", "badge"}},
          .clutter = {"crate", "barrel", "box",    "book",   "envelope", "map",      "rope",  "bottle",
                      "tin",   "basket", "bucket", "cup",    "portrait", "paper",    "chain", "ladder",
                      "label", "shovel", "lid",    "candle", "apple",    "newspaper"},
          .reveals = {{.name = "jjj",
                       .animation = "anm_patrol_unmark_jjj",
                       .sequence = "use_1",
                       .sound = "aud_ho_patrol_sign",
                       .part = "key",
                       .cover = "chest"}},
          .lessons = {"tutorial_newho2"},
          .wall = {0.34, 0.38, 0.48}};
}

PlateRows signs() {
  return {.plates = {{{"aaa", "bbb", "ccc", "ddd"}, "star"},
                     {{"eee", "fff", "ggg", "hhh"}, "crest"},
                     {{"iii", "jjj", "kkk", "lll"}, "emblem"}},
          .closed = "safe",
          .opened = "safe_open",
          .drop = "aud_ho_patrol_panel",
          .insert = "aud_ho_patrol_badge",
          .open = "aud_ho_patrol_panel",
          .fly = true};
}

}  // namespace

std::unique_ptr<Module> ho_patrol(Game& game) { return std::make_unique<PlateScene>(game, scene(), signs()); }

}  // namespace game
