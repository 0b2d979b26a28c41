// The fight with the demon at the tower. Three things at a time are wanted against it; the last of them is a
// strike. After the fourth strike the portal closes, and the demon leaves its seal behind.
#include "game/core/game.h"
#include "game/interface/buttons/map_button.h"
#include "game/interface/panels/task_panel.h"
#include "game/services/captions.h"
#include "game/services/sounds.h"
#include "game/steps/hidden_object_scene.h"
#include "game/steps/objects/told_objects.h"
#include "game/toolkit/anim.h"
#include "game/toolkit/timers.h"
#include "story/lake/modules.h"

namespace game {

namespace {

const std::vector<Surface> kSurfaces{
    shelf({10, 190}, {310, 165}, 84, {"shield", "pitchfork", "grave", "statue", "urn", "wilted_bouquet"}),
    shelf({714, 165}, {1014, 190}, 84, {"mirror", "torch", "book", "candle", "candlesticks", "cracked_vase"}),
    shelf({-171, 330}, {330, 355}, 90,
          {"saber", "hammer", "stones", "barrel", "chain", "gargoyle", "broken_column", "banner"}),
    shelf({694, 355}, {1195, 330}, 90, {"axe", "arrow", "crate", "root", "wheel", "broken_column"}),
    heap({-171, 545}, {1195, 545}, 90, 100,
         {"anchor",      "bell",          "net",  "horseshoe",    "roots",        "stones", "strip",
          "millstone",   "shard",         "bush", "rock",         "brick",        "skull",  "bone",
          "broken_cart", "broken_column", "urn",  "cracked_vase", "wooden_fence", "stump"})};

constexpr std::size_t STAGE_MAX = 4, kInStage = 3;
constexpr double kRow = 600;  // as wide as the pictures of a stage are spread
constexpr Point kDemon{512, 330}, kThreshold{512, 425}, kHero{512, 474};

const std::string kHold = "obj_demonho_vidroot", kHeroes = "anm_demonho_anm",
                  kPortal = "vid_demonho_vid_portal_static_48", kClosed = "spr_demonho_back_2",
                  kSeal = "spr_demonho_mmm";
const std::string kIdle = "vid_demonho_vid_dem_static_70", kHit = "vid_demonho_vid_dem_takehit_50",
                  kAttack = "vid_demonho_vid_dem_attack_40", kDeath = "vid_demonho_vid_dem_death_77";

std::string rowOf(std::size_t stage) { return "obj_demonho_taskroot" + std::to_string(stage + 1); }
std::string stageName(std::size_t stage) { return "stage_" + std::to_string(stage + 1); }

class DemonFight : public HiddenObjectScene {
 public:
  explicit DemonFight(Game& game) : HiddenObjectScene(game, scene(*this)) {}

  void MakeObjects() override {
    HiddenObjectScene::MakeObjects();
    const auto put = [this](Kind kind, const std::string& object, const std::string& parent, Point at, double size,
                            const std::string& drawing) -> Object& {
      Object& made = game.stage.create(kind, object, parent);
      made.x = at.x;
      made.y = at.y;
      made.width = made.height = size;
      made.picture = "things/" + drawing;
      made.look = "scenery";
      return made;
    };
    Object& closed = put(Kind::Sprite, kClosed, name, kDemon, 330, "portal_with_a_hollow");
    closed.depth = 1.05;
    closed.visible = false;
    put(Kind::Video, kPortal, name, kDemon, 330, "portal").depth = 1.1;
    Object& hold = game.stage.create(Kind::Group, kHold, name);
    hold.x = kDemon.x;
    hold.y = kDemon.y;
    hold.depth = 1.5;
    put(Kind::Video, kIdle, kHold, {}, 240, "demon");
    put(Kind::Video, kHit, kHold, {}, 240, "demon").tint = {1, 0.5, 0.5};
    put(Kind::Video, kAttack, kHold, {}, 240, "demon");
    makeVideo(game, kDeath, kHold);
    Object& hero = put(Kind::Animation, kHeroes, name, kHero, 96, "raised_dagger");
    hero.depth = 12;
    hero.clips = {{"attack", {}}, {"protection", {}}, {"static", {}}};

    // It drops the seal where it stood.
    Object& seal = game.stage[kSeal];
    seal.x = kThreshold.x;
    seal.y = kThreshold.y;
    seal.width = seal.height = 100;
    seal.angle = 0;
    seal.depth = 1.2;  // between the portal and the demon
    sketchPanel();
  }

