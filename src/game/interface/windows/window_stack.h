// Modal windows, one above the other: message boxes, settings, an enlarged picture.
//
// Only the topmost answers, and a dark back keeps every click from what lies below. The windows belong to
// whoever opens them; here they only come and go.
#pragma once

#include "game/interface/widget.h"

namespace game {

class WindowStack : public Widget {
 public:
  explicit WindowStack(Game& game) : Widget(game, "int_window") {}

  // The window flies out of one point to rest at the other. `open` fills it, also while it is already there.
  void Show(const std::string& window, const Action& open = {}, Point from = kMiddle, Point at = kMiddle);
  void Hide(const std::string& window);  // back to where it came from

  std::string top() const { return open_.empty() ? "" : open_.back().name; }

  static constexpr Point kMiddle{512, 384};

 private:
  struct Window {
    std::string name;
    Point from;
  };

  void build() override;
  std::vector<Window>::iterator find(const std::string& window);
  void fly(const std::string& window, bool in, Point from, Point to);
  void shade(const std::string& window, bool on);
  void awake(const std::string& window);

  std::vector<Window> open_;    // the topmost last
  std::optional<Point> early_;  // clicked while a window was still coming, and counts once it is there
};

}  // namespace game
