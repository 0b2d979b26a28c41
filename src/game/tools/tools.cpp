#include "game/tools/tools.h"

#include <algorithm>
#include <set>

#include "engine/keys.h"
#include "game/core/application.h"
#include "game/core/messages.h"
#include "game/core/names.h"
#include "game/core/navigation.h"
#include "game/core/rooms.h"
#include "game/core/spelling.h"
#include "game/hints/search.h"
#include "game/interface/dialogs/text_dialog.h"
#include "game/interface/notices/caption_bar.h"
#include "game/interface/notices/free_space.h"
#include "game/interface/panels/item_viewer.h"
#include "game/interface/windows/message_box.h"
#include "game/interface/windows/strategy_guide.h"
#include "game/rules/progress.h"
#include "game/steps/steps.h"
#include "game/toolkit/has.h"
#include "game/tools/aids.h"
#include "game/tools/auto_run.h"
#include "game/tools/console.h"
#include "game/tools/grids.h"
#include "game/tools/panel.h"
#include "game/tools/pictures.h"
#include "game/tools/placer.h"
#include "game/tools/progress_editor.h"
#include "game/tools/read_outs.h"
#include "game/tools/review.h"
#include "game/tools/solutions.h"
#include "game/tools/story_list.h"

namespace game {

namespace {

using Line = DeveloperPanel::Line;
namespace keys = engine::keys;

const std::string kTimer = "tmr_tools", kGone = "tmr_tools_gone", kLately = "tmr_tools_lately";
const std::string kMoved = "tmr_tools_moved";
const std::string kOn = "txt_tools_on", kOpener = "obj_tools_open";
constexpr double kOften = 0.1, kMove = 0.8;                                       // seconds
const std::set<int> kLarger{'=', '+', keys::kPlus}, kSmaller{'-', keys::kMinus};  // also on the number pad

// Keys that begin a chapter, lead into the middle of one, or back to where the player is in it.
struct Jump {
  int key;
  const char* text;
  const char* level;
  const char* step = "";
  bool anew = false;
};
constexpr std::array kJumps{Jump{keys::kF1, "F1  Begin the main game anew", "level", "", true},
                            Jump{keys::kF1 + 1, "F2  The docks", "level", "opn_docks"},
                            Jump{keys::kF1 + 2, "F3  The silver lake", "level", "dlg_silverlake_mermaid1"},
                            Jump{keys::kF1 + 3, "F4  Begin the bonus chapter anew", "levelext", "", true},
                            Jump{keys::kF1 + 4, "F5  The secret room", "levelscr"},
                            Jump{keys::kF1 + 5, "F6  The jellyfish store", "levelext", "opn_voodoostoreext"},
                            Jump{keys::kF1 + 6, "F7  By the prison", "levelext", "use_horsefigureext"},
                            Jump{keys::kF1 + 7, "F8  On the lighthouse", "levelext", "use_trinketbootext2"},
                            Jump{keys::kEnd, "End  The main game as it stands", "level"},
                            Jump{keys::kHome, "Home  The bonus chapter as it stands", "levelext"}};

class Tools {
 public:
  Tools(Game& game, Names& done, const std::filesystem::path& reviews);

 private:
  std::vector<Command> all();
  std::vector<Line> story();
  void press(int key);
  void run(const Command& command);
  void tell(const std::string& what);
  void follow();

  void jump(const Jump& to);
  void go(const std::string& place);
  void review();
  void takePicture();
  void wish();
  void open(const std::string& dialog, const std::string& tab = "");
  void closeAll();
  void toggle(const std::string& grid);
  void tellWhatIsOn();
  void makeRoom();

