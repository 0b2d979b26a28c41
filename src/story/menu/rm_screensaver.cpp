// The jigsaw: four pictures of twelve pieces each, which lie about in the rooms of the story. A picture whose
// pieces have all been found can be opened and put together.
#include <numbers>

#include "game/core/game.h"
#include "game/interface/windows/message_box.h"
#include "game/rules/collectibles.h"
#include "game/services/sounds.h"
#include "game/toolkit/anim.h"
#include "story/menu/keepsakes.h"
#include "story/menu/screen.h"
#include "story/menu/screens.h"

namespace game {

namespace {

constexpr int kScreens = 4, kPieces = 12, kColumns = 4;
constexpr double kSize = 128, kLoose = 0.82, kQuarter = std::numbers::pi / 2, kTime = 0.3;
constexpr Rect kBoard{256, 150, 4 * kSize, 3 * kSize};
constexpr std::array<const char*, kScreens> kPictures{"docks", "castle", "moonlit_lake", "mill"};
const std::string kTurnLeft = "spr_screensaver_arrow1", kTurnRight = "spr_screensaver_arrow2";

// Where the pieces lie: mixed up in the frame until the picture is opened, then turned and on both sides of it.
struct Place {
  int cell;
  Point loose;
  int quarters;
};
constexpr std::array<Place, kPieces> kPlaces{{
    {5, {57, 175}, 2},
    {8, {57, 338}, 3},
    {3, {965, 493}, 1},
    {10, {853, 184}, 1},
    {0, {59, 485}, 0},
    {7, {170, 340}, 1},
    {9, {966, 183}, 3},
    {2, {169, 484}, 2},
    {11, {171, 186}, 0},
    {4, {853, 482}, 3},
    {6, {855, 329}, 2},
    {1, {967, 338}, 2},
}};

// Two pieces of each of these pictures look the same: planks, grass and the night sky.
constexpr std::pair kPlanks{9, 10};
constexpr std::array<std::pair<int, int>, 3> kAlike{
    {kPlanks, {kPieces + 8, kPieces + 11}, {2 * kPieces + 2, 2 * kPieces + 3}}};

class Jigsaw : public GuestScreen {
 public:
  explicit Jigsaw(Game& game) : GuestScreen(game, "rm_screensaver") {
    for (int i = 0; i < kScreens * kPieces; ++i) quarters_.push_back(kPlaces[std::size_t(i % kPieces)].quarters);
  }

  void MakeObjects() override {
    board("shop", "tray", {kBoard.left - 18, kBoard.top - 18, kBoard.width + 36, kBoard.height + 36}, 40);
    for (int screen = 0; screen < kScreens; ++screen) sketch(screen);
    for (const bool left : {true, false}) {
      Object& turn = sheet(left ? kTurnLeft : kTurnRight, "button", {left ? 262.0 : 666, 608, 96, 96});
      turn.depth = -1;  // what has been turned lies on it, and can be picked up again
      Object& sign = game.stage.create(Kind::Sprite, turn.name + "_sign", turn.name);
      sign.picture = left ? "things/turn_back" : "things/turn";
      sign.width = sign.height = 66;
    }
    arrows(part("obj", "button_screensaver_arrow"), {512, 95}, 200, [this](int by) { ScreensaverNext(by); });
    Object& counter = makeText(game, name, "txt_screensaver_counter", {512, 100}, 24);
    counter.style = buttonText(22, {1, 0.93, 0.75});
    exitButton();
  }

  void PreOpen() override {
    GuestScreen::PreOpen();
    game.sounds->SoundTheme("reserved/aud_ho_mus", true);
    const std::vector<bool>& found = game.player.record.achievements.puzzle;
    const auto first = static_cast<int>(std::ranges::find(found, true) - found.begin());
    if (const int newest = game.collectibles->Newest("puzzle")) screen_ = (newest - 1) / kPieces;
    else if (screen_ < 0) screen_ = first / kPieces % kScreens;
    LoadPuzzle();
  }
  void Open() override { game.sounds->SoundEnv("reserved/aud_puzzle_env"); }
  void Close() override {
    GuestScreen::Close();
    game.sounds->SoundTheme();
    game.sounds->SoundEnv();
  }

