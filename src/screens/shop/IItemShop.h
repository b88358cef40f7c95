#pragma once

#include <cstdint>
#include <string>

#include "core/messages/ISender.h"
#include "ui/lists/IUIItem.h"

namespace Morvik {

class IShopEntity;
enum class ItemShopType : int32_t;

// The card of one entry of a shooter's shop.
class IItemShop : public virtual IUIItem, public virtual ISender {
 public:
  virtual void ResetIcons() = 0;
  // Shows how far the player has come with the entry, and whether he can pay for it.
  virtual void SetShopItemStateIcon(IShopEntity* entry) = 0;
  virtual void SetCurrentBorder(bool bordered) = 0;
  virtual void Active(bool enable) = 0;
  virtual void ResetNewStatus() = 0;
  virtual Morvik::ItemShopType ItemShopType() = 0;
  // Of its scene object.
  virtual std::string Name() = 0;
  virtual void SetName(const std::string& name) = 0;
  // A mark for its owner.
  virtual bool IsScroolItem() = 0;
  virtual void SetIsScroolItem(bool value) = 0;
  // Before its siblings.
  virtual void ToFirst() = 0;
};

}  // namespace Morvik
