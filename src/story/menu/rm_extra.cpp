// The bonus hub: drawings and music, what has been collected, and the ways into the other stories.
#include <cstdlib>
#include <filesystem>

#include "game/core/game.h"
#include "game/core/navigation.h"
#include "game/interface/windows/message_box.h"
#include "game/services/sounds.h"
#include "game/toolkit/anim.h"
#include "story/menu/dialog_playchoice.h"
#include "story/menu/dialogs.h"
#include "story/menu/screen.h"
#include "story/menu/screens.h"

namespace game {

namespace {

constexpr int kPictures = 12, kTracks = 5;
constexpr std::array<const char*, kPictures> kDrawings{"dragon",    "castle",  "lighthouse", "statue", "mill",   "tower",
                                                       "fountain", "portrait", "wagon",      "sphere", "spider", "safe"};
constexpr engine::Colour kPlaying{0.988, 0.718, 0.306};
constexpr double kPageTime = 0.5, kPictureTime = 0.3;

// Never over something that is there already.
std::string copyToDocuments(const std::filesystem::path& file) {
  const char* const home = std::getenv("HOME");
  const std::filesystem::path folder = std::filesystem::path(home ? home : ".") / "Documents";
  std::error_code error;
  std::filesystem::create_directories(folder, error);
  std::filesystem::path copy = folder / file.filename();
  for (int number = 2; !std::filesystem::copy_file(file, copy, error) && error == std::errc::file_exists; ++number)
    copy = folder / (file.stem().string() + " " + std::to_string(number) + file.extension().string());
  return error ? "" : (folder.filename() / copy.filename()).string();
}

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
    const std::vector<Row> rows{{"playextra", "fountain", [this] { PlayExtra("ext"); }},
                                {"secretroom", "door", [this] { PlayExtra("scr"); }},
                                {"screensaver", "piece", visit("rm_screensaver")},
                                {"card", "card", visit("rm_cards")},
                                {"achievments", "medallion", visit("rm_achievements")},
                                {"art", "brush", [this] { UpdateExtraScr("art"); }},
                                {"music", "bell", [this] { UpdateExtraScr("music"); }}};
    game.stage.create(Kind::Group, kButtons, name);
    for (std::size_t i = 0; i < rows.size(); ++i) {
      // Four above three.
      const double x = i < 4 ? 152 + 240 * double(i) : 272 + 240 * double(i - 4), y = i < 4 ? 250 : 500;
      const std::string control = part("obj", std::string("button_") + rows[i].id);
      makeButton(game, kButtons, control, {x - 105, y - 105, 210, 210}, std::string("str_extra_") + rows[i].id,
                 rows[i].press);
      Object& text = game.stage[part("txt", std::string("button_") + rows[i].id)];
      text.y = 74;
      text.style.size = 19;
      Object& drawing = game.stage.create(Kind::Sprite, part("spr", std::string("drawing_") + rows[i].id), control);
      drawing.picture = std::string("things/") + rows[i].drawing;
      drawing.width = drawing.height = 140;
      drawing.y = -20;
    }
    exitButton();
    for (const std::string& behind : {part("txt", "heading"), part("obj", "button_main_menu")})
      game.stage.attach(behind, kButtons);  // a page covers them only in part
    page("art");
    artPage();
    page("music");
    musicPage();
  }

  void PreOpen() override { game.sounds->SoundEnv("reserved/aud_bonus_content_env"); }
  void Open() override { PlayExtraTrack(track_, false); }
  void PreClose() override { PauseExtraTrack(); }
  void Close() override { game.sounds->SoundEnv(); }

  void Back() override { open_.empty() ? leave() : CloseExtraScr(); }

 private:
  void page(const std::string& id) {
    const std::string group = part("obj", id);
    Object& sheet = game.stage.create(Kind::Sprite, group, name);
    sheet.look = "panel";
    sheet.label = " ";
    sheet.x = 512;
    sheet.y = 384;
    sheet.width = 860;
    sheet.height = 660;
    sheet.depth = 10;
    sheet.visible = sheet.input = false;
    sheet.opacity = 0;
    makeText(game, group, part("txt", id + "_title"), {0, -292}, 28).text = "str_extra_" + id;
    makeButton(game, group, part("obj", "button_close" + id), {id == "art" ? 40.0 : -110.0, 262, 220, 48},
               "str_common_back", [this] { CloseExtraScr(); });
  }

