/*
 * Runs one plot: planting and paying for seeds, counting finished intervals by the clock, and
 * collecting gold. Income is derived from the time stamp lastCollectedTS_ and the multipliers, so
 * nothing ticks: UpdateIncome turns the time passed into ready gold, and CollectReadyIncome pays
 * it and moves the stamp. Seeds and bonuses only refresh the cached multipliers that IncomeValue
 * and IncomeInterval read. SetPlant has to come first, since an empty plot earns nothing. Changes
 * to stored fields end in Send, while listeners hear of them through the events.
 */
#include "projects/farm/data/plots/DataSlotFarm.h"

#include <algorithm>

#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "economy/bonuses/DataPermanentBonus.h"
#include "economy/resources/DataResource.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "projects/farm/data/plants/DataPlants.h"
#include "projects/farm/data/season/DataFarm.h"
#include "services/analytics/IAnalytics.h"

namespace Morvik {

namespace {

// For AddAdditionalProfit.
constexpr double doubleReadyIncome = -1;

// How many of the ascending thresholds the seeds have reached.
int32_t CountReached(const std::vector<int32_t>& thresholds, int64_t seeds) {
  // The first threshold above the number of seeds marks how many are reached: with 10, 25, 50 and
  // 25 seeds, the result is 2. An exact hit counts, and the list must be ascending.
  return static_cast<int32_t>(std::ranges::upper_bound(thresholds, seeds) - thresholds.begin());
}

void AddToStatistics(const std::string& id, int64_t count) {
  if (auto* counter = ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, id))
    counter->Increment(static_cast<double>(count));
}

}  // namespace

// What it belongs to

DataPlants* DataSlotFarm::Plants() {
  // Looked up on first use and then kept. A null result is not kept, so the next call tries again.
  if (!plants_) plants_ = ExtensionsBase::GetDatas<DataPlants>(ReferenceType::Plants);
  return plants_;
}

DataFarm* DataSlotFarm::Farm() {
  if (!farm_) farm_ = ExtensionsBase::GetDatas<DataFarm>(ReferenceType::Farm);
  return farm_;
}

DataResource* DataSlotFarm::Gold() {
  if (!gold_) gold_ = ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.gold");
  return gold_;
}

DataPlant* DataSlotFarm::DataPlant() {
  if (!IsFilled()) return nullptr;
  // The link is looked up again when the id no longer matches, so a plot replanted with another
  // crop does not go on using the old one.
  if ((!dataPlant_ || dataPlant_->ReferenceId() != plantId_) && Plants())
    dataPlant_ = As<Morvik::DataPlant>(Plants()->Find(plantId_));
  return dataPlant_;
}

DataPermanentBonus* DataSlotFarm::Bonus(const std::string& id) {
  auto* bonuses = ExtensionsBase::GetDatas<Morvik::DataCollection>(ReferenceType::PermatentBonuses);
  return bonuses && !id.empty() ? As<DataPermanentBonus>(bonuses->Find(id)) : nullptr;
}

// Raises the event even when the state stays the same.
void DataSlotFarm::SetState(SlotState state) {
  state_ = state;
  OnStateChange();
}

// Income

double DataSlotFarm::IncomeIntervalGlobalMod() { return Plants() ? Plants()->IncomeIntervalGlobalMod() : 1; }

double DataSlotFarm::IncomeValueGlobalMod() { return Plants() ? Plants()->IncomeProfitGlobalMod() : 1; }

double DataSlotFarm::IncomeInterval() {
  // With 60 seconds and two interval thresholds reached, 60 * 0.25 makes 15 seconds before the
  // global multiplier.
  return Reference()->incomeInterval * incomeIntervalMod_ * IncomeIntervalGlobalMod();
}

