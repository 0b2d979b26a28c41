// The abandoned newsstand on the square, where a newspaper lies among everything that people have left there.
#include <numbers>

#include "game/core/game.h"
#include "game/steps/hidden_object_scene.h"
#include "story/town/modules.h"

namespace game {

namespace {

const Names kPapers{"note",   "paper",  "envelope", "card",     "scroll",    "book",     "chart",       "photograph",
                    "letter", "folder", "map",      "portrait", "postcards", "calendar", "folded_plan", "order"};

const std::vector<Surface> kSurfaces{
    hooks({-160, 62}, {1184, 62}, 84,
          {"hat",   "umbrella", "fan",          "mask",      "boot",        "lantern",   "bag",
           "shawl", "scissors", "kite",         "ladys_bag", "leather_bag", "sock",      "tie",
           "scarf", "mittens",  "walking_cane", "pinwheel",  "belt",        "straw_hat", "wind_chime"}),
    shelf({-156, 205}, {220, 205}, 76, kPapers),
    shelf({-156, 290}, {220, 290}, 76, kPapers),
    shelf({-156, 375}, {220, 375}, 76, kPapers),
    shelf({804, 205}, {1180, 205}, 76, kPapers),
    shelf({804, 290}, {1180, 290}, 76, kPapers),
    shelf({804, 375}, {1180, 375}, 76, kPapers),
    shelf({258, 225}, {766, 225}, 84,
          {"camera", "pipe", "bottle", "tin", "teapot", "globe", "spool", "clock", "violin", "doll", "snow_globe",
           "candy_jar", "perfume", "typewriter"}),
    shelf({258, 345}, {766, 345}, 84,
          {"watch", "spectacles", "matches", "sweet", "yarn", "medicine", "cigar_case", "croissant", "jar",
           "photograph", "wallet", "jam"}),
    shelf({-171, 468}, {1195, 468}, 84,
          {"coin", "pencil", "bell", "magnifier", "cup", "ink", "candle", "apple", "brush", "lemon", "croissant",
           "ruler", "full_inkwell", "cake", "thermos", "seal", "pie", "wooden_duck"}),
    shelf({-171, 556}, {1195, 556}, 70,
          {"coin", "key",   "pencil", "die",  "box",  "brush", "tin",       "flask",    "bottle", "whistle", "button",
           "cup",  "spoon", "card",   "comb", "cork", "top",   "corkscrew", "tweezers", "sweet",  "spool",   "gem"}),
    shelf({-171, 642}, {1195, 642}, 76,
          {"yarn", "boot", "flowerpot", "teapot", "book", "suitcase", "basket", "globe", "crate", "bundle", "rabbit",
           "bucket", "drum", "hat_box", "lunch_box", "bedroll", "gramophone", "vase"})};

const std::string kLight = "obj_newsstand_shadow";

HiddenObjectRows scene() {
  const auto note = [](const std::string& name, const std::string& closed = "") {
    return Note{.closed = "spr_newsstand_" + name + closed,
                .opened = "spr_newsstand_" + name + "_big",
                .caption = "clk_newsstand_" + name};
  };
  return {.name = "newsstand",
          .room = "square",
          .backdrop = "newsstand",
          .reward = "newspaper",
          .ambience = "aud_ho_square_env",
          .things = {{"aaa", "watch"},
                     {"bbb", "umbrella"},
                     {"ccc", "pipe"},
                     {"ddd", "spectacles"},
                     {"eee", "scissors"},
                     {"fff", "bell"},
                     {"ggg", "hat"},
                     {"hhh", "coin", 4},
                     {"iii", "camera"},
                     {"jjj", "pencil", 4},
                     {"kkk", "magnifier"},
                     {"lll", "key"}},
          .odd = {{"pipe", "doll", {{-0.3, -0.1}, 0.6}},
                  {"spectacles", "rabbit", {{0, 0.02}, 0.55}},
                  {"hat", "statue", {{0, -0.5}, 0.48, 0.1}},
                  {"key", "wooden_duck", {{-0.42, 0.08}, 0.56}},
                  {"umbrella", "", {{660, 28}, 66, std::numbers::pi, {0.95, 1, 0.75}}},
                  {"pencil", "", {{229, 282}, 78, 0.785}},
                  {"pencil", "", {{420, 480}, 78, -0.785}}},
          .surfaces = kSurfaces,
          .notes = {note("order"), note("ad"), note("poster"), note("newspaper", "_mini")},
          .lessons = {"tutorial_ho", "tutorial_hint"}};
}

class Newsstand : public HiddenObjectScene {
 public:
  explicit Newsstand(Game& game) : HiddenObjectScene(game, scene()) {}

  void MakeObjects() override {
    HiddenObjectScene::MakeObjects();
    Object& light = game.stage.create(Kind::Sprite, kLight, name);
    light.look = "glow";
    light.glow = true;
    light.width = light.height = 420;
    light.depth = 10;
    light.tint = {0.3, 0.3, 0.3};
  }

  void PreOpen() override {
    HiddenObjectScene::PreOpen();
    game.stage[kLight].opacity = 1;
    const auto follow = [this] {
      const Point at = game.platform.input.pointer();
      game.stage[kLight].x = at.x;
      game.stage[kLight].y = at.y;
    };
    follow();
    pointer_ = game.bus.on(engine::message::kMoved, [follow](const Value&) { follow(); });
  }

  void Close() override { pointer_ = {}; }

 private:
  engine::Subscription pointer_;
};

}  // namespace

std::unique_ptr<Module> ho_newsstand(Game& game) { return std::make_unique<Newsstand>(game); }

}  // namespace game
