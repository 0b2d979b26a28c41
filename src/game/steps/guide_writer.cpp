#include "game/steps/guide_writer.h"

#include <algorithm>
#include <cctype>
#include <set>

#include "game/core/events.h"
#include "game/core/game.h"
#include "game/core/level_load.h"
#include "game/core/module.h"
#include "game/core/names.h"
#include "game/interface/panels/item_viewer.h"
#include "game/rules/progress.h"
#include "game/steps/hidden_object_scene.h"
#include "game/steps/objects/make_object.h"
#include "game/steps/puzzle.h"
#include "game/steps/puzzle_host.h"
#include "game/steps/room.h"
#include "game/steps/steps.h"
#include "game/toolkit/photograph.h"

namespace game {

namespace {

constexpr std::size_t kRows = 19, kLetters = 36;  // of a page beside its pictures
constexpr std::size_t kPictures = 6;

// What belongs to it is seen beside it.
struct Line {
  std::string words;
  std::vector<GuidePicture> pictures = {};
  std::size_t rows() const { return words.empty() ? 0 : words.size() / kLetters + 1; }
};

class Author {
 public:
  explicit Author(Game& game) : game_(game) {
    for (const auto& [event, row] : game.steps->rows()) follows_.insert(row.step.next);
  }

  void tell(const std::string& event) {
    const std::string name = GetObjectName(event), room = "rm_" + name;
    if (event.starts_with("opn_") && game_.modules->Find(room)) {
      line("guide_on", spoken(name));
      finish();
      guide_.push_back({called(name)});
      told_.emplace_back();
      place_.clear();
      catchUp(room_ = room);
      show(room);
    } else if (const Steps::Row* row = game_.steps->find(event)) {
      tell(row->place, row->step);
    } else if (const std::string scene = "ho_" + name; event.starts_with("win_") && game_.modules->Find(scene)) {
      line(game_.platform.texts.has("guide_" + event) ? "guide_" + event : "guide_hunt", spoken(name));
      showHunt(scene);
    }
    happen(event);
  }

  std::vector<GuideChapter> guide() {
    finish();
    return std::move(guide_);
  }

 private:
  std::string text(const std::string& id, const std::string& first, const std::string& second = "") const {
    return game_.platform.texts.text({id, {first, second}});
  }

  bool named(const std::string& name) const { return game_.platform.texts.has("pop_" + name); }
  std::string called(const std::string& name) const { return game_.platform.texts.text("pop_" + name); }

  // As a sentence speaks of it: "the oil lamp" for Oil lamp, but Rivod's letter, and half a note.
  std::string spoken(const std::string& name) const {
    const std::string words = called(name);
    std::string within = words;
    within.front() = static_cast<char>(std::tolower(static_cast<unsigned char>(within.front())));
    for (const std::string& own : StringDivide(game_.platform.texts.text("guide_own_names"), '/'))
      for (const std::string& spelt : {words, within})
        if (spelt.starts_with(own)) return spelt;
    return within.starts_with(text("guide_thing", "")) ? within : text("guide_thing", within);
  }

  // What the story has done to a place shows once somebody comes there.
  void catchUp(const std::string& place) { game_.events->CallRoomEventHandlers(place); }

  void happen(const std::string& event) {
    ProgressEntry& entry = game_.progress->store().events[event];
    entry.done = entry.start = 1;
    game_.events->AddSubscribersToQueue(event);
    catchUp(room_);
  }

  void tell(const StepPlace& where, const Step& step) {
    const bool byItself = step.given || step.byItself || follows_.contains(step.event);
    if (byItself || (step.filmed && !step.talked)) return;
    go(where);
    const std::string& event = step.event;
    if (step.kind == Step::Kind::Win) return solve(where, event);
    if (game_.platform.texts.has("guide_" + event)) return line("guide_" + event);
    if (step.talked) {
      const std::string who = lastWord(event);
      return line("guide_talk", spoken(named(event) ? event : who.substr(0, who.find_first_of("0123456789"))));
    }
    const std::string item = "inv_" + step.item;
    switch (step.kind) {
      case Step::Kind::Get: line("guide_get", spoken(item)); return showItem(item);
      case Step::Kind::Use: {
        const std::string whole = named(item + "_all") ? item + "_all" : item;
        return line(named(event) ? "guide_use" : "guide_use_here", spoken(whole), spoken(event));
      }
      default: return line(named(event) ? "guide_click" : "guide_click_here", spoken(event));
    }
  }

  // Says where to go when the next step lies somewhere else.
  void go(const StepPlace& where) {
    const std::string place = where.zz.value_or("");
    if (isRoom(where.room) && where.room != room_) {
      line("guide_room", spoken(GetObjectName(where.room)));
      catchUp(room_ = where.room);
      show(room_);
      place_.clear();
    }
    if (place == place_) return;
    place_ = place;
    if (place.empty()) return;
    const bool item = isItem(place);
    const std::string name = item ? "inv_" + lastWord(place) : GetObjectName(place);
    line(item ? "guide_item" : "guide_zone", spoken(name));
    if (isMiniGame(place)) catchUp(place);
    else show(place);
  }

