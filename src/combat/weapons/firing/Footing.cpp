#include "combat/weapons/firing/Footing.h"

#include "engine/maths/Quaternion.h"
#include "engine/physics/Physics.h"

namespace Morvik {

using engine::Physics;
using engine::Vector3;

Vector3 FootingAt(const engine::RayHit& surface, int32_t solidLayers) {
  constexpr float halfWidth = 0.5f, knee = 0.3f;  // metres
  constexpr float steep = 0.7f;                   // the height of a normal below which nothing stands
  Vector3 place = surface.point;
  if (surface.normal.y < steep) {
    const Vector3 before = place + surface.normal.Scaled({1, 0, 1}).Normalized() * halfWidth;
    const auto ground = Physics::CastRay({before, -Vector3::Up()}, Physics::endless, solidLayers, false);
    if (!ground) return place;
    place = ground->point;
  }
  constexpr int32_t sides = 8;
  for (int32_t side = 0; side < sides; side++) {
    const Vector3 way = engine::Quaternion::Euler(0, side * 360.0f / sides, 0) * Vector3::Forward();
    const auto wall = Physics::CastRay({place + Vector3::Up() * knee, way}, halfWidth, solidLayers, false);
    if (wall) place -= way * (halfWidth - wall->distance);
  }
  return place;
}

}  // namespace Morvik
