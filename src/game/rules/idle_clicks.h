// A click on what no step has bound. The whole of a thing answers like the spot on it that does; of all others the
// heroine says what she makes of them, so that nobody wonders whether the click was seen.
//
// A sentence of its own is a text and nothing else: bbt_look_docks_ship about "spr_docks_ship", and
// bbt_early_feather about the place of use_feather or clk_feather, as long as that can't be done.
#pragma once

#include "game/core/words.h"

namespace game {

class Game;

class IdleClicks {
 public:
  explicit IdleClicks(Game& game);

 private:
  using Means = std::function<bool(const std::string& spot)>;

  void click(Point at);
  bool isSolving(const std::string& place, Point at) const;
  bool press(const std::string& place, Point at, const Means& isMeant) const;
  bool isSomethingOn(const Names& things, const std::string& place) const;   // to be taken or read
  std::string coming(const std::string& place, const Means& isMeant) const;  // a step that has to wait

  Game& game_;
  std::string asked_;  // the thing that was answered last with what fits many
  engine::Subscription missed_;
};

}  // namespace game