  // The rules, or what there is to be done; and how it looks in the end.
  void solve(const StepPlace& where, const std::string& event) {
    const std::string name = GetObjectName(event), place = where.zz.value_or(where.room), rules = "ifo_" + name;
    const engine::Texts& texts = game_.platform.texts;
    const bool more = texts.has("guide_" + event);
    if (!more || texts.has(rules)) line("guide_win", texts.has(rules) ? texts.text(rules) : "");
    if (more) line("guide_" + event);
    const std::string called = this->called(isItem(place) ? "inv_" + lastWord(place) : GetObjectName(place));
    int hidden = 0;
    for (std::string thing; game_.stage.exists(thing = "spr_" + lastWord(place) + "_" + nthThing(hidden)); ++hidden)
      ring(thing);
    if (hidden > 0) return show(place, text("guide_found", called));
    Puzzle* const puzzle = puzzleIn(game_, place);
    if (!puzzle) return;
    game_.progress->store().events[event].done = 1;
    puzzle->play();
    show(place, text("guide_solved", called));
  }

  void line(const std::string& id, const std::string& first = "", const std::string& second = "") {
    if (!guide_.empty()) told_.push_back({text(id, first, second)});
  }

  void show(GuidePicture picture) {
    if (!told_.empty()) told_.back().pictures.push_back(std::move(picture));
  }

  // The chapter is put on as many pages as it needs, and all of them are about as full.
  void finish() {
    std::size_t rows = 0, filled = 0;
    for (const Line& line : told_) rows += line.rows();
    const std::size_t pages = rows / kRows + 1;
    for (Line& line : std::exchange(told_, {})) {
      std::vector<GuidePage>& book = guide_.back().pages;
      if (book.size() <= filled * pages / std::max(rows, std::size_t{1})) book.emplace_back();
      filled += line.rows();
      if (!line.words.empty()) book.back().lines.push_back(std::move(line.words));
      for (GuidePicture& picture : line.pictures) hang(std::move(picture), book.back().pictures);
    }
  }

  // Places come first: an item makes way for them.
  static void hang(GuidePicture picture, std::vector<GuidePicture>& pictures) {
    const auto isItem = [](const GuidePicture& other) { return !other.photograph; };
    if (std::ranges::any_of(pictures, [&](const GuidePicture& other) { return other.label == picture.label; })) return;
    if (pictures.size() == kPictures && picture.photograph)
      if (const auto last = std::find_if(pictures.rbegin(), pictures.rend(), isItem); last != pictures.rend())
        pictures.erase(std::next(last).base());
    if (pictures.size() < kPictures) pictures.push_back(std::move(picture));
  }

  void showItem(const std::string& item) { show({.drawing = drawingOf(game_, item), .label = called(item)}); }

  // Animals and fires are videos, which would only begin when a player comes in.
  void showMoving(const std::string& place) {
    const auto* const room = dynamic_cast<const Room*>(game_.modules->Find(room_));
    if (!room) return;
    for (const BackgroundVideo& video : room->rows.videos)
      if (video.place == place)
        game_.stage[video.clips.front()].visible = game_.progress->isBetween(video.from, video.until);
  }

  void show(const std::string& place, const std::string& label = "") {
    showMoving(place);
    const Object& object = game_.stage[place];
    Rect area{0, 0, 1024, 768};
    if (isZone(place)) area = around({}, {object.width, object.height});
    if (isItem(place)) area = ItemViewer::kScene;
    const std::string name = isItem(place) ? "inv_" + lastWord(place) : GetObjectName(place);
    show({.photograph = std::make_shared<Photograph>(takePhotograph(game_.stage, place, area)),
          .label = label.empty() ? called(name) : label});
  }

  // With a ring around all that has to be found.
  void showHunt(const std::string& scene) {
    catchUp(scene);
    if (const auto* const module = dynamic_cast<const HiddenObjectScene*>(game_.modules->Find(scene)))
      for (const HiddenThing& thing : module->rows.things)
        for (const std::string& object : objectsOf(module->rows, thing)) ring(object);
    show(scene);
  }

  void ring(const std::string& thing) {
    const Object& found = game_.stage[thing];
    if (!found.parent) return;
    Object& ring = game_.stage.create(Kind::Text, thing + "_ring", found.parent->name);
    ring.text = "◯";
    ring.literal = true;
    ring.x = found.x;
    ring.y = found.y;
    ring.depth = 1000;
    ring.style.size = 64;
    ring.style.colour = {1, 0.85, 0.3};
    ring.style.outline = 3;
  }

  Game& game_;
  std::set<std::string> follows_;  // what another step leads to
  std::vector<GuideChapter> guide_;
  std::vector<Line> told_;    // of the chapter
  std::string room_, place_;  // where the reader is by now
};

}  // namespace

std::vector<GuideChapter> writeGuide(Game& game) {
  makeModules(game);
  Author author(game);
  for (const std::string& event : game.level.progress_names) game.progress->store().events[event] = {};
  for (const std::string& event : game.level.progress_names) author.tell(event);
  return author.guide();
}

}  // namespace game
