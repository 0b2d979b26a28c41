// The barn. Each plate of the list is locked, and any of the four horseshoes unlocks any of them; what lies below
// the plates belongs on the barn door.
#include "game/core/game.h"
#include "game/rules/drops.h"
#include "game/rules/hidden_objects.h"
#include "game/services/captions.h"
#include "game/services/cursors.h"
#include "game/services/found_effect.h"
#include "game/services/sounds.h"
#include "game/steps/objects/clutter.h"
#include "game/steps/plates.h"
#include "game/toolkit/anim.h"
#include "story/spring/modules.h"

namespace game {

namespace {

const std::vector<Surface> kSurfaces{
    shelf({-171, 168}, {350, 168}, 90,
          {"owl", "pumpkin", "hen", "basket", "bundle", "grain", "crate", "flour_sack", "hay_bale", "weathercock"}),
    shelf({674, 168}, {1195, 168}, 90,
          {"hat", "egg", "box", "barrel", "grain", "cage", "flour_sack", "hay_bale", "straw_hat"}),
    hooks({-171, 206}, {350, 206}, 86,
          {"horseshoe", "pitchfork", "scissors", "rope", "saw", "shovel", "lantern", "rake", "sickle", "horse_collar",
           "broom"}),
    hooks({674, 206}, {1195, 206}, 86,
          {"horseshoe", "bell", "chain", "hammer", "lantern", "boot", "ladder", "rope", "sickle", "horse_collar",
           "belt", "garlic"}),
    shelf({-171, 424}, {350, 424}, 86,
          {"honey", "cheese", "tin", "bottle", "bucket", "jug", "apple", "milk_can", "corn"}),
    shelf({674, 424}, {1195, 424}, 86,
          {"carrot", "mouse", "bottle", "basket", "tin", "bread", "oil", "cabbage", "pickles", "milk_can"}),
    heap({-171, 545}, {1195, 545}, 86, 100,
         {"mushroom",   "note",     "grain",         "stones", "wheel",   "ladder",      "strip",
          "plant",      "bucket",   "barrel",        "bundle", "crate",   "broken_cart", "rope",
          "flour_sack", "hay_bale", "milking_stool", "saddle", "cabbage", "rake",        "milk_can"})};

constexpr std::size_t kPlates = 4;
const std::string kDoor = "anm_barnhoext_middle";

std::string lock(std::size_t plate) { return "lock_" + std::to_string(plate + 1); }
std::string cover(std::size_t plate) { return "spr_barnhoext_taskpanel_" + lock(plate); }

HiddenObjectRows scene() {
  HiddenObjectRows rows{.name = "barnhoext",
                        .room = "entrypointext",
                        .backdrop = "barn",
                        .reward = "axeext",
                        .ambience = "aud_ho_barnhoext_env",
                        .odd = {{"hat", "hen", {{0.2, -0.5}, 0.45, -0.1}},
                                {"mouse", "saddle", {{0, -0.3}, 0.5}},
                                {"pumpkin", "overalls", {{0, -0.55}, 0.6}}},
                        .surfaces = kSurfaces,
                        .notes = {{.closed = "spr_barnhoext_note", .opened = "spr_barnhoext_note_big"}}};
  for (std::size_t i = 0; i < kPlates; ++i) rows.things.push_back({"item_" + lock(i), "horseshoe"});
  const Names drawings{"egg",   "pitchfork", "pumpkin", "cheese",   "mouse", "hat",
                       "honey", "owl",       "carrot",  "mushroom", "bell",  "scissors"};
  for (std::size_t i = 0; i < drawings.size(); ++i) rows.things.push_back({nthThing(i), drawings[i], 1, {lock(i / 3)}});
  rows.things.push_back({"mmm", "axe"});
  return rows;
}

PlateRows door() {
  return {.plates = {{{"aaa", "bbb", "ccc"}, "handle"},
                     {{"ddd", "eee", "fff"}, "bolts"},
                     {{"ggg", "hhh", "iii"}, "keyhole"},
                     {{"jjj", "kkk", "lll"}, "key"}},
          .closed = "door",
          .opened = "door_open",
          .drop = "aud_ho_panel_down",
          .insert = "aud_ho_barnhoext_insert",
          .open = "aud_ho_barnhoext_open",
          .asks = "barnhoext_maintask",
          .words = true,
          .anywhere = true,
          .place = "obj_%_item_root_"};
}

class Barn : public PlateScene {
 public:
  explicit Barn(Game& game) : PlateScene(game, scene(), door()) {}

