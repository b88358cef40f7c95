/*
 * Looks for a body from the root of the tree down and sets its mass, or does nothing when none is
 * found.
 */
#include "core/utilities/MassSetter.h"

#include "engine/objects/Type.h"
#include "engine/physics/Body.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void MassSetter::WhenEnabled() {
  if (auto* body = transform->Root()->object->GetBelow<engine::Body>()) body->SetMass(mass);
}

void MassSetter::Describe(engine::Type& type) { type.Field("mass", &MassSetter::mass); }

ENGINE_TYPE(MassSetter)

}  // namespace Morvik
