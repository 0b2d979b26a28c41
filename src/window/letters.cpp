#include "window/letters.h"

#include <algorithm>
#include <cmath>
#include <memory>

#include "engine/letters.h"

namespace window {

namespace {

constexpr std::size_t kMostLaid = 2000;
constexpr std::size_t kMostFonts = 60;
constexpr Uint32 kDarker = 4, kDarkest = 215;  // of a shade

constexpr const char* kStoryFont = "Averia Serif GWF,serif:style=Regular";
constexpr const char* kEverySign = "DejaVu Sans";

const FcChar8* bytes(const std::string& text) { return reinterpret_cast<const FcChar8*>(text.c_str()); }

int pixels(double size) { return static_cast<int>(std::lround(size)); }

bool writes(TTF_Font* font, const std::string& text) {
  const std::unique_ptr<char, decltype(&SDL_free)> signs(
      SDL_iconv_string("UTF-32LE", "UTF-8", text.c_str(), text.size() + 1), SDL_free);
  for (const auto* sign = reinterpret_cast<const Uint32*>(signs.get()); sign && *sign; ++sign)
    if (*sign > ' ' && !TTF_GlyphIsProvided32(font, *sign)) return false;
  return true;
}

// Spreads a row or column of what is there over its neighbours.
void spread(Uint32* first, int count, int step, int reach) {
  std::vector<Uint32> sums{0};
  for (int i = 0; i < count; ++i) sums.push_back(sums.back() + (first[i * step] >> 24));
  for (int i = 0; i < count; ++i) {
    const int from = std::max(i - reach, 0), to = std::min(i + reach + 1, count);
    const Uint32 all = sums[static_cast<std::size_t>(to)] - sums[static_cast<std::size_t>(from)];
    first[i * step] = all / static_cast<Uint32>(2 * reach + 1) << 24 | 0xFFFFFF;
  }
}

// Blurs letters to the shade behind them; thin ones would hardly leave any without some help.
void soften(SDL_Surface& letters, int reach) {
  auto* const points = static_cast<Uint32*>(letters.pixels);
  const int row = letters.pitch / 4;
  for (int pass = 0; pass < 2; ++pass) {
    for (int y = 0; y < letters.h; ++y) spread(points + y * row, letters.w, 1, reach);
    for (int x = 0; x < letters.w; ++x) spread(points + x, letters.h, row, reach);
  }
  for (int i = 0; i < letters.h * row; ++i)
    points[i] = std::min<Uint32>((points[i] >> 24) * kDarker, kDarkest) << 24 | 0xFFFFFF;
}

}  // namespace

Letters::Letters(const std::filesystem::path& fonts, engine::Log& log) : fonts_(FcInitLoadConfigAndFonts()), log_(log) {
  FcConfigAppFontAddDir(fonts_.get(), bytes(fonts.string()));
  TTF_Init();
}

Letters::~Letters() {
  open_.clear();
  TTF_Quit();
}

const std::string& Letters::fileOf(const std::string& font) {
  const auto [found, isNew] = files_.try_emplace(font);
  if (!isNew) return found->second;
  using Pattern = std::unique_ptr<FcPattern, Freed<FcPatternDestroy>>;
  const Pattern wanted(FcNameParse(bytes(font)));
  FcConfigSubstitute(fonts_.get(), wanted.get(), FcMatchPattern);
  FcDefaultSubstitute(wanted.get());
  FcResult result{};
  const Pattern nearest(FcFontMatch(fonts_.get(), wanted.get(), &result));
  FcChar8* file = nullptr;
  if (nearest && FcPatternGetString(nearest.get(), FC_FILE, 0, &file) == FcResultMatch)
    found->second = reinterpret_cast<const char*>(file);
  return found->second;
}

std::string Letters::fontOf(const std::string& text, const TextStyle& style) {
  const std::string usual = style.font.empty() ? kStoryFont : style.font;
  TTF_Font* const letters = open(usual, pixels(style.size));
  return letters && writes(letters, text) ? usual : kEverySign;
}

TTF_Font* Letters::font(const std::string& text, const TextStyle& style, int size) {
  return open(fontOf(text, style), size);
}

TTF_Font* Letters::open(const std::string& name, int size) {
  if (open_.size() > kMostFonts) open_.clear();
  const auto [found, isNew] = open_.try_emplace({name, size});
  if (!isNew) return found->second.get();
  found->second.reset(TTF_OpenFont(fileOf(name).c_str(), size));
  if (found->second)
    TTF_SetFontHinting(found->second.get(), TTF_HINTING_LIGHT_SUBPIXEL);  // small ones keep their shape
  else log_.once("there is no font: tools/packages installs some");
  return found->second.get();
}

double Letters::width(TTF_Font* font, const std::string& text) {
  int width = 0;
  TTF_SizeUTF8(font, text.c_str(), &width, nullptr);
  return width;
}

// How much of a path that is longer than any line fits on one: whole folders, if there is room for one.
std::size_t Letters::folders(TTF_Font* font, const std::string& path, double widest) {
  std::size_t fits = path.size();
  while (fits > 1 && (engine::goesOn(path[fits]) || width(font, path.substr(0, fits)) > widest)) --fits;
  const std::size_t folder = path.rfind('/', fits - 1);
  return folder == std::string::npos || folder == 0 ? fits : folder + 1;
}

std::vector<Letters::Line> Letters::broken(TTF_Font* font, std::string_view paragraph, double widest) {
  std::vector<Line> lines{{"", 0}};
  for (std::size_t at = 0; at <= paragraph.size();) {
    const std::size_t stop = std::min(paragraph.find(' ', at), paragraph.size());
    const std::string word(paragraph.substr(at, stop - at));
    const std::string& line = lines.back().text;
    const std::string longer = line.empty() ? word : line + " " + word;
    const double taken = longer.empty() ? 0 : width(font, longer);
    if (widest > 0 && taken > widest && !line.empty()) lines.push_back({word, width(font, word)});
    else lines.back() = {longer, taken};
    while (widest > 0 && lines.back().width > widest && lines.back().text.find('/') != std::string::npos) {
      const std::string path = std::move(lines.back().text);
      const std::size_t fits = folders(font, path, widest);
      lines.back() = {path.substr(0, fits), width(font, path.substr(0, fits))};
      lines.push_back({path.substr(fits), width(font, path.substr(fits))});
    }
    at = stop + 1;
  }
  return lines;
}

const Letters::Block& Letters::lay(const std::string& text, const TextStyle& style) {
  if (laid_.size() > kMostLaid) laid_.clear();
  const bool centred = style.align == TextStyle::Align::Centre;
  const std::string key = style.font + '\n' + std::to_string(pixels(style.size)) + '\n' + std::to_string(style.widest) +
                          '\n' + (centred ? 'c' : ' ') + text;
  const auto [found, isNew] = laid_.try_emplace(key);
  Block& block = found->second;
  if (!isNew || text.empty()) return block;
  TTF_Font* const letters = font(text, style, pixels(style.size));
  if (!letters) return block;

  for (std::size_t at = 0; at <= text.size();) {
    const std::size_t stop = std::min(text.find('\n', at), text.size());
    const std::string_view paragraph = std::string_view(text).substr(at, stop - at);
    std::vector<Line> lines = broken(letters, paragraph, style.widest);
    // Centred, they are broken where they are as narrow as so many lines can be.
    if (centred && lines.size() > 1)
      for (double low = 0, high = style.widest; high - low > 1;) {
        const double middle = (low + high) / 2;
        std::vector<Line> narrower = broken(letters, paragraph, middle);
        if (narrower.size() > lines.size()) {
          low = middle;
        } else {
          high = middle;
          lines = std::move(narrower);
        }
      }
    for (Line& line : lines) {
      block.size.x = std::max(block.size.x, line.width);
      block.lines.push_back(std::move(line));
    }
    at = stop + 1;
  }
  block.size.y = static_cast<double>(block.lines.size()) * TTF_FontLineSkip(letters);
  return block;
}

Surface Letters::draw(const std::string& text, const TextStyle& style, double zoom, double shade) {
  const Block& block = lay(text, style);
  const int edge = shade > 0 ? pixels(shade * zoom) : 0;
  TTF_Font* const letters = font(text, style, pixels(pixels(style.size) * zoom));
  std::vector<Surface> lines;
  const double height = block.size.y * zoom / static_cast<double>(std::max<std::size_t>(block.lines.size(), 1));
  const auto top = [&](std::size_t line) { return pixels(static_cast<double>(line) * height); };
  // Letters may reach into the next line, and below the last one.
  int widest = pixels(block.size.x * zoom), deepest = pixels(block.size.y * zoom);
  for (const Line& line : block.lines) {
    lines.emplace_back(letters && !line.text.empty()
                           ? TTF_RenderUTF8_Blended(letters, line.text.c_str(), {255, 255, 255, 255})
                           : nullptr);
    if (!lines.back()) continue;
    widest = std::max(widest, lines.back()->w);
    deepest = std::max(deepest, top(lines.size() - 1) + lines.back()->h);
  }
  Surface all = emptySurface(widest + 2 * edge, deepest + 2 * edge);
  if (!all) return all;
  SDL_FillRect(all.get(), nullptr, 0x00FFFFFF);
  for (std::size_t i = 0; i < lines.size(); ++i) {
    if (!lines[i]) continue;
    const double left = (widest - lines[i]->w) * static_cast<double>(style.align) / 2;
    SDL_Rect at{edge + pixels(left), edge + top(i), 0, 0};
    SDL_SetSurfaceBlendMode(lines[i].get(), SDL_BLENDMODE_BLEND);
    SDL_BlitSurface(lines[i].get(), nullptr, all.get(), &at);
  }
  if (edge > 0) soften(*all, std::max(edge / 2, 1));
  return all;
}

}  // namespace window
