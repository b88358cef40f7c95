/*
 * Two maps are loaded without scenery, and a unit is run up and down their ramps from three
 * offsets and at seven angles. A run passes when the unit ends at the height of the far end, or
 * when it left the ramp sideways at a steep angle.
 */
#include "engine/physics/BoxCollider.h"
#include "tests/projects/skelvane/places/PlaceMatch.h"

namespace Morvik {
namespace {

using engine::Vector3;

TEST(Ramps, NobodyGetsStuckWhoRunsUpOrDownOne) {
  for (const char* map : {"scenes.battle.mansion", PlaceMatch::mountain}) {
    PlaceMatch match({.map = map, .files = PlaceMatch::WithoutScenery()});
    int32_t ramps = 0;
    for (const auto* box : engine::Client::Current().scenes.All<engine::BoxCollider>()) {
      const engine::Transform* ramp = box->transform;
      if (box->object->name != "Ramp" || box->object->tag != "Terrain") continue;
      ramps++;
      // The argument is a share of the length, -0.5 at the foot and 0.5 at the top, on the upper
      // face of the box.
      const auto onRamp = [&](float end) {
        return ramp->PointToWorld(Vector3{0, 0.5f, end}.Scaled(box->Size()));
      };
      const Vector3 up = ramp->Forward().Scaled({1, 0, 1}).Normalized();
      for (const float across : {-0.85f, 0.0f, 0.85f}) {
        for (const float angle : {-45.0f, -20.0f, -7.0f, 0.0f, 7.0f, 20.0f, 45.0f}) {
          // He arrives, unless he runs past the ramp.
          const auto run = [&](const Vector3& start, const Vector3& way, const Vector3& goal) {
            match.Move(0, start + ramp->Right() * across);
            match.Walk(0, engine::Quaternion::Euler(0, angle, 0) * way, 3.5);
            const Vector3& end = match.Unit(0)->transform->Position();
            const bool isBeside = std::abs(ramp->PointToLocal(end).x) > box->Size().x / 2;
            // Missing the height is excused beyond 10 degrees only, so at 0 and 7 degrees the unit
            // has to arrive.
            EXPECT_TRUE(std::abs(end.y - goal.y) < 0.1f || (isBeside && std::abs(angle) > 10))
                << map << ": from " << Value(start).ToText() << ", " << across << " aside, at " << angle
                << " degrees, to " << Value(end).ToText();
          };
          const Vector3 foot = onRamp(-0.5f), top = onRamp(0.5f);
          run(foot - up * 0.3f, up, top);
          run(top + up * 1.2f, -up, foot);
        }
      }
    }
    EXPECT_EQ(ramps, 2);
  }
}

}  // namespace
}  // namespace Morvik
