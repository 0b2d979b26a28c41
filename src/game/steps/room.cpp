#include "game/steps/room.h"

#include "game/core/events.h"
#include "game/core/game.h"
#include "game/core/navigation.h"
#include "game/rules/progress.h"
#include "game/services/captions.h"
#include "game/steps/puzzle.h"
#include "game/steps/sketch.h"

namespace game {

Room::Room(Game& game, RoomRows rows) : PuzzleHost(game, "rm_" + rows.name), rows(std::move(rows)) {}

void Room::Tell() {
  tell({name, name, {}, "", name}, rows.steps, {});
  for (const ZoneRows& zone : rows.zones)
    tell({name, name, "zz_" + zone.name, "gzz_" + rows.name + "_" + zone.name, name}, zone.steps, zone.puzzle);
  for (const Consequence& consequence : rows.consequences) game.steps->Define(name, consequence);
}

void Room::Sketch() { sketch(game, rows); }

void Room::Init() {
  for (const ZoneRows& zone : rows.zones) {
    ZoneSteps opens = zone.opens;
    if (zone.puzzle.what) {
      opens.PreOpen = [this, &zone] {
        play(zone.puzzle);
        if (zone.opens.PreOpen) zone.opens.PreOpen();
      };
      opens.Close = [&zone] {
        zone.puzzle.what->leave();
        if (zone.opens.Close) zone.opens.Close();
      };
    }
    game.zones->Define("zz_" + zone.name, opens);
    for (const Note& note : zone.notes) game.notes->NoteInit(note);
  }
}

void Room::Open() {
  const std::string first = "opn_" + rows.name;
  if (game.progress->IsEventDone(first)) return OpenAgain();
  game.progress->SetEventDone(first);
  game.events->CallEventHandler(first);
  game.captions->ShowBbtOpn(name);
}

Puzzle* Room::puzzle() const {
  for (const ZoneRows& zone : rows.zones)
    if ("zz_" + zone.name == game.navigation->GetCurrentSubRoom()) return zone.puzzle.what.get();
  return nullptr;
}

}  // namespace game
