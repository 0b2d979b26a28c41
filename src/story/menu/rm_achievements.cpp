// The awards: a medal for each, and what it was for.
#include "game/core/game.h"
#include "game/services/sounds.h"
#include "game/toolkit/anim.h"
#include "story/menu/screen.h"
#include "story/menu/screens.h"

namespace game {

namespace {

struct Medal {
  std::string award;
  int step = 0;  // of those that count; else it is earned at once
  std::string id() const { return step ? award + "_" + std::to_string(step) : award; }
};

std::vector<Medal> medals() {
  std::vector<Medal> all;
  for (const char* award : {"ho_without_hint", "mg_without_skip", "ho_less_3min"})
    for (const int step : {1, 3, 5, 10}) all.push_back({award, step});
  for (const char* award : {"ho_complete_task_3", "ho_complete_task_5", "ho_complete_task_10", "ho_less_1min",
                            "ho_more_10min", "ho_without_hint_all", "mg_without_skip_all", "mg_less_1min",
                            "miniature_all", "morph_all", "puzzle_all", "sgm_wingame"})
    all.push_back({award});
  return all;
}

constexpr int kColumns = 8;

class AchievementsScreen : public GuestScreen {
 public:
  explicit AchievementsScreen(Game& game) : GuestScreen(game, "rm_achievements"), medals_(medals()) {}

  void MakeObjects() override {
    backdrop("hall");
    heading("str_achievements");
    tray({54, 104, 916, 376});
    for (std::size_t i = 0; i < medals_.size(); ++i) {
      const std::string id = medals_[i].id();
      Object& place = game.stage.create(Kind::Sprite, part("obj", id), name);
      place.look = "slot";
      place.label = " ";
      place.x = 120 + 112 * double(i % kColumns);
      place.y = 170 + 122 * double(i / kColumns);
      place.width = place.height = 104;
      Object& medal = game.stage.create(Kind::Sprite, part("spr", id), place.name);
      medal.picture = "things/medallion";
      medal.width = medal.height = 84;
      pressable(game, place, [this, id] { ClkAch(id); }, {.sounds = true});
      if (medals_[i].step) {
        Object& step = game.stage.create(Kind::Text, part("txt", id), place.name);
        step.literal = true;
        step.text = std::to_string(medals_[i].step);
        step.x = 34;
        step.y = 34;
        step.style = buttonText(22, {1, 0.93, 0.75});
      }
      Object& sparks = game.stage.create(Kind::Particles, part("fx", id), place.name);
      sparks.width = sparks.height = 104;
      sparks.active = sparks.visible = false;
    }
    Object& plate = game.stage.create(Kind::Sprite, kPlate, name);
    plate.look = "panel";
    plate.label = " ";
    plate.x = 512;
    plate.y = 606;
    plate.width = 620;
    plate.height = 140;
    makeText(game, kPlate, kText, {}, 24, 560);
    exitButton();
  }

  void PreOpen() override {
    GuestScreen::PreOpen();
    for (const Medal& medal : medals_) game.stage[part("spr", medal.id())].opacity = earned(medal) ? 1 : 0.12;
    game.stage[kText].text = "str_achievements_how";
    game.sounds->SoundTheme("reserved/aud_ho_mus", true);
  }

  // What is new since the last visit sparkles, once.
  void Open() override {
    game.sounds->SoundEnv("reserved/aud_achievements_env");
    bool news = false;
    for (const Medal& medal : medals_) {
      const bool isNew = earned(medal) && !std::exchange(game.player.record.achievements.done[medal.id()], earned(medal));
      Object& sparks = game.stage[part("fx", medal.id())];
      sparks.active = sparks.visible = isNew;
      news = news || isNew;
    }
    if (news) game.sounds->SoundSfx("reserved/aud_show_achievement_room");
  }

  void Close() override {
    GuestScreen::Close();
    game.sounds->SoundTheme();
    game.sounds->SoundEnv();
  }

 private:
  bool earned(const Medal& medal) const {
    const Achievements& all = game.player.record.achievements;
    if (medal.step) {
      const auto counter = all.counter.find(medal.award);
      return counter != all.counter.end() && counter->second >= medal.step;
    }
    const auto flag = all.flag.find(medal.award);
    return flag != all.flag.end() && flag->second;
  }

  void ClkAch(const std::string& id) {
    clickSound(game);
    Object& text = game.stage[kText];
    const std::vector<bool>& morphs = game.player.record.achievements.morphtrash;
    const auto found = std::count(morphs.begin(), morphs.end(), true);
    const bool counts = id == "morph_all" && std::size_t(found) < morphs.size();
    text.text = counts ? "str_achievement_morphtrash" : "str_achievement_" + id;
    text.parameters = {std::to_string(found), std::to_string(morphs.size())};
    game.stage[kPlate].scaleX = game.stage[kPlate].scaleY = 0.8;
    game.anim->Scale(kPlate, 1, {.t = 0.2});
  }

  const std::string kPlate = "spr_achievements_achievement_back", kText = "txt_achievements_name";
  const std::vector<Medal> medals_;
};

}  // namespace

std::unique_ptr<Module> rm_achievements(Game& game) { return std::make_unique<AchievementsScreen>(game); }

}  // namespace game
