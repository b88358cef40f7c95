/*
 * Spreads a blast to the owners of the colliders within its radius. Explosion finds them at once
 * and starts a Reach for each, which waits as long as the blast needs to get there and then hands
 * over the stats. Subscribers are told without waiting for those routines.
 */
#include "combat/explosions/ExplosionSystem.h"

#include <unordered_set>

#include "combat/health/ICollider.h"
#include "combat/health/ICollidersContainer.h"
#include "core/messages/Message.h"
#include "core/services/OptionalServices.h"
#include "core/values/Clamper.h"
#include "data/stats/SettingName.h"
#include "data/stats/Settings.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "engine/objects/Type.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void ExplosionSystem::WhenCreated() {
  // The service and the routines it runs are to outlast a change of scene.
  object->KeepAcrossScenes();
  PlainService::WhenCreated();
}

void ExplosionSystem::Explosion(const Params& parameters) {
  // Values are fetched by type, and the index counts within that type: of the whole numbers, the
  // first is the performer and the second the team.
  const Blast blast{parameters.Get<engine::Vector3>(), parameters.Get<Settings>(), parameters.Get<int32_t>(0),
                    parameters.Get<int32_t>(1)};
  if (!blast.settings) return engine::Log::Error("An explosion needs stats", this);

  std::unordered_set<ICollider*> reached;
  if (auto* colliders = OptionalServices::CollidersContainer()) {
    const float radius = blast.settings->Get(SettingName::Radius)->current;
    for (engine::Collider* collider : engine::Physics::OverlapSphere(blast.point, radius, mask)) {
      ICollider* owner = colliders->GetCollider(collider);
      // An owner may have several colliders in the sphere. Only the first one listed starts a
      // Reach, so a blast hits each owner once.
      if (owner && reached.insert(owner).second) Start(Reach(blast, owner, collider));
    }
  }
  engine::Log::Info(
      engine::Text::Format("[Explosion process]: {0}; {1}", reached.size(), blast.settings->ToString()),
      this);
  // Sent even when nobody was reached or there is no container of colliders.
  Event(Message::Explosion, parameters);
}

// The blast is taken by value, since the routine runs on after Explosion has returned.
Routine ExplosionSystem::Reach(Blast blast, Link<ICollider> owner, Link<engine::Collider> collider) {
  constexpr float speed = 100;
  if (!owner || !collider) co_return;
  engine::Log::Info(
      engine::Text::Format("Explosion of {0} at {1}: {2}; collider: {3}; parameters: {4}; team: {5}",
                           blast.performerId, blast.point, owner->Name(), collider->object->name,
                           blast.settings->ToString(), blast.team),
      this);
  // Measured to the origin of the collider's object, not to its surface: 25 metres give a quarter
  // of a second.
  const float delay = blast.point.DistanceTo(collider->transform->Position()) / speed;
  co_await Seconds(delay);
  // Either may have been destroyed during the wait, and then the hit is dropped.
  if (owner && collider) owner->Process(blast.performerId, collider, blast.settings, blast.point, blast.team);
}

void ExplosionSystem::Describe(engine::Type& type) { type.Field("mask", &ExplosionSystem::mask); }
ENGINE_TYPE(ExplosionSystem)

}  // namespace Morvik