  void MakeObjects() override {
    PlateScene::MakeObjects();
    game.stage[kDoor].clips["idle_door1"] = {0.4};
    for (std::size_t i = 0; i < kPlates; ++i) {
      Object& plate = game.stage.create(Kind::Sprite, cover(i), game.stage.parent(plateOf(i)));
      plate.copy(game.stage[plateOf(i)]);
      plate.tint = {0.62, 0.56, 0.52};
      plate.depth = 6;
      Object& slot = game.stage.create(Kind::Sprite, cover(i) + "_item", plate.name);
      slot.picture = "things/horseshoe_lock";
      slot.width = slot.height = 100;
      const std::string shoe = "spr_barnhoext_" + rows.things[i].name;
      lightUp(game, shoe + "_light", shoe);
    }
  }

  void Init() override {
    for (std::size_t i = 0; i < kPlates; ++i) {
      const HiddenThing& thing = rows.things[i];
      const std::string name = "spr_barnhoext_" + thing.name;
      Object& shoe = game.stage[name];
      shoe.draggable = true;
      shoe.onPress = [] {};
      game.cursors->showOver(shoe, CURSOR_GET);
      shoe.onDragStart = [this, name] {
        game.sounds->SoundSfx("reserved/aud_get_inv");
        game.found->lift(name);  // the plates lie above the scene
      };
      shoe.onDrop = [this, &thing, name] { use(thing, name); };
      game.stage[cover(i)].input = true;
      game.stage[cover(i)].onPress = [this] { game.captions->ShowBbt("barnhoext_lock"); };
    }
    game.stage[kDoor].input = true;
    game.stage[kDoor].onPress = [this] { touchDoor(); };
    PlateScene::Init();
  }

 protected:
  std::vector<Names> hintsFor(const HiddenThing& thing) const override {
    if (!thing.name.starts_with("item_lock")) return PlateScene::hintsFor(thing);
    std::vector<Names> groups;
    for (std::size_t i = 0; i < kPlates; ++i) groups.push_back({"spr_barnhoext_" + thing.name, cover(i)});
    return groups;
  }

  void refresh() override {
    PlateScene::refresh();
    for (std::size_t i = 0; i < kPlates; ++i)
      if (isDone(lock(i))) game.stage.remove(cover(i));
    if (isDone("item_1") && isDone("item_2") && isDone("item_3") && isDone("item_4")) game.stage[kDoor].input = false;
  }

 private:
  // It is meant for the lock that it was dropped on, or else for one that it touches.
  void use(const HiddenThing& thing, const std::string& shoe) {
    const auto touches = [&](const std::string& lid) { return game.stage[lid].input && game.stage.overlap(shoe, lid); };
    for (std::size_t i = 0; i < kPlates; ++i)
      if (game.drops->ApplyCheck(shoe, cover(i), false)) return unlock(i, thing, shoe);
    for (std::size_t i = 0; i < kPlates; ++i)
      if (touches(cover(i))) return unlock(i, thing, shoe);
    game.captions->ShowBbt("barnhoext_horseshoe");
  }

  void unlock(std::size_t plate, const HiddenThing& thing, const std::string& shoe) {
    game.platform.input.putDown(shoe);
    game.sounds->SoundSfx("aud_ho_barnhoext_horseshoe");
    const std::string lid = cover(plate);
    // The next horseshoe can be taken meanwhile, for another plate.
    game.stage[shoe].draggable = game.stage[lid].input = false;
    game.motion.fly(shoe, lid, 0.3, 1, [this, plate, &thing, shoe, lid] {
      game.stage.remove(lid + "_item");
      game.stage.attach(shoe, lid);
      game.stage[shoe].x = game.stage[shoe].y = 0;
      game.sounds->SoundSfx("aud_ho_panel_down");
      const double y = game.stage[lid].y;
      game.motion.animate(lid, Channel::Y, {{0, Even, y}, {0.4, SpeedUp, y + 200}}, [this, plate, &thing, shoe] {
        game.hiddenObjects->UnmarkTask(rows.name, lock(plate));
        taken(thing, shoe);
      });
    });
  }

  // It rattles as long as nothing has been put on it.
  void touchDoor() {
    const bool bare = !isDone("item_1") && !isDone("item_2") && !isDone("item_3") && !isDone("item_4");
    if (!bare) return game.captions->ShowBbt("barnhoext_maintask");
    const double x = game.stage[kDoor].x;
    game.motion.animate(kDoor, Channel::X, {{0, Even, x}, {0.1, Both, x + 4}, {0.3, Both, x - 4}, {0.4, Both, x}});
    game.anim->Need(kDoor, "idle_door1", "barnhoext_maintask", "aud_touch_small_wood");
  }
};

}  // namespace

std::unique_ptr<Module> ho_barnhoext(Game& game) { return std::make_unique<Barn>(game); }

}  // namespace game
