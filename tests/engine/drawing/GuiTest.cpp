/*
 * Runs a small window through whole frames of a client and checks what typing, keys and clicks do
 * to it. Input is queued on the device, a frame hands it to the drawing method of the tool, and
 * that method changes the tool's text and lists, which the tests then read. Nothing happens
 * between queuing and the next frame, so each input is followed by one.
 */
#include "engine/drawing/Gui.h"

#include <gmock/gmock.h>

#include "engine/device/Input.h"
#include "engine/device/Screen.h"
#include "engine/drawing/Drawing.h"
#include "engine/scene/Client.h"

namespace engine {
namespace {

// A console as tools make them.
class Tool : public Object {
 public:
  void Draw() {
    Gui& gui = Client::Current().Of<Gui>();
    gui.BeginWindow(0, {5, 5, 300, 150}, "Tool");
    gui.Label({5, 25, 290, 50}, "<color=red>red</color> text", TextAnchor::Bottom);
    gui.TextField({5, 80, 150, 30}, line, "Line");
    if (gui.Button({160, 80, 60, 30}, "Send")) sent.push_back(line);
    gui.Focus("Line");
    // This method also runs to draw, so keys are noted outside that event and one press is counted
    // once.
    if (gui.Event() != GuiEvent::Draw && gui.EventKey() != Key::None) keys.push_back(gui.EventKey());
    if (gui.Event() != GuiEvent::Draw && gui.EventKey() == Key::Up) line = "from history";
    gui.EndWindow();
  }

  std::string line;
  std::vector<std::string> sent;
  std::vector<Key> keys;
};

class GuiTest : public testing::Test {
 protected:
  GuiTest() {
    client.Of<Screen>().width = 320;
    client.Of<Screen>().height = 200;
    client.Of<Gui>().passes.Add(tool.Get(), &Tool::Draw);
    client.Frame(0.02);
    client.Frame(0.02);
  }
  // Press and release are both queued before the first frame, so a key must take effect even if it
  // is let go within one frame.
  void Press(Key key) {
    client.Of<Input>().Press(key);
    client.Of<Input>().Release(key);
    client.Frame(0.02);
    client.Frame(0.02);
  }

  Client client;
  Ref<Tool> tool = New<Tool>();
};

TEST_F(GuiTest, EditsATextThatCodeMayReplace) {
  client.Of<Input>().Type("ab");
  client.Frame(0.02);
  client.Of<Input>().Type("c");
  client.Frame(0.02);
  EXPECT_EQ(tool->line, "abc");
  Press(Key::Backspace);
  EXPECT_EQ(tool->line, "ab");
  Press(Key::Up);
  // The mark must land behind the replaced text, not at the place where "ab" ended.
  client.Of<Input>().Type("!");
  client.Frame(0.02);
  EXPECT_EQ(tool->line, "from history!");
  EXPECT_THAT(tool->keys, testing::ElementsAre(Key::Backspace, Key::Up));
}

TEST_F(GuiTest, HasButtonsThatAreClicked) {
  tool->line = "hello";
  // The mouse counts y from the bottom, the window from the top. The button's middle is (190, 95)
  // in a window at (5, 5), hence (195, 100) on a screen 200 high.
  client.Of<Input>().MoveMouse({5 + 190, 200 - 5 - 95});
  client.Frame(0.02);
  Press(Key::Primary);
  client.Frame(0.02);
  EXPECT_THAT(tool->sent, testing::ElementsAre("hello"));
}

TEST_F(GuiTest, IsDrawnOverTheScreen) {
  const Texture& drawn = client.Of<Drawing>().Draw();
  int red = 0, lit = 0;
  for (size_t i = 0; i < drawn.pixels.size(); i += 4) {
    lit += drawn.pixels[i + 1] > 100;
    red += drawn.pixels[i] > 150 && drawn.pixels[i + 1] < 60 && drawn.pixels[i + 2] < 60;
  }
  EXPECT_GT(red, 10);
  EXPECT_GT(lit, 50);
  client.Of<Gui>().passes.Clear();
  client.Frame(0.02);
  const Texture& clear = client.Of<Drawing>().Draw();
  // One full byte a pixel, the alpha: the picture is opaque and otherwise holds no full channel.
  EXPECT_EQ(std::count(clear.pixels.begin(), clear.pixels.end(), 255), 320 * 200);
}

}  // namespace
}  // namespace engine
