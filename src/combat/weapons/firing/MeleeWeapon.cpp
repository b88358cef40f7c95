/*
 * Hits everything that its sphere at the muzzle overlaps: each collider gets a Hit message, and
 * its owner, if one is registered, is processed.
 */
#include "combat/weapons/firing/MeleeWeapon.h"

#include "combat/health/ICollider.h"
#include "combat/health/ICollidersContainer.h"
#include "core/messages/Message.h"
#include "core/services/OptionalServices.h"
#include "data/stats/SettingName.h"
#include "data/stats/Settings.h"
#include "engine/maths/Vector3.h"
#include "engine/objects/Log.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/PhysicsMaterial.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void MeleeWeapon::Perform() {
  WeaponLogic::Perform();
  engine::Log::Info("Use Melee weapon");

  const engine::Vector3 center = Point()->Position();
  auto* colliders = OptionalServices::CollidersContainer();
  for (engine::Collider* collider : engine::Physics::OverlapSphere(center, Stat(SettingName::Scope), mask)) {
    // The collider's own position, not a point of contact; its offset from the center is sent
    // where RayWeapon sends the surface normal.
    const engine::Vector3 position = collider->transform->Position();
    Event(Message::Hit, {hit, collider->Material(), center, position - center});
    // Without the container the hits are still told, but no owner is processed.
    if (ICollider* owner = colliders ? colliders->GetCollider(collider) : nullptr)
      owner->Process(0, collider, settings, position, team);
  }
}

}  // namespace Morvik
