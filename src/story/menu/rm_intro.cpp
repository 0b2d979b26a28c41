// What comes before the menu: who made this, what becomes of the player's data, and a glimpse of the story.
#include "game/core/game.h"
#include "game/core/navigation.h"
#include "game/interface/windows/modal.h"
#include "game/phone/report.h"
#include "game/services/cut_scenes.h"
#include "game/services/sounds.h"
#include "game/steps/objects/told_objects.h"
#include "game/toolkit/timers.h"
#include "story/menu/consent.h"
#include "story/menu/screen.h"
#include "story/menu/screens.h"

namespace game {

namespace {

constexpr std::array<const char*, 2> kLogos{"maker", "music"};
constexpr double kFade = 0.8, kHold = 1.5;
const std::string kLogo = "obj_intro_logo", kVideo = "obj_intro_video", kStory = "vid_intro_video",
                  kTitle = "vid_intro_logo";

// Asks before anything about the player leaves a phone. There is no way around it.
class ConsentDialog : public Modal {
 public:
  ConsentDialog(Game& game, Action then)
      : Modal(game, "gdpr"), asks_(game.platform.config.onDevice()), then_(std::move(then)) {
    panel({760, 420}, "str_gdpr_title");
    makeText(game, window, "txt_dialog_gdpr", {0, -20}, 25, 660).text =
        asks_ ? "str_gdpr_text_info_device" : "str_gdpr_text_info";
    if (asks_) {
      button("left", "str_gdpr_terms", opensPage(game, "terms page"));
      button("right", "str_gdpr_policy", opensPage(game, "policy page"));
    }
    button("center", asks_ ? "str_gdpr_accept_device" : "str_gdpr_accept", [this] { Enter(); });
  }

  void Open(const std::string&) override { accepted_ = false; }
  void Close() override {
    if (!asks_) Enter();
  }
  void Enter() override {
    if (std::exchange(accepted_, true)) return;
    // Where it can't be kept, the next start asks again.
    if (asks_) {
      keepConsent(game.platform.folders.saves, true);
      game.platform.saveSettings();
    }
    hide();
    then_();
  }

 private:
  const bool asks_;  // a computer only tells
  const Action then_;
  bool accepted_ = false;
};

class Intro : public Screen {
 public:
  explicit Intro(Game& game) : Screen(game, "rm_intro") {}

  void MakeObjects() override {
    Object& logo = sheet(kLogo, "black");
    Object& text = game.stage.create(Kind::Text, "txt_intro_logo", kLogo);
    text.style = buttonText(40, {1, 0.93, 0.75});
    text.style.widest = 800;
    logo.opacity = 0;

    game.stage.create(Kind::Group, kVideo);
    makeVideo(game, kStory, kVideo);
    makeVideo(game, kTitle, kVideo);
  }

  void Init() override {
    // It begins without all sparks and lights on a phone that may be slow. Who wants them finds them in the options.
    const engine::Engine& platform = game.platform;
    if (platform.config.platform == "android" && !hasConsent(platform.folders.saves))
      game.platform.display.performanceMode = true;
    game.ui.dialogs->Add(std::make_unique<ConsentDialog>(game, [this] { film(); }));
  }

  void Open() override {
    const engine::Engine& platform = game.platform;
    if (!platform.config.onDevice() || platform.device.expansionFiles == "ready") return show(0);
    game.timers->StartTimer(1, [this] { Open(); });
  }
  void Back() override { skipLogos(); }

 private:
  void show(std::size_t logo) {
    game.stage["txt_intro_logo"].text = std::string("str_intro_") + kLogos[logo];
    game.stage["spr_intro_music"].visible = logo > 0;
    game.stage[kLogo].onPress = [this] { skipLogos(); };
    game.stage[kLogo].input = true;
    game.motion.animate(kLogo, Channel::Opacity, {{0, Even, 0}, {kFade, Even, 1}}, [this, logo] {
      if (logo + 1 == kLogos.size()) {
        game.sounds->SoundSfx("reserved/aud_play_with_sound");
        playTheme();
      }
      game.motion.animate(kLogo, Channel::Opacity, {{0, Even, 1}, {kHold, Even, 1}}, [this, logo] { hide(logo); });
    });
  }

  void skipLogos() {
    if (game.stage[kLogo].input) hide(kLogos.size() - 1);
  }

  void hide(std::size_t logo) {
    Object& shown = game.stage[kLogo];
    shown.input = false;
    game.motion.animate(kLogo, Channel::Opacity, {{0, Even, shown.opacity}, {kFade, Even, 0}}, [this, logo] {
      if (logo + 1 < kLogos.size()) show(logo + 1);
      else if (game.platform.config.onDevice() && hasConsent(game.platform.folders.saves)) film();
      else game.ui.dialogs->Show("gdpr");
    });
  }

  void playTheme() { game.sounds->SoundTheme("reserved/aud_maintheme_mus", true); }

  void film() {
    watched_ = false;
    report(game, Report::IntroBegins);
    const auto plays = [this](const Action& over) {
      game.stage[kStory].visible = true;
      game.stage[kTitle].visible = false;
      game.motion.play(kStory, "", [this, over] {
        game.stage[kTitle].visible = true;
        game.motion.animate(kTitle, Channel::Opacity, {{0, Even, 0}, {kFade, Even, 1}},
                            [this] { game.stage[kStory].visible = false; });
        game.sounds->SoundSfx("aud_preintro_logo");
        game.motion.play(kTitle, "", [this, over] {
          watched_ = true;
          over();
        });
      });
    };
    game.cutScenes->Start({.video = kVideo, .sound = "aud_preintro", .skipAfter = 0, .plays = plays}, [this] {
      report(game, Report::IntroEnds, "", watched_ ? "no" : "yes");
      playTheme();  // the menu's own
      game.timers->StartTimer(0.6, [this] { game.navigation->GotoRoom("rm_menu"); });
    });
  }

  bool watched_ = false;  // to the end
};

}  // namespace

std::unique_ptr<Module> rm_intro(Game& game) { return std::make_unique<Intro>(game); }

}  // namespace game
