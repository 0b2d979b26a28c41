// The town square. The dragon attacks it as the heroine arrives; from here the ways lead on through the
// first chapter.
#include "game/core/game.h"
#include "game/services/tutorial.h"
#include "game/steps/room.h"
#include "story/town/modules.h"

namespace game {

namespace {

RoomRows story(Game& game) {
  const auto teach = [&game](const char* step) { return [&game, step] { game.tutorial->first(step); }; };
  return {
      .name = "square",
      .exits = {"grm_square_entrypoint", "gho_square_newsstand", "grm_square_edorahouse", "grm_square_street"},
      .backdrop = "square",
      .ambience = "aud_square_env",
      .arrivals = {{"clk_anmattack1"}},
      .steps =
          {
              click("anmattack1")
                  .film({"vid_square_vid_attack1", "aud_clk_anmattack1_square", "aud_clk_anmattack1_square_voc"})
                  .frees({"get_medallionedora"})
                  .leadsTo("get_medallionedora"),
              get("medallionedora")
                  .handedOver()
                  .end({remove("spr_square_medallionedora")})
                  .then(teach("tutorial_map1")),
          },
      .zones =
          {
              {.name = "statue",
               .steps =
                   {
                       get("hairpin"),
                       use("wrench")
                           .video("vid_statue_unscrewing_136")
                           .plays("anm_statue_nameplate", "nameplate_use")
                           .end({remove("spr_square_nameplate"), opacity("spr_square_hanging_nameplate", 1)})
                           .frees({"get_amuletlion"}),
                       get("amuletlion"),
                       use("astridwrap")
                           .plays("anm_statue_spider", "spider_use")
                           .touched("anm_statue_spider", "spider_click", "spider_st")
                           .touchSounds("aud_touch_spider_square")
                           .end({remove("anm_statue_spider"), remove("spr_square_web")})
                           .frees({"get_saber"}),
                       get("saber"),
                   }},
              {.name = "edoradoor",
               .steps =
                   {
                       get("candlefireless").end({remove("spr_edoradoor_c_shadow"), remove("spr_square_candle")}),
                       use("newspaper")
                           .plays("anm_edoradoor_door", "use_newspaper")
                           .end({opacity("spr_square_newspaper", 1)})
                           .frees({"use_hairpin_edoradoor"}),
                       use("hairpin_edoradoor")
                           .plays("anm_edoradoor_door", "use_hairpin")
                           .sounds("aud_use_hairpin_square")
                           .frees({"clk_edoradoor1"}),
                       click("edoradoor1")
                           .plays("anm_edoradoor_door", "click_newspaper")
                           .sounds("aud_touch_newspaper_square")
                           .frees({"clk_edoradoor2"}),
                       click("edoradoor2")
                           .plays("anm_edoradoor_door", "use_key")
                           .sounds("aud_clk_edoradoor1_square")
                           .frees({"clk_edoradoor3"}),
                       click("edoradoor3")
                           .plays("anm_edoradoor_door", "click_key")
                           .thenInRoom("anm_square_open_door_edor", "open_door_edor")
                           .sounds("aud_clk_edoradoor2_square")
                           .logic({openGate("grm_square_edorahouse")}),
                   }},
              {.name = "closedshop",
               .steps = {get("amuletdragon1").end({remove("spr_closedshop_amulet_sh")}),
                         use("candle")
                             .makesUpFor("get_amuletdragon1")
                             .plays("anm_closedshop_anm", "use_candle")
                             .end({opacity("spr_square_ho", 1)})
                             .logic({enable("gho_square_newsstand")})},
               .opens = {.Close = teach("tutorial_hosparkles")}},
              {.name = "luke",
               .steps =
                   {
                       get("keychild"),
                       use("hookedthread")
                           .plays("anm_luke_use_hook", "use_hook")
                           .end({opacity("spr_square_handlebox", 1)})
                           .frees({"get_handlebox"}),
                       get("handlebox"),
                       use("saber_luke1")
                           .plays("anm_luke_use_saber", "use_saber")
                           .sounds("aud_use_saber_square")
                           .end({remove("spr_square_root")})
                           .frees({"get_edoracase", "get_emptybank"}),
                       get("edoracase").opensScene(),
                       get("emptybank"),
                   }},
              {.name = "streetgate",
               .steps =
                   {
                       use("ancientamulet")
                           .plays("anm_streetgate_anm", "use_amulet")
                           .end({opacity("spr_square_amulet", 1)})
                           .frees({"clk_streetgate"}),
                       click("streetgate")
                           .begin({remove("spr_square_amulet")})
                           .plays("anm_streetgate_anm", "click_amulet")
                           .thenInRoom("anm_square_open_gate", "open_gate")
                           .logic({openGate("grm_square_street")}),
                   }},
          },
      .consequences = {{{"opn_square"}, {loop("vid_square_life", "")}}},
      .nearMisses =
          {
              {"gzz_square_edoradoor", {"medallionedora"}, "square_medallion"},
              {"gzz_square_edoradoor", {"keychild"}, "square_keychild"},
              {"gfx_statue_wrench_zone", {"hairpin"}, "need_wrench"},
              {"gfx_statue_astridwrap_zone", {"candle"}, "statue_candle"},
              {"gfx_statue_astridwrap_zone", {"hookedthread"}, "statue_hook"},
              {"gfx_closedshop_candle_zone", {"candlefireless"}, "closedshop_unlit"},
              {"gfx_luke_hookedthread_zone", {"candle"}, "luke_candle"},
              {"gfx_luke_hookedthread_zone", {"hairpin"}, "need_hookedthread"},
              {"gfx_luke_saber_luke1_zone", {"candle"}, "luke_fire"},
              {"gfx_edoradoor_newspaper_zone", {"candle"}, "statue_candle"},
              {"gfx_edoradoor_newspaper_zone", {"hairpin"}, "square_edorahouse_wrong"},
              {"gfx_edoradoor_newspaper_zone", {"keychild", "medallionedora"}, "need_newspaper"},
              {"gfx_streetgate_ancientamulet_zone",
               {"amuletdragon1", "amuletdragon2", "amuletlion"},
               "streetgate_amulet"},
              {"gfx_streetgate_ancientamulet_zone", {"hairpin", "keychild", "emblemcity"}, "need_ancientamulet"},
              {"gfx_statue_astridwrap_zone", {"angelwing"}, "statue_wings"},
          },
  };
}

class Square : public Room {
 public:
  explicit Square(Game& game) : Room(game, story(game)) {}

 private:
  void OpenAgain() override {
    game.tutorial->first("tutorial_map1");
    game.tutorial->first("tutorial_hosparkles");
  }
};

}  // namespace

std::unique_ptr<Module> rm_square(Game& game) { return std::make_unique<Square>(game); }

}  // namespace game
