#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <filesystem>

#include "core/services/ExtensionsBase.h"
#include "data/profile/IProfileCommon.h"
#include "data/profile/ProfileBase.h"
#include "economy/resources/DataResources.h"
#include "economy/tutorials/DataTutorial.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/farm/board/SlotAnimations.h"
#include "projects/farm/data/bonuses/DataBonusesFarm.h"
#include "tests/projects/farm/FarmClient.h"
#include "tests/support/Census.h"
#include "tests/support/RunLength.h"
#include "tests/support/Stock.h"

namespace Morvik {

namespace {

// Takes the whole harvest to the market, as far as the question for the next season.
void Harvest(FarmClient& client, int32_t plots) {
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Harvest});
  ExtensionsBase::Reaction(StaticType::UI, Message::ToHarvest);
  client.driver.Wait(2.2);
  for (int32_t plot = 0; plot < plots; plot++) {
    const std::string name = "Slot_" + std::to_string(plot);
    auto* pictures = client.driver.Get<SlotAnimations>(name);
    for (int32_t tap = 0; !pictures->Items().empty() && tap < 60; tap++) {
      client.driver.Click(name + "/Touch");
      client.driver.Wait(0.2);
    }
  }
  RunUntil(client, "the cart has left", [&] { return client.CurrentPage() == Page::NextSeason; });
  client.driver.Wait(0.5);
}

void NextSeason(FarmClient& client) {
  client.driver.Click("NextSeason(Clone)/Window/Go");
  RunUntil(client, "the board is back", [&] { return client.CurrentPage() == Page::Base; });
  client.driver.Wait(12);
}

}  // namespace

TEST(FarmLongRun, LeavesNothingBehindFromSeasonToSeason) {
  FarmClient client;
  client.SkipTutorial();
  client.farm->AddSeeds(1000);  // so that the shop has something to sell in each season
  Stock stock;
  for (int32_t season = 0; season < engine::RunLength(3, 100); season++) {
    client.PlantPlots(6);
    client.farm->GoldSeason()->Set(2.3e6);
    const double seeds = client.farm->Seeds()->Value();
    Harvest(client, 6);
    NextSeason(client);
    EXPECT_EQ(client.farm->Seeds()->Value(), seeds + 4);
    stock.ExpectSame();
    if (HasFailure()) return;
  }
}

// Whatever moment of the season change the game is killed in, the gold of the season becomes seeds once:
// either it was saved with them, or the change goes on at the next start.
TEST(FarmLongRun, PaysSeedsOnceHoweverItIsKilled) {
  engine::Random dice(7);
  for (int32_t kill = 0; kill < engine::RunLength(3, 100); kill++) {
    const engine::TemporaryFolder killed;
    {
      const engine::TemporaryFolder folder;
      FarmClient client({.dataFolder = folder.Path()});
      client.SkipTutorial();
      client.PlantPlots(6);
      client.farm->GoldSeason()->Set(2.3e6);
      As<ProfileBase>(BehaviourBase::Profile())->SaveImmediate();
      Harvest(client, 6);
      client.driver.Click("NextSeason(Clone)/Window/Go");
      client.driver.Wait(dice.Float(0, 14));
      std::filesystem::copy(folder.Path(), killed.Path(), std::filesystem::copy_options::recursive);
    }
    FarmClient client({.dataFolder = killed.Path()});
    client.driver.Wait(1);
    if (client.farm->Seeds()->Value() == 0) {
      EXPECT_EQ(client.farm->GoldSeason()->Value(), 2.3e6);
      if (client.CurrentPage() != Page::NextSeason) Harvest(client, 6);
      NextSeason(client);
    }
    EXPECT_EQ(client.farm->Seeds()->Value(), 4) << "kill " << kill;
    EXPECT_EQ(client.farm->GoldSeason()->Value(), 0);
    if (HasFailure()) return;
  }
}

