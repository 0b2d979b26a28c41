#include "window/painter.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/developer.h"
#include "engine/keepsakes.h"
#include "window/drawing.h"
#include "window/places/places.h"

namespace window {

using engine::Kind;
using engine::Object;

namespace {

constexpr double kSmallest = 13;         // text on sketches
constexpr double kSoft = 2.2;            // an outline is a soft shade that reaches so much further
constexpr double kThings = 19;           // what is farther in front covers a place's name, too: letters, who talks
constexpr double kTold = 16;             // smaller labels take the narrow font
constexpr double kOnPhone = 26;          // labels are as large as there is room, up to this
constexpr double kLeastOnPhone = 21;     // of what stands before a picture, with room around it
constexpr double kFromEdge = 10;         // of the picture, to the name of a way that stands there
constexpr double kSqueezed = 0.78;       // a line may be so narrow before another one begins
constexpr double kTellsFont = 12;        // the name of a font is as large as this, and still fits on a button
constexpr unsigned long kLookAhead = 3;  // frames between two looks at a place that may come next
constexpr double kLeans = 5;             // times as long takes a picture that is turned while it is drawn
constexpr double kLargest = 2048;        // points of a drawing's side
constexpr double kShade = 0.34;          // of what lies before something
constexpr Point kShadeFalls{4, 5};
constexpr Point kUnsized{72, 56};  // a sketch of something that has no size

std::string listed(std::initializer_list<double> numbers) {
  std::string text;
  for (const double number : numbers) text += '\n' + std::to_string(number);
  return text;
}

// The name of a place can be read by night as well.
Colour without(const Colour& tint, const Colour& own) {
  const auto part = [](double whole, double one) { return one > 0 ? std::min(whole / one, 1.0) : whole; };
  return {part(tint.r, own.r), part(tint.g, own.g), part(tint.b, own.b)};
}

const engine::Clip& clipOf(const Object& object) {
  static const engine::Clip usual;
  const auto clip = object.clips.find(object.sequence);
  return clip == object.clips.end() ? usual : clip->second;
}

// How far the sequence has come.
double share(const Object& object) { return std::clamp(object.frame / std::max(clipOf(object).frames, 1), 0.0, 1.0); }

}  // namespace

Fit::Fit(const engine::Display& display, int width, int height) : fieldLeft(display.left()) {
  const double wide = display.width(), high = display.kHeight, most = std::min(width / wide, height / high);
  const auto whole = [](double length) { return static_cast<int>(std::ceil(length - 0.01)); };
  area.w = whole(wide * most);
  area.h = whole(high * most);
  area.x = (width - area.w) / 2;
  area.y = (height - area.h) / 2;
  scale = std::max(area.w / wide, area.h / high);  // no row is half covered: it would stay bright in a dark picture
}

Point Fit::toField(double x, double y) const { return {(x - area.x) / scale + fieldLeft, (y - area.y) / scale}; }

Painter::Painter(SDL_Renderer* renderer, engine::Engine& engine, std::unique_ptr<Studio> studio)
    : prints_(renderer, studio != nullptr),
      sheet_(renderer, prints_),
      engine_(engine),
      letters_(engine.folders.assets / "fonts", engine.log),
      measuredBefore_(engine.stage.measureText),
      pictures_(engine.bus.answer(engine::message::kPicture,
                                  [this](const engine::Value& wanted) {
                                    const bool drawn = sheet_.width() > 0;  // else nobody has looked yet
                                    draw(drawn ? sheet_.width() : static_cast<int>(engine_.display.width()),
                                         drawn ? sheet_.height() : static_cast<int>(engine::Display::kHeight));
                                    return save(wanted.value("file", ""));
                                  })),
      asked_(engine.bus.answer(engine::message::kFrames,
                               [this](const engine::Value&) {
                                 return engine::Value{{"rate", pace_.rate()}, {"strokes", pace_.strokes()}};
                               })),
      gallery_(renderer, engine.folders.assets, std::move(studio)),
      places_{Sheet(renderer, prints_), Sheet(renderer, prints_)},
      pace_(gallery_.hasStudio()) {
  IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG);
  engine.stage.measureText = [this](const Object& object) {
    return letters_.lay(engine_.texts.shown(object), object.style).size;
  };
}

