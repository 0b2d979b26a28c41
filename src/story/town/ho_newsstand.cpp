// The abandoned newsstand on the square, where a newspaper lies among everything that people have left there.
#include "game/core/game.h"
#include "game/steps/hidden_object_scene.h"
#include "story/town/modules.h"

namespace game {

namespace {

const std::string kLight = "obj_newsstand_shadow";

HiddenObjectRows scene() {
  const auto note = [](const std::string& name, const std::string& closed = "") {
    return Note{.closed = "spr_newsstand_" + name + closed,
                .opened = "spr_newsstand_" + name + "_big",
                .caption = "clk_newsstand_" + name};
  };
  return {.name = "newsstand",
          .room = "square",
          .backdrop = "shop",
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
          .clutter = {"book",    "bottle", "cup",     "candle", "envelope", "apple", "yarn",  "ink",
                      "paper",   "die",    "card",    "boot",   "scroll",   "fan",   "mask",  "teapot",
                      "lantern", "tin",    "matches", "spool",  "sweet",    "brush", "globe", "flowerpot"},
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
