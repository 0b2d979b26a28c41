// The debug log: what the players never see and the developers want to know.
#pragma once

#include <set>
#include <string>
#include <vector>

namespace engine {

class Log {
 public:
  bool echo = false;  // also to the error stream

  void line(std::string text);
  void once(const std::string& text);  // for what would come at every tick

  const std::vector<std::string>& lines() const { return lines_; }

 private:
  std::vector<std::string> lines_;
  std::set<std::string> said_;
};

}  // namespace engine
