/*
 * Sets runners down in a match and steps the game in fifths of a second, comparing how far each
 * came in the step. RunFrom builds a runner that holds its forward axis from then on, so the tests
 * only advance the clock and read positions. The first test spreads them over the slopes and the
 * ground beside them and wants progress in each step; the second sends them out from the player's
 * place and accepts a halt only where a ray meets something ahead.
 */
#include <gtest/gtest.h>

#include "core/messages/Message.h"
#include "engine/content/Layers.h"
#include "engine/physics/CharacterController.h"
#include "engine/physics/MeshCollider.h"
#include "engine/physics/Physics.h"
#include "engine/scene/SceneObject.h"
#include "projects/samples/arena/fighters/Fighter.h"
#include "tests/support/ArenaClient.h"
#include "units/controllers/FPController.h"
#include "world/input/ButtonKey.h"
#include "world/input/ButtonMode.h"

namespace Morvik {

namespace {

using engine::Vector3;

// Runs straight on with the player's build and speed.
struct Runner {
  Ref<FPController> unit;
  float angle;  // in degrees, from straight ahead
  // The start only serves the failure message. The other is overwritten at each check, so
  // distances are measured per step and not from the start.
  Vector3 start, before;
};

// They don't touch each other.
constexpr const char* runner = R"({
  "layer": "ParallelWorld",
  "SettingsContainer": {"settings": {"list": [{"settingName": "Speed", "value": [0, 250, 250]}]}},
  "CharacterController": {"center": [0, 1, 0], "height": 2, "radius": 0.4},
  "FPController": {"character": ".", "direction": ".", "jump": 5}
})";

// The angle is applied within the heading, so 0 means straight along the heading whichever side of
// the platform that is.
Runner RunFrom(const Vector3& start, const engine::Quaternion& heading, float angle, TestClient& client) {
  auto* unit = client.Make(runner)->Get<FPController>();
  unit->transform->SetPosition(start);
  unit->transform->SetRotation(heading * engine::Quaternion::Euler({0, angle, 0}));
  unit->SetAxis(0, 1);
  return {unit, angle, start, start};
}

// The platform is 7 metres wide, and its slopes are 2 metres long and 1 metre high.
std::vector<Runner> RunnersTo(const engine::Transform* platform, TestClient& client) {
  std::vector<Runner> runners;
  for (const float side : {0, 90, 180, 270}) {
    const engine::Quaternion heading = engine::Quaternion::Euler({0, side, 0});
    for (const float x : {-4.2f, -3.1f, 0.0f, 2.1f, 3.8f}) {
      for (const float z : {-5.9f, -4.9f, -3.9f}) {
        // Height of the slope under the start: x = 0, z = -4.9 gives (5.5 - 4.9) / 2 = 0.3, while
        // z = -5.9 gives -0.2, clamped to the ground at 0. The extra 0.05 keeps the runner from
        // starting inside the surface.
        const float height = std::clamp((5.5f - std::max(std::abs(x), -z)) / 2, 0.0f, 1.0f);
        const Vector3 start = platform->PointToWorld(heading * Vector3{x, height + 0.05f, z});
        for (float angle = -60; angle <= 60; angle += 30)
          runners.push_back(RunFrom(start, heading, angle, client));
      }
    }
  }
  return runners;
}

TEST(Ramps, NobodyGetsStuckOnOrBesideThem) {
  for (const char* map : {"arena", "works"}) {
    ArenaClient client(TestSetup{});
    client.StartMatch(map);
    const auto platforms = client.scenes.All<engine::MeshCollider>();
    ASSERT_EQ(platforms.size(), 1);
    // At -1 nobody jumps, as no step has that number; the others jump just before the first,
    // second or third step.
    for (const int32_t jumpTime : {-1, 0, 1, 2}) {
      std::vector<Runner> runners = RunnersTo(platforms.front()->transform, client);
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
      // The same match serves the next jump time, so this batch has to go before 300 more are
      // made.
      for (const Runner& one : runners) engine::Scenes::Destroy(one.unit->object);
    }
  }
}

// What is lower lies below the picture of whoever stands before it.
TEST(Ramps, WhoeverRunsStraightOnIsStoppedOnlyByWhatHeSees) {
  constexpr float seen = 1;
  for (const char* map : {"arena", "works", "outpost"}) {
    ArenaClient client(TestSetup{});
    client.StartMatch(map);
    const engine::Transform* player = client.Fighter("Player")->transform;
    std::vector<Runner> runners;
    for (float angle = -30; angle <= 30; angle += 5)
      runners.push_back(RunFrom(player->Position(), player->Rotation(), angle, client));
    for (int32_t time = 0; time < 20; time++) {
      client.Run(0.2);
      for (Runner& one : runners) {
        const engine::Transform* place = one.unit->transform;
        const Vector3 now = place->Position();
        if (std::exchange(one.before, now).DistanceTo(now) > 0.1f) continue;
        // The ray starts 1 above the runner's position and reaches 2 ahead, so an obstacle lower
        // than that doesn't excuse a halt. The runners are on another layer and can't be hit in
        // its place.
        EXPECT_TRUE(engine::Physics::CastRay({now + Vector3{0, seen, 0}, place->Forward()}, 2,
                                             engine::Layers::Mask({"Default"}), false))
            << map << ": at " << one.angle << " degrees, at " << now.x << " " << now.y << " " << now.z;
      }
    }
  }
}

}  // namespace

}  // namespace Morvik
