/*
 * Checks the driver in flight and on landing, then the car on the ground. The fixture throws him
 * from the ramp before each test, so the tests start in mid-air and set his place and speed to get
 * quickly to the situation they need. Steering, fire and rebounds are read from the velocity of
 * his body and the state of his fire effect. The tests of the car build their own game and drive
 * without a throw.
 */
#include <gtest/gtest.h>

#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "engine/graphics/Light.h"
#include "engine/physics/Body.h"
#include "projects/traffic/data/launch/DataUnitVelkarro.h"
#include "projects/traffic/launch/driver/RagdollController.h"
#include "projects/traffic/launch/driver/UnitPartPhys.h"
#include "projects/traffic/launch/props/BounceCollisionController.h"
#include "projects/traffic/launch/run/GameControllerVelkarro.h"
#include "projects/traffic/launch/run/StatisticDataVelkarro.h"
#include "projects/traffic/launch/stages/StageLogic.h"
#include "projects/traffic/launch/vehicle/VehicleVelkarro.h"
#include "tests/projects/traffic/launch/LaunchGame.h"
#include "tests/support/ExpectNear.h"
#include "world/flow/WorldPause.h"
#include "world/input/Axis.h"
#include "world/input/IInput.h"

namespace Morvik {
namespace {

using engine::Vector3;

// He is in the air, and his limbs are loose.
class FlyingDriver : public testing::Test {
 protected:
  // The challenge picks the stage. After the throw 0.3 seconds pass, which is still within the
  // first second, when he cannot be steered.
  explicit FlyingDriver(int32_t challenge = 0) : game(challenge) {
    game.Start();
    game.DriveTo(104);
    game.Throw(60);
    game.client.Run(0.3);
  }
  void MoveTo(const Vector3& place, const Vector3& velocity) {
    driver->rigidbody->SetPosition(place);  // his limbs are below him
    // All parts get the same speed, or the joints would pull him back towards the old one.
    for (const UnitPartPhys* part : driver->Parts()) part->rigidbody->SetVelocity(velocity);
  }
  // By how much the player's hand changes his speed in a frame in which the physics stands still.
  Vector3 Push(Axis axis, float hand) {
    IInput* input = BehaviourBase::InputController();
    input->SetExternalAxis(axis, hand);
    // A step of 10 seconds is not due within these frames, so neither gravity nor a collision can
    // enter the difference. The first frame takes in the new hand, and the second is measured.
    // Step length and hand are put back afterwards.
    game.client.clock.SetStepLength(10);
    game.client.Frame(1 / 60.0);
    const Vector3 before = driver->rigidbody->Velocity();
    game.client.Frame(1 / 60.0);
    game.client.clock.SetStepLength(0.02f);
    input->SetExternalAxis(axis, 0);
    return driver->rigidbody->Velocity() - before;
  }

