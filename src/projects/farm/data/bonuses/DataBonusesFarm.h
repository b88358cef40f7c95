#pragma once

#include <vector>

#include "core/messages/Subscriber.h"
#include "economy/bonuses/DataPermanentBonus.h"
#include "projects/farm/data/bonuses/DataBonusFarm.h"
#include "projects/farm/data/bonuses/IShopItemData.h"

namespace Morvik {

class DataResource;

// The bonuses of the farm, and the offers that the shop makes of them. Most have no end: their next grades
// are computed whenever one is bought. At the end of a season all but one fall back to grade 0.
class DataBonusesFarm
    : public DataCollectionOf<DataBonusFarm, ReferenceType::PermatentBonuses, DataPermanentBonuses>,
      public Subscriber {
 public:
  // Kept for saved games.
  int64_t BonusLevelAcceleration = 0;
  int64_t BonusLevelProfits = 0;

  ReferenceBonusesFarm* Reference() override { return As<ReferenceBonusesFarm>(DataCollection::Reference()); }
  std::string Description() override { return "DataBonusesFarm"; }
  void SetDescription(const std::string&) override {}
  DataResource* Gold();

  // By price.
  const std::vector<Ref<IShopItemData>>& ShopList() const { return shopList_; }
  // At the start also for the plots that are empty.
  void GenerateGrades(bool init);
  void ResetBonuses();
  // The bag of seeds holds what the market would give now.
  void UpdateQuickSeeds();

  void Send() override;
  void Extract(engine::Dictionary* fullData) override;
  engine::Dictionary* Serialize() override;
  void Init() override;
  void Reaction(Message message, const Params& parameters) override;

 private:
  void OnPlantAdded() { GenerateGrades(false); }
  void OnResourcesChanged();
  void BuildGrades(bool init);
  void BuildShopList();
  DataBonusFarm* Bonus(const std::string& id) { return As<DataBonusFarm>(Find(id)); }

  std::vector<Ref<IShopItemData>> shopList_;
  // At which their grades were last computed, by bonus.
  engine::Map<std::string, int64_t> lastGrades_;
  bool ignoresSend_ = false;
  Link<DataResource> gold_;
};

}  // namespace Morvik