  Game& game_;
  Names& done_;
  Aids aids_;
  ProgressEditor editor_;
  ReadOuts readOuts_;
  Placer placer_;
  Review review_;
  Console console_;
  AutoRun autoRun_;
  Solutions solutions_;
  std::vector<Command> commands_;
  DeveloperPanel* panel_;
  bool onlyOpen_ = true;
  bool quiet_ = false;
  bool granted_ = false;  // what is wished for next can be done
  std::string lately_;    // what was asked for just now
  std::string wished_;    // the step that the last caption missed something for
  engine::Subscription keys_, reset_;
};

Tools::Tools(Game& game, Names& done, const std::filesystem::path& reviews)
    : game_(game),
      done_(done),
      aids_(game),
      editor_(game, done, aids_),
      readOuts_(game),
      placer_(game),
      review_(game, reviews),
      console_(game),
      autoRun_(game, editor_, reviews),
      solutions_(game),
      commands_(all()) {
  const auto offer = [this](const std::string& operation, const std::string& kind, auto all, auto act) {
    console_.offer(operation, [=](const std::string& name) -> std::string {
      const Names known = all();
      if (!has(known, name)) return "There is no " + kind + " " + name + meant(name, known);
      act(name);
      return "";
    });
  };
  const auto steps = [this] { return game_.level.progress_names; };
  const auto places = [this] { return placesOf(game_); };
  const auto items = [this] { return editor_.items(); };
  offer("story.perform", "step", steps, [this](const std::string& step) { game_.steps->perform(step); });
  offer("story.execute", "step", steps, [this](const std::string& step) { editor_.execute({step}); });
  offer("story.standAfter", "step", steps, [this](const std::string& step) { editor_.standAfter(step); });
  offer("story.standBefore", "step", steps, [this](const std::string& step) { editor_.standBefore(step); });
  offer("place.go", "place", places, [this](const std::string& place) { go(place); });
  offer("bar.bring", "item", items, [this](const std::string& item) { editor_.bring(item); });

  const auto commands = [this] {
    std::vector<Line> lines;
    for (const Command& command : commands_)
      if (command.inMenu || !game_.level.type.empty())
        lines.push_back({command.text, [this, &command] {
                           panel_->Close();
                           // When it isn't in the picture any more.
                           game_.motion.start(kGone, 0.7, [this, &command] { run(command); });
                         }});
    return lines;
  };
  const auto operations = [this] {
    std::vector<Line> lines;
    Names known = console_.known();
    for (const std::string& step : editor_.here()) known.push_back("story.perform(" + step + ")");
    for (const std::string& name : known)
      lines.push_back({name, [this, name] { panel_->write(name.substr(0, name.size() - 1)); }});
    return lines;
  };
  const auto marks = [this] {
    std::vector<Line> lines;
    for (const Review::Note& note : review_.saved())
      lines.push_back({note.picture.stem().string() + ": " + note.text, [this, note] {
                         go(note.place);
                         game_.ui.ask->Ask(note.text + "\n" + shortName(note.picture), {{"ok"}});
                       }});
    return lines;
  };
  std::vector<DeveloperPanel::Tab> tabs;
  if (!game.level.type.empty())
    tabs = {{"Story", [this] { return story(); },
             editor_.story().empty() ? "No story is told here: what is won begins anew."
                                     : "The story goes on, or back, until the step that you click is done."},
            {"Marks", marks, "Every note leads to its place and to its picture."}};
  tabs.push_back({"Tools", commands, "Most have a key, for when this panel is closed."});
  tabs.push_back({"Console", operations, "module.operation(value) or thing.field = value, and Enter"});
  auto panel = std::make_unique<DeveloperPanel>(game, std::move(tabs),
                                                [this](const std::string& typed) { return console_.run(typed); });
  panel_ = panel.get();
  game.ui.dialogs->Add(std::move(panel));
  game.ui.dialogs->Add(placesGrid(game, [this](const std::string& place) { go(place); }));
  game.ui.dialogs->Add(itemsGrid(game, editor_));

  if (game.platform.config.onDevice())  // there are no keys
    makeButton(game, std::string(Stage::kRoot), kOpener, {452, 4, 120, 40}, "Tools", [this] { open("tools"); });
  keys_ = game.bus.on(engine::message::kKey, [this](const Value& key) { press(key.value("code", 0)); });
  reset_ = game.bus.on(message::kReset, [this](const Value&) { solutions_.beginAnew(); });
  for (const std::string& timer : {kTimer, kLately})
    game.stage.create(Kind::Timer, timer, Stage::kRoot).scenery = true;  // nobody waits for them
  for (const std::string& timer : {kGone, kMoved}) game.stage.create(Kind::Timer, timer, Stage::kRoot);
  Object& on = makeText(game, std::string(Stage::kRoot), kOn, {}, 16);
  on.literal = true;
  on.depth = 9000;
  on.style.colour = {1, 1, 0.85};
  on.style.outline = 2;
  follow();
}

std::vector<Command> Tools::all() {
  std::vector<Command> commands{
      {'Q', "Q  Do the next step", [this] { editor_.executeNext(); }},
      {keys::kPageDown, "PageDown  Do the next step", [this] { editor_.executeNext(); }},
      {keys::kPageUp, "PageUp  Take the last step back", [this] { editor_.takeBackLast(); }},
      {keys::kDelete, "Delete  Go on until here",
       [this] {
         if (std::exchange(granted_, false)) editor_.takeBackThisPlace();
         else editor_.bringToThisPlace();
       }},
      {0, "J, Delete  Back until here", [this] { editor_.takeBackThisPlace(); }},
      {0, "Show or hide what is done", [this] { onlyOpen_ = !onlyOpen_, open("tools", "Story"); }},
      {'M', "M  Go somewhere", [this] { toggle("places"); }},
      {'I', "I  Take an item", [this] { toggle("items"); }},
      {'B', "B  The game plays itself",
       [this] {
         if (!autoRun_.isOn()) {  // all that is open would lie over it, and it needs the bar
           closeAll();
           aids_.showInterface(true);
         }
         autoRun_.startOrStop();
       }},
      {keys::kF12, "F12  Mark a fault", [this] { review(); }, true},
      {'T', "T  What is in use now", [this] { readOuts_.toggle(); }, true},
      {'J', "J  What I click next is ready", [this] { granted_ = !granted_; }},
      {0, "Z  Move what is pointed at", [] {}},  // the pointer isn't there yet
      {keys::kBackquote, "`  Save a picture", [this] { takePicture(); }, true}};
  for (const Command& aid : aids_.all()) commands.push_back(aid);
  for (const Jump& to : kJumps)
    if (game_.platform.hasLevel && game_.platform.hasLevel(to.level))
      commands.push_back({to.key, to.text, [this, to] { jump(to); }, true});
  return commands;
}

void Tools::press(int key) {
  if (key == keys::kPause) key = keys::kF12;
  if (key == keys::kF1 + keys::kAlt) {
    if (game_.ui.dialogs->top() == panel_) panel_->Close();
    else if (!review_.isOn()) open("tools");
    return;
  }
  if (review_.isOn() && kLarger.contains(key)) return review_.scale(0.1);
  if (review_.isOn() && kSmaller.contains(key)) return review_.scale(-0.1);
  if (review_.isOn() && key == keys::kF12) return review();
  // Somebody types, or is about to.
  if (review_.isOn() || game_.platform.input.focused() || game_.ui.dialogs->top() == panel_) return;
  if (placer_.press(key)) return;
  const auto command = std::find_if(commands_.begin(), commands_.end(), [&](const Command& c) { return c.key == key; });
  if (key && command != commands_.end() && (command->inMenu || !game_.level.type.empty())) run(*command);
}

void Tools::run(const Command& command) {
  tell(command.text);
  command.act();
}

// For a moment it is said what was done, since many a tool changes nothing that could be seen.
void Tools::tell(const std::string& what) {
  lately_ = what;
  game_.motion.start(kLately, 2, [this] { lately_.clear(); });
}

void Tools::follow() {
  panel_->follow();
  review_.follow();
  aids_.follow();
  wish();
  tellWhatIsOn();
  makeRoom();
  const bool lacks = !wished_.empty() && !editor_.isDone(wished_);
  if (readOuts_.isOn()) readOuts_.follow(editor_.next(), done_, lacks ? "Something is missing for " + wished_ : "");
  game_.motion.start(kTimer, kOften, [this] { follow(); });
}

std::vector<Line> Tools::story() {
  std::vector<Line> lines;
  const std::string next = editor_.next();
  for (const std::string& step : editor_.story()) {
    const bool done = editor_.isDone(step);
    if (done && onlyOpen_) continue;
    Line line = lineOf(game_, step);
    line.state = done ? Line::Done : step == next ? Line::Next : Line::Open;
    line.inOrder = !granted_;
    line.press = [this, step] {
      if (std::exchange(granted_, false)) editor_.execute({step});
      else editor_.standAfter(step);
      panel_->Open("Story");
    };
    lines.push_back(std::move(line));
  }
  return lines;
}

void Tools::go(const std::string& place) {
  const std::string room = isZone(place) ? game_.hintSearch->roomOf(place) : place;
  if (!isItem(place) && !has(game_.level.room_names, room)) return;
  panel_->Close();
  aids_.skipTale();  // or it would be told on in the other place
  game_.ui.viewer->Hide();
  if (isItem(place)) return game_.motion.start(kGone, 0.7, [this, place] { game_.ui.viewer->Show(place); });
  if (game_.navigation->IsInSubRoom()) game_.navigation->CloseSubRoom();
  if (room != game_.rooms->GetCurrentRoom()) game_.navigation->GotoRoom(room);
  else if (isZone(place)) game_.navigation->GotoSubRoom(place, Point{512, 384});
}

void Tools::toggle(const std::string& grid) {
  Modal* const top = game_.ui.dialogs->top();
  if (top && top->name == grid) top->Close();
  else open(grid);
}

// Time stands still under the options, and whatever comes of the tools would have to wait for them.
void Tools::open(const std::string& dialog, const std::string& tab) {
  closeAll();
  game_.ui.dialogs->Show(dialog, tab);
}

void Tools::closeAll() {
  // The question for the first player's name stays.
  for (Modal *last = nullptr, *top; (top = game_.ui.dialogs->top()) && top != last; last = top) top->Close();
  game_.ui.text->Hide();
  game_.ui.strategyGuide->Hide();
}

// What the heroine thinks would lie over the tools, and so would the read-outs.
void Tools::makeRoom() {
  const Modal* const top = game_.ui.dialogs->top();
  const bool covered = top && has(Names{"tools", "places", "items"}, top->name);
  readOuts_.show(!covered);
  game_.stage[kOpener].visible = !covered && !review_.isOn();
  // Beside the read-outs or a new task, and not over a sheet.
  Object& on = game_.stage[kOn];
  const engine::Display& display = game_.platform.display;
  const std::optional<Rect> task = areaOnField(game_, "spr_int_dialog_task");
  const double left = task ? task->left + task->width : display.left() + readOuts_.width(),
               right = display.left() + display.width();
  on.visible = !covered && !review_.isOn();
  on.x = (left + right) / 2;
  on.style.widest = right - left;
  on.y = (game_.platform.config.onDevice() ? 46 : 2) + game_.stage.size(on).y / 2;
  if (std::exchange(quiet_, covered) != covered) game_.ui.caption->Wait("tools", covered);
}

void Tools::tellWhatIsOn() {
  Names on = aids_.on();
  if (!lately_.empty()) on.insert(on.begin(), lately_);
  if (granted_) on.push_back("what you click next is ready");
  if (autoRun_.isOn()) on.push_back("the game plays itself");
  if (const std::string moved = placer_.told(); !moved.empty()) on.push_back(moved);
  std::string& told = game_.stage[kOn].text;
  told.clear();
  for (const std::string& each : on) told += (told.empty() ? "" : " · ") + each;
}

void Tools::jump(const Jump& to) {
  engine::ProfileStore& profiles = game_.platform.profiles;
  if (!profiles.current()) {
    profiles.add("Cheater");
    game_.player.ProfileSet("Cheater", true);
  }
  const auto type = std::find_if(kProgressTypes.begin(), kProgressTypes.end(),
                                 [&](const ProgressType& known) { return std::string(known.level) == to.level; });
  // Before the menu has read what is saved, the level would read it over what is new.
  if (to.anew && game_.player.Load()) game_.player.ProgressReset(type->name);
  game_.platform.switchLevel({to.level, to.step});
}

void Tools::review() {
  if (!review_.isOn()) return review_.start([this] { review(); });
  game_.ui.ask->Ask(review_.save(editor_.next()), {{"ok"}});
}

// Of a puzzle whose solution is known here, each picture shows it one move further.
void Tools::takePicture() {
  game_.motion.start(kMoved, solutions_.playNext() ? kMove : 0, [this] {
    game_.stage[kOn].visible = false;
    tell(autoRun_.takePicture());
  });
}

// The heroine says what is missing for a step. Whoever has asked for it can do it at once.
void Tools::wish() {
  const Object& caption = game_.stage["txt_int_blackbartext"];
  const std::string start = "bbt_need_";
  if (!caption.text.starts_with(start) || !game_.stage.inPicture(caption)) return;
  const std::string step = "use_" + caption.text.substr(start.size());
  if (!game_.progress->find(step)) return;
  wished_ = step;
  if (std::exchange(granted_, false)) editor_.prepare(step);
}

}  // namespace

void addDeveloperTools(Application& application, const std::filesystem::path& reviews) {
  application.companion = [reviews, done = std::make_shared<Names>()](Game& game) {
    return std::make_shared<Tools>(game, *done, reviews);
  };
}

}  // namespace game
