// Each kind of place, see the table in places.cpp.
#pragma once

#include "window/canvas.h"

namespace window::places {

// town.cpp
void street(Canvas& canvas, std::uint32_t seed);
void gates(Canvas& canvas, std::uint32_t seed);
void room(Canvas& canvas, std::uint32_t seed);
void shop(Canvas& canvas, std::uint32_t seed);

// prison.cpp
void prison(Canvas& canvas, std::uint32_t seed);
void cell(Canvas& canvas, std::uint32_t seed);

// shore.cpp
void docks(Canvas& canvas, std::uint32_t seed);
void darkDocks(Canvas& canvas, std::uint32_t seed);
void lake(Canvas& canvas, std::uint32_t seed);
void moonlitLake(Canvas& canvas, std::uint32_t seed);
void lighthouse(Canvas& canvas, std::uint32_t seed);

// wilds.cpp
void marsh(Canvas& canvas, std::uint32_t seed);
void wood(Canvas& canvas, std::uint32_t seed);
void spring(Canvas& canvas, std::uint32_t seed);

// castle.cpp
void castle(Canvas& canvas, std::uint32_t seed);
void tower(Canvas& canvas, std::uint32_t seed);
void hall(Canvas& canvas, std::uint32_t seed);
void cellar(Canvas& canvas, std::uint32_t seed);

// mill.cpp
void yard(Canvas& canvas, std::uint32_t seed);
void mill(Canvas& canvas, std::uint32_t seed);
void works(Canvas& canvas, std::uint32_t seed);

// underworld.cpp
void underworld(Canvas& canvas, std::uint32_t seed);
void forge(Canvas& canvas, std::uint32_t seed);

// stores.cpp
void newsstand(Canvas& canvas, std::uint32_t seed);
void greenhouse(Canvas& canvas, std::uint32_t seed);
void wagon(Canvas& canvas, std::uint32_t seed);
void cabinet(Canvas& canvas, std::uint32_t seed);
void pantry(Canvas& canvas, std::uint32_t seed);
void lumberroom(Canvas& canvas, std::uint32_t seed);
void barn(Canvas& canvas, std::uint32_t seed);
void attic(Canvas& canvas, std::uint32_t seed);
void cupboard(Canvas& canvas, std::uint32_t seed);

// caves.cpp
void tomb(Canvas& canvas, std::uint32_t seed);
void seaCave(Canvas& canvas, std::uint32_t seed);
void portal(Canvas& canvas, std::uint32_t seed);
void altar(Canvas& canvas, std::uint32_t seed);

// hunts.cpp
void market(Canvas& canvas, std::uint32_t seed);
void bigTop(Canvas& canvas, std::uint32_t seed);
void study(Canvas& canvas, std::uint32_t seed);
void museum(Canvas& canvas, std::uint32_t seed);

// memories.cpp
void rememberedCastle(Canvas& canvas, std::uint32_t seed);
void rememberedTree(Canvas& canvas, std::uint32_t seed);
void rememberedHouse(Canvas& canvas, std::uint32_t seed);
void rememberedLighthouse(Canvas& canvas, std::uint32_t seed);

}  // namespace window::places
