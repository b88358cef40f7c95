/*
 * Moves a unit in and out of a door's trigger zone and measures the leaf's yaw after a time. The
 * leaf must open away from the side the unit stands on and close once it has left.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "combat/doors/DoorSwitcher.h"
#include "combat/health/CollidersProcessor.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"
#include "tests/support/TestClient.h"

namespace Morvik {

namespace {

TEST(DoorSwitcher, ALeafSwingsAwayFromEitherSideAndShutsBehind) {
  TestClient client;
  // Child 1 is the leaf; the zone is child 0.
  engine::Transform* leaf = client
                                .Make(R"({"children": {
      "Zone": {"tag": "Door", "BoxCollider": {"trigger": true, "size": [3, 2, 2]}}, "Leaf": {}}})")
                                ->transform->Child(1);
  engine::SceneObject* unit =
      client.Make(R"({"Transform": {"position": [9, 0, 0]}, "Body": {"kinematic": true},
      "SphereCollider": {}, "CollidersProcessor": {}, "DoorSwitcher": {}})");
  unit->Get<DoorSwitcher>()->collidersProcessor = unit->Get<CollidersProcessor>();
  const auto yawAfter = [&](float x, double seconds) {
    unit->transform->SetPosition({x, 0, 0});
    client.Run(seconds);
    // Brings the angle into -180 to 180, so that 270 reads as -90.
    return std::remainder(leaf->LocalEulerAngles().y, 360);
  };
  EXPECT_NEAR(yawAfter(1, 2), -90, 1);
  EXPECT_NEAR(yawAfter(-9, 2), 0, 1);
  // A quarter of a second catches the leaf halfway, which shows that it swings and doesn't jump.
  EXPECT_NEAR(yawAfter(-1, 0.25), 45, 8);
  EXPECT_NEAR(yawAfter(-9, 2), 0, 1);
  EXPECT_NEAR(yawAfter(-1, 2), 90, 1);
}

}  // namespace

}  // namespace Morvik