double DataSlotFarm::IncomeValue() {
  Morvik::DataPlant* plant = DataPlant();
  if (!plant) return 0;
  // All factors multiply, the number of seeds too: 2 gold per seed, 10 seeds and a seed multiplier
  // of 2 make 40 when the other factors are 1.
  return IncomeValueGlobalMod() *
         (Reference()->incomeValue * plant->ProfitsLevelBonus() * profitsModSeedsCount_ * profitsModBonuses_ *
          static_cast<double>(seedsCount_));
}

double DataSlotFarm::IncomePerSecond() {
  // A manual plot gets interval 0 here and so earns 0 per second, which leaves it out of offline
  // income and time warps as well.
  const double interval = automation_ ? IncomeInterval() : 0;
  return interval > 0 ? IncomeValue() / interval : 0;
}

double DataSlotFarm::GetIncomeSince(double since) {
  // A stamp in the future gives 0, not negative gold.
  return IncomePerSecond() * std::max(ExtensionsBase::CurrentTime() - since, 0.0);
}

// After the clock was set back, the plot would earn nothing until the old time has come again.
void DataSlotFarm::NormalizeStamp() {
  const double now = ExtensionsBase::CurrentTime();
  if (lastCollectedTS_ <= now) return;
  lastCollectedTS_ = now;
  Send();
}

// Recomputes everything from the stamp, so calling it often adds nothing twice. For example, with
// an interval of 10, a stamp of 100 and the time 137, three intervals are complete, the running
// one began at 130 and its progress is 7 seconds, or 0.7. An automated plot has three intervals
// ready, a manual one only one.
void DataSlotFarm::UpdateIncome() {
  const double before = incomeReady_;
  incomeReady_ = incomeProgressTime_ = incomeProgressPercent_ = 0;
  if (!DataPlant()) return;

  // Must run before the time passed is taken, which would be negative with a stamp in the future.
  NormalizeStamp();
  const double interval = IncomeInterval();
  // Written as a negation so that NaN is caught too. The division below needs an interval above 0,
  // and the flag keeps the frequent calls from filling the log.
  if (!(interval > 0)) {
    if (!std::exchange(isIntervalReported_, true))
      engine::Log::Error(
          engine::Text::Format("The plot '{0}' has the interval {1}", ReferenceId(), interval));
    return;
  }

  const double passed = ExtensionsBase::CurrentTime() - lastCollectedTS_;
  double completed = std::floor(passed / interval);
  currentIntervalStart_ = lastCollectedTS_ + interval * completed;
  if (automation_ || completed < 1) {
    incomeProgressTime_ = std::max(passed - interval * completed, 0.0);
    incomeProgressPercent_ = incomeProgressTime_ / interval;
    // The one that waited when it was automated.
    if (automation_ && notAutomatedIntervalCompleted_) completed++;
  } else {
    // A manual plot stops after one interval, however long ago that was. The flag outlives the
    // change to automation, so that interval is still paid.
    notAutomatedIntervalCompleted_ = true;
    completed = 1;
  }
  incomeReady_ = IncomeValue() * completed;
  // Only a rise is announced; the drop to 0 after collecting is not.
  if (incomeReady_ > before) OnIncomeIncreased();
}

double DataSlotFarm::CollectReadyIncome() {
  // Read before the fields are cleared, since IncomeReady is computed from them.
  const double total = IncomeReady();
  incomeReady_ = additionalProfits_ = 0;
  notAutomatedIntervalCompleted_ = false;
  if (DataFarm* farm = Farm()) farm->AddGold(total);
  // A manual plot starts a new interval now. An automated one goes back to the start of its
  // running interval, so the 7 seconds already run in the example at UpdateIncome are kept.
  SaveCollectedTS(!automation_);
  return total;
}

void DataSlotFarm::SaveCollectedTS(bool update) {
  // A start below 1 means that no interval has begun yet, so the clock starts now in that case
  // too.
  if (update || currentIntervalStart_ < 1) currentIntervalStart_ = ExtensionsBase::CurrentTime();
  lastCollectedTS_ = currentIntervalStart_;
  Send();
}

