/*
 * Turns a HeliState into a number for the animator and the visibility of the rotor. SetState
 * settles both together, while ActivateProp changes the rotor alone and leaves the movement as it
 * is.
 */
#include "projects/merge/helicopter/ItemUnitHelicopter.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/animation/Animator.h"
#include "engine/objects/Type.h"

namespace Morvik {

void ItemUnitHelicopter::WhenStarted() {
  if (animator) animator->SetEnabled(true);
}

// On its way to the air it moves as on the ground.
void ItemUnitHelicopter::SetState(HeliState state) {
  const HeliState movement = state == HeliState::Relocating ? HeliState::OnLand : state;
  ExtensionMethods::SafeSetInt(animator, "State", static_cast<int32_t>(movement));
  // Goes by the state asked for, not the mapped one: Relocating and OnLand both send 1 to the
  // animator, but just OnLand hides the rotor.
  ActivateProp(state != HeliState::OnLand);
}

void ItemUnitHelicopter::ActivateProp(bool active) {
  ExtensionMethods::SafeSetGOstate(helicopterProp, active);
}

void ItemUnitHelicopter::Describe(engine::Type& type) {
  type.Field("helicopter", &ItemUnitHelicopter::helicopter);
  type.Field("helicopterProp", &ItemUnitHelicopter::helicopterProp);
  type.Field("animator", &ItemUnitHelicopter::animator);
}
ENGINE_TYPE(ItemUnitHelicopter)

}  // namespace Morvik
