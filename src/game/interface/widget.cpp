#include "game/interface/widget.h"

#include <utility>

#include "game/core/game.h"

namespace game {

Widget::Widget(Game& game, std::string name, Edge edge)
    : name(std::move(name)), skin(this->name + "_impl"), game(game), edge_(edge) {}

void Widget::Init(double depth) {
  added_ = true;
  game.stage.create(Kind::Group, name, Stage::kInterface).depth = depth;
  game.stage.create(Kind::Group, skin, name);
  build();
  game.loadScene("interface/" + name);
  anchor();
  screenUpdate_ = game.bus.on(engine::message::kScreenUpdate, [this](const Value&) { anchor(); });
}

void Widget::pauseWithLevel() {
  // The skin's flag and not the root's: a paused widget may be shown or hidden meanwhile.
  levelPause_ = game.bus.on(engine::message::kLevelPause,
                            [this](const Value& pause) { game.stage[skin].active = pause.value("pause", 0) == 0; });
}

void Widget::anchor() {
  if (edge_ != Edge::None) game.stage[name].x = -static_cast<int>(edge_) * game.platform.display.left();
  WideScreenUpdate();
}

void Widget::WidgetSetInput(bool on) { game.stage[name].input = on; }

void Widget::WidgetSetVisible(bool on, bool fade, double seconds) {
  Object& root = game.stage[name];
  if (on && !root.active) return;  // a scene that shows all buttons again must not bring this one back
  const double opacity = on ? 1 : 0;
  const bool unseen = !on && !root.visible;  // there is nothing to fade
  if (!fade || unseen) {
    game.motion.stop(name, Channel::Opacity);
    root.visible = on;
    root.opacity = opacity;
    return;
  }
  root.visible = true;
  game.motion.animate(name, Channel::Opacity, {{0, Even, root.opacity}, {seconds, Even, opacity}},
                      [this, on] { game.stage[name].visible = on; });
}

Object& Widget::part(Kind kind, const std::string& object, const std::string& parent) {
  return game.stage.create(kind, object, parent.empty() ? skin : parent);
}

Object& Widget::part(Kind kind, const std::string& object, const char* look, const Rect& area,
                     const std::string& parent) {
  Object& made = part(kind, object, parent);
  made.look = look;
  made.fill(area);
  return made;
}

void Widget::goWithAnyClick(Action go) {
  click_ = game.bus.on(engine::message::kPressed, [this, go = std::move(go)](const Value&) {
    if (const Object& root = game.stage[name]; root.input && root.opacity > 0) go();
  });
}

void Widget::appear(Channel channel, Keys keys, Action shown) {
  game.stage[name].active = true;
  WidgetSetVisible(true);  // whatever story has faded it out meanwhile
  game.motion.animate(skin, channel, std::move(keys), [this, shown] {
    game.stage[name].input = true;
    if (shown) shown();
  });
}

void Widget::vanish(Channel channel, Keys keys, Action hidden) {
  game.stage[name].input = false;
  game.motion.animate(skin, channel, std::move(keys), [this, hidden] {
    Object& root = game.stage[name];
    root.active = root.visible = false;
    if (hidden) hidden();
  });
}

void Widget::giveWay(double seconds) {
  if (!game.stage[name].active) return;
  WidgetSetInput(false);
  game.platform.input.restHere(seconds);
}

void Widget::awaitShow() {
  Object& root = game.stage[name];
  root.visible = root.active = root.input = false;
}

}  // namespace game
