#include <algorithm>
#include <cctype>
#include <cmath>

#include "window/sounds/sketch.h"

namespace window {

namespace {

// A voice behind a door: one cannot make out the words, but hears that they are words, and who says them.

//                      pitch  tones          attack  ring  bend  noise
constexpr Timbre kS{1, {}, .040, 0, 0, {.060, 6000, .14}};
constexpr Timbre kSh{1, {}, .040, 0, 0, {.070, 3000, .14}};
constexpr Timbre kF{1, {}, .030, 0, 0, {.040, 4500, .12}};
constexpr Timbre kT{1, {}, .004, 0, 0, {.080, 4000, .05}};
constexpr Timbre kK{1, {}, .004, 0, 0, {.080, 2000, .06}};
constexpr Timbre kP{1, {}, .004, 0, 0, {.080, 900, .04}};
constexpr Timbre kBubble{1, {{{1, .020}}}, .006, .09, .8};

// What is written, how long it takes, where the mouth rings meanwhile, how loud the voice is, and what else is heard.
// No consonant shuts the voice off: that would be a telegraph.
constexpr struct Sound {
  std::string_view letters;
  double seconds;
  std::array<double, 3> rings;
  double loudness;
  const Timbre* hiss = nullptr;
} kSounds[]{
    {"ee ea ie", .13, {290, 2200, 2900}, .8},
    {"oo ou ew", .13, {330, 900, 2250}, .8},
    {"ai ay ei ey", .14, {450, 2000, 2600}, 1},
    {"ow oa au aw", .14, {540, 900, 2400}, 1},
    {"a", .12, {720, 1250, 2500}, 1},
    {"e", .10, {520, 1750, 2500}, .9},
    {"i y", .09, {380, 2000, 2600}, .8},
    {"o", .12, {560, 950, 2450}, 1},
    {"u", .11, {620, 1200, 2450}, .9},
    {"th f ph v", .08, {320, 1150, 2400}, .25, &kF},
    {"sh ch j", .10, {300, 1800, 2450}, .25, &kSh},
    {"s z x", .10, {300, 1600, 2550}, .25, &kS},
    {"t d", .07, {280, 1700, 2600}, .25, &kT},
    {"ck k c g q", .07, {280, 1900, 2300}, .25, &kK},
    {"p b", .07, {280, 800, 2200}, .25, &kP},
    {"m", .07, {260, 1050, 2150}, .3},
    {"n", .065, {270, 1450, 2400}, .3},
    {"l", .06, {360, 1150, 2700}, .4},
    {"r", .06, {400, 1200, 1700}, .4},
    {"w h", .06, {320, 750, 2250}, .3},
};

constexpr struct Person {
  std::string_view words;
  double pitch, mouth;                        // Hertz, and how much higher than a man's it rings: a small one does
  double speed, breath, melody, bubbles = 0;  // how fast, airy and lively, and how wet
} kSpeakers[]{
    {"jellyfish", 250, 1.3, 1, .2, 1.5, .4},
    {"mermaid", 225, 1.17, .95, .35, 1.2},
    {"sphinx", 180, 1.05, .85, .25, .8},
    {"astrid", 210, 1.2, 1.05, .15, 1.2},
    {"vamp screamhelp", 185, 1.12, .9, .4, 1.1},
    {"demoness", 170, 1.1, 1, .3, 1},
    {"rivod edora", 128, 1.02, 1, .12, 1},
    {"lighthousekeeper", 150, 1.06, 1.1, .5, 1.3},
    {"centaur", 88, .86, .9, .1, .8},
    {"werewolf griffin", 105, .92, 1, .4, 1},
    {"dragon", 72, .74, .8, .3, .7},
    {"patrolman", 118, .96, 1.1, .15, .9},
    {"", 165, 1.08, .95, .2, 1},  // who tells the story
};

constexpr double kComma = .18, kStop = .35;  // seconds
constexpr double kLoudness = .04;            // of everybody

class Speech {
 public:
  Speech(const Person& who, const Chance& chance) : who_(who), chance_(chance) { score_.breath = who.breath; }

