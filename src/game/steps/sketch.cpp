#include "game/steps/sketch.h"

#include <algorithm>
#include <cmath>
#include <sstream>

#include "game/core/game.h"
#include "game/core/names.h"
#include "game/rules/drops.h"
#include "game/rules/gates.h"
#include "game/rules/items.h"
#include "game/steps/clutter.h"
#include "game/steps/note_objects.h"
#include "game/steps/puzzle.h"
#include "game/steps/steps.h"

namespace game {

namespace {

// Clear of the bar below, the buttons in the corners and the exits above the bar.
constexpr Rect kRoomArea{110, 110, 804, 370};
constexpr double kExits = 538, kNearest = 590;
constexpr double kThing = 84;
constexpr Point kScenery{136, 150};  // what moves behind a thing; it can be read below that
constexpr double kClose = 400;       // what fills a close-up
const std::string kItemHub = "level_inv_hub";

// Places on a grid, handed out one after another.
class Spots {
 public:
  Spots(const Rect& area, std::size_t count) : area_(area) {
    const double all = std::max(1.0, static_cast<double>(count));
    columns_ = std::min(all, std::ceil(std::sqrt(all * area.width / std::max(area.height, 1.0))));
    rows_ = std::ceil(all / columns_);
  }
  Point next() {
    const double column = std::fmod(taken_, columns_), row = std::floor(taken_ / columns_);
    ++taken_;
    return {area_.left + area_.width * (column + 0.5) / columns_, area_.top + area_.height * (row + 0.5) / rows_};
  }

 private:
  Rect area_;
  double columns_, rows_, taken_ = 0;
};

class Sketcher {
 public:
  explicit Sketcher(Game& game) : game_(game) {}

  void backdrop(const std::string& place, const std::string& look, Point centre, Point size) {
    Object& back = make("back " + place, place, centre, look);
    back.width = size.x;
    back.height = size.y;
    back.depth = -1;
    call(back, (isItem(place) ? "inv_" : "") + lastWord(place));
  }

  void gate(const std::string& gate, const std::string& room, Point at) {
    Object& object = make(gate, room, at, isZone(gateTarget(gate)) ? "loupe" : "gate");
    object.input = true;
    object.depth = 2;  // before what it leads into
    call(object, lastWord(gate));
    object.onPress = [this_ = &game_, gate] { this_->gates->Gate_MDown(gate); };
    object.onEnter = [this_ = &game_, gate] { this_->gates->Gate_MEnter(gate); };
    object.onLeave = [this_ = &game_, gate] { this_->gates->Gate_MLeave(gate); };
    Object& light = make(gate + "_focus", gate, {}, "glow");
    light.glow = true;
    light.tint = {0.5, 0.45, 0.3};
    light.opacity = 0;
  }

  void steps(const std::string& place, const std::vector<Step>& steps, const Rect& area) {
    const auto followers = std::ranges::count_if(steps, [&](const Step& step) { return before(place, step, steps); });
    this->steps(place, steps, Spots(area, steps.size() - static_cast<std::size_t>(followers)));
  }

  void steps(const std::string& place, const std::vector<Step>& steps, Spots spots) {
    const std::string name = lastWord(place);
    const auto first = [&](const Step* step) {
      while (const Step* other = before(place, *step, steps)) step = other;
      return step;
    };
    std::map<const Step*, Point> places;
    for (const Step& step : steps)
      if (!places.contains(first(&step))) places[first(&step)] = spots.next();
    toMiddle(place, places);
    for (const Step& step : steps) thing(place, name, step, places[first(&step)]);
    for (const Step& step : steps) surroundings(place, name, step, places[first(&step)]);
  }

