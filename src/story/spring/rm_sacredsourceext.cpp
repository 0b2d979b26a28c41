// The sacred spring, from which the whole chapter is reached. A sphinx watches over it. It opens one portal after the
// other; each closes behind the player as soon as its region has given what it had to give.
#include "game/core/game.h"
#include "game/core/names.h"
#include "game/interface/map/map.h"
#include "game/rules/progress.h"
#include "game/steps/room.h"
#include "game/steps/steps.h"
#include "story/ending.h"
#include "story/spring/modules.h"

namespace game {

namespace {

const std::string kSphinx = "anm_sacredsourceext_sphinx", kPortal = "anm_sacredsourceext_portal";

struct Region {
  std::string entrance;  // the room behind the portal
  Names rooms;           // that can't be reached any more once it has closed
  std::string gives;     // the event that closes it
  std::string close() const { return "clk_close" + entrance; }
  std::string gate() const { return "grm_sacredsourceext_" + entrance; }
};

const std::vector<Region> kRegions{
    {"nearprisonext", {"nearprisonext"}, "get_starvirtueext1"},
    {"swampsext", {"swampsext", "nearcastleext"}, "get_starvirtueext2"},
    {"docksext", {"docksext", "lighthousetowerext"}, "get_starvirtueext3"},
    {"voodoostoreext", {"voodoostoreext", "underworldext", "crucibleext"}, "get_deadwaterext"},
};

// At the end of what the sphinx says, the portal opens.
Step sphinx(std::size_t number, std::vector<Line> lines) {
  return talk("sacredsourceext_sphinxext" + std::to_string(number), {.lines = std::move(lines), .figure = kSphinx})
      .plays(kPortal, "portal_open")
      .sounds("aud_open_portal_sacredsourceext")
      .end({loop(kPortal, "portal_static")})
      .logic({openGate(kRegions[number - 1].gate())});
}

// A star that is put into its place makes the sphinx speak. Only when it has finished is the star really given.
Step star(const std::string& number, const std::string& answer) {
  const std::string shown = "spr_sacredsourceext_star_" + number;
  return use("starvirtueext" + number)
      .inChain()
      .plays("anm_sacredsourceext_use_star", "func_1774")
      .sounds("aud_use_starvirtue1ext_sacredsourceext")
      .begin({reveal(shown)})
      .end({hide(shown), reveal("spr_sacredsourceext_placed_" + number)})
      .frees({answer})
      .leadsTo(answer);
}

// Whichever water is poured last ends the story.
Step water(Game& game, const std::string& item, const std::string& sequence) {
  const Names both{"use_livingwaterext", "use_deadwaterext"};
  return use(item)
      .plays("anm_sacredsourceext_" + sequence, sequence)
      .sounds("aud_use_livingwaterext_sacredsourceext")
      .then([&game, both] {
        if (game.progress->CheckRequirements(both)) game.steps->perform("clk_outroext");
      });
}

RoomRows story(Game& game) {
  RoomRows rows{
      .name = "sacredsourceext",
      .exits = {"grm_sacredsourceext_entrypointext"},
      .backdrop = "spring",
      .ambience = "aud_sacredsourceext_env",
      .steps =
          {
              sphinx(1, {{}, {}, {}}).frees({"use_starvirtueext1", "use_livingwaterext", "use_deadwaterext"}),
              star("1", "dlg_sacredsourceext_sphinxext2"),
              sphinx(2, {{}}).endsChain({"use_starvirtueext1"}).frees({"use_starvirtueext2"}),
              star("2", "dlg_sacredsourceext_sphinxext3"),
              sphinx(3, {{}}).endsChain({"use_starvirtueext2"}).frees({"use_starvirtueext3"}),
              star("3", "dlg_sacredsourceext_sphinxext4"),
              sphinx(4, {{.gives = "livingwaterext", .gesture = "give_1", .after = {"bright"}}, {}})
                  .endsChain({"use_starvirtueext3", "get_livingwaterext"}),
              get("livingwaterext"),
              water(game, "livingwaterext", "lifewater"),
              water(game, "deadwaterext", "deadwater"),
              click("outroext")
                  .film({"vid_sacredsourceext_vid_outro", "aud_vid_outro4lvl", "aud_outroext_1_voc", "", 0})
                  .then([&game] { endStory(game); }),
          },
      .notes = {{.closed = "obj_sacredsourceext_plate",
                 .opened = "spr_sacredsourceext_big",
                 .caption = "sacredsourceext_plate",
                 .sfx_open = "aud_open_stone_sacredsourceext",
                 .sfx_close = "aud_close_stone_sacredsourceext"}},
      .thoughts = {{"obj_sacredsourceext_pool", "spring_pool"}},
      .nearMisses =
          {
              {"anm_sacredsourceext_sphinx", {"starvirtueext1", "starvirtueext2", "starvirtueext3"}, "sphinx_stars"},
              {"gfx_sacredsourceext_deadwaterext_zone", {"livingwaterext"}, "need_deadwaterext"},
              {"gfx_sacredsourceext_livingwaterext_zone", {"deadwaterext"}, "need_livingwaterext"},
              {"obj_sacredsourceext_pool", {"livingwaterext", "deadwaterext"}, "spring_bowls"},
          },
  };
  for (const Region& region : kRegions) {
    rows.exits.push_back(region.gate());
    rows.arrivals.push_back({region.close(), {region.gives}});
    const Action lock = [&game, &region] {
      for (const std::string& room : region.rooms) game.ui.map->RoomLock(room, true);
    };
    rows.steps.push_back(click(GetObjectName(region.close()))
                             .shows({hide(region.gate())})
                             .plays(kPortal, "portal_close")
                             .sounds("aud_close_portal_sacredsourceext")
                             .end({hide(region.gate())})
                             .logic({run(lock)}));
  }
  // A story that was left just before its end goes on from there.
  rows.arrivals.push_back({"clk_outroext", {"use_livingwaterext", "use_deadwaterext"}});
  return rows;
}

}  // namespace

std::unique_ptr<Module> rm_sacredsourceext(Game& game) { return std::make_unique<Room>(game, story(game)); }

}  // namespace game
