/*
 * Registers a capsule's middle, radius and full height as named fields of its type.
 */
#include "engine/physics/CapsuleCollider.h"

#include "engine/objects/Type.h"

namespace engine {

void CapsuleCollider::Describe(engine::Type& type) {
  type.Field("center", &CapsuleCollider::center_);
  type.Field("radius", &CapsuleCollider::radius_);
  type.Field("height", &CapsuleCollider::height_);
}
ENGINE_TYPE(CapsuleCollider)

}  // namespace engine
