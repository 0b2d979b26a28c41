#include <algorithm>
#include <cmath>

#include "window/sounds/sketch.h"

namespace window {

namespace {

//                       pitch  tones {times the pitch, loudness}                 attack  ring
constexpr Timbre kHarp{    1, {{{1, .050}, {2, .016}, {3, .007}, {4, .003}}},     .006, 2.20};
constexpr Timbre kBox{     1, {{{1, .040}, {2, .004}, {3.98, .012}, {6.1, .003}}}, .003, 1.60};
constexpr Timbre kPipe{    1, {{{1, .045}, {2, .006}, {3, .008}}},                .120, 1.80, 0, {.002, 900, .5}};
constexpr Timbre kStrings{ 1, {{{1, .017}, {2, .009}, {3, .005}, {4, .002}}},    1.400, 5.50};
constexpr Timbre kBass{    1, {{{1, .055}, {2, .025}, {3, .006}}},                .040, 2.60};
constexpr Timbre kDrum{    1, {{{1, .060}, {1.6, .030}}},                         .004,  .45, -.4, {.01, 200, .1}};

using Steps = std::array<int, 7>;
constexpr Steps kBright{0, 2, 4, 6, 7, 9, 11}, kWarm{0, 2, 4, 5, 7, 9, 11}, kOld{0, 2, 3, 5, 7, 9, 10},
    kDark{0, 2, 3, 5, 7, 8, 10}, kStrange{0, 1, 4, 5, 7, 8, 10};

// A theme is a scale, two rows of chords (the steps that they stand on) that take turns, who leads in each, and how
// many notes a bar of four beats has. The rest is chance, so that one can listen for an hour. All keep to the white
// keys (but for danger), so that the phrases for what is won fit in.
using Chords = std::array<int, 4>;
constexpr struct Theme {
  std::string_view words;
  double beat, ground;  // seconds, Hertz
  const Steps& scale;
  std::array<Chords, 2> chords;
  std::array<const Timbre*, 2> leads;
  int notes;
  bool drum = false;
} kThemes[]{
    {"danger fight attack scare scream dem", .42, 164.8, kStrange, {{{0, 1, 0, 5}, {0, 5, 3, 1}}}, {&kHarp, &kBox}, 5,
     true},
    {"flashback memories", 1.0, 110.0, kDark, {{{0, 5, 3, 4}, {5, 6, 2, 0}}}, {&kBox, &kPipe}, 3},
    {"maintheme menu credits preintro", .85, 130.8, kWarm, {{{0, 5, 3, 4}, {3, 0, 1, 4}}}, {&kHarp, &kPipe}, 5},
    {"vid intro outro fly magic_sphere", .95, 110.0, kDark, {{{0, 5, 2, 6}, {5, 3, 0, 4}}}, {&kPipe, &kHarp}, 3},
    {"ho", .75, 174.6, kBright, {{{0, 1, 4, 0}, {5, 2, 1, 4}}}, {&kBox, &kHarp}, 4},
    {"mg puzzle", .65, 146.8, kOld, {{{0, 3, 0, 6}, {2, 6, 3, 0}}}, {&kBox, &kHarp}, 5},
    // The town, and what it hides, by turns.
    {"track1 track5", .90, 130.8, kWarm, {{{0, 5, 1, 4}, {3, 2, 5, 4}}}, {&kHarp, &kPipe}, 4},
    {"track2 track6", 1.05, 110.0, kDark, {{{0, 5, 2, 6}, {3, 0, 5, 4}}}, {&kPipe, &kHarp}, 2},
    {"track3 track7", .95, 146.8, kOld, {{{0, 3, 6, 0}, {2, 6, 0, 3}}}, {&kHarp, &kPipe}, 4},
    {"", 1.10, 110.0, kDark, {{{0, 3, 5, 4}, {5, 2, 6, 0}}}, {&kBox, &kPipe}, 3},
};

class Composer {
 public:
  Composer(const Theme& theme, Chance chance) : theme_(theme), chance_(chance) {}

