#pragma once

#include <cstdint>

#include "engine/objects/Object.h"

namespace engine {
class SceneObject;
}  // namespace engine

namespace Morvik {

class Clamper;

// The hit points of a unit in a shooter.
class IHitPointsSystem : public virtual engine::Interface {
 public:
  virtual Clamper* HitPoints() = 0;
  // -1 for a unit that isn't in the network.
  virtual int32_t ViewID() = 0;
  virtual engine::SceneObject* GameObject() = 0;
  // Whether the hit has killed.
  virtual bool Damage(int32_t performerId, int32_t colliderType, float damage) = 0;
};

}  // namespace Morvik
