// The items of the coast that open.
#include "game/core/game.h"
#include "game/interface/panels/inventory.h"
#include "game/puzzles/fit_puzzle.h"
#include "story/coast/modules.h"

namespace game {

namespace {

ItemSceneRows rope() {
  const std::string anm = "anm_rope_anm";
  return {
      .name = "rope",
      .steps = {
          use("hook")
              .plays(anm, "use1")
              .touched(anm, "idle")
              .touchSounds("aud_touch_clothes")
              .end({stand(anm, "use2", 0), remove("inv_rope_back"), opacity("inv_rope_st1", 1),
                    opacity("inv_rope_st2", 1)})
              .frees({"clk_hook1"}),
          click("hook1")
              .plays(anm, "use2")
              .sounds("aud_clk_hook_rope")
              .end({stand(anm, "use3", 0), remove("inv_rope_st1"), opacity("inv_rope_st3", 1)})
              .frees({"clk_hook2"}),
          click("hook2")
              .plays(anm, "use3")
              .sounds("aud_clk_hook_rope")
              .end({stand(anm, "end", 0), remove("inv_rope_st2"), remove("inv_rope_st3"), opacity("inv_rope_st4", 1)})
              .frees({"get_ropewithhook"}),
          get("ropewithhook").end({remove(anm)}),
      }};
}

ItemSceneRows leatherBag() {
  const std::string anm = "anm_leatherbag_anm", amulet = "spr_leatherbag_magicamulet1", cloth = "spr_leatherbag_cloth";
  return {.name = "leatherbag",
          .steps = {
              click("leatherbag1")
                  .plays(anm, "open")
                  .sounds("aud_clk_leatherbag_leatherbag")
                  .end({stand(anm, "use", 0), remove("inv_leatherbag_back"), opacity("inv_leatherbag_st1", 1),
                        opacity("inv_leatherbag_st2", 1), opacity("inv_leatherbag_st3", 1)})
                  .frees({"clk_leatherbag2"}),
              click("leatherbag2")
                  .shows({reveal(amulet), reveal(cloth)})
                  .plays(anm, "use")
                  .sounds("aud_get_card_leatherbag")
                  .end({reveal(amulet), reveal(cloth), stand(anm, "use2", 0)})
                  .frees({"clk_leatherbag3"}),
              click("leatherbag3")
                  .shows({hide(cloth)})
                  .plays(anm, "use2")
                  .sounds("aud_put_card_leatherbag")
                  .end({remove("inv_leatherbag_st2"), remove(cloth)})
                  .frees({"get_magicamulet1"}),
              get("magicamulet1").partOf("magicamulet"),
          }};
}

ItemSceneRows stick() {
  const std::string anm = "anm_stick_anm";
  return {.name = "stick",
          .steps = {
              use("oakum")
                  .plays(anm, "use1")
                  .touched(anm, "idle")
                  .touchSounds("aud_xx_inv_stick_stick")
                  .end({stand(anm, "use2", 0), remove("inv_stick_back"), opacity("inv_stick_st1", 1)})
                  .frees({"use_resin"}),
              use("resin")
                  .plays(anm, "use2")
                  .end({stand(anm, "end", 0), remove("inv_stick_st1"), opacity("inv_stick_st2", 1)})
                  .frees({"get_torch"}),
              get("torch").end({remove(anm)}),
          }};
}

ItemSceneRows nutsBank() {
  const std::string anm = "anm_nutsbank_anm";
  return {.name = "nutsbank",
          .steps = {
              use("opener")
                  .plays(anm, "use")
                  .touched(anm, "idle")
                  .touchSounds("aud_xx_inv_nutsbank_cap")
                  .end({stand(anm, "open", 0), remove("inv_nutsbank_back"), opacity("inv_nutsbank_st1", 1)})
                  .frees({"clk_nutsbank"}),
              click("nutsbank")
                  .plays(anm, "open")
                  .sounds("aud_touch_nuts_nutsbank")
                  .end({remove(anm), remove("inv_nutsbank_st1"), opacity("inv_nutsbank_st2", 1)})
                  .frees({"get_nuts"}),
              get("nuts"),
          }};
}

// A book with six hollows in its page. Each stone has the shape of its own.
ItemSceneRows foliant(Game& game) {
  const std::string book = "anm_foliant_anm", card = "anm_foliant_anm_card";
  FitRows stones{.name = "levitation",
                 .board = "spr_levitation_mmg_root",
                 .piece = "spr_foliant_stone_",
                 .places = {{75, -95}, {185, -95}, {75, 5}, {185, 5}, {75, 105}, {185, 105}},
                 .solved = {1, 2, 3, 4, 5, 6},
                 .ground = ""};
  const Names shapes{"moon", "feather", "star", "butterfly", "flame", "heart"};
  const std::vector<Point> homes{{-185, 5}, {-75, 105}, {-185, -95}, {-75, 5}, {-75, -95}, {-185, 105}};
  for (std::size_t i = 0; i < shapes.size(); ++i)
    stones.pieces.push_back({.home = homes[i], .drawing = shapes[i], .only = static_cast<int>(i) + 1});
  stones.pieces.front().laid = "sleeping_moon";
  return {.name = "foliant",
          .steps =
              {
                  get("hexahedron")
                      .end({remove("inv_foliant_back"), remove("inv_foliant_st3"), opacity("inv_foliant_st1", 1)}),
                  use("woodenamulet")
                      .makesUpFor("get_hexahedron")
                      .plays(book, "use_amulet")
                      .touched(book, "idle_needamulet")
                      .touchSounds("aud_xx_inv_foliant_book")
                      .end({stand(book, "click_amulet", 0), opacity("inv_foliant_st2", 1)})
                      .frees({"clk_woodenamulet"}),
                  click("woodenamulet")
                      .plays(book, "click_amulet")
                      .sounds("aud_touch_woodenamulet_foliant")
                      .end({remove(book), remove("inv_foliant_st1"), remove("inv_foliant_st2"),
                            opacity("inv_foliant_st4", 1), opacity(card, 1)})
                      .logic({enable(stones.board)}),
                  win("levitation")
                      .shows({reveal("spr_foliant_levitationcard")})
                      .uncovers(stones.board)
                      .plays(card, "get_card")
                      .end({remove(stones.board)})
                      .frees({"get_levitationcard"}),
                  get("levitationcard"),
              },
          .puzzle = {std::make_shared<FitPuzzle>(game, stones), {"clk_woodenamulet"}}};
}

// Two eagles hold it shut, one of gold and one of silver. They can be put on in any order.
ItemSceneRows folderEvidence() {
  const std::string folder = "anm_folderevidence_anm", note = "spr_folderevidence_note";
  const Names both{"use_goldeneagle", "use_silvereagle"};
  const auto eagle = [&](const std::string& metal, const std::string& sequence, const std::string& layer) {
    const std::string placed = "spr_folderevidence_" + metal + "_amulet";
    return use(metal + (metal == "gold" ? "eneagle" : "eagle"))
        .shows({reveal(placed)})
        .plays(folder, sequence)
        .touched(folder, "idle")
        .touchSounds("aud_touch_clothes")
        .end({reveal(placed), remove("inv_folderevidence_back"), opacity("inv_folderevidence_st1", 1),
              opacity(layer, 1), when(both, stand(folder, "use1"))})
        .logic({when(both, frees("clk_folderevidence"))});
  };
  return {.name = "folderevidence",
          .steps = {
              eagle("gold", "use2", "inv_folderevidence_st2"),
              eagle("silver", "use1", "inv_folderevidence_st3"),
              click("folderevidence")
                  .takesAlong({"spr_folderevidence_gold_amulet", "spr_folderevidence_silver_amulet"})
                  .plays(folder, "open")
                  .sounds("aud_open_folderevidence")
                  .end({remove("inv_folderevidence_st1"), remove("inv_folderevidence_st2"),
                        remove("inv_folderevidence_st3"), opacity("inv_folderevidence_st4", 1),
                        remove("spr_folderevidence_gold_amulet"), remove("spr_folderevidence_silver_amulet")})
                  .frees({"clk_folderevidence_note", "get_eyebat"})
                  .logic({reveal(note)}),
              click("folderevidence_note")
                  .at("gfx_folderevidence_clk_folderevidence_zone_note")
                  .reads({.closed = note, .opened = note + "_big", .vanishes = true}),
              get("eyebat"),
          }};
}

ItemSceneRows petards(Game& game) {
  const std::string anm = "anm_petards_anm", lit = "use_firetorch_petards";
  game.sounds->SoundEnvInit({"aud_inv_petards_env", "inv_complex_petards", {lit}});
  return {.name = "petards",
          .steps = {
              use("firetorch_petards")
                  .plays(anm, "use")
                  .sounds("aud_use_firetorch_petards")
                  .touched(anm, "idle")
                  .touchSounds("aud_xx_inv_petards_petards")
                  .end({loop(anm, "use1"), remove("inv_petards_back"), opacity("inv_petards_st1", 1)})
                  .frees({"get_firepetards"}),
              get("firepetards").end({remove(anm)}),
          }};
}

}  // namespace

std::vector<ItemSceneRows> coastItems(Game& game) {
  return {rope(), leatherBag(), stick(), nutsBank(), foliant(game), folderEvidence(), petards(game)};
}

Effect lends(Game& game, const std::string& item) {
  return run([&game, item] { game.ui.inventory->InventoryItemRemove("inv_" + item); });
}

Effect givesBack(Game& game, const std::string& item) {
  return run([&game, item] { game.ui.inventory->InventoryItemAdd("inv_" + item, ""); });
}

}  // namespace game
