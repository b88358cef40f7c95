/*
 * Drives the in-game console with simulated keys, characters and clicks, then checks what it
 * shows, sends and keeps. The fixture starts a client, lets it run for half a second and looks the
 * console up as a service; its tests usually open it with the back quote before they type. The
 * ConsoleCapture tests build their own clients because they need another start: a recorder that is
 * in place before the console, a release build, or a file as the log.
 */
#include <gmock/gmock.h>

#include "core/console/FileDebug.h"
#include "core/console/RealtimeConsole.h"
#include "core/services/ExtensionsBase.h"
#include "economy/resources/DataResource.h"
#include "engine/device/Input.h"
#include "engine/device/Screen.h"
#include "engine/files/FileSystem.h"
#include "tests/support/Census.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/TestClient.h"

namespace Morvik {
namespace {

using engine::Key;
using testing::ElementsAre;
using testing::EndsWith;
using testing::IsEmpty;

class ConsoleTest : public testing::Test {
 protected:
  // The profile logs and sends messages while it loads.
  ConsoleTest() {
    // The clicks in the first test are computed from this height, so the two must change together.
    client.Of<engine::Screen>().height = 280;
    client.Run(0.5);
  }

  // As a keyboard does it: the key, and the character on it.
  void PressBackQuote() {
    client.Of<engine::Input>().Press(Key::BackQuote);
    client.driver.Type("`");
    client.Of<engine::Input>().Release(Key::BackQuote);
    client.driver.Frame();
  }
  void Send(const std::string& line) {
    client.driver.Type(line);
    client.driver.Press(Key::Enter);
  }
  void Click(float x, float yFromTop) {
    // The mouse position counts from the bottom, hence the subtraction: on a screen 280 high, 90
    // from the top becomes 190. The frame before the press lets the new position arrive first.
    client.Of<engine::Input>().MoveMouse({x, client.Of<engine::Screen>().Size().y - yFromTop});
    client.driver.Frame();
    client.driver.Press(Key::Primary);
  }

