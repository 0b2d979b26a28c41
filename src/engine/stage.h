// The scene graph: the tree of named objects that makes up the picture, and the questions that only the whole tree
// can answer: where something is on the field, what lies under a point, what stands still.
//
// The game addresses objects by name and never tests whether they are there: a missing object can
// be read (nothing is on, everything is 0) and written (it is forgotten). So a step of the story can
// be replayed onto any state of the scene.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/object.h"

namespace engine {

class Stage {
 public:
  // The layers that are always there. The level stands still while it is paused; the interface, in
  // front of it, does not.
  static constexpr std::string_view kRoot = "root";
  static constexpr std::string_view kLevel = "LevelRoot";
  static constexpr std::string_view kRooms = "RoomLayer";
  static constexpr std::string_view kInterfaceRoot = "InterfaceRoot";
  static constexpr std::string_view kInterface = "InterfaceLayer";

  Stage();

  // Names are unique: an object created under a name in use takes the place of the old one.
  Object& create(Kind kind, std::string_view name, std::string_view parent = {});
  void remove(std::string_view name);                           // with everything below it
  void attach(std::string_view name, std::string_view parent);  // keeps the local position
  void detach(std::string_view name);  // keeps its name and its children, but is out of the picture
  void clear();                        // the end of a level: only the layers stay

  bool exists(std::string_view name) const { return find(name) != nullptr; }
  Object* find(std::string_view name) const;
  Object& operator[](std::string_view name) const;                 // a nobody, when there is no such object
  std::vector<std::string> children(std::string_view name) const;  // back to front
  std::string parent(std::string_view name) const;

  // Attached to the root, and active all the way up.
  bool live(const Object& object) const;
  // Attached to the root, and all that it lies in is visible. Whether it is so itself does not matter.
  bool inPicture(const Object& object) const;
  void pauseLevel(bool on);

  Point toField(std::string_view name, Point inObject = {}) const;
  Point fromField(std::string_view name, Point onField) const;
  Point positionIn(std::string_view name, std::string_view space) const;
  double angleOnField(std::string_view name) const;

  Point size(std::string_view name) const;  // as drawn, in its own space
  Point size(const Object& object) const;
  Rect area(const Object& object) const;  // what can be pressed, in its own space
  bool covers(std::string_view name, Point onField) const;
  bool overlap(std::string_view one, std::string_view other) const;

  // What a press at this point goes to: the topmost object that has an area and takes input, itself
  // and all the way up. Whether it can be seen does not matter, whether its ancestors can does.
  Object* under(Point onField, const Object* except = nullptr) const;

  // Back to front, as it is drawn and hit.
  static const std::vector<Object*>& ordered(const Object& object);

  // Sizes that only fonts and files know.
  std::function<Point(const Object& text)> measureText = [](const Object&) { return Point{}; };
  std::function<Point(const std::string& picture)> measurePicture = [](const std::string&) { return Point{}; };

  // Deleted objects stay readable for the handler that deleted them, and are gone after this. Only Motion
  // calls it, at the end of a tick, when it has let go of them.
  void bury() { buried_.clear(); }

  std::size_t count() const { return objects_.size(); }
  std::vector<const Object*> all() const;  // by name, and also what is out of the picture

 private:
  struct Hash {
    using is_transparent = void;
    std::size_t operator()(std::string_view text) const { return std::hash<std::string_view>{}(text); }
  };

  void unhook(Object& object);
  void forget(Object& object);

  std::unordered_map<std::string, std::unique_ptr<Object>, Hash, std::equal_to<>> objects_;
  std::vector<std::unique_ptr<Object>> buried_;
  unsigned long attached_ = 0;
  mutable Object nobody_{Kind::Group, ""};
};

}  // namespace engine
