/*
 * Covers the screenshot key and the development info, both run inside a simulated client. The
 * screenshot tests shrink the screen before the start, trigger a picture and look into the
 * client's data folder. The info tests move the clock or change the device and then read the
 * values back, either through the interface or from labels.
 */
#include <gmock/gmock.h>

#include "core/debug/DevelopmentInfo.h"
#include "core/messages/Message.h"
#include "engine/device/Device.h"
#include "engine/device/Input.h"
#include "engine/device/Screen.h"
#include "engine/files/FileSystem.h"
#include "engine/graphics/Texture.h"
#include "engine/ui/canvas/Label.h"
#include "tests/support/TestClient.h"
#include "world/input/ButtonKey.h"
#include "world/input/ButtonMode.h"

namespace Morvik {
namespace {

void ShrinkScreen(engine::Client& client) {
  client.Of<engine::Screen>().width = 40;
  client.Of<engine::Screen>().height = 30;
}

// Gives the file names found so far; the phone test relies on an empty list before the first
// picture.
std::vector<std::string> Screenshots(engine::Client& client) {
  std::vector<std::string> names;
  engine::FileSystem::List(client.settings.dataFolder + "/Screenshots", names);
  return names;
}

TEST(ScreenshotMaker, TheKeySavesAPictureAlsoInAPausedReleaseBuild) {
  TestClient client({.release = true, .prepare = ShrinkScreen});
  client.clock.SetUtc(1700000000);
  // Game time stands still, so the two pictures need distinct names without its help.
  client.clock.SetScale(0);
  client.driver.Press(engine::Key::F3);
  client.driver.Press(engine::Key::F3);
  ASSERT_THAT(Screenshots(client),
              testing::ElementsAre(testing::StartsWith("Screen_1700000000.0"), testing::_));
  EXPECT_EQ(
      engine::Texture::Read(client.settings.dataFolder + "/Screenshots/" + Screenshots(client)[0])->width,
      40);
}

TEST(ScreenshotMaker, OnAPhoneTheFifthFingerDoes) {
  TestClient client({.phone = true, .prepare = ShrinkScreen});
  client.clock.SetUtc(1700000000);
  // On a phone the key does nothing: the loop still expects no picture for the first four fingers.
  // The fifth takes one, and the sixth adds no other.
  client.driver.Press(engine::Key::F3);
  for (int32_t fingers = 1; fingers <= 6; fingers++) {
    client.Of<engine::Input>().BeginTouch(fingers, {10, 10});
    client.driver.Wait(0.06);
    EXPECT_EQ(Screenshots(client).size(), fingers >= 5 ? 1u : 0u) << fingers;
  }
}

TEST(DevelopmentInfoTest, AveragesWholeSecondsOfGameTime) {
  TestClient client;
  IDevelopmentInfo* info = BehaviourBase::DevelopmentInfo();
  client.driver.Wait(0.9);
  // No whole second has passed yet, so there is no average.
  EXPECT_EQ(info->AvgFPS(), 0);
  client.driver.Wait(0.2);
  EXPECT_NEAR(info->AvgFPS(), 50, 1);
  client.clock.SetScale(0.5f);
  client.driver.Wait(2);
  // At half speed a game second holds about twice the frames. The second one has about 5 frames at
  // full speed and 90 at half, 95 in all; averaged with the first 50 that makes 72.5.
  EXPECT_NEAR(info->AvgFPS(), 73, 3);
}

TEST(DevelopmentInfoTest, KnowsTheDevice) {
  TestClient client({.phone = true});
  IDevelopmentInfo* info = BehaviourBase::DevelopmentInfo();
  EXPECT_EQ(info->PlatformType(), PlatformType::Mobile);
  EXPECT_EQ(info->Platform(), "Android");
  EXPECT_TRUE(info->IsHighTier());
  // Changed after the start, so the tier has to follow the device's present memory.
  client.Of<engine::Device>().memoryMegabytes = 3000;
  EXPECT_FALSE(info->IsHighTier());
  // A platform set in the content wins over the phone the client runs on.
  auto* authored = client.Make(R"({"DevelopmentInfo": {"platformType": "WebGL"}})")->Get<DevelopmentInfo>();
  EXPECT_EQ(authored->PlatformType(), PlatformType::WebGL);
}

TEST(DevelopmentInfoTest, FillsAndSwitchesItsLabels) {
  TestClient client;
  auto* info = client
                   .Make(R"({"Rectangle": {}, "DevelopmentInfo": {"textCPU": "CPU", "textFPS": "FPS"},
                               "children": {"CPU": {"Label": {}}, "FPS": {"Label": {}}}})")
                   ->Get<DevelopmentInfo>();
  client.driver.Wait(0.5);
  EXPECT_EQ(client.driver.Text("CPU"), "Processor x8 2000GHz");
  // The label already has a rate after half a second, unlike AvgFPS, which waits for a whole one.
  EXPECT_EQ(client.driver.Text("FPS"), "50.00");
  // Releasing F9 changes nothing; pressing it toggles the FPS label and leaves the CPU label on.
  info->Reaction(Message::Button, {ButtonKey::F9, ButtonMode::Up});
  EXPECT_TRUE(info->textFPS->IsOn());
  info->Reaction(Message::Button, {ButtonKey::F9, ButtonMode::Down});
  EXPECT_FALSE(info->textFPS->IsOn());
  EXPECT_TRUE(info->textCPU->IsOn());
  info->Reaction(Message::Button, {ButtonKey::F9, ButtonMode::Down});
  EXPECT_TRUE(info->textFPS->IsOn());
}

}  // namespace
}  // namespace Morvik
