/*
 * Registers the target with the aimer from start to destruction. The aimer is optional and looked
 * up each time, so both steps do without one.
 */
#include "combat/aiming/AimingTarget.h"

#include "combat/aiming/IAimer.h"
#include "core/services/OptionalServices.h"
#include "engine/objects/Type.h"

namespace Morvik {

namespace {

IAimer* Aimer() { return OptionalServices::AutoAimerContainer(); }

}  // namespace

void AimingTarget::WhenStarted() {
  if (IAimer* aimer = Aimer()) aimer->AddTarget(this);
}

void AimingTarget::WhenDestroyed() {
  if (IAimer* aimer = Aimer()) aimer->RemoveTarget(this);
  Send();
}

ENGINE_TYPE(AimingTarget)

}  // namespace Morvik
