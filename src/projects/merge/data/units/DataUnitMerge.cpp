/*
 * Works out what a kind of unit earns, and carries out its purchases, its upgrades and payments
 * made in units. Only the numbers obtained and bought are stored; how many stand on the board is
 * counted from the slots when asked. Purchases, upgrades and payments change the board through
 * SetUnit on a slot, while IncrementOwnNumber raises the number obtained and announces merges. The
 * collection finds records by level through a map that it fills on first use.
 */
#include "projects/merge/data/units/DataUnitMerge.h"

#include <algorithm>

#include "core/debug/DebugTools.h"
#include "core/services/ExtensionsBase.h"
#include "economy/bonuses/DataBonusSummary.h"
#include "economy/bonuses/ISummaryInfo.h"
#include "economy/resources/DataResource.h"
#include "projects/merge/data/board/DataSlots.h"

namespace Morvik {

int64_t DataUnitMerge::UnitLevel() {
  ReferenceUnit* kind = Reference();
  return kind ? kind->level : 0;
}

int32_t DataUnitMerge::Amount() {
  int32_t count = 0;
  for (DataSlot* slot : DataSlots()->ItemsOf<DataSlot>()) count += slot->UnitId == ReferenceId();
  return count;
}

DataUnitMerge* DataUnitMerge::NextUnit() {
  if (nextUnit_) return nextUnit_;
  const int64_t next = UnitLevel() + 1;
  auto* units = As<DataUnitsMerge>(DataCollection());
  // A miss isn't kept, so the next call searches and logs again.
  nextUnit_ = units ? units->OfLevel(next) : nullptr;
  if (!nextUnit_) DebugTools::Warning(DebugSubject::DEV1, "Next level not found: {0}: {1}", Id(), next);
  return nextUnit_;
}

DataSlots* DataUnitMerge::DataSlots() {
  if (!dataSlots_) dataSlots_ = ExtensionsBase::GetDatas<Morvik::DataSlots>(ReferenceType::Slots);
  return dataSlots_;
}

// The number is raised and sent before the merge events, so their listeners already find the new
// value. The event of this kind comes before the one for all kinds.
void DataUnitMerge::IncrementOwnNumber(bool merged) {
  ownNumber_++;
  Send();
  if (!merged) return;
  OnMerge();
  if (auto* units = As<DataUnitsMerge>(DataCollection())) units->OnMerge();
}

// Earning

float DataUnitMerge::Bonus(Link<DataBonusSummary>& summary, SettingName stat) {
  // The link is filled for the first stat asked and then reused whatever the stat, so each stat
  // needs a link of its own.
  if (!summary) summary = BehaviourBase::SummaryInfo()->GetSummary(stat);
  return summary->Bonus();
}

double DataUnitMerge::CurrentEarning() {
  return Reference()->settings->Get(SettingName::Earning)->current *
         Bonus(dataTimeBonusEarning_, SettingName::Earning);
}

float DataUnitMerge::CurrentSpeed() {
  return Reference()->settings->Get(SettingName::Speed)->current *
         Bonus(dataTimeBonusSpeed_, SettingName::Speed);
}

float DataUnitMerge::ListedEarning() {
  Settings* settings = Reference()->settings;
  double earning = 1;
  // Multiplies both stats with their lasting bonuses. Earning 10 with bonus 2 and speed 1.5 with
  // bonus 1 give 30 gold a second.
  for (SettingName stat : {SettingName::Earning, SettingName::Speed})
    earning *= settings->Get(stat)->current * BehaviourBase::SummaryInfo()->GetSummary(stat)->LastingBonus();
  return static_cast<float>(earning);
}

// The bonus stretches the limit from the slots' settings: 1.5 on a limit of 7200 seconds gives
// 10800.
float DataUnitMerge::CurrentTimeReduction() {
  ReferenceSlots* limits = DataSlots()->Reference();
  return Bonus(dataBonusReduction_, SettingName::Reduction) *
         static_cast<float>(limits->offlineEarningsClamp);
}

// 0 when the clock has been set back.
double DataUnitMerge::SecondsSince(double stamp) {
  return std::max(ExtensionsBase::CurrentTime() - stamp, 0.0);
}

double DataUnitMerge::Earning(double lastEarnedTS, double k) {
  // The time isn't limited here, as it is in GetEarning. The sum is returned even when there is no
  // gold record to credit.
  const double earned = SecondsSince(lastEarnedTS) * EarningInSecond() * k;
  if (auto* gold = ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.gold"))
    gold->Increment(earned);
  return earned;
}

double DataUnitMerge::GetEarning(double lastEarnedTS) {
  // With a limit of 3600 seconds, an absence of 5000 counts as 3600.
  return std::min<double>(SecondsSince(lastEarnedTS), CurrentTimeReduction()) * EarningInSecond();
}

// Purchases

bool DataUnitMerge::Buy(IPayer* payer, DataSlot* slot, bool fastBuy) {
  if (!Reference()->GetPrice(payer)->Pay(payer, {}, 1)) return false;
  slot->SetUnit(ReferenceId(), fastBuy ? UnitAction::BoughtFast : UnitAction::Bought);
  // Raised only after the payment, so this unit is charged by the number bought before it.
  BuyNumber++;
  Send();
  return true;
}

bool DataUnitMerge::LevelUp(IPayer* payer, DataSlot* slot, bool ads, const engine::Event<bool>& callback) {
  ReferenceUnit* better = Reference()->LevelUpUnit();
  if (!better) return false;
  if (ads) {
    // Both must be set before Pay, because LevelUpAdsCallBack reads them whenever the advert
    // reports its result.
    tempCallback_ = callback;
    tempSlot_ = slot;
    return Reference()->priceLevelUpAds->Pay(payer, {this, &DataUnitMerge::LevelUpAdsCallBack}, 1);
  }
  if (!Reference()->priceLevelUpInGems->Pay(payer, {}, 1)) return false;
  slot->SetUnit(better->Id(), UnitAction::Bought);
  return true;
}

void DataUnitMerge::LevelUpAdsCallBack(bool result) {
  if (result) tempSlot_->SetUnit(Reference()->LevelUpUnit()->Id(), UnitAction::Bought);
  // Whoever hears it may begin the next one.
  std::exchange(tempCallback_, {})(result);
}

bool DataUnitMerge::CheckPay(IPrice* price, IPayer* payer, int64_t count) {
  return price->GetAmount(payer, count) <= Amount();
}

bool DataUnitMerge::Pay(IPrice* price, IPayer* payer, int64_t) {
  double left = price->GetAmount(payer, 1);
  if (left > Amount()) return false;
  // Empties matching slots in the order of the collection. A price of 2 takes the first two and
  // leaves the rest.
  for (DataSlot* slot : DataSlots()->ItemsOf<DataSlot>()) {
    if (left <= 0) break;
    if (slot->UnitId != ReferenceId()) continue;
    slot->SetUnit("", UnitAction::Removed);
    left--;
  }
  return true;
}

// The links to slots, bonuses and the next unit aren't stored; they are looked up again when
// needed.
void DataUnitMerge::Keys(RecordKeys& keys) {
  Data::Keys(keys);
  keys("buyNumber", BuyNumber);
  keys("ownNumber", ownNumber_);
}

// All kinds

const engine::Map<int64_t, Ref<DataUnitMerge>>& DataUnitsMerge::ItemsByLevel() {
  if (itemsByLevel_.empty()) {
    for (DataUnitMerge* unit : ItemsOf<DataUnitMerge>()) itemsByLevel_.set(unit->UnitLevel(), unit);
  }
  return itemsByLevel_;
}

DataUnitMerge* DataUnitsMerge::OfLevel(int64_t level) {
  const Ref<DataUnitMerge>* unit = ItemsByLevel().find(level);
  return unit ? unit->Get() : nullptr;
}

// Stops at the first kind not yet obtained. With records in order of level and 1, 2 and 4
// obtained, the result is 2.
DataUnitMerge* DataUnitsMerge::CurrentUnit() {
  DataUnitMerge* best = nullptr;
  for (DataUnitMerge* unit : ItemsOf<DataUnitMerge>()) {
    if (unit->OwnNumber() == 0) break;
    if (!best || unit->UnitLevel() > best->UnitLevel()) best = unit;
  }
  return best;
}

}  // namespace Morvik
