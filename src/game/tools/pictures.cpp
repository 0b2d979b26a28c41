#include "game/tools/pictures.h"

#include "engine/keepsakes.h"
#include "game/core/game.h"

namespace game {

std::filesystem::path newPicture(const std::filesystem::path& folder, const std::string& name) {
  std::error_code problem;
  std::filesystem::create_directories(folder, problem);
  const std::string start = name.empty() ? "" : name + "_";
  for (int number = 1;; ++number) {
    const std::filesystem::path file = folder / (start + std::to_string(number) + ".png");
    std::filesystem::path notes = file;
    notes.replace_extension(".json");  // may have outlived their picture
    if (!std::filesystem::exists(file, problem) && !std::filesystem::exists(notes, problem)) return file;
  }
}

std::string savePicture(Game& game, const std::filesystem::path& file) {
  if (game.bus.ask(engine::message::kPicture, {{"file", file.string()}}) != true)
    return "The picture can't be saved in " + file.parent_path().string();
  game.platform.log.line("Saved as " + file.string());
  return "Saved as " + shortName(file);
}

std::string shortName(const std::filesystem::path& picture) {
  return (picture.parent_path().filename() / picture.filename()).string();
}

}  // namespace game
