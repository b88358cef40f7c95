#include "engine/drawing/Display.h"

#include <EGL/egl.h>
#include <SDL2/SDL.h>

#include <stdexcept>

#include "engine/device/GamePads.h"
#include "engine/device/Input.h"
#include "engine/device/Screen.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/gl/GlContext.h"
#include "engine/drawing/x11/ServerLoss.h"
#include "engine/scene/Client.h"

namespace engine {

namespace {

// Of the window, in its own units.
constexpr int leastSide = 240;

class WindowContext : public GlContext {
 public:
  explicit WindowContext(SDL_Window* window) : window_(window), context_(SDL_GL_CreateContext(window)) {
    if (!context_) throw std::runtime_error(SDL_GetError());
    SDL_GL_SetSwapInterval(1);
  }
  ~WindowContext() override { SDL_GL_DeleteContext(context_); }

  void MakeCurrent() override {
    if (eglGetCurrentContext() == context_) return;
    SDL_GL_MakeCurrent(window_, nullptr);  // SDL hasn't noticed if a client without a window has drawn
    SDL_GL_MakeCurrent(window_, context_);
  }

 private:
  SDL_Window* window_;
  SDL_GLContext context_;
};

}  // namespace

struct Display::Window {
  SDL_Window* window = nullptr;
  int width = 0, height = 0;         // in pixels, as the client was last told
  int unitsWide = 1, unitsHigh = 1;  // its own, in which a mouse counts: each may be several pixels wide
  bool isFullScreen = false;
  bool isServerLost = false;
  int64_t shownCount = -1;  // which of the client's pictures it shows; -1 where it has lost it
  bool isControlHeld = false;
  SDL_Surface* unconverted = nullptr;  // the picture, where the desktop has other colours

  // Its pixels in the memory that the desktop shares, for pictures that the processor draws: a card's way
  // would copy all of them several times. Null where the desktop has none.
  SDL_Surface* Pixels() const { return SDL_GetWindowSurface(window); }

  // Where a picture for these pixels is drawn: they themselves, or what is then converted into them.
  SDL_Surface* PictureFor(SDL_Surface* pixels) {
    const uint32_t format = pixels->format->format;
    if (format == SDL_PIXELFORMAT_RGB888 || format == SDL_PIXELFORMAT_ARGB8888) return pixels;
    if (!unconverted || unconverted->w != pixels->w || unconverted->h != pixels->h) {
      SDL_FreeSurface(unconverted);
      unconverted = SDL_CreateRGBSurfaceWithFormat(0, pixels->w, pixels->h, 32, SDL_PIXELFORMAT_RGB888);
    }
    return unconverted;
  }

  ~Window() {
    SDL_FreeSurface(unconverted);
    if (isServerLost) return;  // SDL would talk to it once more, and the process end before the client
    if (window) SDL_DestroyWindow(window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
  }
};

Display::Display(Client& client, const std::string& title) : client_(client) {
  auto check = [](bool done) {
    if (!done) throw std::runtime_error(SDL_GetError());
  };
  // Ctrl+C and `kill` end the process as they would without a window.
  SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
  // The other way, GLX, ends the process where it finds no driver.
  SDL_SetHint(SDL_HINT_VIDEO_X11_FORCE_EGL, "1");
  // Otherwise the pixels of a window would be a texture of the graphics card.
  SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
  // A finger is told as a finger, not also as a mouse.
  SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
  check(SDL_InitSubSystem(SDL_INIT_VIDEO) == 0);
  window_ = std::make_unique<Window>();
  // Where there is no screen, SDL gladly draws for nobody. That is only for who asks for it.
  if (std::string_view(SDL_GetCurrentVideoDriver()) == "offscreen" && !SDL_GetHint(SDL_HINT_VIDEODRIVER)) {
    throw std::runtime_error("no display answers");
  }

  const Screen& screen = client.Of<Screen>();
  SDL_Rect room;
  float fit = 1;
  if (SDL_GetDisplayUsableBounds(0, &room) == 0) {
    // With some space for the window's frame
    fit = std::min({1.0f, static_cast<float>(room.w) / static_cast<float>(screen.width),
                    0.95f * static_cast<float>(room.h) / static_cast<float>(screen.height)});
  }
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
  for (SDL_GLattr channel : {SDL_GL_RED_SIZE, SDL_GL_GREEN_SIZE, SDL_GL_BLUE_SIZE})
    SDL_GL_SetAttribute(channel, 8);
  SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);  // it is only given finished pictures
  window_->window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                                     static_cast<int>(static_cast<float>(screen.width) * fit),
                                     static_cast<int>(static_cast<float>(screen.height) * fit),
                                     SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
  check(window_->window);
  OutliveServer(window_->window, &window_->isServerLost);
  SDL_SetWindowMinimumSize(window_->window, leastSide, leastSide);
  client.Of<Drawing>().SetWindow(std::make_unique<WindowContext>(window_->window));
  Resize();

