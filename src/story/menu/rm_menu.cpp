// The main menu.
#include <numbers>

#include "game/core/game.h"
#include "game/core/navigation.h"
#include "game/core/title.h"
#include "game/interface/windows/message_box.h"
#include "game/interface/windows/strategy_guide.h"
#include "game/phone/touch.h"
#include "game/services/sounds.h"
#include "story/menu/consent.h"
#include "story/menu/dialog_profile.h"
#include "story/menu/screen.h"
#include "story/menu/screens.h"

namespace game {

namespace {

const std::string kSubMenu = "menu_port_hub_sub_menu", kGear = "spr_menu_but_gear", kDragon = "anm_menu_dragon";

class MainMenu : public Screen {
 public:
  MainMenu(Game& game, bool firstStart) : Screen(game, "rm_menu"), firstStart_(firstStart) {}

  void MakeObjects() override {
    backdrop("castle");
    Object& title = heading(titleOf(game.platform.config), 110);
    title.style.size = 72;
    Object& dragon = game.stage.create(Kind::Sprite, kDragon, name);
    dragon.picture = "things/dragon";
    dragon.x = 300;
    dragon.y = 430;
    dragon.width = dragon.height = 380;
    dragon.input = true;
    dragon.onPress = [this] { ClkDragon(); };

    buttons();
    const bool phone = game.platform.config.onDevice();
    if (phone) subMenu();  // a computer has nothing to show there that isn't among the options
    button("but_sequel", "str_menu_sequel", {phone ? 100.0 : 24.0, 696, 300, 48},
           [this] { game.navigation->GotoRoom("rm_sequel"); });
  }

  void PreOpen() override {
    showSubMenu(false);
    Keys turns;
    for (int i = 0; i < 8; ++i)
      for (const double at : {0.0, 0.5}) turns.push_back({1.5 * i + at, Even, i * std::numbers::pi / 4});
    turns.push_back({12, Even, 2 * std::numbers::pi});
    game.motion.loop(kGear, Channel::Angle, turns);
    game.sounds->SoundEnv("reserved/aud_menu_env");
    game.sounds->SoundTheme("reserved/aud_maintheme_mus", true);
  }

  void Open() override {
    if (std::exchange(firstStart_, false)) return CheckForceFullScreen();
    congratulate();
  }

  void PreClose() override { game.motion.stop(kGear); }

  void Back() override { subMenuShown_ ? showSubMenu(false) : MenuQuit(); }

 private:
  void buttons() {
    struct Row {
      const char* id;
      void (MainMenu::*press)();
      bool slow = false;  // it shows first that it has been pressed, since much is going to change
      bool collectors = false;
    };
    const std::vector<Row> rows{{"play", &MainMenu::MenuPlay, true},
                                {"extra", &MainMenu::MenuExtra, true, true},
                                {"options", &MainMenu::MenuOptions},
                                {"profile", &MainMenu::MenuProfile},
                                {"guide", &MainMenu::StrguideDown, false, true},
                                {"credits", &MainMenu::MenuCredits},
                                {"quit", &MainMenu::MenuQuit}};
    double y = 230;
    for (const Row& row : rows) {
      if (row.collectors && !game.platform.config.collectorsEdition) continue;
      const std::string id = std::string("but_") + row.id;
      const bool first = row.press == &MainMenu::MenuPlay;
      const double width = first ? 300 : 250, height = first ? 76 : 50;
      button(id, std::string("str_menu_") + row.id, {740 - width / 2, y, width, height}, [this, row, id] {
        if (!row.slow) return (this->*row.press)();
        pressSlowly(part("obj", id), [this, row] { (this->*row.press)(); });
      });
      if (first) game.stage[part("txt", id)].style.size = 34;
      y += height + 12;
    }
  }

  void subMenu() {
    Object& gear = button("but_gear", "", {24, 690, 60, 60},
                          [this] { pressSlowly("obj_menu_but_gear", [this] { showSubMenu(true); }); });
    gear.depth = 1;
    Object& wheel = game.stage.create(Kind::Text, kGear, gear.name);
    wheel.literal = true;
    wheel.text = "⚙";
    wheel.style = buttonText(40);

    Object& panel = sheet(kSubMenu, "panel", {232, 84, 560, 600});
    panel.depth = 2;
    panel.scaleX = panel.scaleY = enlarged(game, {panel.width, panel.height});
    pages();
    const double top = -panel.height / 2;
    makeText(game, kSubMenu, "txt_menu_sub_menu_info_txt", {0, top + 120}, 22, 470).text = "txt_sub_menu_info";
    Object& version = makeText(game, kSubMenu, "txt_menu_sub_menu_version_txt", {0, top + 220}, 18);
    version.text = "str_version";
    version.parameters[0] = game.platform.config.version;
    makeButton(game, kSubMenu, "obj_menu_but_back_button", {-90, -top - 72, 180, 48}, "str_common_back",
               [this] { pressSlowly("obj_menu_but_back_button", [this] { showSubMenu(false); }); });
  }

