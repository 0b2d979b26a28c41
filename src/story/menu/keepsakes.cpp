#include "story/menu/keepsakes.h"

#include <cstdlib>

#include "engine/keepsakes.h"
#include "game/core/game.h"
#include "game/interface/windows/message_box.h"

namespace game {

namespace {

constexpr double kHangs = 1.5;  // until all of it has been painted
constexpr int kPlays = 90;      // seconds of music

std::filesystem::path freeFile(const std::string& name, const std::string& ending) {
  const char* const home = std::getenv("HOME");
  const std::filesystem::path folder = std::filesystem::path(home ? home : ".") / "Documents";
  std::error_code error;
  std::filesystem::create_directories(folder, error);
  std::filesystem::path file = folder / (name + ending);
  for (int number = 2; std::filesystem::exists(file, error); ++number)
    file = folder / (name + " " + std::to_string(number) + ending);
  return file;
}

void tell(Game& game, bool kept, const std::filesystem::path& file) {
  game.ui.ask->Ask(kept ? "saved" : "notsaved", {{"ok"}}, file.string());
}

}  // namespace

void keepFile(Game& game, const std::filesystem::path& file) {
  const std::filesystem::path copy = freeFile(file.stem().string(), file.extension().string());
  std::error_code error;
  tell(game, std::filesystem::copy_file(file, copy, error), copy);
}

void keepMusic(Game& game, const std::string& title, const std::string& sound) {
  const std::filesystem::path file = freeFile(title, ".wav");
  const Value wanted{{"path", sound}, {"seconds", kPlays}, {"file", file.string()}};
  tell(game, game.bus.ask(engine::message::kRecording, wanted) == true, file);
}

void keepPicture(Game& game, const std::string& title, const std::function<void(Object& wall)>& paint) {
  const std::string wall = "spr_keepsake";
  Object& made = game.stage.create(Kind::Sprite, wall, Stage::kRoot);
  made.label = " ";
  made.fill(kWholeField);
  made.depth = 9000;
  made.input = true;
  paint(made);
  game.motion.animate(wall, Channel::Opacity, {{0, Even, 1}, {kHangs, Even, 1}}, [&game, title, wall] {
    const std::filesystem::path file = freeFile(title, ".png");
    const bool kept = game.bus.ask(engine::message::kPicture, {{"file", file.string()}}) == true;
    game.stage.remove(wall);
    tell(game, kept, file);
  });
}

}  // namespace game
