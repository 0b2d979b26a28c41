// A place with its rows: what a room, a zone, a mini-game or an item scene is made of.
#pragma once

#include "game/core/zones.h"
#include "game/rules/drops.h"
#include "game/services/background_videos.h"
#include "game/services/notes.h"
#include "game/services/sounds.h"
#include "game/steps/step.h"

namespace game {

class Puzzle;

// Something to solve in a place. It can be played once these steps are done.
struct Playable {
  std::shared_ptr<Puzzle> what;
  Names after;
};

// A zoom zone of a room.
struct ZoneRows {
  std::string name;  // "statue" for "zz_statue"
  std::vector<Step> steps;
  ZoneSteps opens;  // what the room does as the zone opens and closes
  std::vector<Note> notes;
  Playable puzzle;
  Point size{640, 480};
  std::string arrival = "";  // a step that happens by itself when the player comes near
};

// Something that happens here because of an event elsewhere: at once, or when the player comes back.
struct Consequence {
  Names events;  // each of them asks again; the effects come once all are done
  Effects effects;
  bool instant = false;
};

// What happens by itself when the player comes in, as soon as these steps are done.
struct Arrival {
  std::string step;  // one without a row of its own only tells that the story has come this far
  Names after = {};
};

// Something still waits for an item, and no step speaks of it yet: a click only makes the heroine think.
struct Thought {
  std::string about;    // the thing, which a scene file has
  std::string caption;  // "need_barnkey"
};

struct RoomRows {
  std::string name;                 // "square" for "rm_square"
  Names exits;                      // gates to other rooms, scenes and mini-games: "grm_square_street"
  std::string backdrop = "street";  // what kind of place it is, see window/places/places.h
  std::string ambience = "";        // "aud_docks_env"
  std::string theme = "";           // music that greets the player
  std::vector<Arrival> arrivals = {};
  std::vector<Step> steps = {};
  std::vector<ZoneRows> zones = {};
  std::vector<Consequence> consequences = {};
  std::vector<Note> notes = {};
  // Of the room and its zones.
  std::vector<BackgroundVideo> videos = {};
  std::vector<Ambience> sounds = {};
  std::vector<Thought> thoughts = {};
  std::vector<NearMiss> nearMisses = {};
};

// A puzzle that fills the screen, with what is found and used there.
struct MiniGameRows {
  std::string name;  // "rivod" for "mg_rivod"
  std::string room;  // the one that it belongs to: "entrypoint"
  std::string backdrop = "street";
  std::vector<Step> steps;
  Playable puzzle;
  Action opens;  // what else happens then, the first time
};

// The small scene inside an item of the bar.
struct ItemSceneRows {
  std::string name;  // "rope" for "inv_complex_rope", which "inv_rope" opens
  std::vector<Step> steps;
  std::vector<Note> notes;
  std::map<std::string, Action> moments;  // what else happens on "preopen", "open", "preclose" and "close"
  Playable puzzle;
  std::vector<NearMiss> nearMisses = {};
};

}  // namespace game
