/*
 * Maps colliders to the objects that own them, so that a hit can be traced back to its target.
 * Entries of destroyed colliders are swept out during later additions, not at once.
 */
#include "combat/health/CollidersContainer.h"

#include "combat/health/ICollider.h"
#include "engine/objects/Type.h"
#include "engine/physics/Collider.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void CollidersContainer::WhenCreated() {
  object->KeepAcrossScenes();
  PlainService::WhenCreated();
}

void CollidersContainer::AddCollidable(const std::vector<Ref<engine::Collider>>& colliders, ICollider* obj) {
  for (engine::Collider* collider : colliders) AddCollidable(collider, obj);
}

void CollidersContainer::AddCollidable(engine::Collider* collider, ICollider* obj) {
  if (!collider) return;
  // The next limit is twice what survived plus 64: with 10 entries left it is 84, which spreads
  // the cost of sweeping over many additions.
  if (collidableObjects_.size() >= sweepAt_) {
    std::erase_if(collidableObjects_, [](const auto& entry) { return !entry.first; });
    sweepAt_ = 2 * collidableObjects_.size() + 64;
  }
  Link<ICollider>& owner = collidableObjects_[collider];
  // The first owner keeps the collider for as long as its link holds.
  if (!owner) owner = obj;
}

void CollidersContainer::RemoveCollidable(const std::vector<Ref<engine::Collider>>& colliders) {
  for (const Ref<engine::Collider>& collider : colliders) collidableObjects_.erase(collider.Reach());
}

ICollider* CollidersContainer::GetCollider(engine::Collider* collider) {
  const auto entry = collidableObjects_.find(collider);
  return entry != collidableObjects_.end() ? entry->second.Get() : nullptr;
}

ENGINE_TYPE(CollidersContainer)

}  // namespace Morvik