Painter::~Painter() { engine_.stage.measureText = measuredBefore_; }

void Painter::startOver() {
  sheet_.startOver();
  for (Sheet& place : places_) place.startOver();
}

SDL_Texture* Painter::draw(int width, int height) {
  sheet_.fit(width, height);
  for (Sheet& place : places_) place.fit(width, height);  // now, since to get memory takes longer than a frame has
  moving_ = 0;
  prints_.beginFrame();
  gallery_.beginFrame();
  pace_.beginFrame();
  covered_ = 0;
  tellsWords_ = engine_.bus.ask(engine::message::kFonts);
  tellsFonts_ = tellsWords_.is_array();
  const Fit fit(engine_.display, width, height);
  if (scale_ != fit.scale) gallery_.resized();
  scale_ = fit.scale;
  field_ = {{scale_, 0}, {0, scale_}, {fit.area.x - fit.fieldLeft * scale_, static_cast<double>(fit.area.y)}};
  Brush brush;
  brush.space = field_;
  brush.clip = seen_ = fit.area;
  draw(engine_.stage[engine::Stage::kRoot], brush);
  sheet_.strokes.erase(sheet_.strokes.begin(), sheet_.strokes.begin() + covered_);
  SDL_Texture* const frame = sheet_.paint();

  const unsigned long number = pace_.frame();
  const std::vector<std::string>& soon = engine_.display.soon;
  if (gallery_.hasStudio() && number % kLookAhead == 0 && !soon.empty())
    rehearse(soon[number / kLookAhead % soon.size()]);
  gallery_.endFrame();
  return frame;
}

void Painter::rehearse(const std::string& name) {
  const Object* place = engine_.stage.find(name);
  if (!place || (place->visible && engine_.stage.inPicture(*place))) return;
  gallery_.ahead = true;
  Brush brush;
  brush.space = field_;
  brush.clip = {0, 0, sheet_.width(), sheet_.height()};
  drawSelf(*place, brush);
  for (const Object* child : engine::Stage::ordered(*place)) draw(*child, brush);
  gallery_.ahead = false;
}

Space Painter::spaceOf(const Object& object) const {
  if (&object == apart_) return field_;
  return (object.parent ? spaceOf(*object.parent) : field_).of(object);
}

void Painter::clip(Brush& brush, const Rect& area, const Space& space) const {
  const auto [low, high] = space.around(area);
  const auto whole = [](double value) { return static_cast<int>(std::lround(std::clamp(value, -1e6, 1e6))); };
  const SDL_Rect here{whole(low.x), whole(low.y), whole(high.x) - whole(low.x), whole(high.y) - whole(low.y)};
  if (!SDL_IntersectRect(&brush.clip, &here, &brush.clip)) brush.clip = {};
  if (space.isAskew()) brush.frame = {space, common(area, brush.frameIn(space).value_or(area))};
}

void Painter::draw(const Object& object, Brush brush) {
  if (!object.visible) return;
  brush.object = &object;
  brush.opacity *= object.opacity;
  brush.tint = {brush.tint.r * object.tint.r, brush.tint.g * object.tint.g, brush.tint.b * object.tint.b};
  brush.space = brush.space.of(object);
  brush.glow = object.glow;
  if (object.clip) clip(brush, *object.clip, brush.space);
  if (const Object* mask = engine_.stage.find(object.mask)) clip(brush, engine_.stage.area(*mask), spaceOf(*mask));
  if (brush.opacity < 1.0 / 512 || SDL_RectEmpty(&brush.clip)) return;
  const bool moves = brush.opacity < 1 || brush.space != field_;
  const bool apart = object.fillsField && moves && !gallery_.ahead && moving_ < places_.size();
  if (apart && detail(brush.space) == scale_) return drawPlace(object, brush);

  // Drawn in full, and then what was there before is laid over it again as far as it shines through.
  const double fades = object.flattened && brush.opacity < 1 && !gallery_.ahead ? 1 - brush.opacity : 0;
  if (fades > 0) {
    ++fading_;
    sheet_.strokes.push_back({.what = Stroke::What::Keep});
    brush.opacity = 1;
  }
  const bool tells = tellsFonts_;
  tellsFonts_ = tells && std::count(tellsWords_.begin(), tellsWords_.end(), object.name) == 0;
  drawAll(object, brush);
  tellsFonts_ = tells;
  if (fades > 0) {
    --fading_;
    const SDL_Rect& clip = brush.clip;
    sheet_.strokes.push_back({.what = Stroke::What::Return,
                              .paint = {0, 0, 0, static_cast<Uint8>(std::lround(fades * 255))},
                              .clip = {clip.x, clip.y, clip.w, clip.h}});
  }
}

