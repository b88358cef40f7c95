/*
 * Checks which debug messages reach the log and in which colour. The fixture feeds DebugTools a
 * channel list from content and records the engine's log, so each test logs through static calls
 * and compares the finished texts. Separate tests start their own clients to cover saved flags
 * across two starts and a start without content.
 */
#include "core/debug/DebugTools.h"

#include <gmock/gmock.h>

#include "core/debug/ColoredDebug.h"
#include "core/helpers/RichColor.h"
#include "tests/support/ContentFolder.h"
#include "tests/support/TestClient.h"

namespace Morvik {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using enum DebugSubject;

// DEV1 stands here twice, and the later entry counts: red and disabled. The None entry lends its
// blue to channels without an entry, such as SOUND.
constexpr const char* channels = R"({"DebugTools": {"owners": [
  {"subject": "None", "color": "#0000ff"},
  {"subject": "DEV1", "color": "#ffffff"},
  {"subject": "DEV1", "color": "#ff0000", "enabled": false},
  {"subject": "DEV2", "color": "#00ff00", "isMine": true},
  {"subject": "DEV3"}]}})";

// Counts its own conversions to text through the pointer, which shows whether a suppressed message
// was formatted at all.
struct Costly {
  int32_t* formatted;
  friend std::string ToText(const Costly& value) { return std::to_string(++*value.formatted); }
};

class DebugToolsTest : public testing::Test {
 protected:
  TestClient client{{.files = {{"SystemInstantiator/DebugTools.json", channels}}}};
  engine::LogRecorder log;
};

TEST_F(DebugToolsTest, ChannelsFilterAndColour) {
  int32_t formatted = 0;
  DebugTools::Log(DEV1, "{0}", Costly{&formatted});
  DebugTools::WarningTo(DEV1, DEV3, "{0}", Costly{&formatted});
  EXPECT_THAT(log.Texts(), IsEmpty());
  EXPECT_EQ(formatted, 0);

  auto* anna = engine::SceneObject::Create("Anna");
  // DEV1 is disabled, yet this passes because the addressee DEV2 is marked isMine; the warning to
  // DEV3 above was dropped. The error below passes a disabled channel too.
  DebugTools::LogTo(DEV1, DEV2, "hp {0}", 5);
  DebugTools::Error(anna, DEV1, "{0} is {1}", anna, DebugMode::Error);
  DebugTools::Warning(SOUND, "a stray { and {0}", 1);
  EXPECT_THAT(log.Texts(), ElementsAre("Log: <color=#FF0000><color=#00FF00>@DEV2</color> hp 5</color>",
                                       "Error: <color=#FF0000>Anna is Error</color>",
                                       "Warning: <color=#0000FF>a stray { and {0}</color>"));
  EXPECT_EQ(log.Lines()[1].context, anna);
}

TEST_F(DebugToolsTest, TheTemplateStandsInForADestroyedObject) {
  EXPECT_FALSE(DebugTools::Instance()->object->IsTemplate());
  engine::Scenes::Destroy(DebugTools::Instance()->object);
  client.driver.Frame();
  // Drops whatever was logged during the destruction, so that only the two calls below count.
  log.Clear();
  DebugTools::Log(DEV1, "off");
  DebugTools::Log(DEV2, "on");
  EXPECT_THAT(log.Texts(), ElementsAre("Log: <color=#00FF00>on</color>"));
  EXPECT_TRUE(DebugTools::Instance()->object->IsTemplate());
}

TEST(DebugToolsSettings, SavedFlagsHoldAtTheNextStart) {
  engine::TemporaryFolder data;
  const TestSetup setup{.files = {{"SystemInstantiator/DebugTools.json", channels}},
                        .dataFolder = data.Path()};
  {
    // The inner scope ends the first client before the second one starts on the same data folder.
    TestClient client(setup);
    std::vector<DebugSubjectSettings>& owners = DebugTools::Instance()->owners;
    // Indexes follow the content list: 2 is the later DEV1 entry, 3 is DEV2.
    owners[2].enabled = true;
    owners[3].enabled = false;
    owners.push_back({.subject = ART3D, .enabled = false});
    DebugTools::Instance()->Save();
  }
  TestClient client(setup);
  engine::LogRecorder log;
  // The saved flags switch DEV1 on and DEV2 off. ART3D has no entry in the content, so its saved
  // flag has no effect and it is written in the colour of None.
  for (DebugSubject channel : {DEV1, DEV2, ART3D}) DebugTools::Log(channel, "{0}", channel);
  EXPECT_THAT(log.Texts(),
              ElementsAre("Log: <color=#FF0000>DEV1</color>", "Log: <color=#0000FF>ART3D</color>"));
}

TEST(DebugToolsWithoutContent, WritesEverythingInWhite) {
  engine::ContentFolder empty;
  engine::Client client(empty.Settings());
  engine::LogRecorder log;
  DebugTools::Log(GD, "x");
  EXPECT_THAT(log.Texts(), ElementsAre("Log: <color=#FFFFFF>x</color>"));
}

TEST_F(DebugToolsTest, BracketsTakeTheirColours) {
  ColoredDebug::Log("a [b] c [d]", nullptr, {"red", "blue"});
  // Two brackets split the text into three parts, so two colours are needed. With one, the counts
  // are logged and the whole text takes the first colour; with none, it stays plain.
  ColoredDebug::Log("a [b] c [d]", nullptr, std::vector<std::string>{"red"});
  ColoredDebug::Log("[b]", nullptr, std::vector<std::string>{});
  ColoredDebug::Log("all", nullptr, RichColor::Lime);
  EXPECT_THAT(log.Texts(),
              ElementsAre("Log: a <color=red>b</color> c <color=blue>d</color>", "Log: Parts: 3; Colors: 1",
                          "Log: <color=red>a [b] c [d]</color>", "Log: Parts: 2; Colors: 0", "Log: [b]",
                          "Log: <color=lime>all</color>"));
}

}  // namespace
}  // namespace Morvik
