// The miniatures that have been caught, on their shelf. They still change their shape now and then.
#include "game/core/game.h"
#include "game/rules/collectibles.h"
#include "game/services/sounds.h"
#include "game/steps/hiding_places.h"
#include "story/menu/screen.h"
#include "story/menu/screens.h"

namespace game {

namespace {

constexpr int kMiniatures = 12, kColumns = 6;
constexpr double kSize = 96;

class CollectiblesScreen : public GuestScreen {
 public:
  explicit CollectiblesScreen(Game& game) : GuestScreen(game, "rm_collectibles") {}

  void MakeObjects() override {
    board("shop", "tray", {92, 176, 840, 330});
    for (int i = 0; i < kMiniatures; ++i) {
      const Object& place =
          sheet(miniature(i), "slot", {452 + 134 * (i % kColumns - 2.5), i < kColumns ? 196.0 : 350, 120, 136});
      for (const std::string& shape : {usualShape(place.name), otherShape(place.name)}) {
        Object& picture = game.stage.create(Kind::Sprite, shape, place.name);
        picture.picture = "things/" + (shape == usualShape(place.name) ? "mouse" : disguiseOf(i + 1));
        picture.width = picture.height = kSize;
      }
    }
    Object& count = makeText(game, name, kCount, {512, 580}, 26, 800);
    count.style = buttonText(26, {1, 0.93, 0.75});
    count.style.widest = 800;
    exitButton();
  }

  void PreOpen() override {
    GuestScreen::PreOpen();
    const std::vector<bool>& caught = game.player.record.achievements.miniature;
    for (int i = 0; i < kMiniatures; ++i) {
      const std::string usual = usualShape(miniature(i)), other = otherShape(miniature(i));
      game.stage[usual].visible = game.stage[other].visible = caught.at(std::size_t(i));
      game.stage[other].opacity = 0;
      changeShape(game, usual, other, 2 + i * 5 % 7);
    }
    const auto count = std::count(caught.begin(), caught.end(), true);
    Object& told = game.stage[kCount];
    told.text = count == kMiniatures ? "str_collectibles_all" : "str_collectibles_found";
    told.parameters = {std::to_string(count), std::to_string(kMiniatures)};
    game.sounds->SoundTheme("reserved/aud_ho_mus", true);
  }

  void Close() override {
    GuestScreen::Close();
    game.sounds->SoundTheme();
  }

 private:
  static std::string miniature(int number) { return "spr_collectibles_miniature" + std::to_string(number + 1); }

  const std::string kCount = "txt_collectibles_count";
};

}  // namespace

std::unique_ptr<Module> rm_collectibles(Game& game) { return std::make_unique<CollectiblesScreen>(game); }

}  // namespace game
