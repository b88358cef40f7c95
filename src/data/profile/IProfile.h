#pragma once

#include <cstdint>

#include "core/services/IStatic.h"

namespace Morvik {

enum class CustomizeType : int32_t;
enum class WeaponSlot : int32_t;

// The player's profile in a shooter: credits, weapons and looks. A client may have none.
class IProfile : public virtual IStatic {
 public:
  virtual int32_t Credits() = 0;
  virtual void SetCredits(int32_t credits) = 0;
  virtual void AddExpa(int32_t experience) = 0;
  // How many slots for weapons there are.
  virtual int32_t Slots() = 0;
  virtual int32_t GetWeaponIdInSlot(WeaponSlot slot) = 0;
  virtual int32_t GetItemIdInSlot(CustomizeType type) = 0;
  virtual void SetItemIdToSlot(CustomizeType type, int32_t id) = 0;
  // Whether the player wears or carries the item.
  virtual bool ItemUsed(int32_t id) = 0;
};

}  // namespace Morvik
