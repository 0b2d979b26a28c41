#include "game/core/developer_keys.h"

#include <algorithm>
#include <array>

#include "game/core/game.h"
#include "game/rules/hidden_objects.h"

namespace game {

namespace {

enum Build { Any, Collectors, Editor };

struct JumpKey {
  std::string number;  // of the function key
  const char* level;
  Jump jump;
  Build build = Any;
};

const std::array<JumpKey, 8> kJumps{{
    {"1", "level", {"", ""}},
    {"2", "level", {"opn_docks", "rm_docks"}},
    {"3", "level", {"dlg_silverlake_mermaid1", "rm_silverlake"}},
    {"4", "levelext", {"opn_entrypointext", "rm_entrypointext"}, Collectors},
    {"5", "levelscr", {"opn_secretroomscr", "rm_secretroomscr"}, Collectors},
    {"6", "levelext", {"opn_voodoostoreext", "rm_voodoostoreext"}},
    {"7", "levelext", {"use_horsefigureext", "rm_nearprisonext"}, Editor},
    {"8", "levelext", {"use_trinketbootext2", "rm_lighthousetowerext"}, Editor},
}};

const JumpKey* find(const engine::Config& config, std::string_view number) {
  const auto found =
      std::find_if(kJumps.begin(), kJumps.end(), [&](const JumpKey& key) { return key.number == number; });
  if (!config.cheatBuild || found == kJumps.end()) return nullptr;
  const bool has = found->build == Any || (found->build == Editor ? config.editorBuild : config.collectorsEdition);
  return has ? &*found : nullptr;
}

}  // namespace

std::optional<Jump> developerJump(const Game& game, const std::string& parameter) {
  if (const JumpKey* key = find(game.platform.config, parameter)) return key->jump;
  const Names& story = game.level.progress_names;
  if (std::find(story.begin(), story.end(), parameter) == story.end()) return {};
  return Jump{parameter};
}

void developerKey(Game& game, int code) {
  if (!game.platform.config.cheatBuild) return;
  constexpr int beforeF1 = 111, space = 32, backquote = 192, i = 73, u = 85;
  if (const JumpKey* key = find(game.platform.config, std::to_string(code - beforeF1)))
    return game.platform.switchLevel({key->level, key->number});
  if (code == space) game.hiddenObjects->DialogHo_Show();
  if (code == backquote) {
    const Point at = game.platform.input.pointer();
    game.platform.log.line("pointer at " + std::to_string(at.x) + ", " + std::to_string(at.y));
  }
  if (code == u || code == i) game.player.record.progress["std"].common.gamewin = true;
  if (code == i) game.player.record.progress["ext"].common.gamewin = true;
}

}  // namespace game
