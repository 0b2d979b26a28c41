#include "story/spring/spring.h"

#include "game/core/game.h"
#include "story/chapter.h"
#include "story/main_game.h"
#include "story/spring/modules.h"

namespace game {

namespace {

// A paragraph begins with each room that opens.
const char* const kEvents = R"(
opn_entrypointext dlg_entrypointext_dragonext1 get_woodtalismanext1 get_knifehandleext get_paddlesext
get_emblemcentaurext1 use_knifehandleext get_knifeext get_oldbootext use_knifeext get_badgeext clk_oldbootext
get_barnkeyext use_barnkeyext clk_barnkeyext opn_barnhoext win_barnhoext use_axeext_entrypointext get_boardsext
use_paddlesext_frogsext get_woodtalismanext2 use_woodtalismanext1 use_woodtalismanext2 get_nailsext get_brokennetext
use_boardsext use_nailsext use_paddlesext_boatext clk_boatrepair win_swimmingext

opn_sacredsourceext dlg_sacredsourceext_sphinxext1

opn_nearprisonext clk_nestlingzoomext use_axeext_nearprisonext get_longstickext get_wrenchext get_prisonsymbolext1
use_badgeext get_spatulaext get_bagjailerext use_spatulaext get_prisonsymbolext2 use_wrenchext get_horsefigureext
use_horsefigureext win_carriageminihoext use_amuletjailerext get_prisonsymbolext3 get_pickshandleext
use_prisonsymbolext win_symbolsext get_emblemcentaurext2 get_netext use_longstickext use_netext get_longnetext
use_longnetext get_nestlingext use_nestlingext clk_anmkindnessext1 get_starvirtueext1

clk_closenearprisonext use_starvirtueext1 dlg_sacredsourceext_sphinxext2

opn_swampsext dlg_swampsext_edoraext1 get_messageext get_cigarcaseext get_emblemcentaurext3 use_pickshandleext
get_pickext use_pickext get_emblemcentaurext4 get_puzzlepieceext1 use_emblemcentaurext get_matchesext use_matchesext
get_puzzlepieceext2 use_puzzlepieceext1 use_puzzlepieceext2 win_boxesext get_fogglassesext get_ropeext
use_fogglassesext

opn_nearcastleext clk_fogzoomext use_axeext_nearcastleext get_sticksext use_ropeext get_ropeladderext
use_ropeladderext get_pliersext get_clutchbagext get_lemonext clk_trashremoveext use_pliersext clk_opnhutdoorext
win_hutdoorext use_shovelext get_vampiresymbolext use_vampiresymbolext clk_onvampiresymbolext get_roseext use_roseext
get_zipsuitcaseext use_zipsuitcaseext clk_zipsuitcaseext clk_notesuitcaseext get_attickeyext use_attickeyext
clk_attickeyext opn_attichoext win_attichoext use_bellowsext use_messageext dlg_nearcastleext_vampiressext
clk_anmkindnessext2 get_starvirtueext2

clk_closeswampsext use_starvirtueext2 dlg_sacredsourceext_sphinxext3

opn_docksext dlg_docksext_lighthousekeeperext1 get_tileext1 get_jackext clk_beforejackext use_jackext get_tileext3
use_lemonext clk_drayextdoorext win_drayminihoext use_honeyext get_tileext2 use_tileext win_lighthousemgext
clk_afterlighthousemgext

opn_lighthousetowerext get_greenbuttonext get_rulerext get_mechanismext1 use_rulerext get_hornext clk_brokespringext
use_greenbuttonext get_trinketbootext1 use_hornext get_trinketbootext2 get_redbuttonext use_redbuttonext get_leverext
use_leverext get_nippersext use_trinketbootext1 use_trinketbootext2 win_bootsext get_umbrellaext use_nippersext
get_springext use_springext clk_springext get_mechanismext3 use_umbrellaext get_mechanismext2 use_mechanismext
win_reflectorext dlg_lighthousetowerext_lighthousekeeperext2 clk_anmkindnessext3 get_starvirtueext3

clk_closedocksext use_starvirtueext3 dlg_sacredsourceext_sphinxext4 get_livingwaterext

opn_voodoostoreext dlg_voodoostoreext_jellyfishext1 get_ritualext get_tweezersext get_developerinkext use_tweezersext
get_underworldstoneext get_clawext1 use_developerinkext get_boxcodeext get_spoonext use_spoonext get_amuletkolosext
use_amuletkolosext clk_amuletkolosext get_coinext get_hammerext use_boxcodeext win_casketext get_clawext2 use_clawext1
use_clawext2 clk_clawext get_magicsphereext use_coinext get_doorhandleext use_doorhandleext opn_underwindowext
win_underwindowext use_phoenixfeatherext use_underworldstoneext use_magicsphereext get_spellscrollext
use_spellscrollext clk_portalext

opn_underworldext dlg_underworldext_demonessext1 get_swordshardext2 get_grimoireext get_pendantext use_pendantext
clk_pendantext get_cellkeyext clk_skeletonext1 clk_skeletonext2 get_hiltext use_cellkeyext get_skullext
get_swordshardext1 use_skullext get_scepterext get_fangdragonext use_scepterext get_runestoneext1 get_chainsext
use_chainsext

opn_crucibleext get_preciouskeyext get_tinbarext get_demonfigurineext use_fangdragonext get_rubyeyesext
use_preciouskeyext win_dragonext get_swordshardext3 use_rubyeyesext get_formext use_formext use_tinbarext
clk_tinbarext get_tinpatternext use_tinpatternext get_blackcandleext get_demonickeyext use_demonickeyext
get_runestoneext2 use_blackcandleext clk_blackcandlleext get_demonessfigurineext get_swordshardext4
use_demonessfigurineext use_demonfigurineext opn_behindaltarext win_behindaltarext use_mittenext get_swordshardext5
use_hiltext use_runestoneext1 use_runestoneext2 use_swordshardext win_magicswordext use_hammerext clk_hammerclickext
clk_skullclickext get_magicswordext use_magicswordext win_demonmgext dlg_underworldext_demonessext2 get_deadwaterext

clk_closevoodoostoreext use_livingwaterext use_deadwaterext clk_outroext
)";

// Each of these gives the heroine something new to do, as in the main game.
const Names kObjectives{
    "opn_entrypointext",
    "dlg_entrypointext_dragonext1",
    "opn_sacredsourceext",
    "dlg_sacredsourceext_sphinxext1",
    "clk_nestlingzoomext",
    "clk_anmkindnessext1",
    "dlg_sacredsourceext_sphinxext2",
    "dlg_swampsext_edoraext1",
    "clk_anmkindnessext2",
    "dlg_sacredsourceext_sphinxext3",
    "dlg_docksext_lighthousekeeperext1",
    "clk_anmkindnessext3",
    "dlg_sacredsourceext_sphinxext4",
    "get_deadwaterext",
};

}  // namespace

Level spring() {
  Level level{.name = "levelext", .type = "ext", .startRoom = "rm_entrypointext", .level_tasks = kObjectives};
  const Chapter chapter{kEvents,
                        {rm_entrypointext, ho_barnhoext, rm_sacredsourceext, rm_nearprisonext, rm_swampsext,
                         rm_nearcastleext, ho_attichoext, rm_docksext, mg_lighthousemgext, rm_lighthousetowerext,
                         mg_reflectorext, rm_voodoostoreext, ho_underwindowext, rm_underworldext, rm_crucibleext,
                         ho_behindaltarext, mg_demonmgext, mg_swimmingext},
                        springItems};
  tell(level, {chapter});
  return level;
}

void StartSpring(Game& game, const std::string& parameter) {
  game.level = spring();
  startLevel(game, parameter);
}

}  // namespace game
