// A sheet full of pictures to click. What doesn't fit is scrolled to, and whatever is pointed at is told below.
#pragma once

#include "game/interface/windows/modal.h"

namespace game {

class Grid : public Modal {
 public:
  void Open(const std::string& command) override;  // laid out anew each time

 protected:
  Grid(Game& game, const std::string& name);

  virtual void fill() = 0;

  void columns(int count, double high);  // before the first tile
  void beginRow();
  // The next one. It is named after the first, and shows the other.
  Object& tile(const std::string& name, const std::string& seen, Point size);
  void say(const std::string& text);

  static constexpr Rect kArea{-484, -360, 968, 600};
  const std::string sheet;  // holds the tiles, and moves as a whole

 private:
  void scroll(double by);

  double wide_ = 0, high_ = 0, top_ = 0;  // of the cells, and where the sheet stands
  int columns_ = 1, next_ = 0;
};

}  // namespace game