// As it is when it stands still, so that it is painted anew only when something in it changes.
void Painter::drawPlace(const Object& place, const Brush& brush) {
  Sheet& sheet = places_[moving_++];
  std::vector<Stroke> around = std::exchange(sheet_.strokes, {});
  apart_ = &place;
  ++fading_;
  drawAll(place, {.object = &place, .space = field_, .clip = seen_});
  --fading_;
  apart_ = nullptr;
  sheet.strokes = std::exchange(sheet_.strokes, std::move(around));
  SDL_Texture* const picture = sheet.paint();
  const double width = sheet.width(), height = sheet.height();
  quad(picture, {engine_.display.left(), 0, engine_.display.width(), engine::Display::kHeight}, brush, {},
       {seen_.x / width, seen_.y / height, seen_.w / width, seen_.h / height}, true, sheet.changes());
}

void Painter::drawAll(const Object& object, const Brush& brush) {
  drawSelf(object, brush);
  const std::size_t around = names_.size();
  const auto writeNames = [&] {
    for (; names_.size() > around; names_.pop_back()) names_.back()();
  };
  for (const Object* child : engine::Stage::ordered(object)) {
    if (child->depth > kThings) writeNames();
    draw(*child, brush);
  }
  writeNames();
}

void Painter::drawSelf(const Object& object, const Brush& brush) {
  gallery_.urgent = object.input && object.onPress;
  if (object.kind == Kind::Group || object.kind == Kind::Timer) return;
  if (object.kind == Kind::Particles) return drawParticles(object, brush);
  const Point size = engine_.stage.size(object), middle = object.pictureOffset;
  if (object.kind == Kind::TextField) drawCaret(object, size, brush);
  if (object.kind == Kind::Text || object.kind == Kind::TextField)
    return drawText(engine_.texts.shown(object), object.style, engine::around(middle, size), brush);
  const bool grid = object.kind == Kind::Grid && object.corners.size() == 16;
  const Gallery::Picture& painted = picture(object.picture, grid ? Point{} : size, brush.space);
  if (!painted.ready) return;
  if (!painted.texture) return drawSketch(object, brush);
  if (grid) return drawGrid(object, painted, brush);
  const Point drawn = size.x > 0 && size.y > 0 ? size : painted.size;
  const Rect whole = engine::around(middle, drawn);
  if (object.kind == Kind::Sprite && !object.corners.empty())
    return show(gallery_.piece(object.picture, whole, object.corners), polygon(object.corners).reach, brush);
  const Look& look = lookOf(object);
  if (look.has(Look::Lies)) {
    Brush shade = brush;
    shade.tint = {0, 0, 0};
    shade.opacity *= kShade;
    shade.space.origin = {shade.space.origin.x + kShadeFalls.x * scale_, shade.space.origin.y + kShadeFalls.y * scale_};
    show(painted, whole, shade);
  }
  show(painted, whole, brush);
  // A place keeps its name in the corner, however it is painted.
  if (look.where == Look::Where::Corner) drawLabel(object, labelOf(object, look), look, drawn, brush);
}

// Behind the last letter, or over all that the next one will replace.
void Painter::drawCaret(const Object& field, Point size, const Brush& brush) {
  if (engine_.input.focused() != &field) return;
  const double height = field.style.size * 1.3, edge = size.x / 2 + 3;
  Brush soft = brush;
  soft.opacity *= 0.3;
  if (field.marked) return quad(nullptr, {-edge, -height / 2, 2 * edge, height}, soft, field.style.colour);
  if (std::fmod(time, 1) < 0.6) quad(nullptr, {edge, -height / 2, 2, height}, brush, field.style.colour);
}

