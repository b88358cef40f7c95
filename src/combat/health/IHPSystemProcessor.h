#pragma once

#include <cstdint>

#include "engine/objects/Object.h"

namespace engine {
class Collider;
}  // namespace engine

namespace Morvik {

class IHitPointsSystem;
class Settings;

// Turns the hits on a shooter's unit into damage.
class IHPSystemProcessor : public virtual engine::Interface {
 public:
  // The unit is whole again.
  virtual void Respawn() = 0;
  virtual void Init(IHitPointsSystem* hpSystem) = 0;
  // A hit with the stats of the weapon, from that team. The collider may be none.
  virtual void Process(int32_t performerId, engine::Collider* collider, Settings* parameters,
                       int32_t team) = 0;
};

}  // namespace Morvik
