// Draws the stage: pictures where there are files, sketches where there are none (see looks.h).
//
// It draws into a picture of its own, which the window then shows and a script saves. So a game without
// a display looks exactly like one with it, and a subtree can fade as one picture.
//
// A text stands centred on its position, like every picture; with a width of its own it is aligned
// within that. A particle system sends out dots while it is visible and active, over its own size or
// that of its mask.
#pragma once

#include <filesystem>
#include <functional>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/engine.h"
#include "window/letters.h"
#include "window/looks.h"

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
  // From now on texts take the room that they are drawn with.
  Painter(SDL_Renderer* renderer, engine::Engine& engine);
  ~Painter();
  Painter(const Painter&) = delete;

  SDL_Texture* draw(int width, int height);
  bool save(const std::filesystem::path& png);  // what was drawn last

  double time = 0;  // whoever shows moving pictures lets it pass

 private:
  // An object's space as seen from the picture: x and y are what a step to the right and one down come to.
  struct Space {
    Point x{1, 0}, y{0, 1}, origin;
    Point operator()(Point p) const { return {origin.x + x.x * p.x + y.x * p.y, origin.y + x.y * p.x + y.y * p.y}; }
    Space of(const engine::Object& object) const;
  };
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
  };

  void draw(const engine::Object& object, Brush brush);
  void drawSelf(const engine::Object& object, const Brush& brush);
  void drawText(const std::string& text, const TextStyle& style, const Rect& area, const Brush& brush);
  void drawSketch(const engine::Object& object, const Brush& brush);
  void drawLabel(const std::string& text, const Look& look, Point size, const Brush& brush);
  void drawGrid(const engine::Object& object, const Kept& picture, const Brush& brush);
  void drawParticles(const engine::Object& object, const Brush& brush);
  void quad(SDL_Texture* texture, const Rect& to, const Brush& brush, Colour colour = {},
            const Rect& from = {0, 0, 1, 1});
  void slanted(SDL_Texture* texture, const Rect& to, const Space& space, SDL_Color paint, const Rect& from);

  Space spaceOf(const engine::Object& object) const;
  void clip(Brush& brush, const Rect& area, const Space& space) const;
  double detail(const Space& space) const;
  const Kept& keep(const std::string& key, const std::function<Surface()>& make);
  const Kept& picture(const std::string& path);
  const Kept& drawing(const std::string& label);
  Texture target() const;

  SDL_Renderer* const renderer_;
  engine::Engine& engine_;
  Letters letters_;
  const std::function<Point(const engine::Object&)> measuredBefore_;
  std::unordered_map<std::string, Kept> kept_;
  Texture frame_;
  int width_ = 0, height_ = 0;
  Space field_;
  double scale_ = 1;
  std::vector<Texture> behind_;  // what lay behind the subtrees that fade as one, from the outermost
  std::size_t fading_ = 0;
  unsigned long frames_ = 0;
};

}  // namespace window
