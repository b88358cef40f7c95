#pragma once

#include <string>
#include <utility>

#include "data/records/Data.h"
#include "projects/farm/data/plots/GardenMode.h"
#include "projects/farm/data/plots/ReferenceSlotFarm.h"
#include "projects/farm/data/plots/SlotState.h"

namespace Morvik {

class DataFarm;
class DataPermanentBonus;
class DataPlant;
class DataPlants;
class DataResource;

// A plot of the player. It grows one plant and earns gold in intervals: a manual plot waits after each one
// until it is collected, an automated one goes on, also while the game is closed.
class DataSlotFarm : public Data {
 public:
  engine::Event<> OnStateChange;
  // It has passed a number of seeds that shortens its interval, or raises its earnings.
  engine::Event<> OnLocalIntervalModChanged;
  engine::Event<> OnLocalProfitsModChanged;
  // A bonus has changed its earnings.
  engine::Event<> OnLocalBonusesModChanged;
  engine::Event<> OnPlantAdded;
  engine::Event<> OnSeedsAdded;
  engine::Event<> OnClear;
  // There is more to collect.
  engine::Event<> OnIncomeIncreased;

  ReferenceSlotFarm* Reference() override { return As<ReferenceSlotFarm>(Data::Reference()); }

  // What grows here; an empty id and none for an empty plot.
  const std::string& PlantId() const { return plantId_; }
  bool IsFilled() const { return !plantId_.empty(); }
  Morvik::DataPlant* DataPlant();
  int64_t SeedsCount() const { return seedsCount_; }
  bool Automation() const { return automation_; }
  SlotState State() const { return state_; }
  void SetState(SlotState state);
  DataResource* Gold();

  // Income. An interval in seconds, and what it earns; a second of it counts only on an automated plot.
  double IncomeInterval();
  double IncomeValue();
  double IncomePerSecond();
  double IncomeIntervalGlobalMod();
  double IncomeValueGlobalMod();
  // The gold to collect. Brought up to date by UpdateIncome, which the plot's view calls in each frame.
  double IncomeReady() const { return (incomeReady_ + additionalProfits_) * readyFactor_; }
  double ReadyFactor() const { return readyFactor_; }
  // Of the running interval, from 0 to 1, and in seconds.
  double IncomeProgressPercent() const { return incomeProgressPercent_; }
  double IncomeProgressTime() const { return incomeProgressTime_; }
  void UpdateIncome();
  // Pays what is ready into the farm, and says how much that was.
  double CollectReadyIncome();
  // What it would have earned since then, by the second.
  double GetReadyIncome() { return GetIncomeSince(LastCollectedTS()); }
  double GetIncomeSince(double since);
  double GetIncomeForCustomIntervalsNumber(int32_t count) { return IncomeValue() * count; }
  // When the running interval, or the first of those that wait, began.
  double LastCollectedTS() const { return lastCollectedTS_; }
  void SetLastCollectedTS(double stamp) { lastCollectedTS_ = stamp; }
  void SaveCollectedTS(bool update);
  void SetAutomation(bool automation);

  // Gold beside the clock; exactly -1 doubles what is ready.
  void AddAdditionalProfit(double value);
  // All that is ready, until it is multiplied by the reciprocal. Not saved.
  void MultiplyCurrentIncomeTemporarily(double factor);

  // Planting and seeding. Both change nothing when the price can't be paid.
  bool SetPlant(const std::string& plantId, IPayer* payer);
  // `direct` takes no payment.
  bool AddSeeds(int64_t count, IPayer* payer, bool direct);
  // Of the first seed, or of further ones.
  IPrice* CurrentPrice();
  double AddSeedsPrice(IPayer* payer, int64_t count);
  int64_t PriceDependenceValue() override;
  // The numbers of seeds around the current one at which income rises; both 0 above the last one.
  std::pair<int32_t, int32_t> GetClosestModCount();
  // Without telling anybody when silent.
  void UpdateIncomeIntervalMod(bool silentMode);
  void UpdateProfitsModSeedsCount(bool silentMode);
  void UpdateProfitsModBonuses();

  // What the view shows: for a mode of the garden, and by what the player can afford.
  void ChangeMode(GardenMode mode);
  void ToggleProperState(IPayer* payer, int64_t seedsPerTap);

  // Empties it at the end of a season.
  void Clear();

  // From now on it follows its bonuses. The collection calls it when all records have loaded.
  void ListenToBonuses();

 protected:
  void SetDefaults() override;
  void Keys(RecordKeys& keys) override;

 private:
  DataPlants* Plants();
  DataFarm* Farm();
  DataPermanentBonus* Bonus(const std::string& id);
  double BonusFactor(const std::string& id);
  void UpdateAutomation();
  void UpdateDiscount();
  void NormalizeStamp();
  void ReportPlant();

  std::string plantId_;
  int64_t seedsCount_ = 0;
  double lastCollectedTS_ = 0;
  double incomeIntervalMod_ = 1;
  double profitsModSeedsCount_ = 1;
  double profitsModBonuses_ = 1;
  bool automation_ = false;
  double additionalProfits_ = 0;
  // A manual interval is over and waits to be collected.
  bool notAutomatedIntervalCompleted_ = false;

  SlotState state_ = SlotState::Disabled;
  double incomeReady_ = 0;
  double readyFactor_ = 1;
  double incomeProgressPercent_ = 0;
  double incomeProgressTime_ = 0;
  double currentIntervalStart_ = 0;
  // The last thresholds that were announced.
  int32_t plantCountLastIntervalModConsidered_ = -1;
  int32_t plantCountLastProfitModConsidered_ = -1;
  bool isIntervalReported_ = false;
  bool isListening_ = false;
  Link<Morvik::DataPlant> dataPlant_;
  Link<DataPlants> plants_;
  Link<DataFarm> farm_;
  Link<DataResource> gold_;
};

}  // namespace Morvik
