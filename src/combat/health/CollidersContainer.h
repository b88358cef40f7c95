#pragma once

#include <unordered_map>

#include "combat/health/ICollidersContainer.h"
#include "core/services/PlainService.h"

namespace Morvik {

// Tells weapons and explosions whom they have hit.
class CollidersContainer : public PlainService, public virtual ICollidersContainer {
 public:
  Morvik::StaticType StaticType() override { return StaticType::CollidersContainer; }

  void AddCollidable(const std::vector<Ref<engine::Collider>>& colliders, ICollider* obj) override;
  void AddCollidable(engine::Collider* collider, ICollider* obj) override;
  void RemoveCollidable(const std::vector<Ref<engine::Collider>>& colliders) override;
  ICollider* GetCollider(engine::Collider* collider) override;

 protected:
  void WhenCreated() override;

 private:
  // By their identity, so that one can still be removed when it has been destroyed.
  std::unordered_map<Link<engine::Collider>, Link<ICollider>> collidableObjects_;
  size_t sweepAt_ = 64;  // with so many entries those of the destroyed are thrown out
};

}  // namespace Morvik
