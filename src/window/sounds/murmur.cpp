#include <cctype>

#include "window/sounds/sketch.h"

namespace window {

namespace {

// A voice behind a door: one cannot make out the words, but hears where they are. Most of it lies where small speakers
// can still be heard.
//                    pitch  tones {times the pitch, loudness}               attack  ring  bend
constexpr Timbre kA{  1, {{{1, .05}, {3, .08}, {5, .09}, {8, .03}}},         .035,  .17, -.05};
constexpr Timbre kE{  1, {{{1, .06}, {2, .08}, {3, .08}, {11, .025}}},       .035,  .15,  .03};
constexpr Timbre kI{  1, {{{1, .08}, {2, .09}, {3, .03}, {14, .025}}},       .030,  .13,  .06};
constexpr Timbre kO{  1, {{{1, .06}, {2, .08}, {3, .10}, {5, .04}}},         .045,  .19, -.05};
constexpr Timbre kU{  1, {{{1, .08}, {2, .11}, {3, .04}, {5, .02}}},         .045,  .17, -.03};

const Timbre* vowel(char letter) {
  switch (std::tolower(static_cast<unsigned char>(letter))) {
    case 'a': return &kA;
    case 'e': return &kE;
    case 'i': case 'y': return &kI;
    case 'o': return &kO;
    case 'u': return &kU;
    default: return nullptr;
  }
}

constexpr struct {
  std::string_view words;
  double pitch;
} kSpeakers[]{
    {"jellyfish girl", 235},
    {"mermaid sphinx", 220},
    {"astrid screamhelp", 205},
    {"vamp", 185},
    {"demoness", 175},
    {"rivod edora", 132},
    {"lighthousekeeper centaur", 115},
    {"werewolf griffin", 107},
    {"dragon demon dem scare magic", 98},
    {"patrolman jailer docks", 125},
    {"", 165},  // who tells the story
};

// As fast as one reads; a stop takes a breath.
constexpr double kLetter = 1 / 16.0, kComma = .12, kStop = .3;

}  // namespace

Score murmur(const std::string& name, const std::string& said, Chance chance) {
  const std::string words = said.empty() ? "Listen, there is something that I have to tell you." : said;
  const double voice = rowFor(kSpeakers, name).pitch;
  Score score;
  double at = .3, melody = 1.1;  // each sentence begins high and comes down
  bool inVowel = false;
  for (const char letter : words) {
    const Timbre* const sound = vowel(letter);
    if (sound && !inVowel) {
      score.passage.notes.push_back({at, sound, voice * melody * chance.between(.94, 1.07), chance.between(.6, 1)});
      melody = std::max(.86, melody - .012);
    }
    inVowel = sound != nullptr;
    at += kLetter;
    if (letter == ',' || letter == ';' || letter == ':') at += kComma;
    if (letter == '.' || letter == '!' || letter == '?' || letter == '\n') at += kStop, melody = 1.1;
  }
  score.passage.seconds = at + .2;
  return score;
}

}  // namespace window
