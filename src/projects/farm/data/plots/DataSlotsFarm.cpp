/*
 * Applies operations to the player's plots and keeps the offline income, a sum of its own beside
 * what each plot has ready. GetIdleIncome without an argument gathers that sum from the plots'
 * stamps, and CollectIdleIncome pays it out once, or twice over after an advert. The sum is stored
 * with the collection, so it outlasts a restart. Messages drive the rest: a loaded profile
 * connects the plots to their bonuses, and a new season clears them.
 */
#include "projects/farm/data/plots/DataSlotsFarm.h"

#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "data/profile/ProfileBase.h"
#include "economy/resources/DataResource.h"
#include "projects/farm/data/season/DataFarm.h"

namespace Morvik {

template <class Function>
void DataSlotsFarm::ForEachFilled(Function function) {
  for (DataSlotFarm* plot : ItemsOf<DataSlotFarm>()) {
    if (plot->IsFilled()) function(plot);
  }
}

double DataSlotsFarm::EarningPerSecond() {
  double sum = 0;
  ForEachFilled([&](DataSlotFarm* plot) { sum += plot->IncomePerSecond(); });
  return sum;
}

double DataSlotsFarm::PayPerSecond() {
  double sum = 0;
  // The factor is applied here because IncomePerSecond leaves it out; it belongs to the ready gold
  // only.
  ForEachFilled([&](DataSlotFarm* plot) { sum += plot->IncomePerSecond() * plot->ReadyFactor(); });
  return sum;
}

void DataSlotsFarm::MultiplyCurrentIncomeTemporarily(double factor) {
  ForEachFilled([&](DataSlotFarm* plot) { plot->MultiplyCurrentIncomeTemporarily(factor); });
}

void DataSlotsFarm::TimeWarpIncome(int64_t seconds) {
  ForEachFilled([&](DataSlotFarm* plot) {
    // Manual plots earn 0 per second, so they get nothing from it.
    plot->AddAdditionalProfit(plot->IncomePerSecond() * static_cast<double>(seconds));
  });
}

void DataSlotsFarm::DailyDoubleIncome() {
  // The -1 is the special value of AddAdditionalProfit, not an amount. A plot with nothing ready
  // gains nothing.
  ForEachFilled([](DataSlotFarm* plot) { plot->AddAdditionalProfit(-1); });
}

void DataSlotsFarm::Clear() {
  // Goes through the empty plots too, and before the farm works out which plots are open.
  for (DataSlotFarm* plot : ItemsOf<DataSlotFarm>()) plot->Clear();
  if (auto* farm = ExtensionsBase::GetDatas<DataFarm>(ReferenceType::Farm)) farm->UpdateOpenedSlots(true);
}

// Offline income

double DataSlotsFarm::GetIdleIncome() {
  // Adds to a sum that may still wait from before. The plots' stamps stay as they are, so each
  // call counts the time since them again.
  for (DataSlotFarm* plot : ItemsOf<DataSlotFarm>()) incomeIdle_ += plot->GetReadyIncome();
  Send();
  return incomeIdle_;
}

void DataSlotsFarm::GetIdleIncome(int64_t factor) {
  if (incomeIdle_ == 0) return;
  if (auto* gold = ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.gold"))
    gold->Increment(incomeIdle_ * static_cast<double>(factor));
  // Emptied after paying, so a second call finds 0 and returns at once.
  incomeIdle_ = 0;
  Send();
  ProfileBase::SaveCurrentSoon();
}

bool DataSlotsFarm::CollectIdleIncome(IPayer* payer, IdleIncomeCollectType type) {
  if (type == IdleIncomeCollectType::Normal) {
    GetIdleIncome(1);
    return true;
  }
  ReferencePriceAds* price = Reference() ? Reference()->offLineEarningAdsPrice : nullptr;
  // True here says only that the price accepted the payment; the gold comes later through
  // OnAdvert.
  return type == IdleIncomeCollectType::Ads && price &&
         price->Pay(payer, {this, &DataSlotsFarm::OnAdvert}, 1);
}

void DataSlotsFarm::OnAdvert(bool watched) {
  // An advert that was not watched leaves the sum in place, so it can still be collected.
  if (watched) GetIdleIncome(2);
}

// Records

void DataSlotsFarm::Extract(engine::Dictionary* fullData) {
  DataCollection::Extract(fullData);
  // Without data the present sum is kept.
  if (fullData) incomeIdle_ = ExtensionsBase::ExtractNumber(fullData, "idleIncome");
}

engine::Dictionary* DataSlotsFarm::Serialize() {
  engine::Dictionary* stored = DataCollection::Serialize();
  stored->Set("idleIncome", incomeIdle_);
  return stored;
}

void DataSlotsFarm::Init() {
  DataCollection::Init();
  ExtensionsBase::AddSubscriber(StaticType::UI, this);
}

void DataSlotsFarm::ListenToBonuses() {
  for (DataSlotFarm* plot : ItemsOf<DataSlotFarm>()) plot->ListenToBonuses();
}

void DataSlotsFarm::Reaction(Message message, const Params&) {
  // May come more than once, as each plot adds its handlers only the first time.
  if (message == Message::ProfileLoaded) ListenToBonuses();
  if (message == Message::NextSeason) Clear();
}

}  // namespace Morvik