void DataSlotFarm::SetAutomation(bool automation) {
  // Set before saving. If a finished interval waits, the clock restarts now and UpdateIncome adds
  // that interval by its flag; otherwise the running interval keeps its start and its progress.
  automation_ = automation;
  // The interval that waits is paid beside the clock.
  SaveCollectedTS(notAutomatedIntervalCompleted_);
}

void DataSlotFarm::AddAdditionalProfit(double value) {
  // Adds the whole sum once more: with 30 from the clock and 10 beside it, 40 is added, and 80 is
  // ready instead of 40.
  if (value == doubleReadyIncome) value = additionalProfits_ + incomeReady_;
  additionalProfits_ += value;
  if (value != 0) OnIncomeIncreased();
  Send();
}

void DataSlotFarm::MultiplyCurrentIncomeTemporarily(double factor) {
  const double before = IncomeReady();
  // A plot that was planted only after the first factor has nothing to take back.
  readyFactor_ = std::max(readyFactor_ * factor, 1.0);
  if (IncomeReady() != before) OnIncomeIncreased();
}

// Planting

IPrice* DataSlotFarm::CurrentPrice() {
  ReferenceSlotFarm* reference = Reference();
  // Chosen by the present number of seeds, so a payment must be made before the seeds are counted.
  if (seedsCount_ == 0) return reference->startPrice;
  return reference->price;
}

double DataSlotFarm::AddSeedsPrice(IPayer* payer, int64_t count) {
  return CurrentPrice()->GetAmount(payer, count);
}

// The first seed is paid with startPrice, so the second one finds 0 here and the fifth finds 3. An
// empty plot gives 0 as well.
int64_t DataSlotFarm::PriceDependenceValue() { return std::max<int64_t>(seedsCount_ - 1, 0); }

bool DataSlotFarm::SetPlant(const std::string& plantId, IPayer* payer) {
  if (IsFilled()) return false;
  // Set before the seed is added, so that listeners to OnSeedsAdded already see a filled plot. It
  // is taken back when the payment fails.
  plantId_ = plantId;
  if (!AddSeeds(1, payer, false)) {
    plantId_.clear();
    return false;
  }
  AddToStatistics("resources.cropsTotal", 1);
  // Has to follow the id, because an empty plot gets the factor 1.
  UpdateProfitsModBonuses();
  SetState(SlotState::Normal);
  // The first interval begins at planting, whatever stamp the plot had before.
  SaveCollectedTS(true);
  OnPlantAdded();
  ReportPlant();
  return true;
}

void DataSlotFarm::ReportPlant() {
  IAnalytics* analytics = OptionalServices::Analytics();
  if (!analytics) return;
  DataFarm* farm = Farm();
  analytics->SendEvent("plants", New<Dictionary>(Dictionary{
                                     {"category", "plants"},
                                     {"slot", Reference()->group},
                                     {"plantID", plantId_},
                                     {"harvests", static_cast<double>(farm ? farm->MarketCount() : 0)}}));
}

bool DataSlotFarm::AddSeeds(int64_t count, IPayer* payer, bool direct) {
  // Nothing has changed yet when the payment fails. Seeds added directly skip it but still count
  // in the statistics and toward the thresholds.
  if (!direct && !CurrentPrice()->Pay(payer, {}, count)) return false;
  AddToStatistics("resources.seedsPlantedTotal", count);
  seedsCount_ += count;
  UpdateIncomeIntervalMod(false);
  UpdateProfitsModSeedsCount(false);
  Send();
  OnSeedsAdded();
  return true;
}

