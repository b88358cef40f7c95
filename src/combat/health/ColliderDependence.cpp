/*
 * Scales a hit by the collider it struck, and describes the entry's fields to the engine.
 */
#include "combat/health/ColliderDependence.h"

#include "engine/objects/Type.h"
#include "engine/physics/Collider.h"

namespace Morvik {

// With a multiplier of 10, the factor is 10 on its own collider.
float ColliderDependence::GetMultiplier(engine::Collider* hit) const {
  return collider == hit ? multiplier : 1;
}

void ColliderDependence::Describe(engine::Type& type) {
  type.Field("name", &ColliderDependence::name);
  type.Field("collider", &ColliderDependence::collider);
  type.Field("multiplier", &ColliderDependence::multiplier);
  type.Field("type", &ColliderDependence::type);
}

}  // namespace Morvik
