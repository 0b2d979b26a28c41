#include "story/secret/replays.h"

#include "story/coast/modules.h"
#include "story/lake/modules.h"
#include "story/spring/modules.h"
#include "story/town/modules.h"

namespace game {

std::vector<Replay> miniGames() {
  return {{"mg_voodoostoredoormg", "yarn", mg_voodoostoredoormg},
          {"mg_prisonentrancemg", "torch", mg_prisonentrancemg},
          {"mg_toswamps", "lily", mg_toswamps},
          {"mg_castlelock", "dagger", mg_castlelock},
          {"mg_figures", "wolf", mg_figures},
          {"mg_kenneldoor", "kennel", mg_kenneldoor},
          {"mg_bridgerepair", "bridge", mg_bridgerepair},
          {"mg_millstone", "millstone", mg_millstone},
          {"mg_swimmingext", "boat", mg_swimmingext},
          {"mg_lighthousemgext", "lighthouse", mg_lighthousemgext},
          {"mg_reflectorext", "ship", mg_reflectorext},
          {"mg_demonmgext", "potion", mg_demonmgext}};
}

std::vector<Replay> hiddenObjectScenes() {
  return {{"ho_newsstand", "newsstand", ho_newsstand},
          {"ho_members", "crown", ho_members},
          {"ho_plants", "plant", ho_plants},
          {"ho_patrol", "badge", ho_patrol},
          {"ho_memories", "book", ho_memories},
          {"ho_products", "cheese", ho_products},
          {"ho_intomp", "grave", ho_intomp},
          {"ho_lumberroom", "crate", ho_lumberroom},
          {"ho_caveho", "octopus", ho_caveho},
          {"ho_demonho", "demon", ho_demonho},
          {"ho_barnhoext", "pitchfork", ho_barnhoext},
          {"ho_attichoext", "lantern", ho_attichoext},
          {"ho_underwindowext", "cabinet", ho_underwindowext},
          {"ho_behindaltarext", "candle", ho_behindaltarext}};
}

}  // namespace game
