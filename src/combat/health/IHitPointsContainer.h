#pragma once

#include <cstdint>

#include "core/services/IStatic.h"
#include "engine/maths/Quaternion.h"
#include "engine/maths/Vector3.h"

namespace Morvik {

class HitPointsSystem;

// Finds the hit points of a shooter's units by their views, and tells the other clients what happens to them.
class IHitPointsContainer : public virtual IStatic {
 public:
  // Under the view id that it has now.
  virtual void Register(HitPointsSystem* hpSystem) = 0;
  virtual void UnRegister(HitPointsSystem* hpSystem) = 0;
  // Both only send.
  virtual void Damage(int32_t viewId, float damage, int32_t performerId, int32_t colliderType) = 0;
  virtual void Respawn(int32_t viewId, const engine::Vector3& position,
                       const engine::Quaternion& rotation) = 0;
};

}  // namespace Morvik
