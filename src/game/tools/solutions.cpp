#include "game/tools/solutions.h"

#include <vector>

#include "engine/hand.h"
#include "game/core/game.h"
#include "game/services/locks.h"

namespace game {

namespace {

struct Move {
  std::string piece;
  std::string way = "";  // left, right, up or down, a letter for each cell; without it the piece is clicked
};

struct Solution {
  std::string step;
  std::vector<Move> moves;
  double cell = 0;
};

const std::string kRing = "spr_trap_", kTurn = "obj_trap_but1", kChain = "spr_shoerackext_mmg_chain_";
// clang-format off
const std::vector<Solution> kSolutions{
    {"win_exemption",
     {{kTurn}, {kRing + "2"}, {kTurn}, {kRing + "6"}, {kTurn}, {kRing + "1"}, {kTurn}, {kRing + "7"},
      {kTurn}, {kRing + "5"}, {kRing + "4"}, {kTurn}, {kRing + "3"}, {kRing + "8"}, {kTurn}, {kTurn}}},
    {"win_bootsext",
     {{kChain + "16", "rruuu"},
      {kChain + "11", "rrrrrr"},
      {kChain + "12", "ulllldd"},
      {kChain + "1", "lllllddrrrrddll"},
      {kChain + "13", "urrrrd"},
      {kChain + "4", "uuuuurrrrrrd"},
      {kChain + "14", "dlllllluuuurrr"},
      {kChain + "11", "ddddddrrrr"},
      {kChain + "16", "luurrrrrrd"},
      {kChain + "12", "lllluurrrr"},
      {kChain + "3", "uulllluur"},
      {kChain + "4", "urrrrddll"},
      {kChain + "1", "dddddrrrrrruuu"}},
     53}};
// clang-format on

void drag(Game& game, const Move& move, double cell) {
  const std::string board = game.stage.parent(move.piece);
  Point at{game.stage[move.piece].x, game.stage[move.piece].y};
  engine::Input& input = game.platform.input;
  input.press(game.stage.toField(board, at));
  for (const char way : move.way) {
    at.x += way == 'l' ? -cell : way == 'r' ? cell : 0;
    at.y += way == 'u' ? -cell : way == 'd' ? cell : 0;
    input.move(game.stage.toField(board, at));
  }
  input.release(input.pointer());
}

}  // namespace

bool Solutions::playNext() {
  if (game_.locks->any()) return false;
  engine::Hand hand(game_.platform);
  for (const Solution& solution : kSolutions) {
    std::size_t& played = played_[solution.step];
    if (played == solution.moves.size()) continue;
    const Move& move = solution.moves[played];
    if (!hand.reach(move.piece)) continue;
    ++played;
    if (move.way.empty()) hand.click(move.piece);
    else drag(game_, move, solution.cell);
    return true;
  }
  return false;
}

}  // namespace game
