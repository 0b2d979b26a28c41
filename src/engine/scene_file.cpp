#include "engine/scene_file.h"

#include <algorithm>
#include <array>
#include <cstdint>
#include <fstream>
#include <iterator>
#include <map>
#include <pugixml.hpp>
#include <sstream>
#include <string>
#include <unordered_map>

namespace engine {

namespace {

const std::map<std::string_view, Kind> kKinds{
    {"group", Kind::Group}, {"sprite", Kind::Sprite},       {"text", Kind::Text},
    {"field", Kind::TextField}, {"video", Kind::Video},     {"animation", Kind::Animation},
    {"particles", Kind::Particles}, {"timer", Kind::Timer}, {"grid", Kind::Grid},
};

std::vector<double> numbers(const char* text) {
  std::istringstream stream(text);
  return {std::istream_iterator<double>(stream), {}};
}

Rect rect(const char* text) {
  auto n = numbers(text);
  n.resize(4);
  return {n[0], n[1], n[2], n[3]};
}

Colour colour(const char* text) {
  auto n = numbers(text);
  n.resize(3);
  return {n[0], n[1], n[2]};
}

using Attribute = pugi::xml_attribute;
using Setter = void (*)(Object&, const Attribute&);

template <auto Member>
void number(Object& object, const Attribute& value) { object.*Member = value.as_double(); }
template <auto Member>
void flag(Object& object, const Attribute& value) { object.*Member = value.as_bool(); }
template <auto Member>
void word(Object& object, const Attribute& value) { object.*Member = value.value(); }

const std::unordered_map<std::string_view, Setter> kAttributes{
    {"visible", flag<&Object::visible>},
    {"input", flag<&Object::input>},
    {"active", flag<&Object::active>},
    {"x", number<&Object::x>},
    {"y", number<&Object::y>},
    {"depth", number<&Object::depth>},
    {"scale", [](Object& o, const Attribute& v) { o.scaleX = o.scaleY = v.as_double(); }},
    {"scalex", number<&Object::scaleX>},
    {"scaley", number<&Object::scaleY>},
    {"angle", number<&Object::angle>},
    {"opacity", number<&Object::opacity>},
    {"tint", [](Object& o, const Attribute& v) { o.tint = colour(v.value()); }},
    {"picture", word<&Object::picture>},
    {"look", word<&Object::look>},
    {"label", word<&Object::label>},
    {"width", number<&Object::width>},
    {"height", number<&Object::height>},
    {"offset", [](Object& o, const Attribute& v) {
       const Rect r = rect(v.value());
       o.pictureOffset = {r.left, r.top};
     }},
    {"glow", flag<&Object::glow>},
    {"mask", word<&Object::mask>},
    {"flattened", flag<&Object::flattened>},
    {"area", [](Object& o, const Attribute& v) { o.inputArea = rect(v.value()); }},
    {"clip", [](Object& o, const Attribute& v) { o.clip = rect(v.value()); }},
    {"text", word<&Object::text>},
    {"literal", flag<&Object::literal>},
    {"font", [](Object& o, const Attribute& v) { o.style.font = v.value(); }},
    {"size", [](Object& o, const Attribute& v) { o.style.size = v.as_double(); }},
    {"colour", [](Object& o, const Attribute& v) { o.style.colour = colour(v.value()); }},
    {"outline", [](Object& o, const Attribute& v) { o.style.outline = v.as_double(); }},
    {"outlinecolour", [](Object& o, const Attribute& v) { o.style.outlineColour = colour(v.value()); }},
    {"widest", [](Object& o, const Attribute& v) { o.style.widest = v.as_double(); }},
    {"align", [](Object& o, const Attribute& v) {
       const std::string_view align = v.value();
       o.style.align = align == "left"    ? TextStyle::Align::Left
                       : align == "right" ? TextStyle::Align::Right
                                          : TextStyle::Align::Centre;
     }},
    {"sequence", word<&Object::sequence>},
    {"frame", number<&Object::frame>},
    {"tag", word<&Object::tag>},
    {"draggable", flag<&Object::draggable>},
};

const std::unordered_map<std::string_view, Handler Properties::*> kHandlers{
    {"press", &Object::onPress},         {"release", &Object::onRelease},     {"enter", &Object::onEnter},
    {"leave", &Object::onLeave},         {"dragstart", &Object::onDragStart}, {"dragmove", &Object::onDragMove},
    {"drop", &Object::onDrop},           {"dragenter", &Object::onDragEnter}, {"dragleave", &Object::onDragLeave},
    {"submit", &Object::onSubmit},
};

class Loader {
 public:
  Loader(const std::filesystem::path& file, Stage& stage, const Binder& bind, Log& log)
      : file_(file), stage_(stage), bind_(bind), log_(log) {}