void Painter::drawText(const std::string& words, const TextStyle& style, const Rect& area, const Brush& brush) {
  if (words.find_first_not_of(' ') == words.npos) return;
  if (!tellsFonts_) return write(words, style, area, brush);
  const std::string font = letters_.fontOf(words, style);
  TextStyle small = style;
  small.size = std::min(style.size, kTellsFont);
  small.widest = 0;
  write(font.substr(0, font.find_first_of(",:")) + " " + std::to_string(std::lround(style.size)), small, area, brush);
}

void Painter::write(const std::string& text, const TextStyle& style, const Rect& area, const Brush& brush) {
  const Point size = letters_.lay(text, style).size;
  const double aligned = static_cast<double>(style.align) / 2;
  const double top = area.top + (area.height - size.y) / 2;
  const double zoom = detail(brush.space);
  const auto layer = [&](double shade, Colour colour) {
    const Gallery::Picture& drawn = gallery_.text(
        "text\n" + text + listed({style.size, style.widest, static_cast<double>(style.align), shade}) + style.font,
        zoom, [&] { return letters_.draw(text, style, zoom, shade); });
    // Letters may reach a little beyond the room that is reckoned for them.
    const double edge = std::round(shade * drawn.zoom) / drawn.zoom;
    const double width = drawn.size.x / drawn.zoom, height = drawn.size.y / drawn.zoom;
    const double left = area.left - edge + (area.width + 2 * edge - width) * aligned;
    show(drawn, {left, top - edge, width, height}, brush, colour);
  };
  if (style.outline > 0) layer(style.outline * kSoft, style.outlineColour);
  layer(0, style.colour);
}

void Painter::drawSketch(const Object& object, const Brush& brush) {
  const std::string subject = engine::subjectOf(object), drawing = gallery_.files.drawingOf(subject);
  const bool isDrawn = !drawing.empty();
  const Look& look = lookOf(object, isDrawn);
  Point size = engine_.stage.size(object);
  Point middle = object.pictureOffset;
  if (object.corners.size() == 16)
    size = {object.corners[15].x - object.corners[0].x, object.corners[15].y - object.corners[0].y};
  if ((size.x <= 0 || size.y <= 0) && object.inputArea) {
    const Rect& area = *object.inputArea;
    size = {area.width, area.height};
    middle = {area.left + area.width / 2, area.top + area.height / 2};
  }
  if (size.x <= 0 || size.y <= 0) size = kUnsized;
  const bool standsForItself = look.says == Look::Says::Undrawn && isDrawn;
  const std::string label = standsForItself ? "" : labelOf(object, look);
  if (look.has(Look::Shy) && label.empty() && !standsForItself) return;

  Brush here = brush;
  here.space.origin = brush.space(middle);
  const Sketch sketch{object, look, subject, drawing, size};
  if (!look.has(Look::Shy) || !standsForItself) drawGround(sketch, here);
  drawThing(sketch, here);
  drawLabel(object, label, look, size, here);
  if (object.playing && !object.scenery && !look.has(Look::Lives)) drawProgress(sketch, here);
}

// What its drawing stands before.
void Painter::drawGround(const Sketch& sketch, const Brush& brush) {
  const Object& object = sketch.object;
  const Look& look = sketch.look;
  const std::string& subject = sketch.subject;
  const Point size = sketch.size;
  const Rect whole = engine::around({}, size);
  const double zoom = detail(brush.space, size);
  if (const Place* place = placeNamed(object.look)) {
    const double finer = zoom * size.x / kPlace.x;
    const Gallery::Picture& drawn =
        gallery_.latest("place\n" + object.look, std::to_string(finer), [=] { return paint(*place, finer); });
    show(drawn, whole, brush);
  } else if (look.draw) {
    const double gone = look.has(Look::Fills) ? std::round(share(object) * 60) / 60 : 0;
    const bool complete = gallery_.complete;
    const Gallery::Picture& drawn = gallery_.latest(
        "sketch\n" + subject + '\n' + std::string(look.name) + listed({size.x, size.y}), listed({zoom, gone}),
        [=, look = &look] { return window::sketch(*look, size, subject, gone, zoom); });
    if (drawn.ready) gallery_.complete = complete;  // nobody sees that a dial is a little behind
    show(drawn, {whole.left - kMargin, whole.top - kMargin, size.x + 2 * kMargin, size.y + 2 * kMargin}, brush);
  } else if (look.opacity > 0) {
    Brush flat = brush;
    flat.opacity *= look.opacity;
    quad(nullptr, whole, flat, look.fill);
  }
}

