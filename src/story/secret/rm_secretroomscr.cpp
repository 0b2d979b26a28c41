// The secret room: pages with all that can be played again, and one for the secret game.
//
// What is played here counts for nothing but itself. Its steps are events of this level, and a game that has been won
// begins anew the next time.
#include <algorithm>

#include "game/core/events.h"
#include "game/core/game.h"
#include "game/core/names.h"
#include "game/core/navigation.h"
#include "game/interface/buttons/hint_button.h"
#include "game/interface/dialogs/text_dialog.h"
#include "game/interface/windows/message_box.h"
#include "game/rules/awards.h"
#include "game/rules/gates.h"
#include "game/rules/hidden_objects.h"
#include "game/rules/hints.h"
#include "game/rules/progress.h"
#include "game/services/sounds.h"
#include "game/steps/objects/small_view.h"
#include "game/toolkit/anim.h"
#include "story/menu/screen.h"
#include "story/secret/records.h"
#include "story/secret/replays.h"

namespace game {

namespace {

constexpr double kTurnTime = 0.3, kPageTime = 0.5;
constexpr Point kPicture{684, 292}, kPictureSize{480, 310};
const std::string kRoom = "rm_secretroomscr", kState = "opn_secretroomscr";

struct Page {
  std::string name;
  std::vector<Replay> games;  // none on that of the secret game
  int at = 0;                 // the one that is shown
};

class SecretRoom : public Screen {
 public:
  explicit SecretRoom(Game& game) : Screen(game, kRoom) {}

  void MakeObjects() override {
    backdrop("hall");
    heading("str_secretroom");
    for (std::size_t page = 0; page < pages_.size(); ++page) {
      for (const Replay& replay : pages_[page].games) finish(replay.place);
      sketchPage(pages_[page]);
      button("button_" + pages_[page].name, "str_secretgame_" + pages_[page].name,
             {56, 150 + 84.0 * static_cast<double>(page), 300, 64}, [this, page] { UpdateScr(page); });
    }
    Object& open = sheet(part("spr", "frame_tab"), "frame", {50, -38, 312, 76});
    open.depth = 1;
    open.input = true;
    open.onPress = [] {};  // who clicks it again needs no answer
    const Point framed{kPictureSize.x + 14, kPictureSize.y + 14};
    Object& frame = sheet(part("spr", "frame_picture"), "frame",
                          {kPicture.x - framed.x / 2, kPicture.y - framed.y / 2, framed.x, framed.y});
    frame.depth = 1;
    // Who clicks a picture wants to play what it shows.
    frame.input = true;
    frame.onPress = [this] {
      clickSound(game);
      Play();
    };
    game.cursors->showOver(frame, CURSOR_HAND);
    words("panel", 478, 26, 340);
    words("counter", 530, legible(game, 20, 24), 500);
    arrows(part("obj", "arrow"), {kPicture.x, 490}, 208, [this](int by) { ClkArrow(by); });
    button("button_play", "str_secretgame_play", {444, 574, 230, 58}, [this] { Play(); });
    button("button_reset", "str_secretgame_reset", {694, 574, 230, 58}, [this] { Reset(); });
    button("button_secretgame_time", "str_secretgame_time", {56, 402, 300, 50}, [this] { ClkTimeBtn(); });
    exitButton();
  }

  void Init() override {
    // What the player of the story finds and uses in a mini-game has its place here already: only the puzzle is left.
    ProgressStore& store = game.progress->store();
    for (const auto& [event, step] : game.hints->hint) {
      if (!isMiniGame(step.zz.value_or("")) || step.type == "win") continue;
      game.level.progress_names.push_back(event);
      store.events[event].done = store.events[event].start = 1;
    }
    for (const Page& page : pages_)
      for (const Replay& replay : page.games) {
        const std::string win = "win_" + GetObjectName(replay.place);
        if (store.events[win].done == 1) forget(replay);  // the game was closed just then
        if (!isMiniGame(replay.place)) continue;
        game.events->AddSubscriber(win, [this, &replay, win] {
          if (game.progress->IsEventDone(win)) beginAnew(replay);
        });
      }
  }

