#pragma once

#include <string>
#include <vector>

#include "core/messages/Subscriber.h"
#include "data/records/DataCollection.h"
#include "engine/scene/Routine.h"
#include "projects/farm/data/season/ReferenceFarm.h"

namespace Morvik {

class DataBonusesFarm;
class DataLootBoxesFarm;
class DataPlants;
class DataQuest;
class DataQuestsFarm;
class DataResource;
class DataResources;
class DataRewardCounter;
class DataRewardsCounter;
class DataSilos;
class DataSlotsFarm;
class DataTimeBonus;
class DataTutorial;
class DataTutorials;
class IPlotPickups;
class IRankSystem;

// The farm as a whole: its seasons, and the small rewards on the way. Windows reach the farm's records
// through it. It has no records of its own.
class DataFarm : public DataCollection, public Subscriber {
 public:
  // No season comes near these. They keep finite what is computed from them.
  static constexpr double mostGold = 1e250;
  static constexpr double mostSeeds = 1e125;

  Morvik::ReferenceType ReferenceType() override { return Morvik::ReferenceType::Farm; }
  ReferenceFarm* Reference() override { return As<ReferenceFarm>(DataCollection::Reference()); }
  std::string Description() override { return ""; }
  void SetDescription(const std::string&) override {}

  // The player's records. Each is kept once it is found.
  DataResource* Gold();
  DataResource* GoldSeason();
  DataResource* GoldTotal();
  DataResource* Seeds();
  DataResource* SeedsTotal();
  DataResource* Gems();
  DataResources* Resources();
  DataPlants* Plants();
  DataSlotsFarm* Slots();
  DataTutorials* Tutorials();
  DataTutorial* Tutorial();
  DataBonusesFarm* Bonuses();
  DataLootBoxesFarm* LootBoxes();
  DataSilos* Silos();
  DataRewardsCounter* RewardsCounter();
  DataRewardCounter* Chain();
  DataQuestsFarm* Quests();
  DataTimeBonus* BonusSun();
  IRankSystem* Rank();
  // The timers of the three quests.
  std::vector<Ref<RequirementTimeResource>> QuestTimes();

  // The season.
  bool FirstSeason() const { return !firstSeasonEnded_; }
  // All plots are to be harvested now.
  bool HarvestModeEnabled() const { return harvestModeEnabled_; }
  // How many seasons have ended.
  int64_t MarketCount();
  int64_t TotalSwipes() const { return totalSwipes_; }
  int64_t OpenedSlots() const { return openedSlots_; }
  int64_t OpenedPlants() const { return openedPlants_; }
  // All nine plots were planted in some season.
  bool AllSlotsOpened() const { return allSlotsOpened_; }
  bool TutorialCompleted();
  bool IsBonusSunActive();
  // The gold earned since the sun came out.
  double SunProfits() const { return sunProfits_; }
  // Of all plots.
  double CurrentTotalReadyIncome();
  // The offer of gems that the shop shows first.
  int32_t PurchaseGemsWithPriority() const { return purchaseGemsWithPriority_; }
  void UpdateGemsPurchaseWithPriority();

  void AddGold(double value);
  void AddSeeds(double value);
  void AddSwipe();
  // The player is here.
  void UpdateNonIdleTimeStamp();
  // What the season's gold gives now; whole ones count.
  double CalculateSeeds();
  // Turns the season's gold into seeds. Message::NextSeason then empties the plots.
  void NextSeason();
  // Some plot's next seed can be paid.
  bool CanAddCrops(IPayer* payer);
  void UpdateOpenedPlants();
  void UpdateOpenedSlots(bool init);

  // The chain of adverts, which ends with a reward.
  bool ChainAdsLaunched() const { return chainAdsLaunched_; }
  bool ChainAdsRewardReady() const { return chainAdsAwardReady_; }
  const std::vector<std::string>& ChainPlants() const { return chainPlants_; }
  void ChainStep();
  void ChainAdsCheck();
  void RemakeChain();

  // The plants of the calendar.
  void GenerateMonthDaily(bool force);
  // Gives free places a new quest.
  void QuestsCheck(IPayer* payer);

  // Luck. The plot shows what was found.
  void BoxChance(IPlotPickups* plot, double delta, bool force);
  void GiveBox();
  // An advert was watched.
  void AdsComplete();

  void Extract(engine::Dictionary* fullData) override;
  engine::Dictionary* Serialize() override;
  void Init() override;
  void Reaction(Message message, const Params& parameters) override;

 private:
  // Amounts that were saved as infinite are read as the largest number.
  void CutEndlessAmounts();

  // Plants in a chain.
  static constexpr size_t chainLength = 4;

  // Lists the keys that stand beside the empty list of records.
  void Keys(RecordKeys& keys);
  void ChooseStartPage();
  void OnPlantAdded() { UpdateOpenedSlots(false); }
  void AskForRating(int64_t planted);
  int64_t AccountLevel();
  void OnProfileLoaded();
  void ExperienceChance(IPlotPickups* plot);
  // Writes a plant into a reward of the calendar or the chain.
  void SetReward(DataRewardCounter* counter, size_t place, const std::string& plantId, bool withIcon);
  void OnQuestChanged(DataQuest* quest);
  void StartSiloGift();
  Routine SiloGift();

  int64_t totalSwipes_ = 0;
  bool harvestModeEnabled_ = false;
  bool firstSeasonEnded_ = false;
  double nonIdleTimeStamp_ = 0;
  std::vector<std::string> chainPlants_;
  std::string dailyPlant12_;
  std::string dailyPlant18_;
  std::string dailyPlant24_;
  double expChance_ = 0;
  double boxChance_ = -1;
  bool allSlotsOpened_ = false;
  bool chainAdsAwardReady_ = false;
  bool chainAdsLaunched_ = false;

  double sunProfits_ = 0;
  int64_t openedSlots_ = 0;
  int64_t openedPlants_ = 0;
  int64_t expChanceCounter_ = 0;
  int64_t boxChanceCounter_ = 0;
  int32_t purchaseGemsWithPriority_ = 0;

  Link<DataResource> gold_;
  Link<DataResource> goldSeason_;
  Link<DataResource> goldTotal_;
  Link<DataResource> seeds_;
  Link<DataResource> seedsTotal_;
  Link<DataResource> gems_;
  Link<DataResource> marketCount_;
  Link<DataResources> resources_;
  Link<DataPlants> plants_;
  Link<DataSlotsFarm> slots_;
  Link<DataTutorials> tutorials_;
  Link<DataBonusesFarm> bonuses_;
  Link<DataLootBoxesFarm> lootBoxes_;
  Link<DataSilos> silos_;
  Link<DataRewardsCounter> rewardsCounter_;
  Link<DataQuestsFarm> quests_;
  Link<DataTimeBonus> sun_;
};

}  // namespace Morvik