// Every page of the farm opens and closes over and over, with adverts that are watched, broken off and
// missing.
TEST(FarmLongRun, LeavesNothingBehindFromWindowToWindow) {
  FarmClient client;
  client.SkipTutorial();
  client.PlantPlots(3);
  const std::pair<Page, const char*> pages[] = {{Page::Shop, ""},
                                                {Page::Crops, ""},
                                                {Page::DailyBonus, ""},
                                                {Page::Quests, ""},
                                                {Page::Chain, "Chain(Clone)/Window/Body/Next"},
                                                {Page::Market, ""},
                                                {Page::Silo, ""},
                                                {Page::SiloCollect, ""},
                                                {Page::IdleResult, ""},
                                                {Page::Stat, ""},
                                                {Page::Settings, ""},
                                                {Page::SeedsInfo, ""},
                                                {Page::LootBoxesInfo, ""},
                                                {Page::AdsError, ""},
                                                {Page::BonusCloud, "BonusCloud(Clone)/Window/Watch"}};
  engine::Random dice(3);
  // Badges and the sky come and go, so that the first rounds only say how much there may be.
  const int32_t settled = engine::RunLength(2, 50);
  engine::Census most{};
  for (int32_t round = 0; round < engine::RunLength(4, 1000); round++) {
    for (const auto& [page, advert] : pages) {
      client.Open({page});
      if (*advert && client.driver.Find(advert)->IsActive()) {
        client.driver.Click(advert);
        client.driver.Wait(0.3);
        if (client.ads->IsShowing()) client.ads->Finish(dice.Int(0, 2) == 0);
        client.driver.Wait(0.3);
      }
      client.Open({Page::Base});
      EXPECT_EQ(client.CurrentPage(), Page::Base);
    }
    client.driver.Wait(8);
    const engine::Census now = engine::Census::Take();
    if (round < settled) {
      most.objects = std::max(most.objects, now.objects);
      most.tweens = std::max(most.tweens, now.tweens);
      most.listeners = std::max(most.listeners, now.listeners);
      most.routines = std::max(most.routines, now.routines);
    }
    EXPECT_LE(now.objects, most.objects) << "round " << round;
    EXPECT_LE(now.tweens, most.tweens) << "round " << round;
    EXPECT_LE(now.listeners, most.listeners) << "round " << round;
    EXPECT_LE(now.routines, most.routines) << "round " << round;
    if (HasFailure()) return;
  }
}

namespace {

// A player with two taps a second, who buys what pays off soonest.
class Farmer {
 public:
  explicit Farmer(FarmClient& client) : client_(client) {}

  int64_t Planted() const { return client_.farm->OpenedSlots(); }

  void Live(double seconds) {
    constexpr float step = 0.25f;
    for (double passed = 0; passed < seconds; passed += step) {
      client_.Frame(step);
      if (++steps_ % 2 == 0) Act();
    }
  }

 private:
  void Act() {
    if (steps_ % 8 == 0 && Buy()) return;
    DataSlotFarm* best = nullptr;
    for (DataSlotFarm* plot : client_.farm->Slots()->ItemsOf<DataSlotFarm>()) {
      if (plot->IsFilled() && plot->IncomeReady() > (best ? best->IncomeReady() : 0)) best = plot;
    }
    if (best) best->CollectReadyIncome();
  }

  bool Buy() {
    IPayer* payer = BehaviourBase::Payer();
    const double gold = client_.farm->Gold()->Value();
    const std::vector<Ref<DataSlotFarm>> plots = client_.farm->Slots()->ItemsOf<DataSlotFarm>();
    for (int32_t i = 0; i < std::ssize(plots); i++) {
      if (!plots[i]->IsFilled()) {
        if (plots[i]->AddSeedsPrice(payer, 1) > gold) break;
        return Plant(plots[i]);
      }
      auto* helper =
          As<DataBonusFarm>(client_.farm->Bonuses()->Find("pBonus.automation." + std::to_string(i)));
      if (helper->Grade() == 0 && helper->NextGrade()->price->Amount() <= gold) return helper->Buy(payer);
    }
    DataSlotFarm* best = nullptr;
    double bestShare = 0;
    for (DataSlotFarm* plot : plots) {
      if (!plot->IsFilled() || plot->AddSeedsPrice(payer, 1) > gold) continue;
      const double share = plot->IncomeValue() / plot->IncomeInterval() /
                           static_cast<double>(plot->SeedsCount()) / plot->AddSeedsPrice(payer, 1);
      if (share > bestShare) std::tie(best, bestShare) = std::pair(plot, share);
    }
    return best && best->AddSeeds(1, payer, false);
  }

  // The first crop of the plot, as the picker offers it.
  bool Plant(DataSlotFarm* plot) {
    for (DataPlant* plant : client_.farm->Plants()->ItemsOf<DataPlant>()) {
      if (plant->Reference()->group != plot->Reference()->group) continue;
      if (!plant->Unlocked()) plant->ForceUnlock();
      return plot->SetPlant(plant->ReferenceId(), BehaviourBase::Payer());
    }
    return false;
  }

  FarmClient& client_;
  int32_t steps_ = 0;
};

}  // namespace

// The numbers of the catalogue are made for play: what a sensible player reaches, and when.
TEST(FarmLongRun, KeepsAPace) {
  FarmClient client;
  client.SkipTutorial();
  Farmer farmer(client);
  farmer.Live(60);
  EXPECT_GE(farmer.Planted(), 2);
  farmer.Live(29 * 60);
  EXPECT_GE(farmer.Planted(), 6);
  // The market is worth its way as soon as it can open, and more when its time has come.
  const double seeds = client.farm->CalculateSeeds();
  EXPECT_GE(seeds, 10);
  farmer.Live(60 * 60);
  EXPECT_GE(client.farm->CalculateSeeds(), 3 * seeds);
}

