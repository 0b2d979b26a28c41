// Texts as they are drawn: which font, where lines break, and how much room it all takes.
//
// Lines are broken at the size that the text has on the field, and drawn at the size that the screen needs, so a text
// takes the same room in every window and is sharp in each. Those that are centred are about as long as each other, so
// none is a lonely word. A font is a file below assets/fonts or one of the system's. The style names it, as in
// "Cabin:bold"; where it is missing, the nearest one takes its place. A text with a letter that its font lacks, such as
// an arrow, is written in DejaVu.
#pragma once

#include <fontconfig/fontconfig.h>

#include <filesystem>
#include <map>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/log.h"
#include "engine/object.h"
#include "window/sdl.h"

namespace window {

using engine::Colour;
using engine::Point;
using engine::Rect;
using engine::TextStyle;

inline constexpr const char* kLabelFont = "Cabin:medium";  // narrow, for what is small

class Letters {
 public:
  Letters(const std::filesystem::path& fonts, engine::Log& log);
  ~Letters();
  Letters(const Letters&) = delete;

  bool haveFont() { return !fileOf(kLabelFont).empty(); }

  struct Line {
    std::string text;
    double width;
  };
  struct Block {
    std::vector<Line> lines;
    Point size;
  };
  std::string fontOf(const std::string& text, const TextStyle& style);
  const Block& lay(const std::string& text, const TextStyle& style);

  // White on nothing, as large as the block, times zoom. Or the soft shade behind it, which reaches this much further
  // to each side.
  Surface draw(const std::string& text, const TextStyle& style, double zoom, double shade = 0);

 private:
  TTF_Font* font(const std::string& text, const TextStyle& style, int pixels);
  TTF_Font* open(const std::string& name, int pixels);
  const std::string& fileOf(const std::string& font);  // nothing where there is no font at all
  double width(TTF_Font* font, const std::string& text);
  std::size_t folders(TTF_Font* font, const std::string& path, double widest);
  std::vector<Line> broken(TTF_Font* font, std::string_view paragraph, double widest);

  const std::unique_ptr<FcConfig, Freed<FcConfigDestroy>> fonts_;
  engine::Log& log_;
  std::map<std::string, std::string> files_;
  std::map<std::pair<std::string, int>, Font> open_;
  std::unordered_map<std::string, Block> laid_;
};

}  // namespace window
