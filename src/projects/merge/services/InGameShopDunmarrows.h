#pragma once

#include <string>

#include "core/services/StaticBehaviour.h"
#include "projects/merge/services/IInGameShop.h"

namespace Morvik {

class DataPermanentBonuses;
class DataSlot;
class DataSlots;
class DataTimeWarps;
class DataUnitMerge;
class DataUnitsMerge;
class ReferenceSettingsLevelHelper;

// Performs what the buttons that sell something ask for: ItemShopBuy with the type of the thing, its id and,
// for a unit, whether it is bought in passing.
class InGameShopDunmarrows : public StaticBehaviour, public virtual IInGameShop {
 public:
  int32_t soundUnitFastBuy = 4;  // each purchase
  int32_t soundBuyGems = 7;

  Morvik::StaticType StaticType() override { return StaticType::InGameShop; }
  void Reaction(Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenStarted() override;

 private:
  void Init();
  void BuyUnit(const std::string& id, bool fastBuy);
  bool OfferUpgrade(DataUnitMerge* unit, DataSlot* slot);
  void BuyPermanentBonus(const std::string& id);
  void BuyTimeWarp(const std::string& id);
  void Tell(const std::string& key);
  void PlaySound();

  Ref<ReferenceSettingsLevelHelper> helper_;
  Link<DataUnitsMerge> dataUnits_;
  Link<DataSlots> dataSlots_;
  Link<DataPermanentBonuses> dataPermanentBonuses_;
  Link<DataTimeWarps> dataTimeWarps_;
};

}  // namespace Morvik
