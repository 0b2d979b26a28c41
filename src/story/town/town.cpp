#include "story/town/town.h"

#include "story/town/modules.h"

namespace game {

namespace {

// A paragraph begins with each room that opens.
const char* const kEvents = R"(
opn_entrypoint win_rivod get_councilcascet get_keygates win_rivod_task get_emblemcity get_figuresatyr
use_keygates clk_gates

opn_square clk_anmattack1 get_medallionedora get_hairpin get_candlefireless use_hairpin_lantern
use_candlefireless get_candle get_amuletdragon1 use_candle opn_newsstand win_newsstand use_newspaper
use_hairpin_edoradoor clk_edoradoor1 clk_edoradoor2 clk_edoradoor3

opn_edorahouse clk_astrid use_medallionedora dlg_edorahouse_astrid1 get_evidence get_amuletdragon2
get_councilicon2 clk_consolemirror1 get_portraitpart3 use_amuletdragon1 clk_amuletdragon1 use_amuletdragon2
clk_amuletdragon2 win_booth get_wrench get_keychild use_wrench get_amuletlion use_amuletlion clk_evidence
clk_evidence_foto clk_evidence_note get_hookedthread get_portraitpart1 use_hookedthread get_handlebox
use_handlebox clk_consolemirror2 get_portraitpart2 use_keychild clk_childchest win_childchest use_councilicon1
use_councilicon2 clk_writingtable get_keyfavn get_ancientamulet get_royalseal use_keyfavn use_ancientamulet
clk_streetgate

opn_street clk_anmattack2 dlg_street_patrolman1 get_portraitpart4 get_garins use_garins get_feather
use_portraitpart opn_members win_members use_ink use_feather use_royalseal get_order use_order
dlg_street_patrolman2 clk_patrolman dlg_street_gragon1 get_angelwing use_angelwing get_astridwrap
use_astridwrap get_saber use_saber_luke1 get_edoracase get_emptybank use_emblemcity clk_edoracase
clk_edoracase_text get_voodookey use_voodookey win_voodoostoredoormg clk_voodoodoor

opn_voodoostore dlg_voodoostore_jellyfish1 get_prescription get_mandrakeroot use_figuresatyr clk_ladiestable1
get_label get_tweezers get_voodoobag clk_apothecary get_insecticide use_insecticide clk_voodooplants
get_shard2 use_label win_voodooplants get_unicorntears get_shard1 get_hammer use_hammer_bulletinboard
get_shtapik use_hammer_birdhouse get_shard4 use_tweezers get_jellyfishring use_jellyfishring clk_ladiestable2
get_shard3 use_shtapik opn_plants win_plants use_shard win_magicsphere clk_magicsphere
dlg_voodoostore_jellyfish2 get_fernleaves use_emptybank use_mandrakeroot use_fernleaves use_lavender
use_unicorntears clk_prescription1 clk_prescription2 clk_prescription3 clk_prescription4 get_dragonmedicine
use_dragonmedicine dlg_street_gragon2 clk_flydragon

opn_nearprison clk_dragonawey get_sawformetal get_handy get_wheel1 get_wheel2 get_scalesofthemis
use_sawformetal get_patrolbadge2 use_scalesofthemis get_cipher get_weights use_weights clk_patrolwagon
opn_patrol win_patrol use_patrolbadge1 use_patrolbadge2 clk_handy clk_handy_map get_prisonmap use_prisonmap
win_prisonentrancemg

opn_prisoncell use_sawformetal_prisoncell dlg_prisoncell_rivod1 get_wheel3 get_sponge use_wheel use_cipher
win_voodoobag get_firoil use_firoil get_valve use_valve clk_sinkvalve get_keyprisontumb use_keyprisontumb
win_prisontumb get_crest use_crest clk_sink get_sharpening get_figurineguard use_figurineguard clk_chestjailer
win_chestjailer use_looseoverall dlg_prisoncell_rivod2 clk_outro1
)";

}  // namespace

Chapter town() {
  return {kEvents,
          {rm_entrypoint, rm_square, rm_edorahouse, rm_street, rm_voodoostore, rm_nearprison, rm_prisoncell, mg_rivod,
           ho_newsstand, ho_members, mg_voodoostoredoormg, ho_plants, ho_patrol, mg_prisonentrancemg},
          townItems};
}

}  // namespace game
