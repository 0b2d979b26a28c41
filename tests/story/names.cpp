// A wrong name in a row is told, by name; and so are words that a player would read and nobody has written.
#include <algorithm>

#include "game/core/module.h"
#include "game/core/names.h"
#include "game/rules/gates.h"
#include "game/rules/hints.h"
#include "game/steps/steps.h"
#include "playing/playing.h"
#include "story/main_game.h"

namespace game {
namespace {

class Reader {
 public:
  explicit Reader(Game& game) : game_(game) {}

  Names complaints;

  void read() {
    for (const auto& [event, row] : game_.steps->rows()) {
      const auto& [place, step] = row;
      const Names& story = game_.level.progress_names;
      if (std::find(story.begin(), story.end(), event) == story.end()) complain(event, "is missing in the story's list");
      for (const Effects* effects : {&step.begins, &step.ends, &step.enables})
        for (const Effect& effect : *effects)
          if (effect.verb == Effect::Verb::Enable && !canBeClicked(effect.object))
            complain(event, "frees " + effect.object + ", which nobody can click");
      if (step.talked)
        for (std::size_t line = 1; line <= step.talked->lines.size(); ++line)
          wants("str_" + GetObjectName(event) + "_" + std::to_string(line), event);
      if (step.note) wants("str_" + step.note->opened, event);
      const Object& thing = game_.stage[step.place];
      if (thing.look == "place" && thing.label.empty() && !step.byItself) complain(event, "has no name for players");
    }
    for (const std::string& room : game_.level.room_names) ways(room);
    for (std::size_t task = 1; task <= game_.level.level_tasks.size(); ++task)
      wants("str_dialog_task_leveltask_" + std::to_string(task), "the objective");
    texts(std::string(Stage::kRoot));
  }

 private:
  void complain(const std::string& who, const std::string& what) { complaints.push_back(who + " " + what); }

  void wants(const std::string& text, const std::string& who) {
    if (!game_.platform.texts.has(text)) complain(who, "has no text " + text);
  }

  bool canBeClicked(const std::string& name) const {
    const Object& object = game_.stage[name];
    const Names below = game_.stage.children(name);
    return object.onPress || object.draggable || !below.empty();  // a puzzle binds its pieces when it is played
  }

  void ways(const std::string& room) {
    if (!isRoom(room)) return;
    for (const std::string& gate : game_.stage.children(room)) {
      const std::string target = gateTarget(gate);
      if (target.empty() || isZone(target)) continue;
      const Names ways = game_.stage.children(target);
      const auto back = [&](const std::string& way) { return gateTarget(way) == room; };
      if (!game_.modules->Find(target)) complain(gate, "leads nowhere");
      else if (std::none_of(ways.begin(), ways.end(), back)) complain(gate, "has no way back");
    }
  }

  void texts(const std::string& parent) {
    for (const std::string& name : game_.stage.children(parent)) {
      const Object& object = game_.stage[name];
      if (object.kind == Kind::Text && !object.literal && object.text.size() > 2) wants(object.text, name);
      texts(name);
    }
  }

  Game& game_;
};

TEST(Names, AreRightInEveryRowOfTheMainGame) {
  SaveFolder saves;
  Playing play(StartMainGame, saves.path);
  Reader reader(play.game());
  reader.read();
  for (const std::string& line : play.engine.log.lines())
    if (line.starts_with("ERROR")) reader.complaints.push_back(line);
  EXPECT_EQ(reader.complaints, Names());
}

}  // namespace
}  // namespace game