 private:
  static std::string screenOf(int screen) { return "obj_screensaver_screen" + std::to_string(screen + 1); }
  static std::string piece(int number) { return "spr_screensaver_puzzle" + std::to_string(number + 1); }
  static std::string outline(int number) { return piece(number) + "_counter"; }
  static std::string target(int number) { return "obj_screensaver_puzzle" + std::to_string(number + 1) + "_drop"; }
  static std::string opener(int screen) { return screenOf(screen) + "_clk_open"; }
  static std::string keeper(int screen) { return "obj_screensaver_button_setscreensaver" + std::to_string(screen + 1); }
  static std::string whole(int screen) { return "spr_screensaver_screen" + std::to_string(screen + 1); }

  static Point middleOf(int cell) {
    return {kBoard.left + kSize * (cell % kColumns + 0.5), kBoard.top + kSize * (cell / kColumns + 0.5)};
  }
  static Point spot(int number) { return middleOf(number % kPieces); }
  static Point heap(int number) { return middleOf(kPlaces[std::size_t(number % kPieces)].cell); }

  Object& picture(int screen, const std::string& object, const std::string& parent, Point middle) {
    Object& made = game.stage.create(Kind::Sprite, object, parent);
    made.picture = "levels/menu/rm_screensaver/content/wallpaperscreensaver_" + std::to_string(screen + 1);
    made.look = kPictures[std::size_t(screen)];
    made.drawing = made.picture;  // one for all pieces, or their edges wouldn't fit
    made.label = " ";
    made.x = middle.x;
    made.y = middle.y;
    made.height = kBoard.height;
    made.width = made.height * 16 / 9;
    made.clip = Rect{-kBoard.width / 2, -kBoard.height / 2, kBoard.width, kBoard.height};
    return made;
  }

  void sketch(int screen) {
    const Point middle{kBoard.left + kBoard.width / 2, kBoard.top + kBoard.height / 2};
    const std::string group = screenOf(screen);
    game.stage.create(Kind::Group, group, name);
    sheet("spr_screensaver_frame_" + std::to_string(screen + 1), "slot",
          {kBoard.left - 8, kBoard.top - 8, kBoard.width + 16, kBoard.height + 16}, group)
        .depth = -2;
    for (int i = screen * kPieces; i < (screen + 1) * kPieces; ++i) {
      Object& place =
          sheet(target(i), "slot", {spot(i).x - kSize / 2 + 2, spot(i).y - kSize / 2 + 2, kSize - 4, kSize - 4}, group);
      place.inputArea = Rect{-kSize / 3, -kSize / 3, kSize * 2 / 3, kSize * 2 / 3};
      place.depth = -1;

      Object& gap = game.stage.create(Kind::Sprite, outline(i), group);
      gap.picture = "interface/resources/missing_piece";
      gap.width = gap.height = kSize;
      gap.x = heap(i).x;
      gap.y = heap(i).y;

      // A window in which one twelfth of the picture shows.
      Object& piece = game.stage.create(Kind::Group, this->piece(i), group);
      piece.inputArea = Rect{-kSize / 2 + 1, -kSize / 2 + 1, kSize - 2, kSize - 2};
      piece.draggable = true;
      picture(screen, piece.name + "_picture", piece.name, {middle.x - spot(i).x, middle.y - spot(i).y});
      Object& edge = game.stage.create(Kind::Sprite, piece.name + "_edge", piece.name);
      edge.picture = "interface/resources/piece_edge";
      edge.width = edge.height = kSize - 2;
      piece.onDragStart = [this, i] {
        Object& taken = game.stage[this->piece(i)];
        // Caught on its way from the heap, it goes back to where that would have ended.
        if (game.motion.running(taken.name, Channel::Position)) game.platform.input.homeBy([this, i] { lay(i, true); });
        for (const Channel flight : {Channel::Position, Channel::Scale}) game.motion.stop(taken.name, flight);
        taken.depth = 6;
        taken.scaleX = taken.scaleY = 1;
        game.sounds->SoundSfx("reserved/aud_extra_puzzle_get");
      };
      piece.onDrop = [this, i] { PuzzleDrop(i); };
      piece.onEnter = [this] { game.cursors->show(CURSOR_GET); };
      piece.onLeave = [this] { game.cursors->show(CURSOR_DEFAULT); };
    }
    picture(screen, whole(screen), group, middle).depth = 16;
    Object& count = makeText(game, group, "txt_screensaver_screen" + std::to_string(screen + 1), {512, 580}, 24, 560);
    count.style = buttonText(24, {1, 0.93, 0.75});
    count.depth = 12;
    makeButton(game, group, opener(screen), {372, 312, 280, 60}, "str_screensaver_open", [this] {
      OpenScreen();
    }).depth = 20;
    makeButton(game, group, keeper(screen), {402, 622, 220, 52}, "str_extra_keep", [this] { Setscreensaver(); });
  }

