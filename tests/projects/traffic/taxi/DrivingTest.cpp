/*
 * Checks how the taxi itself behaves: its pace, its crashes and revivals, its camera, its sounds
 * and the pay for near misses. The fixture gives it fixed settings and starts the run, so that the
 * expected numbers don't depend on the chosen car. Each test then holds the screen or moves the
 * taxi by hand, lets the client run for a while and reads the outcome from the taxi, the scene or
 * the recorded messages. A change shows only after frames have passed, hence the short runs before
 * the checks.
 */
#include <gtest/gtest.h>

#include "core/messages/Message.h"
#include "data/levels/DataLevels.h"
#include "data/stats/Settings.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "engine/content/Resources.h"
#include "engine/graphics/renderers/ParticleSystem.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "engine/scene/Instantiate.h"
#include "engine/scene/SceneObject.h"
#include "projects/traffic/cars/CameraSystemTraffic.h"
#include "projects/traffic/taxi/level/LevelTraffic.h"
#include "projects/traffic/taxi/level/SpawnTraffic.h"
#include "projects/traffic/taxi/vehicle/VehicleTraffic.h"
#include "tests/projects/traffic/taxi/TaxiGame.h"
#include "units/navigation/Way.h"
#include "units/navigation/Waypoint.h"

namespace Morvik {
namespace {

using engine::Quaternion;
using engine::Vector3;

class Driving : public testing::Test {
 protected:
  // The settings must be in place before the tests measure anything: the speeds expected below
  // follow from these three values.
  Driving() {
    auto* stats = New<Settings>();
    for (const auto& [name, value] : {std::pair{SettingName::Accelerate, 10.0f},
                                      {SettingName::Reduction, 10.0f},
                                      {SettingName::Speed, 60.0f}})
      stats->list.push_back(New<Setting>(name, New<Clamper>(value)));
    taxi->SetSettings(stats);
    game.Start();
  }
  void Hold(double seconds) {
    game.Hold(true);
    game.client.Run(seconds);
    game.Hold(false);
  }

