#include "game/tools/auto_run.h"

#include <algorithm>
#include <cctype>

#include "engine/developer.h"
#include "engine/keys.h"
#include "game/core/game.h"
#include "game/core/messages.h"
#include "game/core/names.h"
#include "game/core/navigation.h"
#include "game/core/rooms.h"
#include "game/core/zones.h"
#include "game/interface/dialogs/text_dialog.h"
#include "game/interface/windows/modal.h"
#include "game/rules/gates.h"
#include "game/rules/hints.h"
#include "game/services/locks.h"
#include "game/steps/steps.h"
#include "game/toolkit/has.h"
#include "game/tools/pictures.h"
#include "game/tools/progress_editor.h"
#include "game/tools/tools.h"

namespace game {

namespace {

const std::string kTimer = "tmr_tools_auto_run", kPicture = "tmr_tools_auto_run_picture";
const std::string kSkipVideo = "obj_int_dialog_video_skip";
const std::string kSecretPage = "obj_secretroomscr_button_secretgame", kPlay = "obj_secretroomscr_button_play";

struct Setting {
  const char* name;
  double usual;
};
constexpr std::array kSettings{
    // In the menu it presses this function key, in a level it begins at once; and the program ends when it stops.
    Setting{"start", 0},
    Setting{"speed", 5},  // of the whole game
    Setting{"step_wait", 1.4},
    Setting{"lock_wait_time", 0.4},         // seconds between two turns, and between two looks
    Setting{"game_lock_check_max", 30},     // turns for which the game may be busy with something
    Setting{"game_prg_repiats_count", 40},  // turns after which the story must have moved
    Setting{"clicks_before_stop", 10},      // presses on one thing, likewise
    Setting{"clicks_before_fake", 4},       // after so many it does what a press does, though nobody could press there
    Setting{"allow_skip", 0},               // a step that can't be done happens by itself, and the story goes on
    Setting{"hint_on_step", 1},             // asks for a hint at each new place, and compares
    Setting{"use_place_clicks", 1},         // on a place before the item is used there
    Setting{"all_objs_touch", 1},           // touches of each thing that belongs to no step
    Setting{"map_open", 0},                 // looks at the map for each step
    Setting{"force_quit", 0},               // so often it leaves for the menu right after it has begun a step
    Setting{"stop_on_mg", 0},               // hands puzzles over to the tester
    Setting{"auto_bonus", 0},               // goes on with the bonus chapter; 2: and then with the secret game
    Setting{"screenshot_steps_wait", 0},    // a picture after so many turns in the place of a step
    Setting{"hint_screenshot_time", -1},    // and so many seconds after each hint
};

std::string inCapitals(std::string text) {
  std::ranges::transform(text, text.begin(), [](unsigned char letter) { return std::toupper(letter); });
  return text;
}

}  // namespace

Names settings(const Names& steps) {
  Names names{"inventory_slots", "hint_time_casual", "hint_time_adv", "skip_time_casual", "skip_time_adv"};
  for (const Setting& setting : kSettings) names.push_back(std::string("bot.") + setting.name);
  for (const std::string& step : steps) names.push_back("bot.clicker." + step);
  return names;
}

AutoRun::AutoRun(Game& game, ProgressEditor& editor, const std::filesystem::path& pictures)
    : game_(game), editor_(editor), pictures_(pictures) {
  for (const std::string& timer : {kTimer, kPicture})
    game.stage.create(Kind::Timer, timer, Stage::kRoot).scenery = true;
  beginByItself();
}

// A level may end while it plays: the secret game does when it is won.
AutoRun::~AutoRun() {
  if (player_) listFaults();
}

// "bot.clicker.win_booth" leaves that step to whoever watches.
double AutoRun::number(const std::string& setting) const {
  const auto known = std::ranges::find(kSettings, setting, &Setting::name);
  return game_.platform.config.number("bot." + setting, known == kSettings.end() ? 0 : known->usual);
}

void AutoRun::beginByItself() {
  const Value& kept = game_.player.record.bot;
  const bool wasHere = number("force_quit") > 0 && kept.is_object() && kept.contains("level");
  if (!wasHere && number("start") <= 0) return;
  game_.motion.start(kTimer, 0.5, [this, wasHere] {
    if (!game_.level.type.empty()) return start();
    if (wasHere) return game_.platform.switchLevel({game_.player.record.bot.value("level", ""), ""});
    // A level that begins ends the menu, and this with it.
    game_.motion.start(kTimer, 0.5, [this] {
      stop("ERROR: no story begins with bot.start=" + std::to_string(static_cast<int>(number("start"))));
    });
    if (game_.ui.text->isOpen()) return;  // the story has just broken off, and would again
    game_.platform.input.focus("");
    game_.platform.input.key(engine::keys::kF1 - 1 + static_cast<int>(number("start")));
  });
}

void AutoRun::startOrStop() { player_ ? stop("it was told to") : start(); }

void AutoRun::start() {
  if (player_ || game_.level.type.empty()) return;
  if (editor_.story().empty()) {
    if (number("auto_bonus") > 1 && !game_.player.record.progress["sgm"].common.gamewin) return openSecretGame();
    game_.ui.text->Show("No story is told here.");
    return stop("no story is told here");
  }
  player_.emplace(game_, [this](const std::string&) { return choose(); });
  player_->asksForHints = number("hint_on_step") > 0;
  player_->mostPresses = static_cast<int>(number("clicks_before_stop"));
  player_->mostTurns = static_cast<int>(number("game_prg_repiats_count"));
  player_->pressesBeforeFake = static_cast<int>(number("clicks_before_fake"));
  player_->detour = [this](const std::string& step) { return detour(step); };
  pace_ = game_.bus.answer(engine::message::kPace, [this](const Value&) { return number("speed"); });
  hints_ = game_.bus.on(message::kHint, [this](const Value&) {
    if (number("hint_screenshot_time") >= 0)
      game_.motion.start(kPicture, number("hint_screenshot_time"), [this] { takePicture(); });
  });
  said_ = game_.platform.log.lines().size();
  waited_ = 0;
  next_.clear();
  touched_.clear();
  game_.platform.log.line("The game plays itself from " + game_.rooms->GetCurrentRoom());
  go();
}

void AutoRun::stop(const std::string& why, bool testerGoesOn) {
  game_.platform.log.line("The game plays itself no more: " + why);
  listFaults();
  takePicture();
  game_.motion.stop(kTimer);
  player_.reset();
  pace_ = hints_ = {};
  engine::Hand(game_.platform).letGo();
  game_.player.record.bot = {};
  if (number("start") > 0 && !testerGoesOn) game_.platform.quit();
}

void AutoRun::listFaults() {
  engine::Log& log = game_.platform.log;
  Names faults;
  for (std::size_t i = said_; i < log.lines().size(); ++i) {
    const std::string &line = log.lines()[i], loud = inCapitals(line);
    const bool fault = loud.find("ERROR") != std::string::npos || loud.find("WARNING") != std::string::npos;
    if (fault && !has(faults, line)) faults.push_back(line);
  }
  log.line("Faults on the way: " + std::to_string(faults.size()));
  for (const std::string& fault : faults) log.line("  " + fault);
}

void AutoRun::again(double seconds) {
  game_.motion.start(kTimer, seconds, [this] { go(); });
}

void AutoRun::go() {
  if (game_.rooms->GetCurrentRoom() == "rm_credits") return over();
  if (!gameStandsStill()) {
    const double often = number("lock_wait_time"), most = number("step_wait") * number("game_lock_check_max");
    if ((waited_ += often) < most) return again(often);
    const std::string moving = game_.motion.moving();
    return stop("ERROR: after " + next_ + " in " + game_.navigation->GetCurrentPlace() + " the game stays " +
                (moving.empty() ? "locked" : "busy with " + moving));
  }
  waited_ = 0;
  if (game_.platform.input.dragged().empty()) at_.clear();
  if (!player_->turn()) return player_->problem().empty() ? over() : giveUp(player_->problem());
  if (std::exchange(handsOver_, false)) {
    game_.ui.text->Show("This puzzle is yours.");
    return stop(next_ + " is left to the tester", game_.player.background);
  }
  if (!at_.empty() && game_.platform.input.dragged().empty()) {
    if (const int often = static_cast<int>(number("screenshot_steps_wait")); often > 0 && ++steps_ % often == 0)
      takePicture();
    if (leaveForMenu()) return;
  }
  again(number("step_wait"));
}

bool AutoRun::gameStandsStill() {
  if (game_.motion.still() && !game_.locks->any()) return true;
  engine::Hand hand(game_.platform);
  if (hand.reach(kSkipVideo)) hand.click(kSkipVideo);
  return false;
}

void AutoRun::giveUp(const std::string& why) {
  if (number("allow_skip") <= 0) return stop("ERROR: " + why);
  game_.platform.log.line("ERROR: " + why + ". It happens by itself now.");
  editor_.execute({next_});
  again(number("step_wait"));
}

void AutoRun::over() {
  const bool main = game_.level.type == "std", bonus = game_.level.type == "ext";
  const int next = main && number("auto_bonus") > 0    ? engine::keys::kF4
                   : bonus && number("auto_bonus") > 1 ? engine::keys::kF5
                                                       : 0;
  if (!next || !game_.platform.config.collectorsEdition) return stop("the story is over");
  game_.platform.log.line("The story is over, and another one begins");
  if (next == engine::keys::kF5) game_.player.ProgressReset("sgm");  // that key only leads to its door
  game_.platform.input.key(next);
}

// The secret room tells no story, but leads to the last one.
void AutoRun::openSecretGame() {
  const double wait = number("step_wait");
  if ((waited_ += wait) > wait * number("game_lock_check_max")) return stop("ERROR: the secret game doesn't begin");
  if (Modal* const result = game_.ui.dialogs->top()) result->Close();  // of an earlier hunt
  engine::Hand hand(game_.platform);
  if (!hand.click(kSecretPage).empty()) hand.click(kPlay);
  game_.motion.start(kTimer, wait, [this] { openSecretGame(); });
}

// In the middle of whatever has just begun, as a test that nothing of it gets lost.
bool AutoRun::leaveForMenu() {
  Value& kept = game_.player.record.bot;
  const int before = kept.is_object() && kept.value("prg", "") == at_ ? kept.value("count", 0) : 0;
  if (before >= number("force_quit")) return false;
  kept = {{"prg", at_}, {"count", before + 1}, {"level", game_.level.name}};
  game_.bus.send(engine::message::kToMainMenu);
  return true;
}

std::string AutoRun::choose() {
  const std::string step = player_->nextOfStory();
  if (step.empty() || std::exchange(next_, step) == step) return step;
  player_->looksAtMap = static_cast<int>(number("map_open"));
  game_.platform.log.line("Next: " + step);
  return step;
}

std::optional<std::string> AutoRun::detour(const std::string& step) {
  if (number("clicker." + step) > 0) {
    game_.platform.log.once("bot.clicker." + step + " is set, so somebody else does that step");
    return "";
  }
  handsOver_ =
      number("stop_on_mg") > 0 && step.starts_with("win_") && !isHiddenObjectScene(game_.rooms->GetCurrentRoom());
  if (handsOver_) return "";
  if (const std::string thing = untouched(game_.navigation->GetCurrentPlace()); !thing.empty()) return thing;
  const Steps::Row* row = game_.steps->find(step);
  const bool uses = row && row->step.kind == Step::Kind::Use;
  if (uses && touched_[step]++ < number("use_place_clicks")) return row->step.thing;
  at_ = step;
  return {};
}

// Something there that can be pressed and is neither a way nor part of the story.
std::string AutoRun::untouched(const std::string& place) {
  for (const std::string& name : game_.stage.children(place)) {
    const Object& thing = game_.stage[name];
    if (!thing.input || !gateTarget(name).empty() || name == game_.zones->GetSubRoomExitButton()) continue;
    const bool told = std::ranges::any_of(game_.hints->hint, [&](const auto& step) {
      return step.second.get_obj == name || step.second.use_place == name;
    });
    const bool reachable = thing.onPress && !told && engine::Hand(game_.platform).reach(name);
    if (reachable && touched_[name]++ < number("all_objs_touch")) return name;
    if (const std::string below = untouched(name); !below.empty()) return below;
  }
  return "";
}

std::string AutoRun::takePicture() const {
  const std::string step = player_ ? next_ : editor_.next();
  return savePicture(game_, newPicture(pictures_, step.empty() ? game_.rooms->GetCurrentRoom() : step));
}

}  // namespace game
