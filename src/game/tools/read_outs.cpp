#include "game/tools/read_outs.h"

#include <algorithm>
#include <cmath>
#include <sstream>

#include "engine/developer.h"
#include "game/core/game.h"
#include "game/core/navigation.h"
#include "game/interface/controls.h"

namespace game {

namespace {

const std::string kPaper = "spr_tools_read_outs", kText = "txt_tools_read_outs";
constexpr std::size_t kLast = 5;

std::string seconds(double time) {
  std::ostringstream text;
  text.precision(2);
  text << std::fixed << time << " s";
  return text.str();
}

}  // namespace

bool ReadOuts::isOn() const { return game_.stage.exists(kPaper); }

void ReadOuts::toggle() {
  if (isOn()) return game_.stage.remove(kPaper);
  Object& paper = game_.stage.create(Kind::Sprite, kPaper, Stage::kRoot);
  paper.look = "shade";
  paper.label = " ";
  paper.depth = 9000;
  Object& text = makeText(game_, kPaper, kText, {}, 15, 400);
  text.literal = true;
  text.style.colour = {1, 1, 0.85};
  text.style.align = engine::TextStyle::Align::Left;
}

void ReadOuts::show(bool on) { game_.stage[kPaper].visible = on; }

double ReadOuts::width() const { return game_.stage[kPaper].width; }

void ReadOuts::follow(const std::string& next, const Names& done, const std::string& more) {
  std::map<std::string, std::string> playing;
  for (const Object* object : game_.stage.all()) {
    const auto clip = object->clips.find(object->sequence);
    const bool plays = object->playing && object->visible && !object->scenery && clip != object->clips.end();
    if (plays && game_.stage.inPicture(*object))
      playing[object->name] = object->name + " " + object->sequence + ", " + seconds(clip->second.seconds);
  }
  for (const auto& [object, sequence] : playing_)
    if (const auto now = playing.find(object); now == playing.end() || now->second != sequence)
      played_.insert(played_.begin(), sequence);
  played_.resize(std::min(played_.size(), kLast));
  playing_ = playing;

  std::ostringstream told;
  const auto part = [&](const char* title, const auto& lines) {
    if (!lines.empty()) told << "\n" << title << ":";
    for (const std::string& line : lines) told << "\n· " << line;
  };
  const Value frames = game_.bus.ask(engine::message::kFrames);
  if (frames.is_object())
    told << std::lround(frames["rate"].get<double>()) << " frames a second, " << frames["strokes"] << " strokes\n";
  told << "Version " << game_.platform.config.version << "\n"
       << game_.navigation->GetCurrentPlace() << "\nNext step: " << next;
  if (!more.empty()) told << '\n' << more;
  static constexpr const char* kChannels[]{"effect", "ambience", "voice", "music"};
  Names sounds;
  for (const engine::Playing& sound : game_.platform.sound.playing())
    sounds.push_back(std::string(kChannels[static_cast<std::size_t>(sound.channel)]) + " " +
                     sound.path.substr(sound.path.rfind('/') + 1));
  part("Sounds", sounds);
  Names running;
  for (const auto& [object, sequence] : playing) running.push_back(sequence);
  running.resize(std::min<std::size_t>(running.size(), 8));
  part("Sequences", running);
  part("Ended", played_);
  part("Done", Names(done.rbegin(), done.rbegin() + static_cast<std::ptrdiff_t>(std::min(done.size(), kLast))));

  Object& text = game_.stage[kText];
  text.text = told.str();
  text.width = text.height = 0;  // as high as it is written
  const Point size = game_.stage.size(text);
  Object& paper = game_.stage[kPaper];
  paper.width = 420;
  paper.height = size.y + 16;
  paper.x = game_.platform.display.left() + paper.width / 2;
  paper.y = paper.height / 2;
  text.width = 400;
  text.height = size.y;
}

}  // namespace game
