/*
 * Checks that the player's settings reach the mixer, the music and the phone's vibration. The
 * tests change a switch or a volume in the data and then read the mixer's level, a sound source or
 * the device's record of pulses. Each one starts its own client, so no setting carries over.
 */
#include <gtest/gtest.h>

#include "core/services/ExtensionsBase.h"
#include "data/values/DataBool.h"
#include "economy/resources/DataResource.h"
#include "engine/content/Resources.h"
#include "engine/device/Device.h"
#include "engine/sound/Mixer.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundSource.h"
#include "media/music/IMusic.h"
#include "media/vibration/VibrationSystem.h"
#include "tests/support/TestClient.h"

namespace Morvik {
namespace {

DataBool* Switch(const std::string& name) {
  return ExtensionsBase::GetData<DataBool>(ReferenceType::Bools, "bools.settings." + name);
}
DataResource* Volume(const std::string& name) {
  return ExtensionsBase::GetData<DataResource>(ReferenceType::Resources,
                                               "resources.settings." + name + ".volume");
}
// Reads from the mixer asset itself, so it shows what the settings have written there.
float Level(std::string_view parameter) {
  return engine::Resources::Load<engine::Mixer>("Sounds/Mixers/Master")->Get(parameter);
}

TEST(PlayerOptions, TheSwitchSilencesSoundsWhereThereIsNoVolume) {
  TestClient client;
  client.Run(0.5);
  EXPECT_EQ(Level("MusicVolume"), 0);
  for (auto [on, level] : {std::pair{false, -80}, {true, 0}}) {
    Switch("sound")->Set(on);
    EXPECT_NEAR(Level("SoundVolume"), level, 0.001);
  }
  Volume("music")->Set(0);
  // The level is 20 * ln(volume). For 0 that would be minus infinity; -184.2 is 20 * ln(0.0001),
  // the value at which it stops.
  EXPECT_NEAR(Level("MusicVolume"), -184.2, 0.01);
}

TEST(PlayerOptions, AVolumeTakesThePlaceOfTheSwitch) {
  // This file adds a volume for sounds, which the test above does without. Once it exists the
  // switch no longer counts: the level is 20 * ln(0.5) = -13.86 and not -80.
  TestClient client({.files = {{"SystemInstantiator/ReferencesContainer.json", R"({
      "template": "common:SystemInstantiator/ReferencesContainer",
      "ReferencesContainer": {"resources": {"items": ["...", {"id": "resources.settings.sounds.volume", "defaultValue": 0.5}]}}})"}}});
  client.Run(0.5);
  Switch("sound")->Set(false);
  EXPECT_NEAR(Level("SoundVolume"), -13.86, 0.01);
  // 3 is limited to 1, and ln(1) is 0.
  Volume("sounds")->Set(3);
  EXPECT_EQ(Level("SoundVolume"), 0);
}

TEST(PlayerOptions, MusicThatIsSwitchedOnAgainStartsFromItsBeginning) {
  TestClient client;
  client.Run(0.5);
  BehaviourBase::MusicController()->Play("menu");
  Ref<engine::SoundSource> menu = client.driver.Get<engine::SoundSource>("Music/Menu");
  menu->SetLoop(false);  // so that its end shows where it began
  client.Frame(5);
  Switch("music")->Set(false);
  EXPECT_FALSE(menu->IsPlaying());
  Switch("music")->Set(true);
  // Had the music gone on from second 5, it would have ended long before this point.
  client.Frame(menu->Clip()->Length() - 0.1);
  EXPECT_TRUE(menu->IsPlaying());
  client.Frame(0.2);
  EXPECT_FALSE(menu->IsPlaying());
}

TEST(PlayerOptions, APhoneVibratesUnlessThePlayerHasSaidNo) {
  TestClient client({.phone = true});
  Ref<IVibrationSystem> vibration = BehaviourBase::VibrationSystem();
  vibration->Vibrate(10);
  client.Run(0.5);
  vibration->Vibrate({VibroPattern(500, 4), VibroPattern(300, 4)});
  client.Run(0.2);
  // The 500 is still running, so this pattern replaces the waiting 300, which is missing from the
  // record.
  vibration->Vibrate({VibroPattern(99.9f, 4), VibroPattern(31, 4)});
  client.Run(1);
  Switch("vibration")->Set(false);
  vibration->Vibrate(200);
  // Switched on again, so that it is the platform alone that stops the next one.
  Switch("vibration")->Set(true);
  client.Of<engine::Device>().platform = engine::Platform::Linux;
  vibration->Vibrate(200);

  std::vector<int64_t> pulses;
  for (const engine::Device::Vibration& pulse : client.Of<engine::Device>().Vibrations())
    pulses.push_back(pulse.pattern.back());
  // 10 is raised to 30 while 31 stays, and 99.9 loses its fraction. Neither 200 appears.
  EXPECT_EQ(pulses, std::vector<int64_t>({30, 500, 99, 31}));
}

}  // namespace
}  // namespace Morvik