  void UpdateExtraScr(const std::string& id) {
    open_ = part("obj", id);
    game.stage[name].input = false;
    game.stage[open_].visible = true;
    game.anim->Light(open_, true, 1, kPageTime, [this] { game.stage[open_].input = game.stage[name].input = true; });
    game.stage[kButtons].input = false;
    game.anim->Light(kButtons, false, 1, kPageTime);
  }

  void CloseExtraScr() {
    const std::string page = std::exchange(open_, "");
    game.stage[page].input = false;
    game.anim->Light(kButtons, true, 1, kPageTime);
    game.anim->Light(page, false, 1, kPageTime, [this, page] {
      game.stage[page].visible = false;
      game.stage[kButtons].input = true;
    });
  }

  void artPage() {
    const std::string group = part("obj", "art");
    for (int i = 0; i < kPictures; ++i) {
      Object& picture = game.stage.create(Kind::Sprite, art(i), group);
      picture.picture = std::string("things/") + kDrawings[std::size_t(i)];
      picture.width = picture.height = 480;
      picture.y = -14;
      picture.opacity = i == 0;
    }
    for (const int by : {-1, 1})
      makeButton(game, group, part("obj", by < 0 ? "art_left" : "art_right"), {by * 350.0 - 36, -50, 72, 72},
                 by < 0 ? "str_int_strategy_guide_prev" : "str_int_strategy_guide_next", [this, by] { ArtNext(by); });
    makeText(game, group, "txt_extra_art_counter", {350, -292}, 20).literal = true;
    ArtNext(0);
    makeButton(game, group, part("obj", "button_saveart"), {-260, 262, 220, 48}, "str_extra_saveart", [this] {
      game.ui.ask->Ask("save_conceptart", {{"yes", [this] { Saveart(); }}, {"no"}});
    });
  }

  static std::string art(int number) { return "spr_extra_art_" + std::to_string(number + 1); }

  void ArtNext(int by) {
    const int next = turned(art_, by, kPictures);
    if (next != art_) {
      game.anim->Light(art(art_), false, 1, kPictureTime);
      game.anim->Light(art(next), true, 1, kPictureTime);
    }
    art_ = next;
    game.stage["txt_extra_art_counter"].text = std::to_string(art_ + 1) + "/" + std::to_string(kPictures);
  }

  // With its wallpaper, as soon as somebody has painted one.
  void Saveart() {
    const std::filesystem::path& assets = game.platform.folders.assets;
    const std::string drawing = kDrawings[std::size_t(art_)], number = std::to_string(art_ + 1);
    const auto wallpaper = assets / "levels/menu/rm_extra/content" / ("wallpaper_" + number + ".jpg");
    std::string saved = copyToDocuments(assets / "things" / (drawing + ".svg"));
    if (!saved.empty() && std::filesystem::exists(wallpaper)) saved += '\n' + copyToDocuments(wallpaper);
    game.ui.ask->Ask(saved.empty() ? "notsaved" : "saved", {{"ok"}}, saved);
  }

  void musicPage() {
    const std::string group = part("obj", "music");
    for (int track = 1; track <= kTracks; ++track) {
      const std::string number = std::to_string(track);
      makeButton(game, group, part("obj", "button_music_track" + number), {-300, -230 + 88.0 * (track - 1), 600, 70}, "",
                 [this, track] { track == track_ && playing_ ? PauseExtraTrack() : PlayExtraTrack(track, true); });
    }
    showTracks();
  }

  static std::string sound(int track) { return "levels/menu/rm_extra/aud_soundtrack_" + std::to_string(track) + "_mus"; }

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

  // The bonus chapter opens with the end of the main story, and the secret room with the end of the bonus chapter.
  void PlayExtra(const std::string& type) {
    auto& progress = game.player.record.progress;
    const bool chapter = type == "ext";
    if (!progress[chapter ? "std" : "ext"].common.gamewin)
      return game.ui.ask->Ask(chapter ? "unlockextra" : "unlockscr", {{"ok"}});
    const ProgressCommon& common = progress[type].common;
    if (common.gamewin && !common.gamestart) return askForNewGame(game, type);
    play(game, type);
  }

  const std::string kButtons = "obj_extra_buttons";
  std::string open_;  // the page that lies over the buttons
  int art_ = 0, track_ = 1;
  bool playing_ = false;
};

}  // namespace

std::unique_ptr<Module> rm_extra(Game& game) { return std::make_unique<Extra>(game); }

}  // namespace game
