#include "window/places/places.h"

#include <algorithm>
#include <cmath>

#include "window/places/kinds.h"
#include "window/places/shapes.h"

namespace window {

namespace places {

constexpr std::array kPlaces{
    // under the sky
    Place{"street", street},
    Place{"square", street},  // with other houses
    Place{"gates", gates},    // of a town
    Place{"yard", yard},      // of a farm
    Place{"prison", prison},  // its yard
    Place{"docks", docks},
    Place{"dark_docks", darkDocks},  // their lighthouse has gone out
    Place{"lake", lake},
    Place{"moonlit_lake", moonlitLake},
    Place{"marsh", marsh},
    Place{"wood", wood},
    Place{"castle", castle},  // seen from the way that leads to it
    Place{"mill", mill},
    Place{"tower", tower},  // a dark one
    Place{"spring", spring},
    Place{"portal", portal},  // before that tower
    // under a roof
    Place{"room", room},
    Place{"shop", shop},
    Place{"cell", cell},
    Place{"cellar", cellar},
    Place{"lighthouse", lighthouse},
    Place{"hall", hall},
    Place{"works", works},  // inside a mill
    // full of things
    Place{"newsstand", newsstand},
    Place{"greenhouse", greenhouse},
    Place{"wagon", wagon},
    Place{"cabinet", cabinet},
    Place{"pantry", pantry},
    Place{"lumberroom", lumberroom},
    Place{"barn", barn},
    Place{"attic", attic},
    Place{"cupboard", cupboard},
    // full of secrets
    Place{"market", market},
    Place{"big_top", bigTop},
    Place{"study", study},
    Place{"museum", museum},
    // under the earth
    Place{"underworld", underworld},
    Place{"forge", forge},
    Place{"tomb", tomb},
    Place{"cave", seaCave},
    Place{"altar", altar},  // from behind
    // before the eyes of a centaur
    Place{"remembered_castle", rememberedCastle},
    Place{"remembered_tree", rememberedTree},
    Place{"remembered_house", rememberedHouse},
    Place{"remembered_lighthouse", rememberedLighthouse},
};

}  // namespace places

using places::kPlaces, places::kShade;

const Place* placeNamed(std::string_view name) {
  const auto found =
      std::find_if(kPlaces.begin(), kPlaces.end(), [&](const Place& place) { return place.name == name; });
  return found == kPlaces.end() ? nullptr : &*found;
}

std::vector<std::string> placeNames() {
  std::vector<std::string> names;
  for (const Place& place : kPlaces) names.emplace_back(place.name);
  return names;
}

Surface paint(const Place& place, double zoom) {
  const std::uint32_t seed = hashOf(place.name);
  Canvas canvas(kPlace, zoom / 2, seed, 0);  // it is soft anyway
  place.draw(canvas, seed);
  canvas.fill({[](Point p) { return 0.98 - std::hypot(p.x / kPlace.x, p.y / kPlace.y) * 1.25; }}, kShade, 0.35, 0.7);
  const Surface small = canvas.finish(0.06);
  Surface whole =
      emptySurface(static_cast<int>(std::lround(kPlace.x * zoom)), static_cast<int>(std::lround(kPlace.y * zoom)));
  if (small && whole) SDL_SoftStretchLinear(small.get(), nullptr, whole.get(), nullptr);
  return whole;
}

}  // namespace window
