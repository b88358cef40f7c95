/*
 * Tests the window: its size, when it draws, what its pixels show and what it reads from the
 * keyboard. A Display is opened on a client with SDL's offscreen driver, so no real screen is
 * needed. A round is Read, then a client frame, then Show, and the count of drawn pictures tells
 * whether a frame was really painted. Tests that look into the window's surface are skipped where
 * a graphics card draws.
 */
#include "engine/drawing/Display.h"

#include <SDL2/SDL.h>
#include <gtest/gtest.h>
#include <sanitizer/lsan_interface.h>

#include "engine/device/Input.h"
#include "engine/device/Screen.h"
#include "engine/drawing/Drawing.h"
#include "engine/graphics/Camera.h"
#include "engine/scene/Client.h"
#include "tests/support/Letters.h"

namespace engine {
namespace {

class DisplayTest : public testing::Test {
 protected:
  DisplayTest() {
    // SDL chooses its driver when video starts, so this must be set before a test opens its
    // Display.
    setenv("SDL_VIDEODRIVER", "offscreen", true);
    screen.width = 300;
    screen.height = 400;
  }
  ~DisplayTest() override { unsetenv("SDL_VIDEODRIVER"); }

  void Play(Display& display) {
    for (int i = 0; i < 3; i++) {
      display.Read();
      client.Frame(0.02);
      display.Show();
    }
  }

