// Objects that a puzzle or an effect needs again and again: highlights, tiles, sparks.
//
// A pool makes them by its rules when it runs short, hands them out and takes them back. All of them are
// deleted with the pool, so it lives in whoever uses it. What a user changes on an object stays changed.
#pragma once

#include "game/core/words.h"

namespace game {

class Game;

class ObjectPool {
 public:
  ObjectPool(Game& game, std::string name);
  ~ObjectPool();
  ObjectPool(const ObjectPool&) = delete;

  // How the objects of a rule are made, and where they hang while they are in use; without an owner
  // whoever takes one attaches it. A rule that is there already stays as it is.
  void obj_new(const std::string& rule, Kind kind, const std::string& owner = "", engine::Properties set = {});
  void obj_prepare(const std::string& rule, std::size_t count);

  // With a time they come back by themselves.
  std::string obj_get(const std::string& rule, std::optional<double> seconds = {});
  Names objs_get(const std::string& rule, std::size_t count, std::optional<double> seconds = {});
  void obj_put(const std::string& obj, std::optional<double> seconds = {});
  void objs_put(const Names& objs, std::optional<double> seconds = {});

 private:
  struct Rule {
    Kind kind;
    std::string owner;
    engine::Properties set;
    std::size_t created = 0;
    Names free;
  };

  Rule* find(const std::string& rule);

  Game& game_;
  std::string root_;
  std::map<std::string, Rule> rules_;
  std::map<std::string, std::string> rule_;  // of each object ever made
  const std::shared_ptr<ObjectPool*> alive_ = std::make_shared<ObjectPool*>(this);
};

}  // namespace game
