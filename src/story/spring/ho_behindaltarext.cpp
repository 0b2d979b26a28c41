// Behind the altar of the underworld. One of the skulls there is in a good mood.
#include "game/core/game.h"
#include "game/services/cursors.h"
#include "game/services/sounds.h"
#include "game/steps/hidden_object_scene.h"
#include "story/spring/modules.h"

namespace game {

namespace {

const std::vector<Surface> kSurfaces{
    hooks(
        {-171, 50}, {1195, 50}, 84,
        {"bat", "chain", "root", "lantern", "censer", "dreamcatcher", "dried_herbs", "garlic", "little_web", "wreath"},
        60),
    shelf({190, 236}, {834, 236}, 88,
          {"goblet", "cauldron", "heart", "candle", "scales", "bell", "sphere", "black_candle", "idol", "urn"}),
    shelf({230, 350}, {794, 350}, 88,
          {"jar_dusty", "mask", "moon", "jar", "bottle", "figurine", "voodoo_bag", "potion", "perched_raven"}),
    shelf({230, 462}, {620, 462}, 86, {"eye", "hourglass", "bottle", "book", "mirror", "dust_rag", "candlesticks"}),
    shelf({-171, 320}, {150, 350}, 90, {"claw", "fang", "grave", "statue", "plant", "wilted_bouquet"}),
    shelf({874, 350}, {1195, 320}, 90, {"torch", "snake", "grave", "statue", "gargoyle", "idol"}),
    heap({-171, 560}, {1195, 560}, 70, 96,
         {"bone", "stones", "shard", "scroll", "ring", "dagger", "root", "key", "plant", "rock", "brick", "crystal",
          "cracked_vase", "wilted_bouquet", "broken_column", "stump", "crows_skull"})};

const std::string kSkull = "anm_behindaltarext_idle_click11";
constexpr Point kSkullAt{723, 534};

HiddenObjectRows scene() {
  const std::string moves = "anm_behindaltarext_unmark_";
  return {.name = "behindaltarext",
          .room = "underworldext",
          .backdrop = "altar",
          .reward = "mittenext",
          .ambience = "aud_ho_underworldext_env",
          .things = {{"aaa", "claw"},
                     {"bbb", "torch"},
                     {"ccc", "moon"},
                     {"ddd", "heart"},
                     {"eee", "goblet"},
                     {"fff", "lizard"},
                     {"ggg", "fang"},
                     {"hhh", "snake"},
                     {"iii", "hourglass"},
                     {"jjj", "cauldron"},
                     {"kkk", "bat"},
                     {"lll", "eye"}},
          .odd = {{"heart", "sphere", {{0, -0.1}, 0.45}},
                  {"moon", "idol", {{0, -0.5}, 0.45, 1.6}},
                  {"snake", "urn", {{0, -0.55}, 0.55}}},
          .surfaces = kSurfaces,
          .free = {{kSkullAt.x - 44, kSkullAt.y - 44, 88, 88}},
          .reveals = {{.name = "fff",
                       .animation = moves + "fff",
                       .sequence = "use_rag",
                       .sound = "aud_ho_behindaltarext_rag",
                       .part = "dust_rag",
                       .cover = "jar_dusty",
                       .opened = "jar",
                       .idle = {{"idle_jar", "", "need_behindaltarext_rag"}}},
                      {.name = "lll",
                       .animation = moves + "lll",
                       .sequence = "click_mask",
                       .sound = "aud_ho_behindaltarext_mask",
                       .cover = "mask"}},
          .pictures = true,
          .light = {0.92, 1, 0.92}};
}

class BehindAltar : public HiddenObjectScene {
 public:
  explicit BehindAltar(Game& game) : HiddenObjectScene(game, scene()) {}

  void MakeObjects() override {
    HiddenObjectScene::MakeObjects();
    Object& skull = game.stage.create(Kind::Animation, kSkull, name);
    skull.picture = "things/grinning_skull";
    skull.tint = {0.66, 0.8, 0.68};
    skull.x = kSkullAt.x;
    skull.y = kSkullAt.y;
    skull.width = skull.height = 88;
    skull.depth = 4;
    skull.clips = {{"idle_click11", {}}, {"idle_click12", {}}};
  }

  void Init() override {
    HiddenObjectScene::Init();
    Object& skull = game.stage[kSkull];
    skull.input = true;
    skull.onPress = [this] { laugh(); };
    game.cursors->showOver(skull, CURSOR_HAND);
  }

 private:
  // It nods, and the next time it shakes.
  void laugh() {
    game.stage[kSkull].input = false;
    game.sounds->SoundSfx("aud_ho_behindaltarext_skull");
    nods_ = !nods_;
    const double y = game.stage[kSkull].y, far = nods_ ? 0 : 0.25;
    game.motion.animate(kSkull, Channel::Angle, {{0, Even, 0}, {0.2, Both, far}, {0.5, Both, -far}, {0.8, Both, 0}});
    if (nods_) game.motion.animate(kSkull, Channel::Y, {{0, Even, y}, {0.2, Both, y - 14}, {0.4, Both, y}});
    game.motion.play(kSkull, nods_ ? "idle_click11" : "idle_click12", [this] { game.stage[kSkull].input = true; });
  }

  bool nods_ = false;
};

}  // namespace

std::unique_ptr<Module> ho_behindaltarext(Game& game) { return std::make_unique<BehindAltar>(game); }

}  // namespace game
