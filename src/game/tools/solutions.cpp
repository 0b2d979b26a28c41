#include "game/tools/solutions.h"

#include "engine/hand.h"
#include "game/core/game.h"
#include "game/core/names.h"
#include "game/services/locks.h"

namespace game {

const std::vector<Solution>& hardest() {
  static const std::vector<Solution> solutions{
      {"exemption",
       "obj_trap_but1 spr_trap_2 obj_trap_but1 spr_trap_6 obj_trap_but1 spr_trap_1 obj_trap_but1 spr_trap_7 "
       "obj_trap_but1 spr_trap_5 spr_trap_4 obj_trap_but1 spr_trap_3 spr_trap_8 obj_trap_but1 obj_trap_but1",
       ""},
      {"bootsext",
       "16>rruuu 11>rrrrrr 12>ulllldd 1>lllllddrrrrddll 13>urrrrd 4>uuuuurrrrrrd 14>dlllllluuuurrr "
       "11>ddddddrrrr 16>luurrrrrrd 12>lllluurrrr 3>uulllluur 4>urrrrddll 1>dddddrrrrrruuu",
       "spr_shoerackext_mmg_chain_", 53}};
  return solutions;
}

bool makeMove(Game& game, const Solution& solution, const std::string& move) {
  const Names parts = StringDivide(move, '>');
  const std::string piece = solution.piece + parts.front(), board = game.stage.parent(piece);
  engine::Hand hand(game.platform);
  if (!hand.reach(piece)) return false;
  if (parts.size() == 1) return hand.click(piece).empty();
  Point at{game.stage[piece].x, game.stage[piece].y};
  engine::Input& input = game.platform.input;
  input.press(game.stage.toField(board, at));
  for (const char way : parts[1]) {
    at.x += way == 'l' ? -solution.cell : way == 'r' ? solution.cell : 0;
    at.y += way == 'u' ? -solution.cell : way == 'd' ? solution.cell : 0;
    input.move(game.stage.toField(board, at));
  }
  input.release(input.pointer());
  return true;
}

bool Solutions::playNext() {
  if (game_.locks->any()) return false;
  for (const Solution& solution : hardest()) {
    const Names moves = StringDivide(solution.moves, ' ');
    std::size_t& played = played_[solution.name];
    if (played == moves.size() || !makeMove(game_, solution, moves[played])) continue;
    ++played;
    return true;
  }
  return false;
}

}  // namespace game
