#pragma once

#include "combat/health/ICollidersContainer.h"

namespace Morvik {

class IColliderInfo;

// Tells to what a collider belongs that was touched.
class IColliderInfoContainer : public virtual ICollidersContainer {
 public:
  // Under its present collider.
  virtual void Register(IColliderInfo* info) = 0;
  virtual void UnRegister(IColliderInfo* info) = 0;
  virtual IColliderInfo* GetInfo(engine::Collider* collider) = 0;
};

}  // namespace Morvik