  TestClient client;
  // Must stay below the client: members are built in this order, and the lookup needs the service
  // the client brings.
  RealtimeConsole* console = ExtensionsBase::Instance<RealtimeConsole>(StaticType::Console);
};

TEST_F(ConsoleTest, OnePressIsOneChangeAndTypesNothing) {
  for (bool shown : {true, false, true}) {
    PressBackQuote();
    EXPECT_EQ(console->IsShown(), shown);
    EXPECT_EQ(console->CurrentCheat(), "");
  }
  client.driver.Type("timescale 0.5");
  // This click has to submit the typed line. Its effect is measured on the clock: at scale 0.5, a
  // wait of 0.2 s moves game time by 0.1 s.
  Click(1080 - 150, 280 / 4 + 20);
  const double before = client.clock.NowExact();
  client.driver.Wait(0.2);
  EXPECT_NEAR(client.clock.NowExact() - before, 0.1, 1e-6);
  Click(1080 - 60, 280 / 4 + 20);
  EXPECT_FALSE(console->IsShown());
}

TEST_F(ConsoleTest, WhatIsTypedIntoItDoesNotSteerTheGame) {
  auto& input = client.Of<engine::Input>();
  // The second round holds the same key with the console closed and expects a moved axis, which
  // proves that the zero of the first round comes from the console and not from a dead key.
  for (const bool shown : {true, false}) {
    PressBackQuote();
    client.driver.Frame();
    input.Press(Key::D);
    client.driver.Wait(0.2);
    EXPECT_EQ(input.Axis("Horizontal") == 0, shown);
    input.Release(Key::D);
    client.driver.Wait(0.5);
  }
}

TEST_F(ConsoleTest, SendsCommandsToEverybody) {
  // The message carries the command, a number and a text. A single argument becomes the number if
  // it reads as one, otherwise the text with number 0, as with "1,5". With two arguments the first
  // is the text and the second the number, so "7 x" gives text 7 and number 0; a third is dropped.
  // Case does not matter, and a null expectation means the line is refused.
  const std::pair<const char*, const char*> cases[] = {
      {"setmap 3", "Cheat SetMap, 3, "},
      {"EXPA gold 50.5 more", "Cheat Expa, 50.5, gold"},
      {"Expa gold", "Cheat Expa, 0, gold"},
      {"expa 1,5", "Cheat Expa, 0, 1,5"},
      {"expa 7 x", "Cheat Expa, 0, 7"},
      {"debug", "Cheat Debug, 0, "},
      {"none", nullptr},
      {"7", nullptr},
      {"fly 1", nullptr},
  };
  PressBackQuote();
  for (auto [line, expected] : cases) {
    // Created anew for each line, so that the texts compared below belong to this line alone.
    MessageRecorder messages(StaticType::UI);
    Send(line);
    if (expected) {
      EXPECT_THAT(messages.Texts(), ElementsAre(expected));
    } else {
      EXPECT_THAT(messages.Texts(), IsEmpty());
      EXPECT_THAT(console->VisibleLines().back(),
                  EndsWith(line + std::string("<color=red> - not found!</color>")));
    }
  }
  EXPECT_FALSE(console->DebugOn());
}

TEST_F(ConsoleTest, SetsAResourceOfThePlayer) {
  PressBackQuote();
  Send("resources resources.soft 500");
  // An unknown resource name must neither break the console nor touch the value set before it.
  Send("resources unknown 7");
  EXPECT_EQ(ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.soft")->Value(), 500);
}

TEST_F(ConsoleTest, NoLetterIsLostWhenTheHintsAppear) {
  PressBackQuote();
  // The letters go straight to the input with no frame in between, so one frame has to take in all
  // four.
  for (const char* letter : {"t", "i", "m", "e"}) client.Of<engine::Input>().Type(letter);
  client.driver.Frame();
  EXPECT_EQ(console->CurrentCheat(), "time");
}

TEST_F(ConsoleTest, ForgetsWhatCanNoLongerBeSeen) {
  const size_t before = engine::Census::Take().records;
  // Three thousand lines may leave at most a thousand more records than before, so old lines have
  // to be released while the newest stays visible.
  for (int32_t i = 1; i <= 3000; i++) console->Reaction(Message::Debug, {"line " + std::to_string(i)});
  client.driver.Frame();
  EXPECT_LE(engine::Census::Take().records, before + 1000);
  EXPECT_THAT(console->VisibleLines().back(), EndsWith("line 3000"));
}

TEST_F(ConsoleTest, ArrowsRecallInARing) {
  PressBackQuote();
  // Pressed while nothing has been sent yet: it must not upset the recall that follows.
  client.driver.Press(Key::Up);
  for (const char* line : {"a", "b", "c"}) Send(line);
  std::string recalled;
  // After sending a, b and c, Down wraps to the oldest, a; Up wraps back to c, the next Up gives
  // b, and Down returns to c.
  for (Key key : {Key::Down, Key::Up, Key::Up, Key::Down}) {
    client.driver.Press(key);
    recalled += console->CurrentCheat();
  }
  EXPECT_EQ(recalled, "acbc");
}

TEST_F(ConsoleTest, TabGoesThroughTheHintsAndTypingGoesOnBehindThem) {
  PressBackQuote();
  client.driver.Type("s");
  EXPECT_THAT(console->CurrentHints(), ElementsAre("suicide", "setmap"));
  // Two hints and four presses: the third press has to wrap round to the first hint.
  for (const char* hint : {"suicide", "setmap", "suicide", "setmap"}) {
    client.driver.Press(Key::Tab);
    EXPECT_EQ(console->CurrentCheat(), hint);
  }
  client.driver.Type(" 2");
  EXPECT_EQ(console->CurrentCheat(), "setmap 2");
  EXPECT_THAT(console->CurrentHints(), IsEmpty());
  client.driver.Press(Key::Enter);
  // With the space typed, the hints go on to values for the command.
  client.driver.Type("timescale ");
  EXPECT_THAT(console->CurrentHints(), testing::Contains("timescale 0.5"));
}

TEST_F(ConsoleTest, ShowsAsMuchOfTheLogAsTheScreenHasRoomFor) {
  // Forty lines are more than the tallest screen below shows, so the height sets the limit and not
  // the length of the log.
  for (int i = 1; i <= 40; i++) engine::Log::Info("line " + std::to_string(i), console);
  // The heights go down to no room at all and up again, so lines hidden on a tiny screen have to
  // come back.
  for (auto [height, lines] :
       {std::pair{1080, 16u}, {1920, 31u}, {140, 1u}, {136, 0u}, {10, 0u}, {720, 10u}}) {
    client.Of<engine::Screen>().height = height;
    client.driver.Frame();
    EXPECT_EQ(console->VisibleLines().size(), lines) << height;
  }
  EXPECT_THAT(console->VisibleLines().back(),
              EndsWith("] </color>line 40 from <color=yellow>Console</color>"));
}

TEST(ConsoleCapture, ForwardsEveryLineAlsoWhenTheConsoleIsGone) {
  engine::Client client;
  // Installed before the console, so it receives only what the console passes on. It must count
  // the same warning twice, once with the console alive and once after its destruction.
  engine::LogRecorder log;
  auto* console = engine::SceneObject::Create("Console")->Add<RealtimeConsole>();
  engine::Log::Warning("seen");
  EXPECT_THAT(console->VisibleLines(),
              ElementsAre(EndsWith("Console<color=green> awake!</color>"), EndsWith("seen")));
  engine::Scenes::Destroy(console->object);
  client.Frame(0.02);
  engine::Log::Warning("seen");
  EXPECT_EQ(log.Count("seen"), 2);
}

TEST(ConsoleCapture, AReleaseBuildHasNoConsole) {
  TestClient client({.release = true});
  // The component still exists in the scenes, but it is not registered as a service, ignores the
  // key and collects no lines.
  auto* console = client.scenes.First<RealtimeConsole>(true);
  engine::Log::Info("unseen");
  client.driver.Press(Key::BackQuote);
  EXPECT_FALSE(ExtensionsBase::Exists(StaticType::Console));
  EXPECT_FALSE(console->IsShown());
  EXPECT_THAT(console->VisibleLines(), IsEmpty());
}

TEST(ConsoleCapture, FileDebugWritesLinesWithTheirStacks) {
  // Declared before the client, so the folder is removed only after the client that logs into it
  // is gone.
  engine::TemporaryFolder folder;
  engine::Client client;
  client.log.Replace(FileDebug(folder.Path() + "/log"));
  engine::Log::Info("hello", engine::SceneObject::Create("Anna"));
  std::string written;
  // Read straight after the call, without a frame, so the line must already have reached the file.
  engine::FileSystem::Read(folder.Path() + "/log", written);
  EXPECT_THAT(written, testing::MatchesRegex("hello from Anna\n.+\n\n"));
}

}  // namespace
}  // namespace Morvik
