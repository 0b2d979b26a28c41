#include "game/interface/notices/caption_bar.h"

#include "game/core/game.h"
#include "game/core/navigation.h"
#include "game/toolkit/anim.h"

namespace game {

namespace {
const std::string kBar = "obj_int_blackbartext_transpanent", kText = "txt_int_blackbartext",
                  kPictures = "obj_int_blackbartext_character_root";
constexpr double kTime = 0.3, kY = 626, kHeight = 76;
}  // namespace

void CaptionBar::build() {
  game.stage[name].visible = game.stage[name].input = false;
  game.stage[skin].opacity = 0;
  Object& bar = part(Kind::Sprite, kBar);
  bar.look = "black";
  bar.x = 512;
  bar.y = kY;
  bar.width = 1366;
  bar.height = kHeight;
  bar.opacity = 0.85;
  bar.input = true;
  goWithAnyClick([this] { Hide(); });
  Object& text = part(Kind::Text, kText);
  text.y = kY;
  text.style.size = 26;
  part(Kind::Group, kPictures);
}

void CaptionBar::Show(Caption caption) {
  if (!added()) return;
  if (!shown_) return present(caption);
  next_ = std::move(caption);
  leave();
}

void CaptionBar::present(const Caption& caption) {
  shown_ = true;
  for (const std::string& picture : game.stage.children(kPictures)) game.stage.detach(picture);
  const std::string picture = "spr_int_blackbartext_character_" + caption.speaker;
  const bool pictured = !caption.speaker.empty();
  if (pictured && !game.stage.exists(picture)) {
    Object& face = part(Kind::Sprite, picture, "character", {904, kY - 34, 68, 68}, kPictures);
    face.label = game.platform.texts.text("pop_" + caption.speaker);
  }
  game.stage.attach(picture, kPictures);
  Object& text = game.stage[kText];
  text.text = caption.text;
  text.x = pictured ? 462 : 512;
  text.style.widest = pictured ? 860 : 960;
  if (!caption.voice.empty()) {
    const std::string sub = game.navigation->GetCurrentSubRoom();
    const std::string place = sub.empty() ? game.navigation->GetCurrentRoom() : sub;
    speech_.say(caption.voice, caption.text, faceFor(caption.voice, place), place, [this] { Hide(); });
    if (speech_.faceShown()) game.anim->Light(figure_ = caption.figure, false);
  }
  appear(Channel::Opacity, {{0, Even, 0}, {kTime, Both, 1}});
}

void CaptionBar::Hide() {
  next_.reset();
  if (!std::exchange(shown_, false)) return;
  leave();
}

void CaptionBar::leave() {
  hush();
  const double now = game.stage[skin].opacity;
  vanish(Channel::Opacity, {{0, Even, now}, {now * kTime, Both, 0}}, [this] {
    if (next_) present(*std::exchange(next_, {}));
  });
}

void CaptionBar::hush() {
  speech_.hush();
  game.anim->Light(std::exchange(figure_, ""), true);
}

}  // namespace game
