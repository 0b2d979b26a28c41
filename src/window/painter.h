// Draws the stage: pictures where there are files, sketches where there are none (see looks.h).
//
// It draws into a picture of its own, which the window then shows and a script saves. So a game without
// a display looks exactly like one with it, and a subtree can fade as one picture.
//
// A text stands centred on its position, like every picture; with a width of its own it is aligned
// within that. A particle system sends out dots while it is visible and active, over its own size or
// that of its mask.
#pragma once

#include <array>
#include <filesystem>
#include <functional>
#include <future>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/engine.h"
#include "window/letters.h"
#include "window/looks.h"
#include "window/sheet.h"
#include "window/studio.h"

namespace window {

// Where the field lies in a picture of this size: as large as it can be, with bars where it ends.
struct Fit {
  Fit(const engine::Display& display, int width, int height);
  Point toField(double x, double y) const;

  double scale, fieldLeft;
  SDL_Rect area;
};

class Painter {
 public:
  // From now on texts take the room that they are drawn with. Who has a studio never holds up the game, but what is
  // seen for the first time may come a moment later.
  Painter(SDL_Renderer* renderer, engine::Engine& engine, std::unique_ptr<Studio> studio = nullptr);
  ~Painter();
  Painter(const Painter&) = delete;

  SDL_Texture* draw(int width, int height);
  void startOver();  // a card may lose what was painted on it
  bool save(const std::filesystem::path& png) const { return sheet_.save(png); }
  bool isComplete() const { return !missing_ && !held_; }                 // all that could be seen now has been drawn
  const std::filesystem::path& fileOf(const std::string& picture) const;  // empty where there is none

  double time = 0;  // whoever shows moving pictures lets it pass

 private:
  struct Brush {
    Space space;
    Colour tint;
    double opacity = 1;
    SDL_Rect clip;
    bool glow = false;
  };
  struct Kept {
    Texture texture;
    Point size;
    unsigned long used = 0;
    bool ready = false;
    bool opaque = false;                        // all over
    mutable unsigned long came = 0, shown = 0;  // the frames in which it came into view, and was last seen
  };

  void draw(const engine::Object& object, Brush brush);
  void drawPlace(const engine::Object& place, const Brush& brush);
  void drawAll(const engine::Object& object, const Brush& brush);
  void drawSelf(const engine::Object& object, const Brush& brush);
  void drawCaret(const engine::Object& field, Point size, const Brush& brush);
  void drawText(const std::string& words, const TextStyle& style, const Rect& area, const Brush& brush);
  void write(const std::string& text, const TextStyle& style, const Rect& area, const Brush& brush);
  void drawSketch(const engine::Object& object, const Brush& brush);
  void drawLabel(const std::string& text, const Look& look, Point size, const Brush& brush);
  void writeLabel(const std::string& text, const Look& look, Point size, const Brush& brush);
  void drawGrid(const engine::Object& object, const Kept& picture, const Brush& brush);
  void drawParticles(const engine::Object& object, const Brush& brush);
  void show(const Kept& kept, const Rect& to, const Brush& brush, Colour colour = {});
  void quad(SDL_Texture* texture, const Rect& to, const Brush& brush, Colour colour = {},
            const Rect& from = {0, 0, 1, 1}, bool opaque = false);

  Space spaceOf(const engine::Object& object) const;
  void clip(Brush& brush, const Rect& area, const Space& space) const;
  double detail(const Space& space, Point size = {}) const;
  const Kept& keep(const std::string& key, Studio::Paint paint, const std::filesystem::path& drawing = {});
  const Kept& keepLatest(const std::string& thing, const std::string& key, Studio::Paint paint,
                         const std::filesystem::path& drawing = {});
  const Kept& letters(const std::string& key, const std::function<Surface()>& write);
  void hangUp(Kept& kept, SDL_Surface* surface);
  const Kept& picture(const std::string& path, Point size = {}, const Space& space = {});
  const Kept& cutOut(const engine::Object& object, const Rect& whole);
  std::string drawingOf(const std::string& thing);
  void collect();
  void rehearse(const std::string& place);

  SDL_Renderer* const renderer_;
  Prints prints_;
  Sheet sheet_;
  engine::Engine& engine_;
  Letters letters_;
  const std::function<Point(const engine::Object&)> measuredBefore_;
  const engine::Subscription pictures_, asked_;
  std::unordered_map<std::string, Kept> kept_;
  Space field_;
  SDL_Rect seen_{};                           // the part of the picture that the field takes
  std::vector<std::function<void()>> names_;  // of places, to be written over all that stands there
  int fading_ = 0;                            // subtrees that fade as one, around what is being drawn
  std::array<Sheet, 2> places_;               // that fade or move: one comes while the other goes
  std::size_t moving_ = 0;                    // how many they are in this frame
  const engine::Object* apart_ = nullptr;     // the one that is being drawn
  std::size_t strokes_ = 0;
  std::ptrdiff_t covered_ = 0;     // strokes of this frame that nobody sees: a film lies over them
  std::size_t strokesBefore_ = 0;  // in the frame before
  double scale_ = 1;
  unsigned long frames_ = 0;
  bool tellsFonts_ = false;        // and not what is written
  double rate_ = 0, counted_ = 0;  // frames a second, as counted until that moment
  unsigned long countedTo_ = 0;
  std::unordered_map<std::string, std::filesystem::path> files_;  // of all pictures
  std::filesystem::path cutUp_;                                   // the picture whose pieces were seen last
  std::shared_future<Studio::Picture> uncut_;
  std::unordered_map<std::string, std::string> lately_;  // the key under which each picture was last seen

  std::unique_ptr<Studio> studio_;
  std::vector<Studio::Order> wanted_;
  std::ptrdiff_t urgent_ = 0;  // how many of them are of things that can be clicked
  bool answers_ = false;       // what is being drawn can be
  bool rehearsing_ = false;    // nothing is drawn, but all that it takes is made ready
  double fresh_ = 0;           // how much is drawn that the frame before didn't show, in points
  bool missing_ = false;       // something of this frame is still being painted
  bool held_ = false;          // or comes with one of the next frames
  double busy_ = 0;            // seconds of this frame that went into what only this thread can do
};

}  // namespace window
