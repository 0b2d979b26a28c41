#include "window/window.h"

#include <SDL_opengl.h>
#include <sys/utsname.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <cstring>
#include <thread>

#include "engine/developer.h"
#include "engine/keys.h"

namespace window {

namespace {

// After a stall the game goes on where it was, instead of jumping.
constexpr double kLongestStep = 0.1;
constexpr std::chrono::duration<double> kStands{0.25};  // so long the window keeps its size, once it has been resized
constexpr std::chrono::duration<double> kAtRest{1 / 30.0};  // between two frames, when only the scenery moves

constexpr std::chrono::duration<double> kObeys{1};      // the system may take so long to make it fill the screen
constexpr std::chrono::duration<double> kComesBack{2};  // a sound server that has gone
constexpr SDL_Point kUsual{1366, 768};                  // a wide field, dot by dot

using Clock = std::chrono::steady_clock;

int codeOf(SDL_Keycode key) {
  namespace keys = engine::keys;
  if (key >= SDLK_a && key <= SDLK_z) return key - SDLK_a + 'A';
  if (key >= SDLK_F1 && key <= SDLK_F12) return key - SDLK_F1 + keys::kF1;
  if (key >= SDLK_KP_1 && key <= SDLK_KP_9) return key - SDLK_KP_1 + keys::kPad + 1;
  switch (key) {
    case SDLK_KP_ENTER: return keys::kEnter;
    case SDLK_KP_PLUS: return keys::kPlus;
    case SDLK_KP_MINUS: return keys::kMinus;
    case SDLK_PAUSE: return keys::kPause;
    case SDLK_END: return keys::kEnd;
    case SDLK_HOME: return keys::kHome;
    case SDLK_LEFT: return keys::kLeft;
    case SDLK_UP: return keys::kUp;
    case SDLK_RIGHT: return keys::kRight;
    case SDLK_DOWN: return keys::kDown;
    case SDLK_PAGEUP: return keys::kPageUp;
    case SDLK_PAGEDOWN: return keys::kPageDown;
    case SDLK_DELETE: return keys::kDelete;
    case SDLK_BACKQUOTE: return keys::kBackquote;
    default: return key < 128 ? key : 0;  // Enter, Escape, Backspace, Tab, Space and digits are their ASCII
  }
}

SDL_SystemCursor systemShape(int number) {
  // Busy arrow, arrow, cross, hand, help, text, icon, no, size, four ways, slope, up and down, sideways, up, wait.
  constexpr std::array kShapes{
      SDL_SYSTEM_CURSOR_ARROW,  SDL_SYSTEM_CURSOR_WAITARROW, SDL_SYSTEM_CURSOR_ARROW,   SDL_SYSTEM_CURSOR_CROSSHAIR,
      SDL_SYSTEM_CURSOR_HAND,   SDL_SYSTEM_CURSOR_ARROW,     SDL_SYSTEM_CURSOR_IBEAM,   SDL_SYSTEM_CURSOR_ARROW,
      SDL_SYSTEM_CURSOR_NO,     SDL_SYSTEM_CURSOR_SIZEALL,   SDL_SYSTEM_CURSOR_SIZEALL, SDL_SYSTEM_CURSOR_SIZENESW,
      SDL_SYSTEM_CURSOR_SIZENS, SDL_SYSTEM_CURSOR_SIZEWE,    SDL_SYSTEM_CURSOR_ARROW,   SDL_SYSTEM_CURSOR_WAIT,
  };
  return kShapes[static_cast<std::size_t>(std::clamp(number, 0, static_cast<int>(kShapes.size()) - 1))];
}

// Without a screen SDL would draw for nobody, and for ever, unless it was told to.
bool hasScreen() {
  if (SDL_Init(SDL_INIT_VIDEO) != 0) return false;
  const bool unseen = !SDL_GetHint(SDL_HINT_VIDEODRIVER) && SDL_GetCurrentVideoDriver() == std::string("offscreen");
  if (unseen) SDL_SetError("there is no screen");
  return !unseen;
}

// Where there is no graphics card, the system may let the processor play one, with all its cores. This takes several
// times as long as to draw without.
bool cardIsPlayed() {
  using Ask = const char* (*)(unsigned);
  const auto ask = SDL_GL_GetCurrentContext() ? reinterpret_cast<Ask>(SDL_GL_GetProcAddress("glGetString")) : nullptr;
  const char* const card = ask ? ask(GL_RENDERER) : nullptr;
  return card && (std::strstr(card, "llvmpipe") || std::strstr(card, "softpipe") || std::strstr(card, "SWR"));
}

}  // namespace

Window::Window(engine::Engine& engine, int width, int height, const std::filesystem::path& portfolio)
    : engine_(engine), fingers_(engine) {
  SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
  SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");  // who draws without a card shows it without one
  SDL_SetHint(SDL_HINT_ORIENTATIONS, "LandscapeLeft LandscapeRight");
  if (hasScreen())
    window_.reset(SDL_CreateWindow(engine.texts.text("window_title").c_str(), SDL_WINDOWPOS_CENTERED,
                                   SDL_WINDOWPOS_CENTERED, width > 0 ? width : kUsual.x, height > 0 ? height : kUsual.y,
                                   SDL_WINDOW_HIDDEN | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI));
  if (window_) openRenderer();
  if (!renderer_) {
    problem_ = SDL_GetError();
    return;
  }
  SDL_SetWindowMinimumSize(window_.get(), 320, 240);  // some systems would fill the screen if it came later
  SDL_ShowWindow(window_.get());
  if (engine.config.onDevice()) {  // the screen is as it is
    int across = 1, down = 1;
    SDL_GetRendererOutputSize(renderer_.get(), &across, &down);
    engine.display.wideScreen = across > 1.5 * down;
    engine.display.fullScreen = true;
  } else if (width <= 0 || height <= 0) {
    fitScreen();
  }
  filled_ = fillsScreen();
  painter_.emplace(renderer_.get(), engine, std::make_unique<Studio>(portfolio));
  speaker_.emplace(engine).open();
  if (painter_->canWrite()) return;
  problem_ = engine.texts.text("str_no_font");
  tell(engine.texts.text("window_title"), problem_);
}

// The screen's bars and the window's own edges leave less than the whole.
void Window::fitScreen() {
  SDL_Rect free{};
  if (SDL_GetDisplayUsableBounds(std::max(SDL_GetWindowDisplayIndex(window_.get()), 0), &free) != 0) return;
  int top = 0, left = 0, bottom = 0, right = 0;
  // It gets its edges a moment after it was opened, if at all.
  for (int tries = 0; tries < 10 && top == 0; ++tries) {
    SDL_Delay(20);
    SDL_PumpEvents();
    if (SDL_GetWindowBordersSize(window_.get(), &top, &left, &bottom, &right) != 0) break;
  }
  SDL_Point size{};
  SDL_GetWindowSize(window_.get(), &size.x, &size.y);
  if (size.x != kUsual.x || size.y != kUsual.y) return;  // the system has maximised or tiled it
  free = {free.x + left, free.y + top, free.w - left - right, free.h - top - bottom};
  const double share = std::min({1.0, static_cast<double>(free.w) / kUsual.x, static_cast<double>(free.h) / kUsual.y});
  const int width = static_cast<int>(kUsual.x * share), height = static_cast<int>(kUsual.y * share);
  SDL_SetWindowSize(window_.get(), width, height);
  SDL_SetWindowPosition(window_.get(), free.x + (free.w - width) / 2, free.y + (free.h - height) / 2);
}

void Window::openRenderer() {
  constexpr Uint32 kFlags = SDL_RENDERER_PRESENTVSYNC | SDL_RENDERER_TARGETTEXTURE;
  renderer_.reset(SDL_CreateRenderer(window_.get(), -1, kFlags));
  if (!renderer_ || !cardIsPlayed()) return;
  renderer_.reset();
  renderer_.reset(SDL_CreateRenderer(window_.get(), -1, kFlags | SDL_RENDERER_SOFTWARE));
  if (!renderer_) renderer_.reset(SDL_CreateRenderer(window_.get(), -1, kFlags));  // some systems show nothing else
}

Window::~Window() {
  speaker_.reset();
  painter_.reset();
  shape_.reset();
  renderer_.reset();
  window_.reset();
  SDL_Quit();
}

void Window::run() {
  Clock::time_point before = Clock::now();
  while (!closed_ && !engine_.quitting()) {
    for (SDL_Event event; SDL_PollEvent(&event);) handle(event);
    const Clock::time_point now = Clock::now();
    const double step = std::min(std::chrono::duration<double>(now - before).count(), kLongestStep);
    before = now;
    if (!away_) {
      engine_.tick(step);
      painter_->time += step;
    }
    fillScreen();
    showCursor();
    if (silentSince_ && now - *silentSince_ > kComesBack) {
      speaker_->open();
      silentSince_ = engine_.sound.device ? std::nullopt : std::optional(now);
    }
    speaker_->follow(away_ || engine_.bus.ask(engine::message::kSilence) == true);
    const bool shown = show();
    rest(now, shown);
  }
}

// The screen sets the pace, as long as there is something new to show. Whatever the player does ends a longer rest.
void Window::rest(Clock::time_point begun, bool shown) {
  SDL_DisplayMode screen{};
  SDL_GetCurrentDisplayMode(std::max(SDL_GetWindowDisplayIndex(window_.get()), 0), &screen);
  const std::chrono::duration<double> refresh{1.0 / (screen.refresh_rate > 0 ? screen.refresh_rate : 60)};
  std::this_thread::sleep_until(begun + (shown ? 0.75 : 1) * refresh);  // some systems don't wait for it
  if (!painter_->isComplete() || size_ != painted_) return;
  if (away_ && !shown) return void(SDL_WaitEventTimeout(nullptr, 1000));
  const auto left = std::chrono::ceil<std::chrono::milliseconds>(begun + kAtRest - Clock::now()).count();
  if (engine_.motion.still() && left > 0) SDL_WaitEventTimeout(nullptr, static_cast<int>(left));
}

void Window::handle(const SDL_Event& event) {
  switch (event.type) {
    case SDL_QUIT: closed_ = true; break;
    case SDL_MOUSEMOTION: engine_.input.move(pointer(event.motion.x, event.motion.y)); break;
    case SDL_MOUSEBUTTONDOWN:
      if (event.button.button == SDL_BUTTON_LEFT) engine_.input.press(pointer(event.button.x, event.button.y));
      break;
    case SDL_MOUSEBUTTONUP:
      if (event.button.button == SDL_BUTTON_LEFT) engine_.input.release(pointer(event.button.x, event.button.y));
      break;
    case SDL_FINGERDOWN:
    case SDL_FINGERMOTION:
    case SDL_FINGERUP: touch(event.tfinger); break;
    case SDL_TEXTINPUT: engine_.input.type(event.text.text); break;
    case SDL_KEYDOWN: key(event.key); break;
    case SDL_WINDOWEVENT:
      uncovered_ = true;
      if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) away(true);
      if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED) away(false);
      break;
    // Phones tell it in this way too, and may not come back.
    case SDL_APP_WILLENTERBACKGROUND: away(true); break;
    case SDL_APP_DIDENTERFOREGROUND: away(false); break;
    // Of those that nobody uses it says no number.
    case SDL_AUDIODEVICEREMOVED:
      if (event.adevice.which != 0 && !event.adevice.iscapture) silentSince_ = Clock::now();
      break;
    case SDL_AUDIODEVICEADDED:
      if (!engine_.sound.device && !event.adevice.iscapture) silentSince_ = Clock::now();
      break;
    case SDL_RENDER_TARGETS_RESET: painter_->startOver(); break;
    default: break;
  }
}

