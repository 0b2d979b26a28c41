// The items of the town that open.
#include "game/core/game.h"
#include "game/interface/panels/inventory.h"
#include "game/puzzles/turn_puzzle.h"
#include "game/rules/progress.h"
#include "game/services/captions.h"
#include "game/services/tutorial.h"
#include "game/toolkit/anim.h"
#include "game/toolkit/timers.h"
#include "story/town/modules.h"

namespace game {

namespace {

// Six creatures keep a key each to the casket of their council. They can be put in in any order; the sixth
// lets the lid open.
ItemSceneRows councilcascet(Game& game) {
  struct Key {
    std::string event, creature;
  };
  const std::vector<Key> keys{{"keyfavn", "favn"},       {"centaurkey", "centaur"},   {"vampiressakey", "vampire"},
                              {"mermaidkey", "mermaid"}, {"werewolfkey", "werewolf"}, {"griffinkey", "griffin"}};
  const std::string box = "anm_councilcascet_anm";
  Names all;
  for (const Key& key : keys) all.push_back("use_" + key.event);

  ItemSceneRows scene{.name = "councilcascet",
                      .nearMisses = {
                          {"anm_councilcascet_anm", {"keygates", "keychild"}, "casket_key"},
                          {"anm_councilcascet_anm", {"hairpin"}, "casket_hairpin"},
                      }};
  Effects opened{remove("inv_councilcascet_back"), opacity("inv_councilcascet_st9", 1),
                 opacity("inv_councilcascet_st10", 1)};
  for (std::size_t i = 0; i < keys.size(); ++i) {
    const std::string keyhole = "spr_councilcascet_key" + keys[i].creature,
                      stage = "inv_councilcascet_st" + std::to_string(i + 1);
    scene.steps.push_back(use(keys[i].event)
                              .plays(box, "use_" + keys[i].creature)
                              .sounds("aud_councilcascet_insert")
                              .touched(box, "click")
                              .touchSounds("aud_councilcascet_touch")
                              .begin({reveal(keyhole), reveal(keyhole + "_light")})
                              .end({stand(box, "click", 0), opacity(stage, 1)})
                              .logic({when(all, frees("clk_opncouncilcascet"))})
                              .then([&game, all] {
                                game.captions->ShowBbt("councilcascet_" + std::to_string(game.progress->met(all)));
                              }));
    opened.push_back(remove(stage));
  }
  scene.steps.push_back(click("opncouncilcascet")
                            .plays(box, "open")
                            .sounds("aud_inv_stone_box_open")
                            .end(opened)
                            .frees({"get_magicdagger"}));
  scene.steps.push_back(get("magicdagger").end({remove("spr_councilcascet_magicdagger_1")}));
  // Whoever has looked inside needn't be told how.
  scene.moments = {{"preopen", [&game] { game.tutorial->known("tutorial_deploy"); }},
                   {"close", [&game] { game.tutorial->first("tutorial_zz"); }}};
  game.ui.inventory->KeepFirst("inv_councilcascet");
  return scene;
}

// What Rivod has found out, in a folder with a clasp.
ItemSceneRows evidence(Game& game) {
  const std::string folder = "anm_evidence_anm";
  const Names held{"spr_evidence_hookedthread", "spr_evidence_portraitpart1"};
  Effects open{stand(folder, "end", 0), remove("inv_evidence_st2")};
  for (const std::string& thing : held)
    for (const char* part : {"", "_sh"}) open.push_back(reveal(thing + part));
  for (const char* stage : {"3", "4", "5", "6", "7"})
    open.push_back(opacity(std::string("inv_evidence_st") + stage, 1));
  // Each lies on one of the two, and is put aside once it has been read.
  const auto paper = [&game](const std::string& name, double aside) {
    const std::string closed = "spr_evidence_" + name;
    return click("evidence_" + name)
        .reads({.closed = closed, .opened = closed + "_big"})
        .end({run([&game, closed, aside] { game.stage[closed].x = aside; })});
  };
  return {
      .name = "evidence",
      .steps =
          {
              use("amuletlion")
                  .plays(folder, "use_amulet")
                  .touched(folder, "idle")
                  .touchSounds("aud_touch_clothes")
                  .end({stand(folder, "click_amulet", 0), remove("inv_evidence_st1"), opacity("inv_evidence_st2", 1)})
                  .frees({"clk_evidence"}),
              click("evidence")
                  .plays(folder, "click_amulet")
                  .end(open)
                  .logic({frees("clk_evidence_foto"), reveal("spr_evidence_foto"), reveal("spr_evidence_note")}),
              paper("foto", -238).frees({"clk_evidence_note"}),
              paper("note", 238).logic({input(held[0]), input(held[1])}),
              get("hookedthread").end({remove("inv_evidence_st6")}),
              get("portraitpart1").partOf("portraitpart").end({remove("inv_evidence_st5")}),
          },
      .nearMisses = {
          {"gfx_evidence_amuletlion_zone", {"amuletdragon1", "amuletdragon2"}, "streetgate_amulet"},
          {"gfx_evidence_amuletlion_zone", {"keychild"}, "need_amuletlion"},
      }};
}

// Rivod's case, which the emblem of the city opens. The key of the voodoo store lies on his notes.
ItemSceneRows edoracase() {
  const std::string bag = "anm_edoracase_anm", key = "spr_edoracase_voodookey", notes = "spr_edoracase_text";
  return {.name = "edoracase",
          .steps = {
              use("emblemcity")
                  .plays(bag, "use_am")
                  .touched(bag, "idle_bag")
                  .touchSounds("aud_touch_clothes")
                  .end({stand(bag, "use_am1", 0), remove("inv_edoracase_back"), opacity("inv_edoracase_st1", 1)})
                  .frees({"clk_edoracase"}),
              click("edoracase")
                  .plays(bag, "use_am1")
                  .end({reveal(key + "_sh"), remove("inv_edoracase_st1"), opacity("inv_edoracase_st2", 1)})
                  .frees({"get_voodookey", "clk_edoracase_text"})
                  .logic({reveal(notes)}),
              get("voodookey"),
              click("edoracase_text")
                  .reads({.closed = notes, .opened = "spr_edoracase_tex_big", .caption = "edoracase_text_clk"}),
          }};
}

// A bag that the voodoo store has kept for somebody. Its lock lacks a wheel, and nobody remembers the signs.
ItemSceneRows voodoobag(Game& game) {
  const std::string bag = "anm_voodoobag_anm", strip = "anm_voodoobag_anm_note", oil = "spr_voodoobag_firoil",
                    lock = "obj_voodoobag_combination_mmg";
  const auto stage = [](const std::string& number) { return "inv_voodoobag_st" + number; };
  // The picture in the bar shows which of the two is still in there.
  const auto outside = [&](const std::string& other, const std::string& left, const std::string& gone) {
    return Effects{remove("inv_voodoobag_back"), opacity(stage("2"), 1),           opacity(stage("5"), 1),
                   opacity(stage(left), 1),      when({other}, hide(stage(left))), when({other}, hide(stage(gone)))};
  };
  TurnRows cylinders{.name = "voodoobag",
                     .board = lock,
                     .piece = "obj_voodoobag_numbercrop_",
                     .steps = 5,
                     .start = {1, 2, 0, 4},
                     .solved = {0, 4, 2, 3},
                     .hinted = true};
  for (int cylinder = 0; cylinder < 4; ++cylinder) {
    cylinders.pieces.push_back({{84 * (cylinder - 1.5), 84}, {74, 118}, {"moon", "star", "flame", "leaf", "eye"}});
    cylinders.handles.push_back({std::vector<int>(4)});
    cylinders.handles.back().turns[cylinder] = 1;
  }
  const Action tellSigns = [&game] {
    if (!game.progress->IsEventDone("use_cipher")) return;
    game.captions->ShowBbt(game.progress->IsEventDone("use_wheel") ? "voodoobag_signs" : "voodoobag_no_wheel");
  };
  Effects opened{remove(strip), reveal(oil + "_sh"), opacity(stage("8"), 1), opacity(stage("9"), 1)};
  for (const char* number : {"1", "2", "3", "4", "5", "6"}) opened.push_back(remove(stage(number)));
  return {.name = "voodoobag",
          .steps =
              {
                  get("shard1").partOf("shard").end(outside("get_hammer", "7", "10")),
                  get("hammer").end(outside("get_shard1", "10", "7")),
                  use("wheel")
                      .plays(bag, "use")
                      .touched(bag, "idle")
                      .touchSounds("aud_touch_clothes")
                      .end({opacity(stage("3"), 1), opacity(stage("4"), 1), opacity(stage("6"), 1)})
                      .then(tellSigns),
                  use("cipher").plays(strip, "code").end({opacity(stage("1"), 1)}).then(tellSigns),
                  win("voodoobag")
                      .at(lock)
                      .takesAlong({strip, lock})
                      .plays(bag, "open")
                      .sounds("")
                      .end(opened)
                      .frees({"get_firoil"}),
                  get("firoil").end({remove(stage("9"))}),
              },
          .puzzle = {std::make_shared<TurnPuzzle>(game, cylinders), {"use_wheel", "use_cipher"}},
          .nearMisses = {
              {"gfx_voodoobag_wheel_zone", {"sawformetal"}, "voodoobag_saw"},
              {"gfx_voodoobag_cipher_zone", {"sawformetal"}, "voodoobag_saw"},
          }};
}

// How the medicine of the dragons is made: four things go into a jar, in any order, and are worked in one by one.
ItemSceneRows prescription() {
  struct Ingredient {
    std::string name, picture, added, stage, mixed, now;  // `now`: the picture in the bar once it has been worked in
  };
  const std::vector<Ingredient> ingredients{{"mandrakeroot", "mandrakeroot", "use_2", "9", "mandrakeroot", "3"},
                                            {"fernleaves", "fernleaves", "use_3", "10", "fernleaves", "4"},
                                            {"lavender", "lavender", "use_4", "7", "fernleaves", "6"},
                                            {"unicorntears", "unicorntears_glass", "use_1", "8", "unicorntears", "5"}};
  const std::string sheet = "anm_prescription_anm";
  const auto stage = [](const std::string& number) { return "inv_prescription_st" + number; };
  Names all;
  for (const Ingredient& one : ingredients) all.push_back("use_" + one.name);

  ItemSceneRows scene{.name = "prescription",
                      .nearMisses = {{"gfx_prescription_emptybank_zone",
                                      {"mandrakeroot", "fernleaves", "lavender", "unicorntears"},
                                      "need_emptybank"}}};
  scene.steps.push_back(use("emptybank")
                            .plays(sheet, "use_scroll")
                            .touched(sheet, "idle")
                            .touchSounds("aud_touch_weed")
                            .end({stand(sheet, "use_1", 0), remove("inv_prescription_back"), opacity(stage("1"), 1),
                                  opacity(stage("2"), 1)})
                            .frees(all));
  for (const Ingredient& one : ingredients)
    scene.steps.push_back(use(one.name)
                              .shows({reveal("spr_prescription_" + one.picture)})
                              .plays(sheet, one.added)
                              .sounds("aud_use_items_prescription")
                              .touched(sheet, "ilde_2")
                              .touchSounds("aud_touch_weed")
                              .end({reveal("spr_prescription_" + one.picture), opacity(stage(one.stage), 1)})
                              .logic({when(all, frees("clk_prescription1"))}));
  std::string before = "2";
  for (std::size_t i = 0; i < ingredients.size(); ++i) {
    const Ingredient& one = ingredients[i];
    const std::string number = std::to_string(i + 1);
    scene.steps.push_back(
        click("prescription" + number)
            .plays(sheet, "click_" + number)
            .sounds("aud_use_" + one.mixed + "_prescription")
            .end({remove("spr_prescription_" + one.picture), remove(stage(before)), remove(stage(one.stage)),
                  opacity(stage(one.now), 1)})
            .frees({i + 1 < ingredients.size() ? "clk_prescription" + std::to_string(i + 2) : "get_dragonmedicine"}));
    before = one.now;
  }
  scene.steps.push_back(get("dragonmedicine").end({stand(sheet, "end2")}));
  return scene;
}

// A book of the patrol that opens to two badges. A plan of the prison is folded into it.
ItemSceneRows handy(Game& game) {
  const std::string book = "anm_handy_anm", small = "spr_handy_minimap", whole = "spr_handy_prisonmap";
  const auto badge = [&](const std::string& number, const std::string& sequence, const std::string& stage) {
    return use("patrolbadge" + number)
        .shows({reveal("spr_handy_badge" + number)})
        .plays(book, sequence)
        .touched(book, "idle")
        .touchSounds("aud_touch_clothes")
        .end({reveal("spr_handy_badge" + number), remove("inv_handy_back"), opacity("inv_handy_st1", 1),
              opacity("inv_handy_st" + stage, 1)})
        .logic({when({"use_patrolbadge1", "use_patrolbadge2"}, frees("clk_handy"))});
  };
  const auto unfold = [&game, small, whole](const Action& end) {
    game.stage[whole].visible = true;
    game.anim->SwitchByAlpha(small, whole, 0.5, true);
    game.timers->StartTimer(0.5, end);
  };
  return {.name = "handy",
          .steps =
              {
                  badge("1", "use1", "2"),
                  badge("2", "use", "3"),
                  click("handy")
                      .takesAlong({"spr_handy_badge1", "spr_handy_badge2"})
                      .plays(book, "open")
                      .end({remove("spr_handy_badge1"), remove("spr_handy_badge2"), remove("inv_handy_st1"),
                            remove("inv_handy_st2"), remove("inv_handy_st3"), opacity("inv_handy_st4", 1)})
                      .logic({reveal(small), frees("clk_handy_map")}),
                  click("handy_map")
                      .moves(unfold)
                      .sounds("aud_open_map_handy")
                      .end({opacity(small, 0), opacity(whole, 1)})
                      .frees({"get_prisonmap"}),
                  get("prisonmap"),
              },
          .nearMisses = {
              {"gfx_handy_patrolbadge1_zone", {"sawformetal"}, "need_patrolbadge1"},
              {"gfx_handy_patrolbadge2_zone", {"sawformetal"}, "need_patrolbadge2"},
          }};
}

}  // namespace

std::vector<ItemSceneRows> townItems(Game& game) {
  return {councilcascet(game), evidence(game), edoracase(), voodoobag(game), prescription(), handy(game)};
}

}  // namespace game
