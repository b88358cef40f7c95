#include "units/navigation/Sidestep.h"

#include <algorithm>

#include "engine/physics/Physics.h"

namespace Morvik {

using engine::Vector3;

Vector3 Sidestep::Past(const Vector3& place, const Vector3& direction, int32_t walls) {
  constexpr float width = 0.3f, reach = 0.6f;
  constexpr float straight = 0.75f;  // at a flatter angle he gets along anyway
  constexpr float headOn = 0.98f;    // and here not at all
  constexpr float slope = 0.5f;      // whatever looks up as much can be climbed
  const auto isFree = [&](const Vector3& from, const Vector3& way, float length) {
    return engine::Physics::CastSphere({from, way}, width, length, walls, false).empty();
  };
  const auto hits = engine::Physics::CastSphere({place, direction}, width, reach, walls, false);
  const Vector3 normal = hits.empty() ? Vector3::Up() : hits.front().normal;
  const Vector3 wall = normal.Scaled({1, 0, 1}).Normalized();
  const float against = -wall.Dot(direction);
  const Vector3 along{wall.z, 0, -wall.x};
  const float ahead = along.Dot(direction) < 0 ? -1.0f : 1.0f;
  const bool isClimbed = normal.y > slope;
  // Not in a corner, or he would run to and fro between its walls.
  const bool isSliding = slides_ && !isClimbed && against < headOn && isFree(place, along * ahead, reach);
  const Vector3 slide = isSliding ? along * ahead : direction;
  if (isClimbed || against < straight) {
    side_ = 0;
    return slide;
  }
  const float nearer = side_ != 0 ? side_ : ahead;
  for (float way = step_; way <= farthest_; way += step_) {
    for (const float side : {nearer, -nearer}) {
      const Vector3 aside = along * side;
      // Along a slanting wall he also goes back, and has to get farther than here.
      const float back = std::max(0.0f, -aside.Dot(direction)) * way;
      if (!isFree(place, aside, way) || !isFree(place + aside * way, direction, 2 * step_ + back)) continue;
      side_ = side;
      return aside;
    }
  }
  return slide;
}

}  // namespace Morvik