  LaunchGame game;
  RagdollController* driver = game.Driver();
};

TEST_F(FlyingDriver, CanBeLiftedLessAndLessButAlwaysPushedDown) {
  EXPECT_EQ(Push(Axis::Horizontal, 1).x, 0) << "not in the first second";
  game.client.Run(1.2);
  const float right = Push(Axis::Horizontal, 1).x, up = Push(Axis::Vertical, 1).y;
  EXPECT_GT(right, 0.01f);
  // Half the hand the other way must give minus half the push.
  EXPECT_NEAR(Push(Axis::Horizontal, -0.5f).x, right / -2, 0.002f);
  EXPECT_GT(up, 0.01f);
  // High enough that he touches nothing in the next three seconds, since a touch would end the
  // steering too.
  MoveTo({0, 300, 110}, {0, 5, 5});
  game.client.Run(3);
  // By now the lift has run out, but the push downwards still works.
  EXPECT_EQ(Push(Axis::Vertical, 1).y, 0);
  EXPECT_LT(Push(Axis::Vertical, -1).y, -0.01f);

  // The first thing that he touches ends that.
  MoveTo({0, 2, 140}, {0, -10, 5});
  game.client.Run(1);
  EXPECT_EQ(Push(Axis::Horizontal, 1), Vector3());
}

TEST_F(FlyingDriver, GathersNoSpeedDuringAPause) {
  game.client.Run(1.2);
  // The hand stays up during the whole pause, so a push that is added per frame would build up
  // over the 100 frames.
  BehaviourBase::InputController()->SetExternalAxis(Axis::Vertical, 1);
  const Vector3 before = driver->rigidbody->Velocity();
  WorldPause::Begin();
  for (int i = 0; i < 100; i++) game.client.Frame(0.02);
  engine::ExpectNear(driver->rigidbody->Velocity(), before, 0.3f);  // a step may have been due
}

TEST_F(FlyingDriver, BurnsUntilHeFallsIntoWater) {
  // Puts a trigger with the given tag around him for 0.1 seconds, removes it and tells whether he
  // burns afterwards.
  const auto pass = [&](const std::string& tag) {
    engine::SceneObject* zone =
        game.client.Make(R"({"SphereCollider": {"trigger": true, "radius": 3}, "tag": ")" + tag + R"("})");
    zone->transform->SetPosition(game.Place());
    game.client.Run(0.1);
    engine::Scenes::Destroy(zone);
    return driver->fireEffect->IsActive();
  };
  EXPECT_FALSE(driver->fireEffect->IsActive());
  EXPECT_TRUE(pass("Fire"));
  // He is still burning from the line before, and this tag must not put the fire out.
  EXPECT_TRUE(pass("Bonus"));
  EXPECT_FALSE(pass("Water"));
  // Lit again so that the return to the hangar has something to put out.
  pass("Fire");
  game.ToHangar();
  EXPECT_FALSE(driver->fireEffect->IsActive());
}

TEST_F(FlyingDriver, HasAHaloOfFireUntilHeLands) {
  game.client.Run(1);
  driver->SetFire(true);
  const auto* light = driver->fireEffect->GetBelow<engine::Light>();
  EXPECT_GT(light->halo, 1);
  MoveTo({0, 2, 140}, {0, -10, 5});
  game.client.Run(1);
  // He goes on burning after the landing, and just the halo is gone.
  EXPECT_TRUE(driver->fireEffect->IsActive());
  EXPECT_EQ(light->halo, 0);
}

class DriverAboveThePad : public FlyingDriver {
 protected:
  DriverAboveThePad() : FlyingDriver(4) {}
};

TEST_F(DriverAboveThePad, IsThrownToItsEndIfHeSlidesOntoItFromTheGrass) {
  const auto* pad = game.Game()->CurrentStage()->object->GetBelow<BounceCollisionController>();
  constexpr float halfOfThePad = 17;
  const float middle = pad->transform->Position().z;
  // Starts 6 before the near edge of the pad, low and sliding towards it.
  MoveTo({0, 1, middle - halfOfThePad - 6}, {0, -2, 12});
  game.client.Run(4);
  EXPECT_GT(game.Place().z, middle + halfOfThePad);
}

TEST_F(DriverAboveThePad, IsThrownOnToItsTargetOnce) {
  const auto* pad = game.Game()->CurrentStage()->object->GetBelow<BounceCollisionController>();
  MoveTo(pad->transform->Position() + Vector3{0, 3, 0}, {0, -15, 0});
  game.client.Run(0.4);
  const Vector3 way = pad->target->Position() - game.Place();
  const Vector3 velocity = driver->rigidbody->Velocity();
  EXPECT_GT(velocity.Length(), 15);
  // 0.9 allows about 26 degrees between his flight and the straight way to the target.
  EXPECT_GT(velocity.Normalized().Dot(way.Normalized()), 0.9f);
  // Stopped first, so that a second rebound would show as a speed. The pad has already used up the
  // one he has.
  driver->rigidbody->SetVelocity({});
  driver->ReboundToTheTarget(pad->target->Position(), 40);
  EXPECT_EQ(driver->rigidbody->Velocity(), Vector3());
}

// What the game itself has no use for.
TEST_F(FlyingDriver, LimbsCanBePushedAndThrownBack) {
  UnitPartPhys* limb = driver->Parts().back();
  limb->rigidbody->SetVelocity({4, -10, -6});
  limb->ReboundeUp();
  // Sideways speed is halved, and the fall at 10 turns into a rise at 4.
  engine::ExpectNear(limb->rigidbody->Velocity(), {2, 4, -3});
  const float height = limb->transform->Position().y;
  // The push grows with the height of the limb above the given one, within limits: 5 above counts
  // as 2 and gives {0, 6, 2}, while 3 below counts as -0.2 and gives {0, -0.6, -0.2}.
  for (auto [above, factor] : {std::pair{1.0f, 1.0f}, {5.0f, 2.0f}, {-3.0f, -0.2f}}) {
    limb->rigidbody->SetVelocity({});
    limb->AddForceClamped({0, 3, 1}, height - above);
    engine::ExpectNear(limb->rigidbody->Velocity(), Vector3{0, 3, 1} * factor, 1e-4f);
  }
  limb->SetActive(false);
  EXPECT_FALSE(limb->object->IsActive());
  limb->SetActive(true);
}

// On the ground.

TEST(LaunchCar, GoesBackToTheMiddleOfTheStageWithoutAHand) {
  LaunchGame game;
  game.Start();
  const auto heading = [&] { return game.Car()->transform->Forward().x; };
  game.DriveTo(30);
  game.DriveTo(36, [] { return 0.3f; });
  // Makes sure that the car has turned at all, or going back to the middle would prove nothing.
  EXPECT_GT(heading(), 0.03f);
  game.DriveTo(80);
  EXPECT_NEAR(heading(), 0, 0.02f);
}

TEST(LaunchCar, ADearerOneIsFasterOnTheRamp) {
  LaunchGame game;
  auto* cars = ExtensionsBase::GetDatas<DataUnitsVelkarro>(ReferenceType::Units);
  float last = 0;
  // Relies on the list running from the cheapest car to the dearest, as each is compared with the
  // one before it.
  for (DataUnitVelkarro* car : cars->ItemsOf<DataUnitVelkarro>()) {
    SCOPED_TRACE(car->ReferenceId());
    car->SetBought(true);
    cars->SetCurrent(car);
    game.Start();
    ASSERT_TRUE(game.DriveTo(104));
    // Each car must beat the last by more than 4 at the same place on the ramp.
    EXPECT_GT(game.Car()->Speed()->current, last + 4);
    last = game.Car()->Speed()->current;
    game.ToHangar();
  }
}

}  // namespace
}  // namespace Morvik
