// What a step of the story leaves behind, as data: it can be run, replayed from a saved game, listed
// and checked, and the objects of a scene follow from it.
//
// Each verb says exactly which of an object's flags it touches. All are safe on any state of the
// scene, so they can be replayed.
#pragma once

#include "game/core/words.h"

namespace game {

class Game;

struct Effect {
  enum class Verb { Remove, Free, Enable, Reveal, Hide, Opacity, Input, Stand, Loop, Attach, OpenGate, Do };

  Verb verb;
  std::string object;      // or the step that is freed
  std::string other = "";  // a sequence, or a parent
  double value = 0;        // an opacity, a frame or a flag
  Names when = {};         // only once all of these are done
  Action action = {};

  bool offers() const { return verb == Verb::Free && object.starts_with("get_"); }  // something can be taken then
};
using Effects = std::vector<Effect>;

inline Effect remove(std::string object) { return {Effect::Verb::Remove, std::move(object)}; }
// The step can be done from now on: its thing is there and can be clicked.
inline Effect frees(std::string step) { return {Effect::Verb::Free, std::move(step)}; }
// The same for what belongs to no step. Visible, active and taking input.
inline Effect enable(std::string object) { return {Effect::Verb::Enable, std::move(object)}; }
// Visible and opaque; whether it can be clicked stays as it is.
inline Effect reveal(std::string object) { return {Effect::Verb::Reveal, std::move(object)}; }
// Neither to be seen nor clicked.
inline Effect hide(std::string object) { return {Effect::Verb::Hide, std::move(object)}; }
inline Effect opacity(std::string object, double value) {
  return {Effect::Verb::Opacity, std::move(object), "", value};
}
inline Effect input(std::string object, bool on = true) {
  return {Effect::Verb::Input, std::move(object), "", on ? 1.0 : 0.0};
}
// An animation stands still at a frame of a sequence, the last one unless another is given.
inline Effect stand(std::string animation, std::string sequence, double frame = engine::kLastFrame) {
  return {Effect::Verb::Stand, std::move(animation), std::move(sequence), frame};
}
// An idle movement that goes on from now on.
inline Effect loop(std::string animation, std::string sequence) {
  return {Effect::Verb::Loop, std::move(animation), std::move(sequence)};
}
inline Effect attach(std::string object, std::string parent) {
  return {Effect::Verb::Attach, std::move(object), std::move(parent)};
}
// An exit that can be used from now on, and glows.
inline Effect openGate(std::string gate) { return {Effect::Verb::OpenGate, std::move(gate)}; }
// What no other verb tells. It runs live and on every load.
inline Effect run(Action action) { return {Effect::Verb::Do, "", "", 0, {}, std::move(action)}; }

inline Effect when(Names done, Effect effect) {
  effect.when = std::move(done);
  return effect;
}

void apply(Game& game, const Effects& effects);

}  // namespace game
