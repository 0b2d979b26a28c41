#include "interface/widget.h"

#include "engine/scene_file.h"
#include "shared/game.h"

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
  // The skin's flag and not the root's: a paused widget may be shown or hidden meanwhile.
  levelPause_ = game.bus.on(engine::message::kLevelPause,
                            [this](const Value& pause) { game.stage[skin].active = pause.value("pause", 0) == 0; });
}

void Widget::anchor() {
  if (edge_ != Edge::None)
    game.stage[skin].x = static_cast<int>(edge_) * 0.5 * (game.platform.display.width() - 1024);
  WideScreenUpdate();
}

void Widget::WidgetSetInput(bool on) { game.stage[name].input = on; }

void Widget::WidgetSetVisible(bool on, bool fade) {
  Object& root = game.stage[name];
  const double opacity = on ? 1 : 0;
  if (!fade) {
    game.motion.stop(name, Channel::Opacity);
    root.visible = on;
    root.opacity = opacity;
    return;
  }
  root.visible = true;
  game.motion.animate(name, Channel::Opacity, {{0, Even, root.opacity}, {0.5, Even, opacity}},
                      [this, on] { game.stage[name].visible = on; });
}

Object& Widget::part(Kind kind, const std::string& object, const std::string& parent) {
  return game.stage.create(kind, object, parent.empty() ? skin : parent);
}

}  // namespace game
