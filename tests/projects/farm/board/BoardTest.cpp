/*
 * Plays the farm's board the way a player does: a test builds a FarmClient, brings it into a state
 * through the farm's data, then clicks, presses or swipes over objects that the driver finds by
 * their scene path. Nothing moves on by itself; simulated time passes through Wait, Frame, Pass or
 * RunUntil, so a check made too early sees the state before the change. Results are read back from
 * the data, the current page, the shown texts and the corners of rectangles. Two helpers start a
 * harvest and empty a plot, and the tests about the change of season are built on them.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "data/profile/IProfileCommon.h"
#include "data/profile/ProfileBase.h"
#include "data/values/DataBool.h"
#include "economy/tutorials/DataTutorial.h"
#include "engine/device/Input.h"
#include "engine/device/Screen.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "projects/farm/board/ItemSlot.h"
#include "projects/farm/board/SlotAnimations.h"
#include "tests/projects/farm/FarmClient.h"
#include "tests/support/TemporaryFolder.h"

namespace Morvik {

using testing::ElementsAre;

namespace {

// Starts a harvest by messages instead of through the market window, so callers need neither its
// six plots nor its timer. The page is requested before the harvest itself, and 2.2 seconds pass
// before callers tap a plot or take a picture.
void BeginHarvest(FarmClient& client) {
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Harvest});
  ExtensionsBase::Reaction(StaticType::UI, Message::ToHarvest);
  client.driver.Wait(2.2);
}

// By taps, during the harvest.
void Empty(FarmClient& client, int32_t plot) {
  // Plots are counted from zero, in the objects' names as in the data.
  const std::string name = "Slot_" + std::to_string(plot);
  auto* pictures = client.driver.Get<SlotAnimations>(name);
  // The loop runs until the plot's list of pictures is empty, so the number of taps needn't be
  // known; a plot without pictures gets none.
  for (int32_t tap = 0; !pictures->Items().empty(); tap++) {
    // Stops a plot that never empties after 30 taps. The assertion leaves only this helper: the
    // failure is recorded, but the calling test goes on.
    ASSERT_LT(tap, 30);
    client.driver.Click(name + "/Touch");
    client.driver.Wait(0.25);
  }
}

}  // namespace

// The first tap on the first plot leads to its crops, and the second one plants.
TEST(FarmBoard, PlantsWithTwoTaps) {
  FarmClient client;
  // Exactly the price of one seed, so the zero at the end shows that planting was paid once and in
  // full.
  client.farm->Gold()->Set(client.Plot(0)->AddSeedsPrice(BehaviourBase::Payer(), 1));
  client.driver.Wait(0.1);
  client.driver.Click("Slot_0/Touch");
  client.driver.Wait(0.5);
  ASSERT_EQ(client.CurrentPage(), Page::PickPlant);
  client.Picture("farm-pick-plant");
  client.driver.Click("PickPlant(Clone)/Window/Cards/ItemPickPlant(Clone)");
  client.driver.Wait(0.5);
  EXPECT_EQ(client.CurrentPage(), Page::Base);
  EXPECT_TRUE(client.Plot(0)->IsFilled());
  EXPECT_EQ(client.Plot(0)->SeedsCount(), 1);
  EXPECT_EQ(client.farm->Gold()->Value(), 0);
}

// The pointer handlers are called directly, so that nothing but the explicit waits separates the
// taps. The second tap comes 0.05 s after the first and is ignored. The third comes 0.06 s after
// the ignored one and 0.11 s after the first, and counts. It is checked before the finger is
// lifted, because the press is what counts.
TEST(FarmBoard, TakesNoTapThatFollowsTooSoon) {
  FarmClient client;
  client.Plant(0, "plants.carrot");
  client.driver.Wait(0.5);
  const int64_t before = client.farm->TotalSwipes();
  auto* plot = client.driver.Get<ItemSlot>("Slot_0");
  plot->OnPointerDown();
  plot->OnPointerUp();
  client.driver.Wait(0.05);
  plot->OnPointerDown();
  plot->OnPointerUp();
  EXPECT_EQ(client.farm->TotalSwipes(), before + 1);
  client.driver.Wait(0.06);
  plot->OnPointerDown();
  EXPECT_EQ(client.farm->TotalSwipes(), before + 2);
}

// A finger that goes over all plots collects each of them once.
TEST(FarmBoard, CollectsWithASwipe) {
  FarmClient client;
  client.PlantPlots(3);
  client.Pass(3600);
  client.driver.Wait(0.2);
  // From zero, the gold after the swipe is just what was collected, and can be compared with the
  // income read before it.
  client.farm->Gold()->Set(0);
  MessageRecorder messages(StaticType::UI);
  const double ready = client.farm->CurrentTotalReadyIncome();
  ASSERT_GT(ready, 0);
  // The finger starts on plot 1, turns to plot 0 and then goes on to plot 2. Exactly three
  // messages are expected, so a plot collected twice fails as well as one left out.
  client.driver.Press("Slot_1/Touch");
  client.driver.MoveTo("Slot_0/Touch");
  client.driver.MoveTo("Slot_2/Touch");
  client.driver.Release();
  EXPECT_EQ(messages.Count(Message::IncomeCollected), 3);
  EXPECT_DOUBLE_EQ(client.farm->Gold()->Value(), ready);
  // Their coins fly to the counter, where they end.
  client.driver.Wait(1);
  EXPECT_EQ(client.driver.Find("Resources(Clone)/Row/Gold/Landing")->transform->ChildCount(), 1);
}

// A tablet shows more of the sky, and an upright window much more.
TEST(FarmBoard, TheSiloWaitsOutOfSight) {
  for (const engine::Vector2& size : {engine::Vector2{1024, 768}, engine::Vector2{1080, 2400}}) {
    // The size has to be set in the prepare hook, on the fresh engine client, so that the board is
    // laid out for it from the beginning.
    FarmClient client({.prepare = [&](engine::Client& fresh) {
      fresh.Of<engine::Screen>().width = static_cast<int32_t>(size.x);
      fresh.Of<engine::Screen>().height = static_cast<int32_t>(size.y);
    }});
    EXPECT_GT(client.driver.Get<engine::Rectangle>("Silo/Crate")->WorldCorners()[0].y, size.y);
  }
}

// Two plots fill the width of an upright window.
TEST(FarmBoard, FitsTheWidthOfAnUprightWindow) {
  FarmClient client({.prepare = [](engine::Client& fresh) {
    fresh.Of<engine::Screen>().width = 720;
    fresh.Of<engine::Screen>().height = 1280;
  }});
  for (int32_t plot = 0; plot < 9; plot++) {
    const auto corners = client.driver.Get<engine::Rectangle>("Slot_" + std::to_string(plot))->WorldCorners();
    // Corner 0 gives the left edge and corner 2 the right one.
    EXPECT_TRUE(corners[0].x >= 0 && corners[2].x <= 720) << plot;
    // 720 * 0.45 is 324, so two plots side by side take more than 648 of the 720 units.
    EXPECT_GT(corners[2].x - corners[0].x, 720 * 0.45f) << plot;
  }
  EXPECT_LE(client.driver.Get<engine::Rectangle>("Background(Clone)/Barn")->WorldCorners()[2].x, 720);
}

// Held on a plot, the purchase of seeds is repeated, each time sooner.
TEST(FarmBoard, RepeatsAHeldPurchase) {
  FarmClient client;
  client.Plant(0, "plants.carrot");
  // Enough gold that the price never interrupts the repetition.
  client.farm->Gold()->Set(1e9);
  client.SkipTutorial();
  client.driver.Click("BotLeft(Clone)/Mode");
  client.driver.Wait(0.5);
  ASSERT_EQ(client.CurrentPage(), Page::Plant);
  client.Picture("farm-add-seeds");

  // Frames of 2 ms let the moment of a purchase be told to a hundredth of a second.
  client.driver.frameTime = 0.002;
  client.driver.Press("Slot_0/Touch");
  std::vector<int32_t> times;  // in hundredths of a second
  // Read after the press, so a seed bought by the press itself wouldn't enter the list.
  int64_t seeds = client.Plot(0)->SeedsCount();
  for (int32_t frame = 0; times.size() < 4; frame++) {
    // 1000 frames are 2 seconds; without this limit a purchase that isn't repeated would keep the
    // loop running forever.
    ASSERT_LT(frame, 1000);
    client.driver.Frame();
    // A frame lasts 0.2 hundredths of a second, so frame 250 gives 50, half a second.
    if (client.Plot(0)->SeedsCount() > seeds) times.push_back(static_cast<int32_t>(std::lround(frame * 0.2)));
    seeds = client.Plot(0)->SeedsCount();
  }
  // The first purchase comes after 0.50 s, and the gaps then shrink to 0.26, 0.16 and 0.13 s.
  EXPECT_THAT(times, ElementsAre(50, 76, 92, 105));
}

TEST(FarmBoard, OnlyPlotsTakeTapsWhileSeedsAreAdded) {
  FarmClient client;
  client.Plant(0, "plants.carrot");
  client.SkipTutorial();
  client.driver.Click("BotLeft(Clone)/Mode");
  client.driver.Wait(0.5);
  // Click throws when its target can't be tapped, which is how the test sees that these are out of
  // reach in this mode.
  for (const char* other : {"Sun(Clone)/Sun", "Background(Clone)/Tractor", "Background(Clone)/Doghouse"})
    EXPECT_THROW(client.driver.Click(other), std::runtime_error) << other;
  client.driver.Click("Slot_0/Touch");
  // The same button ends the mode; afterwards the clicks that threw before have to go through.
  client.driver.Click("BotLeft(Clone)/Mode");
  client.driver.Wait(0.5);
  client.driver.Click("Background(Clone)/Doghouse");
  client.driver.Click("Sun(Clone)/Sun");
  client.driver.Wait(0.5);
  EXPECT_EQ(client.CurrentPage(), Page::BonusSun);
}

TEST(FarmBoard, CollectsAgainAfterAnotherWindowHasEndedTheSeeding) {
  FarmClient client;
  client.Plant(0, "plants.carrot");
  client.SkipTutorial();
  // Taken before the mode begins, because the mode moves the shop away and its end has to bring it
  // back to this very place.
  const engine::Vector2 shop = client.driver.Position("TopRight(Clone)/Column/Shop");
  client.driver.Click("BotLeft(Clone)/Mode");
  client.driver.Wait(0.5);
  ASSERT_TRUE(client.driver.IsActive("Garden(Clone)/Dusk"));
  ASSERT_NE(client.driver.Position("TopRight(Clone)/Column/Shop"), shop);
  // Leaves the mode by opening another window, not by its own button.
  client.driver.Click("Resources(Clone)/Row/Level");
  client.driver.Wait(0.5);
  client.Open({Page::Base});
  EXPECT_FALSE(client.driver.IsActive("Garden(Clone)/Dusk"));
  EXPECT_EQ(client.driver.Position("TopRight(Clone)/Column/Shop"), shop);
  // With this much gold a tap that still bought seeds would succeed, so the single seed at the end
  // proves that the tap no longer buys.
  client.farm->Gold()->Set(1e9);
  client.driver.Click("Slot_0/Touch");
  EXPECT_EQ(client.Plot(0)->SeedsCount(), 1);
}

TEST(FarmBoard, BuysTensUpToARoundNumber) {
  FarmClient client;
  client.Plant(0, "plants.carrot");
  client.farm->Gold()->Set(1e9);
  client.Plot(0)->AddSeeds(30, BehaviourBase::Payer(), true);
  auto* plot = client.driver.Get<ItemSlot>("Slot_0");
  plot->ChangePCMMode(PlantCountMode::PCM_10);
  // Planting gave 1 seed and 30 were added, so 9 more make the round 40. From 40 on it takes a
  // full ten.
  EXPECT_EQ(plot->SeedsPerTap(), 9);
  client.Plot(0)->AddSeeds(9, BehaviourBase::Payer(), true);
  client.farm->Gold()->Increment(1);
  EXPECT_EQ(plot->SeedsPerTap(), 10);
  // As many as can be paid, if that isn't enough for the next threshold; and never none.
  plot->ChangePCMMode(PlantCountMode::PCM_Max);
  client.farm->Gold()->Set(0);
  EXPECT_EQ(plot->SeedsPerTap(), 1);
}

// The market asks for six plots; then its timer has to run out, or an advert is watched.
TEST(FarmBoard, OpensTheMarketAfterItsTime) {
  FarmClient client;
  client.SkipTutorial();
  client.PlantPlots(5);
  client.Open({Page::Market});
  client.Picture("farm-market-closed");
  client.driver.Click("Market(Clone)/Window/Go");
  client.driver.Wait(0.5);
  EXPECT_EQ(client.CurrentPage(), Page::Base);
  EXPECT_FALSE(client.farm->HarvestModeEnabled());

  // Index 5 is the sixth plot, the one still needed.
  client.Plant(5, "plants.sheep");
  // The plots suffice now, but this season's gold is worth no seeds yet, so the button still only
  // leads back to the board.
  client.farm->GoldSeason()->Set(1e6);
  client.Open({Page::Market});
  EXPECT_EQ(client.driver.Text("Market(Clone)/Window/Open/Seeds/Amount"), "+0");
  client.driver.Click("Market(Clone)/Window/Go");
  client.driver.Wait(0.5);
  EXPECT_EQ(client.CurrentPage(), Page::Base) << "nobody watches an advert to lose his plots";

  client.farm->GoldSeason()->Set(2.1e6);
  client.Open({Page::Market});
  client.Picture("farm-market-open");
  EXPECT_EQ(client.driver.Text("Market(Clone)/Window/Open/Seeds/Amount"), "+2");
  EXPECT_EQ(client.driver.Text("Market(Clone)/Window/Open/Income/Amount"), "+4%");
  RequirementTimeResource* timer = client.farm->Reference()->timeMarketOpens;
  // The time has hardly begun to run; the tolerance of 2 seconds covers the waits since. That is
  // why the next click leads to an advert.
  EXPECT_NEAR(timer->Left(), static_cast<double>(timer->seconds), 2);

  // An advert that is broken off opens nothing.
  client.driver.Click("Market(Clone)/Window/Go");
  client.driver.Wait(0.3);
  ASSERT_TRUE(client.ads->IsShowing());
  client.ads->Finish(false);
  EXPECT_EQ(client.CurrentPage(), Page::AdsError);
  EXPECT_FALSE(client.farm->HarvestModeEnabled());

  client.Open({Page::Market});
  // Lets the whole remaining time pass, so this time the button starts the harvest without an
  // advert.
  client.Pass(timer->Left());
  client.driver.Wait(0.1);  // the window closes up where the time stood
  client.driver.Click("Market(Clone)/Window/Go");
  client.driver.Wait(0.3);
  EXPECT_FALSE(client.ads->IsShowing());
  EXPECT_EQ(client.CurrentPage(), Page::Harvest);
  EXPECT_TRUE(client.farm->HarvestModeEnabled());
}

// From the market through the harvest and the cart's two journeys to the next season.
TEST(FarmBoard, ChangesTheSeason) {
  FarmClient client;
  client.SkipTutorial();
  client.PlantPlots(6);
  // Worth the 4 seeds that the window announces and the farm owns afterwards.
  client.farm->GoldSeason()->Set(2.3e6);
  BeginHarvest(client);
  client.Picture("farm-harvest");
  for (int32_t plot = 0; plot < 6; plot++) Empty(client, plot);
  // Waits for the page instead of a fixed time, so the test doesn't depend on how long the cart
  // travels.
  RunUntil(client, "the cart has left", [&] { return client.CurrentPage() == Page::NextSeason; });
  client.driver.Wait(0.5);
  client.Picture("farm-next-season");
  EXPECT_EQ(client.driver.Text("NextSeason(Clone)/Window/Seeds/Amount"), "+4");
  EXPECT_EQ(client.driver.Text("NextSeason(Clone)/Window/About"), "Your harvest is sold. It brings you");

  // Two clicks in a row: the second must not end another season or pay again, hence the market
  // count of 1 and the 4 seeds below.
  client.driver.Click("NextSeason(Clone)/Window/Go");
  client.driver.Click("NextSeason(Clone)/Window/Go");
  client.driver.Wait(4.4);
  client.Picture("farm-season-bonus");
  EXPECT_EQ(client.farm->MarketCount(), 1);
  EXPECT_EQ(client.farm->Seeds()->Value(), 4);
  EXPECT_EQ(client.farm->GoldSeason()->Value(), 0);
  EXPECT_FALSE(client.Plot(0)->IsFilled());
  RunUntil(client, "the board is back", [&] { return client.CurrentPage() == Page::Base; });
  client.driver.Wait(6);
  EXPECT_TRUE(client.driver.IsActive("BotLeft(Clone)/Market/Question"));
  // After the change of season the tractor has to hang under the background again.
  EXPECT_EQ(client.driver.Find("Tractor")->transform->Parent()->object->name, "Background(Clone)");
  // Everything earns more now.
  client.Plant(0, "plants.carrot");
  EXPECT_GT(client.Plot(0)->IncomeValueGlobalMod(), 1);
}

TEST(FarmBoard, AsksForARatingWithTheFourthPlot) {
  FarmClient client;
  // The flag is fixed before anything is planted, as the window is expected with it in this state.
  ExtensionsBase::GetData<DataBool>(ReferenceType::Bools, "bools.rateUs")->Set(false);
  client.PlantPlots(3);
  EXPECT_EQ(client.CurrentPage(), Page::Base);
  client.PlantPlots(4);
  EXPECT_EQ(client.CurrentPage(), Page::RateUs);
}

// Whatever is opened meanwhile leads back to the harvest, and to its end.
TEST(FarmBoard, EndsTheSeasonAfterAnInterruptedHarvest) {
  FarmClient client;
  client.SkipTutorial();
  client.PlantPlots(2);
  BeginHarvest(client);
  Empty(client, 0);
  client.driver.Click("Resources(Clone)/Row/Level");
  client.driver.Wait(0.5);
  ASSERT_EQ(client.CurrentPage(), Page::Stat);
  // The board is asked for, but with plot 1 still full the harvest page has to come up.
  client.Open({Page::Base});
  EXPECT_EQ(client.CurrentPage(), Page::Harvest);
  Empty(client, 1);
  RunUntil(client, "the cart has left", [&] { return client.CurrentPage() == Page::NextSeason; });
  client.Open({Page::SunResult});
  client.Open({Page::Base});
  EXPECT_EQ(client.CurrentPage(), Page::NextSeason);
}

// The player learns what became of his harvest, and the guide is done.
TEST(FarmBoard, EndsTheSeasonAfterARestartDuringTheHarvest) {
  // Declared outside the block, so that it outlives both clients and the second finds what the
  // first has saved. The block itself makes sure that the first client is gone before the second
  // is built.
  const engine::TemporaryFolder folder;
  {
    FarmClient client({.dataFolder = folder.Path()});
    client.PlantPlots(6);
    client.farm->GoldSeason()->Set(2.3e6);
    // Goes to step 15 and then one further, so 16 is the step that the second client must read
    // back.
    client.farm->Tutorial()->SetStep(15);
    client.farm->Tutorial()->IncrementStep();
    BeginHarvest(client);
    Empty(client, 0);
    // Saves in the middle of the harvest, with plot 0 empty and the other five still full.
    As<ProfileBase>(BehaviourBase::Profile())->SaveImmediate();
  }
  FarmClient client({.dataFolder = folder.Path()});
  ASSERT_EQ(client.farm->Tutorial()->Step(), 16);
  // Nothing is tapped here: the interrupted harvest has to come to its end by itself.
  RunUntil(client, "the season ends", [&] { return client.CurrentPage() == Page::NextSeason; });
  client.driver.Wait(0.5);
  EXPECT_THAT(client.driver.Text("NextSeason(Clone)/Window/About"),
              testing::StartsWith("While you were away"));
  client.driver.Click("NextSeason(Clone)/Window/Go");
  RunUntil(client, "the board is back", [&] { return client.CurrentPage() == Page::Base; });
  EXPECT_TRUE(client.farm->Tutorial()->IsCompleted());
}

}  // namespace Morvik
