#include "game/tools/wrong_names.h"

#include <unistd.h>

#include <algorithm>
#include <set>

#include "engine/pictures.h"
#include "game/core/module.h"
#include "game/core/names.h"
#include "game/core/spelling.h"
#include "game/puzzles/zone_hunt.h"
#include "game/rules/gates.h"
#include "game/rules/hints.h"
#include "game/steps/item_scenes.h"
#include "game/steps/room.h"
#include "game/steps/steps.h"
#include "game/toolkit/has.h"

namespace game {

namespace {

std::string moduleOf(const StepPlace& place) {
  if (place.room == kItemScenes) return "items";
  return isMiniGame(place.zz.value_or("")) ? *place.zz : place.room;
}

// Reads one level, as it is before the first step.
class Reader {
 public:
  Reader(Game& game, const engine::Pictures& pictures, const Names& looks, Names& told)
      : game_(game), pictures_(pictures), looks_(looks), told_(told), listed_(game.level.progress_names) {
    for (const auto& [event, row] : game.steps->rows()) rows_.push_back(event);
    for (const Object* object : game.stage.all()) objects_.push_back(object->name);
  }

  // What the heroine has to say here, if there is a text for it.
  void sentences(Names& known) const {
    for (const auto& [event, record] : game_.hints->hint) {
      const std::string name = GetObjectName(event);
      known.push_back("bbt_first_" + name);
      if (record.type == "use" || record.type == "click") known.push_back("bbt_early_" + name);  // what can be tried
    }
    for (const std::string& object : objects_) known.push_back("bbt_look_" + GetObjectName(object));
  }

  void read() {
    for (const auto& [event, row] : game_.steps->rows()) {
      step(row.place, row.step);
      hollow(row.place, row.step);
    }
    for (const auto& [room, consequence] : game_.steps->consequences()) {
      const Row row{room, "what comes of " + consequence.events.front()};
      waits(row, consequence.events);
      effects(row, consequence.effects);
    }
    for (const std::string& name : game_.level.room_names) {
      const Module* module = game_.modules->Find(name);
      if (const auto* room = dynamic_cast<const Room*>(module)) this->room(name, room->rows);
      if (const auto* scene = dynamic_cast<const HiddenObjectScene*>(module)) {
        this->scene(name, scene->rows);
        // Those with something of their own may know more that has to be done.
        if (typeid(*scene) == typeid(HiddenObjectScene)) finds({name, name}, scene->rows.things, scene->rows.reveals);
      }
      if (const auto small = game_.level.smallVideos.find(GetObjectName(name)); small != game_.level.smallVideos.end())
        for (const std::string& video : small->second) speaksOf({"world", name}, video);
    }
    if (const auto* items = dynamic_cast<const ItemScenes*>(game_.modules->Find(game_.level.inventory())))
      for (const ItemSceneRows& scene : items->scenes) nearMisses("items", scene.nearMisses);
    for (const Object* object : game_.stage.all()) this->object(*object);
    listedTwice();
  }

 private:
  struct Row {
    std::string module, name;
  };

  void complain(const std::string& file, const std::string& what) { told_.push_back(file + ": " + what); }
  void complain(const Row& row, const std::string& what) { complain(row.module + ".cpp", row.name + " " + what); }

  void wantsText(const Row& row, const std::string& text) {
    if (!game_.platform.texts.has(text))
      complain("strings.txt", row.name + " in " + row.module + " needs a text " + text);
  }

  void isListed(const Row& row) {
    if (!has(listed_, row.name)) complain(row, "is missing in the list of its chapter" + meant(row.name, listed_));
  }

  void waits(const Row& row, const Names& events) {
    for (const std::string& event : events)
      if (!has(listed_, event))
        complain(row, "waits for " + event + ", but no list has that step" + meant(event, listed_));
  }

  void speaksOfStep(const Row& row, const std::string& event) {
    if (!event.empty() && !has(rows_, event))
      complain(row, "speaks of " + event + ", but no row is that step" + meant(event, rows_));
  }

  // What has no drawing and no name can't be seen: then it is only there because the row speaks of it.
  void speaksOf(const Row& row, const std::string& name, const std::string& sequence = "") {
    if (name.empty()) return;
    if (!sequence.empty()) played_[name].push_back(sequence);
    const Object* object = game_.stage.find(name);
    const bool sketched = object && (object->look == "decor" || object->look == "scenery");
    if (object && (!sketched || !object->label.empty() || !object->picture.empty() || hasDrawing(*object))) return;
    const std::string unknown = gateTarget(name).empty()
                                    ? "neither drawings.txt nor pop_" + name + " in strings.txt says what that is"
                                    : "no room has that exit";
    complain(row, "speaks of " + name + ", but " + unknown + meant(name, objects_));
  }

