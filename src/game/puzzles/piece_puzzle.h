// What the kinds of puzzles have in common whose pieces stand for a list of whole numbers.
//
// Whatever happens on the board changes that list, and the pieces follow it. So a kind says only which lists there
// can be, which of them is the solution, and where the pieces are then; saving, coming back, putting back, skipping
// and winning follow. Each is told by rows:
//
//   SwapPuzzle      two pieces change places                        a torn letter, labels on a shelf
//   SlidePuzzle     a piece moves along a way to a free place       figures on a star, tiles with a gap
//   TurnPuzzle      a click turns pieces, and others with them      rings of a lock, cylinders, paws that flip
//   FitPuzzle       pieces are dragged to where they fit            shards, boards over a gap; GearPuzzle: wheels
//   TracePuzzle     a way that comes through every place once       a prison at night, points joined by tracks
//   FlowPuzzle      turned tiles lead something to its goals        water in channels, light between mirrors
//   GlidePuzzle     what has been pushed goes on until it is stopped  a boat in the current
//   UntanglePuzzle  pins are dragged until no two threads cross     a knotted spell
//   BoltPuzzle      bolts that pass once all bars are in line   the lock of a lighthouse
//   PourPuzzle      layers are poured until each flask holds one    waters that have mixed
//   MemoryPuzzle    signs are shown, and pressed in the same order  cubes that turn over
//   ChainPuzzle     chains are pulled through corridors by an end   a shoe rack full of them
#pragma once

#include "game/steps/puzzle.h"

namespace game {

// How a piece has come out of a larger drawing.
enum class Cut { Tile, Torn, Diamond };

class PiecePuzzle : public Puzzle {
 public:
  using State = std::vector<int>;

 protected:
  // All rows begin with the name, the board and what the names of the pieces begin with.
  template <class Rows>
  PiecePuzzle(Game& game, const Rows& rows, const State& start, const State& solution)
      : Puzzle(game, rows.name, rows.board), prefix(rows.piece), start(start), solution(solution), now(start) {
    if constexpr (requires { rows.hinted; }) hinted_ = rows.hinted;
  }

  // What a kind is.
  virtual bool possible(const State& state) const = 0;  // it may come from a damaged file
  virtual double lasts() const { return 0; }            // until one sees that it is solved, once all pieces lie there
  virtual bool solved() const { return now == solution; }
  virtual void arrange(double seconds) = 0;   // the pieces go to where `now` has them, at once when there is no time
  virtual void bind() = 0;                    // what happens when they are clicked or dragged
  virtual void letGo() {}                     // of what has been picked up, since something else happens
  virtual Names shining() const = 0;          // what lights up, one after the other, when it is won
  virtual Names loose() const { return {}; }  // what drops off the board when all of it is laid anew
  virtual Names next() const { return {}; }   // what a hint shows; see complete()

  // To the target, with the input locked; `then` comes when all have arrived.
  void go(const State& target, double seconds, Action then);

  // What a kind does.
  void move(const State& next, double seconds = 0.3);  // the player's
  void moved();                                        // once it is over: won, or saved
  void refuse() const;                                 // that can't be done
  void refuse(const std::string& object) const;        // and what was tried shakes its head
  void sound(const std::string& what) const;

  std::string piece(int number) const { return prefix + std::to_string(number); }  // from 1
  Names pieces(std::size_t count) const;
  // It can be clicked, and lights up under the pointer.
  void press(const std::string& object, Action action) const;
  // The same for a piece that can't always move: it stays dark then, and shakes its head.
  void press(const std::string& object, Action action, std::function<bool()> free);
  // The same for what only sets others in motion: a lever tips, an arrow dips.
  void pressButton(const std::string& object, Action action, bool tips = false) const;
  void drag(const std::string& object, Action dropped, Action moved = {});
  void fly(const std::string& object, Point to, double seconds) const;
  void turn(const std::string& object, double angle, double seconds) const;
  void shine(const std::string& object, double most, double seconds) const;
  void glow(const std::string& object, double light, double seconds);  // shines like that without the pointer

  // What a kind is drawn with. A drawing is one of assets/things; all lies on the board, which is as large as this.
  void sketchGround(const std::string& place, Point at, const std::vector<Rect>& areas,
                    const std::string& look = "panel") const;
  static Point onMap(const Names& map, double cell, int column, int row);  // the middle of that cell
  static std::vector<Rect> aroundAll(const std::vector<Point>& middles, Point size);
  Object& sketchPiece(const std::string& object, const std::string& drawing, Point at, Point size) const;
  void write(const Object& piece, const std::string& text) const;
  // The piece becomes its part of a larger drawing, which lies around the middle of the board.
  void cut(Object& piece, const std::string& drawing, Point whole, Point home, Cut how = Cut::Tile) const;
  Object& sketchFlat(const std::string& object, engine::Colour colour, Point at, Point size) const;
  void span(Object& line, Point from, Point to) const;

  const std::string prefix;
  const State start, solution;
  State now;

  // A small puzzle has no buttons of its own: the hint stays, and shows what to click next.
  void complete(Step& win) override;

 private:
  void enter() override;
  bool restore(const Value& state) override;
  Value state() const override { return now; }
  void show() override;
  void rest() override;
  void reset() override;
  void skip() override;
  void layAnew(const State& target, double seconds, Action then);  // as go(), but loose pieces fall into their places
  void celebrate();
  void cheer();
  void letRest() const;  // nothing can be clicked any more
  double ownLight(const std::string& object) const;

  bool hinted_ = false;
  std::map<std::string, double> lights_;  // of what shines without the pointer
};

}  // namespace game
