#include "projects/skelvane/map/Foliage.h"

#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/scene/Transform.h"

namespace Morvik {

using engine::Vector3;

bool Foliage::Hides(const Vector3& eye, const Vector3& point) const {
  // Where the crown is the unit sphere.
  const auto inside = [&](const Vector3& place) {
    const Vector3 local = transform->PointToLocal(place) - center;
    return Vector3{local.x / radii.x, local.y / radii.y, local.z / radii.z};
  };
  const Vector3 from = inside(eye), way = inside(point) - from;
  const float nearest = engine::Maths::Clamp01(-from.Dot(way) / way.Dot(way));
  return (from + way * nearest).Length() < 1;
}

void Foliage::Describe(engine::Type& type) {
  type.Field("center", &Foliage::center);
  type.Field("radii", &Foliage::radii);
}
ENGINE_TYPE(Foliage)

}  // namespace Morvik
