/*
 * Fires one ray and settles the hit in the same call. The shot leaves the muzzle but is directed
 * at the point the camera aims at, then spread by Dispersion(). What it meets first within Scope
 * is told as Hit, then looked up among the registered colliders so that its owner is processed.
 */
#include "combat/weapons/firing/RayWeapon.h"

#include <optional>

#include "combat/health/ICollider.h"
#include "combat/health/ICollidersContainer.h"
#include "core/messages/Message.h"
#include "core/services/OptionalServices.h"
#include "data/stats/SettingName.h"
#include "data/stats/Settings.h"
#include "engine/maths/Ray.h"
#include "engine/maths/Vector3.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/PhysicsMaterial.h"
#include "engine/scene/SceneObject.h"
#include "world/cameras/IMainCamera.h"

namespace Morvik {

void RayWeapon::Perform() {
  WeaponLogic::Perform();
  engine::Transform* muzzle = Point();
  engine::Log::Info(engine::Text::Format("Use Ray weapon! {0}", muzzle->object->name));

  auto* camera = OptionalServices::MainCamera();
  const engine::Vector3 aim =
      camera ? (camera->PointFromCamera() - muzzle->Position()).Normalized() : muzzle->Forward();
  // Added to a vector of length 1, the spread is an angle whatever the distance: 0.1 sideways is
  // about 6 degrees.
  const engine::Ray ray{muzzle->Position(), (aim + Dispersion()).Normalized()};
  const std::optional<engine::RayHit> struck = engine::Physics::CastRay(ray, Stat(SettingName::Scope), mask);
  if (!struck) return;
  // Sent before the owner is looked up, so a plain wall shows its hit too.
  Event(Message::Hit, {hit, struck->collider->Material(), struck->point, struck->normal});

  auto* colliders = OptionalServices::CollidersContainer();
  if (!colliders) {
    return engine::Log::Error(engine::Text::Format(
        "Please, put 'CollidersContainer' to SystemInstantiator! {0}", muzzle->object->name));
  }
  if (ICollider* owner = colliders->GetCollider(struck->collider))
    owner->Process(performerId, struck->collider, settings, struck->point, team);
}

}  // namespace Morvik
