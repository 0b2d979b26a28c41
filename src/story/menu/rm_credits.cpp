// Who made this. After the last event of a story it leads to the menu.
#include "game/core/game.h"
#include "game/services/sounds.h"
#include "story/ending.h"
#include "story/menu/screen.h"
#include "story/menu/screens.h"

namespace game {

namespace {

constexpr int kScreens = 6;
constexpr double kLeast = 4;  // seconds; else one for each line

class Credits : public GuestScreen {
 public:
  explicit Credits(Game& game) : GuestScreen(game, "rm_credits") {}

  void MakeObjects() override {
    backdrop("moonlit_lake");
    sheet("spr_credits_shade", "shade");
    heading("window_title", 110);
    for (int i = 1; i <= kScreens; ++i) {
      const std::string number = std::to_string(i), screen = "obj_credits_screen_" + number;
      Object& group = game.stage.create(Kind::Group, screen, name);
      group.x = 512;
      group.y = 390;
      Object& head = makeText(game, screen, "txt_credits_" + number, {0, -130}, 26);
      head.text = "str_credits_" + number;
      head.style.colour = {1, 0.78, 0.45};
      Object& names = makeText(game, screen, "txt_credits_" + number + "_1", {0, 0}, 30, 800);
      names.text = "str_credits_" + number + "_1";
      names.style.colour = {1, 0.96, 0.88};
    }
    button("btn_quit", "str_common_back", {412, 690, 200, 48}, [this] { leave(); });
  }

  void PreOpen() override {
    game.sounds->SoundEnv("reserved/aud_credits_env");
    game.sounds->SoundTheme("reserved/aud_maintheme_mus", true);
    game.stage[name].opacity = 1;
    game.ui.InterfaceSetInput(false);
    game.ui.InterfaceSetVisible(false);
    Object& quit = game.stage["obj_credits_btn_quit"];
    quit.opacity = 0;
    quit.input = false;
    for (int i = 1; i <= kScreens; ++i) game.stage[screen(i)].opacity = 0;
  }

  void Open() override {
    leaving_ = false;
    current_ = 0;
    next();
    game.motion.animate("obj_credits_btn_quit", Channel::Opacity, {{0, Even, 0}, {2, Even, 0}, {3, Even, 1}},
                        [this] { game.stage["obj_credits_btn_quit"].input = true; });
  }

  void PreClose() override { game.sounds->SoundTheme(); }

  void Close() override {
    game.ui.InterfaceSetInput(true);
    game.ui.InterfaceSetVisible(true);
    for (int i = 1; i <= kScreens; ++i) game.motion.stop(screen(i));
  }

 protected:
  void leave() override {
    if (std::exchange(leaving_, true)) return;
    game.stage["obj_credits_btn_quit"].input = false;
    game.motion.stop(screen(current_));
    fade(screen(current_), 0.5);
    game.motion.animate(name, Channel::Opacity, {{0, Even, 1}, {0.8, Even, 0}}, [this] { exit(); });
  }

  std::string home() const override { return "rm_menu"; }

 private:
  static std::string screen(int number) { return "obj_credits_screen_" + std::to_string(number); }

  void fade(const std::string& object, double time) {
    game.motion.animate(object, Channel::Opacity, {{0, Even, game.stage[object].opacity}, {time, Even, 0}});
  }

  void next() {
    if (current_ > 0) fade(screen(current_), 1);
    if (++current_ > kScreens) return leave();
    const std::string names = game.platform.texts.text("str_credits_" + std::to_string(current_) + "_1");
    const double lines = double(std::count(names.begin(), names.end(), '\n')) + 1;
    game.motion.animate(screen(current_), Channel::Opacity,
                        {{0, Even, 0}, {1, Even, 0}, {1.5, Even, 1}, {std::max(lines, kLeast), Even, 1}},
                        [this] { next(); });
  }

  void exit() {
    if (isOver(game)) return game.platform.switchLevel({"menu", "game"});
    GuestScreen::leave();
  }

  int current_ = 0;
  bool leaving_ = false;
};

}  // namespace

std::unique_ptr<Module> rm_credits(Game& game) { return std::make_unique<Credits>(game); }

}  // namespace game