void Painter::drawThing(const Sketch& sketch, const Brush& brush) {
  const auto& [object, look, subject, drawing, size] = sketch;
  const Rect whole = engine::around({}, size);
  if (look.drawing == 1) {
    const std::string played = object.name + "_" + object.sequence;
    const std::string next = object.playing && engine_.drawings.has(played) ? engine_.drawings.text(played) : subject;
    if (next != subject) {  // what it becomes appears over it, and then it soon goes, since both differ in shape
      // A short sequence leaves it as much time as one of a second, or it would jump ahead of what lies on it.
      const double length = std::clamp(clipOf(object).seconds, 0.35, 1.0), there = 0.08 / length, gone = 0.16 / length;
      Brush going = brush, coming = brush;
      going.opacity *= std::clamp((gone - share(object)) / (gone - there), 0.0, 1.0);
      coming.opacity *= std::min(1.0, share(object) / there);
      show(picture(drawing, size, brush.space), whole, going);
      show(picture(gallery_.files.drawingOf(next), size, brush.space), whole, coming);
    } else {  // what else plays breathes, and a whole cupboard hardly does
      const double breath = std::min(size.y * 0.03, 4.0);
      const double grows = object.playing ? breath * std::sin(share(object) * 2 * std::numbers::pi) : 0;
      show(picture(drawing, size, brush.space), {whole.left, whole.top - grows, size.x, size.y + grows}, brush);
    }
  } else if (const double side = size.y * look.drawing; side > 0) {
    const bool bundled = drawing.empty() && look.has(Look::Bundled);
    const Gallery::Picture& thing = picture(bundled ? "things/bundle" : drawing, {side, side}, brush.space);
    const double fits = side / std::max({thing.size.x, thing.size.y, 1.0});
    const Point drawn{thing.size.x * fits, thing.size.y * fits};
    // What a close-up is a look at fills it, faint enough for all that lies on it.
    const bool behind = look.where == Look::Where::Corner;
    Brush thin = brush;
    if (behind) thin.opacity *= 0.5;
    const double down = behind ? 0.52 : look.says == Look::Says::Undrawn ? 0.5 : 0.03 + look.drawing / 2;
    show(thing, engine::around({0, whole.top + size.y * down}, drawn), thin);
  }
}

void Painter::drawProgress(const Sketch& sketch, const Brush& brush) {
  const Point& size = sketch.size;
  const Rect line{-0.38 * size.x, size.y / 2 - 12, size.x * 0.76, 4};
  quad(nullptr, {line.left - 1, line.top - 1, line.width + 2, line.height + 2}, brush, rgb(0x3a2d28));
  quad(nullptr, {line.left, line.top, line.width * share(sketch.object), line.height}, brush, rgb(0xffd98a));
}

void Painter::drawLabel(const Object& object, const std::string& text, const Look& look, Point size,
                        const Brush& brush) {
  if (text.empty()) return;
  if (look.where != Look::Where::Corner) return writeLabel(text, look, size, brush);
  Brush name = brush;
  name.tint = without(brush.tint, object.tint);
  names_.push_back([=, this, &look] { writeLabel(text, look, size, name); });
}

