// The items of the town that open, and what is said when the wrong one is tried.
#include "game/core/game.h"
#include "game/rules/drops.h"
#include "game/services/tutorial.h"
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

  ItemSceneRows scene{.name = "councilcascet"};
  Effects opened{remove("inv_councilcascet_back"), opacity("inv_councilcascet_st9", 1),
                 opacity("inv_councilcascet_st10", 1)};
  for (std::size_t i = 0; i < keys.size(); ++i) {
    const std::string keyhole = "spr_councilcascet_key" + keys[i].creature,
                      stage = "inv_councilcascet_st" + std::to_string(i + 1);
    scene.steps.push_back(use(keys[i].event)
                              .plays(box, "use_" + keys[i].creature)
                              .sounds("aud_councilcascet_insert")
                              .touched(box, "click")
                              .begin({reveal(keyhole), reveal(keyhole + "_light")})
                              .end({stand(box, "click", 0), opacity(stage, 1)})
                              .logic({when(all, frees("clk_opncouncilcascet"))}));
    opened.push_back(remove(stage));
  }
  scene.steps.push_back(click("opncouncilcascet")
                            .plays(box, "open")
                            .sounds("aud_inv_stone_box_open")
                            .end(opened)
                            .frees({"get_magicdagger"}));
  scene.steps.push_back(get("magicdagger").end({remove("spr_councilcascet_magicdagger_1")}));
  scene.moments = {{"close", [&game] { game.tutorial->first("tutorial_zz"); }}};
  return scene;
}

// What Rivod has found out, in a folder with a clasp.
ItemSceneRows evidence() {
  const std::string folder = "anm_evidence_anm";
  const Names held{"spr_evidence_hookedthread", "spr_evidence_portraitpart1"};
  Effects falls;
  for (const std::string& thing : held)
    for (const char* part : {"", "_sh"}) falls.push_back(reveal(thing + part));
  Effects open = falls;
  open.push_back(stand(folder, "end", 0));
  open.push_back(remove("inv_evidence_st2"));
  for (const char* stage : {"3", "4", "5", "6", "7"})
    open.push_back(opacity(std::string("inv_evidence_st") + stage, 1));
  const auto paper = [](const std::string& name) {
    return click("evidence_" + name)
        .reads({.closed = "spr_evidence_" + name, .opened = "spr_evidence_" + name + "_big"});
  };
  return {.name = "evidence",
          .steps = {
              use("amuletlion")
                  .plays(folder, "use_amulet")
                  .touched(folder, "idle")
                  .touchSounds("aud_touch_clothes")
                  .end({stand(folder, "click_amulet", 0), remove("inv_evidence_st1"), opacity("inv_evidence_st2", 1)})
                  .frees({"clk_evidence"}),
              click("evidence")
                  .shows(falls)
                  .plays(folder, "click_amulet")
                  .end(open)
                  .logic({frees("clk_evidence_foto"), reveal("spr_evidence_foto"),
                          reveal("spr_evidence_note")}),
              paper("foto").frees({"clk_evidence_note"}),
              paper("note").logic({input(held[0]), input(held[1])}),
              get("hookedthread").end({remove("inv_evidence_st6")}),
              get("portraitpart1").partOf("portraitpart").end({remove("inv_evidence_st5")}),
          }};
}

}  // namespace

std::vector<ItemSceneRows> townItems(Game& game) {
  game.drops->use_add["inv_hairpin"] = {{"gfx_edoradoor_newspaper_zone", "square_edorahouse_wrong"}};
  return {councilcascet(game), evidence()};
}

}  // namespace game
