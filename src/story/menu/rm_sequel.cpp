// A glimpse of the next story: three pictures, which can be enlarged and turned like the pages of a book.
#include "game/core/game.h"
#include "game/toolkit/anim.h"
#include "story/menu/screen.h"
#include "story/menu/screens.h"

namespace game {

namespace {

constexpr std::array<const char*, 3> kPlaces{"island_above_the_clouds", "ship_in_the_ice", "temple_in_the_sand"};
constexpr double kSmall = 0.3, kTime = 0.3;
const std::string kDark = "spr_sequel_screen_black", kControls = "obj_sequel_btn_screen_hub";

class Sequel : public Screen {
 public:
  explicit Sequel(Game& game) : Screen(game, "rm_sequel") {}

  void MakeObjects() override {
    backdrop("spring");
    heading("str_sequel", 62);
    sheet("spr_sequel_note", "note", {410, 130, 540, 360});
    Object& text = makeText(game, name, "txt_sequel_text", {680, 310}, 26, 450);
    text.text = "str_sequel_text";
    text.parameters[0] = game.platform.texts.text("window_title_ce");
    if (game.platform.config.onDevice()) {
      button("rate", "str_sequel_rate", {460, 500, 190, 48}, [this] { ask("rating page"); });
      button("feedback", "str_sequel_feedback", {670, 500, 190, 48}, [this] { ask("feedback page"); });
    }
    for (std::size_t i = 0; i < kPlaces.size(); ++i) {
      Object& slide = sheet(picture(i), "scenery", {rest(i).x - 480, rest(i).y - 270, 960, 540});
      slide.picture = std::string("places/") + kPlaces[i];
      slide.scaleX = slide.scaleY = kSmall;
      slide.input = true;
      slide.onPress = [this, i] { ScreenDown(i); };
      hover(game, slide.name);
    }
    Object& dark = sheet(kDark, "black");
    dark.depth = 10;
    dark.opacity = 0;
    dark.onPress = [this] { Back(); };
    game.stage.create(Kind::Group, kControls, name).depth = 12;
    arrows(
        "obj_sequel", {512, 728}, 150, [this](int by) { ArrowDown(by); }, kControls);
    makeButton(game, kControls, "obj_sequel_close", {412, 704, 200, 48}, "str_common_back", [this] { Back(); });
    showControls(false);
    exitButton();
  }

  void Back() override { open_ ? ScreenDown(*open_) : leave(); }

 private:
  static std::string picture(std::size_t number) { return "spr_sequel_screen_" + std::to_string(number + 1); }
  static Point rest(std::size_t number) { return {230, 200 + 190 * double(number)}; }

  void ask(const char* page) {
    game.platform.device.ask(page);
    leave();
  }

  void showControls(bool on) {
    Object& controls = game.stage[kControls];
    controls.visible = controls.active = controls.input = game.stage[kDark].input = on;
    game.anim->Light(kDark, on, 0.85, kTime);
  }

  void ScreenDown(std::size_t number) {
    const bool opens = open_ != number;
    clickSound(game);
    game.platform.input.restHere();
    open_ = opens ? std::optional(number) : std::nullopt;
    showControls(opens);
    move(number, opens);
  }

  void ArrowDown(int way) {
    const std::size_t before = *open_;
    open_ = std::size_t(turned(int(before), way, int(kPlaces.size())));
    move(before, false);
    move(*open_, true);
  }

  void move(std::size_t number, bool opens) {
    Object& slide = game.stage[picture(number)];
    slide.depth = opens ? 11 : 1;
    const double size = opens ? 1 : kSmall;
    const Point to = opens ? Point{512, 370} : rest(number);
    game.motion.animate(slide.name, Channel::Scale, {{0, Both, slide.scaleX, slide.scaleY}, {kTime, Both, size, size}});
    game.motion.animate(slide.name, Channel::Position, {{0, Both, slide.x, slide.y}, {kTime, Both, to.x, to.y}});
  }

  std::optional<std::size_t> open_;
};

}  // namespace

std::unique_ptr<Module> rm_sequel(Game& game) { return std::make_unique<Sequel>(game); }

}  // namespace game
