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
    {"group", Kind::Group},         {"sprite", Kind::Sprite}, {"text", Kind::Text},
    {"field", Kind::TextField},     {"video", Kind::Video},   {"animation", Kind::Animation},
    {"particles", Kind::Particles}, {"timer", Kind::Timer},   {"grid", Kind::Grid},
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

constexpr double kForEver = 1e4;  // sentences

// Each puts an attribute's value into the object, or says that it can't be read.
using Setter = bool (*)(Object&, const char*);

template <auto Member>
bool number(Object& object, const char* value) {
  return read(value, {&(object.*Member)});
}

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
    {"offset",
     [](Object& o, const char* v) {
       return read(v, {&o.pictureOffset.x, &o.pictureOffset.y});
     }},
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
    {"align",
     [](Object& o, const char* v) {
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
    {"press", &Object::onPress},   {"release", &Object::onRelease},     {"enter", &Object::onEnter},
    {"leave", &Object::onLeave},   {"dragstart", &Object::onDragStart}, {"dragmove", &Object::onDragMove},
    {"drop", &Object::onDrop},     {"dragenter", &Object::onDragEnter}, {"dragleave", &Object::onDragLeave},
    {"submit", &Object::onSubmit},
};

class Loader {
 public:
  Loader(std::filesystem::path file, Stage& stage, const Binder& bind, Log& log)
      : file_(std::move(file)), stage_(stage), bind_(bind), log_(log) {}

  void load(const pugi::xml_node& element, std::string_view parent) {
    std::string name = element.attribute("name").value();
    if (name.empty() && !parent.empty())
      name = std::string(parent) + ' ' + std::to_string(stage_.children(parent).size() + 1);
    const auto kind = kKinds.find(element.name());
    if (kind == kKinds.end()) return complain(element, std::string("no object is a <") + element.name() + ">");
    if (name.empty()) return complain(element, "an object needs a name");
    Object* object = stage_.find(name);
    // What is new lies in something that is there, unless it is only said that there is nothing to be seen.
    if (!object && parent.empty() && std::string_view(element.attribute("look").value()) != "none")
      complain(element,
               "there is no " + name + ", and what is new lies in something, as in <group name=\"rm_square\">");
    if (!object) object = &stage_.create(kind->second, name, parent);
    else if (!parent.empty() && stage_.parent(name) != parent) stage_.attach(name, parent);
    for (const pugi::xml_attribute& attribute : element.attributes()) set(*object, element, attribute);
    for (const pugi::xml_node& child : element.children()) {
      const std::string_view what = child.name();
      if (child.type() != pugi::node_element) continue;
      if (what == "sequence") setClip(object->clips[child.attribute("name").value()], child);
      else if (what == "key") addKey(*object, child);
      else load(child, name);
    }
    if (const auto like = element.attribute("like")) {
      const std::filesystem::path other = file_.parent_path() / (std::string(like.value()) + ".xml");
      if (std::filesystem::exists(other)) Loader(other, stage_, bind_, log_).load(name);
      else complain(element, "there is no " + other.string());
    }
  }

  // All that the file holds.
  bool load(std::string_view parent) {
    pugi::xml_document document;
    const auto parsed = document.load_file(file_.c_str());
    if (!parsed) return complain(parsed.offset, parsed.description()), false;
    const pugi::xml_node scene = document.document_element();
    if (std::string_view(scene.name()) != "scene") return complain(scene, "a scene file holds a <scene>"), false;
    for (const pugi::xml_node& object : scene.children())
      if (object.type() == pugi::node_element) load(object, parent);
    return true;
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
    if (name == "name" || name == "like") return;
    if (const auto setter = kAttributes.find(name); setter != kAttributes.end()) {
      if (!setter->second(object, attribute.value())) cannotRead(element, attribute);
    } else if (const auto handler = kHandlers.find(name); handler != kHandlers.end()) {
      object.*(handler->second) = bind_(attribute.value());
    } else {
      complain(element, "objects have no '" + std::string(name) + "'");
    }
  }

  void addKey(Object& object, const pugi::xml_node& element) {
    std::vector<Act>& acts = object.acts;
    const auto at = element.attribute("at"), every = element.attribute("every");
    Act act{every ? kForEver : 0, acts.empty() ? object : acts.back().pose};
    if (every && acts.empty()) acts.push_back({1, act.pose});
    if (at && !read(at.value(), {&act.at})) cannotRead(element, at);
    if (every && !read(every.value(), {&act.every})) cannotRead(element, every);
    Object posed(object.kind, object.name);
    static_cast<Pose&>(posed) = act.pose;
    for (const pugi::xml_attribute& attribute : element.attributes())
      if (attribute != at && attribute != every) set(posed, element, attribute);
    (every ? act.there : act.pose) = posed;
    acts.push_back(act);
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

  const std::filesystem::path file_;
  Stage& stage_;
  const Binder& bind_;
  Log& log_;
};

}  // namespace

bool loadScene(const std::filesystem::path& file, Stage& stage, const Binder& bind, Log& log) {
  if (!std::filesystem::exists(file)) return true;
  return Loader(file, stage, bind, log).load("");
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
