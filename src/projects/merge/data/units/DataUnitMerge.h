#pragma once

#include "data/records/DataCollectionOf.h"
#include "economy/quests/IDataUnitMerge.h"
#include "projects/merge/data/units/ReferenceUnit.h"

namespace Morvik {

class DataBonusSummary;
class DataSlot;
class DataSlots;

// What the player has to do with a kind of unit: how many he has obtained and bought, and what one earns him.
class DataUnitMerge : public Data, public virtual IDataUnitMerge {
 public:
  engine::Event<> OnMerge;  // a merge has created one
  int64_t BuyNumber = 0;    // drives its price

  ReferenceUnit* Reference() override { return As<ReferenceUnit>(Data::Reference()); }
  // How many he has obtained by any means but a move. At 0 the kind is unknown.
  int64_t OwnNumber() override { return ownNumber_; }
  int64_t UnitLevel() override;
  // How many slots of the board hold one.
  int32_t Amount();
  // The record of the next level. A missing one is logged and null.
  DataUnitMerge* NextUnit();

  // With all bonuses.
  double CurrentEarning();
  float CurrentSpeed();
  // What pages tell of it: gold a second with the player's upgrades, but without boosts, so that it is the
  // same on all of them.
  float ListedEarning();
  // Gold, on the track.
  double EarningInSecond() { return CurrentEarning() * static_cast<double>(CurrentSpeed()); }
  // The most seconds of absence that count.
  float CurrentTimeReduction();
  // Gold since that time, never less than 0. The first credits it `k` times, the second to nobody.
  double Earning(double lastEarnedTS, double k);
  double GetEarning(double lastEarnedTS);

  void IncrementOwnNumber(bool merged);
  // Pays for one and puts it into the slot: in a shop box, or open after a fast purchase. False, with nothing
  // changed, when the player can't pay.
  bool Buy(IPayer* payer, DataSlot* slot, bool fastBuy);
  // Turns the unit in the slot into a better one, for gems or an advert. Only an advert calls back; for it,
  // true only says that it has begun.
  bool LevelUp(IPayer* payer, DataSlot* slot, bool ads, const engine::Event<bool>& callback);

  int64_t PriceDependenceValue() override { return BuyNumber; }
  // As a currency: units of this kind are taken from the board.
  bool CheckPay(IPrice* price, IPayer* payer, int64_t count) override;
  bool Pay(IPrice* price, IPayer* payer, int64_t count) override;

 protected:
  void Keys(RecordKeys& keys) override;

 private:
  Morvik::DataSlots* DataSlots();
  static double SecondsSince(double stamp);
  static float Bonus(Link<DataBonusSummary>& summary, SettingName stat);
  void LevelUpAdsCallBack(bool result);

  int64_t ownNumber_ = 0;
  Link<Morvik::DataSlots> dataSlots_;
  Link<DataUnitMerge> nextUnit_;
  // Kept once they are found.
  Link<DataBonusSummary> dataTimeBonusEarning_;
  Link<DataBonusSummary> dataTimeBonusSpeed_;
  Link<DataBonusSummary> dataBonusReduction_;
  // Of the advert that runs.
  engine::Event<bool> tempCallback_;
  Ref<DataSlot> tempSlot_;
};

class DataUnitsMerge : public DataCollectionOf<DataUnitMerge, ReferenceType::Units> {
 public:
  engine::Event<> OnMerge;  // of any kind

  const engine::Map<int64_t, Ref<DataUnitMerge>>& ItemsByLevel();
  // Null when there is no such level.
  DataUnitMerge* OfLevel(int64_t level);
  // The best kind among those that are known without a gap from the first on; null at the very start.
  DataUnitMerge* CurrentUnit();

 private:
  engine::Map<int64_t, Ref<DataUnitMerge>> itemsByLevel_;
};

}  // namespace Morvik
