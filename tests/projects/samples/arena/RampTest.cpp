#include <gtest/gtest.h>

#include "core/messages/Message.h"
#include "engine/physics/CharacterController.h"
#include "engine/physics/MeshCollider.h"
#include "engine/scene/SceneObject.h"
#include "tests/support/ArenaClient.h"
#include "units/controllers/FPController.h"
#include "world/input/ButtonKey.h"
#include "world/input/ButtonMode.h"

namespace Morvik {

namespace {

using engine::Vector3;

// Runs straight on with the player's build and speed, from beside, before or on a ramp.
struct Runner {
  Ref<FPController> unit;
  float angle;  // in degrees, from the way up the ramp
  Vector3 start, before;
};

// They don't touch each other.
constexpr const char* runner = R"({
  "layer": "ParallelWorld",
  "SettingsContainer": {"settings": {"list": [{"settingName": "Speed", "value": [0, 250, 250]}]}},
  "CharacterController": {"center": [0, 1, 0], "height": 2, "radius": 0.4},
  "FPController": {"character": ".", "direction": ".", "jump": 5}
})";

std::vector<Runner> RunnersTo(engine::Transform* ramp, TestClient& client) {
  std::vector<Runner> runners;
  for (const float across : {-0.6f, -0.45f, -0.2f, 0.0f, 0.3f, 0.55f}) {
    for (const float along : {-0.7f, -0.2f, 0.3f}) {
      for (float angle = -60; angle <= 60; angle += 15) {
        const bool isOnRamp = std::abs(across) < 0.5f && along > -0.5f;
        auto* unit = client.Make(runner)->Get<FPController>();
        const Vector3 start = ramp->PointToWorld({across, isOnRamp ? along + 0.05f : -0.45f, along});
        unit->transform->SetPosition(start);
        unit->transform->SetRotation(ramp->Rotation() * engine::Quaternion::Euler({0, angle, 0}));
        unit->SetAxis(0, 1);
        runners.push_back({unit, angle, start, start});
      }
    }
  }
  return runners;
}

TEST(Ramps, NobodyGetsStuckOnOrBesideThem) {
  for (const char* map : {"arena", "works"}) {
    ArenaClient client(TestSetup{});
    client.StartMatch(map);
    const auto ramps = client.scenes.All<engine::MeshCollider>();
    EXPECT_EQ(ramps.size(), 2);
    for (const engine::MeshCollider* ramp : ramps) {
      for (const int32_t jumpTime : {-1, 0, 1, 2}) {
        std::vector<Runner> runners = RunnersTo(ramp->transform, client);
        for (int32_t time = 0; time < 6; time++) {
          for (const Runner& one : runners) {
            if (time == jumpTime) one.unit->Reaction(Message::Button, {ButtonKey::Jump, ButtonMode::Down});
          }
          client.Run(0.2);
          for (Runner& one : runners) {
            const Vector3 now = one.unit->transform->Position();
            EXPECT_GT(std::exchange(one.before, now).DistanceTo(now), 0.1f)
                << map << ": from " << one.start.x << " " << one.start.z << " at " << one.angle
                << " degrees, jump " << jumpTime << ", to " << now.x << " " << now.y << " " << now.z;
          }
        }
        for (const Runner& one : runners) engine::Scenes::Destroy(one.unit->object);
      }
    }
  }
}

}  // namespace

}  // namespace Morvik