namespace {

// Everything that a player can read, at this moment.
void ExpectReadableNumbers(FarmClient& client) {
  for (DataResource* resource : client.farm->Resources()->ItemsOf<DataResource>())
    EXPECT_THAT(resource->Value(), testing::AllOf(testing::Ge(0), testing::Lt(DataFarm::mostGold)))
        << resource->ReferenceId();
  for (const engine::TextGraphic* text : client.scenes.All<engine::TextGraphic>())
    EXPECT_THAT(text->Text(), testing::Not(testing::ContainsRegex("Infinity|NaN|-[0-9]|[0-9]E")))
        << text->object->name;
}

// Lives through a season in a few long steps, and spends whatever pays off.
class RichFarmer {
 public:
  explicit RichFarmer(FarmClient& client) : client_(client) {}

  void LiveASeason() {
    client_.farm->AddGold(1e4);  // from some minutes of tapping
    // A day: he comes back after ever longer pauses, from seconds to hours.
    constexpr int32_t steps = 40;
    for (int32_t step = 0; step < steps; step++) {
      client_.Pass(3 * std::pow(1.25, step));
      client_.Frame(0.02);
      for (DataSlotFarm* plot : Plots()) {
        plot->UpdateIncome();
        if (plot->IsFilled()) plot->CollectReadyIncome();
      }
      BuyBonuses();
      Sow();
      if (testing::Test::HasFailure()) return;
    }
  }

 private:
  std::vector<Ref<DataSlotFarm>> Plots() { return client_.farm->Slots()->ItemsOf<DataSlotFarm>(); }

  void Sow() {
    IPayer* payer = BehaviourBase::Payer();
    const auto& plots = Plots();
    for (int32_t i = 0; i < std::ssize(plots); i++) {
      DataSlotFarm* plot = plots[i];
      if (!plot->IsFilled()) {
        if (plot->AddSeedsPrice(payer, 1) > client_.farm->Gold()->Value()) return;
        client_.Plant(i, FarmClient::crops.at(i));
      }
      // A fifth of the gold for each.
      const double budget = client_.farm->Gold()->Value() / 5;
      int64_t count = 0;
      for (int64_t more = 4096; more > 0; more /= 2) {
        if (plot->AddSeedsPrice(payer, count + more) <= budget) count += more;
      }
      if (count > 0) plot->AddSeeds(count, payer, false);
    }
  }

  void BuyBonuses() {
    for (bool isDone = false; !std::exchange(isDone, true);) {
      const std::vector<Ref<IShopItemData>> offers = client_.farm->Bonuses()->ShopList();
      for (IShopItemData* offer : offers) {
        DataBonusFarm* bonus = offer->Bonus();
        const bool isNext = offer->Grade()->level == bonus->Grade() + 1;
        // Spent seeds raise nothing, so that he keeps half of them.
        if (isNext && offer->Price()->Amount() * 2 <= offer->Resource()->Value() &&
            bonus->Buy(BehaviourBase::Payer()))
          isDone = false;
      }
    }
  }

  FarmClient& client_;
};

}  // namespace

// A player who comes every day, and takes each harvest to market. Each season begins with a start of the
// game.
TEST(FarmLongRun, CountsOnThroughAHundredSeasons) {
  const engine::TemporaryFolder folder;
  double seeds = 0;
  double now = 0;
  for (int32_t season = 0; season < engine::RunLength(2, 100); season++) {
    FarmClient client({.dataFolder = folder.Path(), .prepare = [&](engine::Client& starting) {
                         if (now > 0) starting.clock.SetUtc(now);
                       }});
    EXPECT_EQ(client.farm->Seeds()->Value(), seeds);
    if (season == 0) {
      client.SkipTutorial();
      if (engine::RunLength(1, 0)) client.farm->AddSeeds(1e90);  // the short run begins late
    }
    RichFarmer(client).LiveASeason();
    client.Frame(0.02);
    ExpectReadableNumbers(client);
    if (HasFailure()) return;
    client.farm->NextSeason();
    ExtensionsBase::Reaction(StaticType::UI, Message::NextSeason);
    seeds = client.farm->Seeds()->Value();
    now = client.clock.Utc();
    As<ProfileBase>(BehaviourBase::Profile())->SaveImmediate();
  }
  EXPECT_GT(seeds, 1e90) << "He didn't get far";
}

}  // namespace Morvik
