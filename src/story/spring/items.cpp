// The items of the bonus chapter that open.
#include "game/core/game.h"
#include "game/services/sounds.h"
#include "story/spring/modules.h"

namespace game {

namespace {

ItemSceneRows oldBoot() {
  const std::string boot = "anm_oldbootext_anm";
  return {.name = "oldbootext",
          .steps = {
              use("knifeext")
                  .plays(boot, "use_knife")
                  .end({opacity("spr_oldbootext_strap_tr", 0), remove("spr_oldbootext_state_2")})
                  .frees({"get_badgeext"}),
              get("badgeext").end({remove("spr_oldbootext_badgeext_tr"), remove("spr_oldbootext_state_1")}),
              click("oldbootext")
                  .shows({opacity("spr_oldbootext_state_key", 1), reveal("spr_oldbootext_barnkeyext")})
                  .plays(boot, "get_key")
                  .plays(boot, "get_key2")
                  .sounds("aud_touch_oldboot")
                  .end({opacity("spr_oldbootext_state_key", 1)})
                  .frees({"get_barnkeyext"}),
              get("barnkeyext"),
          }};
}

ItemSceneRows jailersBag() {
  const std::string bag = "anm_bagjailerext_anm", bar = "inv_bagjailerext_";
  return {.name = "bagjailerext",
          .steps = {
              use("amuletjailerext")
                  .plays(bag, "use")
                  .plays(bag, "click")
                  .end({opacity(bar + "back", 0), opacity(bar + "state_open", 1), opacity(bar + "state_tr", 1),
                        opacity(bar + "state_5", 1), opacity(bar + "state_6", 1)})
                  .frees({"get_prisonsymbolext3", "get_pickshandleext"}),
              get("prisonsymbolext3").partOf("prisonsymbolext").end({opacity(bar + "state_5", 0)}),
              get("pickshandleext").end({opacity(bar + "state_6", 0)}),
          }};
}

// A net without a stick and a stick without a net make one that is long enough.
ItemSceneRows brokenNet() {
  const std::string net = "anm_brokennetext_anm_nettle", scene = "spr_brokennetext_";
  const Names both{"use_longstickext", "use_netext"};
  return {
      .name = "brokennetext",
      .steps =
          {
              use("longstickext")
                  .plays(net, "stick")
                  .end({opacity(scene + "stick", 1), opacity(scene + "sh_stick", 1), opacity(scene + "stat_3", 1),
                        when(both, remove(net))})
                  .logic({when(both, frees("get_longnetext"))}),
              use("netext")
                  .plays(net, "nettle")
                  .end({opacity(scene + "net1", 1), opacity(scene + "net2", 1), opacity(scene + "stat_2", 1),
                        when(both, remove(net))})
                  .logic({when(both, frees("get_longnetext"))}),
              get("longnetext").end({remove(scene + "stick"), remove(scene + "net1")}),
          },
      .nearMisses = {{"gfx_brokennetext_longstickext_zone", {"paddlesext", "pickshandleext"}, "need_longstickext"}}};
}

ItemSceneRows cigarCase() {
  const std::string lid = "anm_cigarcaseext_anm";
  return {.name = "cigarcaseext",
          .steps = {
              use("emblemcentaurext")
                  .plays(lid, "use")
                  .plays(lid, "open")
                  .end({remove("inv_cigarcaseext_back"), remove("spr_cigarcaseext_state_2"),
                        opacity("spr_cigarcaseext_state_3", 1)})
                  .frees({"get_matchesext"}),
              get("matchesext"),
          }};
}

ItemSceneRows sticks(Game& game) {
  const std::string ladder = "anm_sticksext_anm_rope";
  return {.name = "sticksext",
          .steps = {
              use("ropeext")
                  .plays(ladder, "use_rope")
                  .end({opacity("inv_sticksext_back", 0), opacity("spr_sticksext_stat_2", 1),
                        run([&game] { game.stage["inv_sticksext"].drawing = "sticks_tied_with_a_rope"; })})
                  .frees({"get_ropeladderext"}),
              get("ropeladderext").end({remove(ladder)}),
          }};
}

ItemSceneRows clutchBag() {
  const std::string bag = "anm_clutchbagext_anm", card = "spr_clutchbagext_visit_card";
  return {.name = "clutchbagext",
          .steps =
              {
                  use("roseext")
                      .plays(bag, "use_amulet")
                      .plays(bag, "use_amulet2")
                      .end({opacity("inv_clutchbagext_back", 0), opacity("spr_clutchbagext_state_3", 1)})
                      .frees({"get_zipsuitcaseext"}),
                  get("zipsuitcaseext"),
              },
          .notes = {{.closed = card, .opened = card + "_big", .holds = false}}};
}

// The jellyfish's ritual wants three things, in whatever order they come.
ItemSceneRows ritual(Game& game) {
  const Names all{"use_phoenixfeatherext", "use_underworldstoneext", "use_magicsphereext"};
  const auto offering = [&](const std::string& item, const std::string& word) {
    const std::string hand = "anm_ritualext_anm_use_" + word;
    return use(item)
        .plays(hand, "use_" + word)
        .end({reveal("spr_ritualext_" + word), remove(hand)})
        .logic({when(all, frees("get_spellscrollext")), reveal("inv_ritualext_static_" + word)});
  };
  const auto hum = [&game](bool on) { return [&game, on] { game.sounds->SoundEnvAdd("aud_ritual_env", on); }; };
  return {.name = "ritualext",
          .steps = {offering("phoenixfeatherext", "feather"), offering("underworldstoneext", "stone"),
                    offering("magicsphereext", "sphere"), get("spellscrollext")},
          .moments = {{"preopen", hum(true)}, {"preclose", hum(false)}}};
}

ItemSceneRows grimoire() {
  const std::string book = "anm_grimoireext_anm";
  return {
      .name = "grimoireext",
      .steps =
          {
              use("demonickeyext")
                  .plays(book, "open_book")
                  .plays(book, "use_key")
                  .begin({opacity("inv_grimoireext_back", 0)})
                  .end({opacity("spr_grimoireext_stat_2", 1)})
                  .logic({reveal("txt_grimoireext_txt")})
                  .frees({"get_runestoneext2"}),
              get("runestoneext2"),
          },
      .nearMisses = {{"gfx_grimoireext_demonickeyext_zone", {"cellkeyext", "preciouskeyext"}, "need_demonickeyext"}}};
}

}  // namespace

Effect shines(Game& game, const std::string& star) {
  return run([&game, item = "inv_" + star] {
    Object& light = game.stage.create(Kind::Sprite, item + "_back", item);
    light.look = "thing";
    light.drawing = game.stage[item].drawing;
    light.y = -20;
    light.width = light.height = 60;
    light.glow = true;
    constexpr double shine = 1.6, rest = 5;
    game.motion.loop(light.name, Channel::Opacity,
                     {{0, Even, 0}, {shine / 2, Both, 1}, {shine, Both, 0}, {shine + rest, Even, 0}});
  });
}

std::vector<ItemSceneRows> springItems(Game& game) {
  return {oldBoot(), jailersBag(), brokenNet(), cigarCase(), sticks(game), clutchBag(), ritual(game), grimoire()};
}

}  // namespace game
