#include "game/toolkit/pool.h"

#include "game/core/game.h"
#include "game/toolkit/timers.h"

namespace game {

ObjectPool::ObjectPool(Game& game, std::string name) : game_(game), root_("pool_" + std::move(name)) {
  while (game.stage.exists(root_)) root_ += '+';
  game.stage.create(Kind::Group, root_);  // without a parent: what rests here is out of the picture
}

ObjectPool::~ObjectPool() {
  for (const auto& [obj, rule] : rule_) game_.stage.remove(obj);
  game_.stage.remove(root_);
}

void ObjectPool::obj_new(const std::string& rule, Kind kind, const std::string& owner, engine::Properties set) {
  rules_.try_emplace(rule, Rule{kind, owner, std::move(set)});
}

ObjectPool::Rule* ObjectPool::find(const std::string& rule) {
  const auto found = rules_.find(rule);
  if (found != rules_.end()) return &found->second;
  game_.platform.log.line("ERROR: " + root_ + " has no rule " + rule);
  return nullptr;
}

void ObjectPool::obj_prepare(const std::string& name, std::size_t count) {
  Rule* rule = find(name);
  if (!rule) return;
  while (count-- > 0) {
    const std::string obj = root_ + "_" + name + "_" + std::to_string(++rule->created);
    game_.stage.create(rule->kind, obj, root_).copy(rule->set);
    rule->free.push_back(obj);
    rule_[obj] = name;
  }
}

Names ObjectPool::objs_get(const std::string& name, std::size_t count, std::optional<double> seconds) {
  Rule* rule = find(name);
  if (!rule) return {};
  if (rule->free.size() < count) obj_prepare(name, count - rule->free.size());
  const Names objs(rule->free.rbegin(), rule->free.rbegin() + static_cast<std::ptrdiff_t>(count));
  rule->free.resize(rule->free.size() - count);
  for (const std::string& obj : objs) {
    game_.stage.detach(obj);
    if (!rule->owner.empty()) game_.stage.attach(obj, rule->owner);
  }
  if (seconds) objs_put(objs, seconds);
  return objs;
}

std::string ObjectPool::obj_get(const std::string& rule, std::optional<double> seconds) {
  const Names objs = objs_get(rule, 1, seconds);
  return objs.empty() ? "" : objs.front();
}

void ObjectPool::obj_put(const std::string& obj, std::optional<double> seconds) {
  const std::string timer = "tmr_" + obj;
  if (seconds)
    return game_.timers->StartTimer(timer, *seconds, [pool = std::weak_ptr(alive_), obj] {
      if (const auto alive = pool.lock()) (*alive)->obj_put(obj);
    });
  const auto rule = rule_.find(obj);
  if (rule == rule_.end() || game_.stage.parent(obj) == root_) return;  // not ours, or back already
  game_.stage.remove(timer);
  game_.stage.attach(obj, root_);
  rules_.at(rule->second).free.push_back(obj);
}

void ObjectPool::objs_put(const Names& objs, std::optional<double> seconds) {
  for (const std::string& obj : objs) obj_put(obj, seconds);
}

}  // namespace game
