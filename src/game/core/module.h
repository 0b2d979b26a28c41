// A place that the player enters whole: a room, a hidden-object scene, a mini-game, a menu screen.
//
// Its scene object bears its name. What scene files and the moments of its places call by name are its
// operations. A step of the story is none of them: Steps::perform does each.
#pragma once

#include <functional>
#include <map>
#include <string>

#include "game/core/level.h"

namespace game {

class Game;

class Module {
 public:
  Module(Game& game, std::string name) : game(game), name(std::move(name)) {}
  virtual ~Module() = default;
  Module(const Module&) = delete;

  Game& game;
  const std::string name;  // "rm_square"

  // Once for each level load, each for all modules before the next.
  virtual void Tell() {}         // its steps, of which the others speak
  virtual void MakeObjects() {}  // all that its rows speak of; a scene file only changes what it names
  virtual void Init() {}         // declares zones, notes and subscribers
  virtual void Load() {}         // after the saved game has been read and queued

  virtual void PreOpen() {}  // attached, not yet to be seen, without input
  virtual void Open() {}
  virtual void PreClose() {}
  virtual void Close() {}
  virtual bool IsZoomable() const { return false; }  // entered by zooming in, not through black

  // The way back, by Escape or a phone's back key. In a game it leads to the options.
  virtual void Back();

  // What the buttons of a puzzle do.
  virtual void Reset() {}
  virtual void Skip() {}
  virtual std::string GetInfoId() { return ""; }  // the text with the rules, when it isn't the usual one

  // Answers for itself when a hint is asked for.
  virtual bool clk_hint() { return false; }
  virtual bool CustomHint() { return false; }

  // Of hidden-object scenes.
  virtual void ItemFound(const std::string& /*taskOrItem*/) {}
  virtual void HoComplete() {}
  // True when the module takes care of what follows the dialog of a won scene.
  virtual bool DialogHo_Hide_Custom() { return false; }

  // Reactions, by the names that scene files use. The argument is the object that it is about, such as the
  // thing clicked.
  std::map<std::string, std::function<void(const std::string&)>, std::less<>> operations;
};

// The modules of a level, by name.
class Modules {
 public:
  explicit Modules(Game& game) : game_(game) {}

  // Nothing for a second one of the same name, which is told and goes.
  Module* Add(std::unique_ptr<Module> module);
  // A screen that stands for itself, with all that belongs to it. The level is the one whose scene files are read.
  void Make(const ModuleMaker& maker, const std::string& level);
  Module* Find(std::string_view name) const;

  // False when there is no such module or operation; one line in the log then says so.
  bool Call(std::string_view module, std::string_view operation, const std::string& argument = "") const;

 private:
  Game& game_;
  std::map<std::string, std::unique_ptr<Module>, std::less<>> modules_;
};

}  // namespace game
