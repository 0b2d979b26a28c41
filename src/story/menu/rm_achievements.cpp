// The awards: a medal for each, and what it was for.
#include "game/core/game.h"
#include "game/core/names.h"
#include "game/interface/medal.h"
#include "game/services/sounds.h"
#include "game/toolkit/anim.h"
#include "story/menu/screen.h"
#include "story/menu/screens.h"

namespace game {

namespace {

struct Group {
  std::string caption;  // "str_achievements_" and this
  Point at;             // the middle of its first medal
  Names awards;
};
const std::vector<Group> kGroups{
    {"hint",
     {112, 172},
     {"ho_without_hint_1", "ho_without_hint_3", "ho_without_hint_5", "ho_without_hint_10", "ho_without_hint_all"}},
    {"time", {630, 172}, {"ho_less_3min_1", "ho_less_3min_3", "ho_less_3min_5", "ho_less_3min_10"}},
    {"skip",
     {112, 310},
     {"mg_without_skip_1", "mg_without_skip_3", "mg_without_skip_5", "mg_without_skip_10", "mg_without_skip_all"}},
    {"all", {630, 310}, {"puzzle_all", "miniature_all", "morph_all", "sgm_wingame"}},
    {"eyes", {212, 448}, {"ho_complete_task_3", "ho_complete_task_5", "ho_complete_task_10"}},
    {"clock", {630, 448}, {"ho_less_1min", "mg_less_1min", "ho_more_10min"}},
};
constexpr double kBetween = 94, kMedal = 88;
constexpr engine::Colour kToCome{0.5, 0.47, 0.45}, kOnPaper{0.95, 0.45, 0.1};

class AchievementsScreen : public GuestScreen {
 public:
  explicit AchievementsScreen(Game& game) : GuestScreen(game, "rm_achievements") {}

  void MakeObjects() override {
    board("hall", "panel", {37, 88, 950, 436});
    for (const Group& group : kGroups) {
      const double middle = group.at.x + kBetween * double(group.awards.size() - 1) / 2;
      makeText(game, name, part("txt", group.caption), {middle, group.at.y - 59}, legible(game, 19, 24)).text =
          "str_achievements_" + group.caption;
      double x = group.at.x;
      for (const std::string& award : group.awards) show(award, {std::exchange(x, x + kBetween), group.at.y});
    }
    sheet(kPlate, "panel", {202, 541, 620, 130});
    makeText(game, kPlate, kText, {}, 24, 560);
    exitButton();
  }

  void PreOpen() override {
    GuestScreen::PreOpen();
    for (const Group& group : kGroups)
      for (const std::string& award : group.awards) {
        Object& medal = game.stage[part("spr", award)];
        medal.tint = earned(award) ? engine::Colour{} : kToCome;
        medal.opacity = earned(award) ? 1 : 0.5;
      }
    game.stage[kText].text = "str_achievements_how";
    game.sounds->SoundTheme("reserved/aud_ho_mus", true);
  }

  // What is new since the last visit sparkles, once.
  void Open() override {
    game.sounds->SoundEnv("reserved/aud_achievements_env");
    bool news = false;
    for (const Group& group : kGroups)
      for (const std::string& award : group.awards) {
        const bool isNew = earned(award) && !std::exchange(game.player.record.achievements.done[award], earned(award));
        Object& sparks = game.stage[part("fx", award)];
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
  void show(const std::string& award, Point at) {
    Object& medal = makeMedal(game, name, part("spr", award), award, at, kMedal);
    medal.flattened = true;
    pressable(game, medal, [this, award] { ClkAch(award); }, {.sounds = true});
    Object& sparks = game.stage.create(Kind::Particles, part("fx", award), name);
    sparks.x = at.x;
    sparks.y = at.y;
    sparks.width = sparks.height = kMedal;
    sparks.tint = kOnPaper;
    sparks.active = sparks.visible = false;
  }

  // "ho_less_3min_5" needs a counter of five; most others are simply given.
  bool earned(const std::string& award) const {
    const Achievements& all = game.player.record.achievements;
    if (const auto flag = all.flag.find(award); flag != all.flag.end()) return flag->second;
    const std::size_t end = award.rfind('_');
    const auto counter = all.counter.find(award.substr(0, end));
    return counter != all.counter.end() && counter->second >= NumberFromString(award.substr(end + 1)).value_or(1);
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
};

}  // namespace

std::unique_ptr<Module> rm_achievements(Game& game) { return std::make_unique<AchievementsScreen>(game); }

}  // namespace game
