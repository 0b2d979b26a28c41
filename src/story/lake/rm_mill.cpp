// The mill, where the griffin lies chained to the millstone. Once its wheels turn again, the chain comes off.
#include "game/core/game.h"
#include "game/puzzles/zone_hunt.h"
#include "game/steps/room.h"
#include "game/steps/toys.h"
#include "story/lake/modules.h"

namespace game {

namespace {

const std::vector<Surface> kInStock{shelf({60, -60}, {290, -60}, 84), shelf({-100, 42}, {290, 42}, 84),
                                    heap({-270, 110}, {270, 110}, 70, 90)};

const std::string kGriffin = "anm_mill_static_griffin";
const Toy kSpider{"anm_attic_web", "click_fly", "aud_xx_zz_attic_web"};
const std::vector<Toy> kCobwebs{{"anm_boxes_anm_web2", "click", kSpider.sound},
                                {"anm_boxes_anm_web3", "click", kSpider.sound}};

ZoneRows boxes() {
  return {.name = "boxes",
          .steps = {
              get("millemblem"),
              use("pliers")
                  .plays("anm_boxes_anm_boxes", "pillers")
                  .end({opacity("spr_mill_board2", 1), remove("spr_mill_board1"), input(kCobwebs[0].object),
                        input(kCobwebs[1].object)})
                  .frees({"get_mechanismpart4"}),
              get("mechanismpart4").partOf("mechanismpart"),
          }};
}

ZoneRows attic() {
  return {.name = "attic",
          .steps = {
              use("blade")
                  .plays("anm_attic_anm", "use")
                  .end({opacity("spr_mill_cap", 1), input("anm_attic_web")})
                  .frees({"get_toycat", "get_mechanismpart3"}),
              get("toycat"),
              get("mechanismpart3").partOf("mechanismpart"),
          }};
}

// What lies at the bottom shows itself only when something else has been taken away.
ZoneRows stock(Game& game) {
  const ZoneHuntRows hunt{.name = "stock",
                          .reward = "pliers",
                          .things = {{"aaa", "wheel"},
                                     {"bbb", "horseshoe"},
                                     {"ccc", "axe"},
                                     {"ddd", "bell", 1, {"aaa"}},
                                     {"eee", "scales", 1, {"bbb"}},
                                     {"fff", "mouse", 1, {"ccc", "unmark_fff"}}},
                          .clutter = {"basket", "barrel", "rope", "bundle", "crate", "bucket", "ladder", "chain", "tin",
                                      "bread", "pumpkin", "jar", "flour_sack", "hay_bale", "corn", "milk_can", "broom",
                                      "sickle", "cabbage"},
                          .surfaces = kInStock,
                          .reveals = {{.name = "unmark_fff", .sound = "aud_zz_stock_click", .cover = "grain"}},
                          .pictures = true};
  return {.name = "stock",
          .steps =
              {
                  use("toycat")
                      .plays("anm_stock_cat", "use_toycat")
                      .end({remove("anm_stock_cat_static"), loop("anm_stock_cat", "static_cat1"),
                            remove("anm_mill_static_cat"), reveal("spr_mill_awake_cat")})
                      .frees({"get_demonmark2"}),
                  get("demonmark2"),
                  use("amuletkolos").plays("anm_stock_door", "use_amuletkolos").end({remove("spr_mill_door")}),
              },
          .puzzle = {std::make_shared<ZoneHunt>(game, hunt), {"use_amuletkolos"}}};
}

RoomRows story(Game& game) {
  const std::string wheels = "gmg_mill_millstone", turning = "vid_mill_millstone_loop",
                    chained = "obj_mill_chained_griffin", free = "obj_mill_free_griffin";
  const Conversation thanks{.lines = {{.gives = "griffinkey", .gesture = "giv", .after = {"hand", "static"}}, {}, {}},
                            .figure = kGriffin};
  const Names tools{"blade", "pliers"};
  return {
      .name = "mill",
      .exits = {"grm_mill_nearmill", wheels},
      .backdrop = "works",
      .ambience = "aud_mill_env",
      .theme = "reserved/aud_danger_moment1_mus",
      .arrivals = {{"clk_anmmillstone", {"win_millstone"}}},
      .steps =
          {
              talk("mill_griffin1", {.lines = {{}, {}}, .figure = kGriffin})
                  .frees({"use_fishingrod_mill"})
                  .end({input(chained)})
                  .logic({enable(wheels), enable("gzz_mill_boxes"), enable("gzz_mill_stock")}),
              use("fishingrod_mill")
                  .plays("anm_mill_fishingrod", "az_atticdoor")
                  .sounds("aud_use_fishingrod_mill")
                  .logic({enable("gzz_mill_attic")}),
              click("anmmillstone")
                  .video("vid_mill_millstone_91")
                  .plays(kGriffin, "grifon_freedom")
                  .sounds("aud_rm_mill_on_mechanism")
                  .end({loop(kGriffin, "static_grifon_freedom"), remove("spr_mill_chain")})
                  .frees({"dlg_mill_griffin2"}),
              talk("mill_griffin2", thanks).end({input(free)}),
              get("griffinkey"),
          },
      .zones = {boxes(), attic(), stock(game)},
      .consequences = {{{"win_millstone"}, {remove(chained)}}},
      .videos = {{.clips = {turning}, .place = "rm_mill", .from = {"clk_anmmillstone"}}},
      .sounds = {{"aud_env_mech_rm_mill_env", "rm_mill", {"clk_anmmillstone"}}, {"aud_zz_stock_env", "zz_stock"}},
      .thoughts = {{chained, "mill_chained_griffin"}, {free, "mill_free_griffin"}},
      .nearMisses =
          {
              {"gfx_stock_toycat_zone", {"fishingrod", "watchershawl"}},
              {"gfx_stock_amuletkolos_zone", {"millemblem"}},
              {"gfx_boxes_pliers_zone", {"blade"}},
              {"spr_mill_chain", tools, "griffin_chain"},
              {"obj_mill_chained_griffin", tools, "griffin_chain"},
          },
  };
}

class Mill : public Room {
 public:
  explicit Mill(Game& game) : Room(game, story(game)) {}

  void MakeObjects() override {
    Room::MakeObjects();
    makeToys(game, "zz_attic", {kSpider});
    makeToys(game, "zz_boxes", kCobwebs);
  }
  void Init() override {
    Room::Init();
    bindToys(game, {kSpider});
    bindToys(game, kCobwebs);
  }
};

}  // namespace

std::unique_ptr<Module> rm_mill(Game& game) { return std::make_unique<Mill>(game); }

}  // namespace game