void Window::touch(const SDL_TouchFingerEvent& event) {
  if (SDL_GetTouchDeviceType(event.touchId) > SDL_TOUCH_DEVICE_DIRECT) return;  // a touchpad moves the mouse
  int width = 1, height = 1;
  SDL_GetWindowSize(window_.get(), &width, &height);
  const Point at = pointer(event.x * static_cast<float>(width), event.y * static_cast<float>(height));
  fingers_.tip = fingertip();
  if (event.type == SDL_FINGERDOWN) fingers_.down(event.fingerId, at);
  if (event.type == SDL_FINGERMOTION) fingers_.move(event.fingerId, at);
  if (event.type == SDL_FINGERUP) fingers_.up(event.fingerId);
}

// In units of the field. Who doesn't know how large the screen is has a small phone.
double Window::fingertip() const {
  constexpr double inches = 7 / 25.4, smallest = 87;
  float dots = 0;
  int width = 1, height = 1;
  SDL_GetRendererOutputSize(renderer_.get(), &width, &height);
  if (SDL_GetDisplayDPI(SDL_GetWindowDisplayIndex(window_.get()), &dots, nullptr, nullptr) != 0) return smallest;
  return std::min(inches * static_cast<double>(dots) / Fit(engine_.display, width, height).scale, smallest);
}