  // What effects speak of, beside the thing that they belong to.
  void pictures(const std::string& place, const Effects& effects, Point at) {
    for (const Effect& effect : effects) {
      const std::string prefix = GetObjectPrefix(effect.object);
      if (prefix == "vid" && effect.verb == Effect::Verb::Loop) make(effect.object, place, at, "none");  // smoke, birds
      else if (effect.verb == Effect::Verb::Stand || effect.verb == Effect::Verb::Loop)
        played(place, effect.object, effect.other, at);
      if (word(effect.object, 1) != lastWord(place)) continue;
      if (prefix == "inv") mark(effect.object);
      const Names words = StringDivide(effect.object);
      const bool shadow = std::find(words.begin(), words.end(), "sh") != words.end();
      if (prefix != "spr" || shadow) continue;
      Object& object = make(effect.object, place, {at.x + kThing / 3, at.y + kThing / 3}, "decor");
      if (object.depth == 0) object.depth = 2;
    }
  }

  // What moves by itself in a place. It reacts where it is.
  void videos(const std::string& place, const std::vector<BackgroundVideo>& videos, const std::function<Point()>& spot) {
    for (const BackgroundVideo& video : videos) {
      if (video.place != place) continue;
      const bool named = game_.platform.texts.has("pop_" + video.clips.front());
      const Point at = named ? spot() : Point{};
      for (const Names* clips : {&video.clips, &video.reactions})
        for (const std::string& clip : *clips) {
          Object& object = make(clip, place, at, named ? "scenery" : "none");
          object.width = kScenery.x;
          object.height = kScenery.y;
          nameAfter(game_, object, video.clips.front());
        }
    }
  }

  void item(const std::string& name) {
    if (!game_.stage.exists(kItemHub)) game_.stage.create(Kind::Group, kItemHub);
    Object& item = make(name, kItemHub, {}, "item");
    call(item, name);
    item.width = 122;  // as a slot, so that its name can be read there
    item.height = 98;
    item.onDrop = [this_ = &game_, name] { this_->drops->UseItem(name); };
  }

 private:
  // As nameAfter(), for what can't do without a name.
  void call(Object& object, const std::string& name) const {
    if (!game_.platform.texts.has("pop_" + name))
      game_.platform.log.line("ERROR: strings.txt needs a text pop_" + name);
    object.label = name;
    object.drawing = drawingOf(game_, name);
    nameAfter(game_, object, name);
  }

  Object& make(const std::string& name, const std::string& parent, Point at, const std::string& look) {
    if (Object* there = game_.stage.find(name)) return *there;
    const std::string prefix = GetObjectPrefix(name);
    const Kind kind = prefix == "anm" ? Kind::Animation : prefix == "vid" ? Kind::Video : Kind::Sprite;
    Object& object = game_.stage.create(kind, name, parent);
    object.x = at.x;
    object.y = at.y;
    object.width = object.height = kThing;
    object.look = look;
    nameAfter(game_, object, name);
    return object;
  }

  // The picture or the character that something is done to.
  static std::string subject(const Step& step) {
    if (step.kind != Step::Kind::Use && step.kind != Step::Kind::Click) return "";
    if (step.talked) return step.talked->figure;
    return step.played.empty() ? "" : step.played.front().object;
  }

  // Where one thing after the other is done to the same picture, each lies where the one before has been. Of two that
  // become possible at once, only the first does.
  static const Step* before(const std::string& place, const Step& step, const std::vector<Step>& steps) {
    if (subject(step).empty()) return nullptr;
    const auto isNext = [&](const Step& other) {
      const auto next = std::ranges::find_if(steps, [&](const Step& later) {
        return &later != &other && subject(later) == subject(other) &&
               std::ranges::any_of(other.enables, [&](const Effect& effect) {
                 return effect.object == later.event || effect.object == thingOf(later, lastWord(place));
               });
      });
      return next != steps.end() && &*next == &step;
    };
    const auto first = std::ranges::find_if(steps, isNext);
    return first == steps.end() ? nullptr : &*first;
  }

  // What is done to the thing that fills a close-up is done in its middle, if nothing else lies there.
  void toMiddle(const std::string& place, std::map<const Step*, Point>& places) const {
    const Object& back = game_.stage["back " + place];
    for (auto& [step, at] : places) {
      const auto near = [&, step = step](const auto& other) {
        return other.first != step && std::hypot(other.second.x - back.x, other.second.y - back.y) < 1.3 * kThing;
      };
      if (fills(place, subject(*step)) && std::ranges::none_of(places, near)) at = {back.x, back.y};
    }
  }

