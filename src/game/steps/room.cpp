#include "game/steps/room.h"

#include "game/core/events.h"
#include "game/core/game.h"
#include "game/rules/progress.h"
#include "game/services/captions.h"
#include "game/steps/sketch.h"
#include "game/steps/steps.h"

namespace game {

Room::Room(Game& game, RoomRows rows) : Module(game, "rm_" + rows.name), rows(std::move(rows)) {}

void Room::Sketch() { sketch(game, rows); }

void Room::Init() {
  for (const ZoneRows& zone : rows.zones) game.zones->Define("zz_" + zone.name, zone.opens);
  for (const Step& step : rows.steps) game.steps->Define({name, name, {}, "", name}, step);
  for (const ZoneRows& zone : rows.zones)
    for (const Step& step : zone.steps)
      game.steps->Define({name, name, "zz_" + zone.name, "gzz_" + rows.name + "_" + zone.name, name}, step);
  for (const ZoneRows& zone : rows.zones)
    for (const Note& note : zone.notes) game.notes->NoteInit(note);
  for (const Consequence& consequence : rows.consequences) {
    const Action happen = [this, &consequence] {
      if (game.progress->CheckRequirements(consequence.events)) apply(game, consequence.effects);
    };
    // A step that is played is raised moment by moment, and comes back as a whole.
    for (const std::string& event : consequence.events)
      for (const char* moment : {"", "_end"})
        game.events->AddSubscriber(event + moment, happen, consequence.instant ? kInstant : name);
  }
}

void Room::Open() {
  const std::string first = "opn_" + rows.name;
  if (game.progress->IsEventDone(first)) return OpenAgain();
  game.progress->SetEventDone(first);
  game.events->CallEventHandler(first);
  game.captions->ShowBbtOpn(name);
}

}  // namespace game
