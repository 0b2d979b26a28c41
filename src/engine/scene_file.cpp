#include "engine/scene_file.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <cmath>
#include <cstdint>
#include <fstream>
#include <initializer_list>
#include <map>
#include <pugixml.hpp>
#include <string>
#include <unordered_map>
#include <utility>
#include <vector>

namespace engine {

namespace {

const std::map<std::string_view, Kind> kKinds{
    {"group", Kind::Group}, {"sprite", Kind::Sprite},       {"text", Kind::Text},
    {"field", Kind::TextField}, {"video", Kind::Video},     {"animation", Kind::Animation},
    {"particles", Kind::Particles}, {"timer", Kind::Timer}, {"grid", Kind::Grid},
};

// Puts the numbers of a text where they belong. A text that says anything else changes nothing.
bool read(std::string_view text, std::initializer_list<double*> into) {
  std::vector<double> numbers;
  const char *at = text.data(), *const end = at + text.size();
  while ((at = std::find_if(at, end, [](char c) { return c != ' '; })) != end) {
    const auto [rest, error] = std::from_chars(at, end, numbers.emplace_back());
    if (error != std::errc() || !std::isfinite(numbers.back())) return false;
    at = rest;
  }
  if (numbers.size() != into.size()) return false;
  auto number = numbers.begin();
  for (double* to : into) *to = *number++;
  return true;
}

// Each puts an attribute's value into the object, or says that it can't be read.
using Setter = bool (*)(Object&, const char*);

template <auto Member>
bool number(Object& object, const char* value) { return read(value, {&(object.*Member)}); }

template <auto Member>
bool flag(Object& object, const char* value) {
  const std::string_view text = value;
  const bool on = text == "true" || text == "1";
  if (!on && text != "false" && text != "0") return false;
  object.*Member = on;
  return true;
}

template <auto Member>
bool word(Object& object, const char* value) {
  object.*Member = value;
  return true;
}

template <auto Member>
bool rect(Object& object, const char* value) {
  Rect r;
  if (!read(value, {&r.left, &r.top, &r.width, &r.height})) return false;
  object.*Member = r;
  return true;
}

bool read(const char* text, Colour& colour) { return read(text, {&colour.r, &colour.g, &colour.b}); }

const std::unordered_map<std::string_view, Setter> kAttributes{
    {"visible", flag<&Object::visible>},
    {"input", flag<&Object::input>},
    {"active", flag<&Object::active>},
    {"x", number<&Object::x>},
    {"y", number<&Object::y>},
    {"depth", number<&Object::depth>},
    {"scale", [](Object& o, const char* v) { return read(v, {&o.scaleX}) && read(v, {&o.scaleY}); }},
    {"scalex", number<&Object::scaleX>},
    {"scaley", number<&Object::scaleY>},
    {"angle", number<&Object::angle>},
    {"opacity", number<&Object::opacity>},
    {"tint", [](Object& o, const char* v) { return read(v, o.tint); }},
    {"picture", word<&Object::picture>},
    {"look", word<&Object::look>},
    {"drawing", word<&Object::drawing>},
    {"label", word<&Object::label>},
    {"width", number<&Object::width>},
    {"height", number<&Object::height>},
    {"offset", [](Object& o, const char* v) { return read(v, {&o.pictureOffset.x, &o.pictureOffset.y}); }},
    {"glow", flag<&Object::glow>},
    {"mask", word<&Object::mask>},
    {"flattened", flag<&Object::flattened>},
    {"area", rect<&Object::inputArea>},
    {"clip", rect<&Object::clip>},
    {"text", word<&Object::text>},
    {"literal", flag<&Object::literal>},
    {"font", [](Object& o, const char* v) { return !(o.style.font = v).empty(); }},
    {"size", [](Object& o, const char* v) { return read(v, {&o.style.size}); }},
    {"colour", [](Object& o, const char* v) { return read(v, o.style.colour); }},
    {"outline", [](Object& o, const char* v) { return read(v, {&o.style.outline}); }},
    {"outlinecolour", [](Object& o, const char* v) { return read(v, o.style.outlineColour); }},
    {"widest", [](Object& o, const char* v) { return read(v, {&o.style.widest}); }},
    {"align", [](Object& o, const char* v) {
       using Align = TextStyle::Align;
       const std::string_view align = v;
       o.style.align = align == "left" ? Align::Left : align == "right" ? Align::Right : Align::Centre;
       return align == "left" || align == "right" || align == "centre";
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
    // What is new lies in something that is there, unless it is only said that there is nothing to be seen.
    if (!object && parent.empty() && std::string_view(element.attribute("look").value()) != "none")
      complain(element, "there is no " + name + ", and what is new lies in something, as in <group name=\"rm_square\">");
    if (!object) object = &stage_.create(kind->second, name, parent);
    else if (!parent.empty() && stage_.parent(name) != parent) stage_.attach(name, parent);
    for (const pugi::xml_attribute& attribute : element.attributes()) set(*object, element, attribute);
    for (const pugi::xml_node& child : element.children()) {
      if (child.type() != pugi::node_element) continue;
      if (std::string_view(child.name()) == "sequence")
        setClip(object->clips[child.attribute("name").value()], child);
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
  void set(Object& object, const pugi::xml_node& element, const pugi::xml_attribute& attribute) {
    const std::string_view name = attribute.name();
    if (name == "name") return;
    if (const auto setter = kAttributes.find(name); setter != kAttributes.end()) {
      if (!setter->second(object, attribute.value())) cannotRead(element, attribute);
    } else if (const auto handler = kHandlers.find(name); handler != kHandlers.end()) {
      object.*(handler->second) = bind_(attribute.value());
    } else {
      complain(element, "objects have no '" + std::string(name) + "'");
    }
  }

  void setClip(Clip& clip, const pugi::xml_node& element) {
    double frames = clip.frames;
    for (const auto& [name, number] : {std::pair{"seconds", &clip.seconds}, {"frames", &frames}})
      if (const auto attribute = element.attribute(name); attribute && !read(attribute.value(), {number}))
        cannotRead(element, attribute);
    clip.frames = static_cast<int>(frames);
  }

  void cannotRead(const pugi::xml_node& element, const pugi::xml_attribute& attribute) {
    complain(element, std::string(attribute.name()) + "='" + attribute.value() + "' can't be read");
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
  const pugi::xml_node scene = document.document_element();
  if (std::string_view(scene.name()) != "scene") {
    loader.complain(scene, "a scene file holds a <scene>");
    return false;
  }
  for (const pugi::xml_node& object : scene.children())
    if (object.type() == pugi::node_element) loader.load(object, "");
  return true;
}

Point pictureSize(const std::filesystem::path& png) {
  // The width and the height stand big-endian in the header, 16 bytes from the start.
  std::array<unsigned char, 24> header{};
  std::ifstream file(png, std::ios::binary);
  if (!file.read(reinterpret_cast<char*>(header.data()), header.size()) || header[1] != 'P') return {};
  const auto number = [&](std::size_t at) {
    return static_cast<double>(std::uint32_t{header[at]} << 24 | header[at + 1] << 16 | header[at + 2] << 8 |
                               header[at + 3]);
  };
  return {number(16), number(20)};
}

}  // namespace engine
