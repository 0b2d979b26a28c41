#include "game/interface/medal.h"

#include <algorithm>
#include <array>

#include "game/core/game.h"
#include "game/core/names.h"
#include "game/interface/controls.h"

namespace game {

namespace {

struct Picture {
  std::string_view award;  // what its name begins with
  const char* drawing;
};
constexpr std::array<Picture, 11> kPictures{{{"ho_without_hint", "magnifier"},
                                             {"mg_without_skip", "mechanism"},
                                             {"ho_less_3min", "hourglass"},
                                             {"ho_complete_task", "eye"},
                                             {"ho_less_1min", "flame"},
                                             {"ho_more_10min", "snail"},
                                             {"mg_less_1min", "watch"},
                                             {"miniature", "mouse"},
                                             {"morph", "mask"},
                                             {"puzzle", "piece"},
                                             {"sgm", "crown"}}};

std::string metalOf(const std::string& step) {
  if (step == "1") return "copper";
  if (step == "3") return "silver";
  return step == "10" || step == "all" ? "jewelled" : "gold";
}

}  // namespace

Object& makeMedal(Game& game, const std::string& parent, const std::string& medal, const std::string& award, Point at,
                  double size) {
  const auto picture =
      std::ranges::find_if(kPictures, [&](const Picture& row) { return award.starts_with(row.award); });
  const std::string step = lastWord(award), name = GetObjectName(medal);
  Object& made = game.stage.create(Kind::Sprite, medal, parent);
  made.picture = "things/" + metalOf(step) + "_medal";
  made.x = at.x;
  made.y = at.y;
  made.width = made.height = size;
  Object& drawing = game.stage.create(Kind::Sprite, "spr_" + name + "_drawing", medal);
  if (picture != kPictures.end()) drawing.picture = std::string("things/") + picture->drawing;
  drawing.y = -0.04 * size;
  drawing.width = drawing.height = 0.5 * size;
  if (step.find_first_not_of("0123456789") != step.npos) return made;
  Object& number = game.stage.create(Kind::Text, "txt_" + name + "_step", medal);
  number.literal = true;
  number.text = step;
  number.y = 0.32 * size;
  number.style = buttonText(0.28 * size, {1, 1, 1});
  return made;
}

}  // namespace game
