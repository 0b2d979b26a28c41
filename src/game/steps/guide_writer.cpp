#include "game/steps/guide_writer.h"

#include "game/core/game.h"
#include "game/core/module.h"
#include "game/core/names.h"
#include "game/steps/objects/make_object.h"
#include "game/steps/steps.h"

namespace game {

namespace {

constexpr std::size_t kLines = 9, kPictures = 6;

class Author {
 public:
  explicit Author(const Game& game) : game_(game) {}

  void tell(const std::string& event) {
    const std::string name = GetObjectName(event), room = "rm_" + name;
    if (event.starts_with("opn_") && game_.modules->Find(room)) {
      guide_.push_back({called(name)});
      lines_ = kLines;
      room_ = room;
      place_.clear();
      return;
    }
    const auto& rows = game_.steps->rows();
    const auto row = rows.find(event);
    if (row != rows.end()) return tell(row->second.first, row->second.second);
    if (event.starts_with("win_") && game_.modules->Find("ho_" + name)) line("guide_hunt", called(name));
  }

  std::vector<GuideChapter> guide() { return std::move(guide_); }

 private:
  std::string text(const std::string& id, const std::string& first, const std::string& second = "") const {
    engine::Properties line;
    line.text = id;
    line.parameters = {first, second};
    return game_.platform.texts.shown(line);
  }

  bool named(const std::string& name) const { return game_.platform.texts.has("pop_" + name); }
  std::string called(const std::string& name) const { return game_.platform.texts.text("pop_" + name); }

  void tell(const StepPlace& where, const Step& step) {
    if (step.given || step.byItself || (step.filmed && !step.talked)) return;  // it happens by itself
    go(where);
    const std::string& event = step.event;
    if (game_.platform.texts.has("guide_" + event)) return line("guide_" + event);
    if (step.talked) {
      const std::string who = lastWord(event);
      return line("guide_talk", called(who.substr(0, who.find_first_of("0123456789"))));
    }
    const std::string item = "inv_" + step.item;
    switch (step.kind) {
      case Step::Kind::Get: line("guide_get", called(item)); return show(item);
      case Step::Kind::Use: {
        const std::string whole = named(item + "_all") ? item + "_all" : item;
        return line(named(event) ? "guide_use" : "guide_use_here", called(whole), called(event));
      }
      case Step::Kind::Click: return line(named(event) ? "guide_click" : "guide_click_here", called(event));
      case Step::Kind::Win: return line("guide_win");
    }
  }

  // Says where to go when the next step lies somewhere else.
  void go(const StepPlace& where) {
    const std::string place = where.zz.value_or("");
    if (isRoom(where.room) && where.room != room_) {
      line("guide_room", called(GetObjectName(where.room)));
      room_ = where.room;
      place_.clear();
    }
    if (place == place_) return;
    place_ = place;
    if (place.empty()) return;
    const bool item = isItem(place);
    const std::string name = item ? "inv_" + lastWord(place) : GetObjectName(place);
    line(item ? "guide_item" : "guide_zone", called(name));
  }

  void line(const std::string& id, const std::string& first = "", const std::string& second = "") {
    if (guide_.empty()) return;
    if (lines_ == kLines) {
      guide_.back().pages.emplace_back();
      lines_ = 0;
    }
    ++lines_;
    guide_.back().pages.back().lines.push_back(text(id, first, second));
  }

  void show(const std::string& item) {
    std::vector<GuidePicture>& pictures = guide_.back().pages.back().pictures;
    if (pictures.size() < kPictures) pictures.push_back({"", drawingOf(game_, item), called(item)});
  }

  const Game& game_;
  std::vector<GuideChapter> guide_;
  std::size_t lines_ = kLines;  // on the last page
  std::string room_, place_;    // where the reader is by now
};

}  // namespace

std::vector<GuideChapter> writeGuide(const Game& game) {
  Author author(game);
  for (const std::string& event : game.level.progress_names) author.tell(event);
  return author.guide();
}

}  // namespace game
