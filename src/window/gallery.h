// The cache of pictures that the painter shows: drawings, sketches and texts, each made once, as large as it is seen.
//
// Where there is a studio nobody waits for them: what is missing is painted beside the game, and hung up with one of
// the next frames. What nobody has looked at for a while goes.
#pragma once

#include <filesystem>
#include <functional>
#include <future>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/pictures.h"
#include "window/letters.h"
#include "window/pace.h"
#include "window/sdl.h"
#include "window/stroke.h"
#include "window/studio.h"

namespace window {

class Gallery {
 public:
  struct Picture {
    Texture texture;  // none, if there is nothing to see
    Point size;       // in dots
    bool ready = false;
    bool opaque = false;       // all over
    double zoom = 1;           // of a text: dots for each step on the field
    unsigned long number = 0;  // of all that were ever hung up
    unsigned long used = 0;
    mutable const std::filesystem::path* file = nullptr;  // that it shows as a whole
    mutable Pace::Sight sight = {};
  };

  Gallery(SDL_Renderer* renderer, const std::filesystem::path& assets, std::unique_ptr<Studio> studio);

  void beginFrame();
  void endFrame();
  void resized() { resized_ = frames_; }  // what was painted for another size may go soon
  bool hasStudio() const { return studio_ != nullptr; }

  // Who asks for a picture says under which key it is known, and how it is made.
  const Picture& get(const std::string& key, Studio::Paint paint, const std::filesystem::path& drawing = {});
  // Until it is done, the thing is shown as it was seen last: in another size, say.
  const Picture& latest(const std::string& thing, const std::string& how, Studio::Paint paint,
                        const std::filesystem::path& drawing = {});
  const Picture& text(const std::string& words, double zoom, const std::function<Surface()>& write);

  // Of a file below the assets, without its ending. What is drawn in lines is made as large as wanted, what is made of
  // dots keeps its own size.
  const Picture& file(const std::string& name, int width = 0, int height = 0);
  const Picture& piece(const std::string& name, const Rect& whole, const std::vector<Point>& outline);
  // The same drawing, so large in its own space, and leaning or mirrored as that is.
  const Picture& standing(const Picture& upright, Point size, const Space& space);

  const engine::Pictures files;
  bool urgent = false;    // what is asked for now can be clicked
  bool ahead = false;     // nobody sees it yet
  bool complete = false;  // all that was to be seen in this frame

 private:
  void hangUp(Picture& picture, SDL_Surface* painted);
  void forget(unsigned long frame);
  const Picture& orLately(const std::string& thing, const std::string& key, const Picture& wanted);

  SDL_Renderer* const renderer_;
  std::unordered_map<std::string, Picture> pictures_;
  std::unordered_map<std::string, std::string> lately_;  // the key under which each thing was last seen
  std::filesystem::path cutUp_;                          // the picture whose pieces were seen last
  std::shared_future<Studio::Picture> uncut_;
  const std::unique_ptr<Studio> studio_;
  std::vector<Studio::Order> wanted_;
  std::ptrdiff_t urgentOnes_ = 0;  // the first of them
  unsigned long frames_ = 0, resized_ = 0, hungUp_ = 0;
  double busy_ = 0;  // seconds of this frame that went into what only this thread can do
};

}  // namespace window
