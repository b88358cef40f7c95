/*
 * Checks what plots earn and cost, mostly on a farm with round numbers, so that the expected
 * values can be worked out in the head. The usual path is to set up seeds or automation, let time
 * pass with Look, which also updates the income, and then compare the ready income. Other tests
 * follow payment, bonuses, the change of season and the reading of stored data. Income depends on
 * full intervals, so the chosen times usually lie a little beyond one.
 */
#include "core/services/ExtensionsBase.h"
#include "data/files/JsonHelper.h"
#include "data/profile/IProfileCommon.h"
#include "economy/bonuses/DataTimeBonus.h"
#include "projects/farm/data/bonuses/DataBonusesFarm.h"
#include "projects/farm/data/bonuses/SummaryInfoFarm.h"
#include "projects/farm/data/profile/ProfileFarm.h"
#include "projects/farm/data/warps/DataTimeWarpFarm.h"
#include "tests/projects/farm/FarmClient.h"
#include "tests/support/Census.h"
#include "tests/support/ExpectedError.h"

namespace Morvik {

namespace {

// A farm whose first plot has round numbers: 10 gold a seed in 60 s, and thresholds at 10, 50 and 100 seeds.
class PlainFarm : public FarmClient {
 public:
  explicit PlainFarm(TestSetup setup = {}) : FarmClient(std::move(setup)) {
    ReferencePlants* tables = farm->Plants()->Reference();
    // Profits and intervals share the same thresholds, so both change at the same number of seeds.
    tables->plantCountProfitMods = tables->plantCountIntervalsMods = {10, 50, 100};
    auto* summaries = As<SummaryInfoFarm>(BehaviourBase::SummaryInfo());
    // Without this, bonuses from the summaries would alter the plain 10 gold.
    for (DataBonusSummary* summary : summaries->summary) summary->bonuses.clear();
    plot->Reference()->incomeInterval = 60;
    plot->Reference()->incomeValue = 10;
    Plant(0, "plants.carrot");
  }

  // Takes the total that is wanted and adds the difference, so Seeds(60) adds 59 to a freshly
  // planted plot.
  void Seeds(int64_t count) { plot->AddSeeds(count - plot->SeedsCount(), BehaviourBase::Payer(), true); }
  // The first plot so much later, as its view sees it.
  void Look(double seconds) {
    Pass(seconds);
    Frame(1.0 / 60);
    plot->UpdateIncome();
  }