  // What is collected, opened and finished shows in each of the pictures.
  void LoadPuzzle() {
    const Achievements& all = game.player.record.achievements;
    for (int screen = 0; screen < kScreens; ++screen) {
      const bool opened = all.puzzle_screen[std::size_t(screen)],
                 finished = all.done_puzzle_screen[std::size_t(screen)];
      int found = 0;
      for (int i = screen * kPieces; i < (screen + 1) * kPieces; ++i) {
        found += all.puzzle[std::size_t(i)];
        lay(i, opened);
        game.stage[outline(i)].visible = !all.puzzle[std::size_t(i)];
        game.stage[piece(i)].visible = all.puzzle[std::size_t(i)] && !finished;
      }
      game.stage[whole(screen)].visible = finished;
      Object& open = game.stage[opener(screen)];
      open.visible = open.input = found == kPieces && !opened;
      Object& count = game.stage["txt_screensaver_screen" + std::to_string(screen + 1)];
      count.text = finished           ? "str_screensaver_done"
                   : opened           ? "str_screensaver_how"
                   : found == kPieces ? "str_screensaver_all"
                                      : "str_screensaver_found";
      Object& keep = game.stage[keeper(screen)];
      keep.visible = keep.input = finished;
      count.parameters = {std::to_string(found), std::to_string(kPieces)};
    }
    show(0);
  }

  void lay(int number, bool opened) {
    Object& object = game.stage[piece(number)];
    const Place& place = kPlaces[std::size_t(number % kPieces)];
    const bool placed = game.player.record.achievements.puzzle_done[std::size_t(number)];
    const Point at = placed ? spot(number) : opened ? place.loose : heap(number);
    object.x = at.x;
    object.y = at.y;
    object.scaleX = object.scaleY = opened && !placed ? kLoose : 1;
    object.angle = placed ? 0 : opened ? quarters_[std::size_t(number)] * kQuarter : 0;
    object.depth = placed ? 0 : 1 + number % kPieces * 0.1;
    // What fits grows together; all others keep their rim, wherever they lie.
    const double size = placed ? kSize : kSize - 2;
    object.clip = around({}, {size, size});
    game.stage[object.name + "_edge"].visible = !placed;
    object.input = opened && !placed;
    game.stage[target(number)].input = opened && !placed;
  }

  void ScreensaverNext(int by) {
    const std::string before = screenOf(screen_);
    screen_ = turned(screen_, by, kScreens);
    show(kTime);
  }

  void show(double time) {
    for (int screen = 0; screen < kScreens; ++screen) {
      game.stage[screenOf(screen)].input = screen == screen_;
      game.anim->Light(screenOf(screen), screen == screen_, 1, time);
    }
    Object& counter = game.stage["txt_screensaver_counter"];
    counter.literal = true;
    counter.text = std::to_string(screen_ + 1) + "/" + std::to_string(kScreens);
    const Achievements& all = game.player.record.achievements;
    const bool turns = all.puzzle_screen[std::size_t(screen_)] && !all.done_puzzle_screen[std::size_t(screen_)];
    for (const std::string& arrow : {kTurnLeft, kTurnRight})
      game.stage[arrow].visible = game.stage[arrow].input = turns;
  }