  std::vector<Screen::Resolution>& resolutions = client.Of<Screen>().resolutions;
  // A window keeps the rate of the desktop, whatever its size.
  SDL_DisplayMode desktop{}, mode;
  SDL_GetDesktopDisplayMode(0, &desktop);
  resolutions = {{screen.width, screen.height, desktop.refresh_rate}};
  for (int i = 0; SDL_GetDisplayMode(0, i, &mode) == 0; i++) {
    resolutions.push_back({mode.w, mode.h, desktop.refresh_rate});
  }
  pads_ = std::make_unique<GamePads>(client.Of<Input>());
}

Display::~Display() { client_.Of<Drawing>().SetWindow(nullptr); }

void Display::Resize() {
  Screen& screen = client_.Of<Screen>();
  int width = 0, height = 0;
  SDL_GL_GetDrawableSize(window_->window, &width, &height);
  if (width < 1 || height < 1) return;
  screen.width = window_->width = width;
  screen.height = window_->height = height;
  window_->shownCount = -1;
}

void Display::ShowCursor() {
  const Input& input = client_.Of<Input>();
  const auto isLocked = static_cast<SDL_bool>(input.cursorMode == CursorMode::Locked);
  if (SDL_GetRelativeMouseMode() != isLocked) SDL_SetRelativeMouseMode(isLocked);
  SDL_SetWindowMouseGrab(window_->window, static_cast<SDL_bool>(input.cursorMode == CursorMode::Confined));
  SDL_ShowCursor(input.isCursorVisible ? SDL_ENABLE : SDL_DISABLE);
}

void Display::FollowClient() {
  const Input& input = client_.Of<Input>();
  const Screen& screen = client_.Of<Screen>();
  if (screen.fullScreen != window_->isFullScreen) {
    window_->isFullScreen = screen.fullScreen;
    SDL_SetWindowFullscreen(window_->window, screen.fullScreen ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
  }
  if (screen.width != window_->width || screen.height != window_->height) {
    SDL_SetWindowSize(window_->window, screen.width, screen.height);
    Resize();  // to what it has become
  }
  if (SDL_HasScreenKeyboardSupport() && input.WantsText() != (SDL_IsTextInputActive() == SDL_TRUE)) {
    input.WantsText() ? SDL_StartTextInput() : SDL_StopTextInput();
  }
  ShowCursor();
}

void Display::Read() {
  FollowClient();
  SDL_GetWindowSize(window_->window, &window_->unitsWide, &window_->unitsHigh);
  SDL_Event event;
  while (SDL_PollEvent(&event)) {
    pads_->Take(event);
    Take(event);
  }
  if (window_->isServerLost) client_.RequestQuit();
}

void Display::Wait(double seconds) {
  SDL_WaitEventTimeout(nullptr, std::max(static_cast<int>(seconds * 1000), 1));
}

void Display::Take(const SDL_Event& event) {
  Input& input = client_.Of<Input>();
  Screen& screen = client_.Of<Screen>();
  switch (event.type) {
    case SDL_QUIT:
      return client_.RequestQuit();
    case SDL_WINDOWEVENT:
      return TakeWindowEvent(event);
    case SDL_KEYDOWN:
      window_->isControlHeld = event.key.keysym.mod & KMOD_CTRL;
      if (event.key.keysym.scancode == SDL_SCANCODE_F11 && !event.key.repeat)
        screen.fullScreen = !screen.fullScreen;
      return input.Press(static_cast<Key>(event.key.keysym.scancode));
    case SDL_KEYUP:
      window_->isControlHeld = event.key.keysym.mod & KMOD_CTRL;
      return input.Release(static_cast<Key>(event.key.keysym.scancode));
    case SDL_TEXTINPUT:
      // With a keyboard of other than Latin letters, Ctrl+V also comes as a text.
      if (window_->isControlHeld) return;
      return input.Type(event.text.text);
    case SDL_MOUSEMOTION:
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
    case SDL_MOUSEWHEEL:
      return TakeMouseEvent(event);
    case SDL_FINGERDOWN:
    case SDL_FINGERMOTION:
    case SDL_FINGERUP:
      return TakeTouch(event);
  }
}

void Display::TakeWindowEvent(const SDL_Event& event) {
  switch (event.window.event) {
    case SDL_WINDOWEVENT_SIZE_CHANGED:
      return Resize();
    case SDL_WINDOWEVENT_EXPOSED:
      window_->shownCount = -1;
      return;
    case SDL_WINDOWEVENT_FOCUS_LOST:
      return client_.Of<Input>().ReleaseAll();
    case SDL_WINDOWEVENT_MINIMIZED:
      return client_.Pause(true);
    case SDL_WINDOWEVENT_RESTORED:
      return client_.Pause(false);
  }
}

void Display::TakeMouseEvent(const SDL_Event& event) {
  Input& input = client_.Of<Input>();
  if (event.type == SDL_MOUSEWHEEL) return input.TurnWheel({event.wheel.preciseX, event.wheel.preciseY});
  if (event.type == SDL_MOUSEMOTION) {
    const SDL_MouseMotionEvent& motion = event.motion;
    if (input.cursorMode != CursorMode::Locked) return input.MoveMouse(PlaceOfMouse(motion.x, motion.y));
    return input.ShiftMouse(PlaceOfMouse(motion.xrel, motion.yrel) - PlaceOfMouse(0, 0));
  }
  const uint8_t button = event.button.button;
  if (button != SDL_BUTTON_LEFT && button != SDL_BUTTON_RIGHT && button != SDL_BUTTON_MIDDLE) return;
  const Key key = button == SDL_BUTTON_LEFT    ? Key::Primary
                  : button == SDL_BUTTON_RIGHT ? Key::Secondary
                                               : Key::Middle;
  input.MoveMouse(PlaceOfMouse(event.button.x, event.button.y));
  event.type == SDL_MOUSEBUTTONDOWN ? input.Press(key) : input.Release(key);
}

void Display::TakeTouch(const SDL_Event& event) {
  Input& input = client_.Of<Input>();
  const auto finger = static_cast<int32_t>(event.tfinger.fingerId);
  const Vector2 place = PlaceOfTouch(event.tfinger.x, event.tfinger.y);
  if (event.type == SDL_FINGERDOWN) input.BeginTouch(finger, place);
  if (event.type == SDL_FINGERMOTION) input.MoveTouch(finger, place);
  if (event.type == SDL_FINGERUP) input.EndTouch(finger, place);
}

Vector2 Display::PlaceOfTouch(float x, float y) const {
  const Screen& screen = client_.Of<Screen>();
  return {x * static_cast<float>(screen.width), (1 - y) * static_cast<float>(screen.height)};
}

Vector2 Display::PlaceOfMouse(int x, int y) const {
  return PlaceOfTouch((static_cast<float>(x) + 0.5f) / static_cast<float>(window_->unitsWide),
                      (static_cast<float>(y) + 0.5f) / static_cast<float>(window_->unitsHigh));
}

void Display::Show() {
  Drawing& drawing = client_.Of<Drawing>();
  if (window_->shownCount == drawing.DrawnCount()) return;
  if (SDL_Surface* pixels = drawing.IsSoftware() ? window_->Pixels() : nullptr) {
    SDL_Surface* picture = window_->PictureFor(pixels);
    const Drawing::Image image = {picture->w, picture->h, static_cast<uint8_t*>(picture->pixels),
                                  static_cast<size_t>(picture->pitch)};
    std::vector<SDL_Rect> areas;
    for (const Rect& area : drawing.CopyChanges(image, window_->shownCount < 0)) {
      areas.push_back({static_cast<int>(area.x), static_cast<int>(area.y), static_cast<int>(area.width),
                       static_cast<int>(area.height)});
    }
    if (areas.empty()) return;
    if (picture != pixels) {
      for (SDL_Rect& area : areas) SDL_BlitSurface(picture, &area, pixels, &area);
    }
    SDL_UpdateWindowSurfaceRects(window_->window, areas.data(), static_cast<int>(areas.size()));
  } else {
    if (!drawing.CopyToWindow()) return;
    SDL_GL_SwapWindow(window_->window);
  }
  window_->shownCount = drawing.DrawnCount();
}

}  // namespace engine
