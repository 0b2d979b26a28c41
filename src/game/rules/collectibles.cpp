#include "game/rules/collectibles.h"

#include <algorithm>

#include "game/core/game.h"
#include "game/core/names.h"
#include "game/core/navigation.h"
#include "game/interface/notices/notifications.h"
#include "game/rules/awards.h"
#include "game/rules/hints.h"
#include "game/services/found_effect.h"
#include "game/services/sounds.h"

namespace game {

namespace {

struct KindRow {
  std::vector<bool> Achievements::*taken;
  std::string object, announced;
  std::string award = "";  // for all of them
  bool holds = false;      // keeps its zone from being finished
};
const std::map<std::string, KindRow> kKinds{
    {"puzzle", {&Achievements::puzzle, "spr_puzzle_", "puzzle", "puzzle_all", true}},
    {"card", {&Achievements::card, "spr_card_", "card", "", true}},
    {"miniature", {&Achievements::miniature, "anm_morphcollect_", "morphing", "miniature_all"}},
    {"morphtrash", {&Achievements::morphtrash, "anm_simplemorphcollect_", "morphtrash", "morph_all"}},
};

std::string gateTo(const Collectible& thing) {
  return thing.zone.empty() ? "" : "gzz_" + GetObjectName(thing.room) + "_" + GetObjectName(thing.zone);
}

}  // namespace

std::string Collectible::object() const { return kKinds.at(kind).object + std::to_string(number); }

std::vector<bool>& Collectibles::taken(const std::string& kind) const {
  return game_.player.record.achievements.*kKinds.at(kind).taken;
}

std::vector<Collectible> Collectibles::all() const {
  std::vector<Collectible> things;
  for (const CollectibleRows& rows : game_.level.collectibles) {
    int number = 0;
    for (const std::string& place : rows.places) {
      const Names words = StringDivide(place, '/');
      Collectible thing{rows.kind, ++number, "rm_" + words[0], words.size() > 1 ? "zz_" + words[1] : ""};
      if (game_.stage.exists(thing.place())) things.push_back(std::move(thing));
    }
  }
  return things;
}

bool Collectibles::isTaken(const Collectible& thing) const {
  return taken(thing.kind).at(static_cast<std::size_t>(thing.number) - 1);
}

std::vector<Collectible> Collectibles::left() const {
  std::vector<Collectible> things = all();
  std::erase_if(things, [this](const Collectible& thing) { return isTaken(thing); });
  return things;
}

std::vector<Collectible> Collectibles::Lay() {
  // A saved game doesn't know those that have been added since.
  for (const CollectibleRows& rows : game_.level.collectibles)
    taken(rows.kind).resize(std::max(taken(rows.kind).size(), rows.places.size()));
  if (!game_.platform.config.collectorsEdition)
    for (const auto& [kind, row] : kKinds) taken(kind).assign(taken(kind).size(), true);
  for (const Collectible& thing : all()) {
    if (kKinds.at(thing.kind).holds)
      game_.hints->hint[thing.name()] = {.room = thing.room, .zz = thing.zone, .zz_gate = gateTo(thing)};
    if (isTaken(thing)) game_.stage.remove(thing.object());
  }
  return left();
}

void Collectibles::Get(const Collectible& thing) {
  const KindRow& row = kKinds.at(thing.kind);
  std::vector<bool>& all = taken(thing.kind);
  all.at(static_cast<std::size_t>(thing.number) - 1) = true;
  newest_[thing.kind] = thing.number;
  const auto count = std::count(all.begin(), all.end(), true);
  game_.sounds->SoundSfx("reserved/aud_get_collectibles");
  const std::string object = thing.object(), &picture = game_.stage[object].picture;
  game_.ui.notifications->Show(
      {row.announced, static_cast<int>(count), picture.empty() ? game_.stage[usualShape(object)].picture : picture});
  game_.found->FxAnmObj(object, [this, object] { game_.stage.remove(object); });
  if (count == static_cast<long>(all.size()) && !row.award.empty()) game_.awards->GetAchievement(row.award);
  if (!row.holds || thing.zone.empty() || !game_.hints->ZzCompleteCheck(thing.name())) return;
  Object& gate = game_.stage[gateTo(thing)];
  gate.visible = gate.input = false;
  if (game_.navigation->GetCurrentSubRoom() == thing.zone) game_.navigation->CloseSubRoom();
}

int Collectibles::Newest(const std::string& kind) { return std::exchange(newest_[kind], 0); }

bool Collectibles::leftIn(const std::string& room) const {
  const std::vector<Collectible> things = left();
  return std::ranges::any_of(things, [&](const Collectible& thing) { return thing.room == room; });
}

}  // namespace game
