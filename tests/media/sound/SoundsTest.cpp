/*
 * Tests the sound service, which takes a source from its pool, sets it up for a clip and a mixer
 * group, and takes it back when the sound has ended. Reuse is judged by comparing references, so
 * the order of plays and the time between them matter. The mixer levels set by options, and the
 * components that pass on volume or announce a source, are covered as well.
 */
#include <gmock/gmock.h>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "data/options/OptionType.h"
#include "engine/content/Resources.h"
#include "engine/sound/Mixer.h"
#include "engine/sound/Sound.h"
#include "engine/ui/widgets/Slider.h"
#include "media/sound/ISounds.h"
#include "media/sound/SoundGetter.h"
#include "media/sound/Sounds.h"
#include "media/sound/players/ItemAudioSource.h"
#include "tests/support/Census.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/TestClient.h"

namespace Morvik {
namespace {

class SoundService : public testing::Test {
 protected:
  static constexpr int32_t click = 12, chime = 904;  // the chime lasts half a second

  TestClient client;
  Ref<Sounds> sounds = client.scenes.First<Sounds>();
};

TEST_F(SoundService, ASourceIsSetUpByItsMixerAndComesBackForTheNextSound) {
  Ref<engine::SoundSource> step = sounds->Play(901, {engine::Vector3(1, 2, 3)});
  EXPECT_TRUE(step->IsPlaying());
  EXPECT_EQ(step->transform->Position(), engine::Vector3(1, 2, 3));
  EXPECT_EQ(step->group->name, "World");
  EXPECT_EQ(step->spatialBlend, 1);
  // Left changed on purpose: the next user of the source must get a pitch of 1 again.
  step->SetPitch(2);

  // Sources must come back even while game time stands still, as in a pause.
  client.clock.SetScale(0);
  client.Run(1.1);
  EXPECT_FALSE(step->object->IsActive());
  EXPECT_EQ(sounds->Play(click, {}), step);
  EXPECT_TRUE(step->IsPlaying());
  EXPECT_EQ(step->group->name, "Interface");
  EXPECT_EQ(step->spatialBlend, 0);
  EXPECT_EQ(step->Pitch(), 1);
}

TEST_F(SoundService, KeptAndDestroyedSourcesAreNotHandedOut) {
  Ref<engine::SoundSource> kept = sounds->Play(click, {});
  // Passing the source with true keeps it out of the pool after its sound has ended.
  sounds->Play(chime, {kept, true});
  Ref<engine::SoundSource> lost = sounds->Play(click, {});
  client.Run(1.1);
  engine::Scenes::Destroy(lost->object);
  // One source is kept and the other destroyed, so the service must skip both and still find one.
  engine::SoundSource* next = sounds->Play(click, {});
  ASSERT_TRUE(next);
  EXPECT_NE(next, kept);
}

TEST_F(SoundService, OneSoundOfTheInterfaceStartsOnceAFrame) {
  constexpr int32_t step = 901;
  const auto* first = sounds->Play(click, {});
  // A second click in the same frame gets the source already playing. Another sound is not held
  // back, nor is a step of the world.
  EXPECT_EQ(sounds->Play(click, {}), first);
  EXPECT_NE(sounds->Play(chime, {}), first);
  EXPECT_NE(sounds->Play(step, {}), sounds->Play(step, {})) << "two people walk";
  client.driver.Frame();
  EXPECT_NE(sounds->Play(click, {}), first);
}

TEST_F(SoundService, WhatIsUnknownIsReportedOrFallsBack) {
  engine::LogRecorder log;
  EXPECT_FALSE(sounds->Play(4711, {}));
  EXPECT_EQ(log.Count("ID: 4711"), 1);
  EXPECT_FALSE(sounds->GetClip(4711));
  // The click normally belongs to "Interface". A group that does not exist sends it to "World".
  EXPECT_EQ(sounds->Play(sounds->GetClip(click), {"Choir"})->group->name, "World");
  EXPECT_TRUE(SoundGetter("nowhere", "x").Play().empty());
  EXPECT_EQ(log.Count("Container is null, Sounds/Containers/nowhere"), 1);
  log.Clear();
  // A getter with nothing set is passed over without a word in the log, unlike one with a wrong
  // container.
  ExtensionMethods::SafePlay(New<SoundGetter>());
  EXPECT_TRUE(log.Lines().empty());
}

TEST_F(SoundService, NothingIsHeardUntilThePlayersOptionsAreKnown) {
  // The master starts at -80 dB and is raised to 0 during the first second.
  EXPECT_EQ(sounds->master->Get("SoundVolume"), -80);
  client.Run(1);
  EXPECT_EQ(sounds->master->Get("SoundVolume"), 0);
}

TEST_F(SoundService, AnOptionSetsTheMixerParameterOfItsName) {
  // Half volume gives 10 * ln(50 / 100) = -6.93 dB. Zero has no finite logarithm and ends at the
  // floor of -80. The other parameter must stay as it was.
  for (auto [value, level] : {std::pair{50.f, -6.93f}, {0.f, -80.f}, {100.f, 0.f}}) {
    sounds->Reaction(Message::OptionChanged, {value, OptionType::MusicSound});
    EXPECT_NEAR(sounds->master->Get("MusicSound"), level, 0.01);
    EXPECT_EQ(sounds->master->Get("CommonSound"), 0);
  }
}

TEST_F(SoundService, ASliderSetsAllSourcesOfItsContainer) {
  engine::SceneObject* panel = client.Make(R"({
    "Slider": {"changed": "AudioSourceContainer.SetVolume"},
    "AudioSourceContainer": {"type": "Sound3D", "audioSources": ["Wind", null, "Rain"]},
    "children": {"Wind": {"SoundSource": {}}, "Rain": {"SoundSource": {}}, "Voice": {"SoundSource": {}}}})");
  panel->Get<engine::Slider>()->SetValue(0.25f);
  std::vector<float> volumes;
  for (auto* source : panel->GetAllBelow<engine::SoundSource>()) volumes.push_back(source->Volume());
  // The null in the list is skipped, and "Voice", which is not listed, keeps its volume of 1.
  EXPECT_THAT(volumes, testing::ElementsAre(0.25f, 0.25f, 1));
}

TEST_F(SoundService, ASourceTellsItsSubscribersOfItselfWhenItStarts) {
  auto* item =
      client.Make(R"({"SoundSource": {}, "ItemAudioSource": {"type": "Speech", "audioSource": "."}})")
          ->Get<ItemAudioSource>();
  // The recorder has to be in place before the first frame, in which the message is sent.
  MessageRecorder messages(item);
  client.driver.Frame();
  const Params& told = messages.Last(Message::SetAudioSource);
  EXPECT_EQ(told.Get<engine::SoundSource>(), item->Audio());
  EXPECT_TRUE(item->Audio());
  EXPECT_EQ(told.Get<AudioSourceType>(), AudioSourceType::Speech);
  EXPECT_EQ(told.Get<IItemAudioSource>(), item);
}

TEST_F(SoundService, AStopLeavesAloneTheNextSoundOnItsSource) {
  auto* button = New<SoundGetter>("ui", "ui_button_click");
  Ref<SoundGetter> keep = button;
  HeldSources held = button->Play();
  ASSERT_EQ(held.size(), 1u);
  Ref<engine::SoundSource> source = held[0].Get();
  client.Run(1.1);
  ASSERT_EQ(sounds->Play(chime, {}), source);
  // The handle is empty as soon as the source serves another sound, so the stop below has nothing
  // to act on.
  EXPECT_FALSE(held[0].Get());
  button->Stop();
  client.Run(0.1);
  EXPECT_TRUE(source->IsPlaying());
}

TEST_F(SoundService, TwentyPlaysASecondNeedTwentyOneSourcesAtMost) {
  ASSERT_NEAR(sounds->GetClip(chime)->Length(), 0.5, 0.01);
  // Inactive sources are counted too, since those waiting in the pool were also created.
  auto count = [&] { return client.scenes.All<engine::SoundSource>(true).size(); };
  size_t before = count();
  Ref<SoundGetter> getter = New<SoundGetter>("sounds.containers.main", "chime");
  for (int32_t i = 0; i < 20 * 60; i++) {
    getter->Play();
    client.Frame(0.05);
  }
  // A source is back about a second after its start. At 20 plays a second some 20 are out at once,
  // and one more covers the moment of return; 1200 plays must not need more than that.
  EXPECT_LE(count() - before, 21u);
}

}  // namespace
}  // namespace Morvik
