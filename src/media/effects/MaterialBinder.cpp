/*
 * Registers the four fields of a binder. Only material and hit decide whether it is chosen; the
 * name plays no part in that.
 */
#include "media/effects/MaterialBinder.h"

#include "engine/objects/Type.h"
#include "engine/physics/PhysicsMaterial.h"

namespace Morvik {

void MaterialBinder::Describe(engine::Type& type) {
  type.Field("id", &MaterialBinder::id);
  type.Field("name", &MaterialBinder::name);
  type.Field("material", &MaterialBinder::material);
  type.Field("hit", &MaterialBinder::hit);
}

}  // namespace Morvik
