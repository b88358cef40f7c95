#include "engine/drawing/Display.h"

#include <gtest/gtest.h>
#include <sanitizer/lsan_interface.h>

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
  EXPECT_EQ(screen.Size(), (Vector2{240, 400}));
}

TEST_F(DisplayTest, DrawsOnlyWhileItIsOpenAndSomethingChanges) {
  auto* camera = SceneObject::Create("camera")->Add<Camera>();
  client.Run(0.1);
  EXPECT_EQ(drawing.DrawnCount(), 0);
  {
    Display display(client, "Test");
    Play(display);
    EXPECT_EQ(drawing.DrawnCount(), 1);
    {
      Client other;  // draws without a window meanwhile
      other.Of<Screen>().width = other.Of<Screen>().height = 1;
      EXPECT_EQ(Letters(other.Of<Drawing>().Draw()), ".\n");
    }
    camera->background = Color::Red();
    Play(display);
    EXPECT_EQ(drawing.DrawnCount(), 2);
    EXPECT_EQ(drawing.Draw().pixels[0], 255);
  }
  const int64_t count = drawing.DrawnCount();
  camera->background = Color::Green();
  client.Run(0.1);
  EXPECT_EQ(drawing.DrawnCount(), count);
  screen.width = screen.height = 1;
  EXPECT_EQ(Letters(drawing.Draw()), "G\n");
}

TEST_F(DisplayTest, RefusesToOpenWhereNothingCanBeDrawn) {
  setenv("SDL_VIDEODRIVER", "dummy", true);
  EXPECT_THROW(Display(client, "Test"), std::runtime_error);
  client.Run(0.1);
  EXPECT_EQ(drawing.DrawnCount(), 0);
}

}  // namespace
}  // namespace engine