void Painter::writeLabel(const std::string& text, const Look& look, Point size, const Brush& brush) {
  Rect area = labelArea(look, size, engine_.display.width());
  TextStyle style;
  if (look.textSize < kTold) style.font = kLabelFont;
  style.colour = look.text;
  if (look.where == Look::Where::Corner) style.align = TextStyle::Align::Left;
  // What is drawn a little smaller, such as an item in its slot, still wants to be read.
  const double scale =
      std::clamp(std::round(10 * std::hypot(brush.space.x.x, brush.space.x.y) / scale_) / 10, 0.7, 1.0);
  const bool free = engine_.config.onPhone() && look.where == Look::Where::Below && look.text.r > 0.5;
  if (free) area = {area.left - area.width / 4, area.top, area.width * 1.5, area.height};
  const double smallest = std::ceil((free ? kLeastOnPhone : kSmallest) / scale);
  Point taken;
  const double grown = look.where == Look::Where::Below ? std::round(size.y / 18) : 0;  // of somebody who talks
  const double wanted = engine_.config.onPhone() ? kOnPhone : look.textSize;
  const auto fits = [&](double widest) {
    style.widest = widest;
    taken = letters_.lay(text, style).size;
    return taken.x <= widest && taken.y <= area.height;
  };
  for (style.size = std::max({wanted, smallest, grown});; --style.size)
    if (fits(area.width) || fits(area.width / kSqueezed) || style.size <= smallest) break;
  // What still is too wide may stand out.
  Brush narrow = brush;
  const double squeeze = std::clamp(area.width / std::max(taken.x, 1.0), kSqueezed, 1.0);
  narrow.space.x = {brush.space.x.x * squeeze, brush.space.x.y * squeeze};
  // The name of a way at the edge of the field stays in the picture.
  const double middle = brush.space({area.left + area.width / 2, 0}).x, right = seen_.x + seen_.w;
  if (free && middle > seen_.x && middle < right) {
    const double half = (taken.x * squeeze / 2 + kFromEdge) * brush.space.x.x;
    area.left += (std::max(seen_.x - middle + half, 0.0) - std::max(middle + half - right, 0.0)) / brush.space.x.x;
  }
  // Those that stand before a picture.
  if (look.text.r > 0.5 && look.where != Look::Where::Middle) style.outline = 2, style.outlineColour = rgb(0x1c1412);
  drawText(text, style, {area.left / squeeze, area.top, area.width / squeeze, area.height}, narrow);
}

void Painter::drawGrid(const Object& object, const Gallery::Picture& picture, const Brush& brush) {
  // The corners keep their size, so they show as much of the picture as they are large.
  const Point first = object.corners[0], second = object.corners[5];
  const double x = std::min((second.x - first.x) / picture.size.x, 0.5),
               y = std::min((second.y - first.y) / picture.size.y, 0.5);
  const std::array<double, 4> across{0, x, 1 - x, 1}, down{0, y, 1 - y, 1};
  for (std::size_t row = 0; row < 3; ++row)
    for (std::size_t column = 0; column < 3; ++column) {
      const Point from = object.corners[row * 4 + column], to = object.corners[row * 4 + column + 5];
      quad(picture.texture.get(), {from.x, from.y, to.x - from.x, to.y - from.y}, brush, {},
           {across[column], down[row], across[column + 1] - across[column], down[row + 1] - down[row]}, picture.opaque,
           picture.number);
    }
}

void Painter::drawParticles(const Object& object, const Brush& brush) {
  if (!engine_.stage.live(object)) return;
  const Object* mask = engine_.stage.find(object.mask);
  Point size = engine_.stage.size(mask ? *mask : object);
  if (size.x <= 0 || size.y <= 0) size = {90, 90};
  const Gallery::Picture& dot = gallery_.get("dot", [] {
    Canvas canvas({16, 16}, 2, 0, 0);
    canvas.fill(disc({}, 3), {}, 0.7, 9);
    canvas.fill(disc({}, 1.5), {}, 1, 1.5);
    return canvas.finish(0);
  });
  const int dots = engine_.display.performanceMode ? 7 : 22;
  for (int i = 0; i < dots; ++i) {
    const auto chance = [&](std::uint32_t of) { return noise({i * 3.0, 0}, of); };
    const double age = std::fmod(time / (1.6 + chance(1)) + chance(2), 1);
    const double x = (chance(3) - 0.5) * size.x + 8 * std::sin(age * 5 + i),
                 y = (chance(4) - 0.5 + 0.3 * (0.5 - age)) * size.y;
    const double large = 8 + 8 * chance(5);
    Brush fading = brush;
    fading.opacity *= std::sin(age * std::numbers::pi);
    show(dot, {x - large / 2, y - large / 2, large, large}, fading, rgb(0xfff0b0));
  }
}

