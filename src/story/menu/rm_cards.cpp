// The collected cards, three on a page. Each tells a little about somebody in the story.
#include "game/core/game.h"
#include "game/rules/collectibles.h"
#include "game/services/locks.h"
#include "game/services/sounds.h"
#include "game/toolkit/anim.h"
#include "story/menu/screen.h"
#include "story/menu/screens.h"

namespace game {

namespace {

constexpr int kCards = 12, kPages = 4, kOnPage = kCards / kPages;
constexpr std::array<const char*, kCards> kDrawings{"dragon",    "rivod",     "rider_in_a_hood", "astrid",
                                                    "jellyfish", "mermaid",   "centaur",         "angel_with_one_wing",
                                                    "werewolf",  "vampiress", "griffin",         "demon"};
constexpr double kTime = 0.5, kSmall = 0.5;

class Cards : public GuestScreen {
 public:
  explicit Cards(Game& game) : GuestScreen(game, "rm_cards") {}

  void MakeObjects() override {
    board("room", "tray", {99, 192, 826, 356});
    for (int i = 0; i < kPages; ++i) {
      Object& page = game.stage.create(Kind::Group, this->page(i), name);
      page.opacity = i == page_;
      page.input = i == page_;
    }
    for (int i = 0; i < kCards; ++i) {
      const Point at{512 + 280.0 * (i % kOnPage - 1), 370};
      const Object& gap = sheet(part("spr", "gap" + std::to_string(i + 1)), "slot", {at.x - 115, at.y - 160, 230, 320},
                                page(i / kOnPage));
      Object& sign = game.stage.create(Kind::Sprite, missing(i), gap.name);
      sign.picture = "interface/resources/missing_piece";
      sign.width = sign.height = 128;
      card(i, false, at, page(i / kOnPage));
      card(i, true, at, name);
    }
    arrows("obj_cards_page", {512, 630}, 130, [this](int by) { PageNext(by); });
    Object& counter = makeText(game, name, "txt_cards_page_counter", {512, 630}, 24);
    counter.literal = true;
    counter.style = buttonText(24, {1, 0.93, 0.75});
    counter.text = "1/4";
    makeText(game, name, kCount, {512, 576}, 24, 900).style = buttonText(24, {1, 0.93, 0.75});
    exitButton();
    Object& shade = sheet(kShade, "shade");
    shade.depth = 19;
    shade.opacity = 0;
    shade.onPress = [this] { Back(); };
  }

  void PreOpen() override {
    GuestScreen::PreOpen();
    const std::vector<bool>& found = game.player.record.achievements.card;
    for (int i = 0; i < kCards; ++i) {
      Object& small = game.stage[cardName(i, false)];
      small.visible = small.input = std::size_t(i) < found.size() && found[std::size_t(i)];
      game.stage[missing(i)].visible = !small.visible;
    }
    if (const int newest = game.collectibles->Newest("card")) PageNext((newest - 1) / kOnPage - page_);
    const auto count = std::count(found.begin(), found.end(), true);
    Object& told = game.stage[kCount];
    told.text = count == kCards ? "str_cards_all" : "str_cards_found";
    told.parameters = {std::to_string(count), std::to_string(kCards)};
  }

  void Open() override {
    game.sounds->SoundEnv("reserved/aud_cards_env");
    game.sounds->SoundTheme("reserved/aud_ho_mus", true);
  }

  void Close() override {
    GuestScreen::Close();
    game.sounds->SoundTheme();
    game.sounds->SoundEnv();
  }

  void Back() override { large_ ? CloseCard(*large_) : leave(); }

 private:
  static std::string page(int number) { return "obj_cards_page_" + std::to_string(number + 1); }
  static std::string cardName(int number, bool large) {
    return "spr_cards_card" + std::to_string(number + 1) + (large ? "_big" : "");
  }

  static std::string missing(int number) { return "spr_cards_missing" + std::to_string(number + 1); }

  void card(int number, bool large, Point at, const std::string& parent) {
    const std::string card = cardName(number, large), id = std::to_string(number + 1);
    const Point size = large ? Point{460, 640} : Point{230, 320};
    Object& paper = sheet(card, "note", {at.x - size.x / 2, at.y - size.y / 2, size.x, size.y}, parent);
    if (large) paper.depth = 20, paper.opacity = 0;
    Object& drawing = game.stage.create(Kind::Sprite, "spr_cards_drawing" + id + (large ? "_big" : ""), card);
    drawing.picture = std::string("things/") + kDrawings[std::size_t(number)];
    drawing.width = drawing.height = large ? 300 : 180;
    drawing.y = large ? -90 : -14;
    makeText(game, card, "txt_cards_card" + id + (large ? "_big_title" : "_title"), {0, large ? -280.0 : -134},
             large ? 33 : 20)
        .text = "str_card_" + id;
    if (large)
      makeText(game, card, "txt_cards_card" + id + "_big", {0, 186}, legible(game, 21, 28), 390).text =
          "str_card_" + id + "_text";
    paper.onPress = [this, number, large] { large ? CloseCard(number) : ClkCard(number); };
    game.cursors->showOver(paper, large ? CURSOR_DOWN : CURSOR_LOUPE);
  }

  void ClkCard(int number) {
    large_ = number;
    game.sounds->SoundSfx("reserved/aud_paper_open");
    fly(number, true);
  }

  void CloseCard(int number) {
    large_.reset();
    game.sounds->SoundSfx("reserved/aud_paper_close");
    fly(number, false);
  }

  // The large card grows out of the small one, and goes back into it.
  void fly(int number, bool out) {
    const std::string small = cardName(number, false), large = cardName(number, true);
    game.platform.input.restHere();
    game.locks->Lock(true);
    game.stage[large].input = game.stage[kShade].input = out;
    game.anim->Light(kShade, out, 1, kTime);
    game.anim->Light(small, !out, 1, kTime);
    game.anim->Light(large, out, 1, kTime);
    const Point home{game.stage[small].x, game.stage[small].y}, middle{512, 384};
    const Point from = out ? home : middle, to = out ? middle : home;
    const double before = out ? kSmall : 1, after = out ? 1 : kSmall;
    game.motion.animate(large, Channel::Scale, {{0, Even, before, before}, {kTime, SlowDown, after, after}});
    game.motion.animate(large, Channel::Position, {{0, Even, from.x, from.y}, {kTime, SlowDown, to.x, to.y}},
                        [this] { game.locks->Lock(false); });
  }

  void PageNext(int by) {
    const std::string before = page(page_);
    page_ = turned(page_, by, kPages);
    game.stage[before].input = false;
    game.stage[page(page_)].input = true;
    game.anim->Light(before, false);
    game.anim->Light(page(page_), true);
    game.stage["txt_cards_page_counter"].text = std::to_string(page_ + 1) + "/" + std::to_string(kPages);
  }

  const std::string kCount = "txt_cards_count";
  const std::string kShade = "spr_cards_shade";  // nothing else can be clicked beside a large card
  int page_ = 0;
  std::optional<int> large_;
};

}  // namespace

std::unique_ptr<Module> rm_cards(Game& game) { return std::make_unique<Cards>(game); }

}  // namespace game
