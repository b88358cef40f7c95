/*
 * Passes on what falls into a pool. Colliders on the driver's layers are traced to their driver,
 * who is told of entering and leaving; those on the fail layers make the game controller end the
 * attempt.
 */
#include "projects/traffic/launch/water/WaterCollisionController.h"

#include "core/services/OptionalServices.h"
#include "engine/objects/Type.h"
#include "engine/physics/Collider.h"
#include "projects/traffic/launch/InMask.h"
#include "projects/traffic/launch/driver/RagdollController.h"
#include "projects/traffic/launch/driver/UnitPartPhys.h"
#include "projects/traffic/launch/run/GameControllerVelkarro.h"

namespace Morvik {

namespace {

RagdollController* DriverOf(const engine::Collider* collider) {
  const auto* part = collider->object->Get<UnitPartPhys>();
  // Null for a collider that is no part of a driver; the callers then do nothing.
  return part ? part->ragdoll.Get() : nullptr;
}

}  // namespace

void WaterCollisionController::WhenTriggerEntered(engine::Collider* other) {
  if (InMask(mask, other->object)) {
    // The driver gets this object's own height along with the message. Each part that enters
    // reports by itself, so one driver may hear of it several times. A layer in both masks counts
    // as the driver's.
    if (RagdollController* driver = DriverOf(other)) driver->WaterCollisionEnter(transform->Position().y);
  } else if (InMask(failMask, other->object)) {
    if (auto* game = OptionalServices::ByKey<GameControllerVelkarro>(StaticType::GameManager))
      game->FailCollision();
  }
}

void WaterCollisionController::WhenTriggerLeft(engine::Collider* other) {
  if (!InMask(mask, other->object)) return;
  if (RagdollController* driver = DriverOf(other)) driver->WaterCollisionExit();
}

void WaterCollisionController::Describe(engine::Type& type) {
  type.Field("mask", &WaterCollisionController::mask);
  type.Field("failMask", &WaterCollisionController::failMask);
}
ENGINE_TYPE(WaterCollisionController)

}  // namespace Morvik
