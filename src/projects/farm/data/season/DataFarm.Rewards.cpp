/*
 * Decides when the farm hands out experience, boxes, chain and calendar plants, quests and the
 * silo. Reaction turns messages from the services into calls, and OnProfileLoaded restores what
 * depends on loaded data. The chances for experience and boxes grow with collections and fall back
 * after a win. Plants that were drawn are kept in the farm's own fields and written from there
 * into the reward lists of the catalogue. Quests and the chain's award wait on timers held in the
 * farm's reference.
 */
#include <algorithm>

#include "core/helpers/ExtensionMethods.h"
#include "core/routines/ICoroutines.h"
#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/OptionalServices.h"
#include "data/profile/IProfileCommon.h"
#include "economy/quests/DataQuest.h"
#include "economy/ranks/IRank.h"
#include "economy/ranks/IRankSystem.h"
#include "economy/rewards/claims/DataRewardCounter.h"
#include "economy/tutorials/DataTutorial.h"
#include "engine/objects/Log.h"
#include "engine/objects/Text.h"
#include "projects/farm/data/PopupType.h"
#include "projects/farm/data/boxes/DataLootBoxesFarm.h"
#include "projects/farm/data/plants/DataPlants.h"
#include "projects/farm/data/plots/DataSlotsFarm.h"
#include "projects/farm/data/plots/IPlotPickups.h"
#include "projects/farm/data/quests/DataQuestsFarm.h"
#include "projects/farm/data/season/DataFarm.h"
#include "projects/farm/data/silos/DataSilos.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"