void Window::key(const SDL_KeyboardEvent& event) {
  if (event.keysym.sym == SDLK_AC_BACK && !event.repeat) engine_.bus.send(engine::message::kBack);
  const int code = codeOf(event.keysym.sym);
  const int alt = event.keysym.mod & KMOD_LALT ? engine::keys::kAlt : 0;
  // A key that is held down repeats only where it wipes out letters.
  if (code && (!event.repeat || code == '\b')) engine_.input.key(code + alt);
}

Point Window::pointer(double x, double y) const {
  int width = 1, height = 1, across = 1, down = 1;
  SDL_GetWindowSize(window_.get(), &width, &height);
  SDL_GetRendererOutputSize(renderer_.get(), &across, &down);
  return Fit(engine_.display, across, down).toField(x * across / std::max(width, 1), y * down / std::max(height, 1));
}

void Window::away(bool on) {
  if (std::exchange(away_, on) == on) return;
  engine_.bus.send(on ? engine::message::kPaused : engine::message::kUnpaused);
}

// As it is seen: the system can do it by itself, and SDL may not know.
bool Window::fillsScreen() const {
  SDL_Rect screen{}, window{};
  SDL_GetDisplayBounds(std::max(SDL_GetWindowDisplayIndex(window_.get()), 0), &screen);
  SDL_GetWindowPosition(window_.get(), &window.x, &window.y);
  SDL_GetWindowSize(window_.get(), &window.w, &window.h);
  return SDL_RectEquals(&screen, &window);
}

