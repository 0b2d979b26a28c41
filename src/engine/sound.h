// What is sounding now, on which channel and how loud.
//
// The engine keeps the list and the clock; the window plays whatever the list says. A file that is
// missing is silent and keeps its length, so nothing waits for a sound that is not there.
#pragma once

#include <array>
#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

enum class SoundChannel { Effects, Ambience, Voice, Soundtrack };

struct Playing {
  unsigned long id;  // rises with every start, so that two of one file can be told apart
  std::string path;  // below the assets, without ending
  SoundChannel channel;
  std::string says = "";  // a voice: the id of the text that it speaks
  bool loop = false;
  bool paused = false;
  double level = 1;  // of its own fade
  double fade = 0;   // change of the level for each second
  double at = 0;     // seconds since the start
};

class Sound {
 public:
  bool device = true;                     // whether the machine can make any sound
  std::map<std::string, double> seconds;  // lengths by path; a second where nothing is said

  void play(std::string_view path, SoundChannel channel, bool loop = false, double fadeIn = 0,
            std::string_view says = "");
  void stop(std::string_view path, double fadeOut = 0);  // all that sound from this path
  void stop(SoundChannel channel, double fadeOut = 0);
  void pause(std::string_view path, bool on);
  void pauseAll(bool on);
  bool playing(std::string_view path) const;

  // The player's volumes, from 0 to 1. Ducking lies on top of them and never reaches the settings.
  std::array<double, 4> volumes{1, 1, 1, 1};
  std::array<double, 4> ducking{1, 1, 1, 1};
  double loudness(const Playing& sound) const;

  const std::vector<Playing>& playing() const { return playing_; }
  void tick(double seconds);

 private:
  std::vector<Playing> playing_;
  unsigned long started_ = 0;
};

}  // namespace engine
