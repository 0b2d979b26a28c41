#include "story/lake/lake.h"

#include "game/core/game.h"
#include "story/lake/modules.h"

namespace game {

namespace {

// A paragraph begins with each room that opens.
const char* const kEvents = R"(
opn_silverlake clk_outro2 dlg_silverlake_mermaid1 get_antidoterecipe clk_lariat get_lariat use_lariat get_brokensaw
get_lizardsquama get_pot use_pot get_closedflusk get_sticks1 get_sticks2 get_sticks3 get_corkscrew use_corkscrew
clk_closedflusk get_pollenflask use_pollenflask get_maplejuice use_maplejuice use_lizardsquama get_coldbroth
use_sticks use_coldbroth get_antidote use_antidote dlg_silverlake_mermaid2 get_mermaidkey get_flute clk_mermaidend
use_mermaidkey use_flute get_sawblade get_rivet1 clk_brokensaw use_sawblade get_saw use_saw

opn_forest clk_kidszoom dlg_forest_werewolf1 get_werewolfpaw1 get_smallbag clk_shoelaces get_shoelaces get_rivet2
use_shoelaces get_mallet get_lockdetail1 clk_clasp use_mallet_shack win_shack use_wedge use_mallet_tornthings
get_werewolfpaw2 use_werewolfpaw1 use_werewolfpaw2 win_kenneldoor clk_afterkenneldoor

opn_kennel get_bandages get_lemon use_lemon opn_lumberroom win_lumberroom use_statuettewolf get_magnet get_glasspart
use_magnet get_clasp use_clasp get_statuettephoenix use_statuettephoenix use_glasspart win_stainedglass get_scissors
get_lockdetail2 use_scissors get_statuettedragon get_lockdetail3 use_statuettedragon get_symbolwerewolf get_rivet3
use_rivet clk_instruct_paper get_magicshield use_symbolwerewolf clk_symbolwerewolf clk_prophecystory get_starlife
use_starlife clk_medicineminiho win_medicineminiho use_werewolfmedicine use_bandages dlg_forest_werewolf2
get_cipherbox use_cipherbox win_boxcode get_lockdetail4 use_lockdetail win_exemption clk_familyanim
dlg_forest_werewolf3 get_werewolfkey clk_werewolfanim use_werewolfkey

opn_nearmill get_chestkey get_mechanismpart1 get_watchershawl get_spoon use_spoon get_cargo use_cargo
win_bridgerepair clk_bridge_first use_chestkey clk_chestkey get_dustylantern use_watchershawl get_lantern use_lantern
opn_caveho win_caveho use_fishingrod_breakage get_mechanismpart2

opn_mill dlg_mill_griffin1 use_fishingrod_mill get_watcherfolder get_blade use_blade get_toycat get_mechanismpart3
get_millemblem use_toycat get_demonmark2 use_millemblem clk_demonplanstory get_demonmark1 use_demonmark1
use_demonmark2 win_folder clk_folder_note get_amuletkolos use_amuletkolos win_stock use_pliers get_mechanismpart4
use_mechanismpart win_millstone clk_anmmillstone dlg_mill_griffin2 get_griffinkey use_griffinkey
clk_opncouncilcascet get_magicdagger clk_arrivedragon dlg_nearmill_dragon4 clk_flydragon2

opn_neartower clk_helloanim use_magicdagger use_magicshield opn_demonho win_demonho clk_portalclose use_demonseal
clk_outro3
)";

}  // namespace

Effect unfolds(Game& game, const std::string& paper) {
  return run([&game, paper] {
    const engine::Handler press = game.stage[paper].onPress;
    press({paper, game.platform.input.pointer()});
  });
}

Chapter lake() {
  return {kEvents,
          {rm_silverlake, rm_forest, rm_kennel, rm_nearmill, rm_mill, rm_neartower, ho_lumberroom, ho_caveho,
           ho_demonho, mg_kenneldoor, mg_bridgerepair, mg_millstone},
          lakeItems};
}

}  // namespace game