  // What is clicked or taken. Other steps may speak of it, so it must be there before them.
  void thing(const std::string& place, const std::string& name, const Step& step, Point at) {
    const Object* there = game_.stage.find(subject(step));
    if (there && game_.stage.parent(there->name) == place) at = {there->x, there->y};
    if (!step.played.empty()) at.y -= 24;  // what moves behind it has its name below
    const std::string look = step.kind == Step::Kind::Get ? "find" : step.kind == Step::Kind::Win ? "none" : "place";
    if (step.kind == Step::Kind::Win && game_.stage.exists(thingOf(step, name))) return;  // the puzzle's own board
    Object& object = make(thingOf(step, name), place, at, look);
    object.input = true;
    object.depth = 3;
    if (step.kind == Step::Kind::Get) call(object, "inv_" + step.item);
    else nameAfter(game_, object, step.event);
    if (game_.platform.drawings.has(subject(step))) object.label = " ";  // what it is done to can be seen
    if (!step.note) return;
    // It is read by a click on the place of the step, and by one on itself only afterwards.
    sketchNote(game_, place, *step.note, at);
    game_.stage[step.note->closed].input = false;
  }

  void surroundings(const std::string& place, const std::string& name, const Step& step, Point at) {
    for (const Step::Play& part : step.played) played(place, part.object, part.sequence, at);
    for (const Step::Idle& idle : step.idles)
      for (const std::string& sequence : {idle.sequence, idle.after}) played(place, idle.object, sequence, at);
    for (const Effects* effects : {&step.shown, &step.begins, &step.ends, &step.enables}) pictures(place, *effects, at);
    if (step.kind == Step::Kind::Get) item("inv_" + step.item);
    if (step.isPart) parts("inv_" + step.item);
    if (step.talked)
      speaker(GetObjectName(step.event), game_.stage[thingOf(step, name)], *step.talked, place, at);
    if (step.filmed) sketchVideo(game_, step.filmed->video);
    if (step.recalled) {
      if (!game_.stage.exists(step.recalled->root())) game_.stage.create(Kind::Group, step.recalled->root());
      for (std::size_t n = 1; n <= step.recalled->sounds.size(); ++n) sketchVideo(game_, step.recalled->picture(n));
    }
  }

  // Where they stand in the room, and as they are seen while they talk. The zone that is clicked bears their name,
  // unless it lies over their figure.
  void speaker(const std::string& name, Object& zone, const Conversation& talk, const std::string& place, Point at) {
    std::string who = lastWord(name);
    who.resize(std::min(who.find_first_of("0123456789"), who.size()));
    call(zone, who);
    if (!talk.figure.empty()) {
      call(make(talk.figure, place, at, "character"), who);
      zone.label = " ";
    }
    const std::string picture = "dlg_" + name;
    if (!game_.stage.exists(picture)) game_.stage.create(Kind::Group, picture).depth = 50;
    Object& shade = make("back " + picture, picture, {512, 384}, "shade");
    shade.width = 1366;
    shade.height = 768;
    shade.label = " ";
    shade.depth = -1;
    Object& talking = make("anm_" + name, picture, {512, 290}, "character");
    call(talking, who);
    talking.width = 320;
    talking.height = 420;
    for (const Line& line : talk.lines) {
      if (!line.gesture.empty()) talking.clips.try_emplace(line.gesture);
      for (const std::string& sequence : line.after) talking.clips.try_emplace(sequence);
    }
  }

