/*
 * Tests how Input spreads what happens over the frames, so that nothing is lost when much of it
 * comes between two of them. Events are given in order, and each client frame then takes as many
 * as can be told apart by a game that looks once per frame. The helpers of the fixture run those
 * frames themselves and write the states as short texts, so each call of them moves time on.
 */
#include "engine/device/Input.h"

#include <gmock/gmock.h>

#include "engine/objects/Text.h"
#include "engine/scene/Client.h"

namespace engine {
namespace {

using testing::ElementsAre;

class InputTest : public testing::Test {
 protected:
  // The states of a key in the next frames: held, pressed, released.
  std::string Frames(Key key, int count) {
    std::string states;
    for (int i = 0; i < count; i++) {
      client.Frame(0.02);
      // A frame without any state leaves just the space before it, so "r " means released and then
      // nothing.
      if (i) states += " ";
      if (input.IsHeld(key)) states += "h";
      if (input.WasPressed(key)) states += "p";
      if (input.WasReleased(key)) states += "r";
    }
    return states;
  }
  std::vector<std::string> Touches() {
    client.Frame(0.02);
    std::vector<std::string> touches;
    for (const Touch& touch : input.Touches()) {
      // Finger, phase, x and the change of x; the mouse appears as finger -1.
      touches.push_back(
          Text::Format("{0} {1} {2} {3}", touch.finger, touch.phase, touch.position.x, touch.delta.x));
    }
    return touches;
  }

  Client client;
  Input& input = client.Of<Input>();
};

TEST_F(InputTest, APressLandsWhereItWasMadeThoughThePointerMovesOn) {
  input.MoveMouse({10, 0});
  input.Press(Key::Primary);
  input.MoveMouse({50, 0});
  input.Release(Key::Primary);
  input.MoveMouse({90, 0});
  // The frame stops at the press, at 10. The move to 50 and the release wait for the next one, and
  // the move to 90 after that is not mixed into the end of the touch.
  EXPECT_THAT(Touches(), ElementsAre("-1 Began 10 10"));
  EXPECT_THAT(Touches(), ElementsAre("-1 Ended 50 40"));

  input.BeginTouch(0, {10, 0});
  input.MoveTouch(0, {50, 0});
  EXPECT_THAT(Touches(), ElementsAre("0 Began 10 0"));
  EXPECT_THAT(Touches(), ElementsAre("0 Moved 50 40"));
}

TEST_F(InputTest, KeysAreHeldFromThePressToTheRelease) {
  input.Press(Key::Escape);
  EXPECT_EQ(Frames(Key::Escape, 3), "hp h h");
  // Pressing a key that is down already, as a keyboard's repetition does, is no new press.
  input.Press(Key::Escape);  // a repetition
  EXPECT_EQ(Frames(Key::Escape, 1), "h");
  input.Release(Key::Escape);
  EXPECT_EQ(Frames(Key::Escape, 2), "r ");
}

TEST_F(InputTest, QuickTapsAreNotLost) {
  for (int i = 0; i < 2; i++) {
    input.Press(Key::Space);
    input.Release(Key::Space);
  }
  // Both taps came before the first frame. Their four events take a frame each, and the fifth
  // frame is empty.
  EXPECT_EQ(Frames(Key::Space, 5), "hp r hp r ");
}

TEST_F(InputTest, ButtonsHaveNames) {
  input.Bind("Jump", {Key::Space, Key::Secondary});
  EXPECT_FALSE(input.IsHeld("Jump"));
  input.Press(Key::Secondary);
  client.Frame(0.02);
  EXPECT_TRUE(input.WasPressed("Jump"));
  EXPECT_TRUE(input.IsHeld("Jump"));
  // Ends the hold without a release of the key itself.
  input.ReleaseAll();
  client.Frame(0.02);
  EXPECT_TRUE(input.WasReleased("Jump"));
}

TEST_F(InputTest, FingersComeMoveAndGo) {
  input.BeginTouch(3, {10, 0});
  EXPECT_THAT(Touches(), ElementsAre("3 Began 10 0"));
  // A finger also works as the primary key.
  EXPECT_TRUE(input.WasPressed(Key::Primary));
  input.MoveTouch(3, {15, 0});
  input.MoveTouch(3, {30, 0});
  input.BeginTouch(1, {100, 0});
  input.EndTouch(1, {100, 0});
  // The two moves are joined into one, from 10 to 30. Finger 1 came and went at once, so its end
  // is kept for the next frame.
  EXPECT_THAT(Touches(), ElementsAre("3 Moved 30 20", "1 Began 100 0"));
  EXPECT_EQ(input.PointerPosition(), (Vector2{30, 0}));
  EXPECT_THAT(Touches(), ElementsAre("3 Still 30 0", "1 Ended 100 0"));
  input.EndTouch(3, {40, 0});
  EXPECT_THAT(Touches(), ElementsAre("3 Ended 40 10"));
  EXPECT_TRUE(input.WasReleased(Key::Primary));
  // An ended touch is listed for one frame and then gone.
  EXPECT_THAT(Touches(), ElementsAre());
}

TEST_F(InputTest, ThePressedMouseIsAFingerWhereThereAreNone) {
  input.MoveMouse({10, 0});
  EXPECT_THAT(Touches(), ElementsAre());
  input.Press(Key::Primary);
  EXPECT_THAT(Touches(), ElementsAre("-1 Began 10 0"));
  input.MoveMouse({15, 0});
  EXPECT_THAT(Touches(), ElementsAre("-1 Moved 15 5"));
  input.Release(Key::Primary);
  EXPECT_THAT(Touches(), ElementsAre("-1 Ended 15 0"));
  // On a touch screen the mouse no longer stands in for a finger.
  input.SetTouchScreen(true);
  input.Press(Key::Primary);
  EXPECT_THAT(Touches(), ElementsAre());
}

TEST_F(InputTest, TypingKeepsItsOrder) {
  input.Type("a");
  input.Press(Key::Backspace);
  input.Release(Key::Backspace);
  input.Press(Key::Backspace);
  input.Type("b");
  client.Frame(0.02);
  // Four entries: "a", two backspaces and "b". The release between them makes none.
  ASSERT_EQ(input.Typing().size(), 4u);
  EXPECT_EQ(input.Typing()[2].key, Key::Backspace);
  EXPECT_EQ(input.Typing()[3].text, "b");
  client.Frame(0.02);
  EXPECT_TRUE(input.Typing().empty());
}

TEST_F(InputTest, KnowsForHowLongNobodyHasDoneAnything) {
  client.Run(5);
  EXPECT_NEAR(input.Rest(), 5, 0.1f);
  input.MoveMouse({3, 4});
  client.Run(1);
  EXPECT_NEAR(input.Rest(), 1, 0.1f);
  input.Press(Key::W);
  client.Run(3);  // held all the time
  // A held key counts as activity for as long as it is down, so the rest begins with the release.
  EXPECT_EQ(input.Rest(), 0);
  input.Release(Key::W);
  client.Run(2);
  EXPECT_NEAR(input.Rest(), 2, 0.1f);
}

}  // namespace
}  // namespace engine
