/*
 * Holds two helpers for physics. The pad turns the hit of a limb into a throw of the whole driver,
 * and the other sets a body's centre of mass once at the start.
 */
#include "projects/traffic/launch/props/BounceCollisionController.h"

#include "core/debug/DebugTools.h"
#include "engine/objects/Type.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collision.h"
#include "projects/traffic/launch/InMask.h"
#include "projects/traffic/launch/driver/RagdollController.h"
#include "projects/traffic/launch/driver/UnitPartPhys.h"

namespace Morvik {

void BounceCollisionController::WhenCollisionBegan(const engine::Collision& collision) {
  const engine::SceneObject* other = collision.collider->object;
  if (!InMask(mask, other)) return;
  // The limb has to sit on the same object as the collider that was hit.
  const auto* part = other->Get<UnitPartPhys>();
  // Several limbs may hit the pad, but the ragdoll takes only the first throw until its repair.
  if (part && part->ragdoll && target) part->ragdoll->ReboundToTheTarget(target->Position(), force);
}

void BounceCollisionController::Describe(engine::Type& type) {
  type.Field("mask", &BounceCollisionController::mask);
  type.Field("target", &BounceCollisionController::target);
  type.Field("force", &BounceCollisionController::force);
}
ENGINE_TYPE(BounceCollisionController)

void CentreOfMassSetter::WhenStarted() {
  auto* body = object->GetAbove<engine::Body>();
  if (!body) return DebugTools::Error(this, DebugSubject::PROG, "No body at or above {0}", object->name);
  body->SetCenterOfMass(transform->LocalPosition());
}
ENGINE_TYPE(CentreOfMassSetter)

}  // namespace Morvik