  void played(const std::string& place, const std::string& object, const std::string& sequence, Point at) {
    if (object.empty()) return;
    if (!game_.stage.exists(object)) {
      // What moves in the room as well, when something is done in a zone, stands below its gate.
      const std::string where = word(object, 1), gate = "gzz_" + where + "_" + lastWord(place);
      const bool outside = game_.stage.exists(gate);
      if (outside) at = {game_.stage[gate].x, game_.stage[gate].y + 1.4 * kThing};
      Object& animation = make(object, outside ? "rm_" + where : place, at, "scenery");
      animation.width = kScenery.x;
      animation.height = kScenery.y;
      animation.depth = outside ? 0 : 1;
      if (!outside && fills(place, object)) {
        const Object& back = game_.stage["back " + place];
        animation.look = "whole";
        animation.x = back.x;
        animation.y = back.y;
        animation.width = animation.height = kClose;
      }
    }
    game_.stage[object].clips.try_emplace(sequence);
  }

  // A close-up of a jailer's chest shows the chest already.
  bool fills(const std::string& place, const std::string& object) const {
    const Object& back = game_.stage["back " + place];
    const engine::Texts& drawings = game_.platform.drawings;
    return back.look == "zone" && drawings.has(object) && drawings.text(object) == back.drawing;
  }

  // An item of several parts is one drawing that lies in the dark, and each part that is found lights up its own
  // piece of it.
  void parts(const std::string& whole) {
    if (game_.stage.exists("back " + whole)) return;
    const Object& item = game_.stage[whole];
    const Rect drawing{-30, -44, 60, 50};
    Object& dark = make("back " + whole, whole, {0, drawing.top + drawing.height / 2}, "shade");
    dark.width = drawing.width;
    dark.height = drawing.height;
    dark.label = " ";
    const Names all = game_.items->partsOf(whole);
    const std::size_t lines = all.size() > 3 ? 2 : 1, columns = (all.size() + lines - 1) / lines;
    const double width = drawing.width / static_cast<double>(columns),
                 height = drawing.height / static_cast<double>(lines), gap = 1.5;
    for (std::size_t n = 0; n < all.size(); ++n) {
      const std::string name = whole + std::to_string(n + 1);
      Object& piece = game_.stage.create(Kind::Sprite, name, whole);
      piece.look = item.look;
      piece.drawing = drawingOf(game_, game_.platform.drawings.has(whole + "_all") ? whole + "_all" : whole);
      piece.label = item.label;
      piece.width = item.width;
      piece.height = item.height;
      piece.depth = 1;
      piece.visible = false;
      piece.clip = {drawing.left + width * static_cast<double>(n % columns) + gap,
                    drawing.top + height * static_cast<double>(n / columns) + gap, width - 2 * gap, height - 2 * gap};
    }
  }

  // What the bar's picture of an item shows of the scene inside: a dot for each stage.
  void mark(const std::string& name) {
    const std::string item = "inv_" + word(name, 1);
    this->item(item);
    Object& dot = make(name, item, {-40 + 9.0 * NumberFromString(name).value_or(0), 42}, "glow");
    dot.width = dot.height = 12;
    dot.depth = 1;
  }