  void PreOpen() override {
    if (game.level.type == "std") {
      game.ui.mapButton->Lock();
      game.stage.remove("grm_demonho_neartower");
    }
    HiddenObjectScene::PreOpen();
    game.sounds->SoundTheme("aud_fight_1_mus", true);
  }

 protected:
  void refresh() override {
    HiddenObjectScene::refresh();
    const bool over = isFree("mmm");
    std::size_t now = 0;
    while (now + 1 < STAGE_MAX && isDone(stageName(now + 1))) ++now;
    for (std::size_t stage = 0; stage < STAGE_MAX; ++stage) game.stage[rowOf(stage)].visible = stage == now && !over;
    centering(now);
    show(kIdle);
    apply(game, {stand(kHeroes, "static")});
    game.stage[kHeroes].picture = "things/raised_dagger";
    if (!over) return;
    game.stage[kClosed].visible = true;
    for (const std::string& gone : {kHold, kHeroes, kPortal, std::string("obj_demonho_taskpanel_back")})
      game.stage.remove(gone);
    game.ui.tasks->ShowTask13();
  }

 private:
  static HiddenObjectRows scene(DemonFight& fight) {
    HiddenObjectRows rows{.name = "demonho",
                          .room = "neartower",
                          .backdrop = "portal",
                          .reward = "demonseal",
                          .ambience = "aud_hodemo_env",
                          .odd = {{"torch", "statue", {{0.44, -0.5}, 0.5, -0.2}},
                                  {"axe", "stump", {{0, -0.3}, 0.75, 0.6}},
                                  {"horseshoe", "gargoyle", {{0, -0.45}, 0.45, 3.14}}},
                          .surfaces = kSurfaces,
                          .free = {{367, 185, 290, 290}, {kHero.x - 48, kHero.y - 48, 96, 96}},
                          .light = {0.95, 0.88, 0.95}};
    const Names drawings{"arrow",     "torch", "shield", "anchor", "hammer", "axe",
                         "pitchfork", "bell",  "mirror", "saber",  "net",    "horseshoe"};
    for (std::size_t i = 0; i < drawings.size(); ++i) {
      const std::size_t stage = i / kInStage;
      rows.things.push_back({nthThing(i), drawings[i], 1, stage == 0 ? Names{} : Names{stageName(stage)}});
    }
    for (std::size_t stage = 1; stage <= STAGE_MAX; ++stage) {
      const auto last = rows.things.begin() + static_cast<std::ptrdiff_t>(stage * kInStage);
      const bool dies = stage == STAGE_MAX;
      rows.reveals.push_back({.name = dies ? "mmm" : stageName(stage),
                              .sound = "aud_ho_demoho_hit",
                              .after = {(last - 3)->name, (last - 2)->name, (last - 1)->name},
                              .byItself = true,
                              .moves = [&fight, dies](Action end) { fight.strike(dies, std::move(end)); }});
    }
    rows.things.push_back({"mmm", "demons_seal"});
    rows.odd.push_back({"demons_seal", "", {kThreshold}});
    return rows;
  }

