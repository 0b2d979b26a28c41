#include "window/looks.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

#include "window/places/places.h"

namespace window {

// What a row's drawing is told about the one thing that it draws.
struct Drawn {
  const Look& look;
  Rect area;           // around the origin
  std::uint32_t seed;  // of the subject
  double share;

  double width() const { return area.width; }
  double height() const { return area.height; }
  double least() const { return std::min(area.width, area.height); }
  Rect inner(double edge) const {
    return {area.left + edge, area.top + edge, area.width - 2 * edge, area.height - 2 * edge};
  }
};

namespace {

constexpr Colour kInk = rgb(0x3a2820), kPaper = rgb(0xf3e6c8), kLight = rgb(0xfff3d6), kNight = rgb(0x1c1412),
                 kWood = rgb(0x6b4530), kBrass = rgb(0xdba84a);

template <std::size_t N>
Colour oneOf(const std::array<Colour, N>& colours, std::uint32_t seed) {
  return colours[seed % N];
}

constexpr std::array kBright{rgb(0xc8553d), rgb(0x2f7f86), rgb(0xd08c22), rgb(0x5b7f3a),
                             rgb(0x7a4f8f), rgb(0x2f5f9e), rgb(0xb23a5e), rgb(0x8a5a33)};

// A sheet that lies a little above what is behind it.
void sheet(Canvas& canvas, const Drawn& drawn) {
  const Look& look = drawn.look;
  const Rect& area = drawn.area;
  canvas.fill(box({area.left + 1, area.top + 3, area.width, area.height}, look.corner), kNight, 0.4 * look.opacity, 8);
  const Shape whole = box(area, look.corner);
  canvas.fill(whole, look.fill, look.opacity);
  canvas.fill(within(whole, [&](Point p) { return area.top + area.height * 0.7 - p.y; }), look.ink, 0.10,
              drawn.least() * 0.5);
  canvas.fill(edge(box(drawn.inner(look.border / 2 + 0.5), look.corner), look.border), look.ink);
}

// What is pressed, and what things lie in.
void wood(Canvas& canvas, const Drawn& drawn) {
  const Look& look = drawn.look;
  const Rect& area = drawn.area;
  canvas.fill(box({area.left + 1, area.top + 3, area.width, area.height}, look.corner), kNight, 0.45, 8);
  canvas.fill(box(area, look.corner), look.ink);
  const Shape inside = box(drawn.inner(look.border), look.corner - look.border);
  canvas.fill(inside, look.fill);
  canvas.fill(within(inside, [&](Point p) { return p.y; }), kLight, 0.12, drawn.height() * 0.6);
  const Shape grain = [&](Point p) {
    return std::abs(std::fmod(p.y + 900 + 14 * noise({p.x / 90, p.y / 30}, drawn.seed), 8) - 4) - 0.4;
  };
  canvas.fill(within(inside, grain), look.ink, 0.2, 1.5);
  canvas.fill(edge(box(drawn.inner(look.border + 2), look.corner - look.border - 2), 1.4), kBrass, 0.85);
}

// The shadow of what stands in a place.
void ground(Canvas& canvas, const Drawn& drawn) {
  const Point half{drawn.width() * 0.32, drawn.height() * 0.06};
  const double y = drawn.height() * 0.36;
  canvas.fill([=](Point p) { return std::hypot(p.x / half.x, (p.y - y) / half.y) - 1; }, kNight, drawn.look.opacity, 1);
}

void coin(Canvas& canvas, Point at, double r, Colour fill) {
  canvas.fill(disc({at.x, at.y + 2.5}, r + 2), kNight, 0.5, 7);
  for (const auto& [edge, colour] : {std::pair(-1.5, kInk), {0.0, kBrass}, {2.5, kInk}, {3.5, fill}})
    canvas.fill(disc(at, r - edge), colour);
}

void arrow(Canvas& canvas, const Drawn& drawn, int up) {
  const double r = std::min(drawn.least() * 0.24, 20.0), arm = r * 0.36;
  const Point at{0, -drawn.height() * 0.1}, tip{0, at.y - up * arm};
  coin(canvas, at, r, drawn.look.fill);
  for (const Point end : {Point{-arm, at.y}, {arm, at.y}, {0, at.y + up * arm * 1.2}})
    canvas.fill(stroke(tip, end, r * 0.17), kLight);
}
void wayOn(Canvas& canvas, const Drawn& drawn) { arrow(canvas, drawn, 1); }
void wayBack(Canvas& canvas, const Drawn& drawn) { arrow(canvas, drawn, -1); }

// A closer look.
void loupe(Canvas& canvas, const Drawn& drawn) {
  const double r = drawn.least() * 0.29, far = r * 1.32;
  for (const auto& [width, colour] : {std::pair(7.5, kInk), std::pair(4.0, drawn.look.ink)})
    canvas.fill(stroke({r * 0.76, r * 0.76}, {far, far}, width), colour);
  coin(canvas, {}, r, drawn.look.fill);
}

// Somebody of whom there is no drawing yet.
void bust(Canvas& canvas, const Drawn& drawn) {
  const Rect& area = drawn.area;
  const double r = std::min(area.width * 0.2, area.height * 0.14), line = r * 0.13;
  const double y = area.top + r * 1.5, neck = y + r * 1.05, foot = area.top + area.height * 0.71;
  const Colour cloak = mixed(oneOf(kBright, drawn.seed), kNight, 0.25);
  const auto inked = [&](const Shape& shape, Colour colour) {
    canvas.fill(shape, colour);
    canvas.fill(edge(shape, line), drawn.look.ink);
  };
  inked(within(box({-r * 2, neck, r * 4, area.height}, r * 1.5), box({-r * 2, neck, r * 4, foot - neck}, r * 0.4)),
        cloak);
  inked(disc({0, y - r * 0.08}, r * 1.25), mixed(cloak, kNight, 0.45));
  inked(disc({0, y + r * 0.12}, r), drawn.look.fill);
  for (const double x : {-0.36, 0.36}) canvas.fill(disc({x * r, y}, r * 0.11), drawn.look.ink);
  const Shape smile = edge(disc({0, y + r * 0.3}, r * 0.36), line * 0.8);
  canvas.fill(within(smile, [=](Point p) { return y + r * 0.46 - p.y; }), drawn.look.ink);
}

void tile(Canvas& canvas, const Drawn& drawn) {
  sheet(canvas, drawn);
  const Shape inside = box(drawn.inner(drawn.look.border + 3), std::max(drawn.look.corner - 3, 0.0));
  canvas.fill(edge(inside, 1.2), kLight, 0.5);
}

void border(Canvas& canvas, const Drawn& drawn) {
  const Look& look = drawn.look;
  canvas.fill(edge(box(drawn.area, look.corner), look.border + 8), kNight, 0.35, 8);
  canvas.fill(edge(box(drawn.area, look.corner), look.border), look.ink);
  canvas.fill(edge(box(drawn.area, look.corner), 1.6), look.fill);
}

void halo(Canvas& canvas, const Drawn& drawn) {
  const Point half{drawn.width() / 2, drawn.height() / 2};
  const double reach = drawn.least() / 2;  // it is gone before the edge, however coarsely it is drawn
  canvas.fill([=](Point p) { return (std::hypot(p.x / half.x, p.y / half.y) - 0.5) * reach; }, drawn.look.fill,
              drawn.look.opacity, reach);
}

// Light around what is meant. Its dark rim shows it on bright things as well.
void ring(Canvas& canvas, const Drawn& drawn) {
  const double width = drawn.look.border;
  const Rect area = drawn.inner(2.5 * width);
  const Shape round = box(area, std::min(drawn.look.corner, area.width / 2));
  canvas.fill(edge(round, 2 * width), drawn.look.ink, 0.5, 3 * width);
  canvas.fill(edge(round, 1.6 * width), drawn.look.fill, 0.95, 2 * width);
  canvas.fill(edge(round, width), kLight);
}

void note(Canvas& canvas, const Drawn& drawn) {
  const Rect& area = drawn.area;
  const double fold = drawn.least() * 0.14, right = area.left + area.width;
  const Shape cut = [=](Point p) { return (p.x - right - (p.y - area.top) + fold) / std::numbers::sqrt2; };
  const Shape whole = within(box(area, drawn.look.corner), cut);
  canvas.fill(box({area.left + 1, area.top + 4, area.width, area.height}, 3), kNight, 0.4, 9);
  canvas.fill(whole, drawn.look.fill);
  for (double y = area.top + 26; y < area.top + area.height - 12; y += 22)
    canvas.fill(stroke({area.left + 14, y}, {right - 14, y}, 1), rgb(0x8fa3a8), 0.35);
  canvas.fill(edge(whole, drawn.look.border), drawn.look.ink, 0.8);
  canvas.fill(polygon({{right - fold, area.top}, {right, area.top + fold}, {right - fold, area.top + fold}}),
              rgb(0xdcc9a0));
}

// A ring of brass that closes.
void dial(Canvas& canvas, const Drawn& drawn) {
  constexpr double turn = 2 * std::numbers::pi;
  const double r = drawn.least() / 2 - drawn.look.border / 2, inner = r * 0.66;
  canvas.fill(disc({1, 3}, r), kNight, 0.45, 8);
  canvas.fill(disc({}, r), drawn.look.ink);
  const Shape gone = [&](Point p) {
    const double angle = std::atan2(p.x, -p.y);
    return (angle < 0 ? angle + turn : angle) < drawn.share * turn ? -1.0 : 1.0;
  };
  const Shape ring = edge(disc({}, (r + inner) / 2), r - inner - 2 * drawn.look.border);
  canvas.fill(ring, kWood);
  canvas.fill(within(ring, gone), kBrass);
  canvas.fill(disc({}, inner), drawn.share < 1 ? mixed(drawn.look.fill, kWood, 0.3) : drawn.look.fill);
  canvas.fill(edge(disc({}, inner - 3), 1.2), drawn.look.ink, 0.5);
}

// What she says to herself. It fades to both sides, and leaves what stands there alone.
void band(Canvas& canvas, const Drawn& drawn) {
  const Rect& area = drawn.area;
  constexpr double fades = 110;
  const double wide = area.width / 2 - fades * 0.65;
  const auto dark = [=](Point p) { return std::max(std::abs(p.x) - wide, (std::abs(p.y) - area.height / 2) * fades); };
  canvas.fill({dark, area}, drawn.look.fill, 0.93, fades);
  for (const double y : {area.top + 4, area.top + area.height - 4})
    canvas.fill([=](Point p) { return std::abs(p.y - y) - 1.2 * (0.85 - std::abs(p.x) / wide); }, kBrass, 0.8);
}

// Hardly more than a trace.
void quiet(Canvas& canvas, const Drawn& drawn) {
  const Shape whole = box(drawn.inner(2), drawn.look.corner);
  canvas.fill(whole, drawn.look.fill, drawn.look.opacity, 5);
  canvas.fill(edge(whole, drawn.look.border), drawn.look.ink, 0.55);
}

void film(Canvas& canvas, const Drawn& drawn) {
  sheet(canvas, drawn);
  const Rect area = drawn.inner(drawn.look.border + 5);
  for (double x = area.left + 4; x < area.left + area.width - 8; x += 16)
    for (const double y : {area.top, area.top + area.height - 6}) canvas.fill(box({x, y, 8, 6}, 1.5), kPaper, 0.25);
}

struct Light {
  Colour sky, low, far, near;
};
constexpr std::array kLights{
    Light{rgb(0x7f9fb4), rgb(0xf0dcb8), rgb(0x9fae9f), rgb(0x7d8a68)},  // a clear morning
    Light{rgb(0x5d6f92), rgb(0xe9b99a), rgb(0x8f7f92), rgb(0x6b6274)},  // dusk
    Light{rgb(0x86ad9f), rgb(0xe6e4bd), rgb(0x87a585), rgb(0x5f7d5c)},  // under trees
    Light{rgb(0xb08f74), rgb(0xf2dfb9), rgb(0xb99f7c), rgb(0x8f7352)},  // sand and old walls
    Light{rgb(0x6f8aa6), rgb(0xd5dde0), rgb(0x93a6b3), rgb(0x6d8190)},  // mist
    Light{rgb(0x8d7fa6), rgb(0xecd0cd), rgb(0xa392ae), rgb(0x776a86)},  // heather
    Light{rgb(0x5f9396), rgb(0xdfe2c4), rgb(0x7fa69f), rgb(0x4f7c7b)},  // by the water
    Light{rgb(0xa6755f), rgb(0xf3cf9f), rgb(0xa97f6a), rgb(0x7d5a4e)},  // embers
};

// Seen from near: a table, a wall, a floor.
void closeUp(Canvas& canvas, const Drawn& drawn) {
  const Light& light = kLights[drawn.seed % kLights.size()];
  const Rect& area = drawn.area;
  canvas.fill(box(area, drawn.look.corner), kPaper);
  const Shape painted = box(drawn.inner(9), 10);
  const Colour middle = mixed(light.low, light.far, 0.25), edges = mixed(light.far, light.near, 0.5);
  canvas.fill(painted, edges, 1, 5);
  canvas.fill(within(painted, [&](Point p) { return std::hypot(p.x / area.width, p.y / area.height) * 2 - 0.6; }),
              middle, 1, 0.9);
  const double table = area.top + area.height * 0.68;
  canvas.fill(within(painted,
                     [&](Point p) {
                       return table + 6 * noise({p.x / 70 + 50, 0}, drawn.seed) - p.y;
                     }),
              light.near, 0.45, 3);
  canvas.fill(edge(box(area, drawn.look.corner), drawn.look.border), drawn.look.ink, 0.8);
}

using Says = Look::Says;
using Where = Look::Where;
using enum Look::Habit;

constexpr Colour kNone{};
constexpr std::array kLooks{
    // name, shape, fill, ink, opacity of the fill, border, corner; text: which, where, size, colour;
    // detail, drawing, habits
    Look{"backdrop", nullptr, kNone, kNone, 0, 0, 0, Says::Label, Where::Corner, 22, kLight, 1, 0, Lives},
    Look{"zone", closeUp, kNone, kInk, 1, 2, 8, Says::Label, Where::Corner, 18, kLight, 1, 0.86},
    Look{"wall", closeUp, kNone, kInk, 1, 2, 8, Says::Label, Where::Corner, 18, kLight},  // behind an illustration
    Look{"item", sheet, kPaper, kInk, 1, 1.5, 8, Says::Label, Where::Below, 15, kInk, 1, 0.52, Bundled},
    Look{"lying", sheet, kPaper, kInk, 1, 1.5, 8, Says::Label, Where::Below, 15, kInk, 1, 0.52, Lies},
    Look{"find", ground, kNone, kNone, 0.4, 0, 0, Says::Undrawn, Where::Below, 15, kLight, 0.5, 0.8, Bundled},
    Look{"place", halo, kLight, kNone, 0.3, 0, 0, Says::Label, Where::Below, 15, kLight, 0.5},  // something to do
    Look{"way_on", wayOn, kWood, kInk, 1, 0, 0, Says::Label, Where::Below, 15, kLight},
    Look{"way_back", wayBack, kWood, kInk, 1, 0, 0, Says::Label, Where::Below, 15, kLight},
    Look{"loupe", loupe, kPaper, kBrass, 1, 0, 0, Says::Undrawn, Where::Below, 15, kLight, 1, 0.36},
    Look{"character", bust, rgb(0xe6c3a0), kInk, 1, 0, 0, Says::Label, Where::Below, 16, kLight, 1, 0, Lives},
    Look{"creature", nullptr, kNone, kNone, 0, 0, 0, Says::Label, Where::Below, 16, kLight, 1, 0.74, Lives},
    Look{"puzzle", tile, rgb(0xd7b27c), rgb(0x6b4526), 1, 2, 8, Says::Label, Where::Middle, 17, kInk},
    Look{"panel", tile, kPaper, kInk, 1, 2.5, 10, Says::Label, Where::Middle, 19, kInk},
    Look{"tray", wood, rgb(0x50321f), rgb(0x2a1a12), 1, 2, 10},
    Look{"button", wood, kWood, rgb(0x2a1a12), 1, 2, 11, Says::Label, Where::Middle, 19, kLight},
    Look{"slot", quiet, rgb(0x3a1f0c), kInk, 0.28, 1.5, 8, Says::Label, Where::Middle, 14, kLight},
    Look{"frame", border, kBrass, kInk, 1, 8, 8},
    Look{"glow", halo, rgb(0xffe3a0), kNone, 0.9, 0, 0, Says::Nothing, Where::Middle, 0, kNone, 0.5},
    Look{"ring", ring, rgb(0xffb52e), kNight, 1, 5, 100, Says::Nothing},
    Look{"lit", ring, rgb(0xffb52e), kNight, 1, 4, 10, Says::Nothing},  // a card
    Look{"black", nullptr, rgb(0), kNone, 1, 0, 0, Says::Label, Where::Middle, 22, kLight},
    Look{"shade", nullptr, kNight, kNone, 0.6, 0, 0, Says::Label, Where::Middle, 20, kLight},
    Look{"caption", band, kNight, kNone, 1, 0, 0},
    Look{"note", note, rgb(0xfaf3dd), rgb(0x8a6f4a), 1, 1.5, 2, Says::Label, Where::Middle, 18, kInk},
    Look{"dial", dial, kPaper, rgb(0x2a1a12), 1, 3, 0, Says::Label, Where::Middle, 20, kInk, 1, 0, Fills},
    Look{"decor", quiet, kPaper, kInk, 0.4, 1.3, 18, Says::Undrawn, Where::Below, 14, kInk, 1, 0.9, Shy},
    Look{"scenery", quiet, kPaper, kInk, 0.3, 1.3, 18, Says::Undrawn, Where::Below, 14, kInk, 1, 0.9, Shy},
    Look{"whole", nullptr, kNone, kNone, 0, 0, 0, Says::Nothing},  // what the close-up around it is a picture of
    Look{"thing", nullptr, kNone, kNone, 0, 0, 0, Says::Nothing, Where::Middle, 0, kNone, 1, 1, Lives},  // only that
    Look{"film", film, rgb(0x2b2730), rgb(0x111014), 0.92, 2, 6, Says::Label, Where::Middle, 16, kLight},
    Look{"flat", nullptr, rgb(0xffffff), kNone, 1, 0, 0},
    Look{"none", nullptr, kNone, kNone, 0, 0, 0, Says::Nothing, Where::Middle, 0, kNone, 1, 0, Lives},
};

const Look* named(std::string_view name) {
  const auto found = std::find_if(kLooks.begin(), kLooks.end(), [&](const Look& look) { return look.name == name; });
  return found == kLooks.end() ? nullptr : &*found;
}

}  // namespace

const Look& lookOf(const engine::Object& object, bool isDrawn) {
  const Look* const look = named(placeNamed(object.look) ? "backdrop" : object.look);
  if (!look) return *named(object.kind == engine::Kind::Video ? "film" : "decor");
  return isDrawn && look->name == "character" ? *named("creature") : *look;
}

std::vector<std::string> looks() {
  std::vector<std::string> names = placeNames();
  for (const Look& look : kLooks) names.emplace_back(look.name);
  return names;
}

std::string labelOf(const engine::Object& object, const Look& look) {
  return look.says == Says::Nothing ? "" : object.label;
}

Rect labelArea(const Look& look, Point size, double seen) {
  const double edge = look.border + 3;
  const Rect inner{-size.x / 2 + edge, -size.y / 2 + edge, size.x - 2 * edge, size.y - 2 * edge};
  if (look.where == Where::Below) {
    const double drawn = look.says == Says::Label && look.drawing > 0 ? look.drawing + 0.05 : 0.6;
    return {inner.left, inner.top + inner.height * drawn, inner.width, inner.height * (1 - drawn)};
  }
  if (look.where == Where::Middle) return inner;
  // A narrow field shows only the middle of a wide place.
  const double left = std::max(-size.x / 2, -seen / 2) + 20;
  return {left, -size.y / 2 + 14, -2 * left, 28};
}

Surface sketch(const Look& look, Point size, const std::string& subject, double share, double zoom) {
  const std::uint32_t seed = hashOf(subject);
  Canvas canvas({size.x + 2 * kMargin, size.y + 2 * kMargin}, zoom * look.detail, seed, 1.1);
  look.draw(canvas, {look, {-size.x / 2, -size.y / 2, size.x, size.y}, seed, share});
  return canvas.finish(0.06);
}

}  // namespace window
