#include "game/puzzles/pour_puzzle.h"

#include <algorithm>

#include "game/core/game.h"
#include "game/rules/early_clicks.h"

namespace game {

namespace {

constexpr double kLift = 34, kPour = 0.9;

PiecePuzzle::State layers(const Names& flasks, int most) {
  PiecePuzzle::State all;
  for (const std::string& flask : flasks)
    for (int i = 0; i < most; ++i) all.push_back(i < std::ssize(flask) ? flask[i] - '0' : 0);
  return all;
}

}  // namespace

PourPuzzle::PourPuzzle(Game& game, PourRows rows)
    : PiecePuzzle(game, rows, layers(rows.flasks, rows.layers), layers(rows.solved, rows.layers)),
      rows_(std::move(rows)) {}

std::string PourPuzzle::layer(int flask, int number) const {
  return piece(flask + 1) + "_layer_" + std::to_string(number + 1);
}

Point PourPuzzle::home(int flask) const {
  return {(flask - (std::ssize(rows_.flasks) - 1) / 2.0) * (rows_.size.x + rows_.gap), kLift};
}

void PourPuzzle::sketch(const std::string& place, Point at) const {
  sketchGround(place, at, {around({home(0).x, 2 * kLift}, rows_.size)});
  const double height = surface(0) - surface(1);
  sketchFlat(stream(), {}, {}, {9, 1}).opacity = 0;
  game.stage[stream()].depth = 3;
  for (int flask = 0; flask < std::ssize(rows_.flasks); ++flask) {
    sketchPiece(piece(flask + 1), rows_.drawing, home(flask), rows_.size);
    for (int i = 0; i < rows_.layers; ++i) {
      Object& liquid = sketchFlat(layer(flask, i), {}, {0, surface(i + 0.5)}, {rows_.size.x * 0.74, height});
      liquid.picture = i == 0 ? "things/liquid_at_the_bottom" : "things/liquid";
      liquid.opacity = 0;
      game.stage.attach(liquid.name, piece(flask + 1));
      if (rows_.bubbles.empty()) continue;
      Object& bubble = game.stage.create(Kind::Sprite, liquid.name + "_bubble", piece(flask + 1));
      bubble.look = "none";
      bubble.y = liquid.y;
      bubble.width = bubble.height = height * 0.8;
      bubble.depth = 1.5;
      bubble.opacity = 0;
    }
    Object& glass = game.stage.create(Kind::Sprite, piece(flask + 1) + "_glass", piece(flask + 1));
    glass.picture = "things/" + rows_.drawing + "_gloss";
    glass.width = rows_.size.x;
    glass.height = rows_.size.y;
    glass.depth = 2;
  }
}

bool PourPuzzle::possible(const State& state) const {
  if (!std::is_permutation(state.begin(), state.end(), start.begin(), start.end())) return false;
  for (std::size_t i = 1; i < state.size(); ++i)  // nothing floats
    if (i % rows_.layers != 0 && state[i] != 0 && state[i - 1] == 0) return false;
  return true;
}

bool PourPuzzle::solved() const {
  for (std::size_t i = 1; i < now.size(); ++i)
    if (i % rows_.layers != 0 && now[i] != now[i - 1]) return false;
  return true;
}

void PourPuzzle::arrange(double seconds) {
  for (int flask = 0; flask < std::ssize(rows_.flasks); ++flask)
    for (int i = 0; i < rows_.layers; ++i) {
      const int kind = now[flask * rows_.layers + i];
      Object& layer = game.stage[this->layer(flask, i)];
      const double from = layer.opacity, to = kind == 0 ? 0 : 1;
      if (kind != 0) layer.tint = rows_.colours[kind - 1];
      const Keys fading{{0, Even, from}, {seconds * 0.35, Even, from}, {seconds * 0.65, Even, to}};
      game.motion.animate(layer.name, Channel::Opacity, fading);
      if (rows_.bubbles.empty()) continue;
      const std::string bubble = layer.name + "_bubble";
      if (kind != 0) game.stage[bubble].picture = "things/" + rows_.bubbles[kind - 1];
      game.motion.animate(bubble, Channel::Opacity, fading);
    }
}

double PourPuzzle::surface(double layers) const { return rows_.size.y * (0.46 - 0.8 * layers / rows_.layers); }

int PourPuzzle::full(int flask) const {
  const auto first = now.begin() + flask * rows_.layers;
  return static_cast<int>(std::find(first, first + rows_.layers, 0) - first);
}

void PourPuzzle::bind() {
  for (int flask = 0; flask < std::ssize(rows_.flasks); ++flask)
    press(piece(flask + 1), [this, flask] { click(flask); });
}

void PourPuzzle::letGo() {
  if (lifted_ >= 0) fly(piece(lifted_ + 1), home(lifted_), 0.15);
  lifted_ = -1;
}

void PourPuzzle::click(int flask) {
  if (lifted_ < 0) {
    if (full(flask) == 0) return refuse(piece(flask + 1));
    sound("click");
    lifted_ = flask;
    for (const std::string& other : shining()) game.stage[other].depth = 2;
    game.stage[piece(flask + 1)].depth = 4;
    return fly(piece(flask + 1), {home(flask).x, home(flask).y - kLift}, 0.15);
  }
  const int from = lifted_;
  letGo();
  if (flask == from) return;
  State next = now;
  const auto top = [&](int of) { return of * rows_.layers + full(of) - 1; };
  const int kind = now[top(from)], room = rows_.layers - full(flask);
  if (room == 0 || (full(flask) > 0 && now[top(flask)] != kind)) return refuse(piece(flask + 1));
  for (int i = 0; i < room && i < full(from) && now[top(from) - i] == kind; ++i)
    std::swap(next[top(from) - i], next[top(flask) + 1 + i]);
  pour(from, flask, rows_.colours[kind - 1]);
  move(next, kPour);
}

// It goes to the other one, leans over it, and comes back. Its water falls as long as it leans.
void PourPuzzle::pour(int from, int to, engine::Colour water) {
  const std::string flask = piece(from + 1);
  const Object& lifted = game.stage[flask];
  const double time = game.earlyClicks->hurried(kPour);
  const double side = from < to ? -1 : 1, lean = side * 1.9;
  const Point over{home(to).x + side * rows_.size.y * 0.45, home(to).y - rows_.size.y * 0.7};
  game.motion.animate(flask, Channel::Position,
                      {{0, Even, lifted.x, lifted.y},
                       {time * 0.35, Both, over.x, over.y},
                       {time * 0.65, Even, over.x, over.y},
                       {time, Both, home(from).x, home(from).y}});
  game.motion.animate(flask, Channel::Angle,
                      {{0, Even, 0}, {time * 0.35, Both, lean}, {time * 0.65, Even, lean}, {time, Both, 0}});
  Object& falling = game.stage[stream()];
  const double top = -rows_.size.y / 2, bottom = surface(full(to));
  falling.tint = water;
  falling.x = home(to).x;
  falling.y = home(to).y + (top + bottom) / 2;
  falling.height = bottom - top;
  game.motion.animate(stream(), Channel::Opacity,
                      {{time * 0.3, Even, 0}, {time * 0.35, Even, 1}, {time * 0.65, Even, 1}, {time * 0.7, Even, 0}});
}

}  // namespace game
