#include "window/window.h"

#include <sys/utsname.h>

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/developer.h"

namespace window {

namespace {

// After a stall the game goes on where it was, instead of jumping.
constexpr double kLongestStep = 0.1;

// The engine's key codes are the usual virtual-key numbers.
int codeOf(SDL_Keycode key) {
  if (key >= SDLK_a && key <= SDLK_z) return key - SDLK_a + 'A';
  if (key >= SDLK_F1 && key <= SDLK_F12) return key - SDLK_F1 + 112;
  if (key >= SDLK_KP_1 && key <= SDLK_KP_9) return key - SDLK_KP_1 + 97;
  switch (key) {
    case SDLK_KP_ENTER: return 13;
    case SDLK_KP_PLUS: return 107;
    case SDLK_KP_MINUS: return 109;
    case SDLK_PAUSE: return 19;
    case SDLK_END: return 35;
    case SDLK_HOME: return 36;
    case SDLK_LEFT: return 37;
    case SDLK_UP: return 38;
    case SDLK_RIGHT: return 39;
    case SDLK_DOWN: return 40;
    case SDLK_PAGEUP: return 33;
    case SDLK_PAGEDOWN: return 34;
    case SDLK_DELETE: return 46;
    case SDLK_BACKQUOTE: return 192;
    default: return key < 128 ? key : 0;  // Enter, Escape, Backspace, Tab, Space and digits are their ASCII
  }
}

SDL_SystemCursor systemShape(int number) {
  // Busy arrow, arrow, cross, hand, help, text, icon, no, size, four ways, slope, up and down, sideways, up, wait.
  constexpr std::array kShapes{
      SDL_SYSTEM_CURSOR_ARROW,    SDL_SYSTEM_CURSOR_WAITARROW, SDL_SYSTEM_CURSOR_ARROW, SDL_SYSTEM_CURSOR_CROSSHAIR,
      SDL_SYSTEM_CURSOR_HAND,     SDL_SYSTEM_CURSOR_ARROW,     SDL_SYSTEM_CURSOR_IBEAM, SDL_SYSTEM_CURSOR_ARROW,
      SDL_SYSTEM_CURSOR_NO,       SDL_SYSTEM_CURSOR_SIZEALL,   SDL_SYSTEM_CURSOR_SIZEALL, SDL_SYSTEM_CURSOR_SIZENESW,
      SDL_SYSTEM_CURSOR_SIZENS,   SDL_SYSTEM_CURSOR_SIZEWE,    SDL_SYSTEM_CURSOR_ARROW, SDL_SYSTEM_CURSOR_WAIT,
  };
  return kShapes[static_cast<std::size_t>(std::clamp(number, 0, static_cast<int>(kShapes.size()) - 1))];
}

}  // namespace

Window::Window(engine::Engine& engine, int width, int height, const std::filesystem::path& portfolio)
    : engine_(engine), fingers_(engine) {
  SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
  SDL_SetHint(SDL_HINT_ORIENTATIONS, "LandscapeLeft LandscapeRight");
  if (SDL_Init(SDL_INIT_VIDEO) == 0)
    window_.reset(SDL_CreateWindow("", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                                   SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI));
  if (window_)
    renderer_.reset(SDL_CreateRenderer(window_.get(), -1, SDL_RENDERER_PRESENTVSYNC | SDL_RENDERER_TARGETTEXTURE));
  if (!renderer_) {
    problem_ = SDL_GetError();
    return;
  }
  if (engine.config.onDevice()) {  // the screen is as it is
    int across = 1, down = 1;
    SDL_GetRendererOutputSize(renderer_.get(), &across, &down);
    engine.display.wideScreen = across > 1.5 * down;
    engine.display.fullScreen = true;
  }
  SDL_SetWindowMinimumSize(window_.get(), 320, 240);
  fullScreen_ = fillsScreen();
  painter_.emplace(renderer_.get(), engine, std::make_unique<Studio>(portfolio));
  speaker_.emplace(engine).open();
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
  Uint64 before = SDL_GetTicks64();
  while (!closed_ && !engine_.quitting()) {
    for (SDL_Event event; SDL_PollEvent(&event);) handle(event);
    const Uint64 now = SDL_GetTicks64();
    const double step = std::min(static_cast<double>(now - before) / 1000, kLongestStep);
    before = now;
    if (!away_) {
      engine_.tick(step);
      painter_->time += step;
    }
    carryOut();
    speaker_->follow(away_ || engine_.bus.ask(engine::message::kSilence) == true);
    show();
    // Where the display does not set the pace.
    const Uint64 taken = SDL_GetTicks64() - now;
    if (taken < 15) SDL_Delay(static_cast<Uint32>(15 - taken));
  }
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
      if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) away(true);
      if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED) away(false);
      break;
    // Phones tell it in this way too, and may not come back.
    case SDL_APP_WILLENTERBACKGROUND: away(true); break;
    case SDL_APP_DIDENTERFOREGROUND: away(false); break;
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
  const int alt = event.keysym.mod & KMOD_LALT ? engine::kAlt : 0;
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

bool Window::fillsScreen() const { return (SDL_GetWindowFlags(window_.get()) & SDL_WINDOW_FULLSCREEN) != 0; }

void Window::carryOut() {
  engine::Display& display = engine_.display;
  if (display.fullScreen != fullScreen_) {
    SDL_SetWindowFullscreen(window_.get(), display.fullScreen ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
    fullScreen_ = fillsScreen();  // some displays know one way only
    const bool changed = fullScreen_ == display.fullScreen;
    display.fullScreen = fullScreen_;
    engine_.bus.send(engine::message::kScreenMode, {{"fullscreen", changed}, {"widescreen", false}});
  }
  const std::string title =
      engine_.texts.has("window_title") ? engine_.texts.text("window_title") : "Hidden Object Adventure";
  if (title != title_) SDL_SetWindowTitle(window_.get(), title.c_str());
  title_ = title;
  showCursor();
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

void Window::show() {
  int width = 0, height = 0;
  SDL_GetRendererOutputSize(renderer_.get(), &width, &height);
  if (width <= 0 || height <= 0) return;
  SDL_Texture* const frame = painter_->draw(width, height);
  // Darker is less of everything; lighter lifts what is neither black nor white, where the renderer can.
  const double gamma = std::clamp(engine_.display.gamma, 0.0, 2.0);
  const auto layer = [&](double share) {
    const auto part = static_cast<Uint8>(std::lround(std::clamp(share, 0.0, 1.0) * 255));
    SDL_SetTextureColorMod(frame, part, part, part);
    SDL_RenderCopy(renderer_.get(), frame, nullptr, nullptr);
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
}

engine::Config machine() {
  const std::string system = SDL_GetPlatform();
  utsname told{};
  uname(&told);
  const std::string model = told.machine;
  return {.platform = system == "Android" ? "android" : system == "iOS" ? "ios" : system == "Mac OS X" ? "mac" : "pc",
          .deviceModel = model == "iPhone10,3" || model == "iPhone10,6" ? "iPhone X" : model,
          .tablet = SDL_IsTablet() == SDL_TRUE};
}

void tell(const std::string& title, const std::string& text) {
  SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_INFORMATION, title.c_str(), text.c_str(), nullptr);
}

}  // namespace window
