/*
 * Tries sounds, music, tweens and effects together in a running client. One test clicks through
 * the Media scene and looks for the clips and movements that each button should cause. The other
 * repeats the same busy minute and demands that the number of living things stays the same.
 */
#include <gtest/gtest.h>

#include "core/messages/Message.h"
#include "core/services/BehaviourBase.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundSource.h"
#include "media/effects/Effects.h"
#include "media/music/IMusic.h"
#include "media/sound/SoundGetter.h"
#include "media/tweens/ITweenAnimation.h"
#include "media/tweens/TweenEngineAPI.h"
#include "media/tweens/TweenExtensions.h"
#include "tests/support/Census.h"
#include "tests/support/RunLength.h"
#include "tests/support/TestClient.h"

namespace Morvik {
namespace {

TEST(MediaScene, EachButtonDoesItsThing) {
  TestClient client({.scene = "Media"});
  client.Run(2.1);
  // Counts the sources that are playing a clip whose name begins like this, so that numbered
  // variants of a sound count as one.
  auto plays = [&](const std::string& clip) {
    return std::ranges::count_if(client.scenes.All<engine::SoundSource>(), [&](engine::SoundSource* source) {
      return source->IsPlaying() && source->Clip()->name.starts_with(clip);
    });
  };
  for (auto [button, clip] : {std::pair{"Ring", "Chime"},
                              {"Call", "Coming"},
                              {"Walk", "footstep"},
                              {"Calm", "Menu"},
                              {"Lively", "Fast"}}) {
    client.driver.Click(button);
    EXPECT_EQ(plays(clip), 1) << button;
    client.Run(0.14);
    EXPECT_EQ(plays("Click"), 1) << button;
  }
  // The clicks come faster than the button's animation ends. Its scale must return to exactly 1,
  // so no tween may start from the swollen size that another one left.
  for (int32_t i = 0; i < 10; i++) client.driver.Click("Walk");
  client.Run(0.5);
  EXPECT_EQ(client.driver.Find("Walk")->transform->LocalScale(), engine::Vector3::One());

  client.driver.Click("Blow");
  client.Run(0.1);
  client.driver.Click("Strike");
  client.driver.Click("Pulse");
  client.Run(0.1);
  EXPECT_GT(client.driver.Find("Crate")->transform->LocalScale().x, 1.2);
  EXPECT_TRUE(client.driver.IsActive("Sparks(Clone)"));
  client.Picture("media");
}

TEST(MediaScene, NothingGrows) {
  TestClient client;
  Ref<engine::Transform> button = engine::SceneObject::Create("Button")->transform;
  Ref<SoundGetter> click = New<SoundGetter>("ui", "ui_button_click");
  Ref<TweenEngineAPI> tweens = client.scenes.First<TweenEngineAPI>();
  int32_t sequence = 0;
  // Plays 600 frames of 0.1 seconds. The music changes every 50 frames, the button is tweened
  // every 4, and an effect and a sequence start every 10. All of these periods fit evenly into
  // 600, so each minute ends in the same phase and the counts can be compared exactly.
  auto minute = [&] {
    for (int32_t frame = 0; frame < 600; frame++) {
      if (frame % 50 == 0) BehaviourBase::MusicController()->Play(frame % 100 ? "fast" : "menu");
      if (frame % 4 == 0) TweenExtensions::TweenScale(button, {click.Get(), [&] { click->Play(); }});
      if (frame % 10 == 0) {
        client.scenes.First<Effects>()->Play(HitType::Bullet, nullptr, {}, {});
        // The previous sequence is ended before the next begins, so they don't pile up; at first
        // the number is 0 and none has been made here.
        tweens->Kill(sequence);
        sequence = tweens->CreateSequence(
            {tweens->AnimLocalMoveX(button, 5, 0.3f, false), tweens->AnimLocalMoveX(button, 0, 0.3f, false)},
            -1);
      }
      client.Frame(0.1);
    }
    return std::pair(engine::Census::Take(), tweens->LiveCount());
  };
  // The first minute is the measure, because pools and caches may still fill during it.
  const auto first = minute();
  for (int32_t i = engine::RunLength(1, 59); i > 0; i--) ASSERT_EQ(minute(), first);
}

}  // namespace
}  // namespace Morvik
