#pragma once

#include <cstdint>

#include "combat/health/ColliderType.h"
#include "engine/objects/Object.h"

namespace Morvik {

// One hit.
class IDamageInfo : public virtual engine::Interface {
 public:
  virtual int32_t SourceId() = 0;
  virtual void SetSourceId(int32_t id) = 0;
  virtual float Damage() = 0;
  virtual void SetDamage(float damage) = 0;
  virtual Morvik::ColliderType ColliderType() = 0;
  virtual void SetColliderType(Morvik::ColliderType type) = 0;
  // It hurts the team of its source too.
  virtual bool TeamDamage() = 0;
  virtual void SetTeamDamage(bool hurts) = 0;
};

}  // namespace Morvik