  void Load() override {
    const Value saved = game.progress->store().events[kState].state;
    const auto read = [&](const std::string& field, std::size_t count) {
      const Value number = saved.is_object() ? saved.value(field, Value()) : Value();
      const bool known = number.is_number_integer() && number >= 1 && number <= count;
      return known ? number.get<int>() - 1 : 0;
    };
    for (Page& page : pages_) {
      page.at = read(page.name + "_current", page.games.size());
      for (std::size_t i = 0; i < page.games.size(); ++i)
        game.stage[picture(page, static_cast<int>(i))].opacity = static_cast<int>(i) == page.at;
    }
    page_ = static_cast<std::size_t>(read("tab_current", pages_.size()));
    for (const Page& page : pages_) {
      Object& group = game.stage[groupOf(page)];
      group.opacity = group.visible = &page == &pages_[page_];
    }
    write();
  }

  void PreOpen() override {
    game.sounds->SoundEnv();
    game.sounds->SoundTheme("reserved/aud_ho_mus", true);
    game.ui.DisplaySetVisible(false, 0);
    game.ui.hint->Hide();
    write();
  }

  void Open() override { showResult(); }

  void Close() override {
    game.sounds->SoundTheme();
    game.ui.DisplaySetVisible(true, 0);
    game.ui.hint->Show();
  }

  void Reset() override {
    if (!isHunt()) return beginAnew(current());
    game.ui.ask->Ask("resetsgm", {{"yes",
                                   [this] {
                                     resetHunt(game);
                                     write();
                                   }},
                                  {"no"}});
  }

 protected:
  void leave() override {
    if (!farewell_.isSaved(game)) return;
    game.player.record.is_scr = true;
    game.platform.switchLevel({"menu", "game"});
  }

 private:
  bool isHunt() const { return pages_[page_].games.empty(); }
  const Replay& current() const { return pages_[page_].games[static_cast<std::size_t>(pages_[page_].at)]; }

  std::string groupOf(const Page& page) const { return part("obj", page.name); }
  std::string picture(const Page& page, int number) const {
    return part("spr", page.name + "_" + std::to_string(number + 1));
  }

  void words(const char* id, double y, double size, double widest) {
    Object& text = makeText(game, name, part("txt", id), {kPicture.x, y}, size);
    text.style = buttonText(size, {1, 0.93, 0.75});
    text.style.widest = widest;
  }

  void sketchPage(const Page& page) {
    game.stage.create(Kind::Group, groupOf(page), name);
    if (page.games.empty()) {
      sketchPicture(page, 0, name, "portrait");
      game.stage["back " + picture(page, 0)].look = "big_top";  // one of its places
    }
    for (std::size_t i = 0; i < page.games.size(); ++i)
      sketchPicture(page, static_cast<int>(i), page.games[i].place, page.games[i].drawing);
  }

  // A view of the place, and before it what the place is about.
  void sketchPicture(const Page& page, int number, const std::string& place, const std::string& drawing) {
    const std::string view = picture(page, number);
    Object& made = makeView(game, place, view, groupOf(page), kPictureSize);
    made.x = kPicture.x;
    made.y = kPicture.y;
    Object& thing = game.stage.create(Kind::Sprite, view + "_drawing", view);
    thing.picture = "things/" + drawing;
    thing.width = thing.height = 170;
    thing.y = 36;
  }

  // What an artist has drawn for a place lies beside its story. The way out leads here, and says so.
  void finish(const std::string& place) {
    game.loadScene((place.ends_with("ext") ? "levels/levelext/" : "levels/level/") + place);
    for (const std::string& gate : game.stage.children(place))
      if (!gateTarget(gate).empty()) game.stage[gate].label = game.platform.texts.text("pop_secretroomscr");
  }

  void write() {
    const Page& page = pages_[page_];
    Value& state = game.progress->store().events[kState].state = Value::object();
    state["tab_current"] = page_ + 1;
    for (const Page& each : pages_) state[each.name + "_current"] = each.at + 1;

    Object& counter = game.stage[part("txt", "counter")];
    game.stage[part("txt", "panel")].text =
        isHunt() ? "str_secretgame_" + page.name : "pop_" + GetObjectName(current().place);
    counter.text = isHunt() ? huntText() : "str_secretgame_counter";
    counter.parameters =
        isHunt() ? std::array<std::string, 5>{std::to_string(foundInHunt(game)),
                                              clockText(keptTime(hunt(), kHuntTime).value_or(0))}
                 : std::array<std::string, 5>{std::to_string(page.at + 1), std::to_string(page.games.size())};
    for (const char* arrow : {"arrow_left", "arrow_right"}) show(arrow, !isHunt());
    show("button_secretgame_time", isHunt());
    for (const Page& each : pages_) {
      Object& tab = game.stage[part("obj", "button_" + each.name)];
      tab.input = &each != &page;
      if (!tab.input) game.stage[part("spr", "frame_tab")].y = tab.y;
    }
  }

