// The patrol wagon outside the prison. Its safe opens to whoever has the three signs of the patrol.
#include "game/steps/plates.h"
#include "story/town/modules.h"

namespace game {

namespace {

const Names kShelf{"whistle",     "teapot",  "scissors", "camera",   "book",     "envelope",
                   "tin",         "cup",     "label",    "candle",   "bottle",   "folder",
                   "patrol_book", "thermos", "wallet",   "calendar", "lunch_box"},
    kBench{"trumpet", "newspaper", "apple",  "portrait", "basket",  "bottle",   "paper",
           "pillow",  "bread",     "helmet", "bedroll",  "thermos", "lunch_box"};

const std::vector<Surface> kSurfaces{
    hooks({-100, 62}, {1124, 62}, 84,
          {"handcuffs", "helmet", "lantern", "umbrella", "rope", "chain", "basket", "baton", "cage", "sock", "shawl",
           "leather_bag", "coat", "belt", "scarf", "mittens", "broom"}),
    shelf({84, 250}, {360, 250}, 80, kShelf),
    shelf({84, 362}, {360, 362}, 80, kShelf),
    shelf({664, 250}, {940, 250}, 80, kShelf),
    shelf({664, 362}, {940, 362}, 80, kShelf),
    shelf({-171, 530}, {150, 410}, 96, kBench),
    shelf({874, 410}, {1195, 530}, 96, kBench),
    heap({60, 520}, {964, 520}, 100, 100,
         {"horseshoe", "glove",       "boot",    "crate", "barrel", "bucket",     "shovel",
          "rope",      "box",         "lid",     "map",   "ladder", "suitcase",   "violin",
          "drum",      "carrot",      "bag",     "mask",  "skate",  "pan",        "fan",
          "stool",     "wooden_duck", "hat_box", "vase",  "chair",  "typewriter", "rolled_carpet"})};

HiddenObjectRows scene() {
  return {.name = "patrol",
          .room = "nearprison",
          .backdrop = "wagon",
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
          .odd = {{"helmet", "wooden_duck", {{0.06, -0.42}, 0.5, 0.1}},
                  {"glove", "vase", {{0, -0.55}, 0.55}},
                  {"handcuffs", "portrait", {{0, -0.1}, 0.46, 0.78}}},
          .surfaces = kSurfaces,
          .reveals = {{.name = "jjj",
                       .animation = "anm_patrol_unmark_jjj",
                       .sequence = "use_1",
                       .sound = "aud_ho_patrol_sign",
                       .part = "key",
                       .cover = "chest",
                       .idle = {{"idle_jjj", "", "need_patrol_key"}}}},
          .lessons = {"tutorial_newho2"}};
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
