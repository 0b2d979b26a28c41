#include <unistd.h>

#include <algorithm>
#include <cstdlib>
#include <fstream>
#include <iostream>
#include <map>
#include <sstream>
#include <string>
#include <vector>

#include "engine/folder_lock.h"
#include "game/core/application.h"
#include "game/core/spelling.h"
#if DEVELOPER
#include "game/tools/tools.h"
#include "game/tools/wrong_names.h"
#endif
#include "story/main_game.h"
#include "story/menu/menu.h"
#include "story/secret/secret.h"
#include "story/spring/spring.h"
#include "window/looks.h"
#include "window/script.h"
#include "window/window.h"

namespace {

constexpr const char* kHelp = R"(usage: play [options]
  --saves DIR     where saved games are kept; without it, a script and --at keep nothing, and touch no saved game
  --script FILE   play what the file says, without a window ("-" reads the standard input)
  --size WxH      of the window, or of a script's pictures
  --narrow        on a 4:3 field instead of a wide one
  --at STEP       begins at that step of the story, such as use_wrench, with all before it done
  --menu          a script begins in the menu, as the game does, and not in the town
  --assets DIR    where texts, scenes, pictures and sounds are
  --help          this text
)"
#if DEVELOPER
                              R"(
for developers
  --alone           the game plays itself from its beginning, without a window and as fast as the machine can, and says
                    what went wrong; without --saves nothing is kept. In a window the key B starts and stops that
  --as SYSTEM       the game as it is on a "pc", a "mac", on "ios" or "android"
  --set NAME=VALUE  a setting, such as bot.speed=1; those of the game that plays itself are listed in
                    src/game/tools/auto_run.cpp
)"
#endif
    ;

// Where this user keeps such things, as the system says, or where it usually is.
std::filesystem::path ownFolder(const char* told, const char* usual) {
  const char* const where = std::getenv(told);
  const char* const home = std::getenv("HOME");
  const std::filesystem::path folder = where && *where ? where : std::filesystem::path(home ? home : ".") / usual;
  return folder / "hidden-object-adventure";
}

bool isThere(const std::filesystem::path& assets) {
  std::error_code ignored;
  return std::filesystem::exists(assets / "strings.txt", ignored);
}

// Here, beside the program, or among its sources.
std::filesystem::path usualAssets() {
  std::error_code ignored;
  const auto program = std::filesystem::read_symlink("/proc/self/exe", ignored).parent_path();
  for (const std::filesystem::path& home : {std::filesystem::path(), program})
    if (isThere(home / "assets")) return home / "assets";
  return SOURCES "/assets";
}

struct Options {
  engine::Folders folders{usualAssets(), ownFolder("XDG_DATA_HOME", ".local/share")};
  bool keeps = false;                                         // a folder was asked for
  std::filesystem::path reviews = folders.saves / "reviews";  // by developers
  engine::Config config = window::machine();
  std::string script, at;
  bool alone = false;
  int width = 0, height = 0;
  bool narrow = false;
  bool menu = false;
};

// A script that begins in the middle of the game is played by somebody, and nobody asks before a new game takes
// the place of one that is lost.
void choosePlayer(engine::Engine& engine, game::Player& player) {
  const auto known = engine.profiles.current();
  if (!known) engine.profiles.add("Player");
  player.ProfileSet(known.value_or("Player"), !known);
  if (const std::string news = engine.profiles.problem(); !news.empty()) engine.log.line(news);
}

const std::map<std::string, game::LevelDriver> kLevels{{"menu", game::StartMenu},
                                                       {"level", game::StartMainGame},
                                                       {"levelext", game::StartSpring},
                                                       {"levelscr", game::StartSecretRoom},
                                                       {"levelsgm", game::StartSecretGame}};

// All that can be played in this edition.
std::map<std::string, game::LevelDriver> levels() {
  if (STANDARD) return {{"menu", game::StartMenu}, {"level", game::StartMainGame}};
  return kLevels;
}

std::vector<game::Level> stories() {
  std::vector<game::Level> all{game::mainGame()};
  if (!STANDARD) all.push_back(game::spring());
  return all;
}

// A step tells which level it belongs to. Nothing, when no story has it.
std::string levelOf(const std::string& step) {
  for (const game::Level& level : stories())
    if (std::ranges::count(level.progress_names, step) > 0) return level.name;
  return "";
}

game::Names steps() {
  game::Names all;
  for (const game::Level& level : stories()) std::ranges::copy(level.progress_names, std::back_inserter(all));
  return all;
}

int sayThatThereIsNo(const std::string& what, const std::string& name, const game::Names& known) {
  std::cerr << "there is no " << what << " " << name << game::meant(name, known) << '\n';
  return 1;
}

// "bot.speed=1.5", or "true" for one.
bool set(std::map<std::string, double>& settings, const std::string& word) {
  const std::size_t is = word.find('=');
  if (is == std::string::npos) return false;
  const std::string value = word.substr(is + 1);
  std::istringstream text(value == "true" ? "1" : value == "false" ? "0" : value);
  return (text >> settings[word.substr(0, is)]) && text.eof();
}

