// The exits of each place that pulse, and when.
#include <algorithm>

#include "game/core/game.h"
#include "game/core/names.h"
#include "game/phone/touch.h"

namespace game {

namespace {

// Rooms that a place leads to: from the start, and once the story has opened the way.
struct Exits {
  std::string place;
  Names open;
  Names later;
};

const std::vector<Exits> kExits{
    {"ho_caveho", {"nearmill"}},
    {"ho_demonho", {"neartower"}},
    {"ho_intomp", {"castle"}},
    {"ho_lumberroom", {"kennel"}},
    {"ho_members", {"edorahouse"}},
    {"ho_memories", {"lighthouse"}},
    {"ho_newsstand", {"square"}},
    {"ho_patrol", {"nearprison"}},
    {"ho_plants", {"voodoostore"}},
    {"ho_products", {"lighthouse"}},
    {"mg_bridgerepair", {"nearmill"}},
    {"mg_castlelock", {"nearcastle"}},
    {"mg_rivod", {"entrypoint"}},
    {"mg_figures", {"castle"}},
    {"mg_kenneldoor", {"forest"}},
    {"mg_millstone", {"mill"}},
    {"mg_prisonentrancemg", {"nearprison"}},
    {"mg_toswamps", {"lighthouse"}},
    {"mg_voodoostoredoormg", {"street"}},
    {"rm_castle", {"nearcastle"}},
    {"rm_docks", {}, {"lighthouse", "prisoncell"}},
    {"rm_edorahouse", {"square"}},
    {"rm_entrypoint", {}, {"square"}},
    {"rm_forest", {"silverlake"}, {"nearmill", "kennel"}},
    {"rm_kennel", {"forest"}},
    {"rm_lighthouse", {"docks"}, {"swamps"}},
    {"rm_mill", {"nearmill"}},
    {"rm_nearcastle", {"swamps"}, {"silverlake", "castle"}},
    {"rm_nearmill", {"forest"}, {"neartower", "mill"}},
    {"rm_nearprison", {}, {"prisoncell"}},
    {"rm_neartower", {}, {"nearmill"}},
    {"rm_prisoncell", {"nearprison"}, {"docks"}},
    {"rm_silverlake", {"nearcastle"}, {"forest"}},
    {"rm_square", {"entrypoint"}, {"street", "edorahouse"}},
    {"rm_street", {"square"}, {"voodoostore", "nearprison"}},
    {"rm_swamps", {"lighthouse"}, {"nearcastle"}},
    {"rm_voodoostore", {"street"}},
    {"ho_attichoext", {"nearcastleext"}},
    {"ho_barnhoext", {"entrypointext"}},
    {"ho_behindaltarext", {"underworldext"}},
    {"ho_underwindowext", {"voodoostoreext"}},
    {"mg_demonmgext", {"underworldext"}},
    {"mg_lighthousemgext", {"docksext"}},
    {"mg_reflectorext", {"lighthousetowerext"}},
    {"mg_swimmingext", {"entrypointext"}},
    {"rm_crucibleext", {"underworldext"}},
    {"rm_docksext", {"sacredsourceext"}, {"lighthousetowerext"}},
    {"rm_entrypointext", {}, {"sacredsourceext"}},
    {"rm_lighthousetowerext", {"docksext"}},
    {"rm_nearcastleext", {"swampsext"}},
    {"rm_nearprisonext", {"sacredsourceext"}},
    {"rm_sacredsourceext", {"entrypointext"}, {"voodoostoreext", "docksext", "swampsext", "nearprisonext"}},
    {"rm_swampsext", {"sacredsourceext"}, {"nearcastleext"}},
    {"rm_underworldext", {"voodoostoreext"}, {"crucibleext"}},
    {"rm_voodoostoreext", {"sacredsourceext"}, {"underworldext"}},
};

}  // namespace

std::vector<Touch::Exit> Touch::allExits() {
  std::vector<Exit> exits;
  for (const Exits& row : kExits)
    for (const Names* rooms : {&row.open, &row.later})
      for (const std::string& room : *rooms)
        exits.push_back({row.place, "grm_" + GetObjectName(row.place) + "_" + room, rooms == &row.open});
  return exits;
}

void Touch::GrmLightOn(const std::string& place) {
  for (const Exit& exit : exits_) {
    if (exit.place != place) continue;
    const std::string focus = exit.gate + "_focus";
    stopHover(exit.gate);
    if (!exit.lit) continue;
    stopHover(focus);
    game_.stage[focus].active = game_.stage[focus].visible = true;
    pulse(focus);
  }
}

Touch::Exit* Touch::exitOf(const std::string& focus) {
  const auto found =
      std::find_if(exits_.begin(), exits_.end(), [&](const Exit& exit) { return exit.gate + "_focus" == focus; });
  return found == exits_.end() ? nullptr : &*found;
}

void Touch::GrmEventLightOn(const std::string& focus) {
  Exit* exit = exitOf(focus);
  if (!exit) return;
  exit->lit = true;
  stopHover(focus);
  pulse(focus);
}

void Touch::GrmEventLightOff(const std::string& focus) {
  Exit* exit = exitOf(focus);
  if (!exit) return;
  exit->lit = false;
  stopHover(focus);
  game_.motion.animate(focus, Channel::Opacity, {{0, Even, game_.stage[focus].opacity}, {0.1, Even, 0}});
}

void Touch::pulse(const std::string& focus) {
  // Each in a time of its own, so that the exits of a room don't blink together.
  const double d = std::uniform_real_distribution(1.5, 2.5)(game_.random);
  game_.motion.loop(focus, Channel::Opacity,
                    {{0, Even, 0}, {d / 2, Even, 1}, {d, Even, 1}, {1.5 * d, Even, 0}, {1.8 * d, Even, 0}});
}

}  // namespace game
