#include "interface/dialog_character.h"

#include "levels/common/toolkit/anim.h"
#include "shared/game.h"

namespace game {

namespace {
const std::string kAnywhere = "obj_int_dialog_character_input", kLine = "obj_int_dialog_character",
                  kText = "txt_int_dialog_character", kSkip = "obj_int_dialog_character_skip";
constexpr Rect kField{-171, 0, 1366, 768};
constexpr double kShow = 0.6, kChange = 0.4;
constexpr double kTextSize = 28, kLeastSize = 16, kTextHeight = 110;
constexpr int kShown = 11, kClosed = 12;  // for the analytics of phones
}  // namespace

void CharacterDialog::build() {
  Object& root = game.stage[name];
  root.visible = root.active = false;
  Object& cover = part(Kind::Sprite, "obj_int_dialog_character_cover", name);
  cover.look = "none";
  cover.depth = -1;
  cover.input = true;
  cover.inputArea = kField;

  Object& panel = part(Kind::Sprite, "grd_int_dialog_character");
  panel.look = "panel";
  panel.x = 512;
  panel.y = 634;
  panel.width = 820;
  panel.height = 200;
  part(Kind::Group, kLine);
  Object& text = part(Kind::Text, kText, kLine);
  text.x = 512;
  text.y = 610;
  text.style.widest = 740;
  text.style.colour = {0.23, 0.18, 0.16};
  if (const auto player = game.platform.profiles.current()) text.parameters[0] = *player;
  Object& next = part(Kind::Text, "txt_int_dialog_character_continue");
  next.x = 512;
  next.y = 706;
  next.text = "str_int_dialog_character_continue";
  next.style.size = 19;
  next.style.colour = {0.42, 0.29, 0.21};

  Object& anywhere = part(Kind::Sprite, kAnywhere);
  anywhere.look = "none";
  anywhere.input = true;
  anywhere.inputArea = kField;
  Object& skip = part(Kind::Sprite, kSkip);
  skip.look = "button";
  skip.y = 40;
  skip.width = 120;
  skip.height = 44;
  skip.depth = 1;
  skip.input = true;
  Object& label = part(Kind::Text, "txt_int_dialog_character_skip", kSkip);
  label.text = "str_int_dialog_character_skip";
  Object& light = part(Kind::Sprite, "txt_int_dialog_character_skip_focus", kSkip);
  light.look = "glow";
  light.width = 150;
  light.height = 70;
  light.depth = -1;
  light.opacity = 0;
  glow(kSkip, {light.name});
}

void CharacterDialog::WideScreenUpdate() {
  game.stage[kSkip].x = 937 + 0.5 * (game.platform.display.width() - 1024);
}

void CharacterDialog::Show(const std::string& speaker, const std::string& text, Action next, Action skip) {
  game.stage[kAnywhere].onPress = std::move(next);
  game.stage[kSkip].onPress = [this, skip] {
    skipped_ = true;
    skip();
  };
  if (game.platform.config.onDevice()) game.platform.device.analytics(kShown, speaker);
  game.stage[skin].input = false;
  const bool goesOn = speaker == std::exchange(speaker_, speaker);
  if (goesOn) {
    game.anim->Light(kLine, false, 1, kChange, [this, text] {
      write(text);
      game.anim->Light(kLine, true, 1, kChange, [this] { wait(); });
    });
    return;
  }
  Object& root = game.stage[name];
  root.visible = root.active = true;
  if (!game.motion.running(name, Channel::Opacity)) root.opacity = 0;
  game.motion.stop(kLine, Channel::Opacity);
  game.stage[kLine].opacity = 1;
  write(text);
  game.anim->Light(name, true, 1, kShow, [this] { wait(); });
}

void CharacterDialog::write(const std::string& text) {
  Object& object = game.stage[kText];
  object.text = text;
  object.style.size = kTextSize;
  while (object.style.size > kLeastSize && game.stage.size(object).y > kTextHeight) --object.style.size;
}

void CharacterDialog::wait() { game.stage[skin].input = true; }

void CharacterDialog::Hide() {
  const std::string speaker = std::exchange(speaker_, "");
  if (speaker.empty()) return;
  game.stage[skin].input = false;
  const bool skipped = std::exchange(skipped_, false);
  if (game.platform.config.onDevice()) game.platform.device.analytics(kClosed, speaker, skipped ? "yes" : "no");
  game.anim->Light(name, false, 1, kShow, [this] {
    Object& root = game.stage[name];
    root.visible = root.active = false;
  });
}

}  // namespace game
