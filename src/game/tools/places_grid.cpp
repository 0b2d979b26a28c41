#include <algorithm>

#include "game/core/game.h"
#include "game/core/names.h"
#include "game/hints/search.h"
#include "game/tools/grid.h"
#include "game/tools/grids.h"

namespace game {

namespace {

struct Group {
  bool (*has)(std::string_view place);
  engine::Colour colour;  // of the names
};
constexpr std::array kGroups{Group{isRoom, {0.5, 0.1, 0.05}}, Group{isMiniGame, {0.05, 0.25, 0.55}},
                             Group{isHiddenObjectScene, {0.1, 0.35, 0.1}}, Group{isZone, {0.25, 0.2, 0.15}}};
constexpr double kName = 16;  // the height of a name

class PlacesGrid : public Grid {
 public:
  PlacesGrid(Game& owner, std::function<void(const std::string&)> go) : Grid(owner, "places"), go_(std::move(go)) {}

 private:
  void fill() override {
    const Names places = placesOf(game);
    // As large as they can be while all that fills the screen is seen at once. Close-ups come below.
    const auto high = [](int across) { return kArea.width / across * 0.62; };
    const auto fits = [&](int across) {
      int rows = 0;
      for (const Group& group : kGroups)
        if (group.has != isZone)
          rows += (static_cast<int>(std::ranges::count_if(places, group.has)) + across - 1) / across;
      return rows * high(across) <= kArea.height;
    };
    int across = 3;
    while (!fits(across)) ++across;
    columns(across, high(across));
    for (const Group& group : kGroups) {
      beginRow();
      for (const std::string& place : places)
        if (group.has(place)) add(place, {kArea.width / across - 6, high(across) - kName - 4}, group.colour);
    }
    say("A click leads there. A close-up opens from its own room.");
  }

  void add(const std::string& place, Point size, engine::Colour colour) {
    // A close-up is known by what leads to it.
    Object& made =
        isZone(place) ? tile(place, game.hintSearch->gateTo(place), {size.y, size.y}) : tile(place, place, size);
    made.y -= kName / 2;
    made.onPress = [this, place] {
      hide();
      go_(place);
    };
    made.onEnter = [this, place] {
      game.cursors->ShCur(CURSOR_HAND);
      say(place + (isZone(place) ? " in " + game.hintSearch->roomOf(place) : ""));
    };
    made.onLeave = [this] { game.cursors->ShCur(CURSOR_DEFAULT); };
    Object& name = makeText(game, sheet, part("txt", "tile_" + place), {made.x, made.y + size.y / 2 + kName / 2}, 14);
    name.literal = true;
    name.text = GetObjectName(place);
    name.style.colour = colour;
    fitLine(game, name, size.x, 10);
  }

  const std::function<void(const std::string&)> go_;
};

}  // namespace

Names placesOf(const Game& game) {
  Names places;
  for (const std::string& room : game.level.room_names) {
    places.push_back(room);
    std::ranges::copy_if(game.hintSearch->placesIn(room), std::back_inserter(places), isZone);
  }
  return places;
}

std::unique_ptr<Modal> placesGrid(Game& game, std::function<void(const std::string&)> go) {
  return std::make_unique<PlacesGrid>(game, std::move(go));
}

}  // namespace game
