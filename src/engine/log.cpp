#include "engine/log.h"

#include <iostream>

namespace engine {

void Log::line(std::string text) {
  if (echo) std::cerr << text << '\n';
  lines_.push_back(std::move(text));
}

void Log::once(const std::string& text) {
  if (said_.insert(text).second) line(text);
}

}  // namespace engine
