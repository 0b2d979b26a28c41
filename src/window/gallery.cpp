#include "window/gallery.h"

#include <algorithm>
#include <array>
#include <chrono>
#include <string_view>

#include "window/drawing.h"
#include "window/large_pages.h"
#include "window/scissors.h"

namespace window {

namespace fs = std::filesystem;

namespace {

constexpr unsigned long kForget = 900;  // frames after which an unused picture goes
constexpr unsigned long kResized = 20;  // and after which those of another size do
constexpr double kMostBusy = 0.004;     // seconds of a frame that new pictures and texts may take

// Adds the seconds that it lives.
class Watch {
 public:
  explicit Watch(double& sum) : sum_(sum) {}
  ~Watch() { sum_ += std::chrono::duration<double>(Clock::now() - begun_).count(); }

 private:
  using Clock = std::chrono::steady_clock;
  double& sum_;
  const Clock::time_point begun_ = Clock::now();
};

bool isOpaque(const SDL_Surface& picture) {
  for (int y = 0; y < picture.h; ++y) {
    const auto* const row =
        reinterpret_cast<const Uint32*>(static_cast<const Uint8*>(picture.pixels) + y * picture.pitch);
    if (!std::all_of(row, row + picture.w, [](Uint32 point) { return point >= 0xFF000000; })) return false;
  }
  return true;
}

}  // namespace

Gallery::Gallery(SDL_Renderer* renderer, const fs::path& assets, std::unique_ptr<Studio> studio)
    : files(assets), renderer_(renderer), studio_(std::move(studio)) {}

void Gallery::beginFrame() {
  complete = true;
  busy_ = 0;
  // A few pictures in each frame, since a card takes its time as well.
  while (studio_ && busy_ < kMostBusy) {
    const auto painted = studio_->collect();
    if (!painted) return;
    hangUp(pictures_[painted->first], painted->second.get());
  }
}

void Gallery::endFrame() {
  if (!wanted_.empty()) studio_->order(std::exchange(wanted_, {}));
  urgentOnes_ = 0;
  ++frames_;
  if (resized_ > 0 && frames_ == resized_ + kResized) {
    forget(resized_);
    giveBack();
  } else if (frames_ % kResized == 0 && frames_ > kForget) {
    forget(frames_ - kForget);
  }
}

// What nobody has looked at since that frame.
void Gallery::forget(unsigned long frame) {
  std::erase_if(pictures_, [&](const auto& known) { return known.second.used < frame; });
  std::erase_if(lately_, [&](const auto& thing) { return !pictures_.contains(thing.second); });
}

const Gallery::Picture& Gallery::get(const std::string& key, Studio::Paint paint, const fs::path& drawing) {
  Picture& picture = pictures_[key];
  picture.used = frames_;
  if (picture.ready) return picture;
  if (!studio_) {
    hangUp(picture, paint().get());
  } else {
    // What can be clicked comes first.
    const bool first = urgent && !ahead;
    wanted_.insert(first ? wanted_.begin() + urgentOnes_++ : wanted_.end(), {key, std::move(paint), drawing});
    complete = complete && ahead;
  }
  return picture;
}

const Gallery::Picture& Gallery::latest(const std::string& thing, const std::string& how, Studio::Paint paint,
                                        const fs::path& drawing) {
  const std::string key = thing + '\n' + how;
  return orLately(thing, key, get(key, std::move(paint), drawing));
}

const Gallery::Picture& Gallery::orLately(const std::string& thing, const std::string& key, const Picture& wanted) {
  std::string& before = lately_[thing];
  if (wanted.ready) {
    before = key;
    return wanted;
  }
  const auto known = pictures_.find(before);
  if (known == pictures_.end()) return wanted;
  known->second.used = frames_;
  return known->second;
}

// Fonts can't be shared, so nobody else writes; a place with many words gets them over a few frames.
const Gallery::Picture& Gallery::text(const std::string& words, double zoom, const std::function<Surface()>& write) {
  const std::string key = words + '\n' + std::to_string(zoom);
  Picture& picture = pictures_[key];
  picture.used = frames_;
  picture.zoom = zoom;
  if (!picture.ready && studio_ && busy_ > kMostBusy) {
    complete = complete && ahead;
  } else if (!picture.ready) {
    Surface written;
    {
      const Watch watch(busy_);
      written = write();
    }
    hangUp(picture, written.get());
  }
  return orLately(words, key, picture);
}

void Gallery::hangUp(Picture& picture, SDL_Surface* painted) {
  const Watch watch(busy_);
  picture.ready = true;
  if (!painted) return;
  picture.number = ++hungUp_;
  picture.opaque = isOpaque(*painted);
  const SDL_PixelFormatEnum format = picture.opaque ? opaqueFormat(renderer_) : SDL_PIXELFORMAT_ARGB8888;
  picture.texture.reset(SDL_CreateTexture(renderer_, format, SDL_TEXTUREACCESS_STATIC, painted->w, painted->h));
  SDL_UpdateTexture(picture.texture.get(), nullptr, painted->pixels, painted->pitch);
  SDL_SetTextureScaleMode(picture.texture.get(), SDL_ScaleModeLinear);
  picture.size = {static_cast<double>(painted->w), static_cast<double>(painted->h)};
}

const Gallery::Picture& Gallery::file(const std::string& name, int width, int height) {
  static const Picture kNone{.ready = true};
  const fs::path& file = files.fileOf(name);
  if (file.empty()) return kNone;
  const Picture& picture = latest(
      "picture\n" + name, std::to_string(width) + '\n' + std::to_string(height),
      [=] { return open(file, width, height); }, file);
  picture.file = &file;
  return picture;
}

const Gallery::Picture& Gallery::standing(const Picture& upright, Point size, const Space& space) {
  const fs::path& drawing = *upright.file;
  const std::array<double, 6> how{size.x, size.y, space.x.x, space.x.y, space.y.x, space.y.y};
  std::string key = "standing\n" + drawing.string() + '\n';
  key.append(reinterpret_cast<const char*>(how.data()), sizeof how);
  return get(
      key, [=] { return openStanding(drawing, size, space); }, drawing);
}

// All pieces are cut from one picture, which is opened by the first who needs it.
const Gallery::Picture& Gallery::piece(const std::string& name, const Rect& whole, const std::vector<Point>& outline) {
  std::string key = "cut\n" + name;
  key.append(reinterpret_cast<const char*>(&whole), sizeof whole);
  key.append(reinterpret_cast<const char*>(outline.data()), outline.size() * sizeof(Point));
  const fs::path& drawing = files.fileOf(name);
  if (std::exchange(cutUp_, drawing) != drawing)
    uncut_ = std::async(std::launch::deferred, [drawing] { return Studio::Picture(open(drawing, 0, 0)); });
  const auto cut = [=, picture = uncut_] { return picture.get() ? cutOut(*picture.get(), whole, outline) : nullptr; };
  return get(key, cut, drawing);
}

}  // namespace window
