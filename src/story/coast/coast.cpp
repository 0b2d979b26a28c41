#include "story/coast/coast.h"

#include "story/coast/modules.h"

namespace game {

namespace {

// A paragraph begins with each room that opens.
const char* const kEvents = R"(
opn_docks dlg_docks_dragon3 get_envelopeamulet1 clk_dragonawey2 clk_anmorders get_envelopeamulet2
use_envelopeamulet1 use_envelopeamulet2 clk_mailboxnote get_hook get_rasp get_mosaicpart1 use_sharpening_ship
get_rope use_hook clk_hook1 clk_hook2 get_ropewithhook use_ropewithhook_well clk_bucket get_seakey use_seakey
win_ship use_mirror win_lighthousedoor

opn_lighthouse dlg_lighthouse_lighthousekeeper get_bone use_bone get_shovel get_mosaicpart2 use_shovel_well
get_pepper use_pepper use_ropewithhook_lighthouse dlg_lighthouse_centaur get_centaurkey use_centaurkey use_rasp opn_memories
win_memories win_memories_task use_sharpening_net get_handletable clk_brokehandletable use_handletable
clk_tableopen get_paper use_paper use_pencil get_combination use_combination clk_combination get_mosaicpart3
get_anchoramulet use_anchoramulet clk_casket get_mosaicpart4 use_mosaicpart win_toswamps clk_swampdoor

opn_swamps clk_villainonhorse get_scopenet get_stick use_scopenet get_apple use_shovel_tree get_resin use_apple
get_oakum use_oakum use_resin get_torch get_leatherbag clk_leatherbag1 clk_leatherbag2 clk_leatherbag3
get_magicamulet1 use_torch get_firetorch use_firetorch_tree get_turntable use_firetorch_cellar get_windowhandle
use_turntable clk_turntable opn_products win_products use_windowhandle clk_windowhandle get_opener use_opener
clk_nutsbank get_nuts use_nuts get_magicamulet2 use_magicamulet

opn_nearcastle clk_screamvampiressa clk_screamhelp get_wolffigurine1 use_sponge get_solventsponge
use_solventsponge get_dragonheart use_dragonheart get_silverkey use_silverkey clk_silverchains
dlg_nearcastle_vampiressa1 get_skull use_skull clk_skullcastledoor win_castlelock clk_opncastledoor clk_bones

opn_castle clk_anmscare3 get_crystal1 get_nailpuller use_nailpuller get_ladle use_ladle get_ladlewater
get_foliant get_hexahedron use_hexahedron get_crystal3 get_crystal2 use_ladlewater get_woodenamulet
use_woodenamulet clk_woodenamulet win_levitation get_levitationcard use_levitationcard get_wolffigurine2
get_plummet use_plummet get_wolffigurine3 use_wolffigurine win_figures get_wiltpotion use_wiltpotion
get_goldeneagle get_crowskull get_folderevidence use_crowskull get_silvereagle use_goldeneagle use_silvereagle
clk_folderevidence clk_folderevidence_note get_eyebat use_eyebat get_crystal4 use_crystal opn_intomp win_intomp
use_bloodbank dlg_castle_vampiressa2 get_dropblood get_vampiressakey use_vampiressakey use_dropblood clk_dropblood win_bones
use_firetorch_petards get_firepetards use_firepetards
)";

}  // namespace

Chapter coast() {
  return {kEvents,
          {rm_docks, rm_lighthouse, ho_memories, mg_toswamps, rm_swamps, ho_products, rm_nearcastle, mg_castlelock,
           rm_castle, mg_figures, ho_intomp},
          coastItems};
}

}  // namespace game
