// The places of the bonus chapter (ten rooms around a spring), one file each.
#pragma once

#include "game/core/module.h"
#include "game/steps/place.h"

namespace game {

std::unique_ptr<Module> rm_crucibleext(Game& game);
std::unique_ptr<Module> rm_docksext(Game& game);
std::unique_ptr<Module> rm_entrypointext(Game& game);
std::unique_ptr<Module> rm_lighthousetowerext(Game& game);
std::unique_ptr<Module> rm_nearcastleext(Game& game);
std::unique_ptr<Module> rm_nearprisonext(Game& game);
std::unique_ptr<Module> rm_sacredsourceext(Game& game);
std::unique_ptr<Module> rm_swampsext(Game& game);
std::unique_ptr<Module> rm_underworldext(Game& game);
std::unique_ptr<Module> rm_voodoostoreext(Game& game);

std::unique_ptr<Module> ho_attichoext(Game& game);
std::unique_ptr<Module> ho_barnhoext(Game& game);
std::unique_ptr<Module> ho_behindaltarext(Game& game);
std::unique_ptr<Module> ho_underwindowext(Game& game);
std::unique_ptr<Module> mg_demonmgext(Game& game);
std::unique_ptr<Module> mg_lighthousemgext(Game& game);
std::unique_ptr<Module> mg_reflectorext(Game& game);
std::unique_ptr<Module> mg_swimmingext(Game& game);

std::vector<ItemSceneRows> springItems(Game& game);
// In the bar a star shines up again and again.
Effect shines(Game& game, const std::string& star);

}  // namespace game
