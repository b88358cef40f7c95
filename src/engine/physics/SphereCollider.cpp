/*
 * Registers the sphere's centre and radius by name with the engine's type description.
 */
#include "engine/physics/SphereCollider.h"

#include "engine/objects/Type.h"

namespace engine {

void SphereCollider::Describe(engine::Type& type) {
  type.Field("center", &SphereCollider::center_);
  type.Field("radius", &SphereCollider::radius_);
}
ENGINE_TYPE(SphereCollider)

}  // namespace engine
