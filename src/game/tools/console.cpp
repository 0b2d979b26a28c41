#include "game/tools/console.h"

#include <algorithm>
#include <charconv>
#include <sstream>
#include <string_view>

#include "game/core/game.h"
#include "game/core/module.h"
#include "game/core/rooms.h"

namespace game {

namespace {

const std::map<std::string, double Object::*, std::less<>> kNumbers{
    {"x", &Object::x},           {"y", &Object::y},         {"depth", &Object::depth},     {"scaleX", &Object::scaleX},
    {"scaleY", &Object::scaleY}, {"angle", &Object::angle}, {"opacity", &Object::opacity}, {"frame", &Object::frame}};
const std::map<std::string, bool Object::*, std::less<>> kFlags{
    {"visible", &Object::visible}, {"input", &Object::input}, {"active", &Object::active}};
const std::map<std::string, std::string Object::*, std::less<>> kWords{
    {"text", &Object::text}, {"picture", &Object::picture}, {"look", &Object::look}, {"sequence", &Object::sequence}};

std::string valueOf(const Object& object, const std::string& field) {
  if (const auto number = kNumbers.find(field); number != kNumbers.end()) return Value(object.*number->second).dump();
  if (const auto flag = kFlags.find(field); flag != kFlags.end()) return object.*flag->second ? "true" : "false";
  const auto words = kWords.find(field);
  return words == kWords.end() ? "no such field" : object.*words->second;
}

const std::string kTree = "stage.ShowObjTree";

}  // namespace

void Console::offer(const std::string& operation, Operation act) { offered_[operation] = std::move(act); }

std::string Console::run(const std::string& statement) {
  constexpr std::size_t none = std::string::npos;
  const auto part = [&](std::size_t from, std::size_t to) {
    const std::string_view around = " \t\"';";
    const std::string text = statement.substr(from, to - from);
    const std::size_t first = text.find_first_not_of(around);
    return first == none ? "" : text.substr(first, text.find_last_not_of(around) + 1 - first);
  };
  const std::size_t dot = statement.find('.'), sign = statement.find_first_of("(=", dot), end = statement.rfind(')');
  if (dot != none && sign != none) {
    if (statement[sign] == '=') return set(part(0, dot), part(dot + 1, sign), part(sign + 1, none));
    if (end != none) return call(part(0, dot), part(dot + 1, sign), part(sign + 1, end));
  }
  return "Write module.operation(value) or thing.field = value";
}

std::string Console::call(const std::string& module, const std::string& operation, const std::string& value) {
  const std::string name = module + "." + operation;
  if (name == kTree) return ShowObjTree(value);
  if (const auto found = offered_.find(name); found != offered_.end()) {
    std::string problem;
    game_.platform.calls([&] { problem = found->second(value); });
    return problem.empty() ? name + " is done" : problem;
  }
  return game_.modules->Call(module, operation, value) ? name + " is done" : "There is no operation " + name;
}

std::string Console::set(const std::string& thing, const std::string& field, const std::string& value) {
  Object* const object = game_.stage.find(thing);
  if (!object) return "There is no thing " + thing;
  const std::string told = thing + "." + field + " is " + value;
  if (const auto words = kWords.find(field); words != kWords.end()) {
    object->*words->second = value;
    return told;
  }
  double number = value == "true";
  const auto read = std::from_chars(value.data(), value.data() + value.size(), number);
  if (read.ptr != value.data() + value.size() && value != "true" && value != "false")
    return value + " is neither a number nor true or false";
  if (const auto found = kNumbers.find(field); found != kNumbers.end()) object->*found->second = number;
  else if (const auto flag = kFlags.find(field); flag != kFlags.end()) object->*flag->second = number != 0;
  else return "There is no field " + field;
  return told;
}

std::string Console::ShowObjTree(const std::string& thingAndFields) const {
  std::string words = thingAndFields;
  std::ranges::replace(words, ',', ' ');
  std::istringstream read(words);
  std::string thing, field;
  read >> thing;
  if (!game_.stage.exists(thing)) return "There is no thing " + thing;
  Names fields;
  while (read >> field) fields.push_back(field);
  std::string told;
  const std::function<void(const std::string&, const std::string&)> walk = [&](const std::string& name,
                                                                               const std::string& indent) {
    told += "\n" + indent + name;
    for (const std::string& one : fields) {
      const std::string value = one + " = " + valueOf(game_.stage[name], one);
      told += fields.size() == 1 ? "   " + value : "\t" + value + ";";
    }
    for (const std::string& child : game_.stage.children(name)) walk(child, indent + "| ");
  };
  walk(thing, "");
  game_.platform.log.line(told);
  return "All of " + thing + " is in the log";
}

Names Console::known() const {
  Names names{kTree + "()"};
  for (const auto& [name, act] : offered_) names.push_back(name + "()");
  for (const std::string& name : {game_.rooms->GetCurrentRoom(), game_.level.inventory()})
    if (const Module* module = game_.modules->Find(name))
      for (const auto& [operation, act] : module->operations) names.push_back(name + "." + operation + "()");
  return names;
}

}  // namespace game
