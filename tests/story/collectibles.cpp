// Everything that lies in the rooms of the main game to be collected, collected.
#include "game/rules/collectibles.h"

#include "game/core/navigation.h"
#include "playing/playing.h"
#include "story/main_game.h"

namespace game {
namespace {

// All has been done, so nobody talks.
void theLastStep(Game& game, const std::string&) { StartMainGame(game, mainGame().progress_names.back()); }

// What can be clicked in a place, now or later.
void clickable(const Stage& stage, const std::string& place, Names& found) {
  for (const std::string& name : stage.children(place)) {
    const Point size = stage.size(name);
    if (stage[name].onPress && size.x < 260) found.push_back(name);
    clickable(stage, name, found);
  }
}

TEST(MainGame, AllThatCanBeCollectedCanBeReachedAndEarnsItsAward) {
  SaveFolder saves;
  const engine::Config config{.cheatBuild = true};
  Playing play(theLastStep, saves.path, config);
  Game& game = play.game();
  const std::vector<Collectible> things = game.collectibles->Lay();
  EXPECT_FALSE(things.empty());

  // What lies in chapters that are still to come has been found already.
  Achievements& record = play.application.player.record.achievements;
  const std::map<std::string, std::vector<bool>*> all{{"puzzle", &record.puzzle},
                                                      {"card", &record.card},
                                                      {"miniature", &record.miniature},
                                                      {"morphtrash", &record.morphtrash}};
  for (const auto& [kind, taken] : all) taken->assign(taken->size(), true);
  for (const Collectible& thing : things) (*all.at(thing.kind))[static_cast<std::size_t>(thing.number) - 1] = false;

  for (const Collectible& thing : things) {
    SCOPED_TRACE(thing.object() + " in " + thing.place());
    Names others;
    clickable(game.stage, thing.place(), others);
    std::erase(others, thing.object());
    for (const std::string& other : others)
      EXPECT_FALSE(game.stage.covers(thing.object(), game.stage.toField(other))) << "covers " << other;
    game.navigation->GotoRoom(thing.room);
    play.settle();
    if (!thing.zone.empty()) game.navigation->GotoSubRoom(thing.zone);
    play.settle();
    for (const bool wide : {true, false}) {
      play.engine.display.wideScreen = wide;
      EXPECT_TRUE(play.hand.reach(thing.object())) << (wide ? "wide" : "narrow");
    }
    play.click(thing.object());
    EXPECT_FALSE(game.stage.exists(thing.object()));
    if (game.navigation->IsInSubRoom()) game.navigation->CloseSubRoom();
  }
  for (const char* award : {"puzzle_all", "miniature_all", "morph_all"}) EXPECT_TRUE(record.flag[award]) << award;

  game.bus.send(engine::message::kClosing);
  Playing again(theLastStep, saves.path, config);
  for (const Collectible& thing : things) EXPECT_FALSE(again.engine.stage.exists(thing.object())) << thing.object();
}

TEST(MainGame, WhatIsLeftToCollectStaysWhereItLay) {
  SaveFolder saves;
  std::map<std::string, Point> lay;
  {
    Playing play(theLastStep, saves.path, {.cheatBuild = true});
    for (const Collectible& thing : play.game().collectibles->left()) {
      const Object& object = play.game().stage[thing.object()];
      lay[thing.object()] = {object.x, object.y};
    }
    std::vector<bool>& taken = play.application.player.record.achievements.morphtrash;
    for (std::size_t i = 0; i < taken.size(); i += 2) taken[i] = true;
    std::vector<bool>& pieces = play.application.player.record.achievements.puzzle;
    for (std::size_t i = 0; i < pieces.size(); i += 2) pieces[i] = true;
    play.engine.bus.send(engine::message::kClosing);
  }
  Playing again(theLastStep, saves.path, {.cheatBuild = true});
  const std::vector<Collectible> left = again.game().collectibles->left();
  EXPECT_LT(left.size(), lay.size());
  for (const Collectible& thing : left) {
    const Object& object = again.game().stage[thing.object()];
    EXPECT_EQ((Point{object.x, object.y}), lay[thing.object()]) << thing.object();
  }
}

}  // namespace
}  // namespace game