// Does what the player has chosen, and tells the game what came of it, or what the system has done by itself.
void Window::fillScreen() {
  bool& wanted = engine_.display.fullScreen;
  const bool fills = fillsScreen(), changed = std::exchange(filled_, fills) != fills;
  if (wanted != fullScreen_) {
    for (const bool on : {fills, wanted})
      SDL_SetWindowFullscreen(window_.get(), on ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
    fullScreen_ = wanted;
    asked_ = Clock::now();
    return;
  }
  if (asked_ ? fills != wanted && Clock::now() - *asked_ < kObeys : !changed || fills == wanted) return;
  const bool refused = asked_ && wanted && !fills;
  if (!asked_ || refused) wanted = fullScreen_ = fills;
  asked_.reset();
  engine_.bus.send(engine::message::kScreenMode, {{"fullscreen", !refused}, {"widescreen", false}});
}

void Window::showCursor() {
  const engine::Display& display = engine_.display;
  constexpr int kArrow = 2;
  const auto number = static_cast<std::size_t>(display.cursor);
  const engine::Cursor cursor =
      number < display.cursors.size() ? display.cursors[number] : engine::Cursor{"", display.cursor ? kArrow : 0};
  const std::filesystem::path& file = painter_->fileOf(display.systemCursor ? "" : cursor.picture);
  const bool picture = !file.empty();
  const std::string shown = picture ? cursor.picture : std::to_string(cursor.systemShape);
  if (shown == cursor_) return;
  cursor_ = shown;
  SystemCursor shape;
  if (picture)
    if (const Surface surface{IMG_Load(file.c_str())})  // which points with its middle
      shape.reset(SDL_CreateColorCursor(surface.get(), surface->w / 2, surface->h / 2));
  if (!shape) shape.reset(SDL_CreateSystemCursor(systemShape(cursor.systemShape)));
  SDL_SetCursor(shape.get());
  shape_ = std::move(shape);
  SDL_ShowCursor(picture || cursor.systemShape ? SDL_ENABLE : SDL_DISABLE);
}

// Only if there is something new to see.
bool Window::show() {
  Size size;
  SDL_GetRendererOutputSize(renderer_.get(), &size.width, &size.height);
  if (size.width <= 0 || size.height <= 0) return false;
  if (std::exchange(size_, size) != size) resized_ = Clock::now();
  if (painted_.width == 0 || Clock::now() - resized_ > kStands) painted_ = size;
  SDL_Texture* const frame = painter_->draw(painted_.width, painted_.height);
  const std::tuple now(painter_->changes(), size, engine_.display.gamma);
  if (!std::exchange(uncovered_, false) && now == shown_) return false;
  shown_ = now;

  const SDL_Rect from = Fit(engine_.display, painted_.width, painted_.height).area,
                 to = Fit(engine_.display, size.width, size.height).area;
  if (to.w < size.width || to.h < size.height) {
    SDL_SetRenderDrawColor(renderer_.get(), 0, 0, 0, 255);
    SDL_RenderClear(renderer_.get());
  }
  // Darker is less of everything; lighter lifts what is neither black nor white, where the renderer can.
  const double gamma = std::clamp(engine_.display.gamma, 0.0, 2.0);
  const auto layer = [&](double share) {
    const auto part = static_cast<Uint8>(std::lround(std::clamp(share, 0.0, 1.0) * 255));
    SDL_SetTextureColorMod(frame, part, part, part);
    SDL_RenderCopy(renderer_.get(), frame, &from, &to);
  };
  SDL_SetTextureBlendMode(frame, SDL_BLENDMODE_NONE);
  layer(gamma);
  if (gamma > 1) {
    const SDL_BlendMode lift =
        SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ONE_MINUS_DST_COLOR, SDL_BLENDFACTOR_ONE, SDL_BLENDOPERATION_ADD,
                                   SDL_BLENDFACTOR_ZERO, SDL_BLENDFACTOR_ONE, SDL_BLENDOPERATION_ADD);
    if (SDL_SetTextureBlendMode(frame, lift) != 0) SDL_SetTextureBlendMode(frame, SDL_BLENDMODE_ADD);
    layer(gamma - 1);
  }
  SDL_SetTextureColorMod(frame, 255, 255, 255);
  SDL_RenderPresent(renderer_.get());
  return true;
}

engine::Config machine() {
  const std::string system = SDL_GetPlatform();
  utsname told{};
  uname(&told);
  const std::string model = told.machine;
  const std::unique_ptr<SDL_Locale, decltype(&SDL_free)> spoken(SDL_GetPreferredLocales(), SDL_free);
  return {.platform = system == "Android"    ? "android"
                      : system == "iOS"      ? "ios"
                      : system == "Mac OS X" ? "mac"
                                             : "pc",
          .deviceModel = model == "iPhone10,3" || model == "iPhone10,6" ? "iPhone X" : model,
          .language = spoken && spoken->language ? spoken->language : "en",
          .tablet = SDL_IsTablet() == SDL_TRUE};
}

void tell(const std::string& title, const std::string& text) {
  SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_INFORMATION, title.c_str(), text.c_str(), nullptr);
}

}  // namespace window
