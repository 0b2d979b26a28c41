#include "window/script.h"

#include <iostream>
#include <map>
#include <sstream>

#include "engine/keys.h"

namespace window {

Script::Script(engine::Engine& engine, int width, int height)
    : engine_(engine),
      hand_(engine),
      width_(width),
      height_(height),
      sheet_(emptySurface(1, 1)),
      renderer_(SDL_CreateSoftwareRenderer(sheet_.get())),
      painter_(renderer_.get(), engine) {}

std::string Script::run(std::istream& script, const std::string& name) {
  int number = 0;
  for (std::string line; !over_ && !engine_.quitting() && std::getline(script, line);) {
    ++number;
    if (const std::string problem = obey(line); !problem.empty())
      return name + ":" + std::to_string(number) + ": " + problem;
  }
  return "";
}

std::string Script::obey(const std::string& line) {
  std::istringstream words(line.substr(0, line.find('#')));
  std::string what, one, other, more;
  if (!(words >> what)) return "";
  words >> one >> other >> more;

  const auto pointer = [&](void (engine::Input::*act)(Point)) -> std::string {
    std::istringstream x(one), y(other);
    Point at;
    if (!(x >> at.x) || !(y >> at.y) || !x.eof() || !y.eof()) return what + " takes two numbers";
    (engine_.input.*act)(at);
    return "";
  };
  const std::map<std::string, std::pair<int, std::function<std::string()>>> orders{
      {"click", {1, [&] { return hand_.click(one); }}},
      {"drop", {2, [&] { return hand_.drop(one, other); }}},
      {"move", {2, [&] { return pointer(&engine::Input::move); }}},
      {"press", {2, [&] { return pointer(&engine::Input::press); }}},
      {"release", {2, [&] { return pointer(&engine::Input::release); }}},
      {"key", {1, [&] { return key(one); }}},
      {"wait",
       {1,
        [&]() -> std::string {
          std::istringstream number(one);
          double seconds = 0;
          if (!(number >> seconds) || !number.eof()) return "wait takes a number of seconds";
          hand_.wait(seconds);
          return "";
        }}},
      {"settle", {0, [&] { return hand_.settle(); }}},
      {"look", {0, [&] { return look(); }}},
      {"shot", {1, [&] { return shoot(one); }}},
      {"quit",
       {0,
        [&] {
          over_ = true;
          return std::string();
        }}},
  };
  const auto order = orders.find(what);
  if (order == orders.end()) return "nobody knows how to '" + what + "'";
  const int given = !one.empty() + !other.empty() + !more.empty();
  const auto& [wanted, act] = order->second;
  if (given != wanted) return what + " takes " + std::to_string(wanted) + " words, not " + std::to_string(given);
  return act();
}

std::string Script::key(const std::string& name) {
  namespace keys = engine::keys;
  static const std::map<std::string, int> kNamed{{"Enter", keys::kEnter},
                                                 {"Escape", keys::kEscape},
                                                 {"Backspace", keys::kBackspace},
                                                 {"Space", keys::kSpace},
                                                 {"PageUp", keys::kPageUp},
                                                 {"PageDown", keys::kPageDown},
                                                 {"End", keys::kEnd},
                                                 {"Home", keys::kHome},
                                                 {"Delete", keys::kDelete},
                                                 {"`", keys::kBackquote},
                                                 {"+", keys::kPlus},
                                                 {"-", keys::kMinus},
                                                 {"Alt+F1", keys::kAlt + keys::kF1}};
  int code = 0;
  std::string types;
  if (const auto named = kNamed.find(name); named != kNamed.end()) {
    code = named->second;
    if (code == ' ') types = " ";
  } else if (name.size() == 1 && std::isalnum(static_cast<unsigned char>(name[0]))) {
    code = std::toupper(static_cast<unsigned char>(name[0]));
    types = name;
  } else if (name.size() > 1 && name[0] == 'F' && name.find_first_not_of("0123456789", 1) == std::string::npos) {
    const int number = std::stoi(name.substr(1, 3));
    if (number >= 1 && number <= 12) code = keys::kF1 - 1 + number;
  }
  if (!code) return "there is no key '" + name + "'";
  engine_.input.key(code);
  if (!types.empty()) engine_.input.type(types);
  return "";
}

std::string Script::look() {
  const std::function<void(const std::string&)> walk = [&](const std::string& parent) {
    for (const std::string& name : engine_.stage.children(parent)) {
      if (hand_.reach(name)) std::cout << name << '\n';
      walk(name);
    }
  };
  walk(std::string(engine::Stage::kRoot));
  return "";
}

std::string Script::shoot(const std::string& file) {
  const bool own = width_ <= 0 || height_ <= 0;
  for (int frame = 0; frame < 2; ++frame)  // what stands still is finest from the second one on
    painter_.draw(own ? static_cast<int>(engine_.display.width()) : width_,
                  own ? static_cast<int>(engine::Display::kHeight) : height_);
  return painter_.save(file) ? "" : "can't write " + file;
}

}  // namespace window