  // Declared first and so destroyed last, which keeps it in force while the client is torn down.
  __lsan::ScopedDisabler leaks;  // SDL unloads a window's driver, and what that held is lost
  Client client;
  Screen& screen = client.Of<Screen>();
  Drawing& drawing = client.Of<Drawing>();
};

TEST_F(DisplayTest, FollowsTheResolutionThatAClientSets) {
  Display display(client, "Test");
  EXPECT_FALSE(screen.resolutions.empty());
  screen.width = 500;
  display.Read();
  EXPECT_EQ(screen.Size(), (Vector2{500, 400}));
  screen.width = 5;
  display.Read();
  // A width of 5 is raised to 240, while the height stays as it was.
  EXPECT_EQ(screen.Size(), (Vector2{240, 400}));
}

TEST_F(DisplayTest, DrawsOnlyWhileItIsOpenAndSomethingChanges) {
  auto* camera = SceneObject::Create("camera")->Add<Camera>();
  client.Run(0.1);
  EXPECT_EQ(drawing.DrawnCount(), 0);
  {
    Display display(client, "Test");
    Play(display);
    // Three rounds but one picture, as nothing changed after the first.
    EXPECT_EQ(drawing.DrawnCount(), 1);
    {
      // Its drawing must not disturb the open display, which goes on correctly below.
      Client other;  // draws without a window meanwhile
      other.Of<Screen>().width = other.Of<Screen>().height = 1;
      EXPECT_EQ(Letters(other.Of<Drawing>().Draw()), ".\n");
    }
    camera->background = Color::Red();
    Play(display);
    EXPECT_EQ(drawing.DrawnCount(), 2);
    EXPECT_EQ(drawing.Draw().pixels[0], 255);
  }
  // Taken after the window has closed; from here frames draw nothing, but an explicit Draw still
  // works.
  const int64_t count = drawing.DrawnCount();
  camera->background = Color::Green();
  client.Run(0.1);
  EXPECT_EQ(drawing.DrawnCount(), count);
  screen.width = screen.height = 1;
  EXPECT_EQ(Letters(drawing.Draw()), "G\n");
}

TEST_F(DisplayTest, ShowsInItsWindowWhatHasChanged) {
  auto add = [](Rect viewport, Color color) {
    auto* camera = SceneObject::Create("camera")->Add<Camera>();
    camera->viewport = viewport;
    camera->background = color;
    return camera;
  };
  add({0, 0, 1, 1}, Color::Red());
  Camera* corner = add({0, 0.5f, 0.5f, 0.5f}, Color::Green());
  // Puts the corner above the camera that fills the window.
  corner->order = 1;
  Display display(client, "Test");
  if (!drawing.IsSoftware()) GTEST_SKIP() << "a graphics card shows its pictures itself";
  auto shown = [&](int x, int y) {
    Play(display);
    // Fetched again on each call, because a surface does not outlive a change of the window's
    // size.
    const SDL_Surface* surface = SDL_GetWindowSurface(SDL_GL_GetCurrentWindow());
    uint8_t r = 0, g = 0, b = 0;
    SDL_GetRGB(
        reinterpret_cast<const uint32_t*>(static_cast<uint8_t*>(surface->pixels) + y * surface->pitch)[x],
        surface->format, &r, &g, &b);
    return Color(r / 255.0f, g / 255.0f, b / 255.0f, 1);
  };
  // A viewport counts y from below, so the corner is the upper left quarter: x to 149 and y to 199
  // of 300 by 400.
  EXPECT_EQ(shown(149, 199), Color::Green());
  EXPECT_EQ(shown(150, 199), Color::Red());
  EXPECT_EQ(shown(149, 200), Color::Red());
  corner->background = Color::Blue();
  EXPECT_EQ(shown(149, 199), Color::Blue());
  // Only the corner was changed, and the pixel just below it keeps its colour.
  EXPECT_EQ(shown(149, 200), Color::Red());
  screen.width = 500;
  EXPECT_EQ(shown(249, 199), Color::Blue());
  EXPECT_EQ(shown(250, 399), Color::Red());
}

TEST_F(DisplayTest, ShowsItsPictureOnADesktopWith16BitColours) {
  SceneObject::Create("camera")->Add<Camera>()->background = Color::Red();
  Display display(client, "Test");
  if (!drawing.IsSoftware()) GTEST_SKIP() << "a graphics card shows its pictures itself";
  SDL_Surface* surface = SDL_GetWindowSurface(SDL_GL_GetCurrentWindow());
  // SDL keeps one surface per window, so the display will find this format when it shows its
  // picture.
  surface->format = SDL_AllocFormat(SDL_PIXELFORMAT_RGB565);
  surface->pitch = 2 * surface->w;
  Play(display);
  const auto* colours = static_cast<const uint16_t*>(surface->pixels);
  // Red fills the top five of the 16 bits. With a pitch of exactly two bytes per pixel, w * h - 1
  // is the last pixel.
  EXPECT_EQ(colours[0], 0xF800);
  EXPECT_EQ(colours[surface->w * surface->h - 1], 0xF800);
}

TEST_F(DisplayTest, TypesNothingWhileControlIsHeld) {
  Display display(client, "Test");
  SDL_Event event = {};
  const auto press = [&](uint32_t type, SDL_Scancode key, uint16_t modifiers) {
    event.type = type;
    event.key.keysym.scancode = key;
    event.key.keysym.mod = modifiers;
    // SDL copies the event into its queue, so the same variable can be used again.
    SDL_PushEvent(&event);
  };
  const auto type = [&](const std::string& letter) {
    event.type = SDL_TEXTINPUT;
    letter.copy(event.text.text, letter.size());
    // std::string::copy writes no end of its own.
    event.text.text[letter.size()] = 0;
    SDL_PushEvent(&event);
  };
  press(SDL_KEYDOWN, SDL_SCANCODE_LCTRL, KMOD_LCTRL);
  press(SDL_KEYDOWN, SDL_SCANCODE_V, KMOD_LCTRL);
  type("м");
  press(SDL_KEYUP, SDL_SCANCODE_LCTRL, 0);
  type("ф");
  display.Read();
  client.Frame(0.02);
  std::string typed;
  for (const Input::Typed& part : client.Of<Input>().Typing()) typed += part.text;
  // The letter that came while control was down is dropped, and the one after its release is kept.
  EXPECT_EQ(typed, "ф");
}

TEST_F(DisplayTest, ShowsFewerPicturesWhileNobodyTouchesIt) {
  auto* camera = SceneObject::Create("camera")->Add<Camera>();
  auto* corner = SceneObject::Create("corner")->Add<Camera>();
  corner->order = 1;
  corner->viewport = {0, 0, 0.05f, 0.05f};
  Display display(client, "Test");
  if (!drawing.IsSoftware()) GTEST_SKIP() << "a graphics card draws all";
  const auto drawnIn12Frames = [&](Camera* changing) {
    const int64_t count = drawing.DrawnCount();
    for (int i = 0; i < 12; i++) {
      // A new colour in each frame, so that every one of them has something to draw.
      changing->background.r = static_cast<float>(i) / 12;
      client.Frame(1 / 60.0);
    }
    return drawing.DrawnCount() - count;
  };
  EXPECT_EQ(drawnIn12Frames(corner), 12);
  EXPECT_EQ(drawing.Pause(), 0);
  client.Run(11);
  // After 11 seconds of rest a change of the whole picture is drawn in every third frame, and one
  // of the small corner in every sixth. The wheel below ends the rest at once.
  EXPECT_EQ(drawnIn12Frames(camera), 4);
  EXPECT_EQ(drawnIn12Frames(corner), 2);
  EXPECT_GT(drawing.Pause(), 0);
  client.Of<Input>().TurnWheel({0, 1});
  EXPECT_EQ(drawnIn12Frames(camera), 12);
}

TEST_F(DisplayTest, RefusesToOpenWhereNothingCanBeDrawn) {
  // SDL's dummy driver offers nothing to draw with. The constructor throws, and the client goes on
  // without a window.
  setenv("SDL_VIDEODRIVER", "dummy", true);
  EXPECT_THROW(Display(client, "Test"), std::runtime_error);
  client.Run(0.1);
  EXPECT_EQ(drawing.DrawnCount(), 0);
}

}  // namespace
}  // namespace engine