// Looks at both tables together. With interval thresholds 25 and 100, profit thresholds 10 and 50,
// and 30 seeds, the result is 25 and 50. Below the first threshold the lower number is 0.
std::pair<int32_t, int32_t> DataSlotFarm::GetClosestModCount() {
  ReferencePlants* tables = Plants() ? Plants()->Reference() : nullptr;
  if (!tables) return {0, 0};
  int32_t previous = 0;
  int32_t next = 0;
  for (const std::vector<int32_t>* thresholds :
       {&tables->plantCountIntervalsMods, &tables->plantCountProfitMods}) {
    for (int32_t threshold : *thresholds) {
      if (threshold <= seedsCount_) {
        previous = std::max(previous, threshold);
      } else if (next == 0 || threshold < next) {
        next = threshold;
      }
    }
  }
  // Without a next threshold the lower one is dropped too, so the caller can tell the end by 0 and
  // 0.
  if (next == 0) return {0, 0};
  return {previous, next};
}

// What multiplies its income

void DataSlotFarm::UpdateIncomeIntervalMod(bool silentMode) {
  ReferencePlants* tables = Plants() ? Plants()->Reference() : nullptr;
  const int32_t reached = tables ? CountReached(tables->plantCountIntervalsMods, seedsCount_) : 0;
  // Each threshold halves the interval: two reached make 0.25.
  incomeIntervalMod_ = std::pow(0.5, reached);
  // The field holds the index of the last threshold counted, -1 for none. Each one is thus
  // announced once, and several passed together raise one event. Silent calls move the index too,
  // so a threshold reached before loading is not announced later.
  if (reached - 1 <= plantCountLastIntervalModConsidered_) return;
  plantCountLastIntervalModConsidered_ = reached - 1;
  if (!silentMode) OnLocalIntervalModChanged();
}

void DataSlotFarm::UpdateProfitsModSeedsCount(bool silentMode) {
  ReferencePlants* tables = Plants() ? Plants()->Reference() : nullptr;
  const int32_t reached = tables ? CountReached(tables->plantCountProfitMods, seedsCount_) : 0;
  profitsModSeedsCount_ = std::pow(2.0, reached);
  if (reached - 1 <= plantCountLastProfitModConsidered_) return;
  plantCountLastProfitModConsidered_ = reached - 1;
  if (!silentMode) OnLocalProfitsModChanged();
}

double DataSlotFarm::BonusFactor(const std::string& id) {
  DataPermanentBonus* bonus = Bonus(id);
  // Fractions are cut off before 1 is added: a bonus of 2.7 gives the factor 3. No bonus gives 1.
  return bonus ? std::trunc(bonus->GetBonus(SettingName::Earning)) + 1.0 : 1;
}

void DataSlotFarm::UpdateProfitsModBonuses() {
  ReferenceSlotFarm* reference = Reference();
  const double factor =
      IsFilled() ? BonusFactor(reference->profitsBonusID) * BonusFactor(reference->profitsSeedsBonusID) : 1;
  // The new factor is stored in any case, but the event is raised only when it differs from the
  // old one.
  if (std::exchange(profitsModBonuses_, factor) != factor) OnLocalBonusesModChanged();
}

void DataSlotFarm::UpdateAutomation() {
  DataPermanentBonus* bonus = Bonus(Reference()->automationBonusID);
  SetAutomation(bonus && bonus->Grade() == 1);
}

// The link is dropped at the end of each season, and with it the discount.
void DataSlotFarm::UpdateDiscount() {
  ReferenceSlotFarm* reference = Reference();
  DataPermanentBonus* bonus = Bonus(reference->prices20BonusID);
  if (reference->price)
    reference->price->SetDiscountId(bonus && bonus->Grade() > 0 ? reference->prices20BonusID : "");
}

