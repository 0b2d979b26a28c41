// Runs one statement that a developer has typed: `module.operation(value)` or `thing.field = value`.
//
// It knows the operations of the level's modules, the fields of what is on the stage, and what it has been offered.
// There is nothing else that it could run.
#pragma once

#include "game/core/words.h"

namespace game {

class Game;

class Console {
 public:
  explicit Console(Game& game) : game_(game) {}

  using Operation = std::function<std::string(const std::string& value)>;  // says why it can't be done, or nothing
  void offer(const std::string& operation, Operation act);
  std::string run(const std::string& statement);  // what came of it
  Names known() const;  // operations that fit the place where the player is, and those offered

 private:
  std::string call(const std::string& module, const std::string& operation, const std::string& value);
  std::string set(const std::string& thing, const std::string& field, const std::string& value);
  std::string ShowObjTree(const std::string& thingAndFields) const;  // writes all that lies in it into the log

  Game& game_;
  std::map<std::string, Operation> offered_;
};

}  // namespace game