int sayThatThereAreNone(const Options& options) {
  const std::string said = "The game's texts and pictures are missing: they are not in " +
                           options.folders.assets.string() + ". With --assets DIR they can be anywhere.";
  std::cerr << said << '\n';
  if (options.script.empty() && !options.alone) window::tell("The game can't start", said);
  return 1;
}

int sayThatItIsOpen(const Options& options) {
  engine::Log log;
  engine::Texts texts;
  texts.load(options.folders.assets / "strings.txt", log);
  const std::string said = texts.text("str_open_already");
  std::cerr << said << " (" << options.folders.saves.string() << "; --saves DIR plays elsewhere)\n";
  if (options.script.empty()) window::tell(texts.text("window_title"), said);
  return 1;
}

int play(const Options& options) {
  if (!isThere(options.folders.assets)) return sayThatThereAreNone(options);
  const engine::FolderLock lock(options.folders.saves);
  if (lock.isOpenElsewhere()) return sayThatItIsOpen(options);
  engine::Engine engine(options.folders, options.config);
  engine.log.echo = true;
  engine.loadSettings();
  if (options.narrow) engine.display.wideScreen = false;
  const bool menu = options.menu || (options.script.empty() && options.at.empty());
  game::Application application(engine, levels(), menu ? "menu" : "level");
#if DEVELOPER
  for (const std::string& wrong : game::wrongNames(options.folders.assets, kLevels, window::looks()))
    engine.log.once(wrong);
  game::addDeveloperTools(application, options.reviews);
#endif
  if (!menu) choosePlayer(engine, application.player);
  const engine::Start from{levelOf(options.at), options.at};

  if (options.script.empty() && !options.alone) {
    window::Window window(engine, options.width, options.height, ownFolder("XDG_CACHE_HOME", ".cache"));
    if (!window.problem().empty()) {
      std::cerr << "The game can't start: " << window.problem() << '\n';
      return 1;
    }
    application.player.background = true;
    engine.start(from);
    window.run();
    engine.bus.send(engine::message::kClosing);
    return 0;
  }

  window::Script script(engine, options.width, options.height);
  engine.start(from);
  if (options.alone) {
    while (!engine.quitting()) engine.tick(1.0 / 60);
    engine.bus.send(engine::message::kClosing);
    const auto isFault = [](const std::string& line) { return line.find("ERROR") != std::string::npos; };
    return std::ranges::any_of(engine.log.lines(), isFault);
  }
  std::ifstream file(options.script);
  const bool typed = options.script == "-";
  if (!typed && !file) {
    std::cerr << "there is no script " << options.script << '\n';
    return 1;
  }
  const std::string problem = script.run(typed ? std::cin : file, options.script);
  engine.bus.send(engine::message::kClosing);
  if (!problem.empty()) std::cerr << problem << '\n';
  return problem.empty() ? 0 : 1;
}

}  // namespace

int main(int count, char** arguments) {
  const std::vector<std::string> words(arguments + 1, arguments + count);
  Options options;
  options.config.cheatBuild = DEVELOPER;
  options.config.collectorsEdition = !STANDARD;
  for (std::size_t i = 0; i < words.size(); ++i) {
    const std::string& word = words[i];
    const bool more = i + 1 < words.size();
    if (word == "--narrow") options.narrow = true;
    else if (word == "--menu") options.menu = true;
    else if (word == "--assets" && more) options.folders.assets = words[++i];
    else if (word == "--saves" && more) {
      options.folders.saves = words[++i];
      options.keeps = true;
      options.reviews = options.folders.saves / "reviews";
    } else if (word == "--script" && more) options.script = words[++i];
    else if (word == "--at" && more) options.at = words[++i];
    else if (DEVELOPER && word == "--alone") options.alone = true, options.config.numbers.emplace("bot.start", 1);
    else if (DEVELOPER && word == "--as" && more) options.config.platform = words[++i];
    else if (DEVELOPER && word == "--set" && more && set(options.config.numbers, words[i + 1])) ++i;
    else if (word == "--size" && more &&
             std::sscanf(words[i + 1].c_str(), "%dx%d", &options.width, &options.height) == 2)
      ++i;
    else {
      std::cout << kHelp << window::kScriptWords;
      return word == "--help" ? 0 : 2;
    }
  }
#if DEVELOPER
  const game::Names settings = game::settings(steps());
  for (const auto& [name, value] : options.config.numbers)
    if (std::ranges::count(settings, name) == 0) return sayThatThereIsNo("setting", name, settings);
#endif
  if (!options.at.empty() && levelOf(options.at).empty()) return sayThatThereIsNo("step", options.at, steps());
  const bool playsItself = options.config.number("bot.start", 0) > 0;
  const bool isTrial = playsItself || !options.script.empty() || !options.at.empty();
  if (options.keeps || !isTrial) return play(options);
  options.folders.saves = std::filesystem::temp_directory_path() / ("game-" + std::to_string(getpid()));
  std::filesystem::remove_all(options.folders.saves);  // of a run that was stopped, and had the same number
  const int result = play(options);
  std::filesystem::remove_all(options.folders.saves);
  return result;
}
