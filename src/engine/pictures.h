// How a thing finds its drawing.
//
// It is drawn as it is called: a spr_square_gate_key as a gate_key or, while nobody has drawn that, as a key. What
// looks otherwise says so itself (Object::drawing; the game reads it from assets/drawings.txt).
#pragma once

#include <filesystem>
#include <string>
#include <unordered_map>

#include "engine/object.h"

namespace engine {

// What a thing is a picture of, such as "gate_key". Never its label, so any text can be reworded.
std::string subjectOf(const Object& object);

class Pictures {
 public:
  explicit Pictures(const std::filesystem::path& assets);

  // Of a picture below the assets, without its ending; empty where there is none.
  const std::filesystem::path& fileOf(const std::string& picture) const;
  bool has(const std::string& picture) const { return !fileOf(picture).empty(); }

  // The picture that shows such a subject, such as "things/key"; empty where there is none.
  std::string drawingOf(const std::string& subject) const;

 private:
  std::unordered_map<std::string, std::filesystem::path> files_;
};

}  // namespace engine
