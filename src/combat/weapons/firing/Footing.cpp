/*
 * Finds standing room a metre wide near a surface point by casting rays. A steep surface is first
 * swapped for the ground before it; then the place is drawn back from edges, and last pushed off
 * walls. Each correction starts from the place the earlier ones left.
 */
#include "combat/weapons/firing/Footing.h"

#include <array>

#include "engine/maths/Quaternion.h"
#include "engine/physics/Physics.h"

namespace Morvik {

using engine::Physics;
using engine::Vector3;

namespace {

std::array<Vector3, 8> WaysAround() {
  std::array<Vector3, 8> ways;
  for (size_t i = 0; i < ways.size(); i++)
    ways[i] = engine::Quaternion::Euler(0, 45 * static_cast<float>(i), 0) * Vector3::Forward();
  return ways;
}

}  // namespace

Vector3 FootingAt(const engine::RayHit& surface, int32_t solidLayers) {
  constexpr float halfWidth = 0.5f, knee = 0.3f;  // metres
  constexpr float steep = 0.7f;                   // the height of a normal below which nothing stands
  constexpr float drop = 0.4f;                    // metres below the place: deeper ground is beyond an edge
  const std::array<Vector3, 8> ways = WaysAround();
  Vector3 place = surface.point;
  if (surface.normal.y < steep) {
    const Vector3 before = place + surface.normal.Scaled({1, 0, 1}).Normalized() * halfWidth;
    const auto ground = Physics::CastRay({before, -Vector3::Up()}, Physics::endless, solidLayers, false);
    if (!ground) return place;
    place = ground->point;
  }
  // How much of the half width hangs over an edge: 0 if there is ground at the rim, else the way
  // from the rim back to the side of the ledge, measured 0.2 below the place.
  const auto overhang = [&](const Vector3& way) {
    const Vector3 rim = place + way * halfWidth;
    if (Physics::CastRay({rim + Vector3::Up() * knee, -Vector3::Up()}, knee + drop, solidLayers, false))
      return 0.0f;
    const auto edge =
        Physics::CastRay({rim - Vector3::Up() * (drop / 2), -way}, halfWidth, solidLayers, false);
    return edge ? edge->distance : 0.0f;
  };
  for (size_t i = 0; i < ways.size() / 2; i++) {
    const float ahead = overhang(ways[i]), behind = overhang(-ways[i]);
    const bool isNarrow = ahead > 0 && behind > 0;  // the middle is the best place
    // An overhang of 0.3 ahead and none behind moves it back 0.3; 0.3 and 0.1 move it 0.1, leaving
    // 0.2 on both sides.
    place -= ways[i] * ((ahead - behind) / (isNarrow ? 2 : 1));
  }
  for (const Vector3& way : ways) {
    const auto wall = Physics::CastRay({place + Vector3::Up() * knee, way}, halfWidth, solidLayers, false);
    // A wall 0.2 away pushes the place back 0.3, to a half width.
    if (wall) place -= way * (halfWidth - wall->distance);
  }
  return place;
}

}  // namespace Morvik