  // Set after the FarmClient base is built and before the constructor's body runs, which already
  // uses it.
  DataSlotFarm* const plot = Plot(0);
};

}  // namespace

TEST(FarmPlots, EarnBySeedsThresholdsAndBonuses) {
  PlainFarm client;
  DataSlotFarm* plot = client.plot;
  // 60 seeds have passed the thresholds 10 and 50, and the interval of 60 s is halved twice, to
  // 15. The income is 14 times the plain 60 * 10 = 600, through the thresholds and the farm's 250
  // seeds together.
  client.Seeds(60);
  client.farm->AddSeeds(250);
  EXPECT_DOUBLE_EQ(plot->IncomeInterval(), 15);
  EXPECT_DOUBLE_EQ(plot->IncomeValue(), 8400);
  // The last threshold reached and the next one.
  EXPECT_EQ(plot->GetClosestModCount(), std::pair(50, 100));

  // A manual plot waits after the first interval.
  plot->SaveCollectedTS(true);
  // Ten intervals fit into 150 s, but only the first is earned.
  client.Look(150);
  EXPECT_DOUBLE_EQ(plot->IncomeReady(), 8400);
  const double gold = client.farm->Gold()->Value();
  EXPECT_DOUBLE_EQ(plot->CollectReadyIncome(), 8400);
  EXPECT_DOUBLE_EQ(client.farm->Gold()->Value(), gold + 8400);

  // An automated one goes on, and keeps the interval that runs.
  plot->SetAutomation(true);
  // 8400 gold in 15 s.
  EXPECT_DOUBLE_EQ(plot->IncomePerSecond(), 560);
  // 156 s are ten full intervals and 6 s more. Collecting takes the ten and leaves the 6 s
  // running, which is 6 / 15 = 0.4 of the next.
  client.Look(156);
  EXPECT_DOUBLE_EQ(plot->IncomeReady(), 84000);
  plot->CollectReadyIncome();
  plot->UpdateIncome();
  EXPECT_NEAR(plot->IncomeProgressPercent(), 0.4, 0.01);
}

TEST(FarmPlots, KeepTheIntervalThatWaitedWhenTheyAreAutomated) {
  PlainFarm client;
  // One interval is over and its 10 gold wait. Automation must not drop them, and the 61 s that
  // follow add another 10.
  client.Look(70);
  ASSERT_DOUBLE_EQ(client.plot->IncomeReady(), 10);
  client.plot->SetAutomation(true);
  client.Look(61);
  EXPECT_DOUBLE_EQ(client.plot->IncomeReady(), 20);
}

TEST(FarmPlots, HoldTheGoldOfAWholeAbsence) {
  PlainFarm client;
  client.plot->SetAutomation(true);
  // An interval lasts one minute, so thirty days are 43200 intervals of 10 gold. The extra 15 s
  // keep the result away from the edge of an interval.
  constexpr double minutes = 30 * 24 * 60;
  client.Look(minutes * 60 + 15);
  EXPECT_DOUBLE_EQ(client.plot->IncomeReady(), minutes * 10);
}

TEST(FarmPlots, EarnOnWhenTheClockWasSetBack) {
  PlainFarm client;
  client.plot->SetAutomation(true);
  // The clock goes back a year. Nothing may be earned or become negative, and counting starts
  // again from the new time: 130 s later two intervals are full.
  client.Look(-365.0 * 86400);
  EXPECT_EQ(client.plot->IncomeReady(), 0);
  EXPECT_GE(client.plot->IncomeProgressTime(), 0);
  client.Look(130);
  EXPECT_DOUBLE_EQ(client.plot->IncomeReady(), 20);
}

TEST(FarmPlots, EarnNothingWithoutAnIntervalAndSaySoOnce) {
  PlainFarm client;
  client.plot->Reference()->incomeInterval = 0;
  client.plot->SetAutomation(true);
  // Must exist before the first Look, which raises the error. The second Look must not report it
  // again.
  engine::ExpectedError error("The plot 'slot.0' has the interval 0");
  client.Look(100);
  client.Look(100);
  EXPECT_EQ(client.plot->IncomeReady(), 0);
  EXPECT_EQ(client.plot->IncomePerSecond(), 0);
}

TEST(FarmPlots, TakeOnlyWhatIsPaid) {
  FarmClient client;
  DataSlotFarm* plot = client.Plot(1);
  ReferenceSlotFarm* reference = plot->Reference();
  reference->startPrice->SetAmount(100);
  reference->price->SetAmount(50);
  // Each further seed costs twice as much as the one before: three cost 50 + 100 + 200 = 350.
  reference->price->q = 2;
  IPayer* payer = BehaviourBase::Payer();
  DataResource* gold = client.farm->Gold();

  // One gold short of the start price; the refused planting must leave the plot empty.
  gold->Set(99.0);
  EXPECT_FALSE(plot->SetPlant("plants.tomato", payer));
  EXPECT_FALSE(plot->IsFilled());
  // Planting takes 100 and leaves 349, again one short of the 350 for three seeds.
  gold->Set(449.0);
  EXPECT_TRUE(plot->SetPlant("plants.tomato", payer));
  EXPECT_EQ(gold->Value(), 349);
  EXPECT_EQ(plot->AddSeedsPrice(payer, 3), 350);
  EXPECT_FALSE(plot->AddSeeds(3, payer, false));
  gold->Increment(1);
  EXPECT_TRUE(plot->AddSeeds(3, payer, false));
  EXPECT_EQ(gold->Value(), 0);
  EXPECT_EQ(plot->SeedsCount(), 4);
}

// As a damaged file may have it.
TEST(FarmPlots, CountOnFromAnAbsurdNumberOfSeeds) {
  PlainFarm client;
  Dictionary* stored = client.plot->Serialize();
  stored->Set("seedsCount", INT64_MAX);
  client.plot->Deserealize(stored);
  // The count is read back instead of expected as stored: whatever it was limited to, 1000 more
  // must fit without an overflow.
  const int64_t seeds = client.plot->SeedsCount();
  client.plot->AddSeeds(1000, BehaviourBase::Payer(), true);
  EXPECT_EQ(client.plot->SeedsCount(), seeds + 1000);
}

TEST(FarmPlots, GetGoldFromTimeWarpsOnlyWhileAutomated) {
  PlainFarm client;
  client.Plant(1, "plants.tomato");
  client.plot->SetAutomation(true);
  auto* warp = ExtensionsBase::GetData<DataTimeWarpFarm>(ReferenceType::TimeWarps, "timeWarps.4hours");
  // With 3600 s the warp is worth 60 intervals of 10 gold, 600 for the automated plot. The other
  // is planted too, but gets nothing.
  warp->Reference()->reward->seconds = 3600;
  warp->Reward(nullptr, BehaviourBase::Payer(), 1);
  client.plot->UpdateIncome();
  EXPECT_NEAR(client.plot->IncomeReady(), 600, 1e-6);
  EXPECT_EQ(client.Plot(1)->IncomeReady(), 0);
  EXPECT_EQ(warp->Count(), 1);
}

TEST(FarmPlots, FollowTheirBonuses) {
  PlainFarm client;
  IPayer* payer = BehaviourBase::Payer();
  // So much gold that no purchase below fails for lack of it.
  client.farm->Gold()->Set(1e15);
  client.plot->Reference()->price->SetAmount(1e5);
  const auto buy = [&](const char* id) {
    return As<DataBonusFarm>(client.farm->Bonuses()->Find(id))->Buy(payer);
  };
  EXPECT_TRUE(buy("pBonus.slot.profits.0"));
  EXPECT_DOUBLE_EQ(client.plot->IncomeValue(), 30);
  EXPECT_TRUE(buy("pBonus.automation.0"));
  EXPECT_TRUE(client.plot->Automation());
  // Read with one seed and before the discount. The new season is compared with it, again with one
  // seed.
  const double price = client.plot->AddSeedsPrice(payer, 10);
  EXPECT_TRUE(buy("pBonus.slot.discount.0"));
  EXPECT_NEAR(client.plot->AddSeedsPrice(payer, 10), price * 0.8, 5);
  EXPECT_TRUE(buy("pBonus.slot.delivery.0"));
  // The one planted seed and 50 delivered ones.
  EXPECT_EQ(client.plot->SeedsCount(), 51);

  // The next season begins without them, and they can be bought again.
  ExtensionsBase::Reaction(StaticType::UI, Message::NextSeason);
  EXPECT_FALSE(client.plot->IsFilled());
  client.Plant(0, "plants.corn");
  EXPECT_FALSE(client.plot->Automation());
  EXPECT_DOUBLE_EQ(client.plot->IncomeValue(), 10);
  EXPECT_NEAR(client.plot->AddSeedsPrice(payer, 10), price, 1);
  EXPECT_TRUE(buy("pBonus.slot.discount.0"));
  EXPECT_NEAR(client.plot->AddSeedsPrice(payer, 10), price * 0.8, 5);
}

// A copy from the backend merges into the records that are there, and nobody listens twice afterwards.
TEST(FarmPlots, ComeBackFromTheBackend) {
  PlainFarm client;
  client.Seeds(12);
  auto* profile = As<ProfileFarm>(BehaviourBase::Profile());
  const std::string copy = profile->GetJSON();
  // Moves the plot on from the copy, so that the return to 12 seeds can only come from reading it.
  client.Seeds(40);
  const engine::Census before = engine::Census::Take();
  // Read three times, because listeners added on each pass would then show in the count.
  for (int32_t i = 0; i < 3; i++) profile->Deserealize(JsonHelper::FromJSON(copy));
  EXPECT_EQ(client.plot->SeedsCount(), 12);
  EXPECT_EQ(engine::Census::Take().listeners, before.listeners);

  // What the copy lacks stays as it is.
  client.farm->AddSwipe();
  // The swipe came after the copy was made, so a total taken from the copy or reset to its start
  // would differ.
  const int64_t swipes = client.farm->TotalSwipes();
  Dictionary* partial = JsonHelper::FromJSON(copy);
  partial->Remove("farm");
  profile->Deserealize(partial);
  EXPECT_EQ(client.farm->TotalSwipes(), swipes);
}

}  // namespace Morvik