  void step(const StepPlace& at, const Step& step) {
    const Row row{moduleOf(at), step.event};
    const std::string name = GetObjectName(step.event);
    isListed(row);
    for (const char* moment : {"_inv", "_beg", "_end"})  // moments of a step have names as well
      if (const std::string other = row.name + moment; has(rows_, other))
        complain(row, "would set off " + other + ", which needs another name");
    for (const std::string& other : {step.first, step.next}) speaksOfStep(row, other);
    waits(row, step.together);
    for (const Step::Play& part : step.played) {
      waits(row, part.others);
      speaksOf(row, part.object, part.sequence);
      for (const std::string& cover : part.covers) speaksOf(row, cover);
    }
    for (const Step::Idle& idle : step.idles)
      for (const std::string& sequence : {idle.sequence, idle.after}) speaksOf(row, idle.object, sequence);
    for (const Effects* effects : {&step.shown, &step.begins, &step.ends, &step.enables}) this->effects(row, *effects);
    if (step.filmed) film(row, step.filmed->video);
    if (step.talked && step.talked->figure == "anm_" + name)
      complain(row, "has a figure " + step.talked->figure + ", which is the name of its portrait");
    if (step.talked)
      for (std::size_t line = 1; line <= step.talked->lines.size(); ++line)
        wantsText(row, "str_" + name + "_" + std::to_string(line));
    if (step.note) wantsText(row, "str_" + step.note->opened);
    // One that has a hint of its own can do without rules.
    if (step.kind == Step::Kind::Win && !step.hint) wantsText(row, "ifo_" + name);
    if (step.kind == Step::Kind::Use && !isMiniGame(row.module)) item(row, name, "inv_" + step.item);
    const Object& thing = game_.stage[step.thing];
    if (thing.look == "place" && thing.label.empty() && !step.byItself) wantsText(row, "pop_" + step.event);
  }

  void item(const Row& row, const std::string& use, const std::string& item) {
    wantsText(row, "bbt_need_" + use);
    if (!game_.stage.exists(item)) complain(row, "needs " + item + ", but nobody gets that" + meant(item, objects_));
    const auto taken = std::ranges::find(listed_, "get_" + GetObjectName(item));
    if (taken != listed_.end() && taken > std::ranges::find(listed_, row.name))
      complain(row, "comes before " + *taken + " in the list of its chapter");
  }

  void film(const Row& row, const std::string& video) {
    if (game_.stage.children(video).empty())
      complain(row, "shows " + video + ", which has neither a file in assets/films nor a text str_" + video +
                        meant("str_" + video, game_.platform.texts.ids()));
  }

  void effects(const Row& row, const Effects& effects) {
    for (const Effect& effect : effects) {
      waits(row, effect.when);
      if (effect.verb == Effect::Verb::Free) speaksOfStep(row, effect.object);
      else if (effect.verb != Effect::Verb::Attach) speaksOf(row, effect.object, effect.other);
      else
        for (const std::string& object : {effect.object, effect.other}) speaksOf(row, object);
    }
  }

  void room(const std::string& name, const RoomRows& rows) {
    isListed({name, "opn_" + rows.name});
    const std::vector<MapRoom>& map = game_.level.map.rooms;
    if (!map.empty() && std::ranges::count(map, rows.name, &MapRoom::name) == 0)
      complain("world.cpp", "the map has no row for " + name);
    for (const Arrival& arrival : rows.arrivals) {
      isListed({name, arrival.step});
      waits({name, arrival.step}, arrival.after);
    }
    for (const std::string& exit : rows.exits) way(name, exit);
    for (const Thought& thought : rows.thoughts) {
      speaksOf({name, "a thought"}, thought.about);
      wantsText({name, thought.about}, "bbt_" + thought.caption);
    }
    nearMisses(name, rows.nearMisses);
    for (const ZoneRows& zone : rows.zones) {
      speaksOfStep({name, "zz_" + zone.name}, zone.arrival);
      if (const auto* hunt = dynamic_cast<const ZoneHunt*>(zone.puzzle.what.get()))
        finds({name, "zz_" + zone.name}, hunt->rows.things, hunt->rows.reveals);
    }
  }

  void nearMisses(const std::string& module, const std::vector<NearMiss>& tries) {
    for (const NearMiss& miss : tries)
      for (const std::string& item : miss.items) {
        const Row row{module, "inv_" + item};
        for (const std::string& object : {row.name, miss.place}) speaksOf(row, object);
        wantsText(row, "bbt_" + miss.captionFor(item));
      }
  }

