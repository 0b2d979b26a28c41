#include <cctype>

#include "window/sounds/sketch.h"

namespace window {

namespace {

// A voice behind a door: one cannot make out the words, but hears where they are.
//                    pitch  tones {times the pitch, loudness}               attack  ring  bend
constexpr Timbre kA{  1, {{{1, .10}, {2, .09}, {3, .07}, {5, .03}}},         .035,  .17, -.05};
constexpr Timbre kE{  1, {{{1, .12}, {2, .10}, {3, .03}, {8, .012}}},        .035,  .15,  .03};
constexpr Timbre kI{  1, {{{1, .15}, {2, .05}, {3, .01}, {11, .008}}},       .030,  .13,  .06};
constexpr Timbre kO{  1, {{{1, .12}, {2, .11}, {3, .05}, {4, .02}}},         .045,  .19, -.05};
constexpr Timbre kU{  1, {{{1, .16}, {2, .05}, {3, .02}, {4, .01}}},         .045,  .17, -.03};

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
    {"dragon demon dem scare magic", 72},
    {"astrid vampiressa vamp edora girl jellyfish screamhelp", 205},
    {"patrolman rivod jailer docks centaur", 112},
    {"", 165},  // who tells the story
};

// As fast as one reads; a stop takes a breath.
constexpr double kLetter = 1 / 16.0, kComma = .12, kStop = .3;

}  // namespace

Score murmur(const std::string& name, const std::string& said) {
  const std::string words = said.empty() ? "Listen, there is something that I have to tell you." : said;
  const double voice = rowFor(kSpeakers, name).pitch;
  Chance chance(name + words);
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
