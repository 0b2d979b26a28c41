// The bonus hub: drawings and music, what has been collected, and the ways into the other stories.
#include "game/core/game.h"
#include "game/core/names.h"
#include "game/core/navigation.h"
#include "game/interface/windows/message_box.h"
#include "game/services/sounds.h"
#include "game/toolkit/anim.h"
#include "game/toolkit/photograph.h"
#include "story/backstage.h"
#include "story/main_game.h"
#include "story/menu/dialog_playchoice.h"
#include "story/menu/dialogs.h"
#include "story/menu/keepsakes.h"
#include "story/menu/screen.h"
#include "story/menu/screens.h"
#include "story/spring/spring.h"

namespace game {

namespace {

constexpr int kPictures = 12, kTracks = 5;
constexpr std::array<const char*, kPictures> kDrawings{"dragon", "castle", "lighthouse", "statue",
                                                       "mill",   "tower",  "fountain",   "portrait",
                                                       "wagon",  "sphere", "spider",     "safe"};
constexpr engine::Colour kPlaying{0.988, 0.718, 0.306};
constexpr Point kPlace{620, 349};  // a picture of one
constexpr double kPageTime = 0.5, kPictureTime = 0.3;

const Names kPlaces{"rm_entrypoint", "rm_square", "rm_edorahouse", "rm_voodoostore", "rm_docks", "rm_lighthouse",
                    "rm_swamps",     "rm_castle", "rm_silverlake", "rm_forest",      "rm_mill",  "rm_neartower"};
const std::string kArt = "art", kWallpaper = "wallpaper", kChapter = "playextra";
const std::map<std::string, std::string> kDoors{{"ext", kChapter}, {"scr", "secretroom"}};  // into other stories

class Extra : public Screen {
 public:
  explicit Extra(Game& game) : Screen(game, "rm_extra") {}

  void MakeObjects() override {
    backdrop("hall");
    heading("str_extra");
    struct Row {
      const char* id;
      const char* drawing;
      Action press;
    };
    const auto visit = [this](const char* screen) { return [this, screen] { game.navigation->Visit(screen); }; };
    const std::vector<Row> rows{{"playextra", "fountain", [this] { UpdateExtraScr(kChapter); }},
                                {"secretroom", "door", [this] { PlayExtra("scr"); }},
                                {"screensaver", "piece", visit("rm_screensaver")},
                                {"card", "card", visit("rm_cards")},
                                {"collectibles", "mouse", visit("rm_collectibles")},
                                {"achievments", "star", visit("rm_achievements")},
                                {"art", "brush", [this] { UpdateExtraScr(kArt); }},
                                {"wallpaper", "portrait", [this] { UpdateExtraScr(kWallpaper); }},
                                {"music", "music_note", [this] { UpdateExtraScr("music"); }}};
    game.stage.create(Kind::Group, kButtons, name);
    for (std::size_t i = 0; i < rows.size(); ++i) {
      // Five above four.
      const double x = 512 + 196 * (i < 5 ? double(i) - 2 : double(i) - 6.5), y = i < 5 ? 250 : 460;
      const std::string control = part("obj", std::string("button_") + rows[i].id);
      makeButton(game, kButtons, control, {x - 92, y - 96, 184, 192}, std::string("str_extra_") + rows[i].id,
                 rows[i].press);
      Object& text = game.stage[part("txt", std::string("button_") + rows[i].id)];
      text.y = 70;
      text.style.size = legible(game, 18, 20);
      Object& drawing = game.stage.create(Kind::Sprite, part("spr", std::string("drawing_") + rows[i].id), control);
      drawing.picture = std::string("things/") + rows[i].drawing;
      drawing.width = drawing.height = 124;
      drawing.y = -20;
    }
    for (const auto& [story, door] : kDoors) {
      Object& lock = game.stage.create(Kind::Sprite, lockOf(door), part("obj", "button_" + door));
      lock.picture = "interface/resources/map/pointer_screen_lock";
      lock.width = lock.height = 50;
      lock.x = 46;
      lock.y = 18;
    }
    exitButton();
    for (const std::string& behind : {part("txt", "heading"), part("obj", "button_main_menu")})
      game.stage.attach(behind, kButtons);  // a page covers them only in part
    for (const std::string& id : {kArt, kWallpaper}) pictures(id);
    musicPage();
    chapterPage();
  }