  void way(const std::string& room, const std::string& exit) {
    const std::string target = gateTarget(exit);
    const Names ways = game_.stage.children(target);
    if (!game_.modules->Find(target)) complain({room, exit}, "leads nowhere" + meant(target, game_.level.room_names));
    else if (std::ranges::none_of(ways, [&](const std::string& way) { return gateTarget(way) == room; }))
      complain({target, target}, "has no way back to " + room);
  }

  void scene(const std::string& name, const HiddenObjectRows& rows) {
    for (const char* event : {"opn_", "win_"}) isListed({name, event + rows.name});
    if (game_.stage.exists("rm_" + rows.room)) speaksOf({name, name}, "gho_" + rows.room + "_" + rows.name);
    // Some have an area of their own in the panel, which shows what to look for.
    if (rows.pictures || game_.stage.exists("obj_" + rows.name + "_taskpanel")) return;
    for (const HiddenThing& thing : rows.things)
      wantsText({name, "the " + thing.drawing}, "tsk_" + rows.name + "_" + thing.name);
  }

  void finds(const Row& row, const std::vector<HiddenThing>& things, const std::vector<Reveal>& reveals) {
    Names known;
    for (const HiddenThing& thing : things) known.push_back(thing.name);
    for (const Reveal& reveal : reveals) known.push_back(reveal.name);
    const auto check = [&](const std::string& who, const Names& after) {
      for (const std::string& name : after)
        if (!has(known, name)) complain(row, who + " waits for " + name + ", which is not to be found there");
    };
    for (const HiddenThing& thing : things) check(thing.name, thing.after);
    for (const Reveal& reveal : reveals) check(reveal.name, reveal.after);
  }

  std::string drawingOf(const Object& object) const {
    return object.picture.empty() ? pictures_.drawingOf(engine::subjectOf(object)) : object.picture;
  }
  bool hasDrawing(const Object& object) const { return !drawingOf(object).empty(); }

  // Whoever sees both can't know which is which.
  void isUnlikeOthers(const std::string& place, const std::string& look, const std::string& object,
                      const std::string& means) {
    if (look.size() < 2) return;
    const auto [other, isFirst] = seen_.try_emplace({place, look}, object, means);
    const auto& [otherObject, otherMeans] = other->second;
    if (!isFirst && object != otherObject && means != otherMeans)
      complain(place, object + " can't be told from " + otherObject);
  }

  void hollow(const StepPlace& at, const Step& step) {
    const Step::Play* const first = step.firstMove();
    if (step.kind != Step::Kind::Use || !first) return;
    const Object& seen = game_.stage[first->object];
    if (seen.kind == Kind::Animation && (seen.look != "none" || !seen.picture.empty()))
      isUnlikeOthers(at.name(), drawingOf(seen), seen.name, step.item);
  }

  // Code may play what no row does, so only what is nearly the same is a mistake.
  void sequences(const Object& object) {
    const Names& played = played_[object.name];
    for (const auto& [sequence, clip] : object.clips)
      if (const std::string other = likeliest(sequence, played); !has(played, sequence) && !other.empty())
        complain(object.name, "nothing plays its sequence " + sequence + "; is it " + other + "?");
  }

  // A line of drawings.txt, which says what something looks like.
  void line(const std::string& name) {
    const engine::Texts& drawings = game_.platform.drawings;
    const std::string drawing = drawings.text(name);
    if (drawings.has(name) && drawing != "nothing" && !pictures_.has("things/" + drawing))
      complain("drawings.txt", name + " looks like " + drawing + ", but nobody has drawn that");
  }

  // Nobody looks for a way on behind something else. What comes later is taken, and makes room again.
  void sign(const Object& gate) {
    const std::vector<Object*>& here = Stage::ordered(*gate.parent);
    for (auto other = std::ranges::find(here, &gate) + 1; other != here.end(); ++other) {
      const bool seen = (*other)->visible && (*other)->opacity > 0 && hasDrawing(**other);
      if (seen && GetObjectPrefix((*other)->name) != "gfx" && gateTarget((*other)->name).empty() &&
          game_.stage.covers((*other)->name, game_.stage.toField(gate.name)))
        complain(gate.parent->name, (*other)->name + " covers the sign of " + gate.name);
    }
  }