namespace Morvik {

namespace {

// Places in the lists of rewards, from 0 on.
constexpr size_t firstChainPlant = 6;
// Stands just before the chain's plants and repeats the last of them.
constexpr size_t chainFinal = 5;
// Counted from 0, so these are the 12th, 18th and 24th rewards, matching the names of the
// dailyPlant fields.
constexpr size_t dailyPlaces[] = {11, 17, 23};
// The account level at which the silo is given.
constexpr int64_t siloLevel = 4;
constexpr int64_t questsFromStep = 13;
// A harvest adds this to the chance of a box, and tests it at once.
constexpr double harvestBoxChance = 2.2;
// Below zero, so that the next additions first have to make up for the last box.
constexpr double boxChanceAfterBox = -0.3;
constexpr int64_t collectionsPerBoxTest = 100;

void Tell(Message message, const Params& parameters = {}) {
  ExtensionsBase::Reaction(StaticType::UI, message, parameters);
}

// A plant of the box that isn't among the others; one of them if the box has no other plant.
std::string DrawPlant(DataLootBoxFarm* box, const std::vector<std::string>& others) {
  // Keeps the weights of the remaining plants by drawing from a temporary list of the same reward
  // records. The box's own list isn't changed.
  auto* rest = New<ReferenceRewardsWeight>();
  for (ReferenceRewardWeight* reward : box->Reference()->rewards->items) {
    if (std::ranges::count(others, reward->ResourceId()) == 0) rest->items.push_back(reward);
  }
  ReferenceRewardWeight* plant = rest->GetOne();
  if (!plant) plant = box->Reference()->rewards->GetOne();
  return plant ? plant->ResourceId() : "";
}

}  // namespace

// Answers 0 while there is no rank system or no current rank, so callers must cope with level 0.
int64_t DataFarm::AccountLevel() {
  IRank* rank = Rank() ? Rank()->Current() : nullptr;
  return rank ? rank->Level() : 0;
}

// Collected income is tested for a box after enough collections, while a harvest is tested at
// once. The month's message forces new calendar plants, whereas loading keeps those already drawn.
void DataFarm::Reaction(Message message, const Params& parameters) {
  switch (message) {
    case Message::SetPage:
      if (parameters.Get<Page>() == Page::Sun) sunProfits_ = 0;
      return;
    case Message::RankUp: {
      auto* rank = parameters.Get<IRank>();
      // Offers the silo at exactly level 4. If the offer isn't taken before the game ends,
      // OnProfileLoaded starts it again for that level and those above.
      if (rank && rank->Level() == siloLevel && !Silos()->SiloReceived()) StartSiloGift();
      return;
    }
    case Message::ProfileLoaded:
      return OnProfileLoaded();
    case Message::DailyNewMonth:
      return GenerateMonthDaily(true);
    case Message::IncomeCollected: {
      auto* plot = parameters.Get<IPlotPickups>();
      ExperienceChance(plot);
      return BoxChance(plot, Reference()->boxChanceDelta, false);
    }
    case Message::ToHarvest:
      // Stored with the farm, so that the next start opens on the new season until NextSeason
      // clears it.
      harvestModeEnabled_ = true;
      return Send();
    case Message::SlotHarvested:
      return BoxChance(parameters.Get<IPlotPickups>(), harvestBoxChance, true);
    case Message::SiloReceived:
      Silos()->SetSiloReceived(true);
      return Send();
    case Message::RemakeChain:
      return RemakeChain();
    case Message::QuestStateChanged:
      return OnQuestChanged(parameters.Get<DataQuest>());
    default:
      return;
  }
}

// May run more than once in a session, hence the removal before adding: a plot must not report a
// new plant twice.
void DataFarm::OnProfileLoaded() {
  for (DataSlotFarm* plot : Slots()->ItemsOf<DataSlotFarm>()) {
    plot->OnPlantAdded.Remove(this, &DataFarm::OnPlantAdded);
    plot->OnPlantAdded.Add(this, &DataFarm::OnPlantAdded);
  }
  if (AccountLevel() >= siloLevel && !Silos()->SiloReceived()) StartSiloGift();
  if (chainAdsAwardReady_) Tell(Message::ChainRewardReady);
  GenerateMonthDaily(false);
  // A chain that was cut short, or fields that were missing from the stored data, show up as too
  // few or empty ids.
  if (chainPlants_.size() < chainLength || std::ranges::count(chainPlants_, "") > 0) RemakeChain();
  for (size_t i = 0; i < chainPlants_.size(); i++)
    SetReward(Chain(), firstChainPlant + i, chainPlants_[i], false);
  // Gives beginners a head start: 4 at level 0, 2 at level 1 and 0 at level 2.
  if (AccountLevel() <= 2) expChance_ = 4 - 2 * static_cast<double>(AccountLevel());
}

// The chain and the calendar

void DataFarm::SetReward(DataRewardCounter* counter, size_t place, const std::string& plantId,
                         bool withIcon) {
  // An empty id leaves the catalogue's reward as it is. The place must exist in the list, since
  // at() throws beyond its end.
  if (!counter || plantId.empty()) return;
  ReferenceRewardUniversal* reward = counter->Reference()->rewards->items.at(place);
  reward->SetResourceId(plantId);
  if (!withIcon) return;
  if (auto* plant = ExtensionsBase::GetRef<ReferencePlant>(ReferenceType::Plants, plantId))
    reward->SetIcon(plant->Icon());
}

// Takes the chain's reward and lengthens the wait for the award. From zero, with an addition of
// 60, the timer stands at 60 seconds after one step and at 120 after two. It is lengthened before
// the start, so the first run already includes this step.
void DataFarm::ChainStep() {
  ReferenceFarm* settings = Reference();
  DataRewardCounter* chain = Chain();
  if (!chain) return;
  chain->Get();
  settings->timeChainAds->seconds += settings->chainAdsAddition;
  if (chain->Counter() == 1) {
    chainAdsLaunched_ = true;
    settings->timeChainAds->Update(BehaviourBase::Payer());
  }
  Send();
}

// Announces the award once: the flag blocks later calls until RemakeChain clears it. A timer at
// exactly 0 still counts as running.
void DataFarm::ChainAdsCheck() {
  if (chainAdsAwardReady_ || !chainAdsLaunched_ || Reference()->timeChainAds->Left() >= 0) return;
  chainAdsAwardReady_ = true;
  Send();
  Tell(Message::ChainRewardReady);
}

// Starts the chain anew with plants drawn through the inner boxes of the common one. If a box is
// missing it stops early; the list then stays too short, and the next load tries again.
void DataFarm::RemakeChain() {
  if (DataRewardCounter* chain = Chain()) chain->Reset(BehaviourBase::Payer());
  Reference()->timeChainAds->seconds = 0;
  chainAdsLaunched_ = chainAdsAwardReady_ = false;
  chainPlants_.clear();
  auto* common = LootBoxes()->GetItem<DataLootBoxFarm>(DataLootBoxFarm::commonId);
  if (!common) return;
  for (size_t i = 0; i < chainLength; i++) {
    DataLootBoxFarm* box = common->DrawInner();
    if (!box) return;
    // The plants drawn so far are passed along to avoid repeats as long as the box has another
    // plant.
    const std::string plantId = DrawPlant(box, chainPlants_);
    chainPlants_.push_back(plantId);
    SetReward(Chain(), firstChainPlant + i, plantId, true);
  }
  SetReward(Chain(), chainFinal, chainPlants_.back(), false);
  Send();
}

// Without force, just the empty fields are drawn. A failed draw keeps the old plant. The second
// and third plants come from the same box independently, so they may be equal.
void DataFarm::GenerateMonthDaily(bool force) {
  const auto draw = [&](std::string& plantId, const char* boxId) {
    if (!plantId.empty() && !force) return;
    auto* box = LootBoxes()->GetItem<DataLootBoxFarm>(boxId);
    DataPlant* plant = box ? box->Draw() : nullptr;
    if (plant) plantId = plant->ReferenceId();
  };
  draw(dailyPlant12_, DataLootBoxFarm::commonId);
  draw(dailyPlant18_, DataLootBoxFarm::goldenId);
  draw(dailyPlant24_, DataLootBoxFarm::goldenId);
  // Written even if nothing was drawn, since the catalogue doesn't remember the plants between
  // runs.
  auto* daily = RewardsCounter()->GetItem<DataRewardCounter>("rewards.counter.daily");
  SetReward(daily, dailyPlaces[0], dailyPlant12_, true);
  SetReward(daily, dailyPlaces[1], dailyPlant18_, true);
  SetReward(daily, dailyPlaces[2], dailyPlant24_, true);
  Send();
}

// Luck

void DataFarm::ExperienceChance(IPlotPickups* plot) {
  const int64_t level = AccountLevel();
  // Low levels gain faster: the factor is 12 at level 0, 6 at level 3, and 1 from level 6 on.
  expChance_ += Reference()->expChanceDelta * static_cast<double>(std::max<int64_t>(12 - 2 * level, 1));
  // Sets how many collections pass between tests. Up to level 1 each one is tested, at level 5 the
  // fifth, and from level 9 on the ninth.
  if (++expChanceCounter_ <= std::min<int64_t>(8, level - 1)) return;
  expChanceCounter_ = 0;
  const int32_t drawn = ExtensionMethods::GetRnd(100);
  // A failed test keeps the chance that has built up, as does an active sun bonus, which holds the
  // experience back.
  if (expChance_ <= drawn || IsBonusSunActive()) return;
  if (plot) plot->SpawnExp();
  expChance_ = level < 3 ? 1 : 0;
}

// Adds up the chance on each call but tests it on the 101st since the counter was last cleared, or
// at once with force. After a box, one harvest brings -0.3 to 1.9, which beats a draw of 0 or 1
// out of the 1000.
void DataFarm::BoxChance(IPlotPickups* plot, double delta, bool force) {
  boxChance_ += delta;
  boxChanceCounter_++;
  const bool isDue = boxChanceCounter_ > collectionsPerBoxTest;
  if (!isDue && !force) return;
  if (isDue) boxChanceCounter_ = 0;
  if (boxChance_ <= ExtensionMethods::GetRnd(1000)) return;
  boxChance_ = boxChanceAfterBox;
  boxChanceCounter_ = 0;
  if (plot) plot->SpawnBox();
  GiveBox();
}

void DataFarm::GiveBox() {
  LootBoxes()->AddLootBoxes(1);
  Tell(Message::NewPopup, {PopupType::Box});
}

// Draws up to and including 33 win, roughly one in three.
void DataFarm::AdsComplete() {
  if (ExtensionMethods::GetRnd(100) <= 33) GiveBox();
}

// Quests

void DataFarm::QuestsCheck(IPayer* payer) {
  DataTutorial* tutorial = Tutorial();
  if (!tutorial || tutorial->Step() < questsFromStep) return;
  const std::vector<Ref<RequirementTimeResource>> timers = QuestTimes();
  // A copy, which stays right during the loop because a new quest changes its own place and no
  // other.
  const std::vector<std::string> active = Quests()->ActiveItems();
  bool isNew = false;
  for (int32_t place = 0; place < std::ssize(timers); place++) {
    auto* quest = As<DataQuest>(Quests()->Find(active[place]));
    // A place is refilled once its quest is collected, or can't be found, and its timer has run
    // out.
    if ((quest && quest->State() != QuestState::Collected) || timers[place]->Left() > 0) continue;
    const std::string id = Quests()->GetInactiveQuest(place, payer);
    engine::Log::Info(engine::Text::Format("NEW QUEST {0} {1}", place + 1, id));
    isNew = true;
  }
  if (isNew) Send();
}

// Starts the pause of the place whose quest was collected. The quest itself stays there until
// QuestsCheck replaces it; a quest found in no place starts nothing.
void DataFarm::OnQuestChanged(DataQuest* quest) {
  if (!quest || quest->State() != QuestState::Collected) return;
  const std::vector<std::string> active = Quests()->ActiveItems();
  const auto place = std::ranges::find(active, quest->ReferenceId()) - active.begin();
  if (place < std::ssize(active)) QuestTimes()[place]->Update(BehaviourBase::Payer());
}

// The silo comes when the player looks at the farm.

void DataFarm::StartSiloGift() {
  // Without a coroutine service the gift is dropped for now, and loading the profile tries again.
  if (ICoroutines* routines = OptionalServices::Coroutines())
    routines->StartStaticCoroutine(this, SiloGift());
}

// Waits for the base page before the offer and again before the silo's page, so that neither opens
// over another page.
Routine DataFarm::SiloGift() {
  const float pause = 5;
  co_await engine::Seconds(pause);
  while (BehaviourBase::UI()->CurrentPage() != Page::Base) co_await engine::Seconds(pause);
  Tell(Message::SiloOffer);
  co_await engine::Seconds(1);
  // A plot may have been tapped meanwhile, whose crop is now chosen, or the silo itself.
  while (BehaviourBase::UI()->CurrentPage() != Page::Base) co_await engine::Seconds(1);
  if (Silos()->SiloReceived()) co_return;
  Tell(Message::RequestPage, {Page::SiloReceived});
}

}  // namespace Morvik