  void show(const std::string& control, bool on) {
    Object& object = game.stage[part("obj", control)];
    object.visible = object.input = on;
  }

  void UpdateScr(std::size_t next) {
    const std::string old = groupOf(pages_[page_]), shown = groupOf(pages_[next]);
    page_ = next;
    write();
    turn(old, shown, kPageTime);
  }

  void ClkArrow(int by) {
    Page& page = pages_[page_];
    const std::string old = picture(page, page.at);
    page.at = turned(page.at, by, static_cast<int>(page.games.size()));
    write();
    turn(old, picture(page, page.at), kTurnTime);
  }

  // Whoever leafs through them quickly needn't wait for each.
  void turn(const std::string& old, const std::string& shown, double time) {
    game.stage[shown].visible = true;
    game.anim->SwitchByAlpha(old, shown, time);
  }

  void Play() {
    if (isHunt()) return PlaySg();
    const std::string& place = current().place;
    if (isHiddenObjectScene(place))
      game.hiddenObjects->DialogHo_Hide_Custom = [this, &replay = current()] { beginAnew(replay); };
    game.events->CallRoomEventHandlers(place);
    game.navigation->GotoRoom(place, false);
  }

  void forget(const Replay& replay) {
    auto& events = game.progress->store().events;
    for (const char* event : {"opn_", "win_"})
      if (const auto entry = events.find(event + GetObjectName(replay.place)); entry != events.end())
        entry->second = {};
  }

  void beginAnew(const Replay& replay) {
    forget(replay);
    game.platform.switchLevel({game.level.name, ""});
  }

  ProgressCommon& hunt() const { return game.player.record.progress["sgm"].common; }

  std::string huntText() const {
    return hunt().gamewin ? "str_secretgame_won" : hunt().gamestart ? "str_secretgame_begun" : "str_secretgame_new";
  }

  void PlaySg() {
    if (hunt().gamewin)
      return game.ui.ask->Ask("finishsgm", {{"yes",
                                             [this] {
                                               resetHunt(game);
                                               PlaySg();
                                             }},
                                            {"no"}});
    if (!hunt().gamestart) resetHunt(game);
    hunt().gamestart = true;
    game.platform.switchLevel({"levelsgm", ""});
  }

  void ClkTimeBtn() {
    const auto best = keptTime(game.progress->store().common, kBestTime);
    if (!best) return game.ui.text->Show("str_dialog_common_not_start_sgm");
    game.ui.ask->Ask("besttime", {{"ok"}}, clockText(*best));
  }

  // Of a hunt that has just been won.
  void showResult() {
    ProgressCommon& room = game.progress->store().common;
    if (!room.more.is_object() || room.more.value(kShowTime, Value()) != true) return;
    const double time = keptTime(hunt(), kHuntTime).value_or(kLongest);
    const auto best = keptTime(room, kBestTime);
    const std::string before =
        best ? "\n" + game.platform.texts.text("str_secretgame_before") + " " + clockText(*best) : "";
    const Action answer = [this, &room, time, best] {
      keep(room, kShowTime, false);
      if (!best || time < *best) keep(room, kBestTime, time);
      game.awards->GetAchievement("sgm_wingame");
    };
    game.ui.ask->Ask("wonsgm", {{"ok", answer}}, clockText(time) + before);
  }

  std::vector<Page> pages_{{"minigames", miniGames()}, {"hogames", hiddenObjectScenes()}, {"secretgame", {}}};
  std::size_t page_ = 0;
  Farewell farewell_;
};

}  // namespace

std::unique_ptr<Module> rm_secretroomscr(Game& game) { return std::make_unique<SecretRoom>(game); }

}  // namespace game