  // Other names are made of theirs, and taken apart again.
  void isOneWord(const Object& object) {
    const std::string& name = object.name;
    const bool place = isRoom(name) || isZone(name) || isHiddenObjectScene(name) || isMiniGame(name);
    std::string own = GetObjectName(name);
    if ((place || (isItem(name) && object.look == "item")) && std::erase(own, '_') > 0)
      complain(name, "rooms, close-ups and items have names of one word, such as " + own);
  }

  void object(const Object& object) {
    const std::string place = game_.stage.parent(object.name);
    isOneWord(object);
    sequences(object);
    line(object.name);
    if (object.look == "zone") line(lastWord(object.name));
    for (const auto& [sequence, clip] : object.clips) line(object.name + "_" + sequence);
    if (isRoom(place) && !gateTarget(object.name).empty()) sign(object);
    if (isItem(object.name) && object.look == "item" && !isItem(place))
      for (const std::string& look : {drawingOf(object), object.label})
        isUnlikeOthers("the bar", look, object.name, object.name);
    if (isItem(object.name) && object.look == "item" && !hasDrawing(object) &&
        !game_.platform.drawings.has(object.name))
      complain("drawings.txt", object.name + " needs a line that says what it looks like");
    if (!object.look.empty() && !has(looks_, object.look))
      complain(object.name, "there is no look " + object.look + meant(object.look, looks_));
    if (object.kind == Kind::Sprite && object.look.empty() && (isRoom(place) || isZone(place)) && !hasDrawing(object) &&
        !game_.platform.drawings.has(object.name))
      complain(place, object.name + " can't be seen: it has no picture, and no drawing is called like it");
    const std::string& picture = object.picture;
    if ((picture.starts_with("things/") || picture.starts_with("places/")) && !pictures_.has(picture) &&
        missing_.emplace(place, picture).second)
      complain("assets/" + picture + ".svg", "is missing, for " + object.name);
    if (object.kind == Kind::Text && !object.literal && object.text.size() > 2 &&
        !game_.platform.texts.has(object.text))
      complain("strings.txt", object.name + " needs a text " + object.text);
  }

  void listedTwice() {
    std::set<std::string> seen;
    for (const std::string& event : listed_)
      if (!seen.insert(event).second) complain(game_.level.name, event + " is listed twice");
  }

  Game& game_;
  const engine::Pictures& pictures_;
  const Names& looks_;
  Names& told_;
  const Names& listed_;
  Names rows_, objects_;
  std::map<std::string, Names> played_;                    // the sequences of each object
  std::set<std::pair<std::string, std::string>> missing_;  // pictures, once for each place
  std::map<std::pair<std::string, std::string>, std::pair<std::string, std::string>> seen_;
};

}  // namespace

Names wrongNames(const std::filesystem::path& assets, const std::map<std::string, LevelDriver>& levels,
                 const Names& looks) {
  Names told, sentences, texts, objects, folders{"films"};
  const engine::Pictures pictures(assets);
  const auto saves = std::filesystem::temp_directory_path() / ("game-names-" + std::to_string(getpid()));
  for (const auto& [name, driver] : levels) {
    engine::Engine engine({assets, saves});
    Application application(engine, levels, name);
    engine.profiles.add("Reader");
    application.player.ProfileSet("Reader", true);
    engine.start();
    const Names& log = engine.log.lines();
    std::copy(log.begin() + 1, log.end(), std::back_inserter(told));  // the first says which game this is
    Reader reader(application.game(), pictures, looks, told);
    reader.read();
    reader.sentences(sentences);
    texts = engine.texts.ids();
    for (const Object* object : application.game().stage.all()) objects.push_back(object->name);
    folders.push_back("levels/" + name);
  }
  for (const std::string& text : texts)
    if ((text.starts_with("bbt_early_") || text.starts_with("bbt_first_") || text.starts_with("bbt_look_")) &&
        !has(sentences, text))
      told.push_back("strings.txt: nothing has the sentence " + text + meant(text, sentences));
  std::error_code none;  // some levels need no files
  for (const std::string& folder : folders)
    for (const auto& file : std::filesystem::directory_iterator(assets / folder, none))
      if (const std::string name = file.path().stem(); file.path().extension() == ".xml" && !has(objects, name))
        told.push_back(folder + "/" + name + ".xml: nothing is called " + name + meant(name, objects));
  std::filesystem::remove_all(saves);
  // Some places belong to several levels, and several things may need the same text.
  std::set<std::string> seen;
  std::erase_if(told, [&](const std::string& line) {
    const std::size_t text = line.find("needs a text ");
    return !seen.insert(text == line.npos ? line : line.substr(text)).second;
  });
  return told;
}

}  // namespace game
