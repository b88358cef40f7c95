#pragma once

#include <cstdint>
#include <string>

#include "engine/objects/Object.h"

namespace Morvik {

class Cost;
enum class ItemShopState : int32_t;
enum class ItemShopType : int32_t;
enum class WeaponSlot : int32_t;

// An item in the shop of a shooter, with its way from locked to equipped.
class IShopEntity : public virtual engine::Interface {
 public:
  virtual void Buy() = 0;
  virtual void Sell() = 0;
  virtual void Unlock() = 0;
  // Unlocks it if the player's rank allows that by now. Lists call it before they show the item.
  virtual void SetEntityStatus() = 0;
  virtual void Select() = 0;
  virtual void Deselect() = 0;
  virtual bool IsBuyAvailable() = 0;
  virtual WeaponSlot Slot() = 0;
  virtual void SetSlot(WeaponSlot slot) = 0;
  // The shop offers it at all.
  virtual bool IsAvailable() = 0;
  virtual Morvik::Cost* Cost() = 0;
  virtual void SetCost(Morvik::Cost* cost) = 0;
  // The rank that unlocks it.
  virtual int32_t Level() = 0;
  virtual void SetLevel(int32_t level) = 0;
  virtual std::string Title() = 0;
  virtual ItemShopState State() = 0;
  virtual void SetState(ItemShopState state) = 0;
  virtual Morvik::ItemShopType ItemShopType() = 0;
  virtual void SetItemShopType(Morvik::ItemShopType type) = 0;
  virtual bool IsNew() = 0;
  virtual void SetIsNew(bool isNew) = 0;
};

}  // namespace Morvik
