/*
 * Tests whether a line of sight crosses an ellipsoid, by moving it into a space where the
 * ellipsoid is the unit sphere. Hides calls Measure again when the transform's version has
 * changed.
 */
#include "projects/skelvane/map/Foliage.h"

#include <algorithm>

#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/scene/Transform.h"

namespace Morvik {

using engine::Vector3;

void Foliage::Measure() {
  version_ = transform->Version();
  const auto toSphere = [&](const Vector3& part) {
    return Vector3{part.x / radii.x, part.y / radii.y, part.z / radii.z};
  };
  const engine::Matrix local = transform->World().Inverse();
  toSphere_ = {toSphere(local.right), toSphere(local.up), toSphere(local.forward),
               toSphere(local.position - center)};
}

bool Foliage::Hides(const Vector3& eye, const Vector3& point) {
  if (version_ != transform->Version()) Measure();
  const Vector3 from = toSphere_.TransformPoint(eye), way = toSphere_.TransformPoint(point) - from;
  // From (-2, 0, 0) with way (4, 0, 0) this is 8 / 16 = 0.5, the centre. Clamping keeps crowns
  // behind the eye or beyond the point from counting.
  const float nearest = engine::Maths::Clamp01(-from.Dot(way) / way.Dot(way));
  return (from + way * nearest).Length() < 1;
}

float Foliage::Reach() const {
  const Vector3 scale = transform->Scale();
  // An upper bound: centre distance 1, largest radius 2 and scale 1.5 give 4.5.
  return (center.Length() + std::max({radii.x, radii.y, radii.z})) * std::max({scale.x, scale.y, scale.z});
}

void Foliage::Describe(engine::Type& type) {
  type.Field("center", &Foliage::center);
  type.Field("radii", &Foliage::radii);
}
ENGINE_TYPE(Foliage)

}  // namespace Morvik