  void pages() {
    const std::vector<std::pair<const char*, Action>> rows{
        {"support", opensPage(game, "support page")},      {"forum", opensPage(game, "forum page")},
        {"terms", opensPage(game, "terms page")},          {"privacy", opensPage(game, "policy page")},
        {"moregames", opensPage(game, "more games page")}, {"personaldata", [this] { PersonalDataDown(); }}};
    for (std::size_t i = 0; i < rows.size(); ++i)
      makeButton(game, kSubMenu, part("obj", std::string("but_") + rows[i].first),
                 {i % 2 ? 8.0 : -248.0, -40 + 62 * double(i / 2), 240, 50}, std::string("str_menu_") + rows[i].first,
                 rows[i].second);
  }

  // What is known of the player elsewhere, and how to end that.
  void PersonalDataDown() {
    game.ui.ask->Ask("personaldata",
                     {{"loaddata", [this] { LoadData(); }}, {"delete", [this] { DeleteData(); }}, {"back"}});
  }

  void LoadData() {
    const auto& calls = game.platform.device.calls();
    const auto notes = std::ranges::count(calls, "analytics", &engine::Device::Call::what);
    game.ui.ask->Ask("loaddata", {{"ok"}}, std::to_string(notes));
  }

  void DeleteData() {
    game.ui.ask->Ask("deletedata", {{"yes",
                                     [this] {
                                       game.platform.device.ask("delete data");
                                       const engine::Sentence problem = keepConsent(game.platform.folders.saves, false);
                                       if (!problem.text.empty())
                                         return game.ui.ask->Ask(game.platform.texts.text(problem), {{"ok"}});
                                       game.navigation->GotoRoom("rm_intro");
                                     },
                                     true},
                                    {"no"}});
  }

  void pressSlowly(const std::string& control, const Action& then) {
    game.stage[control].scaleX = game.stage[control].scaleY = 1.1;
    game.touch->TapDown(0.5, [this, control, then] {
      game.stage[control].scaleX = game.stage[control].scaleY = 1;
      then();
    });
  }

  void showSubMenu(bool on) {
    subMenuShown_ = on;
    Object& panel = game.stage[kSubMenu];
    panel.active = panel.visible = panel.input = on;
  }

  // Whoever has begun a game goes on with it, or chooses.
  void MenuPlay() {
    const ProgressCommon& common = game.player.record.progress["std"].common;
    if (common.gamestart || common.gamewin) return game.ui.dialogs->Show("playchoice", "", true);
    game.ui.dialogs->Show("gamemode", "std", true);
  }
  void MenuExtra() { game.navigation->GotoRoom("rm_extra"); }
  void MenuOptions() { game.ui.dialogs->Show("options", "menu", true); }
  void MenuProfile() { game.ui.dialogs->Show("profile", "", true); }
  void StrguideDown() { game.ui.strategyGuide->Show(); }
  void MenuCredits() { game.navigation->Visit("rm_credits"); }
  void MenuQuit() {
    game.ui.ask->Ask("quit", {{"yes", [this] { game.platform.quit(); }}, {"no"}});
  }

  void ClkDragon() {
    Object& dragon = game.stage[kDragon];
    dragon.input = false;
    game.sounds->SoundSfx("aud_menu_touch_dragon");
    game.motion.animate(kDragon, Channel::Angle,
                        {{0, Both, 0}, {0.2, Both, 0.12}, {0.5, Both, -0.1}, {0.8, Both, 0.05}, {1, Both, 0}},
                        [this] { game.stage[kDragon].input = true; });
  }

  // What has to be said and asked before the first game, one after the other.
  void CheckForceFullScreen() {
    engine::Engine& platform = game.platform;
    if (platform.display.fullScreen == platform.settings.load().fullScreen) return SoundDeviceCheck();
    game.ui.ask->Ask("fullscreen", {{"ok", [this] { SoundDeviceCheck(); }}});
  }

  void SoundDeviceCheck() {
    if (game.platform.sound.device) return ProfileCheck();
    game.ui.ask->Ask("noaudio", {{"ok", [this] { ProfileCheck(); }}});
  }

  void ProfileCheck() {
    const Action next = [this] {
      const auto current = game.platform.profiles.current();
      if (current) setPlayer(game, *current, [this] { congratulate(); });
      else game.ui.dialogs->Show("addprofile", "new");
    };
    const std::string news = game.platform.profiles.problem();  // of the list of players
    if (news.empty()) return next();
    game.ui.ask->Ask(news, {{"ok", next}});
  }

  // Once for each player, after the main game has been won.
  void congratulate() {
    ProfileRecord& record = game.player.record;
    const ProgressCommon& common = record.progress["std"].common;
    if (common.gamestart || !common.gamewin || std::exchange(record.bonusunlock, true)) return;
    game.player.Save();
    game.ui.ask->Ask(game.platform.config.collectorsEdition ? "complete_std" : "complete_std_se", {{"ok"}});
  }

  bool firstStart_;
  bool subMenuShown_ = false;
};

}  // namespace

std::unique_ptr<Module> rm_menu(Game& game, bool firstStart) { return std::make_unique<MainMenu>(game, firstStart); }

}  // namespace game
