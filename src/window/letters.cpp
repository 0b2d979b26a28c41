#include "window/letters.h"

#include <algorithm>
#include <cmath>

namespace window {

namespace {

constexpr std::size_t kMostLaid = 2000;
constexpr std::size_t kMostFonts = 60;

int pixels(double size) { return static_cast<int>(std::lround(size)); }

}  // namespace

Letters::Letters(std::filesystem::path fonts, engine::Log& log) : fonts_(std::move(fonts)), log_(log) { TTF_Init(); }

Letters::~Letters() {
  open_.clear();
  TTF_Quit();
}

TTF_Font* Letters::font(const std::string& name, int size, int outline) {
  if (open_.size() > kMostFonts) open_.clear();
  const auto [found, isNew] = open_.try_emplace({name, size, outline});
  if (!isNew) return found->second.get();
  const std::filesystem::path system = "/usr/share/fonts/truetype/dejavu";
  for (const auto& file : {fonts_ / (name + ".ttf"), system / (name + ".ttf"), system / "DejaVuSerif.ttf"}) {
    if (!std::filesystem::is_regular_file(file)) continue;
    found->second.reset(TTF_OpenFont(file.c_str(), size));
    if (found->second) break;
  }
  if (!found->second) log_.once("there is no font for texts: install fonts-dejavu-core");
  else TTF_SetFontOutline(found->second.get(), outline);
  return found->second.get();
}

double Letters::width(TTF_Font* font, const std::string& text) {
  int width = 0;
  TTF_SizeUTF8(font, text.c_str(), &width, nullptr);
  return width;
}

const Letters::Block& Letters::lay(const std::string& text, const TextStyle& style) {
  if (laid_.size() > kMostLaid) laid_.clear();
  const std::string key =
      style.font + '\n' + std::to_string(pixels(style.size)) + '\n' + std::to_string(style.widest) + '\n' + text;
  const auto [found, isNew] = laid_.try_emplace(key);
  Block& block = found->second;
  if (!isNew || text.empty()) return block;
  TTF_Font* const letters = font(style.font, pixels(style.size), 0);
  if (!letters) return block;

  std::string line;
  const auto end = [&] {
    const double taken = line.empty() ? 0 : width(letters, line);
    block.size.x = std::max(block.size.x, taken);
    block.lines.push_back({std::move(line), taken});
    line.clear();
  };
  for (std::size_t at = 0; at <= text.size();) {
    const std::size_t stop = std::min(text.find_first_of(" \n", at), text.size());
    const std::string word = text.substr(at, stop - at);
    if (style.widest > 0 && !line.empty() && width(letters, line + " " + word) > style.widest) end();
    line += (line.empty() ? "" : " ") + word;
    if (stop == text.size() || text[stop] == '\n') end();
    at = stop + 1;
  }
  block.size.y = static_cast<double>(block.lines.size()) * TTF_FontLineSkip(letters);
  return block;
}

Surface Letters::draw(const std::string& text, const TextStyle& style, double zoom, double outline) {
  const Block& block = lay(text, style);
  const int edge = outline > 0 ? pixels(outline * zoom) : 0;
  TTF_Font* const letters = font(style.font, pixels(pixels(style.size) * zoom), edge);
  std::vector<Surface> lines;
  int widest = pixels(block.size.x * zoom) + 2 * edge;
  for (const Line& line : block.lines) {
    lines.emplace_back(letters && !line.text.empty()
                           ? TTF_RenderUTF8_Blended(letters, line.text.c_str(), {255, 255, 255, 255})
                           : nullptr);
    if (lines.back()) widest = std::max(widest, lines.back()->w);
  }
  Surface all = emptySurface(widest, pixels(block.size.y * zoom) + 2 * edge);
  if (!all) return all;
  SDL_FillRect(all.get(), nullptr, 0x00FFFFFF);
  const double height = block.size.y * zoom / static_cast<double>(std::max<std::size_t>(lines.size(), 1));
  for (std::size_t i = 0; i < lines.size(); ++i) {
    if (!lines[i]) continue;
    const double left = (widest - lines[i]->w) * static_cast<double>(style.align) / 2;
    SDL_Rect at{pixels(left), pixels(static_cast<double>(i) * height), 0, 0};
    // An outline reaches into the line above; what is there must stay.
    SDL_SetSurfaceBlendMode(lines[i].get(), edge ? SDL_BLENDMODE_BLEND : SDL_BLENDMODE_NONE);
    SDL_BlitSurface(lines[i].get(), nullptr, all.get(), &at);
  }
  return all;
}

}  // namespace window
