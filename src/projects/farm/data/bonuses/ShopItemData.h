/*
 * Holds one offer of the shop behind the common interface. The constructor that is used decides
 * the kind, and the getters and kind tests then read the pointers that it has set.
 */
#pragma once

#include "engine/objects/Ref.h"
#include "projects/farm/data/bonuses/IShopItemData.h"

namespace Morvik {

class ShopItemData : public engine::Object, public virtual IShopItemData {
 public:
  ShopItemData(DataBonusFarm* bonus, ReferenceBonusGrade* grade);
  explicit ShopItemData(DataAction* action);
  explicit ShopItemData(DataTimeWarp* timeWarp);

  DataBonusFarm* Bonus() override { return bonus_; }
  ReferenceBonusGrade* Grade() override { return grade_; }
  DataAction* Action() override { return action_; }
  Morvik::Data* Data() override { return data_; }
  DataTimeWarp* TimeWarp() override { return timeWarp_; }
  DataResource* Resource() override { return resource_; }
  DataPlant* Plant() override { return plant_; }
  std::string ResourceID() override;
  std::string Name() override;
  ReferencePriceResource* Price() override { return price_; }
  std::string ID() override { return id_; }
  bool EnoughMoney() override;
  bool JustGotMoney() override;
  bool IsBonus() override { return bonus_ != nullptr; }
  bool IsAction() override { return action_ != nullptr; }
  bool IsTimeWarp() override { return timeWarp_ != nullptr; }
  std::string Icon() override;
  bool Buy(IPayer* payer, bool confirmed) override;

 private:
  // Needs to run in each constructor, since it sets the price, the paying resource and the first
  // answer to whether the player can pay.
  void SetPrice(ReferencePriceResource* price);

  // A constructor sets just one of bonus_, action_ and timeWarp_, and data_ points to the same
  // record.
  Ref<DataBonusFarm> bonus_;
  Ref<ReferenceBonusGrade> grade_;
  Ref<DataAction> action_;
  Ref<DataTimeWarp> timeWarp_;
  Ref<Morvik::Data> data_;
  Ref<DataPlant> plant_;
  Ref<ReferencePriceResource> price_;
  Ref<DataResource> resource_;
  std::string id_;
  // The answer at the last call of JustGotMoney, or at construction.
  bool enoughMoneyPrevious_ = false;
};

}  // namespace Morvik