void Painter::show(const Gallery::Picture& picture, const Rect& to, const Brush& brush, Colour colour) {
  if (!picture.texture) return;
  const Point &across = brush.space.x, &down = brush.space.y;
  const bool leans = across.y != 0 || down.x != 0 || across.x < 0 || down.y < 0;
  const Point shown{to.width * across.x, to.height * down.y};
  const bool fits = !leans && ((std::abs(shown.x - picture.size.x) < 1 && std::abs(shown.y - picture.size.y) < 1) ||
                               std::max(shown.x, shown.y) > kLargest);
  // It takes long to turn a picture, and a stretched one is blurred. So what stands still is painted as it stands.
  if (!fits && !brush.frame && picture.file && isDrawing(*picture.file) &&
      pace_.isStill(brush.object, {across, down, {to.width, to.height}})) {
    const Gallery::Picture& standing = gallery_.standing(picture, {to.width, to.height}, brush.space);
    if (!standing.ready && !pace_.isInView(picture.sight)) return;
    if (standing.texture) {
      Brush upright = brush;
      upright.space = {.origin = brush.space({to.left + to.width / 2, to.top + to.height / 2})};
      return show(standing, engine::around({}, standing.size), upright, colour);
    }
  }
  if (!gallery_.ahead) {
    const double points = to.width * to.height * std::abs(across.x * down.y - across.y * down.x) / (scale_ * scale_);
    if (!pace_.admits(picture.sight, points * (leans ? kLeans : 1))) {
      gallery_.complete = false;
      return;
    }
  }
  quad(picture.texture.get(), to, brush, colour, {0, 0, 1, 1}, picture.opaque, picture.number);
}

void Painter::quad(SDL_Texture* texture, const Rect& to, const Brush& brush, Colour colour, const Rect& from,
                   bool opaque, unsigned long content) {
  if (gallery_.ahead) return;
  if (!texture && brush.opacity == 1 && !brush.glow && fading_ == 0 && SDL_RectEquals(&brush.clip, &seen_)) {
    // Nobody sees what lies below a film.
    const auto [low, high] = brush.space.around(to);
    const bool upright = brush.space.x.y == 0 && brush.space.y.x == 0;
    if (upright && low.x <= seen_.x && low.y <= seen_.y && high.x >= seen_.x + seen_.w && high.y >= seen_.y + seen_.h)
      covered_ = std::ssize(sheet_.strokes), gallery_.complete = true;
  }
  const auto byte = [](double value) { return static_cast<Uint8>(std::lround(std::clamp(value, 0.0, 1.0) * 255)); };
  const Uint8 shines = byte(brush.opacity);
  const bool solid = (opaque || !texture) && shines == 255;  // which costs far less
  Rect part = to, shown = from;
  if (const auto frame = brush.frameIn(brush.space)) {
    part = common(to, *frame);
    if (part.width == 0 || part.height == 0) return;
    const double across = from.width / to.width, down = from.height / to.height;
    shown = {from.left + (part.left - to.left) * across, from.top + (part.top - to.top) * down, part.width * across,
             part.height * down};
  }
  pace_.count();
  sheet_.strokes.push_back(
      {.texture = texture,
       .to = part,
       .from = shown,
       .space = brush.space,
       .paint = {byte(colour.r * brush.tint.r), byte(colour.g * brush.tint.g), byte(colour.b * brush.tint.b), shines},
       .clip = {brush.clip.x, brush.clip.y, brush.clip.w, brush.clip.h},
       .blend = brush.glow ? SDL_BLENDMODE_ADD
                : solid    ? SDL_BLENDMODE_NONE
                           : SDL_BLENDMODE_BLEND,
       .content = content});
}

double Painter::detail(const Space& space, Point size) const {
  // In powers of two, so that something that grows is not drawn anew in every frame.
  const double scale = std::max(std::hypot(space.x.x, space.x.y), std::hypot(space.y.x, space.y.y));
  const double wanted =
      scale_ * std::exp2(std::clamp(std::round(std::log2(std::max(scale / scale_, 1e-3))), -2.0, 2.0));
  return std::min(wanted, kLargest / std::max({size.x, size.y, 1.0}));
}

// Drawings are painted as large as they are seen.
const Gallery::Picture& Painter::picture(const std::string& name, Point size, const Space& space) {
  const double zoom = size.x > 0 && size.y > 0 ? detail(space, size) : 0;
  return gallery_.file(name, static_cast<int>(std::lround(size.x * zoom)),
                       static_cast<int>(std::lround(size.y * zoom)));
}

}  // namespace window
