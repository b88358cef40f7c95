/*
 * Drives cars made of a box-shaped body and four wheels over a floor, and checks how they rest,
 * speed up, brake and steer, and where a smoothed body is drawn. A case builds its car, lets the
 * client run for some seconds of game time and reads the body and its wheels afterwards. Torque,
 * braking and steering are fields of a wheel that the next steps pick up, so they are set between
 * two runs.
 */
#include "engine/physics/Wheel.h"

#include "engine/physics/Physics.h"
#include "tests/engine/physics/PhysicsFixture.h"

namespace engine {
namespace {

class WheelTest : public PhysicsTest {
 protected:
  // A ton on four wheels, whose hubs end up about 0.3 m below its middle.
  Body* Car(const Vector3& position) {
    BoxCollider* hull = Box("Car", position, {1.8f, 0.6f, 4});
    auto* body = hull->object->Add<Body>();
    body->SetMass(1000);
    for (float side : {-0.8f, 0.8f}) {
      for (float end : {1.3f, -1.3f}) {
        // The name is what Wheels() filters by; positive z is the front.
        SceneObject* hub = SceneObject::Create(end > 0 ? "Front" : "Back", body->transform);
        hub->transform->SetLocalPosition({side, -0.15f, end});
        hub->Add<Wheel>();
      }
    }
    return body;
  }
  std::vector<Wheel*> Wheels(Body* car, std::string_view name = {}) {
    std::vector<Wheel*> wheels = car->object->GetAllBelow<Wheel>();
    // An empty name keeps all four wheels.
    std::erase_if(wheels, [&](Wheel* wheel) { return !name.empty() && wheel->object->name != name; });
    return wheels;
  }
};

TEST_F(WheelTest, ACarRestsOnItsWheels) {
  Floor();
  Body* car = Car({0, 1, 0});
  client.Run(3);
  const Vector3 place = car->Position();
  // With a wheel radius near 0.35 m, the hubs then hang 0.63 - 0.35 = 0.28 m below the middle,
  // lower than the -0.15 m at which they are attached.
  EXPECT_NEAR(place.y, 0.63f, 0.05f);  // its hull hangs 0.3 m above the ground
  for (Wheel* wheel : Wheels(car)) {
    EXPECT_TRUE(wheel->IsOnGround());
    EXPECT_NEAR(wheel->HubPosition().y, wheel->radius, 0.01f);
  }
  client.Run(10);
  EXPECT_LT(car->Position().DistanceTo(place), 0.001f) << "it creeps";
  EXPECT_TRUE(car->IsSleeping());
  // Torque on a single wheel has to wake the sleeping body. 100 / 0.35 is about 286 N, which
  // brings 1000 kg to roughly 0.14 m/s in half a second.
  Wheels(car)[0]->motorTorque = 100;
  client.Run(0.5);
  EXPECT_GT(car->Velocity().z, 0.1f);
}

TEST_F(WheelTest, NoTorqueThrowsACarOver) {
  Floor();
  for (bool brakes : {false, true}) {
    Body* car = Car({0, 0.7f, 0});
    client.Run(1);
    // About 43,000 N at the rim of each wheel, far more than the car weighs, so grip and not
    // torque limits the drive.
    for (Wheel* wheel : Wheels(car, "Back")) wheel->motorTorque = 15'000;
    for (int i = 0; i < 100; i++) {
      client.Run(0.02);
      EXPECT_GT(car->transform->Up().y, 0.95f);
      EXPECT_NEAR(car->Position().y, 0.63f, 0.2f);
    }
    // Half the weight at a friction near one gives about 4.9 m/s², and 100 runs of 0.02 s last 2
    // s.
    EXPECT_NEAR(car->Velocity().z, 10, 2);  // half of the load has grip and drives
    if (brakes) {
      for (Wheel* wheel : Wheels(car)) {
        wheel->motorTorque = 0;
        wheel->brakeTorque = 20'000;
      }
      client.Run(2);
      EXPECT_LT(car->Velocity().Length(), 0.01f);
      EXPECT_GT(car->transform->Up().y, 0.99f);
    }
    // The next pass puts its car in the same place, so this one must be gone at once.
    Scenes::DestroyNow(car->object);
  }
}

TEST_F(WheelTest, ACarFollowsItsFrontWheels) {
  Floor();
  Body* car = Car({0, 0.7f, 0});
  client.Run(1);
  for (Wheel* wheel : Wheels(car, "Front")) wheel->steerAngle = 20;
  for (Wheel* wheel : Wheels(car, "Back")) wheel->motorTorque = 300;
  client.Run(2);
  EXPECT_GT(car->transform->EulerAngles().y, 20);
  // A turn to the left would show up as an angle just below 360.
  EXPECT_LT(car->transform->EulerAngles().y, 180);
  EXPECT_GT(car->Position().x, 0.3f);
  // In the car's own axes x is sideways and z forward. A ratio below 0.3 means that it moves
  // within about 17 degrees of where it points.
  const Vector3 drift = car->transform->DirectionToLocal(car->Velocity());
  EXPECT_LT(std::abs(drift.x), 0.3f * drift.z);
}

// While somebody aims, the world nearly stands still, and a step comes every two seconds.
TEST_F(WheelTest, SlowMotionChangesNoPath) {
  Floor();
  std::vector<Vector3> ends;
  for (float scale : {1.0f, 0.01f}) {
    Body* car = Car({0, 0.7f, 0});
    for (Wheel* wheel : Wheels(car, "Front")) wheel->steerAngle = 10;
    for (Wheel* wheel : Wheels(car, "Back")) wheel->motorTorque = 1000;
    client.clock.SetScale(scale);
    // Both passes cover one second of game time: at a scale of 0.01 a frame takes 2 s, and 2 *
    // 0.01 is again 0.02.
    for (int i = 0; i < 50; i++) client.Frame(0.02 / scale);
    ends.push_back(car->Position());
    Scenes::DestroyNow(car->object);
  }
  EXPECT_LT(ends[0].DistanceTo(ends[1]), 1e-3f);
}

// Some cars are driven by writing their velocity in each step; their models come and go with their wheels.
TEST_F(WheelTest, CarriesABodyWhoseVelocityCodeWritesAndAnExchangedModel) {
  Floor();
  Body* car = Box("Car", {0, 0.9f, 0}, {1.8f, 0.6f, 4})->object->Add<Body>();
  car->SetMass(1000);
  car->useGravity = true;
  Body* donor = Car({20, 0.7f, 0});
  // With false the wheels keep their local places, so they sit under the new hull and not 20 m
  // beside it.
  for (Wheel* wheel : Wheels(donor)) wheel->transform->SetParent(car->transform, false);
  for (int i = 0; i < 100; i++) {
    // The vertical speed is passed through, or gravity and the wheels could not settle the height.
    car->SetVelocity({0, car->Velocity().y, 8});
    client.Run(0.02);
  }
  EXPECT_NEAR(car->Position().z, 16, 0.3f);
  EXPECT_NEAR(car->Position().y, 0.63f, 0.05f);
  EXPECT_TRUE(Wheels(car)[0]->IsOnGround());
  // The wheels turn with it.
  const Quaternion before = Wheels(car)[0]->HubRotation();
  car->SetVelocity({0, 0, 8});
  client.Run(0.02);
  // 0.16 m of road over a radius of 0.35 m is 0.457 rad, or about 26 degrees.
  EXPECT_NEAR(before.AngleTo(Wheels(car)[0]->HubRotation()), 8 * 0.02f / 0.35f * 57.3f, 3);
}

TEST_F(WheelTest, VisibleWheelsAreAtTheHubWhereverTheyHang) {
  Floor();
  Body* car = Car({0, 0.7f, 0});
  car->SetRotation(Quaternion::Euler(0, 40, 0));
  Wheel* wheel = Wheels(car)[0];
  wheel->steerAngle = 20;
  car->SetVelocity({3, 0, 3});
  client.Run(0.5);
  // Once below the car and once without a parent, since the place in the world must not depend on
  // what the visible wheel hangs from.
  for (Transform* parent : {car->transform, static_cast<Transform*>(nullptr)}) {
    Transform* visible = SceneObject::Create("Tyre", parent)->transform;
    wheel->PlaceAtHub(visible);
    EXPECT_LT(visible->Position().DistanceTo(wheel->HubPosition()), 0.001f);
    EXPECT_LT(visible->Rotation().AngleTo(wheel->HubRotation()), 0.1f);
  }
}

TEST_F(WheelTest, ASmoothedBodyTellsWhereItIsDrawn) {
  Body* car = Box("Car", {0, 0, 0})->object->Add<Body>();
  car->useGravity = false;
  car->smoothing = true;
  car->SetVelocity({0, 0, 50});
  client.clock.SetScale(0.01f);
  client.Frame(2);  // a first step, at whose start it still is
  // Two seconds at a scale of 0.01 make one step of 0.02 s, and 50 * 0.02 = 1.
  EXPECT_NEAR(car->Position().z, 1, 1e-4f);
  EXPECT_NEAR(car->DrawnPosition().z, 0, 1e-3f);
  client.Frame(1);
  // Half a step later the drawn place is halfway between 0 and 1.
  EXPECT_NEAR(car->DrawnPosition().z, 0.5f, 1e-3f);
  car->SetPosition({0, 0, 7});
  // A position that is set is shown at once, without gliding there from the old one.
  EXPECT_NEAR(car->DrawnPosition().z, 7, 1e-4f);
}

}  // namespace
}  // namespace engine
