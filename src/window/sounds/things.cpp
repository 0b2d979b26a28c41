#include <algorithm>
#include <cmath>
#include <numbers>

#include "window/sounds/sketch.h"

namespace window {

namespace {

//                      pitch    tones {times the pitch, loudness}                attack  ring  bend   noise
// clang-format off
constexpr Timbre kWood{   210, {{{1, .26}, {2.57, .12}, {4.9, .05}}},              .002,  .16,    0, {.10,  900, .04}};
constexpr Timbre kMetal{  620, {{{1, .13}, {2.76, .10}, {5.4, .05}, {8.9, .02}}},  .002,  .70,    0, {.04, 4000, .02}};
constexpr Timbre kIron{   330, {{{1, .12}, {1.58, .10}, {2.91, .05}, {4.3, .02}}}, .002, 1.30,    0, {.08, 1800, .03}};
constexpr Timbre kKeys{  2100, {{{1, .08}, {1.5, .07}, {2.09, .04}, {2.56, .02}}}, .001,  .20,    0, {.03, 4000, .01}};
constexpr Timbre kGlass{ 1900, {{{1, .11}, {1.003, .09}, {2.3, .06}, {4.3, .02}}}, .001,  .60,    0, {.03, 5000, .01}};
constexpr Timbre kCork{   430, {{{1, .25}, {2.1, .05}}},                           .001,  .07,  1.2, {.09, 1400, .03}};
constexpr Timbre kStep{    88, {{{1, .36}, {1.9, .14}}},                           .004,  .10,  -.3, {.10,  800, .06}};
constexpr Timbre kStone{  120, {{{1, .30}, {1.83, .14}, {3.4, .05}}},              .003,  .15,    0, {.14,  420, .12}};
constexpr Timbre kPaper{    1, {},                                                 .030,    0,    0, {.12,  900, .16}};
constexpr Timbre kCrease{   1, {},                                                 .002,    0,    0, {.20, 1300, .02}};
constexpr Timbre kCloth{    1, {},                                                 .050,    0,    0, {.22, 1100, .22}};
constexpr Timbre kLeaf{     1, {},                                                 .015,    0,    0, {.19, 1400, .12}};
constexpr Timbre kWater{    1, {},                                                 .060,    0,    0, {.11, 1700, .50}};
constexpr Timbre kBubble{ 800, {{{1, .20}}},                                       .003,  .06,   .7};
constexpr Timbre kBlade{ 1900, {{{1, .02}, {1.5, .02}}},                           .060,  .12,    0, {.20, 1700, .14}};
constexpr Timbre kFlame{    1, {},                                                 .120,    0,    0, {.15,  240, .90}};
constexpr Timbre kCrackle{  1, {},                                                 .002,    0,    0, {.17, 1700, .02}};
constexpr Timbre kBeast{   82, {{{1, .20}, {2, .16}, {3.02, .10}, {4.1, .06}}},    .100,  .80,  -.4, {.12,  320, .60}};
constexpr Timbre kBreath{   70, {{{2, .01}, {3.02, .01}, {4.1, .005}}},            .700, 1.20,  -.2, {.07,  280, 1.1}};
constexpr Timbre kBark{   380, {{{1, .17}, {2, .14}, {3, .08}, {4.1, .04}}},       .012,  .14,  -.5, {.12, 1200, .10}};
constexpr Timbre kCaw{    430, {{{1, .06}, {2, .09}, {3, .09}, {4, .05}}},         .030,  .28,  -.2, {.15, 1500, .20}};
constexpr Timbre kBird{  2300, {{{1, .16}, {2, .03}}},                             .015,  .10,  .35};
constexpr Timbre kButton{ 523, {{{1, .45}, {2, .09}}},                             .003,  .10,    0, {.02, 1800, .02}};
constexpr Timbre kChime{  523, {{{1, .20}, {2, .05}, {3.01, .03}, {5.4, .01}}},    .004, 1.30};
constexpr Timbre kMagic{  784, {{{1, .11}, {2, .05}, {3, .03}, {4.98, .01}}},      .030, 1.10};
constexpr Timbre kWhirl{  196, {{{1, .05}, {1.5, .05}, {2, .03}, {3.02, .01}}},    .350, 1.30,   .9, {.13,  520, 1.1}};
constexpr Timbre kDream{  147, {{{1, .028}, {1.5, .018}, {2, .014}, {3, .007}}},  1.500, 6.00,    0, {.01,  500, 5.0}};
// clang-format on

// Much is not one sound, but many small ones that come with it: so many within so many seconds, and so many octaves
// higher or lower.
constexpr struct {
  const Timbre *thing, *crumb;
  int many;
  double seconds, strays;
} kCrumbs[]{
    {&kWater, &kBubble, 9, .40, 1.1}, {&kFlame, &kCrackle, 14, .80, .8}, {&kKeys, &kKeys, 5, .30, .3},
    {&kPaper, &kCrease, 9, .16, .5},  {&kLeaf, &kCrease, 3, .10, .5},
};

struct Stroke {
  double at, pitch = 1, loudness = 1, longer = 1;
};
using Gesture = std::vector<Stroke>;

// The latch goes up at once; then the hinge sticks and slips, faster and faster, for as long as one sees it turn.
Gesture creak() {
  constexpr int kSlips = 26;
  Gesture strokes{{0, 2.6, 1, .3}, {.03, 1.8, .8, .3}};
  double at = .1;
  for (int slip = 0; slip < kSlips; ++slip) {
    const double done = static_cast<double>(slip) / kSlips;
    strokes.push_back({at, 1.5 + .7 * done, .2 + .5 * std::sin(std::numbers::pi * done), .2});
    at += .026 - .014 * done;
  }
  return strokes;
}

const Gesture kTap{{0}};
const Gesture kTake{{0, 1, .6}, {.08, 1.5}};
const Gesture kFind{{0, 1, .4}, {.08, 1.5, .7}};
const Gesture kPut{{0, 1.3, .6}, {.09, .9}};
const Gesture kUse{{0, 1, .7}, {.11, 1.12, .6}, {.24, .9}};
const Gesture kOpen = creak();
const Gesture kUnlock{{0, 1, .8}, {.38, .35, 1.2, .3}, {.5, .25, 1.4, .3}};
const Gesture kPop{{0, 1.9, .12, .3},  {.05, 2, .15, .3}, {.1, 2.1, .17, .3},
                   {.15, 2.3, .2, .3}, {.2, 2.5, .2, .3}, {.33}};
const Gesture kSteps{{0}, {.08, 1.7, .35}, {.52, .95, .9}, {.6, 1.6, .3}};
const Gesture kClose{{0, 1.15, .5}, {.13, .8}};
const Gesture kSlide{{0, .9, .5}, {.06, .95, .4}, {.12, 1, .6}};
const Gesture kTurn{{0, 1, .6}, {.09, 1.04, .5}, {.18, 1, .6}, {.27, 1.04, .5}, {.36, 1, .6}, {.47, .8}};
const Gesture kSaw{{0, .9}, {.19, 1.15, .8}, {.38, .9}, {.57, 1.15, .8}, {.76, .9}};
const Gesture kSlice{{0, 1, 1, 1.4}, {.22, 1.2, .8}};
const Gesture kHammer{{0}, {.28, 1.02, .9}, {.56, .97}};
const Gesture kDig{{0, 1, 1, 1.5}, {.4, .85, 1, 1.5}};
const Gesture kPour{{0, 1, .8}, {.25, 1.15}, {.5, 1.3, .8}};  // the higher, the fuller what it goes into
const Gesture kRustle{{0, 1, .7}, {.1, 1.3, 1}, {.23, 1.1, .6}};
const Gesture kCall{{0}, {.14, 1.2, .8}, {.36, .95, .7}};
const Gesture kBarks{{0}, {.24, .95, .9}};
const Gesture kRoar{{0}, {.25, .8, .9, 1.3}};
const Gesture kBreathe{{0, 1.25, .3}, {1.6, .9, .5}};
const Gesture kDull{{0, 2, .9}, {.13, 1.5, .9}};
const Gesture kAsk{{0, .75, .6}, {.16, 1, .7}};
const Gesture kReady{{0, 1.5, .5}, {.2, 2, .6}};
const Gesture kSparks{{0, 1, .35}, {.05, 1.5, .35}, {.1, 2, .3}, {.15, 3, .25}, {.2, 4, .2}, {.25, 3, .15}};
const Gesture kRise{{0, 1, .6}, {.09, 1.25, .7}, {.18, 1.5, .8}};
const Gesture kWin{{0, 1, .6}, {.13, 1.25, .6}, {.26, 1.5, .6}, {.42, 2, .7}, {.42, 1.25, .3}, {.42, .5, .4}};
const Gesture kPraise{{0, 1.25, .5}, {.1, 1.5, .6}, {.2, 2.5, .5}};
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
// clang-format off
const Word kWords[]{
    // What the player has achieved, or not.
    {"wrong locked", &kWood, &kDull},
    {"hide", &kMagic, &kSink},
    {"collectibles", &kChime, &kPraise},
    {"achievement", &kMagic, &kTake},
    {"mg_win ho_win complete", &kChime, &kWin},
    {"_win true", &kChime, &kRise},
    {"progress task", &kChime, &kAsk},
    {"hinton", &kMagic, &kReady},
    {"circle symbolsext_open symbolsext_close", &kMagic, &kTap},
    {"hint", &kMagic, &kSparks},
    {"with_sound logo", &kMagic, &kRise},
    {"guidance", &kMagic, &kTouch},  // each time that the pointer comes to a button
    {"teleport portal", &kWhirl, &kTap},
    {"flashback prophecy", &kDream, &kBed},
    {"mgenter skip reset", &kMagic, &kSink},
    {"ho_clk", &kChime, &kFind},
    {"get_inv", &kButton, &kFind},
    {"click_menu clk_menu count select", &kButton, &kTap},

    // Who breathes: in a video that goes on and on; in the fog, and in a cage.
    {"static", &kBreath, &kBreathe},
    {"fogzoom kidszoom", &kBreath, &kTap},

    // What is done.
    {"corkscrew cap bung", &kCork, &kPop},  // whatever it opens
    {"openmap closemap page paper_open paper_close open_folderevidence open_map_handy", &kPaper, &kRustle},
    {"open unlock win", nullptr, &kOpen},  // who wins a puzzle opens what it has locked
    {"close", nullptr, &kClose},
    {"get take", nullptr, &kTake},
    {"insert put set drop", nullptr, &kPut},
    {"move change down up left right back", nullptr, &kSlide},
    {"turn rotate", nullptr, &kTurn},
    {"off break hit", nullptr, &kUse},

    // Tools, which do their own work.
    {"forging", &kMetal, &kHammer},
    {"harding demonmgext", &kWater, &kPour},
    {"saw rasp sharpening", &kBlade, &kSaw},
    {"knife saber sword dagger scissors axe nippers blade", &kBlade, &kSlice},
    {"hammer pick nails nailpuller", &kMetal, &kHammer},
    {"mallet wedge", &kWood, &kHammer},
    {"shovel spatula", &kStone, &kDig},
    {"key", &kKeys, &kUnlock},
    {"wrench pliers hairpin valve wheel opener screw jack lever turntable mech spring cipher handle gun",
     &kMetal, &kTurn},
    {"flute horn", &kBird, &kCall},

    // What things are made of.
    {"magic crystal sphere star spell levitation disappearance symbol runestone sun", &kMagic, &kGlitter},
    {"water liquid blood juice tears honey oil broth ink heal potion sponge solvent medicine insecticide fish "
     "lemon silverlake_hand", &kWater, &kPour},
    {"candlesticks candlefireless", &kMetal, nullptr},
    {"fire torch petards candle matches bellows furnace", &kFlame, &kTap},
    {"paper order envelope prescription recipe map card book foliant folder evidence label portrait picture scroll "
     "message pattern bandages writing combination pencil", &kPaper, &kRustle},
    {"cloth rag curtain wrap shawl rope shoelaces thread longnet scopenet netext brokennet web mitten bag purse leather "
     "astrid vampiressa get_to_us umbrella feather wing cat teddybear overall overseerthings "
     "lariat hook suitcase oakum resin ladder", &kCloth, &kRustle},
    {"leaf leaves plant weed bush branch flower wreath mandrakeroot pollenflask nuts apple pepper "
     "garins", &kLeaf, &kRustle},
    {"boots oldboot trinketboot", &kStep, &kSteps},
    {"gate", &kIron, &kOpen},
    {"glass flask flusk flacon bottle bank jug vase plate mirror lantern shard ruby pot sphere lens binoculars glasses "
     "eyebat", &kGlass, nullptr},
    {"metal silverchains chain coin badge medallion amulet emblem crest crown scepter lock latch hook anchor spoon "
     "ladle tweezers clasp trap tin weights scales plummet horseshoe ring statuette figurine figure pendant buckle "
     "button plate shield bucket seal cell_down down_cell magnet pipe hilt sign trinket icon form", &kMetal, nullptr},
    {"stone skull bone claw fang tumb hexahedron mosaic cargo altar wall horn mark fountain tile lion councilcascet "
     "dragonheart", &kStone, nullptr},

    // What lives.
    {"dog", &kBark, &kBarks},
    {"drago dragon attack wolf demon demoho monster centaur scare carnivorous", &kBeast, &kRoar},
    {"crow eagle chicken", &kCaw, &kCall},
    {"spider insects ladybug butterfly", &kLeaf, &kRustle},
    {"bird nestling squirrel bat phoenix", &kBird, &kCall},

    {"bell", &kChime, &kTap},
    {"touch clk click", nullptr, &kTap},
};
// clang-format on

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
  const bool hinged = timbre == &kWood || timbre == &kMetal || timbre == &kIron || timbre == &kStone;
  if (gesture == &kOpen && !hinged) gesture = &kTake;
  // No two things are alike, but what is played stays in tune.
  const bool tuned = timbre == &kChime || timbre == &kMagic || timbre == &kDream || timbre == &kButton;
  const double size = tuned ? 1 : rowFor(kSizes, name).pitch * Chance(name).between(.93, 1.07);
  Score score;
  Passage& all = score.passage;
  const auto strike = [&all](const Note& note) {
    const Timbre& heard = *note.timbre;
    all.notes.push_back(note);
    const double seconds = heard.attack + std::max(heard.ring, heard.noise.ring);
    all.seconds = std::max(all.seconds, note.at + note.longer * seconds);
  };
  for (const Stroke& stroke : *gesture) {
    // Nobody touches a thing twice in the same way.
    const double pitch = timbre->pitch * stroke.pitch * size * (tuned ? 1 : chance.between(.96, 1.04));
    const double loudness = stroke.loudness * chance.between(.84, 1.19);
    strike({stroke.at, timbre, pitch, loudness, stroke.longer});
    for (const auto& [of, crumb, many, seconds, strays] : kCrumbs)
      for (int left = of == timbre ? many : 0; left > 0; --left)
        strike({stroke.at + chance.between(0, seconds), crumb,
                crumb->pitch * size * std::exp2(chance.between(-strays, strays)), loudness * chance.between(.15, 1), 1,
                chance.between(-.3, .3)});
  }
  std::ranges::stable_sort(all.notes, {}, &Note::at);
  return score;
}

}  // namespace window
