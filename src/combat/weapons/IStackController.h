#pragma once

#include <cstdint>
#include <vector>

#include "core/services/IStatic.h"

namespace Morvik {

class StackItem;

// The row of weapons that a player of the shooter takes into battle.
class IStackController : public virtual IStatic {
 public:
  virtual std::vector<Ref<StackItem>>& StackBase() = 0;
  // Back to the front of the battle's row.
  virtual void AddToBattleStack(int32_t weaponId) = 0;
  // -1 for none.
  virtual int32_t GetSlotID(int32_t weaponId) = 0;
  virtual int32_t GetWeaponID(int32_t slotId) = 0;
  // The filled slots from the first up to an empty one.
  virtual std::vector<Ref<StackItem>> NormaliseStack() = 0;
};

}  // namespace Morvik
