#pragma once

#include <vector>

#include "core/services/IStatic.h"
#include "engine/objects/Ref.h"

namespace engine {
class Collider;
}  // namespace engine

namespace Morvik {

class ICollider;

// Knows to what a collider belongs that can be damaged.
class ICollidersContainer : public virtual IStatic {
 public:
  // A collider stays with its first owner.
  virtual void AddCollidable(const std::vector<Ref<engine::Collider>>& colliders, ICollider* obj) = 0;
  virtual void AddCollidable(engine::Collider* collider, ICollider* obj) = 0;
  virtual void RemoveCollidable(const std::vector<Ref<engine::Collider>>& colliders) = 0;
  virtual ICollider* GetCollider(engine::Collider* collider) = 0;
};

}  // namespace Morvik
