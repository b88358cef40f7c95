/*
 * Holds the state of a season: gold and seeds, counts of plants and plots, the change to the next
 * season, and the stored form of it all. Other records are looked up on first use and then kept in
 * links. Extract reads the fields, counts the plots and picks the start page; Init then trims the
 * amounts, subscribes to services and follows the plants. During play, AddGold and AddSeeds raise
 * the amounts within a limit, and NextSeason turns the season's gold into seeds.
 */
#include "projects/farm/data/season/DataFarm.h"

#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/profile/IProfileCommon.h"
#include "data/values/DataBool.h"
#include "economy/bonuses/DataTimeBonus.h"
#include "economy/ranks/IRankSystem.h"
#include "economy/resources/DataResources.h"
#include "economy/rewards/claims/DataRewardCounter.h"
#include "economy/tutorials/DataTutorials.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Log.h"
#include "projects/farm/data/bonuses/DataBonusesFarm.h"
#include "projects/farm/data/boxes/DataLootBoxesFarm.h"
#include "projects/farm/data/plants/DataPlants.h"
#include "projects/farm/data/plots/DataSlotsFarm.h"
#include "projects/farm/data/quests/DataQuestsFarm.h"
#include "projects/farm/data/silos/DataSilos.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"

namespace Morvik {

namespace {

// Planted plots at which the market's timer starts, and at which the farm is complete.
constexpr int64_t plotsForMarket = 6;
constexpr int64_t allPlots = 9;
// The last step at which the farm is still explained.
constexpr int64_t lastTutorialStep = 16;

// Fills the link on first use and tries again as long as it is empty, so an early call that finds
// nothing does no lasting harm. The answer can be null.
template <class T>
T* Collection(Link<T>& kept, ReferenceType type) {
  if (!kept) kept = ExtensionsBase::GetDatas<T>(type);
  return kept;
}

// Does for a single record what Collection does for a whole collection; the id matters just while
// the link is empty.
template <class T>
T* Record(Link<T>& kept, ReferenceType type, const char* id) {
  if (!kept) kept = ExtensionsBase::GetData<T>(type, id);
  return kept;
}

}  // namespace

// The player's records

DataResource* DataFarm::Gold() { return Record(gold_, ReferenceType::Resources, "resources.gold"); }
DataResource* DataFarm::GoldSeason() {
  return Record(goldSeason_, ReferenceType::Resources, "resources.gold.season");
}
DataResource* DataFarm::GoldTotal() {
  return Record(goldTotal_, ReferenceType::Resources, "resources.gold.total");
}
DataResource* DataFarm::Seeds() { return Record(seeds_, ReferenceType::Resources, "resources.seeds"); }
DataResource* DataFarm::SeedsTotal() {
  return Record(seedsTotal_, ReferenceType::Resources, "resources.seeds.total");
}
DataResource* DataFarm::Gems() { return Record(gems_, ReferenceType::Resources, "resources.gems"); }
DataResources* DataFarm::Resources() { return Collection(resources_, ReferenceType::Resources); }
DataPlants* DataFarm::Plants() { return Collection(plants_, ReferenceType::Plants); }
DataSlotsFarm* DataFarm::Slots() { return Collection(slots_, ReferenceType::Slots); }
DataTutorials* DataFarm::Tutorials() { return Collection(tutorials_, ReferenceType::Tutorials); }
DataBonusesFarm* DataFarm::Bonuses() { return Collection(bonuses_, ReferenceType::PermatentBonuses); }
DataLootBoxesFarm* DataFarm::LootBoxes() { return Collection(lootBoxes_, ReferenceType::LootBoxes); }
DataSilos* DataFarm::Silos() { return Collection(silos_, ReferenceType::Silos); }
DataRewardsCounter* DataFarm::RewardsCounter() {
  return Collection(rewardsCounter_, ReferenceType::RewardsCounter);
}
DataQuestsFarm* DataFarm::Quests() { return Collection(quests_, ReferenceType::Quests); }
DataTimeBonus* DataFarm::BonusSun() { return Record(sun_, ReferenceType::TimeBonuses, "timeBonuses.sun"); }
IRankSystem* DataFarm::Rank() { return OptionalServices::RankSystem(); }

// The farm follows the first tutorial of the collection and ignores others.
DataTutorial* DataFarm::Tutorial() {
  DataTutorials* tutorials = Tutorials();
  return tutorials && !tutorials->Items().empty() ? As<DataTutorial>(tutorials->Items().front().Get())
                                                  : nullptr;
}

DataRewardCounter* DataFarm::Chain() {
  return RewardsCounter() ? RewardsCounter()->GetItem<DataRewardCounter>("rewards.counter.chain") : nullptr;
}

// The order is that of the places in DataQuestsFarm, which index this list; both must keep the
// same length of three.
std::vector<Ref<RequirementTimeResource>> DataFarm::QuestTimes() {
  ReferenceFarm* settings = Reference();
  return {settings->timeQuest1, settings->timeQuest2, settings->timeQuest3};
}

// The season

int64_t DataFarm::MarketCount() {
  DataResource* count = Record(marketCount_, ReferenceType::Resources, "resources.market");
  return count ? engine::Maths::ToInt64(count->Value()) : 0;
}

// Step 16 still belongs to the tutorial, so this turns true from step 17 on.
bool DataFarm::TutorialCompleted() {
  DataTutorial* tutorial = Tutorial();
  return tutorial && tutorial->Step() > lastTutorialStep;
}

bool DataFarm::IsBonusSunActive() {
  DataTimeBonus* sun = BonusSun();
  return sun && sun->Left()->current > 0;
}

// Adds up what the plots have ready without collecting it.
double DataFarm::CurrentTotalReadyIncome() {
  double total = 0;
  for (DataSlotFarm* plot : Slots()->ItemsOf<DataSlotFarm>()) total += plot->IncomeReady();
  return total;
}

void DataFarm::UpdateGemsPurchaseWithPriority() {
  auto* offers = ExtensionsBase::GetRefs<ReferenceCollection>(ReferenceType::Rewards);
  const auto count = offers ? static_cast<int32_t>(offers->Items().size()) : 0;
  // The + 1 allows one outcome more than there are offers, and keeps the argument above zero when
  // there are none.
  purchaseGemsWithPriority_ = ExtensionMethods::GetRnd(count + 1);
}

// The sun's profit takes the full value, even where the limit cuts what is added.
void DataFarm::AddGold(double value) {
  if (IsBonusSunActive()) sunProfits_ += value;
  for (DataResource* resource : {Gold(), GoldSeason(), GoldTotal()}) {
    // Each amount has its own room to the limit: with 30 left, adding 100 adds 30. The total can
    // therefore be full while the season's gold still grows.
    if (resource) resource->Increment(std::min(value, mostGold - resource->Value()));
  }
  Send();
}

void DataFarm::AddSeeds(double value) {
  for (DataResource* resource : {Seeds(), SeedsTotal()}) {
    if (resource) resource->Increment(std::min(value, mostSeeds - resource->Value()));
  }
  Send();
}

// Has to run before gold or seeds are added. For an infinite amount the room to the limit would be
// minus infinity, and adding that gives no number at all.
void DataFarm::CutEndlessAmounts() {
  for (DataResource* resource : {Gold(), GoldSeason(), GoldTotal()}) {
    if (resource) resource->Set(std::min(resource->Value(), mostGold));
  }
  for (DataResource* resource : {Seeds(), SeedsTotal()}) {
    if (resource) resource->Set(std::min(resource->Value(), mostSeeds));
  }
}

void DataFarm::AddSwipe() {
  totalSwipes_++;
  Send();
}

void DataFarm::UpdateNonIdleTimeStamp() {
  // ChooseStartPage measures the player's absence from this moment.
  nonIdleTimeStamp_ = ExtensionsBase::CurrentTime();
  Send();
}

// Answers a fraction, which NextSeason rounds down. It is 0 until the season's gold exceeds the
// start sum.
double DataFarm::CalculateSeeds() {
  ReferenceFarm* settings = Reference();
  if (!settings || !GoldSeason()) return 0;
  // The n for which the start sum and the growing prices of n seeds make up the season's gold.
  const double first = settings->seedsFirst;
  const double delta = settings->seedsDelta;
  const double surplus = GoldSeason()->Value() - settings->seedsStartSum;
  // Solves delta * n * n + (2 * first - delta) * n = 2 * surplus for n. With first 10, delta 2 and
  // surplus 36 the root is that of 324 + 576 = 900, so n = (2 - 20 + 30) / 4 = 3, and the prices
  // 10 + 12 + 14 do make 36. Delta is a divisor and must not be 0.
  const double discriminant = (2 * first - delta) * (2 * first - delta) + 8 * delta * surplus;
  // Far below the start sum the value under the root turns negative; nearer to it, the max below
  // catches a negative n.
  if (discriminant <= 0) return 0;
  return std::max((delta - 2 * first + std::sqrt(discriminant)) / (2 * delta), 0.0);
}

void DataFarm::NextSeason() {
  firstSeasonEnded_ = true;
  harvestModeEnabled_ = false;
  engine::Log::Info("Incrementing by 1 market");
  if (auto* markets = ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.market"))
    markets->Increment(1);
  // Must come before the gold is cleared, since the seeds are worked out from the season's gold.
  // The total of all gold is kept.
  AddSeeds(std::floor(CalculateSeeds()));
  for (DataResource* resource : {Gold(), GoldSeason()}) {
    if (resource) resource->Set(0.0);
  }
  if (DataSilos* silos = Silos()) silos->Reset();
  Send();
}

// Counts planted plots alone: true if the payer can afford one more crop on at least one of them.
bool DataFarm::CanAddCrops(IPayer* payer) {
  return std::ranges::any_of(Slots()->ItemsOf<DataSlotFarm>(), [&](DataSlotFarm* plot) {
    return plot->IsFilled() && plot->CurrentPrice()->Check(payer, 1);
  });
}

// Counts afresh instead of adding one, so it gives the right number however often the events call
// it.
void DataFarm::UpdateOpenedPlants() {
  openedPlants_ = std::ranges::count_if(Plants()->ItemsOf<DataPlant>(),
                                        [](DataPlant* plant) { return plant->Unlocked(); });
}

// With init, on loading, it counts and reports but neither starts the market's timer nor asks for
// a rating, as nothing was planted just now.
void DataFarm::UpdateOpenedSlots(bool init) {
  const int64_t planted = std::ranges::count_if(Slots()->ItemsOf<DataSlotFarm>(),
                                                [](DataSlotFarm* plot) { return plot->IsFilled(); });
  // Tests for exactly 6, so that planting the seventh plot doesn't restart the timer.
  if (planted == plotsForMarket && !init) Reference()->timeMarketOpens->Update(BehaviourBase::Payer());
  openedSlots_ = planted;
  if (!init) AskForRating(planted);
  // Stays set from then on, even if a later count is lower, and is stored with the farm.
  if (planted == allPlots) allSlotsOpened_ = true;
  ExtensionsBase::Reaction(StaticType::UI, Message::SlotOpened, {openedSlots_});
}

void DataFarm::AskForRating(int64_t planted) {
  auto* isRated = ExtensionsBase::GetData<DataBool>(ReferenceType::Bools, "bools.rateUs");
  if (!isRated || isRated->Value()) return;
  RequirementTimeResource* pause = Reference()->timeRateUs;
  // After the tutorial it asks from three planted plots on, once the pause has run out. During the
  // tutorial it asks at exactly four and ignores the pause.
  const bool isDue = TutorialCompleted() ? planted > 2 && pause->Left() <= 0 : planted == 4;
  if (!isDue) return;
  IUI* ui = OptionalServices::UI();
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage,
                           {Page::RateUs, ui ? ui->CurrentPage() : Page::Base});
  pause->Update(BehaviourBase::Payer());
}

// The stored form

void DataFarm::Keys(RecordKeys& keys) {
  keys("totalSwipes", totalSwipes_);
  keys("harvestMode", harvestModeEnabled_);
  keys("firstSeasonEnded", firstSeasonEnded_);
  keys("nonIdleTimeStamp", nonIdleTimeStamp_);
  // Gives each key a string to bind to before reading. Ids missing from the data stay empty, and
  // OnProfileLoaded then remakes the chain.
  chainPlants_.resize(chainLength);
  for (size_t i = 0; i < chainPlants_.size(); i++) keys("chainPlant_" + std::to_string(i), chainPlants_[i]);
  keys("dailyPlant12", dailyPlant12_);
  keys("dailyPlant18", dailyPlant18_);
  keys("dailyPlant24", dailyPlant24_);
  // The chances are stored but not the counters of collections that go with them.
  keys("expChance", expChance_);
  keys("boxChance", boxChance_);
  keys("allSlotsOpened", allSlotsOpened_);
  keys("chainAdsAwardReady", chainAdsAwardReady_);
  keys("chainAdsLaunched", chainAdsLaunched_);
  // The length of this timer grows with the chain's steps, so it belongs to the player although it
  // sits in the reference.
  keys("chainSeconds", Reference()->timeChainAds->seconds);
}

void DataFarm::Extract(engine::Dictionary* fullData) {
  DataCollection::Extract(fullData);
  if (fullData) {
    RecordKeys keys(fullData, RecordKeys::Reading);
    Keys(keys);
  }
  // Both calls run even without stored data, and need the plots to be loaded already. The start
  // page also depends on the fields just read.
  UpdateOpenedSlots(true);
  ChooseStartPage();
}

// An unfinished change of season goes before the result of an absence. If neither applies, no
// message is sent and the start page stays as it was.
void DataFarm::ChooseStartPage() {
  Page page = Page::None;
  if (harvestModeEnabled_) {
    page = Page::NextSeason;
  } else if (ExtensionsBase::CurrentTime() - nonIdleTimeStamp_ >
             static_cast<double>(Reference()->idleResultWindowDeltaTime)) {
    // A plot without automation doesn't count, so a long absence alone doesn't open the result.
    const bool hasEarned = std::ranges::any_of(Slots()->ItemsOf<DataSlotFarm>(),
                                               [](DataSlotFarm* plot) { return plot->Automation(); });
    if (hasEarned) page = Page::IdleResult;
  }
  if (page != Page::None) ExtensionsBase::Reaction(StaticType::UI, Message::SetStartPage, {page});
}

engine::Dictionary* DataFarm::Serialize() {
  RecordKeys keys(DataCollection::Serialize(), RecordKeys::Writing);
  Keys(keys);
  return keys.dictionary;
}

void DataFarm::Init() {
  DataCollection::Init();
  // Trimmed before the farm subscribes, so that reactions start from finite amounts.
  CutEndlessAmounts();
  for (StaticType service : {StaticType::UI, StaticType::RankSystem, StaticType::DailyBonus})
    ExtensionsBase::AddSubscriber(service, this);
  UpdateOpenedPlants();
  // Each time, since a copy from the backend may bring new records.
  for (DataPlant* plant : Plants()->ItemsOf<DataPlant>()) {
    for (engine::Event<>* change : {&plant->OnPartUnlocked, &plant->OnLevelUp}) {
      // Removing first keeps a plant that was there before from being subscribed twice.
      change->Remove(this, &DataFarm::UpdateOpenedPlants);
      change->Add(this, &DataFarm::UpdateOpenedPlants);
    }
  }
}

}  // namespace Morvik
