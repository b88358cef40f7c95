/*
 * Checks when footsteps sound and which prints they leave. StepsTest feeds foot numbers to a
 * survivor's step controller and then looks through the whole stage for playing footstep sources
 * and flat particles, so what one walk leaves behind counts in the next until it ends. Health, an
 * ability factor and a cheating game are added in mid-test to change the prints. The last test
 * measures steps by distance covered, with its own counter for the sounds.
 */
#include "engine/graphics/renderers/ParticleSystem.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundSource.h"
#include "media/sound/ISoundSettings.h"
#include "projects/skelvane/health/SimpleDamage.h"
#include "projects/skelvane/health/SimpleHPSystem.h"
#include "tests/units/Stage.h"
#include "units/animation/AnimatorSystemBase.h"
#include "units/looks/StepController.h"
#include "units/looks/StepControllerBase.h"
#include "world/flow/GameManager.h"

namespace Morvik {

namespace {

class CheatingGame : public GameManager {
  // With such a game in the scene, steps still sound but leave no prints.
  bool CheatBuild() override { return true; }
};

class CountedSounds : public engine::Component, public Subscriber, public virtual ISoundSettings {
 public:
  int32_t count = 0;
  void Play(const std::string&) override {}
  void Play(EffectTarget) override {}
  // Counts just the sounds played at a place; the other overloads do nothing.
  void Play(EffectTarget, const engine::Vector3&) override { count++; }
  void Reaction(Message, const Params&) override {}
};

class StepsTest : public testing::Test {
 protected:
  StepsTest() { stage.Run(0.5); }
  // So fast that all their sounds still play.
  void Walk(std::initializer_list<int32_t> feet) {
    for (int32_t foot : feet) {
      steps->Step(foot);
      // Lets 2 ms pass for a foot, so five feet and the closing frame take 12 ms, and Sounds()
      // still finds the first one playing.
      stage.Frame(0.002);
    }
    stage.Frame(0.002);
  }
  std::vector<engine::ParticleSystem::Particle> Prints() {
    std::vector<engine::ParticleSystem::Particle> prints;
    for (auto* effect : stage.scenes.All<engine::ParticleSystem>()) {
      // Prints are told from other effects by lying flat, and are gathered over whichever systems
      // hold them.
      if (effect->liesFlat && effect->IsOn())
        prints.insert(prints.end(), effect->Particles().begin(), effect->Particles().end());
    }
    return prints;
  }
  int64_t Sounds() {
    return std::ranges::count_if(stage.scenes.All<engine::SoundSource>(), [](engine::SoundSource* source) {
      // Counts what is playing at this moment, not what has been played, so it must be called soon
      // after a Walk.
      return source->IsPlaying() && source->Clip()->name.starts_with("footstep");
    });
  }
  void ExpectPrints(size_t count, const engine::Color& color, float seconds) {
    EXPECT_EQ(Prints().size(), count);
    for (const auto& print : Prints()) {
      EXPECT_EQ(print.color, color);
      EXPECT_EQ(print.lifetime, seconds);
    }
    // Looks 0.3 s before the end of the prints' life and 0.2 s after it: for 4 s, at 3.7 and 4.2.
    // The ground is then clear, and the next walk can be counted from zero.
    stage.Run(seconds - 0.3);
    EXPECT_EQ(Prints().size(), count);
    stage.Run(0.5);
    EXPECT_TRUE(Prints().empty());
  }

  // The order of these three matters: the survivor is put on the stage, and the steps are taken
  // from the survivor.
  Stage stage{"skelvane"};
  Ref<engine::SceneObject> survivor = stage.Put("Models/Units/Survivor");
  Ref<StepControllerBase> steps = survivor->Get<StepControllerBase>();
};

TEST_F(StepsTest, EachNewFootSoundsAndLeavesAPrintThatTellsOfWounds) {
  // A repeated foot is passed over, so 0, 0, 1, 1, 0 makes three steps. The last foot is then 0,
  // and the 1 that begins the next walk counts as new.
  Walk({0, 0, 1, 1, 0});
  EXPECT_EQ(Sounds(), 3);
  ExpectPrints(3, {0, 1, 0, 1}, 4);

  const engine::Color blood = {138 / 255.0f, 3 / 255.0f, 3 / 255.0f, 1};
  auto* hitPoints = stage
                        .Make(R"({"children": {"Model": {
      "SettingsContainer": {"settings": {"list": [{"settingName": "HP", "value": [0, 100, 100]}]}},
      "children": {"HitPoints": {"SimpleHPSystem": {}}}}}})")
                        ->GetBelow<SimpleHPSystem>();
  auto* blows = stage.Make(R"({"SimpleDamage": {}})")->Get<SimpleDamage>();
  stage.Step();
  steps->Init(hitPoints);
  // Takes 10 of the 100 points. From here on the prints are blood-coloured and last 8 s instead of
  // 4.
  hitPoints->ProcessDamage(blows, 10, false);
  Walk({1, 0});
  ExpectPrints(2, blood, 8);
  // Halves the time from 8 s to 4 and leaves the colour as it is.
  steps->SetCoeffAbility(0.5f);
  Walk({1});
  ExpectPrints(1, blood, 4);
}

TEST_F(StepsTest, AThirdFootAndACheatBuildOnlySound) {
  Walk({2});
  engine::SceneObject::Create("Game")->Add<CheatingGame>();
  Walk({0, 1});
  // One sound for foot 2 and two for the feet under the cheating game.
  EXPECT_EQ(Sounds(), 3);
  EXPECT_TRUE(Prints().empty());
}

TEST_F(StepsTest, TheClipsCallForSteps) {
  survivor->transform->SetPosition({-2.5f, 0, 0});
  survivor->transform->SetEulerAngles({0, 100, 0});
  for (int32_t frame = 0; frame < 100; frame++) {
    // Only plays the walk; the survivor is moved by hand in the next line, 3.5 m over 100 frames.
    // Step is not called here, so the six prints come from the clips.
    survivor->Get<AnimatorSystemBase>()->Move({}, 0.3f);
    survivor->transform->Move(survivor->transform->Forward() * 0.035f);
    stage.Step();
  }
  EXPECT_EQ(Prints().size(), 6u);
  stage.Picture("survivor_walks");
}

TEST(StepController, SoundsOnceForEachStepOfTheWayAndCarriesNothingOver) {
  TestClient client;
  engine::SceneObject* soldier = client.Make(R"({"StepController": {"byMovement": true}})");
  auto* sounds = soldier->Add<CountedSounds>();
  client.Frame(0.02);
  // After 2.0 the surplus is dropped, or 0.7 more would sound at once. The 0.1 brings the way
  // since the last sound to 0.8, which is enough, so a step is longer than 0.7 and at most 0.8.
  for (const auto& [way, count] : {std::pair(2.0f, 1), {0.7f, 1}, {0.1f, 2}}) {
    soldier->transform->Move({way, 0, 0});
    soldier->Get<StepController>()->PlayFootStepAudio();
    client.Frame(0.02);
    EXPECT_EQ(sounds->count, count);
  }
}

}  // namespace

}  // namespace Morvik