  void OpenScreen() {
    game.player.record.achievements.puzzle_screen[std::size_t(screen_)] = true;
    game.player.Save();
    game.sounds->SoundSfx("reserved/aud_familyamulet_begin");
    LoadPuzzle();
    game.platform.input.restHere();
    for (int i = screen_ * kPieces; i < (screen_ + 1) * kPieces; ++i) {
      const Place& place = kPlaces[std::size_t(i % kPieces)];
      game.motion.animate(piece(i), Channel::Position,
                          {{0, Even, heap(i).x, heap(i).y}, {0.8, SlowDown, place.loose.x, place.loose.y}});
      game.motion.animate(piece(i), Channel::Scale, {{0, Even, 1, 1}, {0.8, SlowDown, kLoose, kLoose}});
    }
  }

  void Setscreensaver() {
    const std::string title = game.platform.texts.text("str_screensaver") + " " + std::to_string(screen_ + 1);
    const Action keep = [this, title] {
      keepPicture(game, title, [this](Object& wall) { wall.look = kPictures[std::size_t(screen_)]; });
    };
    game.ui.ask->Ask("keep_wallpaper", {{"yes", keep}, {"no"}});
  }

  void PuzzleDrop(int number) {
    const std::string name = piece(number);
    game.platform.input.putDown(name);
    const auto over = [&](const std::string& place) { return game.platform.input.droppedOn(name, place); };
    int& quarters = quarters_[std::size_t(number)];
    if (over(kTurnLeft) || over(kTurnRight)) {
      const int by = over(kTurnLeft) ? 1 : -1;  // a positive angle turns to the left
      quarters = turned(quarters, by, 4);
      game.sounds->SoundSfx("reserved/aud_extra_puzzle_rotate");
      game.anim->AngNorm(name, quarters * kQuarter, {.t = 0.5});
      game.stage[name].depth = 5;
    } else if (const int twin = twinOf(number); isUpright(number) && (over(target(number)) || over(target(twin)))) {
      const int place = over(target(number)) ? number : twin;
      if (place != number) exchange(number, place);
      game.sounds->SoundSfx("reserved/aud_extra_puzzle_true");
      game.player.record.achievements.puzzle_done[std::size_t(place)] = true;
      lay(place, true);
      finish();
    } else {
      game.sounds->SoundSfx("reserved/aud_extra_puzzle_set");
      game.stage[name].depth = 5;
    }
    game.player.Save();
  }

  // Nobody sees when planks are upside down.
  bool isUpright(int number) const {
    const int quarters = quarters_[std::size_t(number)];
    return quarters == 0 || (quarters == 2 && (number == kPlanks.first || number == kPlanks.second));
  }

  // The one that looks the same, as long as its place is free; else the piece itself.
  int twinOf(int number) const {
    for (const auto& [one, other] : kAlike) {
      const int twin = number == one ? other : number == other ? one : number;
      if (twin != number && !game.player.record.achievements.puzzle_done[std::size_t(twin)]) return twin;
    }
    return number;
  }

  // Each lies as the other did, and nobody sees a difference.
  void exchange(int one, int other) {
    for (const int each : {one, other}) game.motion.stop(piece(each), Channel::Angle);
    std::swap(static_cast<engine::Pose&>(game.stage[piece(one)]), static_cast<engine::Pose&>(game.stage[piece(other)]));
    std::swap(quarters_[std::size_t(one)], quarters_[std::size_t(other)]);
    game.stage[piece(one)].angle = quarters_[std::size_t(one)] * kQuarter;
  }

  void finish() {
    Achievements& all = game.player.record.achievements;
    const auto first = all.puzzle_done.begin() + screen_ * kPieces;
    if (std::count(first, first + kPieces, true) < kPieces) return;
    all.done_puzzle_screen[std::size_t(screen_)] = true;
    LoadPuzzle();
  }

  std::vector<int> quarters_;  // by which each piece is turned, until the menu is left
  int screen_ = -1;            // none yet
};

}  // namespace

std::unique_ptr<Module> rm_screensaver(Game& game) { return std::make_unique<Jigsaw>(game); }

}  // namespace game
