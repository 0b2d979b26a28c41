#include <algorithm>
#include <cmath>

#include "window/sounds/sketch.h"

namespace window {

namespace {

//                       pitch  tones {times the pitch, loudness}                 attack  ring
// clang-format off
constexpr Timbre kHarp{    1, {{{1, .050}, {2, .016}, {3, .007}, {4, .003}}},     .006, 2.20};
constexpr Timbre kBox{     1, {{{1, .040}, {2, .004}, {3.98, .012}, {6.1, .003}}}, .003, 1.60};
constexpr Timbre kPipe{    1, {{{1, .045}, {2, .006}, {3, .008}}},                .120, 1.80, 0, {.002, 900, .5}};
constexpr Timbre kStrings{ 1, {{{1, .022}, {2, .010}, {3, .005}, {4, .0015}}},   .700, 1.40, 0, {}, 3.2};
constexpr Timbre kBass{    1, {{{1, .055}, {2, .025}, {3, .006}}},                .040, 2.60};
constexpr Timbre kDrum{    1, {{{1, .060}, {1.6, .030}}},                         .004,  .45, -.4, {.01, 200, .1}};
// clang-format on

using Steps = std::array<int, 7>;
constexpr Steps kBright{0, 2, 4, 6, 7, 9, 11}, kWarm{0, 2, 4, 5, 7, 9, 11}, kOld{0, 2, 3, 5, 7, 9, 10},
    kDark{0, 2, 3, 5, 7, 8, 10}, kStrange{0, 1, 4, 5, 7, 8, 10};

// A theme is a scale, three rows of chords (the steps that they stand on), who leads by turns, and how many notes a bar
// of four beats has. The rest is chance, so that one can listen for an hour. All keep to the white keys (but for
// danger), so that the phrases for what is won fit in.
using Chords = std::array<int, 4>;
constexpr struct Theme {
  std::string_view words;
  double beat, ground;  // seconds, Hertz
  const Steps& scale;
  Chords asks, comesHome, goesElsewhere;
  std::array<const Timbre*, 2> leads;
  int notes;
  bool drum = false;
  // clang-format off
} kThemes[]{
    {"danger fight attack scare scream dem", .42, 164.8, kStrange, {0, 1, 0, 5}, {5, 3, 1, 0}, {3, 5, 3, 1},
     {&kHarp, &kBox}, 5, true},
    {"flashback memories", 1.0, 110.0, kDark, {0, 5, 3, 4}, {5, 2, 6, 0}, {2, 6, 3, 4}, {&kBox, &kPipe}, 3},
    {"maintheme menu credits preintro", .85, 130.8, kWarm, {0, 5, 3, 4}, {3, 1, 4, 0}, {5, 2, 3, 4}, {&kHarp, &kPipe},
     5},
    {"vid intro outro fly magic_sphere", .95, 110.0, kDark, {0, 5, 2, 6}, {5, 3, 6, 0}, {3, 0, 5, 6}, {&kPipe, &kHarp},
     3},
    {"ho", .75, 174.6, kBright, {0, 5, 1, 4}, {5, 1, 4, 0}, {2, 5, 1, 4}, {&kBox, &kHarp}, 4},
    {"mg puzzle", .65, 146.8, kOld, {0, 3, 0, 6}, {2, 3, 6, 0}, {4, 2, 6, 3}, {&kBox, &kHarp}, 5},
    // The town, and what it hides, by turns.
    {"track1 track5", .90, 130.8, kWarm, {0, 5, 1, 4}, {5, 3, 4, 0}, {3, 2, 5, 4}, {&kHarp, &kPipe}, 4},
    {"track2 track6", 1.05, 110.0, kDark, {0, 5, 2, 6}, {3, 5, 6, 0}, {5, 2, 3, 4}, {&kPipe, &kHarp}, 2},
    {"track3 track7", .95, 146.8, kOld, {0, 3, 2, 6}, {2, 3, 6, 0}, {4, 2, 3, 6}, {&kHarp, &kPipe}, 4},
    {"", 1.10, 110.0, kDark, {0, 3, 5, 4}, {5, 2, 6, 0}, {2, 5, 3, 6}, {&kBox, &kPipe}, 3},
};
// clang-format on

// When a bar is sung, in eighths: for two notes, for three, four and five.
constexpr std::array<std::array<std::string_view, 3>, 4> kRhythms{{
    {"x...x...", "x.....x.", "x..x...."},
    {"x...x.x.", "x.x.x...", "x..xx..."},
    {"x.x.x.x.", "x..xx.x.", "x.xxx..."},
    {"x.xxx.x.", "x.x.xxx.", "x..xxxx."},
}};

class Composer {
 public:
  Composer(const Theme& theme, Chance chance) : theme_(theme), chance_(chance) {}

