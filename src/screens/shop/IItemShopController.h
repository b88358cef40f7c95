#pragma once

#include <cstdint>
#include <vector>

#include "core/services/IStatic.h"

namespace Morvik {

class IShopEntity;
enum class WeaponSlot : int32_t;

// Buys, sells, equips and unlocks the entries of a shooter's shop.
class IItemShopController : public virtual IStatic {
 public:
  // Deselects each entry that the player neither wears nor carries.
  virtual void ReselectEntities(WeaponSlot slot) = 0;
  // The one last operated on; before that the first.
  virtual IShopEntity* DetailedEntity() = 0;
  virtual void SetDetailedEntity(IShopEntity* entry) = 0;
  virtual std::vector<Ref<IShopEntity>>& ShopEntities() = 0;
  virtual void SetShopEntities(const std::vector<Ref<IShopEntity>>& entries) = 0;
};

}  // namespace Morvik
