/*
 * Registers the hero's jump, dash and power settings with the engine's type description, under the
 * same names as the members.
 */
#include "projects/hero/player/JumpBehaviourSettings.h"

#include "engine/objects/Type.h"

namespace Morvik {

void JumpBehaviourSettings::Describe(engine::Type& type) {
  type.Field("jumpDelay", &JumpBehaviourSettings::jumpDelay);
  type.Field("jumpForce", &JumpBehaviourSettings::jumpForce);
  type.Field("maximumJumpForce", &JumpBehaviourSettings::maximumJumpForce);
  type.Field("jumpSpeed", &JumpBehaviourSettings::jumpSpeed);
  // HeroDash takes both durations in seconds and rounds them to whole physics steps, so very small
  // changes may have no effect.
  type.Field("jumpFlightDuration", &JumpBehaviourSettings::jumpFlightDuration);
  type.Field("jumpMovementDuration", &JumpBehaviourSettings::jumpMovementDuration);
  type.Field("powerBarRestoringSpeed", &JumpBehaviourSettings::powerBarRestoringSpeed);
  // In the units of the power bar, which holds 100.
  type.Field("powerCostPerOneMove", &JumpBehaviourSettings::powerCostPerOneMove);
}

}  // namespace Morvik
