/*
 * Names the angle and the distance factor of a camera point for its type description.
 */
#include "world/cameras/CameraPoint.h"

#include "engine/objects/Type.h"

namespace Morvik {

void CameraPoint::Describe(engine::Type& type) {
  type.Field("Rotation", &CameraPoint::rotation_);
  type.Field("Power", &CameraPoint::power_);
}
ENGINE_TYPE(CameraPoint)

}  // namespace Morvik
