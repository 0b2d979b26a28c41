// What every button, panel and dialog around the picture has in common.
//
// A widget has a root object of its own name under the interface layer, which stands at an edge of a wide
// screen, and below it a skin that carries all that can be seen. The skin slides and fades; where the root
// moves meanwhile, because the field gets another width, it still arrives at its place. A
// level adds the widgets that it needs; those that it doesn't add have no objects, so whatever is
// asked of them does nothing.
#pragma once

#include <string>

#include "game/core/words.h"

namespace game {

class Game;

class Widget {
 public:
  enum class Edge { Left = -1, None = 0, Right = 1 };

  Widget(Game& game, std::string name, Edge edge = Edge::None);
  virtual ~Widget() = default;
  Widget(const Widget&) = delete;

  const std::string name;  // "int_button_hint"
  const std::string skin;  // "int_button_hint_impl"

  // Called once, when the level adds the widget.
  void Init(double depth);
  bool added() const { return added_; }

  void WidgetSetInput(bool on);
  void WidgetSetVisible(bool on, bool fade = false, double seconds = 0.5);

 protected:
  virtual void build() {}             // makes the skin's objects and binds their handlers
  virtual void WideScreenUpdate() {}  // after the widget has moved to its edge

  // A sprite, group or text of the skin.
  Object& part(Kind kind, const std::string& object, const std::string& parent = "");
  Object& part(Kind kind, const std::string& object, const char* look, const Rect& area,
               const std::string& parent = "");

  // For build(): stands still while the level is paused. The windows that the level waits for don't.
  void pauseWithLevel();

  // For build(): what is told in passing goes as soon as the player, who sees it, clicks anywhere. That click does
  // what it would have done anyway.
  void goWithAnyClick(Action go);

  // Into view and out of it, while the skin runs along a track. Only a widget that is fully there takes
  // input, and one that is gone stands still.
  void appear(Channel channel, Keys keys, Action shown = {});
  void vanish(Channel channel, Keys keys, Action hidden = {});
  // As it goes: what lies behind has been seen before, and takes every click but a double one.
  void giveWay(double seconds = 0.5);
  void awaitShow();  // for build(): not there before somebody shows it

  Game& game;

 private:
  void anchor();

  const Edge edge_;
  bool added_ = false;
  engine::Subscription screenUpdate_, levelPause_, click_;
};

}  // namespace game
