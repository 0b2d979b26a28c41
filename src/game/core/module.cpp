#include "game/core/module.h"

#include "game/core/game.h"
#include "game/core/messages.h"
#include "game/core/rooms.h"

namespace game {

void Module::Back() { game.bus.send(message::kMenu); }

Module* Modules::Add(std::unique_ptr<Module> module) {
  const std::string name = module->name;
  const auto [added, isNew] = modules_.try_emplace(name, std::move(module));
  if (!isNew) game_.platform.log.line("ERROR: there are two " + name);
  return isNew ? added->second.get() : nullptr;
}

void Modules::Make(const ModuleMaker& maker, const std::string& level) {
  Module* const module = Add(maker(game_));
  if (!module) return;
  game_.stage.create(Kind::Group, module->name);
  game_.stage.attach(module->name, Rooms::kHub);
  module->Tell();
  module->MakeObjects();
  game_.loadScene("levels/" + level + "/" + module->name);
  module->Init();
}

Module* Modules::Find(std::string_view name) const {
  const auto found = modules_.find(name);
  return found == modules_.end() ? nullptr : found->second.get();
}

bool Modules::Call(std::string_view name, std::string_view operation, const std::string& argument) const {
  if (const Module* module = Find(name)) {
    const auto found = module->operations.find(operation);
    if (found != module->operations.end()) {
      const auto called = found->second;
      game_.platform.calls([&] { called(argument); });
      return true;
    }
  }
  game_.platform.log.line("ERROR: no operation " + std::string(operation) + " of " + std::string(name));
  return false;
}

}  // namespace game
