#pragma once

#include "engine/objects/Object.h"

namespace engine {
class Collider;
}

namespace Morvik {

// Stands on a unit or a thing, and tells who touches its collider what that belongs to.
class IColliderInfo : public virtual engine::Interface {
 public:
  virtual engine::Collider* Collider() = 0;
};

}  // namespace Morvik