  TaxiGame game;
  VehicleTraffic* taxi = game.Taxi();
};

TEST_F(Driving, AHeldScreenAcceleratesAndAReleasedOneBrakes) {
  Hold(1);
  EXPECT_NEAR(taxi->Speed()->current, 39, 0.5f);
  // Braking takes 18 off in half a second, from 39 to 21. At that rate the rest is gone after
  // about 0.6 s, so one more second is enough.
  game.client.Run(0.5);
  EXPECT_NEAR(taxi->Speed()->current, 21, 0.5f);
  game.client.Run(1);
  EXPECT_EQ(taxi->Speed()->current, 0);
}

TEST_F(Driving, ACanThatWasHitSoonLiesStill) {
  auto* can = engine::Instantiate(engine::Resources::Load<engine::SceneObject>("Roads/Can"));
  can->transform->SetPosition(taxi->transform->Position() + Vector3(-3, 0.5f, 0));
  can->transform->SetRotation(Quaternion::Euler(90, 0, 0));
  game.client.Run(0.1);
  auto* body = can->Get<engine::Body>();
  body->SetVelocity({-3, 0, 0});
  game.client.Run(4);
  EXPECT_LT(body->Velocity().Length(), 0.05f);
}

TEST_F(Driving, TheSpeedometerReachesTheTopSpeed) {
  // A second of holding would bring about 39, as the test above shows, so a limit of 30 is surely
  // reached and the last value shown must be the limit itself.
  taxi->Speed()->max = 30;
  float shown = 0;
  taxi->OnSpeed.Add(taxi, [&](float speed) { shown = speed; });
  Hold(1);
  EXPECT_EQ(shown, 30);
}

TEST_F(Driving, APointMayLendThePaceOfAnotherCarUntilTheNextOne) {
  Way* way = game.Level()->PlayerSpawn()->Way();
  Waypoint* lender = way->Waypoints()[3];
  lender->settingsFromUnit.referenceId = "units.comet";
  const float lent = lender->Settings()->Get(SettingName::Speed)->current;
  // Puts the taxi right on the point that it is heading for, so that it reaches it within 0.1 s,
  // and returns the top speed that holds from then on.
  const auto reach = [&](Waypoint* point) {
    taxi->SetWaypoint(way, point);
    taxi->SetPosition(point->transform->Position());
    game.client.Run(0.1);
    return taxi->Speed()->max;
  };
  const float own = taxi->Speed()->max;
  // If both paces were equal, the checks below could not tell a lent one from its own.
  ASSERT_NE(lent, own);
  EXPECT_EQ(reach(lender), lent);
  EXPECT_NE(reach(way->Waypoints()[4]), lent);
  // A crash in between doesn't keep it.
  EXPECT_EQ(reach(lender), lent);
  // The lent pace is in force here, and the taxi is revived away from the lender, which would
  // otherwise lend it again at once.
  taxi->SetPosition(way->Waypoints()[4]->transform->Position());
  taxi->Revive();
  game.client.Run(0.1);
  EXPECT_NE(taxi->Speed()->max, lent);
}

TEST_F(Driving, LightBurstsAtEachRevival) {
  // The second round shows that the effect plays again and not just the first time.
  for (int32_t time = 0; time < 2; time++) {
    taxi->Crash();
    taxi->Revive();
    game.client.Run(0.1);
    auto* stars = game.client.driver.Find("Revival(Clone)/Stars")->Get<engine::ParticleSystem>();
    EXPECT_FALSE(stars->Particles().empty()) << time;
    game.client.Run(2);
  }
}

TEST_F(Driving, TheFourthFrameOnItsSideIsACrash) {
  // Neither the steering nor the physics may turn the taxi here, or the angle would not stay as it
  // is set.
  taxi->CanRotate = false;
  taxi->rigidbody->SetKinematic(true);
  const auto tilt = [&](float degrees, int32_t frames) {
    taxi->rigidbody->SetRotation(Quaternion::Euler(0, 0, degrees));
    for (int32_t i = 0; i < frames; i++) game.client.Frame(0.02);
  };
  // The limit lies between 74.5 and 75.01 degrees, and it holds for both sides. Ten frames below
  // it do nothing, three above it are still too few.
  tilt(74.5f, 10);
  tilt(-75.01f, 3);
  EXPECT_FALSE(taxi->IsCrashed);
  // One upright frame starts the count anew: 3 and 3 tilted frames don't add up to 6, so only the
  // fourth in a row crashes the taxi.
  tilt(0, 1);
  tilt(75.01f, 3);
  EXPECT_FALSE(taxi->IsCrashed) << "the frames must follow each other";
  tilt(75.01f, 1);
  EXPECT_TRUE(taxi->IsCrashed);
}

TEST_F(Driving, TheCameraDoesNotSpinWithAWreck) {
  taxi->Camera->rotationSpeed = 4;  // in the game it doesn't turn at all
  Hold(1);
  const engine::Transform* rig = taxi->Camera->transform;
  const float before = rig->EulerAngles().y;
  const Vector3 place = rig->Position();
  taxi->Crash();
  taxi->rigidbody->SetRotation(Quaternion::Euler(0, 90, 0));
  game.client.Run(0.5);
  EXPECT_NEAR(rig->EulerAngles().y, before, 0.1f);
  EXPECT_LT(rig->Position().DistanceTo(place), 0.1f);
  // The same turn after the revival is the counterpart: now the camera has to follow, which proves
  // that it was the crash that held it still.
  taxi->Revive();
  taxi->rigidbody->SetRotation(Quaternion::Euler(0, 90, 0));
  game.client.Run(0.3);
  EXPECT_GT(rig->EulerAngles().y, 20);
}

TEST_F(Driving, ALandingIsHeardAfterAWhileInTheAir) {
  Hold(0.3);
  const auto fallFor = [&](double seconds) {
    const Vector3 place = taxi->transform->Position();
    for (double time = 0; time < seconds; time += 0.02) {
      // It is lifted again in each frame, as it would fall otherwise; z is read anew so that it
      // can go on rolling.
      taxi->rigidbody->SetPosition({place.x, 3, taxi->transform->Position().z});
      game.client.Frame(0.02);
    }
    taxi->SetPosition(taxi->transform->Position());
    game.client.Run(0.1);
    return game.IsHeard("Landing");
  };
  EXPECT_FALSE(fallFor(0.1));
  EXPECT_TRUE(fallFor(0.3));
}

TEST_F(Driving, BrushingPastACarPaysOnceACarAndMetre) {
  // The amount is changed on a clone, so the reward in the level's data keeps its own.
  auto* reward = game.Levels()->CurrentLevel()->Reference()->Reward()->Clone();
  reward->SetAmount(150);
  LevelTraffic* level = game.Level();
  level->StartGame(reward);
  // Messages from the start of the run must not be counted.
  game.messages.Clear();
  const float start = taxi->transform->Position().z;
  const auto car = [&](float z) {
    auto* made = engine::SceneObject::Create("Near");
    made->tag = "Collider";
    made->transform->SetPosition({taxi->transform->Position().x, 1, start + z});
    auto* box = made->Add<engine::BoxCollider>();
    box->SetSize({1, 1, 0.2f});
    // As a trigger it is noticed but doesn't stop the taxi, which has to pass through all of them.
    box->SetTrigger(true);
  };
  car(4);
  car(6);
  // It stands only 0.9 m after the one at 6, less than the metre that lies between two payments.
  // So three cars bring two messages.
  car(6.9f);
  const auto driveTo = [&](float z) {
    for (int32_t i = 0; i < 300 && taxi->transform->Position().z < start + z; i++) {
      // The screen is held only below a speed of 4, so that the taxi creeps past and no car is
      // skipped between two frames.
      game.Hold(taxi->CurrentSpeed() < 4);
      game.client.Frame(0.02);
    }
    game.Hold(false);
  };
  driveTo(7);
  EXPECT_EQ(game.messages.Count(Message::Annoncement), 2);
  const Params last = game.messages.Last(Message::Annoncement);
  // Each one pays a tenth of the reward: 150 gives 15, and two of them make the bonus of 30.
  EXPECT_EQ(last.Get<double>(), 15);
  EXPECT_NE(last.Get<std::string>(), "");
  EXPECT_EQ(last.Get<engine::Transform>(), taxi->transform);
  EXPECT_EQ(level->RewardBonus()->Amount(), 30);

  car(10);
  // Back before the first car, it passes the three old ones a second time, and they pay nothing
  // more.
  taxi->SetPosition({taxi->transform->Position().x, 0, start + 1});
  driveTo(10);
  EXPECT_EQ(game.messages.Count(Message::Annoncement), 3) << "only the new one counts";
}

}  // namespace
}  // namespace Morvik
