// Hidden-object scenes whose list is a row of plates. Each plate shows its things as shadows. Once all of them are
// found it drops away, and the piece that lay below it is free. In the middle of the scene stands something that
// is closed: it has a hollow for each piece, with its outline, and when all are in, it opens and gives the last thing.
//
// A scene says how its pieces get there: the player carries them, or they fly by themselves.
#pragma once

#include "game/steps/hidden_object_scene.h"

namespace game {

struct PlateRows {
  struct Plate {
    Names things;
    std::string piece;        // drawing of what lies below
    std::string insert = "";  // its sound, where it has one of its own
  };
  std::vector<Plate> plates;
  std::string closed, opened;      // drawings of what stands in the middle
  std::string last = "mmm";        // the thing in it
  std::string drop, insert, open;  // sounds: of a plate, a piece and what opens
  std::string missed = "";         // the sound of a piece put down elsewhere, where it has one of its own
  std::string asks = "";           // caption for who touches the place of a piece that is not there yet
  bool words = false;              // the plates name their things
  bool collects = false;           // a found thing flies to its shadow
  bool fly = false;                // the pieces do, one after the other, once all plates are gone
  bool anywhere = false;           // a piece finds its place by itself once it is dropped on what stands there
  std::string piece = "spr_%_taskpanel_item_", place = "gfx_%_use_item_";  // before the number; % is the scene
};

class PlateScene : public HiddenObjectScene {
 public:
  PlateScene(Game& game, HiddenObjectRows rows, PlateRows plates);

  void MakeObjects() override;

 protected:
  void refresh() override;
  void find(const HiddenThing& thing, const std::string& object) override;
  void settleContour(const std::string& thing) override;

  std::string plateOf(std::size_t number) const { return area() + "_part_" + std::to_string(number + 1); }
  std::string area() const { return "spr_" + rows.name + "_taskpanel"; }

  const PlateRows plates;

 private:
  static HiddenObjectRows with(PlateScene& scene, HiddenObjectRows rows, const PlateRows& plates);

  void sketchMiddle();
  void sketchWords(std::size_t plate);
  void sketchContours(std::size_t plate);
  void put(const std::string& object, Point at, double size);
  void drop(std::size_t plate, Action end);
  void open(Action end);
  void takePieces();
  void fly(const std::string& piece, const std::string& place, Action end);
};

}  // namespace game