  void load(const pugi::xml_node& element, std::string_view parent) {
    const std::string name = element.attribute("name").value();
    const auto kind = kKinds.find(element.name());
    if (kind == kKinds.end()) return complain(element, std::string("no object is a <") + element.name() + ">");
    if (name.empty()) return complain(element, "an object needs a name");
    Object* object = stage_.find(name);
    if (!object) object = &stage_.create(kind->second, name, parent);
    else if (!parent.empty() && stage_.parent(name) != parent) stage_.attach(name, parent);
    for (const Attribute& attribute : element.attributes()) set(*object, element, attribute);
    for (const pugi::xml_node& child : element.children()) {
      if (child.type() != pugi::node_element) continue;
      if (std::string_view(child.name()) == "sequence")
        object->clips[child.attribute("name").value()] = {child.attribute("seconds").as_double(1), child.attribute("frames").as_int(25)};
      else
        load(child, name);
    }
  }

  void complain(const pugi::xml_node& element, const std::string& what) { complain(element.offset_debug(), what); }

  void complain(std::ptrdiff_t offset, const std::string& what) {
    std::ifstream stream(file_, std::ios::binary);
    std::string before(static_cast<std::size_t>(std::max<std::ptrdiff_t>(offset, 0)), '\0');
    stream.read(before.data(), offset);
    const auto line = 1 + std::count(before.begin(), before.end(), '\n');
    log_.line(file_.string() + ":" + std::to_string(line) + ": " + what);
  }

 private:
  void set(Object& object, const pugi::xml_node& element, const Attribute& attribute) {
    const std::string_view name = attribute.name();
    if (name == "name") return;
    if (const auto setter = kAttributes.find(name); setter != kAttributes.end())
      setter->second(object, attribute);
    else if (const auto handler = kHandlers.find(name); handler != kHandlers.end())
      object.*(handler->second) = bind_(attribute.value());
    else
      complain(element, "objects have no '" + std::string(name) + "'");
  }

  const std::filesystem::path& file_;
  Stage& stage_;
  const Binder& bind_;
  Log& log_;
};

}  // namespace

bool loadScene(const std::filesystem::path& file, Stage& stage, const Binder& bind, Log& log) {
  if (!std::filesystem::exists(file)) return true;
  Loader loader(file, stage, bind, log);
  pugi::xml_document document;
  const auto parsed = document.load_file(file.c_str());
  if (!parsed) {
    loader.complain(parsed.offset, parsed.description());
    return false;
  }
  for (const pugi::xml_node& object : document.child("scene").children())
    if (object.type() == pugi::node_element) loader.load(object, "");
  return true;
}

Point pictureSize(const std::filesystem::path& png) {
  // The width and the height stand big-endian in the header, 16 bytes from the start.
  std::array<unsigned char, 24> header{};
  std::ifstream file(png, std::ios::binary);
  if (!file.read(reinterpret_cast<char*>(header.data()), header.size()) || header[1] != 'P') return {};
  const auto number = [&](std::size_t at) {
    return static_cast<double>(std::uint32_t{header[at]} << 24 | header[at + 1] << 16 | header[at + 2] << 8 | header[at + 3]);
  };
  return {number(16), number(20)};
}

}  // namespace engine
