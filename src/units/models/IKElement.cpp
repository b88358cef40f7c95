/*
 * Writes the goal for one limb into an animator, with place and turn read from a scene transform
 * at the moment of the call.
 */
#include "units/models/IKElement.h"

#include "engine/animation/Animator.h"
#include "engine/objects/Type.h"
#include "engine/scene/Transform.h"

namespace Morvik {

void IKElement::Enable(engine::Animator* animator, bool value) {
  if (!targetPosition) return;
  // Both switches must be on for weight 1. Otherwise 0 is written, which also replaces a 1 from an
  // earlier call.
  const float weight = value && active ? 1 : 0;
  animator->limbs[goal] = {targetPosition->Position(), targetPosition->Rotation(), weight, weight};
}

void IKElement::Describe(engine::Type& type) {
  type.Field("name", &IKElement::name);
  type.Field("goal", &IKElement::goal);
  type.Field("targetPosition", &IKElement::targetPosition);
  type.Field("active", &IKElement::active);
  type.Field("type", &IKElement::type);
}
ENGINE_TYPE(IKElement)

}  // namespace Morvik
