#include "engine/safe_file.h"

#include <fcntl.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <cerrno>
#include <cstdint>
#include <optional>
#include <string_view>
#include <system_error>

namespace engine {

namespace fs = std::filesystem;

namespace {

fs::path beside(fs::path file, const std::string& ending) { return file += ending; }
fs::path before(const fs::path& file) { return beside(file, ".previous"); }
fs::path unfinished(const fs::path& file) { return beside(file, ".new"); }

// Streams can neither flush to the disk nor say why they failed.
class Handle {
 public:
  Handle(const fs::path& path, int flags) : number_(::open(path.c_str(), flags | O_CLOEXEC, 0666)) {
    if (number_ < 0) fail();
  }
  ~Handle() { ::close(number_); }
  Handle(const Handle&) = delete;
  Handle& operator=(const Handle&) = delete;

  void write(std::string_view text) {
    while (!text.empty()) {
      const auto written = ::write(number_, text.data(), text.size());
      if (written >= 0) text.remove_prefix(static_cast<std::size_t>(written));
      else if (errno != EINTR) fail();
    }
  }

  std::string read() {
    std::string text;
    for (std::array<char, 1 << 16> part;;) {
      const auto length = ::read(number_, part.data(), part.size());
      if (length > 0) text.append(part.data(), static_cast<std::size_t>(length));
      else if (length == 0) return text;
      else if (errno != EINTR) fail();
    }
  }

  void flush() {
    if (::fsync(number_) != 0 && errno != EINVAL) fail();  // some network drives know no flushing of folders
  }

 private:
  [[noreturn]] static void fail() { throw std::system_error(errno, std::generic_category()); }

  int number_;
};

// What stands behind a content, and fits no other.
std::string sumOf(std::string_view content) {
  std::uint64_t sum = 14695981039346656037U;
  for (const char byte : content) sum = (sum ^ static_cast<unsigned char>(byte)) * 1099511628211U;
  return "\n" + std::to_string(sum);
}

// None when there is no such file. One that the system doesn't open says nothing of what is in it, and throws.
std::optional<std::string> textOf(const fs::path& file) {
  if (!file.has_parent_path()) return {};  // without a folder nothing is kept, and what lies here is somebody else's
  try {
    return Handle(file, O_RDONLY).read();
  } catch (const std::system_error& error) {
    if (error.code() == std::errc::no_such_file_or_directory || error.code() == std::errc::not_a_directory) return {};
    throw;
  }
}

// What stands before the sum, if that fits; else nothing.
std::string_view summed(std::string_view text) {
  const auto end = std::min(text.rfind('\n'), text.size());
  return text.substr(end) == sumOf(text.substr(0, end)) ? text.substr(0, end) : "";
}

// Nothing that the game keeps is as deep, and a value that is copied or compared needs a stack of its depth.
bool isTooDeep(const Value& value, int deepest = 100) {
  return value.is_structured() && (deepest == 0 || std::any_of(value.begin(), value.end(), [&](const Value& part) {
                                     return isTooDeep(part, deepest - 1);
                                   }));
}

// Null when the text is damaged. Files from before there were sums are content alone; one whose sum doesn't fit can't
// be taken for such a file, since the sum makes no content of it.
Value contentOf(std::string_view text) {
  const std::string_view sound = summed(text);
  Value content = Value::parse(sound.empty() ? text : sound, nullptr, false);
  // Nobody saves nothing: that is what an accident has left.
  if (!content.is_object() || content.empty() || isTooDeep(content)) return {};
  return content;
}

Found readOne(const fs::path& file, const Take& take) {
  const auto text = textOf(file);
  if (!text) return Found::Missing;
  Value content = contentOf(*text);
  return !content.is_null() && take(content) ? Found::Whole : Found::Damaged;
}

std::error_code setAside(const fs::path& file) {
  std::error_code error;
  fs::path name;
  int number = 0;
  do name = beside(file, ".damaged-" + std::to_string(++number));
  while (fs::exists(name, error));
  fs::rename(file, name, error);
  return error;
}

}  // namespace

Sentence writeSafely(const fs::path& file, const Value& content) {
  const fs::path folder = file.parent_path();
  try {
    fs::create_directories(folder);
    Handle entries(folder, O_RDONLY | O_DIRECTORY);
    {
      Handle version(unfinished(file), O_WRONLY | O_CREAT | O_TRUNC);
      const std::string text = content.dump(-1, ' ', false, Value::error_handler_t::replace);
      version.write(text + sumOf(text));
      version.flush();
    }
    // A damaged file must not push out the good version before it. Whoever is killed between the
    // renames finds that version, and it is the last that was reported as saved.
    if (const auto old = textOf(file)) {
      if (!summed(*old).empty() || !contentOf(*old).is_null()) fs::rename(file, before(file));
      else if (const auto error = setAside(file)) throw std::system_error(error);
    }
    fs::rename(unfinished(file), file);
    entries.flush();
    return {};
  } catch (const std::system_error& error) {
    std::error_code ignored;
    fs::remove(unfinished(file), ignored);  // on a full disk, half a file is in the way
    return {"str_saves_unwritable", {folder.string(), error.code().message()}};
  }
}

Found readSafely(const fs::path& file, const Take& take, std::string* why) {
  try {
    const Found newest = readOne(file, take);
    if (newest == Found::Whole) return newest;
    const Found previous = readOne(before(file), take);
    if (newest == Found::Damaged) setAside(file);
    if (previous == Found::Damaged) setAside(before(file));
    if (newest == Found::Missing) return previous;
    return previous == Found::Whole ? Found::Previous : Found::Damaged;
  } catch (const std::system_error& error) {
    if (why) *why = error.code().message();
    return Found::Closed;
  }
}

Value peekSafely(const fs::path& file) {
  Value content;
  const auto take = [&](Value& value) { return content = std::move(value), true; };
  try {
    if (readOne(file, take) != Found::Whole) readOne(before(file), take);
  } catch (const std::system_error&) {
  }
  return content;
}

void removeSafely(const fs::path& file) {
  std::error_code ignored;
  for (const fs::path& version : {unfinished(file), before(file), file}) fs::remove(version, ignored);
}

}  // namespace engine
