#include "engine/physics/BoxCollider.h"
#include "tests/projects/skelvane/places/PlaceMatch.h"

namespace Morvik {
namespace {

using engine::Vector3;

TEST(Ramps, WhoeverRunsUpOneArrivesThoughNotQuiteStraight) {
  for (const char* map : {"scenes.battle.mansion", PlaceMatch::mountain}) {
    PlaceMatch match({.map = map, .files = PlaceMatch::WithoutScenery()});
    int32_t ramps = 0;
    for (const auto* box : engine::Client::Current().scenes.All<engine::BoxCollider>()) {
      const engine::Transform* ramp = box->transform;
      if (box->object->name != "Ramp" || box->object->tag != "Terrain") continue;
      ramps++;
      const auto onRamp = [&](float end) {
        return ramp->PointToWorld(Vector3{0, 0.5f, end}.Scaled(box->Size()));
      };
      const Vector3 up = ramp->Forward().Scaled({1, 0, 1}).Normalized();
      for (const float across : {-0.7f, 0.0f, 0.7f}) {
        for (const float angle : {-7.0f, 0.0f, 7.0f}) {
          match.Move(0, onRamp(-0.5f) + ramp->Right() * across - up * 0.3f);
          match.Walk(0, engine::Quaternion::Euler(0, angle, 0) * up, 2.8);
          EXPECT_NEAR(match.Unit(0)->transform->Position().y, onRamp(0.5f).y, 0.1f)
              << map << " " << ramp->Position().x << ", " << across << " aside, " << angle << " degrees";
        }
      }
    }
    EXPECT_EQ(ramps, 2);
  }
}

}  // namespace
}  // namespace Morvik
