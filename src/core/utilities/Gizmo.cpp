/*
 * Describes the colour and radius of a Gizmo to the type system by name.
 */
#include "core/utilities/Gizmo.h"

#include "engine/objects/Type.h"

namespace Morvik {

void Gizmo::Describe(engine::Type& type) {
  type.Field("color", &Gizmo::color);
  type.Field("radius", &Gizmo::radius);
}

ENGINE_TYPE(Gizmo)

}  // namespace Morvik
