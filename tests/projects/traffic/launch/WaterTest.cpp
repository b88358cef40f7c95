/*
 * Checks that things in water rise, slow down and come to rest at the surface, whatever the length
 * of a frame. The fixture makes a pool and drops single boxes into it, while the last two tests
 * use a stage of the game with the driver and a buoy. Heights are the main measure, as an error in
 * the lift shows up there first.
 */
#include <gtest/gtest.h>

#include <cmath>

#include "engine/physics/Body.h"
#include "projects/traffic/launch/driver/RagdollController.h"
#include "projects/traffic/launch/vehicle/VehicleVelkarro.h"
#include "projects/traffic/launch/water/WaterObject.h"
#include "projects/traffic/launch/water/WaterObjectsManager.h"
#include "tests/projects/traffic/launch/LaunchGame.h"

namespace Morvik {
namespace {

class WaterTest : public testing::Test {
 protected:
  WaterTest() {
    client.Make(R"({"WaterObjectsManager": {}})");
    // The top of this box is at y = 0, and the water's surface counts as 1 above it.
    client.Make(
        R"({"tag": "Water", "BoxCollider": {"trigger": true, "center": [0, -10, 0], "size": [100, 20, 100]}})");
    client.Run(0.1);
  }
  engine::Body* Float(const std::string& kind, float height) {
    engine::SceneObject* thing = client.Make(R"({"Body": {"mass": 10}, "BoxCollider": {}, ")" + kind +
                                             R"(": {"rigidbody": ".", "colliders": ["."]}})");
    thing->Get<engine::Body>()->SetPosition({0, height, 0});
    return thing->Get<engine::Body>();
  }

  TestClient client;
};

TEST_F(WaterTest, ADeepBodyRisesAndLosesItsDrift) {
  // Its lowest point is 5 m below the surface, which is a metre above the collider.
  engine::Body* body = Float("WaterObject", -3.5f);
  // A sideways speed tells the loss of drift apart from the rise, which is along y.
  body->SetVelocity({10, 0, 0});
  client.Run(0.06);
  EXPECT_NEAR(body->Velocity().y, 4, 0.25f);
  const float before = body->Velocity().x;
  client.Run(0.2);
  // One loss of a tenth and a steady drag of 0.5 a second: a drift of 10 would be about 8.1 after
  // these 0.2 s.
  EXPECT_NEAR(body->Velocity().x, before * 0.9f * std::exp(-0.5f * 0.2f), 0.05f);
}

TEST_F(WaterTest, ThingsComeToRestAtTheSurfaceAtAnyNumberOfFrames) {
  for (const char* kind : {"WaterObject", "OnWaterObjectController"}) {
    std::vector<float> heights;
    // Short and long frames have to end at nearly the same height, so the lift may not depend on
    // the number of steps.
    for (double frame : {0.01, 0.06}) {
      engine::Body* body = Float(kind, 2);
      for (double time = 0; time < 25; time += frame) client.Frame(frame);
      EXPECT_LT(body->Velocity().Length(), 0.25f) << kind;  // no more than a step of falling
      heights.push_back(body->Position().y);
      // Removed at once, so that the next box doesn't land on this one.
      engine::Scenes::DestroyNow(body->object);
    }
    EXPECT_NEAR(heights[0], heights[1], 0.1f) << kind;
    EXPECT_GT(heights[0], -2) << kind;
  }
}

TEST_F(WaterTest, TheDriverFloatsLikeABody) {
  LaunchGame game(3);
  // Noted while he is dry, to be compared after the hangar.
  const float drag = game.Driver()->rigidbody->drag;
  game.Start();
  game.DriveTo(104);
  game.Throw(20);
  ASSERT_TRUE(game.RunToResult());
  const float height = game.Place().y;
  EXPECT_NEAR(height, 1.5f, 0.5f);
  // Two seconds, looked at in every step, since a slow swing could be missed by comparing only the
  // ends.
  for (int i = 0; i < 100; i++) {
    game.client.Run(0.02);
    EXPECT_NEAR(game.Place().y, height, 0.15f) << "he bobs like a spring";
  }

  // The next attempt is as dry as the first.
  game.ToHangar();
  const engine::SceneObject* driver = game.Driver()->object;
  EXPECT_FALSE(driver->Get<WaterObject>()->InWater());
  EXPECT_FLOAT_EQ(driver->Get<engine::Body>()->drag, drag);
}

TEST(Pool, BallastRightsTheBuoys) {
  LaunchGame game(3);
  engine::SceneObject* buoy = game.client.scenes.Find("Buoy");
  // The buoy starts almost upside down, and nothing but its own weight and the water may turn it.
  buoy->Get<engine::Body>()->SetRotation(engine::Quaternion::Euler(0, 0, 150));
  game.client.Run(20);
  // This allows a lean of about 18 degrees, as a floating buoy need not stand still.
  EXPECT_GT(buoy->transform->Up().y, 0.95f);
}

}  // namespace
}  // namespace Morvik
