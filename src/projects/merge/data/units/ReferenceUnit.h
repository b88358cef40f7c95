#pragma once

#include "data/references/Reference.h"
#include "data/references/ReferenceCollectionOf.h"
#include "data/requirements/RequirementUnitLevelEqual.h"
#include "data/stats/Settings.h"
#include "economy/prices/ReferencePriceAds.h"
#include "economy/prices/ReferencePriceGeometryProgression.h"
#include "economy/rewards/ReferenceRewardResource.h"
#include "ui/lists/UIItemType.h"

namespace Morvik {

// A kind of unit. The kinds form a chain: two units of one level merge into one of the next.
class ReferenceUnit : public Reference {
 public:
  // Its pictures: on the board, on the track, as a kind that isn't known yet, on buttons, as a background.
  std::string iconSlot;
  std::string iconAction;
  std::string iconHidden;
  std::string iconButton;
  std::string iconBack;
  Ref<Morvik::Settings> settings = New<Morvik::Settings>();  // Earning and Speed
  int64_t level = 0;
  int64_t levelOnUpgrade = 0;  // what the free upgrade makes of it
  Ref<ReferencePriceGeometryProgression> price = New<ReferencePriceGeometryProgression>();  // gold
  Ref<ReferencePriceAds> priceAds = New<ReferencePriceAds>();
  Ref<ReferencePriceAds> priceLevelUpAds = New<ReferencePriceAds>();
  Ref<ReferencePriceResource> priceInGems = New<ReferencePriceResource>();
  Ref<ReferencePriceResource> priceLevelUpInGems = New<ReferencePriceResource>();
  Ref<ReferenceRewardResource> rewardOnCreate =
      New<ReferenceRewardResource>();          // for each merge that makes one
  UIItemType itemType = UIItemType::ItemUnit;  // its view on the board
  Ref<RequirementUnitLevel> requirement = New<RequirementUnitLevel>();
  Ref<RequirementUnitLevel> requirementGoldPrice = New<RequirementUnitLevel>();  // else it costs gems
  Ref<RequirementUnitLevelEqual> requirementAdsPriceUnit = New<RequirementUnitLevelEqual>();

  ReferenceUnit();

  const std::string& IconSlot() const { return iconSlot; }
  const std::string& IconAction() const { return iconAction; }
  const std::string& IconHidden() const { return iconHidden; }
  const std::string& IconButton() const { return iconButton; }
  const std::string& IconBack() const { return iconBack; }
  Morvik::Settings* Settings() const { return settings; }
  int64_t Level() const { return level; }
  int64_t LevelOnAds() const { return levelOnUpgrade; }
  ReferencePriceAds* PriceAds() const { return priceAds; }
  ReferencePriceAds* AdsPriceLevelUp() const { return priceLevelUpAds; }
  ReferencePriceResource* PriceInGems() const { return priceInGems; }
  ReferencePriceResource* InGemsPriceLevelUp() const { return priceLevelUpInGems; }
  ReferenceRewardResource* RewardOnCreate() const { return rewardOnCreate; }
  UIItemType ItemType() const { return itemType; }
  RequirementUnitLevel* Requrement() const { return requirement; }
  RequirementUnitLevel* RequirementGold() const { return requirementGoldPrice; }
  RequirementUnitLevelEqual* RequirementAdsPriceUnit() const { return requirementAdsPriceUnit; }

  // What one costs the player now.
  IPrice* GetPrice(IPayer* payer);
  // The kinds that a merge and the free upgrade give. A missing one is logged and null.
  ReferenceUnit* NextUnit();
  ReferenceUnit* LevelUpUnit();

  static void Describe(engine::Type& type);

 protected:
  void Keys(RecordKeys& keys) override;

 private:
  void CompleteIcons();
  void CompleteSettings();
  void CompletePrices();
  void Check(engine::Faults& faults);

  Link<ReferenceUnit> nextUnit_;
  Link<ReferenceUnit> levelUpUnit_;
};

// The chain, in its order.
class ReferenceUnits : public ReferenceCollectionOf<ReferenceUnit, ReferenceType::Units> {
 public:
  // Of two with the same level the later one counts.
  const engine::Map<int64_t, Ref<ReferenceUnit>>& ItemsByLevel();
  // Null when there is no such level.
  ReferenceUnit* OfLevel(int64_t level);
  void Save(const References& list) override;
  // The stored form of a unit that continues the chain.
  engine::Dictionary* NewItem() override;

 private:
  engine::Map<int64_t, Ref<ReferenceUnit>> itemsByLevel_;
};

}  // namespace Morvik
