#include "window/sounds/sketch.h"

namespace window {

namespace {

//                        pitch    tones {times the pitch, loudness}      attack  ring  bend  noise
// clang-format off
constexpr Timbre kDrip{    900, {{{1, .10}, {2, .01}}},                    .004,  .12,   .8};
constexpr Timbre kCrackle{ 300, {{{1, .02}}},                              .001,  .03,    0, {.13, 2200, .02}};
constexpr Timbre kSong{   2600, {{{1, .035}, {2, .005}}},                  .020,  .12,   .3};
constexpr Timbre kGull{    980, {{{1, .018}, {2, .018}, {3, .008}}},       .070,  .35,  -.5};
constexpr Timbre kCricket{4200, {{{1, .012}}},                             .010,  .04};
constexpr Timbre kFrog{    190, {{{1, .03}, {2, .04}, {3, .02}}},          .020,  .12,   .2};
constexpr Timbre kCreak{   170, {{{1, .04}, {2.6, .03}, {4.1, .01}}},      .050,  .25,   .2, {.01, 700, .2}};
constexpr Timbre kFarBell{ 440, {{{.5, .03}, {1, .03}, {1.2, .02}, {2, .01}}}, .020, 4.50};
constexpr Timbre kBubble{   640, {{{1, .10}}},                              .006,  .10,   .7};
constexpr Timbre kBreath{   70, {{{2, .03}, {3.02, .03}, {4.1, .02}}},     .900,  2.40, -.2, {.10, 260, 1.8}};
constexpr Timbre kPant{    330, {{{1, .015}, {2, .01}}},                   .050,  .12,  -.2, {.11, 1100, .16}};
constexpr Timbre kBee{     215, {{{1, .02}, {2, .017}, {3, .01}, {5, .003}}}, .500, 1.50, .15};
constexpr Timbre kCaw{     430, {{{1, .02}, {2, .03}, {3, .03}, {4, .015}}}, .030,  .28, -.2, {.05, 1500, .20}};
// clang-format on

// How much the walls send back, two winds, and what is heard now and then: so many at once, so many seconds until the
// next, and how far their pitch strays.
constexpr struct {
  std::string_view words;
  double hall;
  std::array<Wind, 2> winds;
  const Timbre* heard;
  int together;
  double apart, strays = .22;
  // clang-format off
} kAirs[]{
    // what lives in a place, and is heard above its air
    {"dragon", .15, {{{110, .8, .010, 6, .8}, {240, 1, .006, 4, .8}}}, &kBreath, 1, 6, .06},
    {"dog", .15, {{{330, 1, .004, 5, .5}, {1100, 1, .002, 3, .8}}}, &kPant, 6, 2.6, .06},
    {"bees", .15, {{{240, .1, .006, 3, .7}, {430, .1, .003, 2, .8}}}, &kBee, 5, .8},
    {"crows eagle", .15, {{{500, 1, .004, 7, .8}, {1800, 1, .002, 5, .8}}}, &kCaw, 3, 7},
    // fire
    {"fire furnace candles crucible forge petards", .2,
     {{{170, 1, .045, 5, .4}, {900, 1, .012, 3, .6}}}, &kCrackle, 3, .3, .5},
    // running water
    {"fountain hydrant water boat sink source mill", .15,
     {{{620, .8, .024, 7, .2}, {1400, 1, .012, 5, .3}}}, &kBubble, 2, .15, .6},
    // the shore
    {"docks silverlake lighthouse shore coast credits", .1,
     {{{330, 1, .045, 9, .8}, {1200, 1, .012, 9, .9}}}, &kGull, 3, 9},
    // the marsh
    {"swamps frogs", .1, {{{260, 1, .035, 11, .5}, {2900, .5, .006, 7, .6}}}, &kFrog, 4, 3.5},
    // caves and cellars
    {"cave underworld ritual cell barnho trap portal", .5,
     {{{95, .8, .045, 13, .5}, {420, .5, .010, 17, .8}}}, &kDrip, 2, 6},
    // the wood
    {"forest maple tree squirrel neartower birds bush", .15,
     {{{480, 1, .030, 8, .7}, {2000, 1, .010, 6, .8}}}, &kSong, 5, 4.5},
    // a wind around walls
    {"castle menu nearprison door breakage", .4,
     {{{300, .3, .040, 9, .8}, {640, .15, .020, 13, .9}}}, &kCreak, 2, 11},
    // small things that live
    {"ants insects kennel chicken", .15,
     {{{400, 1, .022, 9, .5}, {3000, .4, .006, 4, .8}}}, &kCricket, 8, 1.6},
    // the town
    {"entrypoint square street avenue town booth", .2,
     {{{260, 1, .042, 10, .6}, {1200, 1, .009, 7, .8}}}, &kFarBell, 1, 24, 0},  // one bell, in tune with the music
    // rooms
    {"", .2, {{{150, .8, .040, 12, .3}, {700, .8, .006, 9, .6}}}, &kCreak, 2, 14},
};
// clang-format on

}  // namespace

Score air(const std::string& name, Chance chance) {
  const auto& row = rowFor(kAirs, name);
  Score score{{{}, 2}, {}, {row.winds.begin(), row.winds.end()}, 1, row.hall};
  score.next = [&row, chance]() mutable {
    Passage passage{{}, row.apart * chance.between(.5, 1.5)};
    const auto about = [&](double pitch, double strays) { return pitch * chance.between(1 - strays, 1 + strays); };
    const double pitch = about(row.heard->pitch, row.strays), side = chance.between(-.7, .7);
    double at = 0;
    for (int left = 1 + chance.below(row.together); left > 0; --left, at += chance.between(.08, .3))
      passage.notes.push_back({at, row.heard, about(pitch, row.strays / 2), chance.between(.4, 1), 1, side});
    passage.seconds = std::max(passage.seconds, at);
    return passage;
  };
  return score;
}

}  // namespace window
