// Any kind of puzzle in a zone that is too large to lie there among the other things: a click on its spot brings it
// near, and one beside it puts it back (see services/near_view.h).
#pragma once

#include "game/core/game.h"
#include "game/core/module.h"
#include "game/hints/hint_effect.h"
#include "game/rules/hints.h"
#include "game/rules/progress.h"
#include "game/services/near_view.h"
#include "game/steps/step.h"

namespace game {

template <class Base>
class NearPuzzle : public Base {
 public:
  using Base::Base;

  void sketch(const std::string& place, Point at) const override {
    const std::string near = "obj_" + place.substr(place.find('_') + 1) + "_win_" + this->name + "_zoom";
    Object& around = this->game.stage.create(Kind::Group, near, place);
    around.visible = around.input = false;
    around.opacity = 0;
    around.depth = 12;
    Base::sketch(near, at);
  }

  void complete(Step& win) override {
    Base::complete(win);
    if (win.hint)
      win.hinted([this, next = win.hint] {
        const std::string step = "win_" + this->name;
        if (this->game.nearView->near() == step) return next();
        this->game.hintEffect->HintShowAnm(this->game.hints->find(step)->use_place);
      });
    win.shown.push_back(run([this] {  // a developer may have skipped it from afar
      if (this->game.nearView->near() == "win_" + this->name) this->game.nearView->PutBack();
    }));
  }

 private:
  // It can be played: that is, brought near. The buttons come with it.
  void enter() override {
    if (!std::exchange(ready_, true)) this->game.nearView->mmgZoomInit("win_" + this->name);
  }

  bool ready_ = false;
};

// For what happens after a step that makes such a puzzle playable, or as its zone opens: it comes near by itself, once
// all of these are done.
inline Action comesNear(Game& game, const std::string& win, const Names& steps = {}) {
  return [&game, win, steps] {
    if (game.progress->CheckRequirements(steps) && !game.progress->IsEventDone(win)) game.nearView->mmgZoomShow(win);
  };
}

}  // namespace game