  // It begins high and comes down; a question goes up again at its end.
  void sentence(std::string_view text, bool asks) {
    bool begins = true;  // a word
    for (std::size_t at = 0; at < text.size();) {
      const auto [sound, letters] = read(text.substr(at));
      if (text[at] == ',' || text[at] == ';' || text[at] == ':') rest(kComma);
      if (sound) {
        const double done = static_cast<double>(at) / static_cast<double>(text.size());
        const bool stressed = begins && sound->loudness >= .8 && text.find_first_of(" ,", at) >= at + 3;
        say(*sound, 3 - 7 * done + (asks ? 30 * std::max(done - .75, 0.0) : 0), stressed);
        if (stressed) begins = false;
      } else {
        begins = true;
      }
      at += letters;
    }
    rest(kStop);
  }

  Score done() {
    score_.passage.seconds = at_;
    std::ranges::stable_sort(score_.passage.notes, {}, &Note::at);
    return std::move(score_);
  }

 private:
  static std::pair<const Sound*, std::size_t> read(std::string_view text) {
    const Sound* found = nullptr;
    std::size_t letters = 1;
    for (const Sound& sound : kSounds)
      for (std::string_view left = sound.letters; !left.empty() && !found;) {
        const std::string_view one = left.substr(0, left.find(' '));
        if (text.starts_with(one)) found = &sound, letters = one.size();
        left.remove_prefix(std::min(one.size() + 1, left.size()));
      }
    return {found, letters};
  }

  void say(const Sound& sound, double melody, bool stressed) {
    const double seconds = sound.seconds * (stressed ? 1.4 : 1) / who_.speed;
    const double force = kLoudness * (stressed ? 1.2 : .95) * chance_.between(.92, 1.08);
    Mouth mouth{at_ + seconds / 2, sound.rings, 0, force * sound.loudness};
    for (double& ring : mouth.rings) ring *= who_.mouth;
    lift_ = stressed ? chance_.between(1, 3) : .7 * lift_;
    mouth.pitch = who_.pitch * std::exp2(who_.melody * (melody + lift_) / 12);
    std::vector<Mouth>& mouths = score_.speech;
    if (rests_) mouths.push_back({at_, mouth.rings, mouth.pitch, 0});
    mouths.push_back(mouth);
    std::vector<Note>& notes = score_.passage.notes;
    if (sound.hiss) notes.push_back({mouth.at - sound.hiss->attack, sound.hiss, who_.mouth, chance_.between(.7, 1)});
    if (chance_.between(0, 1) < who_.bubbles)
      notes.push_back({mouth.at, &kBubble, chance_.between(350, 1100), chance_.between(.4, 1)});
    at_ += seconds;
    rests_ = false;
  }

  void rest(double seconds) {
    if (rests_) return;
    Mouth closed = score_.speech.back();
    closed.at = at_ + .06;
    closed.loudness = 0;
    score_.speech.push_back(closed);
    at_ += seconds;
    rests_ = true;
  }

  const Person& who_;
  Chance chance_;
  Score score_;
  double at_ = .25, lift_ = 0;
  bool rests_ = true;
};

}  // namespace

Score murmur(const std::string& name, const std::string& said, Chance chance) {
  std::string words = said.empty() ? "Listen, there is something that I have to tell you." : said;
  for (char& letter : words) letter = static_cast<char>(std::tolower(static_cast<unsigned char>(letter)));
  Speech speech(rowFor(kSpeakers, name), chance);
  for (std::size_t from = 0, to = 0; from < words.size(); from = to + 1) {
    to = std::min(words.find_first_of(".!?\n", from), words.size());
    speech.sentence(std::string_view(words).substr(from, to - from), words[to] == '?');
  }
  return speech.done();
}

}  // namespace window
