// The string tables: every text that a player reads, by id.
//
// A table is a text file with a line for each text, `id = text`; `\n` breaks the line and %1 to %5
// stand for parameters. `{Click|Tap}` is for who has a mouse, and for who has only fingers. An id without a text
// shows as itself, which is how one finds it.
#pragma once

#include <array>
#include <filesystem>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/log.h"
#include "engine/object.h"

namespace engine {

// A text and what is put into it. Whoever has something to say before the tables are loaded keeps it like this.
struct Sentence {
  std::string text;
  std::array<std::string, 5> parameters{};
};

class Texts {
 public:
  bool forFingers = false;  // of the tables that are loaded from now on

  void load(const std::filesystem::path& table, Log& log);
  bool has(std::string_view id) const;
  std::string text(std::string_view id) const;
  std::string text(const Sentence& sentence) const;  // a player called %1 stays %1
  std::vector<std::string> ids() const;

  std::string shown(const Properties& object) const;  // what a text object shows

 private:
  std::unordered_map<std::string, std::string> texts_;
};

// The room that a text takes with letters of one width, for a game without a window. With
// `widest` set in the style, lines break between words.
Point roughSize(const std::string& text, const TextStyle& style);

}  // namespace engine