  Game& game_;
};

}  // namespace

std::string drawingOf(const Game& game, const std::string& name) {
  const engine::Texts& drawings = game.platform.drawings;
  return drawings.has(name) ? drawings.text(name) : isItem(name) ? GetObjectName(name) : name;
}

void nameAfter(const Game& game, Object& object, const std::string& name) {
  const std::string id = "pop_" + name;
  if (game.platform.texts.has(id)) object.label = game.platform.texts.text(id);
  if (game.platform.drawings.has(name)) object.drawing = game.platform.drawings.text(name);
}

// The words of a film, a sentence in each line, come one after the other, on a dark band below the picture. Each stays
// for as long as it takes to read it aloud.
static void tell(Game& game, Object& film, const std::string& text) {
  if (text.empty()) return;
  const std::string words = "txt_" + film.name;
  Object& band = game.stage.create(Kind::Sprite, words, film.name);
  band.look = "shade";
  band.label = " ";
  band.y = 318;
  band.width = film.width;
  band.height = 132;
  band.depth = 100;
  engine::Clip& clip = film.clips[""];
  clip.sentences.clear();
  clip.seconds = 0;
  std::istringstream lines(text);
  for (std::string line; std::getline(lines, line);) {
    clip.sentences.push_back(clip.seconds);
    clip.seconds += 1.5 + static_cast<double>(line.size()) / 16;
    const auto number = static_cast<double>(clip.sentences.size());
    Object& sentence = game.stage.create(Kind::Text, words + std::to_string(clip.sentences.size()), words);
    sentence.text = line;
    sentence.literal = true;
    sentence.style.size = 30;
    sentence.style.widest = 900;
    const engine::Pose seen, gone{.opacity = 0};
    sentence.acts = {{number, gone}, {number + 0.1, seen}, {number + 0.95, seen}, {number + 1, gone}};
  }
  game.stage[words + std::to_string(clip.sentences.size())].acts.pop_back();  // the last one stays
}

void sketchVideo(Game& game, const std::string& video, const std::string& parent) {
  if (game.stage.exists(video)) return;
  Object& object = game.stage.create(Kind::Video, video, parent);
  object.x = 512;
  object.y = 384;
  object.width = 1366;
  object.height = 768;
  object.look = "none";  // whoever shows it has made all dark
  object.label = " ";
  game.loadScene("films/" + video);
  if (game.platform.texts.has("str_" + video)) tell(game, object, game.platform.texts.text("str_" + video));
}

void sketch(Game& game, const RoomRows& room) {
  Sketcher sketcher(game);
  const std::string name = "rm_" + room.name;
  sketcher.backdrop(name, room.backdrop, {512, 384}, {1366, 768});
  const auto here = [&](const BackgroundVideo& video) { return video.place == name; };
  Spots spots(kRoomArea, room.zones.size() + room.steps.size() + room.consequences.size() + room.notes.size() +
                             static_cast<std::size_t>(std::ranges::count_if(room.videos, here)));
  Spots exits({kRoomArea.left, kExits - 1, kRoomArea.width, 2}, room.exits.size());
  for (const std::string& exit : room.exits) sketcher.gate(exit, name, exits.next());
  for (const ZoneRows& zone : room.zones) {
    const std::string zz = "zz_" + zone.name;
    Object& object = game.stage.create(Kind::Group, zz);
    object.width = zone.size.x;
    object.height = zone.size.y;
    sketcher.backdrop(zz, "zone", {}, zone.size);
    sketcher.gate("gzz_" + room.name + "_" + zone.name, name, spots.next());
    // Before the steps, which speak of its board.
    if (zone.puzzle.what) zone.puzzle.what->sketch(zz, {});
    const Rect inside{-zone.size.x * 0.45, -zone.size.y * 0.4, zone.size.x * 0.9, zone.size.y * 0.8};
    sketchNotes(game, zz, zone.notes);
    sketcher.videos(zz, room.videos, [&] { return Point{0, inside.top / 2}; });
    sketcher.steps(zz, zone.steps, inside);
  }
  for (const Note& note : room.notes) sketchNote(game, name, note, spots.next());
  for (const Consequence& consequence : room.consequences) sketcher.pictures(name, consequence.effects, spots.next());
  sketcher.videos(name, room.videos, [&] { return spots.next(); });
  sketcher.steps(name, room.steps, spots);
  // Nobody has to do them.
  Names byThemselves;
  for (const Arrival& arrival : room.arrivals) byThemselves.push_back(arrival.step);
  for (const ZoneRows& zone : room.zones) byThemselves.push_back(zone.arrival);
  for (const std::string& step : byThemselves)
    if (game.steps->rows().contains(step)) game.stage[game.steps->thing(step)].look = "none";
}

void sketch(Game& game, const MiniGameRows& miniGame) {
  Sketcher sketcher(game);
  const std::string name = "mg_" + miniGame.name;
  sketcher.backdrop(name, miniGame.backdrop, {512, 384}, {1366, 768});
  sketcher.gate("grm_" + miniGame.name + "_" + miniGame.room, name, {512, kNearest});
  // The puzzle itself has the middle; what it hides lies beside it.
  std::vector<Step> beside;
  for (const Step& step : miniGame.steps)
    if (step.kind != Step::Kind::Win) beside.push_back(step);
  miniGame.puzzle.what->sketch(name, {beside.empty() ? 512.0 : 470.0, 330});
  sketcher.steps(name, beside, Rect{810, 120, 130, 400});
}

void sketch(Game& game, const HiddenObjectRows& scene) {
  Sketcher sketcher(game);
  const std::string name = "ho_" + scene.name;
  sketcher.backdrop(name, scene.backdrop, {512, 384}, {1366, 768});
  Object& back = game.stage["back " + name];
  back.tint = scene.wall;
  back.label = " ";
  if (!scene.things.empty()) strew(game, scene, name);
  sketcher.gate("grm_" + scene.name + "_" + scene.room, name, kWayBack);
  sketchPrize(game, "spr_" + scene.name + "_win", "inv_" + scene.reward);
}

namespace {

void hideWhatComes(Game& game, const Effects& effects) {
  using Verb = Effect::Verb;
  for (const Effect& effect : effects) {
    Object& object = game.stage[effect.verb == Verb::Free ? game.steps->thing(effect.object) : effect.object];
    if (effect.verb == Verb::Free || effect.verb == Verb::Enable || effect.verb == Verb::OpenGate)
      object.visible = object.input = false;
    if (effect.verb == Verb::Reveal) object.visible = false;
    if (effect.verb == Verb::Opacity && effect.value > 0) object.opacity = 0;
    if (effect.verb == Verb::Input && effect.value != 0) object.input = false;
    if (effect.verb == Verb::Attach) game.stage.detach(effect.object);
  }
}

}  // namespace

void hideWhatComes(Game& game) {
  for (const auto& [event, row] : game.steps->rows()) {
    const Step& step = row.second;
    if (step.byItself) hideWhatComes(game, {frees(event)});
    for (const Effects* effects : {&step.shown, &step.begins, &step.ends, &step.enables})
      hideWhatComes(game, *effects);
    if (!step.talked) continue;
    for (const Line& line : step.talked->lines)
      if (!line.gives.empty()) hideWhatComes(game, {frees("get_" + line.gives)});
  }
  for (const Steps::Bound& bound : game.steps->consequences()) hideWhatComes(game, bound.consequence.effects);
}

Object& sketchView(Game& game, const std::string& of, const std::string& view, const std::string& parent, Point size) {
  const bool isPlace = !isItem(of) && game.stage.exists("back " + of);
  const Object& whole = game.stage[isPlace ? "back " + of : of];
  Object& picture = game.stage.create(Kind::Sprite, "back " + view);
  picture.look = whole.look;
  picture.picture = whole.picture;
  picture.drawing = whole.drawing;
  picture.label = whole.label;
  picture.tint = whole.tint;
  picture.width = whole.width;
  picture.height = whole.height;
  // Places have their name at the top, and things below.
  const double top = isPlace ? 44 : whole.height * 0.04, high = isPlace ? whole.height - 88 : whole.height * 0.58;
  picture.scaleX = picture.scaleY = std::max(size.x / std::max(whole.width, 1.0), size.y / std::max(high, 1.0));
  picture.y = (whole.height / 2 - top - high / 2) * picture.scaleY;

  Object& made = game.stage.create(Kind::Group, view, parent);
  made.clip = Rect{-size.x / 2, -size.y / 2, size.x, size.y};
  game.stage.attach(picture.name, view);
  return made;
}

void sketchPrize(Game& game, const std::string& picture, const std::string& item) {
  Sketcher(game).item(item);
  Object& won = game.stage.create(Kind::Sprite, picture);
  won.copy(game.stage[item]);
  won.onDrop = {};
  won.width = won.height = 150;
}

void sketch(Game& game, const std::string& place, const std::vector<Step>& steps, const Rect& area) {
  Sketcher sketcher(game);
  sketcher.backdrop(place, "zone", {area.left + area.width / 2, area.top + area.height / 2}, {area.width, area.height});
  sketcher.steps(place, steps, area);
}

}  // namespace game
