// The synthesizer, and what a sketched sound is written in: notes that are struck, wind that blows below them, and a
// mouth that speaks.
//
// Nothing of it is kept as sound. A performance makes each moment when it is heard, so that every sound begins at
// once, music goes on without a seam for as long as it is wanted, and none of it fills the memory.
#pragma once

#include <array>
#include <functional>
#include <random>
#include <vector>

namespace window {

inline constexpr int kRate = 44100;

// How a thing sounds when it is touched: a few tones that die away, and some noise.
struct Timbre {
  struct Tone {
    double ratio, loudness;  // times the pitch
  };
  struct Noise {
    double loudness, pitch, ring;
  };
  double pitch;  // of a thing of middle size, in Hertz
  std::array<Tone, 4> tones;
  double attack, ring;  // seconds
  double bend = 0;      // octaves that the pitch rises meanwhile
  Noise noise = {};
  double hold = 0;  // seconds for which it is bowed or blown before it dies away
};

struct Note {
  double at;  // seconds from the beginning of its passage
  const Timbre* timbre;
  double pitch;
  double loudness;
  double longer = 1;  // than the timbre says
  double side = 0;    // from -1, left, to 1
};

struct Wind {
  double pitch, narrow, loudness;  // a narrow one whistles, a wide one (1) breathes
  double swell, depth;             // how many seconds it takes to come and go, and how much of it goes
};

// How a mouth stands at one moment; until the next it moves there. What it says rings where it is hollow.
struct Mouth {
  double at;                    // seconds
  std::array<double, 3> rings;  // Hertz
  double pitch, loudness;
};

struct Passage {
  std::vector<Note> notes;  // in their order
  double seconds = 0;
};

struct Score {
  Passage passage;
  std::function<Passage()> next;  // for what has no end
  std::vector<Wind> winds;
  double loudness = 1;
  double hall = 0;  // how much of all that is heard the place around it sends back
  std::vector<Mouth> speech = {};
  double breath = 0;  // how much air the voice has
};

class Performance {
 public:
  Performance(Score score, unsigned long number);  // no two have the same noise

  void play(float* stereo, int frames);  // a few at a time: notes begin between two calls

  struct Filter {
    double low = 0, band = 0;
  };

 private:
  struct Ringing {
    Note note;
    double at = 0;
    std::array<double, 4> phases = {};
    Filter filter = {};
  };
  using Blowing = std::array<Filter, 2>;  // left and right
  struct Speaking {
    std::size_t next = 0;                     // of the mouths
    double phase = 0, strays = 1, force = 1;  // within a pulse of the voice, of which no two are alike
    double deep = 0, power = 0;               // what is left out of it, and how strong the rest has been
    std::array<Filter, 3> rings = {};
  };

  bool ring(Ringing& ringing, float* stereo, int frames);
  void blow(const Wind& wind, Blowing& blowing, float* stereo, int frames);
  void speak(float* stereo, int frames);
  double breathe(double step);  // what comes out of the throat
  double noise();

  Score score_;
  double at_ = 0, time_ = 0;  // in the passage, and since the start
  std::size_t begun_ = 0;     // how many notes of the passage
  std::vector<Ringing> ringing_;
  std::vector<Blowing> blowing_;
  Speaking speaking_;
  std::minstd_rand random_;
};

}  // namespace window
