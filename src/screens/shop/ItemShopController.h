#pragma once

#include <cstdint>
#include <vector>

#include "core/services/PlainService.h"
#include "screens/shop/IItemShopController.h"

namespace Morvik {

enum class ItemOperationType : int32_t;

// Carries out what the player has confirmed, ItemShopOperation [true, entry, operation, true], and tells the
// slots and the shop's window: SelectItem after a purchase, EntitySell after a sale, then
// RefreshShopItemStats.
class ItemShopController : public PlainService, public virtual IItemShopController {
 public:
  Morvik::StaticType StaticType() override { return StaticType::ItemShopController; }
  void Reaction(Message message, const Params& parameters) override;

  void ReselectEntities(WeaponSlot slot) override;
  IShopEntity* DetailedEntity() override { return detailedEntity_; }
  void SetDetailedEntity(IShopEntity* entry) override;
  std::vector<Ref<IShopEntity>>& ShopEntities() override { return shopEntities_; }
  void SetShopEntities(const std::vector<Ref<IShopEntity>>& entries) override { shopEntities_ = entries; }
  // Of the entry last operated on.
  int32_t EntityID() const { return entityID_; }

  // It reports the operation also when the entry has refused it, and always answers false.
  bool ItemOperation(IShopEntity* entry, ItemOperationType operation);

 protected:
  void WhenCreated() override;
  void WhenStarted() override;

 private:
  void TakeEntries(const Params& parameters);
  void Apply(IShopEntity* entry, ItemOperationType operation);
  void Refresh();

  int32_t entityID_ = 0;
  Ref<IShopEntity> detailedEntity_;
  std::vector<Ref<IShopEntity>> shopEntities_;
};

}  // namespace Morvik