  Passage bar() {
    // Two lines are a verse: one asks, the other comes home. Of four verses the third goes elsewhere in between.
    const int place = bar_ % 4, verse = bar_ / 8 % 4;
    const bool home = bar_ % 8 >= 4;
    if (place == 0) begin(verse, home);
    ++bar_;

    Passage bar{{}, 4 * theme_.beat};
    const Chords& chords = home ? theme_.comesHome : verse == 2 ? theme_.goesElsewhere : theme_.asks;
    const int stands = chords[static_cast<std::size_t>(place)];
    const int chord = stands > 3 ? stands - 7 : stands;
    if (strings_) bow(bar, chord);
    bar.notes.push_back({0, &kBass, pitch(chord) / 2, .55});
    bar.notes.push_back({2 * theme_.beat, &kBass, pitch(chord) / 2, .45});
    if (theme_.drum)
      for (const double beat : {0.0, 1.5, 2.0, 3.0})
        bar.notes.push_back({beat * theme_.beat, &kDrum, 70, beat == 0 ? 1 : chance_.between(.4, .7)});
    if (verse % 2) ripple(bar, chord);
    if (sings_) sing(bar, verse, place, chord, home);
    // So many notes would be louder than all other music, and than who tells the film.
    if (theme_.drum)
      for (Note& note : bar.notes) note.loudness *= .7;
    std::stable_sort(bar.notes.begin(), bar.notes.end(), [](const Note& a, const Note& b) { return a.at < b.at; });
    return bar;
  }

 private:
  struct Tone {
    double beat;
    int moves;  // so many steps up or down
  };
  using Tune = std::vector<Tone>;

  // What has been sung in three verses is remembered in the third of the next four: something is always known, and
  // something new. Nobody bows for ever: every second verse, the strings come in when it turns home. Now and then they
  // ask alone.
  void begin(int verse, bool home) {
    if (verse == 0 && !home) tunes_ = {invent(), bar_ == 0 ? invent() : tunes_[0]};
    strings_ = home || verse % 2 == 0;
    sings_ = bar_ == 0 || home || !strings_ || chance_.below(4) > 0;
    sung_ = 4;
  }

  // The chord, wide apart, so that nothing growls; and it ends with its bar.
  void bow(Passage& bar, int chord) {
    for (const int step : {0, 4, 9}) {
      const double loudness = chance_.between(.6, .9), side = step / 9.0 - .5;
      bar.notes.push_back({0, &kStrings, pitch(chord + step), loudness, theme_.beat, side});
      // Another plays the same, not quite in tune with the first: that makes them warm.
      bar.notes.push_back({0, &kStrings, 1.003 * pitch(chord + step), loudness / 3, theme_.beat, -side});
    }
  }

  // What has been heard before comes back with more life below it: the chord, one note after another.
  void ripple(Passage& bar, int chord) {
    constexpr std::array kSteps{0, 4, 7, 9, 11, 9, 7, 4};
    const double loudness = strings_ ? .3 : .5, longer = strings_ ? 1 : 2;
    for (std::size_t i = 0; i < kSteps.size(); ++i)
      bar.notes.push_back({static_cast<double>(i) / 2 * theme_.beat, &kHarp, pitch(chord + kSteps[i]),
                           loudness * chance_.between(.8, 1.1), longer, -.4});
  }

  // The tune, the same upside down, the tune, and a long tone: an open one, or the ground on which all stands.
  void sing(Passage& bar, int verse, int place, int chord, bool home) {
    const auto add = [&](double beat, int step, double loudness, double longer) {
      // Not quite on the beat: nobody is a clock.
      const double at = std::max(0.0, beat * theme_.beat + chance_.between(-.012, .02));
      bar.notes.push_back({at, theme_.leads[verse % 2u], 2 * pitch(step), loudness, longer, .2});
    };
    const auto ground = [&] { return sung_ < 6 ? 0 : 7; };
    if (place == 3) return add(0, home ? ground() : near(sung_, -1, chord), .8, 1.8);
    const Tune& tune = tunes_[verse == 2];
    for (const Tone& tone : tune) {
      const bool onBeat = tone.beat == std::floor(tone.beat);
      int moves = place == 1 ? -tone.moves : tone.moves;
      if (sung_ + moves < -1 || sung_ + moves > 9) moves = -moves;
      sung_ = onBeat ? near(sung_ + moves, moves > 0 ? 1 : -1, chord) : sung_ + moves;
      add(tone.beat, sung_, chance_.between(.6, 1), onBeat ? .8 : .4);
      // What comes again has little turns where it has time for them.
      const bool rests = &tone != &tune.back() && (&tone)[1].beat > tone.beat + .5;
      if (verse % 2 && rests && onBeat && chance_.below(3) == 0) add(tone.beat + .5, sung_ + 1, .4, .3);
    }
    if (place == 2 && home) add(3.5, sung_ = ground() + 1, .7, .6);
  }

  // On a beat, what is sung belongs to the chord below it: the next such step on its way.
  static int near(int step, int way, int chord) {
    const auto fits = [&](int above) { return above == 0 || above == 2 || above == 4; };
    while (!fits((step - chord + 14) % 7)) step += way;
    return step;
  }

  // It rises first, and comes down again.
  Tune invent() {
    const auto& rhythms = kRhythms[static_cast<std::size_t>(theme_.notes - 2)];
    const std::string_view rhythm = rhythms[static_cast<std::size_t>(chance_.below(3))];
    Tune tune;
    for (std::size_t eighth = 0; eighth < rhythm.size(); ++eighth) {
      if (rhythm[eighth] != 'x') continue;
      const int far = eighth % 2 || chance_.below(3) ? 1 : 2;
      tune.push_back({static_cast<double>(eighth) / 2, (chance_.below(4) == 0) == (eighth < 4) ? -far : far});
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
  bool strings_ = true, sings_ = true;
  int bar_ = 0;
  int sung_ = 4;  // last, in steps above the ground
};

}  // namespace

Score music(const std::string& name, Chance chance) {
  Composer composer(rowFor(kThemes, name), chance);
  Passage first = composer.bar();
  return {std::move(first), [composer]() mutable { return composer.bar(); }, {}};
}

}  // namespace window