  void PreOpen() override {
    game.sounds->SoundEnv("reserved/aud_bonus_content_env");
    for (const auto& [story, door] : kDoors) game.stage[lockOf(door)].opacity = !isOpen(story);
  }
  void Open() override { PlayExtraTrack(track_, false); }
  void PreClose() override { PauseExtraTrack(); }
  void Close() override { game.sounds->SoundEnv(); }

  void Back() override { open_.empty() ? leave() : CloseExtraScr(); }

 private:
  std::string lockOf(const std::string& door) const { return part("spr", "tr_" + door); }

  void page(const std::string& id, const std::string& does, const std::string& words, Action press) {
    const std::string group = part("obj", id);
    Object& paper = sheet(group, "panel", {82, 54, 860, 660});
    paper.depth = 10;
    paper.visible = paper.input = false;
    paper.opacity = 0;
    makeText(game, group, part("txt", id + "_title"), {0, -292}, 28).text = "str_extra_" + id;
    makeButton(game, group, part("obj", "button_" + does + id), {-260, 262, 220, 48}, words, std::move(press));
    makeButton(game, group, part("obj", "button_close" + id), {40, 262, 220, 48}, "str_common_back",
               [this] { CloseExtraScr(); });
  }

  void pageToKeep(const std::string& id) {
    page(id, "save", "str_extra_keep", [this, id] {
      game.ui.ask->Ask("keep_" + id, {{"yes", [this, id] { keep(id); }}, {"no"}});
    });
  }

  void UpdateExtraScr(const std::string& id) {
    open_ = part("obj", id);
    if (id == kWallpaper) turnOver(id, 0);
    if (id == kChapter) showChapter();
    game.platform.input.restHere();
    game.stage[open_].visible = game.stage[open_].input = true;
    game.stage[kButtons].input = false;
    game.anim->Light(open_, true, 1, kPageTime);
    game.anim->Light(kButtons, false, 1, kPageTime);
  }

  void CloseExtraScr() {
    const std::string page = std::exchange(open_, "");
    game.stage[page].input = false;
    game.stage[kButtons].input = true;
    game.anim->Light(kButtons, true, 1, kPageTime);
    game.anim->Light(page, false, 1, kPageTime, [this, page] { game.stage[page].visible = false; });
  }

  // One of twelve is seen at a time.
  void pictures(const std::string& id) {
    pageToKeep(id);
    const std::string group = part("obj", id);
    for (int i = 0; i < kPictures; ++i) {
      Object& picture = game.stage.create(Kind::Sprite, pictureOf(id, i), group);
      const bool drawn = id == kArt;
      if (drawn) picture.picture = std::string("things/") + kDrawings[std::size_t(i)];
      else picture.look = "slot", picture.label = " ";
      picture.width = drawn ? 480 : kPlace.x;
      picture.height = drawn ? 480 : kPlace.y;
      picture.y = -14;
      picture.opacity = i == 0;
      picture.flattened = true;
    }
    arrows(
        part("obj", id), {0, -14}, 368, [this, id](int by) { turnOver(id, by); }, group);
    makeText(game, group, part("txt", id + "_counter"), {350, -292}, 20).literal = true;
    if (id == kArt) turnOver(id, 0);
  }

  std::string pictureOf(const std::string& id, int number) const {
    return part("spr", id + "_" + std::to_string(number + 1));
  }

  void turnOver(const std::string& id, int by) {
    int& shown = shown_[id];
    const int next = turned(shown, by, kPictures);
    if (id == kWallpaper) hangUp(game.stage, places().at(std::size_t(next)), pictureOf(id, next));
    if (next != shown) {
      game.anim->Light(pictureOf(id, shown), false, 1, kPictureTime);
      game.anim->Light(pictureOf(id, next), true, 1, kPictureTime);
    }
    shown = next;
    game.stage[part("txt", id + "_counter")].text = std::to_string(shown + 1) + "/" + std::to_string(kPictures);
  }

  const std::vector<Photograph>& places() {
    if (places_.empty()) places_ = photographsOf(kPlaces, mainGame(), game.platform);
    return places_;
  }

