#pragma once

#include <cstdint>
#include <vector>

#include "core/services/IStatic.h"

namespace Morvik {

class IShopEntity;
class IWeaponEntity;
enum class ItemShopType : int32_t;
enum class WeaponSlot : int32_t;

// The catalogue of a shooter.
class IEntitiesContainer : public virtual IStatic {
 public:
  virtual std::vector<Ref<IShopEntity>>& ShopEntities() = 0;
  virtual IWeaponEntity* GetWeaponByID(int32_t id) = 0;
  virtual IShopEntity* GetShopEntityByID(int32_t id) = 0;
  // The equipped item of a kind; the default one if there is none.
  virtual IShopEntity* GetSelectedWeapon(ItemShopType type) = 0;
  // The id of the equipped weapon of a slot, or -1.
  virtual int32_t GetDefaultWeaponInSlot(WeaponSlot slot) = 0;
};

}  // namespace Morvik
