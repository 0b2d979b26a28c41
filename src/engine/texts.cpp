#include "engine/texts.h"

#include <algorithm>
#include <fstream>
#include <unordered_set>

#include "engine/letters.h"

namespace engine {

namespace {

std::string trimmed(std::string_view text) {
  const auto first = text.find_first_not_of(" \t\r");
  if (first == std::string_view::npos) return "";
  return std::string(text.substr(first, text.find_last_not_of(" \t\r") - first + 1));
}

std::string withBreaks(std::string text) {
  for (std::size_t at = 0; (at = text.find("\\n", at)) != std::string::npos; ++at) text.replace(at, 2, "\n");
  return text;
}

std::string oneOfTwo(std::string text, bool second) {
  for (std::size_t open = 0; (open = text.find('{', open)) != std::string::npos;) {
    const std::size_t middle = text.find('|', open), close = text.find('}', open);
    if (close == std::string::npos || middle > close) break;
    const std::string chosen =
        second ? text.substr(middle + 1, close - middle - 1) : text.substr(open + 1, middle - open - 1);
    text.replace(open, close + 1 - open, chosen);
    open += chosen.size();
  }
  return text;
}

}  // namespace

void Texts::load(const std::filesystem::path& table, Log& log) {
  std::ifstream file(table);
  if (!file) return log.line("no texts in " + table.string());
  int number = 0;
  const auto complain = [&](const std::string& what) {
    log.line(table.string() + ":" + std::to_string(number) + ": " + what);
  };
  std::unordered_set<std::string> written;
  for (std::string line; std::getline(file, line);) {
    ++number;
    if (trimmed(line).empty() || line.front() == '#') continue;
    const auto equals = line.find('=');
    if (equals == std::string::npos) {
      complain("a text is written as 'id = text'");
      continue;
    }
    const std::string id = trimmed(std::string_view(line).substr(0, equals));
    if (!written.insert(id).second) complain("there is another text " + id + " above");
    texts_[id] = oneOfTwo(withBreaks(trimmed(std::string_view(line).substr(equals + 1))), forFingers);
  }
}

bool Texts::has(std::string_view id) const { return texts_.count(std::string(id)) > 0; }

std::string Texts::text(std::string_view id) const {
  const auto found = texts_.find(std::string(id));
  return found == texts_.end() ? std::string(id) : found->second;
}

std::vector<std::string> Texts::ids() const {
  std::vector<std::string> ids;
  for (const auto& [id, text] : texts_) ids.push_back(id);
  std::ranges::sort(ids);
  return ids;
}

std::string Texts::text(const Sentence& sentence) const {
  const std::string pattern = text(sentence.text);
  std::string shown;
  for (std::size_t at = 0; at < pattern.size(); ++at) {
    const char next = at + 1 < pattern.size() ? pattern[at + 1] : ' ';
    const bool parameter = pattern[at] == '%' && next >= '1' && next <= '5';
    if (parameter) shown += sentence.parameters[pattern[++at] - '1'];
    else shown += pattern[at];
  }
  return shown;
}

std::string Texts::shown(const Properties& object) const {
  return object.literal ? object.text : text({object.text, object.parameters});
}

Point roughSize(const std::string& text, const TextStyle& style) {
  const double letter = style.size * 0.5, height = style.size * 1.2;
  double widest = 0, line = 0;
  int lines = 1;
  const auto add = [&](std::string_view word, double space) {
    const double width = letters(word) * letter;
    if (style.widest > 0 && line > 0 && line + space + width > style.widest) {
      ++lines;
      line = 0;
    }
    line += (line > 0 ? space : 0) + width;
    widest = std::max(widest, line);
  };
  std::size_t at = 0;
  while (at <= text.size()) {
    const std::size_t end = std::min(text.find_first_of(" \n", at), text.size());
    add(std::string_view(text).substr(at, end - at), letter);
    if (end < text.size() && text[end] == '\n') {
      ++lines;
      line = 0;
    }
    at = end + 1;
  }
  return {text.empty() ? 0 : widest, lines * height};
}

}  // namespace engine
