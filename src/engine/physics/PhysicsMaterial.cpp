/*
 * Registers a material's friction and bounciness by name with the engine's type description.
 */
#include "engine/physics/PhysicsMaterial.h"

#include "engine/objects/Type.h"

namespace engine {

void PhysicsMaterial::Describe(engine::Type& type) {
  type.Field("friction", &PhysicsMaterial::friction);
  type.Field("bounciness", &PhysicsMaterial::bounciness);
}
ENGINE_TYPE(PhysicsMaterial)

}  // namespace engine
