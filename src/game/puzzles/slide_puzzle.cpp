#include "game/puzzles/slide_puzzle.h"

#include <algorithm>
#include <numbers>

#include "game/core/game.h"

namespace game {

namespace {

constexpr double kQuarter = std::numbers::pi / 2;
constexpr Point kTurner{30, 30};

// Which piece lies on each place, and then how each is turned.
PiecePuzzle::State both(std::vector<int> pieces, const std::vector<int>& turned) {
  pieces.insert(pieces.end(), turned.begin(), turned.end());
  return pieces;
}

}  // namespace

SlidePuzzle::SlidePuzzle(Game& game, SlideRows rows)
    : PiecePuzzle(game, rows, both(rows.start, rows.turned), both(rows.solved, std::vector<int>(rows.turned.size()))),
      rows_(std::move(rows)) {}

void SlidePuzzle::sketch(const std::string& place, Point at) const {
  sketchGround(place, at, aroundAll(rows_.places, rows_.size));
  for (std::size_t i = 0; i < rows_.ways.size(); ++i) {
    const auto& [from, to] = rows_.ways[i];
    Object& way = sketchFlat(prefix + "way_" + std::to_string(i + 1), {1, 1, 1}, {}, {0, 12});
    way.picture = "things/groove";
    span(way, rows_.places[from - 1], rows_.places[to - 1]);
  }
  for (int i = 0; i < std::ssize(rows_.places); ++i) {
    const std::string ground = rows_.grounds.empty() ? "socket" : rows_.grounds[kind(rows_.solved[i])];
    sketchPiece(spot(i), ground, rows_.places[i], rows_.size);
  }
  const Point size = pieceSize();
  const auto home = [this](int piece) {
    return rows_.places[std::ranges::find(rows_.solved, piece) - rows_.solved.begin()];
  };
  Point whole;
  for (const int piece : rows_.solved)
    if (piece != 0)
      whole = {std::max(whole.x, 2 * home(piece).x + size.x), std::max(whole.y, 2 * home(piece).y + size.y)};
  for (const int piece : rows_.start) {
    if (piece == 0) continue;
    const bool own = rows_.picture.empty();
    Object& drawn = sketchPiece(this->piece(piece), own ? rows_.drawings[kind(piece) - 1] : "", {}, size);
    drawn.depth = 4;
    if (own) continue;
    cut(drawn, rows_.picture, whole, home(piece));
    Object& edge = game.stage[this->piece(piece) + "_focus"];
    edge.picture = "things/golden_edge";
    edge.width = size.x;
    edge.height = size.y;
  }
  if (rows_.turned.empty()) return;
  for (int i = 0; i < places(); ++i) {
    const Point corner{rows_.places[i].x + rows_.size.x / 2 - 14, rows_.places[i].y - rows_.size.y / 2 + 14};
    sketchPiece(turner(i), "pale_turn", corner, kTurner).depth = 6;
    Object& bright = game.stage[turner(i) + "_focus"];
    bright.picture = "things/turn";
    bright.width = kTurner.x;
    bright.height = kTurner.y;
  }
}

// The parts of one picture touch; other pieces leave something of their places to be seen.
Point SlidePuzzle::pieceSize() const {
  const double share = rows_.picture.empty() ? 0.82 : 1;
  return {rows_.size.x * share, rows_.size.y * share};
}

bool SlidePuzzle::possible(const State& state) const {
  return state.size() == start.size() && std::is_permutation(state.begin(), state.begin() + places(), start.begin()) &&
         std::all_of(state.begin() + places(), state.end(), [](int quarters) { return quarters >= 0 && quarters < 4; });
}

bool SlidePuzzle::solved() const {
  const auto alike = [this](int one, int other) { return kind(one) == kind(other); };
  return std::equal(now.begin(), now.begin() + places(), solution.begin(), alike) &&
         std::equal(now.begin() + places(), now.end(), solution.begin() + places());
}

bool SlidePuzzle::isHome(int place) const {
  const int here = kind(now[place]), wanted = kind(solution[place]);
  const bool anyones = !rows_.grounds.empty() && rows_.grounds[wanted] == rows_.grounds.front();
  return here == wanted && !anyones && (rows_.turned.empty() || turnOf(now[place]) == 0);
}

void SlidePuzzle::arrange(double seconds) {
  const bool turns = !rows_.turned.empty();
  for (int place = 0; place < places(); ++place) {
    if (turns) game.stage[turner(place)].visible = game.stage[turner(place)].input = now[place] != 0;
    if (now[place] == 0) continue;
    fly(piece(now[place]), rows_.places[place], seconds);
    if (turns) turn(piece(now[place]), turnOf(now[place]) * kQuarter, seconds);
    glow(piece(now[place]), isHome(place) ? 0.45 : 0, seconds + 0.2);
  }
}

void SlidePuzzle::bind() {
  for (const int piece : rows_.start)
    if (piece != 0)
      press(
          this->piece(piece), [this, piece] { click(piece); },
          [this, piece] { return !freeBeside(placeOf(piece)).empty(); });
  if (rows_.turned.empty()) return;
  for (int place = 0; place < places(); ++place) {
    pressButton(turner(place), [this, place] { rotate(place); });
    showTurner(game.stage[turner(place)], [place] { return place; });
  }
  for (const int piece : rows_.start)
    if (piece != 0) showTurner(game.stage[this->piece(piece)], [this, piece] { return placeOf(piece); });
  arrange(0);  // there is nothing to turn on a free place
}

// The small buttons are pale until the pointer comes to their tile, so that the picture is seen.
void SlidePuzzle::showTurner(Object& under, const std::function<int()>& place) {
  under.onEnter = [this, place, before = under.onEnter](const engine::PointerEvent& event) {
    before(event);
    shown_ = place();
    shine(turner(shown_), 1, 0.2);
  };
  under.onLeave = [this, before = under.onLeave](const engine::PointerEvent& event) {
    before(event);
    shine(turner(shown_), 0, 0.2);
  };
}

int SlidePuzzle::placeOf(int piece) const {
  return static_cast<int>(std::find(now.begin(), now.begin() + places(), piece) - now.begin());
}

void SlidePuzzle::rotate(int place) {
  letGo();
  if (now[place] == 0) return;
  State next = now;
  int& quarters = next[places() + now[place] - 1];
  quarters = (quarters + 3) % 4;
  move(next);
}

std::vector<int> SlidePuzzle::freeBeside(int place) const {
  std::vector<int> free;
  for (const auto& [from, to] : rows_.ways)
    for (const auto& [here, there] : {std::pair(from, to), std::pair(to, from)})
      if (here == place + 1 && now[there - 1] == 0) free.push_back(there - 1);
  return free;
}

void SlidePuzzle::click(int piece) {
  const bool again = selected_ == piece;
  letGo();
  if (again) return;
  const int from = placeOf(piece);
  const std::vector<int> free = freeBeside(from);
  if (free.size() == 1) return slide(from, free.front());
  selected_ = piece;
  sound("click");
  for (const int to : free) {
    const Action go = [this, from, to] { slide(from, to); };
    press(spot(to), go);
    glow(spot(to), 0.8, 0.2);
  }
}

void SlidePuzzle::slide(int from, int to) {
  letGo();
  State next = now;
  std::swap(next[from], next[to]);
  move(next);
}

void SlidePuzzle::letGo() {
  if (std::exchange(selected_, 0) == 0) return;
  for (int place = 0; place < places(); ++place) {
    game.stage[spot(place)].input = false;
    glow(spot(place), 0, 0.2);
  }
}

Names SlidePuzzle::loose() const {
  Names pieces;
  for (const int piece : rows_.start)
    if (piece != 0) pieces.push_back(this->piece(piece));
  return pieces;
}

Names SlidePuzzle::shining() const {
  Names pieces;
  for (int place = 0; place < places(); ++place)
    if (now[place] != 0) pieces.push_back(piece(now[place]));
  return pieces;
}

}  // namespace game
