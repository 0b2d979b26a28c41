// The pages of the map, and what can be read off them: where the player has been and is now, what is closed, and
// where something waits.
#pragma once

#include <set>

#include "game/core/level.h"

namespace game {

class MapPages {
 public:
  explicit MapPages(Game& game) : game_(game) {}

  void build(const std::string& skin);
  void UpdateMap(int page);  // brings it into the picture as the story has it now
  int shown() const { return shown_; }

  void lock(const std::string& room, bool on);
  bool locked(const std::string& room) const { return locked_.contains(room); }

  static std::string group(int page) { return "obj_map_impl_screen_" + std::to_string(page) + "_root"; }
  static std::string rooms(int page) { return "obj_map_impl_screen_" + std::to_string(page) + "_rooms"; }
  static std::string picture(const std::string& room) { return "spr_map_impl_" + room; }
  static std::string target(const std::string& room) { return picture(room) + "2"; }  // what is pressed
  static std::string arrow(const MapArrow& way);

  static constexpr const char* kRoot = "obj_map_impl_root";

 private:
  void build(const MapRoom& room);
  void mark(const MapRoom& room);
  void markPlayer();

  Game& game_;
  int shown_ = 0;
  std::set<std::string> locked_;
};

// A drawing of the map's own, such as a marker.
Object& mapSprite(Game& game, const std::string& name, const std::string& parent, const std::string& drawing, Point at,
                  double size);

}  // namespace game
