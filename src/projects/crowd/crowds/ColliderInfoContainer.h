#pragma once

#include <unordered_map>

#include "core/services/StaticBehaviour.h"
#include "projects/crowd/crowds/IColliderInfoContainer.h"

namespace Morvik {

// The registry of all that can be touched in a match. It answers none to those who ask for what can be
// damaged.
class ColliderInfoContainer : public StaticBehaviour, public virtual IColliderInfoContainer {
 public:
  Morvik::StaticType StaticType() override { return StaticType::CollidersContainer; }
  void Register(IColliderInfo* info) override;
  void UnRegister(IColliderInfo* info) override;
  IColliderInfo* GetInfo(engine::Collider* collider) override;
  int32_t Count() const { return static_cast<int32_t>(infos_.size()); }

  void AddCollidable(const std::vector<Ref<engine::Collider>>&, ICollider*) override {}
  void AddCollidable(engine::Collider*, ICollider*) override {}
  void RemoveCollidable(const std::vector<Ref<engine::Collider>>&) override {}
  ICollider* GetCollider(engine::Collider*) override { return nullptr; }

 private:
  std::unordered_map<uint32_t, Link<IColliderInfo>> infos_;  // by the number of the collider
};

}  // namespace Morvik
