/*
 * Tests how keys, mouse, fingers and game pads become named buttons and axes. What a device does
 * is handed to Input first and shows in its answers after the next client frame, so the tests
 * alternate between the two. The fixture plays with the common bindings, while the last test
 * writes bindings of its own to see how a project's are merged with them.
 */
#include "engine/device/Bindings.h"

#include <SDL2/SDL.h>
#include <gmock/gmock.h>

#include "engine/device/GamePads.h"
#include "engine/device/Input.h"
#include "tests/support/ContentFolder.h"

namespace engine {
namespace {

using testing::ElementsAre;

// With the common bindings.
class BindingsTest : public testing::Test {
 protected:
  // Of the next frame: h for held, p for pressed, r for released.
  std::string Next(std::string_view button) {
    // The frame comes first, since a press or release given before it is not visible until then.
    client.Frame(0.1);
    return std::string(input.IsHeld(button) ? "h" : "") + (input.WasPressed(button) ? "p" : "") +
           (input.WasReleased(button) ? "r" : "");
  }
  float NextAxis(std::string_view name) {
    client.Frame(0.1);
    return input.Axis(name);
  }

  Client client;
  // Initialized from client, so it has to stay declared after it.
  Input& input = client.Of<Input>();
};

TEST_F(BindingsTest, AButtonIsHeldWhileAnyOfItsKeysIs) {
  input.Press(Key::Space);
  EXPECT_EQ(Next("Jump"), "hp");
  input.Press(Key::PadSouth);
  // The second key adds no new press, as the button was held already; likewise the first release
  // below is no release of the button.
  EXPECT_EQ(Next("Jump"), "h");
  input.Release(Key::Space);
  EXPECT_EQ(Next("Jump"), "h");
  input.Release(Key::PadSouth);
  EXPECT_EQ(Next("Jump"), "r");
  EXPECT_EQ(Next("Jump"), "");
}

TEST_F(BindingsTest, WritingPressesNothing) {
  input.Press(Key::E);
  EXPECT_EQ(Next("Use"), "hp");
  input.SetWantsText(true);
  input.Press(Key::D);
  // Wanting text releases the E that is still down, and the D pressed meanwhile moves no axis.
  // Escape gets through nevertheless.
  EXPECT_EQ(Next("Use"), "r");
  EXPECT_EQ(input.RawAxis("Horizontal"), 0);
  input.Press(Key::Escape);
  EXPECT_EQ(Next("Cancel"), "hp");
}

TEST_F(BindingsTest, KeysMoveAnAxisSmoothlyAlsoInAPause) {
  // Game time stands still, yet the axis moves by 0.3 in a frame of 0.1 seconds, which is 3 per
  // second, and stops at 1.
  client.clock.SetScale(0);
  input.Press(Key::D);
  for (float value : {0.3f, 0.6f, 0.9f, 1.0f, 1.0f}) {
    EXPECT_NEAR(NextAxis("Horizontal"), value, 1e-5f);
    EXPECT_EQ(input.RawAxis("Horizontal"), 1);
  }
  input.Press(Key::Left);  // both: as none
  EXPECT_NEAR(NextAxis("Horizontal"), 0.7f, 1e-5f);
  EXPECT_EQ(input.RawAxis("Horizontal"), 0);
  input.Release(Key::D);
  // With only Left held the direction turns round. The remaining 0.7 is dropped at once and the
  // axis starts from 0, giving -0.3 rather than 0.4.
  EXPECT_NEAR(NextAxis("Horizontal"), -0.3f, 1e-5f);
  EXPECT_EQ(input.Axis("Vertical"), 0);
}

TEST_F(BindingsTest, TheMouseGivesItsWayOnce) {
  input.MoveMouse({500, 500});
  // The first position has nothing to be compared with, so it is no movement.
  EXPECT_EQ(NextAxis("Mouse_X"), 0);
  input.MoveMouse({520, 490});
  input.TurnWheel({0, 2});
  // A pixel counts 0.1: 520 - 500 gives 2, and 490 - 500 gives -1 on the other axis.
  EXPECT_FLOAT_EQ(NextAxis("Mouse_X"), 2);
  EXPECT_FLOAT_EQ(input.RawAxis("Mouse_Y"), -1);
  EXPECT_FLOAT_EQ(input.Axis("Mouse_Scroll"), 0.2f);
  EXPECT_EQ(NextAxis("Mouse_X"), 0);

  input.cursorMode = CursorMode::Locked;
  input.MoveMouse({0, 0});
  // While the cursor is locked only shifts count, not positions, and a press makes no touch.
  input.ShiftMouse({-3000, 0});
  input.Press(Key::Primary);
  EXPECT_FLOAT_EQ(NextAxis("Mouse_X"), -300);
  EXPECT_EQ(input.PointerPosition(), (Vector2{540, 960}));
  EXPECT_TRUE(input.WasPressed("Fire1"));
  EXPECT_TRUE(input.Touches().empty());
  input.cursorMode = CursorMode::Free;
  input.MoveMouse({520, 490});  // it shows again where it was
  EXPECT_EQ(NextAxis("Mouse_X"), 0);
}

TEST_F(BindingsTest, WithoutMultiTouchOnlyTheFirstFingerCounts) {
  input.multiTouch = false;
  input.BeginTouch(0, {10, 0});
  input.BeginTouch(1, {20, 0});
  client.Frame(0.02);
  EXPECT_EQ(input.Touches().size(), 1u);
  input.EndTouch(0, {10, 0});
  // The second finger does not take over when the first one leaves. One frame shows the end of the
  // first, and the next has no touches.
  input.MoveTouch(1, {30, 0});
  client.Frame(0.02);
  client.Frame(0.02);
  EXPECT_TRUE(input.Touches().empty());
}

TEST_F(BindingsTest, APadComesPlaysAndIsPulledOut) {
  GamePads pads(input);
  const int index =
      SDL_JoystickAttachVirtual(SDL_JOYSTICK_TYPE_GAMECONTROLLER, SDL_CONTROLLER_AXIS_MAX, 15, 0);
  ASSERT_GE(index, 0) << SDL_GetError();
  auto read = [&] {
    // Empties SDL's queue before the frame, so that all that has happened to the pad is seen in
    // that frame.
    for (SDL_Event event; SDL_PollEvent(&event);) pads.Take(event);
    client.Frame(0.1);
  };
  read();
  // SDL finds only opened joysticks by their instance, so this also proves that the pads opened
  // the new one.
  SDL_Joystick* pad = SDL_JoystickFromInstanceID(SDL_JoystickGetDeviceInstanceID(index));
  ASSERT_TRUE(pad);
  // About 0.15 of the full way, too little to count.
  SDL_JoystickSetVirtualAxis(pad, SDL_CONTROLLER_AXIS_LEFTY, -5000);
  read();
  EXPECT_EQ(input.Axis("Vertical"), 0);

  SDL_JoystickSetVirtualAxis(pad, SDL_CONTROLLER_AXIS_LEFTY, -19660);
  SDL_JoystickSetVirtualAxis(pad, SDL_CONTROLLER_AXIS_RIGHTX, 32767);
  SDL_JoystickSetVirtualAxis(pad, SDL_CONTROLLER_AXIS_TRIGGERRIGHT, 32767);
  SDL_JoystickSetVirtualButton(pad, SDL_CONTROLLER_BUTTON_X, SDL_PRESSED);
  read();
  // SDL's axis is negative upwards. The stick is at 0.6 of its way, which fits a dead zone of 0.2:
  // (0.6 - 0.2) / (1 - 0.2) = 0.5.
  EXPECT_NEAR(input.Axis("Vertical"), 0.5f, 0.01f);
  EXPECT_NEAR(input.Axis("Mouse_X"), 9, 0.01f);
  EXPECT_TRUE(input.WasPressed("Fire1"));
  EXPECT_TRUE(input.WasPressed("Use"));

  SDL_JoystickDetachVirtual(index);
  read();
  EXPECT_EQ(input.Axis("Vertical"), 0);
  EXPECT_TRUE(input.WasReleased("Fire1"));
  EXPECT_TRUE(input.WasReleased("Use"));
}

TEST(Bindings, OfAProjectAddToTheCommonOnes) {
  ContentFolder content;
  content.Write("common/input.json",
                R"({"class": "Bindings", "buttons": {"Jump": ["Space"], "Use": ["E"]}})");
  content.Write("farm/input.json", R"({"class": "Bindings", "buttons": {"Jump": ["J"]}})");
  Client client(content.Settings("farm"));
  LogRecorder log;
  Input& input = client.Of<Input>();
  input.Press(Key::Space);
  input.Press(Key::E);
  client.Frame(0.02);
  // The project's keys for Jump replace the common Space, while Use, which it does not mention,
  // keeps E.
  EXPECT_FALSE(input.IsHeld("Jump"));
  EXPECT_TRUE(input.IsHeld("Use"));
  // Asked twice, but each unknown name is logged once.
  for (int i = 0; i < 2; i++) {
    EXPECT_FALSE(input.IsHeld("Fly"));
    EXPECT_EQ(input.Axis("Roll"), 0);
  }
  EXPECT_THAT(log.Texts(), ElementsAre("Error: There is no input button \"Fly\"",
                                       "Error: There is no input axis \"Roll\""));
}

}  // namespace
}  // namespace engine
