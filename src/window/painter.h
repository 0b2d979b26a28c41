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
#include <memory>
#include <string>
#include <vector>

#include "engine/engine.h"
#include "window/gallery.h"
#include "window/letters.h"
#include "window/looks.h"
#include "window/pace.h"
#include "window/sheet.h"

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
  void startOver();                                           // a card may lose what was painted on it
  unsigned long changes() const { return sheet_.changes(); }  // how often draw() gave another picture than before
  bool save(const std::filesystem::path& png) const { return sheet_.save(png); }
  bool isComplete() const { return gallery_.complete; }  // all that could be seen now has been drawn
  bool canWrite() { return letters_.haveFont(); }
  const std::filesystem::path& fileOf(const std::string& picture) const { return gallery_.files.fileOf(picture); }

  double time = 0;  // whoever shows moving pictures lets it pass

 private:
  struct Brush {
    const engine::Object* object = nullptr;  // that is being drawn
    Space space;
    Colour tint;
    double opacity = 1;
    SDL_Rect clip;
    struct Frame {
      Space space;
      Rect area;
    };
    std::optional<Frame> frame = {};  // a clip that is askew; the other one is the upright box around it
    bool glow = false;

    std::optional<Rect> frameIn(const Space& other) const {
      return frame ? other.from(frame->space, frame->area) : std::nullopt;
    }
  };

  void draw(const engine::Object& object, Brush brush);
  void drawPlace(const engine::Object& place, const Brush& brush);
  void drawAll(const engine::Object& object, const Brush& brush);
  void drawSelf(const engine::Object& object, const Brush& brush);
  void drawCaret(const engine::Object& field, Point size, const Brush& brush);
  void drawText(const std::string& words, const TextStyle& style, const Rect& area, const Brush& brush);
  void write(const std::string& text, const TextStyle& style, const Rect& area, const Brush& brush);
  void drawSketch(const engine::Object& object, const Brush& brush);
  struct Sketch {
    const engine::Object& object;
    const Look& look;
    std::string subject, drawing;  // of a thing below the assets, if there is one
    Point size;
  };
  void drawGround(const Sketch& sketch, const Brush& brush);
  void drawThing(const Sketch& sketch, const Brush& brush);
  void drawProgress(const Sketch& sketch, const Brush& brush);
  void drawLabel(const engine::Object& object, const std::string& text, const Look& look, Point size,
                 const Brush& brush);
  void writeLabel(const std::string& text, const Look& look, Point size, const Brush& brush);
  void drawGrid(const engine::Object& object, const Gallery::Picture& picture, const Brush& brush);
  void drawParticles(const engine::Object& object, const Brush& brush);
  void show(const Gallery::Picture& picture, const Rect& to, const Brush& brush, Colour colour = {});
  void quad(SDL_Texture* texture, const Rect& to, const Brush& brush, Colour colour = {},
            const Rect& from = {0, 0, 1, 1}, bool opaque = false, unsigned long content = 0);

  Space spaceOf(const engine::Object& object) const;
  void clip(Brush& brush, const Rect& area, const Space& space) const;
  double detail(const Space& space, Point size = {}) const;
  const Gallery::Picture& picture(const std::string& name, Point size = {}, const Space& space = {});
  void rehearse(const std::string& place);

  Prints prints_;
  Sheet sheet_;
  engine::Engine& engine_;
  Letters letters_;
  const std::function<Point(const engine::Object&)> measuredBefore_;
  const engine::Subscription pictures_, asked_;
  Gallery gallery_;
  Space field_;
  SDL_Rect seen_{};                           // the part of the picture that the field takes
  std::vector<std::function<void()>> names_;  // of places, to be written over all that stands there
  int fading_ = 0;                            // subtrees that fade as one, around what is being drawn
  std::array<Sheet, 2> places_;               // that fade or move: one comes while the other goes
  std::size_t moving_ = 0;                    // how many they are in this frame
  const engine::Object* apart_ = nullptr;     // the one that is being drawn
  std::ptrdiff_t covered_ = 0;                // strokes of this frame that nobody sees: a film lies over them
  double scale_ = 1;
  bool tellsFonts_ = false;   // and not what is written,
  engine::Value tellsWords_;  // except by these objects
  Pace pace_;
};

}  // namespace window