void DataSlotFarm::ListenToBonuses() {
  ReferenceSlotFarm* reference = Reference();
  if (!reference) return;
  UpdateProfitsModBonuses();
  UpdateDiscount();
  // The values above are refreshed on each call, but the handlers are added only once, or every
  // change would run them several times. Automation is not refreshed here, as it is stored with
  // the plot.
  if (std::exchange(isListening_, true)) return;
  for (const std::string& id : {reference->profitsBonusID, reference->profitsSeedsBonusID}) {
    if (DataPermanentBonus* bonus = Bonus(id))
      bonus->OnChangedItem.Add(this, &DataSlotFarm::UpdateProfitsModBonuses);
  }
  if (DataPermanentBonus* bonus = Bonus(reference->automationBonusID))
    bonus->OnChangedItem.Add(this, &DataSlotFarm::UpdateAutomation);
  if (DataPermanentBonus* bonus = Bonus(reference->prices20BonusID))
    bonus->OnChangedItem.Add(this, &DataSlotFarm::UpdateDiscount);
}

// What the view shows

void DataSlotFarm::ChangeMode(GardenMode mode) {
  if (!DataPlant()) return;
  if (mode == GardenMode::AddPlants) state_ = SlotState::PlantOff;
  if (mode == GardenMode::Income) state_ = SlotState::Normal;
  OnStateChange();
}

void DataSlotFarm::ToggleProperState(IPayer* payer, int64_t seedsPerTap) {
  const auto canPay = [&](int64_t count) { return Gold() && Gold()->Value() >= AddSeedsPrice(payer, count); };
  if (DataPlant()) {
    // A plot in the Normal state stays so; only after ChangeMode has left that state does the gold
    // decide between PlantOn and PlantOff.
    if (state_ != SlotState::Normal) state_ = canPay(seedsPerTap) ? SlotState::PlantOn : SlotState::PlantOff;
  } else {
    // While the sun bonus is active, an empty plot can't be planted, even with enough gold.
    const bool isSunny = Farm() && Farm()->IsBonusSunActive();
    state_ = !isSunny && canPay(1) ? SlotState::Enabled : SlotState::Disabled;
  }
  OnStateChange();
}

void DataSlotFarm::Clear() {
  plantId_.clear();
  dataPlant_ = nullptr;
  automation_ = false;
  currentIntervalStart_ = lastCollectedTS_ = 0;
  incomeIntervalMod_ = profitsModSeedsCount_ = 1;
  incomeReady_ = additionalProfits_ = 0;
  readyFactor_ = 1;
  seedsCount_ = 0;
  SetState(SlotState::Disabled);
  // Back to none, so that the next plant announces its thresholds again. The bonus handlers stay,
  // as the plot itself lives on.
  plantCountLastIntervalModConsidered_ = plantCountLastProfitModConsidered_ = -1;
  if (ReferencePriceGeometryProgression* price = Reference()->price) price->SetDiscountId("");
  OnClear();
  Send();
}

// The stored form

void DataSlotFarm::SetDefaults() { state_ = SlotState::Disabled; }

// Serves both reading and writing; what follows the early return only repairs the state after
// reading.
void DataSlotFarm::Keys(RecordKeys& keys) {
  Data::Keys(keys);
  keys("plantId", plantId_);
  keys("seedsCount", seedsCount_);
  keys("lastCollectedTS", lastCollectedTS_);
  keys("incomeIntervalMod", incomeIntervalMod_);
  keys("incomeValueMod", profitsModSeedsCount_);
  keys("automation", automation_);
  keys("timeWarp", additionalProfits_);
  keys("notAutomatedIntervalCompleted", notAutomatedIntervalCompleted_);
  if (!keys.IsReading()) return;

  additionalProfits_ = std::min(additionalProfits_, DataFarm::mostGold);
  // Not stored itself. Without it, SaveCollectedTS(false) before the first UpdateIncome would take
  // the start as missing and lose the time away.
  currentIntervalStart_ = lastCollectedTS_;
  // Computed again from the seeds, so the present tables win over the stored multipliers. Silent,
  // since these thresholds were passed earlier.
  UpdateIncomeIntervalMod(true);
  UpdateProfitsModSeedsCount(true);
  if (IsFilled()) SetState(SlotState::Normal);
}

}  // namespace Morvik