  // A row for each stage, in the place of the list.
  void sketchPanel() {
    const std::string panel = "obj_demonho_taskpanel";
    game.stage.create(Kind::Group, panel, name).x = 512;
    game.stage[panel].y = 699;
    game.stage.create(Kind::Group, panel + "_task", panel).y = 18;
    Object& plate = game.stage.create(Kind::Sprite, panel + "_back", panel);
    plate.look = "panel";
    plate.label = " ";
    plate.y = 14;
    plate.width = 640;
    plate.height = 104;
    for (std::size_t stage = 0; stage < STAGE_MAX; ++stage) {
      game.stage.create(Kind::Group, rowOf(stage), panel).y = 14;
      for (std::size_t i = 0; i < kInStage; ++i)
        sketchContour(rows.things[stage * kInStage + i].name, rowOf(stage), 84);
    }
  }

  // The pictures that are left close up.
  void centering(std::size_t stage) {
    Names left;
    for (std::size_t i = 0; i < kInStage; ++i)
      if (const std::string& thing = rows.things[stage * kInStage + i].name; !isDone(thing))
        left.push_back(contourOf(thing));
    const double spacing = kRow / static_cast<double>(left.size() + 1);
    double x = -kRow / 2;
    for (const std::string& picture : left)
      game.motion.animate(picture, Channel::X, {{0, Even, game.stage[picture].x}, {0.3, Both, x += spacing}});
  }

  // One of the demon's videos takes the place of the others.
  void show(const std::string& video) {
    for (const std::string& other : {kIdle, kHit, kAttack, kDeath}) {
      game.stage[other].visible = other == video;
      game.stage[other].frame = 0;
    }
  }

  void play(const std::string& video, Action end) {
    show(video);
    game.motion.play(video, "", std::move(end));
  }

  void strike(bool last, Action end) {
    const double x = game.stage[kHeroes].x;
    if (last) game.stage[kSeal].opacity = 0;  // the demon still has it
    game.motion.animate(kHeroes, Channel::Position,
                        {{0, Even, x, kHero.y}, {0.5, SpeedUp, kDemon.x, kDemon.y + 60}, {1, SlowDown, x, kHero.y}});
    game.anim->AnimPlay(kHeroes, "attack");
    game.timers->StartTimer(0.5, [this, last, end = std::move(end)] {
      const double at = kDemon.x;
      game.motion.animate(kHold, Channel::X,
                          {{0, Even, at}, {0.1, Both, at + 18}, {0.3, Both, at - 14}, {0.5, Both, at}});
      if (last) return die(end);
      game.captions->ShowBbt("demonho_hit", STAGE_MAX - 1);
      play(kHit, [this, end] { defend(end); });
    });
  }

  // It strikes back.
  void defend(const Action& end) {
    game.motion.animate(kHold, Channel::Scale, {{0, Even, 1, 1}, {0.5, SpeedUp, 1.35, 1.35}, {1, SlowDown, 1, 1}});
    game.stage[kHeroes].picture = "things/shield";
    game.anim->AnimPlay(kHeroes, "protection");
    play(kAttack, end);
  }

  void die(const Action& end) {
    game.sounds->SoundVid("aud_vid_close_portal_110");
    game.stage[kClosed].visible = true;
    for (const std::string& going : {kPortal, kHeroes})
      game.motion.animate(going, Channel::Opacity, {{0, Even, 1}, {2, Even, 1}, {2.8, Both, 0}});
    game.motion.animate(kSeal, Channel::Opacity, {{0, Even, 0}, {1, Even, 0}, {1.1, Even, 1}});
    game.motion.animate(kSeal, Channel::Y, {{0, Even, kDemon.y}, {1, Even, kDemon.y}, {1.4, SpeedUp, kThreshold.y}});
    game.stage[kSeal].input = true;  // whoever clicks it now gets it as soon as the demon is gone
    play(kDeath, [this, end] {
      game.sounds->SoundVid();
      end();
    });
  }
};

}  // namespace

std::unique_ptr<Module> ho_demonho(Game& game) { return std::make_unique<DemonFight>(game); }

}  // namespace game