  void keep(const std::string& id) {
    const auto shown = std::size_t(shown_[id]);
    const engine::Texts& texts = game.platform.texts;
    if (id == kArt)
      return keepFile(game, game.platform.folders.assets / "things" / (std::string(kDrawings[shown]) + ".svg"));
    if (id == kWallpaper)
      return keepPicture(game, texts.text("pop_" + GetObjectName(kPlaces[shown])),
                         [this, shown](Object& wall) { hangUp(game.stage, places()[shown], wall.name); });
    keepMusic(game, texts.text("str_extra_track_" + std::to_string(track_)), sound(track_));
  }

  void musicPage() {
    pageToKeep("music");
    const std::string group = part("obj", "music");
    for (int track = 1; track <= kTracks; ++track) {
      const std::string number = std::to_string(track);
      makeButton(game, group, part("obj", "button_music_track" + number), {-300, -236 + 88.0 * (track - 1), 600, 70},
                 "", [this, track] {
                   game.platform.input.restHere();  // a double click plays it, too
                   if (playing_ && track == track_) PauseExtraTrack();
                   else PlayExtraTrack(track, true);
                 });
    }
    showTracks();
  }

  static std::string sound(int track) {
    return "levels/menu/rm_extra/aud_soundtrack_" + std::to_string(track) + "_mus";
  }

  void PlayExtraTrack(int track, bool pressed) {
    if (!game.platform.sound.device) {
      if (pressed) game.ui.ask->Ask("noaudio", {{"ok"}});
      return;
    }
    PauseExtraTrack();
    game.sounds->SoundTheme();
    track_ = track;
    playing_ = true;
    game.platform.sound.play(sound(track), engine::SoundChannel::Soundtrack, true);
    showTracks();
  }

  void PauseExtraTrack() {
    if (std::exchange(playing_, false)) game.platform.sound.stop(sound(track_), kPageTime);
    showTracks();
  }

  void showTracks() {
    for (int track = 1; track <= kTracks; ++track) {
      Object& title = game.stage[part("txt", "button_music_track" + std::to_string(track))];
      const bool plays = playing_ && track == track_;
      title.text = plays ? "str_extra_track_playing" : "str_extra_track";
      title.parameters = {std::to_string(track), game.platform.texts.text("str_extra_track_" + std::to_string(track))};
      title.style.colour = plays ? kPlaying : kButtonText;
    }
  }

  void chapterPage() {
    page(kChapter, "play", "str_dialog_playchoice_play", [this] { PlayExtra("ext"); });
    Object& picture = sheet(part("spr", kChapter), "slot", around({0, -70}, kPlace), part("obj", kChapter));
    picture.flattened = true;
    makeText(game, part("obj", kChapter), part("txt", kChapter + "_about"), {0, 180}, legible(game, 22, 28), 700);
  }

  // Where the player is in it.
  void showChapter() {
    const ProgressStore& progress = game.player.record.progress["ext"];
    hangUp(game.stage, photographOf(spring(), game.platform, progress), part("spr", kChapter));
    const bool open = isOpen("ext");
    game.stage[part("txt", kChapter + "_about")].text =
        open ? "str_extra_playextra_about" : "str_dialog_common_unlockextra";
    game.stage[part("obj", "button_play" + kChapter)].opacity = open ? 1 : 0.4;
  }

  // The bonus chapter opens with the end of the main story, and the secret room with the end of the bonus chapter.
  bool isOpen(const std::string& type) const {
    return game.player.record.progress[type == "ext" ? "std" : "ext"].common.gamewin;
  }

  void PlayExtra(const std::string& type) {
    if (!isOpen(type)) return game.ui.ask->Ask(type == "ext" ? "unlockextra" : "unlockscr", {{"ok"}});
    const ProgressCommon& common = game.player.record.progress[type].common;
    if (common.gamewin && !common.gamestart) return askForNewGame(game, type);
    play(game, type);
  }

  const std::string kButtons = "obj_extra_buttons";
  std::string open_;                  // the page that lies over the buttons
  std::map<std::string, int> shown_;  // of each kind of pictures
  std::vector<Photograph> places_;
  int track_ = 1;
  bool playing_ = false;
};

}  // namespace

std::unique_ptr<Module> rm_extra(Game& game) { return std::make_unique<Extra>(game); }

}  // namespace game
