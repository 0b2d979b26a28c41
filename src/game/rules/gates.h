// Gates lead from one place to another, and say where in their names: "gzz_square_statue" stands in
// the square and opens the zone "zz_statue".
#pragma once

#include "game/services/cursors.h"

namespace game {

class Gates {
 public:
  explicit Gates(Game& game);

  void Gate_MDown(const std::string& gate, std::optional<Point> from = {});
  void Gate_MEnter(const std::string& gate, std::optional<CursorId> cursor = {});
  void Gate_MLeave(const std::string& gate);

 private:
  std::string leadsTo(const std::string& gate) const;

  Game& game_;
  engine::Subscription mode_;  // not everybody is shown where there is something to find
};

// The sparks on the way into a close-up or a hidden-object scene.
std::string sparksOf(const std::string& gate);

// "zz_statue" of "gzz_square_statue"; empty for what is no gate.
std::string gateTarget(std::string_view gate);

}  // namespace game
