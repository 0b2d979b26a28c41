#include "game/tools/review.h"

#include <algorithm>
#include <cmath>
#include <fstream>

#include "game/core/game.h"
#include "game/core/navigation.h"
#include "game/interface/controls.h"
#include "game/tools/pictures.h"

namespace game {

namespace {

const std::string kAll = "obj_tools_review", kCaption = "txt_tools_review", kBar = "obj_tools_review_bar";
constexpr double kWidth = 300, kLeast = 64, kAside = 186, kRing = 26;
constexpr engine::Colour kRed{1, 0.1, 0.1}, kInk{0.2, 0.15, 0.13};

}  // namespace

std::string Review::nameOf(const char* part, int number) const {
  return kAll + "_" + part + "_" + std::to_string(number);
}

bool Review::isOn() const { return game_.stage.exists(kAll); }

void Review::start(Action save) {
  for (const auto layer : {Stage::kLevel, Stage::kInterfaceRoot}) game_.stage[layer].active = false;
  Object& all = game_.stage.create(Kind::Group, kAll, Stage::kRoot);
  all.depth = 9500;
  all.input = true;
  Object& back = makeSheet(game_, kAll, kAll + "_back", "none", kWholeField);
  back.input = true;
  back.onPress = [this] { mark(); };
  game_.stage.create(Kind::Group, kBar, kAll).input = true;
  makeButton(game_, kBar, "obj_tools_review_save", {392, 44, 116, 40}, "Save", std::move(save));
  makeButton(game_, kBar, "obj_tools_review_cancel", {516, 44, 116, 40}, "Cancel", [this] { stop(); });
  Object& caption = makeText(game_, kBar, kCaption, {512, 24}, 20);
  caption.text = "Click on what is wrong and write a note, once for each fault. Then save the picture (F12).";
  caption.literal = true;
  caption.style.colour = {1, 1, 0.85};
  caption.style.outline = 2;
  game_.motion.loop(kCaption, Channel::Opacity, {{0, Both, 0.5}, {1.5, Both, 1}, {3, Both, 0.5}});
}

// A click beside a note is the next fault, so the note is over.
void Review::mark() {
  confirm();
  writing_ = true;
  const int number = ++marks_;
  const Point at = game_.platform.input.pointer();
  const auto movable = [&](Object& object) {
    object.draggable = object.input = true;
    object.onDragMove = [this, number] { link(number); };
    object.onDrop = [this, name = object.name] {
      game_.platform.input.putDown(name);
      write();
    };
  };
  Object& line = game_.stage.create(Kind::Sprite, nameOf("line", number), kAll);
  line.look = "flat";
  line.tint = kRed;
  line.height = 4;
  Object& ring = makeText(game_, kAll, nameOf("mark", number), at, 60);
  ring.text = "◯";
  ring.literal = true;
  ring.style.colour = kRed;
  ring.style.outline = 2;
  ring.inputArea = Rect{-kRing, -kRing, 2 * kRing, 2 * kRing};
  movable(ring);
  game_.motion.loop(ring.name, Channel::TextColour,
                    {{0, Both, kRed.r, kRed.g, kRed.b}, {0.3, Both, 1, 1, 1}, {0.6, Both, kRed.r, kRed.g, kRed.b}});
  Object& paper = game_.stage.create(Kind::Sprite, nameOf("note", number), kAll);
  paper.look = "note";
  paper.label = " ";
  paper.x = at.x + (at.x > 512 ? -kAside : kAside);
  paper.y = at.y;
  paper.width = kWidth;
  paper.height = kLeast;
  movable(paper);
  Object& text = game_.stage.create(Kind::TextField, nameOf("text", number), paper.name);
  text.literal = text.input = true;
  text.style.size = 18;
  text.style.colour = kInk;
  text.style.widest = kWidth - 30;
  text.onSubmit = [this] { confirm(); };
  write();
  link(number);
}

// Also after something has been moved meanwhile, whose keys were not for the note.
void Review::write() {
  if (writing_) game_.platform.input.focus(nameOf("text", marks_));
}

void Review::confirm() {
  if (!std::exchange(writing_, false)) return;
  Object& text = game_.stage[nameOf("text", marks_)];
  text.input = false;
  game_.platform.input.focus("");
  const std::string ring = nameOf("mark", marks_);
  game_.motion.stop(ring, Channel::TextColour);
  game_.stage[ring].style.colour = kRed;
  if (text.text.empty())
    for (const char* part : {"line", "mark", "note"}) game_.stage.remove(nameOf(part, marks_));
}

void Review::follow() {
  if (!isOn() || !writing_) return;
  const double written = game_.stage.size(nameOf("text", marks_)).y;
  game_.stage[nameOf("note", marks_)].height = std::max(kLeast, written + 24);
}

void Review::scale(double by) {
  const std::string dragged = game_.platform.input.dragged();
  if (!dragged.starts_with(kAll + "_mark_")) return;
  Object& ring = game_.stage[dragged];
  ring.scaleX = ring.scaleY = std::max(ring.scaleX + by, 0.3);
}

// From the ring to the near side of the note.
void Review::link(int number) {
  const Object& ring = game_.stage[nameOf("mark", number)];
  const Object& paper = game_.stage[nameOf("note", number)];
  const double x = paper.x - ring.x, y = paper.y - ring.y, far = std::hypot(x, y), start = kRing * ring.scaleX;
  Object& line = game_.stage[nameOf("line", number)];
  line.visible = far > start;
  if (!line.visible) return;
  line.width = far - start;
  line.x = ring.x + x / far * (far + start) / 2;
  line.y = ring.y + y / far * (far + start) / 2;
  line.angle = -std::atan2(y, x);
}

void Review::stop() {
  confirm();
  game_.stage.remove(kAll);
  for (const auto layer : {Stage::kLevel, Stage::kInterfaceRoot}) game_.stage[layer].active = true;
}

std::string Review::save(const std::string& nextStep) {
  confirm();
  game_.stage[kBar].visible = false;
  std::filesystem::path file = newPicture(folder_);
  const std::string said = savePicture(game_, file);
  Value notes = Value::array();
  for (int i = 1; i <= marks_; ++i)
    if (const Object* ring = game_.stage.find(nameOf("mark", i)))
      notes.push_back({{"x", ring->x}, {"y", ring->y}, {"text", game_.stage[nameOf("text", i)].text}});
  std::ofstream told(file.replace_extension(".json"));
  told << Value{{"place", game_.navigation->GetCurrentPlace()}, {"next", nextStep}, {"notes", notes}}.dump(2) << '\n';
  told.close();

  stop();
  return told ? said : "The notes can't be saved in " + folder_.string();
}

std::vector<Review::Note> Review::saved() const {
  std::vector<Note> notes;
  std::error_code none;
  for (const auto& file : std::filesystem::directory_iterator(folder_, none)) {
    if (file.path().extension() != ".json") continue;
    std::ifstream stored(file.path());
    const Value review = Value::parse(stored, nullptr, false);
    if (!review.is_object() || !review.contains("notes")) continue;
    std::filesystem::path picture = file.path();
    picture.replace_extension(".png");
    for (const Value& note : review["notes"])
      if (note.is_object()) notes.push_back({note.value("text", ""), review.value("place", ""), picture});
  }
  std::sort(notes.begin(), notes.end(), [](const Note& a, const Note& b) { return a.picture < b.picture; });
  return notes;
}

}  // namespace game