  Passage bar() {
    const int line = bar_ / 4, place = bar_ % 4;
    if (place == 0) begin(line);
    ++bar_;

    Passage bar{{}, 4 * theme_.beat};
    const int stands = theme_.chords[line % 2u][static_cast<std::size_t>(place)];
    const int chord = stands > 3 ? stands - 7 : stands;
    for (const int step : {0, 4, 9}) {  // wide apart, so that nothing growls; and they end with their chord
      const double loudness = chance_.between(.6, .9), side = step / 9.0 - .5;
      bar.notes.push_back({0, &kStrings, pitch(chord + step), loudness, theme_.beat, side});
      // Another plays the same, not quite in tune with the first: that makes them warm.
      bar.notes.push_back({0, &kStrings, 1.003 * pitch(chord + step), loudness / 3, theme_.beat, -side});
    }
    bar.notes.push_back({0, &kBass, pitch(chord) / 2, .8});
    if (theme_.drum)
      for (const double beat : {0.0, 1.5, 2.0, 3.0})
        bar.notes.push_back({beat * theme_.beat, &kDrum, 70, beat == 0 ? 1 : chance_.between(.4, .7)});
    if (line % 4 >= 2) ripple(bar, chord);
    if (!rests_) sing(bar, line, place, chord);
    std::stable_sort(bar.notes.begin(), bar.notes.end(), [](const Note& a, const Note& b) { return a.at < b.at; });
    return bar;
  }

 private:
  struct Tone {
    double beat;
    int step;  // above the chord
  };
  using Tune = std::vector<Tone>;

  // Each row of chords has a tune, which is heard twice before another one takes its place: something is always known,
  // and something new. Now and then the strings are alone.
  void begin(int line) {
    if (line % 4 < 2) tunes_[line % 2u] = invent();
    rests_ = line > 0 && !rests_ && chance_.below(4) == 0;
  }

  // What has been heard before comes back with more life below it: the chord, one note after another.
  void ripple(Passage& bar, int chord) {
    constexpr std::array kSteps{4, 7, 9, 11, 9, 7};
    for (std::size_t i = 0; i < kSteps.size(); ++i)
      bar.notes.push_back({(1 + static_cast<double>(i)) / 2 * theme_.beat, &kHarp, pitch(chord + kSteps[i]),
                           chance_.between(.2, .35), 1, -.4});
  }

  // Question, answer, question, and a breath.
  void sing(Passage& bar, int line, int place, int chord) {
    const Timbre* const lead = theme_.leads[line % 2u];
    if (place == 3) return bar.notes.push_back({2 * theme_.beat, lead, pitch(chord + 7), .6, 1.5, .2});
    for (const Tone& tone : tunes_[line % 2u]) {
      if (chance_.below(6) == 0) continue;
      const int step = place == 1 ? 4 - tone.step : tone.step;
      // Not quite on the beat: nobody is a clock.
      const double at = std::max(0.0, tone.beat * theme_.beat + chance_.between(-.012, .02));
      bar.notes.push_back({at, lead, 2 * pitch(chord + step), chance_.between(.55, 1), 1, .2});
    }
  }

  // Steps of the chord on the beats, and neighbours between them, fit whatever is played below. Each is near the last,
  // as in what people sing.
  Tune invent() {
    constexpr std::array kOnBeat{0, 2, 4, 7}, kBetween{1, 2, 4, 5};
    Tune tune;
    int last = 2 + 2 * chance_.below(2);
    for (int eighth = 0; eighth < 8; ++eighth) {
      const int missing = theme_.notes - static_cast<int>(tune.size());
      if (chance_.below(8 - eighth) >= missing) continue;
      int step = last;
      while (step == last || std::abs(step - last) > 3)
        step = (eighth % 2 ? kBetween : kOnBeat)[static_cast<std::size_t>(chance_.below(4))];
      tune.push_back({eighth / 2.0, last = step});
    }
    return tune;
  }

  double pitch(int step) const {
    const int octave = step >= 0 ? step / 7 : (step - 6) / 7;
    return theme_.ground * std::exp2(octave + theme_.scale[static_cast<std::size_t>(step - 7 * octave)] / 12.0);
  }

  const Theme& theme_;
  Chance chance_;
  std::array<Tune, 2> tunes_;
  bool rests_ = false;
  int bar_ = 0;
};

}  // namespace

Score music(const std::string& name, Chance chance) {
  Composer composer(rowFor(kThemes, name), chance);
  Passage first = composer.bar();
  return {std::move(first), [composer]() mutable { return composer.bar(); }, {}};
}

}  // namespace window
