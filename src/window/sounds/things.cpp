#include "window/sounds/sketch.h"

namespace window {

namespace {

//                      pitch    tones {times the pitch, loudness}                attack  ring  bend   noise
constexpr Timbre kWood{   210, {{{1, .26}, {2.57, .12}, {4.9, .05}}},              .002,  .16,    0, {.10,  900, .04}};
constexpr Timbre kMetal{  620, {{{1, .13}, {2.76, .10}, {5.4, .05}, {8.9, .02}}},  .002,  .70,    0, {.04, 4000, .02}};
constexpr Timbre kGlass{ 1350, {{{1, .17}, {2.32, .07}, {4.25, .03}}},             .002,  .55,    0, {.02, 5000, .02}};
constexpr Timbre kStone{  120, {{{1, .30}, {1.83, .14}, {3.4, .05}}},              .003,  .15,    0, {.14,  420, .12}};
constexpr Timbre kPaper{    1, {},                                                 .020,    0,    0, {.20, 1500, .15}};
constexpr Timbre kCloth{    1, {},                                                 .050,    0,    0, {.22, 1100, .22}};
constexpr Timbre kLeaf{     1, {},                                                 .015,    0,    0, {.19, 2300, .12}};
constexpr Timbre kWater{  460, {{{1, .28}, {2, .03}}},                             .006,  .15,   .9, {.03, 1500, .10}};
constexpr Timbre kBlade{ 1900, {{{1, .02}, {1.5, .02}}},                           .060,  .12,    0, {.20, 2800, .14}};
constexpr Timbre kFlame{    1, {},                                                 .120,    0,    0, {.20,  750, .60}};
constexpr Timbre kBeast{   82, {{{1, .20}, {2, .16}, {3.02, .10}, {4.1, .06}}},    .100,  .80,  -.4, {.12,  320, .60}};
constexpr Timbre kBreath{   70, {{{2, .01}, {3.02, .01}, {4.1, .005}}},            .700, 1.20,  -.2, {.07,  280, 1.1}};
constexpr Timbre kBark{   380, {{{1, .17}, {2, .14}, {3, .08}, {4.1, .04}}},       .012,  .14,  -.5, {.12, 1200, .10}};
constexpr Timbre kBird{  2300, {{{1, .16}, {2, .03}}},                             .015,  .10,  .35};
constexpr Timbre kButton{ 520, {{{1, .45}, {2, .09}}},                             .003,  .10,    0, {.02, 1800, .02}};
constexpr Timbre kChime{  523, {{{1, .20}, {2, .05}, {3.01, .03}, {5.4, .01}}},    .004, 1.30};
constexpr Timbre kMagic{  784, {{{1, .11}, {2, .05}, {3, .03}, {4.98, .01}}},      .030, 1.10};
constexpr Timbre kDream{  147, {{{1, .028}, {1.5, .018}, {2, .014}, {3, .007}}},  1.500, 6.00,    0, {.01,  500, 5.0}};

struct Stroke {
  double at, pitch = 1, loudness = 1, longer = 1;
};
using Gesture = std::vector<Stroke>;

const Gesture kTap{{0}};
const Gesture kTake{{0, 1, .6}, {.08, 1.5}};
const Gesture kFind{{0, 1, .4}, {.08, 1.5, .7}};
const Gesture kPut{{0, 1.3, .6}, {.09, .9}};
const Gesture kUse{{0, 1, .7}, {.11, 1.12, .6}, {.24, .9}};
const Gesture kOpen{{0, .8, .3}, {.08, .85, .35}, {.15, .9, .4}, {.21, .97, .5}, {.34, 1.2}};
const Gesture kClose{{0, 1.15, .5}, {.13, .8}};
const Gesture kSlide{{0, .9, .5}, {.06, .95, .4}, {.12, 1, .6}};
const Gesture kTurn{{0, 1, .6}, {.09, 1.04, .5}, {.18, 1, .6}, {.27, 1.04, .5}, {.36, 1, .6}, {.47, .8}};
const Gesture kSaw{{0, .9}, {.19, 1.15, .8}, {.38, .9}, {.57, 1.15, .8}, {.76, .9}};
const Gesture kSlice{{0, 1, 1, 1.4}, {.22, 1.2, .8}};
const Gesture kHammer{{0}, {.28, 1.02, .9}, {.56, .97}};
const Gesture kDig{{0, 1, 1, 1.5}, {.4, .85, 1, 1.5}};
const Gesture kPour{{0, 1, .6},    {.06, 1.4, .5}, {.11, .8, .7}, {.19, 1.2, .5}, {.24, 1, .7}, {.33, 1.5, .5},
                    {.39, .9, .7}, {.47, 1.3, .5}, {.55, 1.1, .6}, {.66, 1.6, .4}, {.79, 1.2, .3}};
const Gesture kRustle{{0, 1, .7}, {.1, 1.3, 1}, {.23, 1.1, .6}};
const Gesture kCall{{0}, {.14, 1.2, .8}, {.36, .95, .7}};
const Gesture kBarks{{0}, {.24, .95, .9}};
const Gesture kRoar{{0}, {.25, .8, .9, 1.3}};
const Gesture kBreathe{{0, 1.25, .6}, {1.6, .9}};
const Gesture kDull{{0, 2, .9}, {.13, 1.5, .9}};
const Gesture kRise{{0, 1, .6}, {.09, 1.25, .7}, {.18, 1.5, .8}};
const Gesture kWin{{0, 1, .6}, {.13, 1.25, .6}, {.26, 1.5, .6}, {.42, 2, .7}, {.42, 1.25, .3}, {.42, .5, .4}};
const Gesture kPraise{{0, .75, .5},  {.12, 1, .6}, {.24, 1.25, .6}, {.36, 1.5, .6},
                      {.54, 1.25, .5}, {.66, 2, .7},  {.66, 1, .4}};
const Gesture kTouch{{0, 1.5, .35}};
const Gesture kGlitter{{0, 1, .6}, {.07, 1.5, .6}, {.14, 2, .6}, {.21, 2.25, .5}, {.3, 3, .4}};
const Gesture kSink{{0, 2, .5}, {.08, 1.5, .6}, {.16, 1, .7}};
const Gesture kBed{{0}, {2.5, 1.2, .8}, {5, .89, .9}, {7.5, 1, .9}};

// What a word tells about the thing, and about what is done to it. The upper rows go first, and a thing brings
// its own way only where it is the thing that is heard.
struct Word {
  std::string_view words;
  const Timbre* thing;
  const Gesture* done;
};
const Word kWords[]{
    // What the player has achieved, or not.
    {"wrong locked", &kWood, &kDull},
    {"hide", &kMagic, &kSink},
    {"collectibles", &kChime, &kPraise},
    {"achievement", &kMagic, &kTake},
    {"mg_win ho_win complete", &kChime, &kWin},
    {"win", &kMagic, &kGlitter},
    {"true progress task", &kChime, &kRise},
    {"circle", &kMagic, &kTap},
    {"with_sound logo", &kMagic, &kRise},
    {"guidance", &kMagic, &kTouch},  // each time that the pointer comes to a button
    {"hint teleport heal", &kMagic, &kGlitter},
    {"flashback prophecy", &kDream, &kBed},
    {"mgenter skip reset", &kMagic, &kSink},
    {"ho_clk", &kChime, &kFind},
    {"get_inv", &kButton, &kTake},
    {"menu count select", &kButton, &kTap},

    // A video that goes on and on.
    {"static", &kBreath, &kBreathe},

    // What is done.
    {"openmap closemap page", &kPaper, &kRustle},
    {"open unlock", nullptr, &kOpen},
    {"close", nullptr, &kClose},
    {"get take", nullptr, &kTake},
    {"insert put set drop", nullptr, &kPut},
    {"move change down up left right back", nullptr, &kSlide},
    {"turn rotate", nullptr, &kTurn},
    {"off break hit", nullptr, &kUse},

    // Tools, which do their own work.
    {"forging", &kMetal, &kHammer},
    {"harding demonmgext_click", &kWater, &kPour},
    {"saw rasp sharpening", &kBlade, &kSaw},
    {"knife saber sword dagger scissors axe nippers blade", &kBlade, &kSlice},
    {"hammer pick nails nailpuller", &kMetal, &kHammer},
    {"mallet wedge", &kWood, &kHammer},
    {"shovel spatula", &kStone, &kDig},
    {"wrench pliers key hairpin valve wheel opener screw jack lever turntable mech spring cipher handle gun",
     &kMetal, &kTurn},
    {"flute horn", &kBird, &kCall},

    // What things are made of.
    {"magic portal crystal sphere star spell levitation disappearance symbol runestone sun", &kMagic, &kGlitter},
    {"water liquid blood juice tears honey oil broth ink heal potion sponge solvent medicine insecticide fish "
     "lemon", &kWater, &kPour},
    {"fire torch petards candle matches bellows furnace", &kFlame, &kTap},
    {"paper order envelope prescription recipe map card book foliant folder evidence label portrait picture scroll "
     "message pattern bandages writing combination", &kPaper, &kRustle},
    {"cloth rag curtain wrap shawl rope shoelaces thread longnet scopenet web mitten bag purse leather boots "
     "oldboot trinketboot astrid vampiressa get_to_us umbrella feather wing cat teddybear overall overseerthings "
     "lariat hook suitcase oakum resin ladder", &kCloth, &kRustle},
    {"leaf leaves plant weed bush branch flower wreath mandrakeroot pollenflask nuts apple pepper", &kLeaf, &kRustle},
    {"glass flask flusk flacon bottle bank jug vase plate mirror lantern shard ruby pot sphere lens binoculars",
     &kGlass, nullptr},
    {"metal silver chain coin badge medallion amulet emblem crest crown scepter lock latch hook anchor spoon ladle "
     "tweezers clasp trap tin weights scales plummet horseshoe ring statuette figurine figure pendant buckle "
     "button plate shield bucket seal cell gate magnet pipe hilt cap sign trinket candlesticks", &kMetal, nullptr},
    {"stone skull bone claw fang tumb hexahedron mosaic cargo altar wall horn mark fountain councilcascet",
     &kStone, nullptr},

    // What lives.
    {"dog", &kBark, &kBarks},
    {"drago attack wolf demon monster centaur scare carnivorous", &kBeast, &kRoar},
    {"bird crow eagle nestling chicken squirrel butterfly bat spider insects phoenix", &kBird, &kCall},

    {"bell", &kChime, &kTap},
    {"touch clk click", nullptr, &kTap},
};

// Small things sound higher.
constexpr struct {
  std::string_view words;
  double pitch;
} kSizes[]{{"big", .7}, {"very", 1.8}, {"small", 1.35}, {"", 1}};

}  // namespace

Score thing(const std::string& name, Chance chance) {
  const Timbre* timbre = nullptr;
  const Gesture* gesture = nullptr;
  for (const Word& word : kWords) {
    if ((timbre && word.thing) || !tells(name, word.words)) continue;
    if (word.thing) timbre = word.thing;
    if (!gesture) gesture = word.done;
  }
  if (!timbre) timbre = &kWood;
  if (!gesture) gesture = &kUse;
  // No two things are alike, but what is played stays in tune.
  const bool tuned = timbre == &kChime || timbre == &kMagic || timbre == &kDream;
  const double size = tuned ? 1 : rowFor(kSizes, name).pitch * Chance(name).between(.93, 1.07);
  Score score;
  for (const Stroke& stroke : *gesture) {
    // Nobody touches a thing twice in the same way.
    const double pitch = timbre->pitch * stroke.pitch * size * (tuned ? 1 : chance.between(.96, 1.04));
    const double loudness = stroke.loudness * chance.between(.84, 1.19);
    score.passage.notes.push_back({stroke.at, timbre, pitch, loudness, stroke.longer});
    const double ring = std::max(timbre->ring, timbre->noise.ring);
    score.passage.seconds = std::max(score.passage.seconds, stroke.at + stroke.longer * (timbre->attack + ring));
  }
  return score;
}

}  // namespace window
