// The viewer for items that open into a small scene of their own.
//
// The scene grows out of the item's slot and goes back there. When nothing but pick-ups is left in it,
// closing makes them: nobody has to collect what they have found already.
#pragma once

#include "game/interface/widget.h"

namespace game {

class ItemViewer : public Widget {
 public:
  explicit ItemViewer(Game& game) : Widget(game, "int_complex_inv") {}

  // Where a scene has room, around its own origin: clear of the bar.
  static constexpr Rect kScene{-340, -270, 680, 492};

  static constexpr const char* kExit = "btn_int_complex_inv_impl_close";

  void Show(const std::string& scene);  // after the one that is there has gone
  void Hide();
  bool IsOnScreen() const { return state_ == State::Shown; }
  bool isClosing() const { return state_ == State::Hiding; }
  const std::string& GetCurrentName() const { return scene_; }  // until it has gone
  std::string GetCurrentComplexInv() const { return IsOnScreen() ? scene_ : ""; }

 protected:
  void build() override;

 private:
  enum class State { Hidden, Showing, Shown, Hiding };

  void shown();
  void leave();
  bool takeWhatIsLeft();
  void grow(bool on);
  void execute(const std::string& scene, const std::string& moment, const std::string& operation);

  State state_ = State::Hidden;
  std::string scene_, next_;
};

}  // namespace game
