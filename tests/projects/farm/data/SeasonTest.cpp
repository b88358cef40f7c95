/*
 * Plays the farm's rules for seasons, plants, boxes, the silo, quests and gifts on a running test
 * client and checks the amounts that come out. A test builds its own client, sets balances or
 * reference values directly, then calls the data classes or sends a UI message and reads
 * resources, grades or the current page. Where a saved game matters, two clients in turn share one
 * temporary folder, and the first has to be gone before the second starts. Time passes either by
 * jumping the clock or by letting frames run; after a jump, frames must follow before a result is
 * read.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "data/profile/IProfileCommon.h"
#include "data/profile/ProfileBase.h"
#include "economy/offers/DataAction.h"
#include "economy/rewards/claims/DataRewardCounter.h"
#include "economy/tutorials/DataTutorial.h"
#include "projects/farm/data/PopupType.h"
#include "projects/farm/data/bonuses/DataBonusesFarm.h"
#include "projects/farm/data/boxes/DataLootBoxesFarm.h"
#include "projects/farm/data/plots/IPlotPickups.h"
#include "projects/farm/data/quests/DataQuestsFarm.h"
#include "projects/farm/data/silos/DataSilos.h"
#include "tests/projects/farm/FarmClient.h"
#include "tests/support/TemporaryFolder.h"

namespace Morvik {

using testing::Contains;
using testing::ElementsAre;
using testing::Not;

TEST(FarmSeason, TurnsGoldIntoSeedsAndNeverTakesThem) {
  FarmClient client;
  client.farm->Reference()->seedsStartSum = 1e9;
  client.farm->Reference()->seedsFirst = client.farm->Reference()->seedsDelta = 1e8;
  // The table fits seeds that grow dearer by the delta: past the start sum of 1e9 the first needs
  // 1e8, the second 2e8 more, the third 3e8 and the fourth 4e8. So 1.3e9 gives two, and 2e9 gives
  // four with nothing left over.
  const std::pair<double, double> cases[] = {{0, 0}, {0.99e9, 0}, {1e9, 0}, {1.1e9, 1}, {1.3e9, 2}, {2e9, 4}};
  for (const auto& [gold, seeds] : cases) {
    client.farm->GoldSeason()->Set(gold);
    const double before = client.farm->Seeds()->Value();
    const double total = client.farm->GoldTotal()->Value();
    client.farm->NextSeason();
    EXPECT_EQ(client.farm->Seeds()->Value(), before + seeds) << gold;
    EXPECT_EQ(client.farm->GoldSeason()->Value(), 0);
    EXPECT_EQ(client.farm->GoldTotal()->Value(), total);
  }
  // Six cases ended six seasons; those that gave no seed count too.
  EXPECT_EQ(client.farm->MarketCount(), 6);
}

TEST(FarmSeason, ReachesAllGradesOfTheShop) {
  FarmClient client;
  DataBonusesFarm* bonuses = client.farm->Bonuses();
  const auto grade = [&](const char* id, int64_t level) {
    return As<DataBonusFarm>(bonuses->Find(id))->Reference()->grades->OfLevel(level);
  };
  EXPECT_DOUBLE_EQ(grade("pBonus.profits", 1)->price->Amount(), 5e10);
  EXPECT_DOUBLE_EQ(grade("pBonus.seeds", 1)->price->Amount(), 5e19);
  const std::tuple<int64_t, double, float> ladder[] = {{1, 10, 2},   {2, 1e4, 8},   {3, 1e5, 35},
                                                       {4, 1e6, 71}, {5, 1e7, 359}, {6, 1e9, 1079}};
  for (const auto& [level, price, earning] : ladder) {
    ReferenceBonusGrade* step = grade("pBonus.seeds.profits", level);
    ASSERT_TRUE(step) << level;
    // Prices run from 10 to 1e9, so the quotient is compared with 1, and one tolerance holds for
    // the whole ladder.
    EXPECT_NEAR(step->price->Amount() / price, 1, 1e-9) << level;
    EXPECT_EQ(step->settings->Get(SettingName::Earning)->current, earning) << level;
  }

  auto* profits = As<DataBonusFarm>(bonuses->Find("pBonus.profits"));
  auto* permanent = As<DataBonusFarm>(bonuses->Find("pBonus.profits.permanent"));
  client.farm->Gold()->Set(1e40);
  client.farm->Gems()->Set(1e4);
  // Four purchases lift the bonus to grade 4, so the shop has to go on with 5 and offer ten grades
  // ahead. The first grade alone costs 5e10, hence the large balance.
  for (int32_t i = 0; i < 4; i++) EXPECT_TRUE(profits->Buy(BehaviourBase::Payer()));
  EXPECT_TRUE(permanent->Buy(BehaviourBase::Payer()));
  std::vector<int64_t> offered;
  for (IShopItemData* offer : bonuses->ShopList()) {
    if (offer->Bonus() == profits) offered.push_back(offer->Grade()->level);
  }
  EXPECT_THAT(offered, ElementsAre(5, 6, 7, 8, 9, 10, 11, 12, 13, 14));

  // Here the season ends by the message and not by a call of NextSeason, which covers the way from
  // the UI to the bonuses. The plain bonus falls back to grade 0, while the permanent one keeps
  // its grade.
  ExtensionsBase::Reaction(StaticType::UI, Message::NextSeason);
  EXPECT_EQ(profits->Grade(), 0);
  EXPECT_EQ(permanent->Grade(), 1);
}

TEST(FarmSeason, TellsOfAPurchaseOnlyWhenItIsPaid) {
  FarmClient client;
  IShopItemData* offer = nullptr;
  for (IShopItemData* one : client.farm->Bonuses()->ShopList()) {
    if (one->Bonus()->ReferenceId() == "pBonus.profits" && !offer) offer = one;
  }
  ASSERT_TRUE(offer);
  DataResource* bought = client.Resource("resources.shopGold");
  MessageRecorder messages(StaticType::UI);
  client.farm->Gold()->Set(1e9);
  // The first grade costs 5e10. With 1e9 the purchase fails and must leave neither a count nor a
  // popup; with 6e10 it goes through, and 1e10 remains.
  EXPECT_FALSE(offer->Buy(BehaviourBase::Payer(), false));
  EXPECT_EQ(bought->Value(), 0);
  EXPECT_EQ(messages.Count(Message::NewPopup), 0);
  client.farm->Gold()->Set(6e10);
  EXPECT_TRUE(offer->Buy(BehaviourBase::Payer(), false));
  EXPECT_EQ(bought->Value(), 1);
  EXPECT_EQ(messages.Count(Message::NewPopup), 1);
  EXPECT_DOUBLE_EQ(client.farm->Gold()->Value(), 1e10);
}

// Amounts once grew without end, and were saved as words.
TEST(FarmSeason, GoesOnWithWhatWasInfinite) {
  // The folder stands outside the inner block because it must outlive the first client, whose
  // saved profile the second one reads.
  const engine::TemporaryFolder folder;
  {
    FarmClient client({.dataFolder = folder.Path()});
    client.SkipTutorial();
    client.PlantPlots(2);
    for (DataResource* resource : {client.farm->Gold(), client.farm->GoldSeason(), client.farm->GoldTotal(),
                                   client.farm->Seeds(), client.farm->SeedsTotal()}) {
      Dictionary* stored = resource->Serialize();
      stored->Set("value", std::string("Infinity"));
      resource->Deserealize(stored);
      EXPECT_GT(resource->Value(), 1e300);
    }
    As<ProfileBase>(BehaviourBase::Profile())->SaveImmediate();
  }
  FarmClient client({.dataFolder = folder.Path()});
  EXPECT_EQ(client.farm->Seeds()->Value(), DataFarm::mostSeeds);
  EXPECT_TRUE(std::isfinite(client.Plot(1)->IncomeValue()));
  // Adding a whole limit's worth of gold must end exactly at the limit, and the seeds of a new
  // season must not lift their balance past its own.
  client.farm->AddGold(DataFarm::mostGold);
  EXPECT_EQ(client.farm->Gold()->Value(), DataFarm::mostGold);
  client.farm->NextSeason();
  EXPECT_EQ(client.farm->Seeds()->Value(), DataFarm::mostSeeds);
}

// Plants and boxes

TEST(FarmPlants, OpenAndRiseByTheirParts) {
  FarmClient client;
  auto* plant = ExtensionsBase::GetData<DataPlant>(ReferenceType::Plants, "plants.wheat");
  ASSERT_FALSE(plant->Unlocked());
  auto* reward = New<ReferenceRewardUniversal>(ReferenceType::Plants, "plants.wheat", 2.7);
  reward->round = 1;
  plant->Reward(reward, BehaviourBase::Payer(), 1);
  EXPECT_EQ(std::popcount(static_cast<uint64_t>(plant->UnlockState())), 2);
  // The state is a mask with one bit for each part. A locked plant needs four: two came with the
  // reward of 2.7, whose fraction gave nothing, and these two lift it to level 0.
  plant->UpgradeNTimes(2);
  EXPECT_EQ(plant->Level(), 0);
  EXPECT_TRUE(plant->Completed());

  // At the last level all parts are duplicates.
  plant->UpgradeNTimes(1000);
  EXPECT_EQ(plant->Level(), 4);
  bool duplicate = false;
  const int32_t part = plant->GetRandomUpgradable(false, duplicate);
  EXPECT_TRUE(duplicate);
  plant->UpgradeAt(part);
  EXPECT_TRUE(plant->Completed());
  const double gems = client.farm->Gems()->Value();
  // The same reward of two parts now pays gems, three for each duplicate: 2 * 3 = 6.
  plant->Reward(reward, BehaviourBase::Payer(), 1);
  EXPECT_EQ(client.farm->Gems()->Value(), gems + 6);
}

TEST(FarmPlants, RiseWhenTheirLevelHadMoreParts) {
  FarmClient client;
  auto* plant = ExtensionsBase::GetData<DataPlant>(ReferenceType::Plants, "plants.wheat");
  Dictionary* stored = plant->Serialize();
  // A mask with more bits than the level now has parts must still count as complete. Loading lifts
  // the plant to level 1 instead of leaving it to wait for a part that it can't get.
  stored->Set("level", int64_t{0});
  stored->Set("availability", int64_t{0b11111});  // five; now there are four
  plant->Deserealize(stored);
  EXPECT_EQ(plant->Level(), 1);
  EXPECT_TRUE(plant->Completed());
}

TEST(FarmBoxes, HoldPartsAndGrowDearer) {
  FarmClient client;
  DataLootBoxesFarm* boxes = client.farm->LootBoxes();
  for (int32_t i = 0; i < 3; i++) boxes->OneBought(false);
  boxes->OneBought(true);
  EXPECT_EQ(boxes->CurrentPrice(), 27000);
  auto* single = ExtensionsBase::GetData<DataAction>(ReferenceType::Actions, "actions.lootBox.single");
  EXPECT_EQ(single->Reference()->Price()->Amount(), 27000);

  // Each box gives a part or gems for a duplicate, at once.
  const auto progress = [&] {
    // Everything is counted in parts, and three gems stand for one duplicate. A plant adds the
    // bits it holds now and the parts spent on the levels behind it, where the step from locked,
    // level -1, to level 0 cost four. A plant at level 0 with one bit thus counts 4 + 1 = 5.
    double sum = client.farm->Gems()->Value() / 3;
    for (DataPlant* plant : client.farm->Plants()->ItemsOf<DataPlant>()) {
      sum += std::popcount(static_cast<uint64_t>(plant->UnlockState()));
      for (int32_t level = -1; level < plant->Level(); level++)
        sum += level < 0 ? 4 : client.farm->Plants()->Reference()->plantLevelsPartsCount.at(level);
    }
    return sum;
  };
  boxes->AddLootBoxes(20);
  for (int32_t left = 19; left >= 0; left--) {
    const double before = progress();
    boxes->GetItem<DataLootBoxFarm>(DataLootBoxFarm::commonId)->Buy(BehaviourBase::Payer(), false, {});
    EXPECT_EQ(boxes->Owned(), left);
    EXPECT_NEAR(progress(), before + 1, 1e-6);
  }
}

TEST(FarmBoxes, OfGoldHoldOnlyWhatIsMissing) {
  FarmClient client;
  auto* golden = client.farm->LootBoxes()->GetItem<DataLootBoxFarm>(DataLootBoxFarm::goldenId);
  auto* swan = ExtensionsBase::GetData<DataPlant>(ReferenceType::Plants, "plants.swan");
  for (DataPlant* plant : client.farm->Plants()->ItemsOf<DataPlant>()) {
    if (plant != swan) plant->UpgradeNTimes(1000);
  }
  const double gems = client.farm->Gems()->Value();
  // Only the swan still lacks parts, so four boxes bring exactly the four that open it. A
  // duplicate would leave it locked and show in the gems.
  for (int32_t i = 0; i < 4; i++) golden->Buy(BehaviourBase::Payer(), false, {});
  EXPECT_EQ(swan->Level(), 0);
  EXPECT_EQ(client.farm->Gems()->Value(), gems) << "It held a duplicate";
  EXPECT_TRUE(golden->HasMissingParts());
  swan->UpgradeNTimes(1000);
  EXPECT_FALSE(golden->HasMissingParts());
}

// The silo

// Whoever has just tapped a plot when the silo falls from the sky chooses its crop first.
TEST(FarmSilo, OpensNothingOverWhatThePlayerHasOpened) {
  FarmClient client;
  client.SkipTutorial();
  MessageRecorder messages(StaticType::UI);
  client.Resource("resources.experience")->Set(700.0);
  RunUntil(
      client, "the silo", [&] { return messages.Count(Message::SiloOffer) > 0; }, 60);
  // Opened as soon as the offer has been sent, to play the tap that came first. The page must
  // still be there three seconds later, and the silo's window comes by itself once the board is
  // back.
  client.Open({Page::PickPlant, client.Plot(0)});
  client.driver.Wait(3);
  EXPECT_EQ(client.CurrentPage(), Page::PickPlant);
  client.Open({Page::Base});
  RunUntil(client, "its window", [&] { return client.CurrentPage() == Page::SiloReceived; });
}

TEST(FarmSilo, BelongsToWhoeverClosesItsWindow) {
  for (const char* button : {"Close", "Take", ""}) {
    FarmClient client;
    client.Open({Page::SiloReceived});
    client.driver.Wait(1);  // taps at once are not meant for it
    // Given a name, that button is clicked; otherwise the Escape key closes the window. Refusing
    // isn't possible: either way the silo counts as received.
    if (*button) {
      client.driver.Click("SiloReceive(Clone)/Window/" + std::string(button));
    } else {
      client.driver.Press(engine::Key::Escape);
    }
    client.driver.Wait(1);
    EXPECT_EQ(client.CurrentPage(), Page::Base) << button;
    EXPECT_TRUE(client.farm->Silos()->SiloReceived()) << button;
  }
}

TEST(FarmSilo, SellsOneLevelForADoubleTap) {
  FarmClient client;
  client.SkipTutorial();
  client.Resource("resources.experience")->Set(1e6);
  client.farm->Gems()->Set(160);
  client.Open({Page::Silo});
  const std::string upgrade = "Silo(Clone)/Window/Upgrade";
  client.driver.Click(upgrade);
  client.driver.Wait(0.4);
  // This click comes 0.4 seconds after the first and must be ignored. The first level costs 40
  // gems and the next 120, so the 160 would pay for both, and a second sale here would leave 0
  // instead of 120.
  client.driver.Click(upgrade);
  client.driver.Wait(0.4);
  EXPECT_EQ(client.farm->Gems()->Value(), 120);
  client.driver.Click(upgrade);
  client.driver.Wait(0.4);
  EXPECT_EQ(client.farm->Gems()->Value(), 0);
}

TEST(FarmSilo, PaysForTheTimeAway) {
  FarmClient client;
  client.Plant(0, "plants.carrot");
  client.Plot(0)->SetAutomation(true);
  DataSilos* silos = client.farm->Silos();
  silos->SetSiloReceived(true);
  silos->CurrentSilo()->Reference()->period = 30;
  const double perSecond = client.farm->Slots()->EarningPerSecond();
  client.driver.Wait(2);

  client.Pass(55);
  client.driver.Wait(2);
  EXPECT_EQ(silos->IdleProfit(), 0);
  // The period is in minutes, so 30 of them hold 1800 seconds of income. Two hours away fill the
  // silo only that far, and two more add nothing.
  client.Pass(7200);
  client.driver.Wait(2);
  EXPECT_NEAR(silos->IdleProfit(), 1800 * perSecond, 1e-6);
  client.Pass(7200);
  client.driver.Wait(2);
  EXPECT_NEAR(silos->IdleProfit(), 1800 * perSecond, 1e-6);

  const double gold = client.farm->Gold()->Value();
  // The factor 2 pays the store twice, 2 * 1800 = 3600 seconds of income, and empties it.
  silos->Collect(2);
  EXPECT_NEAR(client.farm->Gold()->Value(), gold + 3600 * perSecond, 1e-6);
  EXPECT_EQ(silos->IdleProfit(), 0);
}

// While the farm loads, a slow device takes longer for its frames than the silo waits.
TEST(FarmSilo, PaysForTheSeedsTooAfterASlowStart) {
  engine::TemporaryFolder folder;
  double evening = 0;
  {
    FarmClient client({.dataFolder = folder.Path()});
    client.Plant(0, "plants.carrot");
    client.Plot(0)->SetAutomation(true);
    client.farm->Seeds()->Set(1000);
    client.farm->Silos()->SetSiloReceived(true);
    client.driver.Wait(2);
    evening = client.clock.Utc();
  }
  TestClient client({.project = "farm", .dataFolder = folder.Path(), .prepare = [&](engine::Client& fresh) {
                       // The clock is set before the client starts, one day of 86400 seconds after
                       // the evening, so the absence is there from the first frame.
                       fresh.clock.SetUtc(evening + 86400);
                     }});
  for (int32_t i = 0; i < 100; i++) client.Frame(0.3);
  auto* silos = ExtensionsBase::GetDatas<DataSilos>(ReferenceType::Silos);
  const double kept = static_cast<double>(silos->CurrentSilo()->Reference()->period) * 60;
  const double perSecond = ExtensionsBase::GetDatas<DataSlotsFarm>(ReferenceType::Slots)->EarningPerSecond();
  // The rate includes the 1000 seeds. Had the silo reckoned before they were loaded, its sum would
  // be smaller than this.
  EXPECT_DOUBLE_EQ(silos->IdleProfit(), kept * perSecond);
}

// Quests

TEST(FarmQuests, PayWhatWasReachedAlsoWhenItIsSpent) {
  FarmClient client;
  client.SkipTutorial();
  DataQuestsFarm* quests = client.farm->Quests();
  client.farm->QuestsCheck(BehaviourBase::Payer());
  const std::vector<std::string> active = quests->ActiveItems();
  EXPECT_THAT(active, Not(Contains("")));
  EXPECT_EQ(std::set(active.begin(), active.end()).size(), 3u);

  auto* gold = quests->GetItem<DataQuestFarm>("quests.gold");
  gold->Reference()->resource = {ReferenceType::Resources, "resources.gold"};
  quests->ActivateQuest(gold, 0, BehaviourBase::Payer());
  client.farm->Gold()->Set(gold->TargetAmount);
  ASSERT_EQ(gold->State(), QuestState::Completed);
  // The gold is gone between reaching the target and collecting. The quest must stay completed and
  // pay all the same.
  client.farm->Gold()->Set(0.0);
  const double gems = client.farm->Gems()->Value();
  gold->Collect(BehaviourBase::Payer());
  EXPECT_GE(client.farm->Gems()->Value(), gems + 2);
  EXPECT_EQ(gold->State(), QuestState::Collected);
}

// With as many quests as places, a collected one comes again rather than none.
TEST(FarmQuests, EndTheDrawWhenAllAreActive) {
  FarmClient client;
  DataQuestsFarm* quests = client.farm->Quests();
  while (quests->Items().size() > 3) quests->Remove();
  // Three quests fill three places. When place 0 is drawn again no other quest is inactive, so a
  // search that insisted on a different one could never succeed; the draw has to give back the
  // quest that was there.
  for (int32_t place = 0; place < 3; place++) quests->GetInactiveQuest(place, BehaviourBase::Payer());
  const std::string first = quests->ActiveItems()[0];
  EXPECT_EQ(quests->GetInactiveQuest(0, BehaviourBase::Payer()), first);
}

// Gifts

TEST(FarmGifts, ComeWhenTheChainHasWaited) {
  FarmClient client;
  client.farm->ChainStep();
  client.farm->ChainStep();
  EXPECT_EQ(client.farm->Reference()->timeChainAds->seconds, 21600);
  // One second short of six hours, and the frame adds only a sixtieth, so the gift isn't ready.
  // The further second completes the 21600.
  client.Pass(21599);
  client.Frame(1.0 / 60);
  client.farm->ChainAdsCheck();
  EXPECT_FALSE(client.farm->ChainAdsRewardReady());
  client.Pass(1);
  client.Frame(1.0 / 60);
  client.farm->ChainAdsCheck();
  EXPECT_TRUE(client.farm->ChainAdsRewardReady());

  // A box that offers fewer plants than the chain needs gives some of them twice.
  for (DataLootBoxFarm* box : client.farm->LootBoxes()->ItemsOf<DataLootBoxFarm>()) {
    // Cut to a single reward, such a box can't fill four places with different plants. The chain
    // must have four entries nevertheless, and remaking it leaves it not launched.
    if (box->ReferenceId().find("plants") != std::string::npos) box->Reference()->rewards->items.resize(1);
  }
  client.farm->RemakeChain();
  EXPECT_THAT(client.farm->ChainPlants(), testing::SizeIs(4));
  EXPECT_FALSE(client.farm->ChainAdsLaunched());
}

namespace {

// Counts what was found on a plot.
class Finds : public engine::Object, public virtual IPlotPickups {
 public:
  void SpawnExp() override { experience++; }
  void SpawnBox() override { boxes++; }

  int32_t experience = 0;
  int32_t boxes = 0;
};

}  // namespace

TEST(FarmGifts, LieOnThePlotsByChance) {
  FarmClient client;
  auto* finds = New<Finds>();
  const Ref<Finds> kept = finds;
  const int64_t owned = client.farm->LootBoxes()->Owned();
  for (int32_t i = 0; i < 100; i++)
    ExtensionsBase::Reaction(StaticType::UI, Message::IncomeCollected, {finds});
  EXPECT_EQ(finds->boxes, 0);
  EXPECT_GT(finds->experience, 0);
  // Boxes are rare, so the loop tries until the first one. The limit of 3000 ends it with a failed
  // expectation instead of a hang if none comes.
  for (int32_t i = 0; i < 3000 && finds->boxes == 0; i++) client.farm->BoxChance(finds, 2.2, true);
  EXPECT_EQ(finds->boxes, 1);
  EXPECT_EQ(client.farm->LootBoxes()->Owned(), owned + 1);
}

}  // namespace Morvik
