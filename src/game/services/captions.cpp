#include "game/services/captions.h"

#include "game/core/game.h"
#include "game/core/names.h"

namespace game {

bool Captions::shown() const {
  const ProfileRecord& record = game_.player.record;
  return record.gamemode != GameMode::Custom || record.gamemode_custom.text;
}

int Captions::otherThan(int last, int count) {
  if (last < 1 || last > count) return std::uniform_int_distribution<int>(1, count)(game_.random);
  const int drawn = std::uniform_int_distribution<int>(1, count - 1)(game_.random);
  return drawn < last ? drawn : drawn + 1;
}

void Captions::ShowBbt(const std::string& id, int count, bool random) {
  if (!shown()) return;
  if (count < 2) return ShowBbt(id, Caption{});
  // Kept from one evening to the next: the one to come, or at random, the one before.
  int& kept = game_.player.record.bbt.try_emplace("bbt_" + id, 1).first->second;
  const int now = random ? otherThan(kept, count) : kept >= 1 && kept <= count ? kept : 1;
  kept = random ? now : now % count + 1;
  ShowBbt(id + "_" + std::to_string(now), Caption{});
}

void Captions::ShowBbt(const std::string& id, Caption said) {
  said.text = "bbt_" + id;
  if (!game_.platform.texts.has(said.text)) game_.platform.log.line("WARNING: not TEXT <" + said.text + "> in string");
  game_.ui.caption->Show(std::move(said));
}

bool Captions::ShowBbtIfExist(const std::string& id) {
  if (!game_.platform.texts.has("bbt_" + id)) return false;
  ShowBbt(id);
  return true;
}

bool Captions::think(const std::string& id) {
  if (!game_.platform.texts.has("bbt_" + id)) return false;
  if (shown()) ShowBbt(id, {.patient = true});
  return true;
}

bool Captions::ShowBbtOpn(const std::string& room) { return think("opn_" + word(room, 1)); }

bool Captions::ShowBbtAfter(const std::string& event) { return think("after_" + event); }

void Captions::WrongApply() {
  int& last = game_.player.record.wrongapply;
  last = otherThan(last, 4);
  ShowBbt("wrongapply_" + std::to_string(last));
}

}  // namespace game
