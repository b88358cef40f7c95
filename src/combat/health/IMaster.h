#pragma once

#include <cstdint>

#include "combat/health/ColliderType.h"
#include "combat/health/ITeam.h"
#include "core/services/IStatic.h"

namespace Morvik {

class IHitPointsSystem;
class INetPlayer;

// The arbiter of a shooter's match. A game may do without one.
class IMaster : public virtual IStatic, public virtual ITeam {
 public:
  // None for an unknown id.
  virtual INetPlayer* GetPlayerByOwnerID(int32_t ownerId) = 0;
  // Team mates can hurt each other.
  virtual bool TeamDamage() = 0;
  // Asks it to hurt the unit of that view.
  virtual void Damage(int32_t performerId, int32_t targetId, float damage, ColliderType colliderType) = 0;
  virtual void RemoveHPSystem(IHitPointsSystem* hpSystem) = 0;
};

}  // namespace Morvik
