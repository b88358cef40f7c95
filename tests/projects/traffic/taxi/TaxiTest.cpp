/*
 * Plays runs of the taxi game and checks what they leave in pay, levels, records, sounds and
 * pages. The tests drive through TaxiGame, or end a run at once with EndWay or Crash where the
 * driving itself does not matter. Where progress must outlive the program, several games in turn
 * share one temporary folder. At the end RandomTaxi plays many runs in one program, and a Stock
 * taken after its first windows shows whether anything is left over.
 */
#include <gtest/gtest.h>

#include <cmath>

#include "core/messages/Message.h"
#include "core/pools/PoolManager.h"
#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "data/levels/DataLevels.h"
#include "data/profile/IProfileCommon.h"
#include "data/values/DataLong.h"
#include "economy/resources/DataResource.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "engine/physics/Body.h"
#include "engine/physics/MeshCollider.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/sound/SoundSource.h"
#include "projects/traffic/data/cars/DataUnitTraffic.h"
#include "projects/traffic/taxi/level/LevelTraffic.h"
#include "projects/traffic/taxi/run/GameControllerTraffic.h"
#include "projects/traffic/taxi/vehicle/VehicleTraffic.h"
#include "services/ads/interstitials/IInterstitialChecker.h"
#include "tests/projects/traffic/taxi/TaxiGame.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/RunLength.h"
#include "tests/support/Stock.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"

namespace Morvik {
namespace {

TEST(Taxi, ARunLeadsFromTheMenuToItsPay) {
  TaxiGame game;
  game.client.Picture("taxi-menu");
  game.client.driver.Click("Touch");
  game.client.Run(1);
  game.client.Picture("taxi-run");
  EXPECT_NE(game.client.driver.Text("Run/Speed/Value"), "");
  // While the run lasts the profile must refuse to save.
  EXPECT_FALSE(BehaviourBase::Profile()->AllowSave());
  // The click has already begun a run, so the first try drives on in it, and Win is needed only if
  // that fails.
  const bool hasWon = game.Drive(60) || game.Win();
  game.client.Run(2);
  game.client.Picture("taxi-end");
  // Asserted after the picture, so that a lost run leaves one too.
  ASSERT_TRUE(hasWon);
  game.client.driver.Click("Window/Next");
  game.client.Run(3);
  EXPECT_GE(game.Money(), 100);
  EXPECT_EQ(game.Levels()->Current(), 1);
  game.client.Picture("taxi-next");
}

TEST(Taxi, OnlyARunningRunEnds) {
  TaxiGame game;
  const auto results = [&] { return game.messages.Count(Message::RequestPage); };
  game.messages.Clear();
  auto* score = game.Taxi()->scores.GetData<DataResource>();
  // A value that no run has made, to show that a crash in the menu does not touch the score.
  score->Set(70.0);
  game.Taxi()->Crash();
  EXPECT_EQ(results(), 0) << "in the menu";
  EXPECT_EQ(score->Value(), 70);
  game.Start();
  // The crash in the menu must not have disabled the car for the run that follows.
  game.Hold(true);
  game.client.Run(0.5);
  game.Hold(false);
  EXPECT_GT(game.Taxi()->rigidbody->Velocity().Length(), 1) << "is stuck";

  game.GoTo(0);
  game.Start();
  game.messages.Clear();
  game.Taxi()->Crash();
  // The second crash falls into a run that is already over, and must not ask for a page again.
  game.Taxi()->Crash();
  EXPECT_EQ(results(), 1);
  EXPECT_EQ(game.messages.Last(Message::RequestPage).Get<Page>(), Page::Fail);

  game.messages.Clear();
  // This request with true takes up the crashed run again, so input is back on and the crash is
  // forgotten.
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::GameMode, true});
  game.client.Run(0.2);
  EXPECT_TRUE(game.Taxi()->InputOn) << "revived";
  EXPECT_FALSE(game.Taxi()->IsCrashed);
  game.messages.Clear();
  game.Taxi()->EndWay(true);
  // The run is won by now. The crash must neither ask for a second page nor replace the result by
  // a failure.
  game.Taxi()->Crash();
  EXPECT_EQ(results(), 1);
  EXPECT_EQ(game.messages.Last(Message::RequestPage).Get<Page>(), Page::Result);
}

TEST(Taxi, ItsEngineIsHeardAllTheWayAndIdlesAtTheEnd) {
  TaxiGame game;
  game.Start();
  game.Hold(true);
  game.Taxi()->Speed()->Refresh();
  game.client.Run(0.5);
  auto* motor = game.Taxi()->object->GetBelow<engine::SoundSource>();
  ASSERT_TRUE(motor && motor->IsPlaying());
  // The pitch tells driving from idling: above 1 under way, below 0.7 two seconds after the end,
  // while the same source plays on.
  EXPECT_GT(motor->Pitch(), 1);
  game.Taxi()->EndWay(true);
  EXPECT_TRUE(game.IsHeard("Brake"));
  game.client.Run(2);
  EXPECT_TRUE(motor->IsPlaying());
  EXPECT_LT(motor->Pitch(), 0.7f);
}

TEST(Taxi, AWonRunIsPaidOnceAlsoIfTheProgramEndsOnItsResult) {
  const engine::TemporaryFolder folder;
  {
    // The first program is killed while the result is open, before anything leads back to the
    // menu. Pay and level must have been stored by then.
    TaxiGame game(0, 1, folder.Path());
    game.Start();
    game.Taxi()->EndWay(true);
    game.client.Run(0.5);
    game.client.Kill();
  }
  TaxiGame game(0, 1, folder.Path());
  EXPECT_EQ(game.Money(), 100);
  EXPECT_EQ(game.Levels()->Current(), 1);

  game.Start();
  game.Taxi()->EndWay(true);
  // Read right after EndWay, because the way back with a victory must add nothing to it.
  const double paid = game.Money();
  EXPECT_GT(paid, 100);
  EXPECT_EQ(game.Levels()->Current(), 2);
  ExtensionsBase::Reaction(StaticType::UI, Message::ToHangar, {Page::Base, BattleResult::Victory});
  game.client.Run(1);
  EXPECT_EQ(game.Money(), paid);
  EXPECT_EQ(game.Levels()->Current(), 2);
}

TEST(Taxi, TheMetresWithoutACrashBeginAnewWithEachStartOfTheGameAndTheRecordStays) {
  const engine::TemporaryFolder folder;
  // The game is passed in, since each block below has a program of its own on the same folder.
  const auto metres = [](TaxiGame& game) { return game.Taxi()->scores.GetData<DataResource>()->Value(); };
  const auto record = [](TaxiGame& game) { return game.Taxi()->bestScores.GetData<DataResource>()->Value(); };
  const auto drive = [](TaxiGame& game, double seconds) {
    game.Start();
    game.Hold(true);
    game.client.Run(seconds);
    game.Hold(false);
  };
  double driven = 0;
  {
    TaxiGame game(0, 1, folder.Path());
    drive(game, 1);
    game.Taxi()->EndWay(true);
    driven = metres(game);
    ASSERT_GT(driven, 0);
  }
  {
    TaxiGame game(0, 1, folder.Path());
    EXPECT_EQ(metres(game), 0);
    EXPECT_EQ(record(game), driven);
    // Longer than the first drive, so that the record has to grow. With a shorter one the last
    // check would expect the wrong value.
    drive(game, 1.3);
    driven = metres(game);
    game.Taxi()->Crash();
    // The new record must be kept although this program does not end in the regular way.
    game.client.Kill();
  }
  TaxiGame game(0, 1, folder.Path());
  EXPECT_EQ(metres(game), 0);
  EXPECT_EQ(record(game), driven);
}

TEST(Taxi, TheResultShowsAllThatARunHasPaid) {
  TaxiGame game;
  game.Start();
  // The bonus is paid on top of the level's 100, so the window shows both parts and the money is
  // their sum.
  game.Level()->AddBonus(20);
  game.Taxi()->EndWay(true);
  game.client.Run(3);
  game.client.Picture("taxi-result-bonus");
  EXPECT_EQ(game.client.driver.Text("Window/Pay/Amount"), "100");
  EXPECT_EQ(game.client.driver.Text("Window/Pay/Bonus"), "+20");
  EXPECT_EQ(game.Money(), 120);
}

TEST(Taxi, OnlyCarsThatAreLeftToWinStandOnTheResult) {
  TaxiGame game;
  auto* cars = ExtensionsBase::GetDatas<DataUnitsTraffic>(ReferenceType::Units);
  // Cars with a Rare of 0 count as bought, and all others are left to win.
  for (DataUnitTraffic* car : cars->ItemsOf<DataUnitTraffic>()) car->SetBought(car->Rare() == 0);
  game.Start();
  game.Taxi()->EndWay(true);
  game.client.Run(3);
  game.client.Picture("taxi-result-rare");
  EXPECT_TRUE(game.client.driver.IsActive("Result(Clone)/Window/Cars/New"));
  EXPECT_FALSE(game.client.driver.IsActive("Result(Clone)/Window/Cars/Rare"));
}

TEST(Taxi, AnUpgradeOfTheChosenCarIsDriven) {
  TaxiGame game;
  DataUnitTraffic* car = ExtensionsBase::GetDatas<DataUnitsTraffic>(ReferenceType::Units)->Current();
  const float before = game.Taxi()->Speed()->max;
  // Raised before Start, as the run has to take the new settings over; the maximum is then
  // compared with the setting itself.
  for (DataSettingTraffic* line : car->SettingsGrades->ItemsOf<DataSettingTraffic>()) line->LevelUp();
  game.Start();
  EXPECT_GT(game.Taxi()->Speed()->max, before);
  EXPECT_EQ(game.Taxi()->Speed()->max, car->Settings()->Get(SettingName::Speed)->current);
}

TEST(Taxi, GuestsGetInAfterALostRunToo) {
  TaxiGame game;
  // True once the passenger exists and is no longer active, that is, has got in. It waits at most
  // 500 frames of 0.02, or ten seconds, and a level without a passenger gives false.
  const auto comesAboard = [&] {
    game.Hold(true);
    for (int32_t i = 0; i < 500 && game.Level()->Passenger(); i++) {
      if (!game.Level()->Passenger()->IsActive()) break;
      game.client.Frame(0.02);
    }
    game.Hold(false);
    return game.Level()->Passenger() && !game.Level()->Passenger()->IsActive();
  };
  game.Start();
  EXPECT_TRUE(comesAboard());
  game.Taxi()->Crash();
  game.GoTo(0);
  auto* cars = ExtensionsBase::GetDatas<DataUnitsTraffic>(ReferenceType::Units);
  // Another car is chosen after the lost run, and its own passenger figure has to be active
  // although the guest got into the former car.
  cars->SetCurrent(cars->GetByModel("Van"));
  EXPECT_TRUE(game.client.driver.IsActive("[Player]/Model/Van/characters/Passenger")) << "stays behind";
  game.Start();
  game.client.Run(1);
  game.Taxi()->EndWay(true);
  game.GoTo(1);
  game.Start();
  EXPECT_TRUE(comesAboard());
}

TEST(Taxi, ALevelWithoutATemplateLeadsBackToTheMenu) {
  TaxiGame game;
  game.Levels()->SetCurrent(1);
  // The path leads to no template, so that building the level fails.
  game.Levels()->CurrentLevel()->Reference()->prefab = "Prefabs/Levels/Nowhere";
  {
    // The error is awaited in this block only; one from the later, sound level would not be
    // excused.
    engine::ExpectedError error("has no template");
    ExtensionsBase::Reaction(StaticType::UI, Message::ToHangar, {Page::Base});
    game.client.Run(2);
  }
  EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::Base);
  game.GoTo(0);
  game.Start();
  EXPECT_TRUE(game.Taxi()->InputOn);
}

// The last dozen levels repeat.
TEST(Taxi, LaterLevelsNeverPayMuchLess) {
  TaxiGame game;
  double best = 0;
  for (int64_t level = 0; level < 200; level++) {
    game.Levels()->SetCurrent(level);
    const double pay = game.Levels()->CurrentLevel()->Reference()->Reward()->GetAmount(nullptr, 1);
    // Compared with the best pay so far, not with the level before, so that small losses cannot
    // add up. After a best of 500, a level must pay at least 400.
    EXPECT_GE(pay, best * 0.8) << level;
    best = std::max(best, pay);
  }
}

TEST(Taxi, AdvertsAndTheRatingComeAfterTheFirstLevels) {
  TaxiGame game;
  std::string adverts, ratings;
  for (int64_t level = 0; level <= 30; level++) {
    game.Levels()->SetCurrent(level);
    // The clock moves on for each level, so that they are not all checked at the same moment.
    game.client.clock.SetUtc(game.client.clock.Utc() + 90'000);
    // Without this, Last could find the request of an earlier level and note a rating twice.
    game.messages.Clear();
    const std::string name = std::to_string(level) + " ";
    if (level < 6 && game.Game()->InterstitialChecker()->Check(nullptr)) adverts += name;
    game.Game()->rateUsHelper->Init(BehaviourBase::Payer(), nullptr);
    game.client.Run(0.5);
    if (game.messages.Last(Message::RequestPage).Get<Page>() == Page::RateUs) ratings += name;
    // Leaves the rating page before the next level is tried.
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Base});
    game.client.Run(0.5);
  }
  // The texts list the levels in order, so one that is missing or too many shows at once.
  EXPECT_EQ(adverts, "3 4 5 ");
  EXPECT_EQ(ratings, "20 25 30 ");
}

// Holds and lets go at random, and looks where he drives in some runs only.
class RandomTaxi {
 public:
  // Wins a run and opens both the result and the failure here, before the test takes its Stock.
  // What these windows make once would otherwise look like something left behind.
  explicit RandomTaxi(uint64_t seed) : dice_(seed) {
    // Windows keep what they make at their first use.
    keys_->Set(3);
    EXPECT_TRUE(game.Win());
    game.client.Run(5);
    ExtensionsBase::Reaction(StaticType::UI, Message::ToHangar, {Page::Base, BattleResult::Victory});
    game.client.Run(1);
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Fail, 0.9f});
    game.client.Run(1);
  }

  // From the menu to the menu.
  void Run(int64_t level) {
    game.GoTo(level);
    game.Start();
    const bool looks = dice_.Int(0, 2) == 0, leaves = dice_.Int(0, 5) == 0;
    // Some runs are left early, so that the way back to the menu is also taken in the middle of a
    // drive.
    Drive(leaves ? dice_.Float(0, 10) : engine::RunLength(10, 90), looks);
    // A revive makes sense only after a crash; a run that was won or left ends the loop.
    for (int32_t revives = dice_.Int(0, 3); revives > 0 && game.Taxi()->IsCrashed; revives--) {
      ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::GameMode, true});
      Drive(engine::RunLength(3, 40), looks);
    }
    game.Hold(false);
    keys_->Set(0);  // spent
    ExtensionsBase::Reaction(StaticType::UI, Message::ToHangar, {Page::Base, BattleResult::Victory});
    game.client.Run(1);
  }

  // Takes away what differs from level to level: the road itself, and the cars that wait to be used again.
  void Rest() {
    // The level goes first and gets a moment, so that it is gone before the cars are collected.
    engine::Scenes::Destroy(game.Level()->object);
    game.client.Run(0.1);
    for (auto* car : game.client.scenes.All<VehicleTraffic>(true)) {
      if (car != game.Taxi()) engine::Scenes::Destroy(car->object);
    }
    engine::Transform* pool = game.client.scenes.First<PoolManager>()->transform;
    // From the last child to the first, so that the indices still to come stay valid even if a
    // destroyed child leaves its parent at once.
    for (int32_t i = pool->ChildCount(); i > 0; i--) engine::Scenes::Destroy(pool->Child(i - 1)->object);
    // The stock is compared right after this, so whatever takes time to fade gets it here.
    game.client.Run(8);
  }

  // Declared before `keys_`, whose initialiser looks up data that needs a running game.
  TaxiGame game;

 private:
  void Drive(double seconds, bool looks) {
    // Results counts from here, so each drive, also one after a revive, is judged by itself.
    game.messages.Clear();
    const double end = game.client.clock.Now() + seconds;
    double change = 0;
    bool held = false;
    while (game.client.clock.Now() < end && !Results()) {
      if (looks) {
        held = !game.MustBrake();
      } else if (game.client.clock.Now() > change) {
        // One choice is kept for a random time up to two seconds, which gives long and short
        // presses.
        held = dice_.Int(0, 3) != 0;
        change = game.client.clock.Now() + dice_.Float(0.05f, 2);
      }
      game.Hold(held);
      game.client.Frame(0.06);
      Check();
    }
    // Time goes on after the end, so that a second result which comes late is noticed too.
    game.client.Run(dice_.Float(0, 2));
    EXPECT_LE(Results(), 1);
  }
  int32_t Results() const { return game.Count(Page::Result) + game.Count(Page::Fail); }

  void Check() {
    for (auto* car : game.client.scenes.All<VehicleTraffic>()) {
      const engine::Vector3 place = car->transform->Position();
      // Written as what is in order, because a NaN fails both comparisons and is then reported as
      // well.
      if (place.Length() < 2000 && car->rigidbody->Velocity().Length() < 500) continue;
      ADD_FAILURE() << car->object->name << " is at " << place.x << ", " << place.y << ", " << place.z;
    }
    EXPECT_TRUE(std::isfinite(game.Taxi()->DistancePercent()) && std::isfinite(game.Taxi()->CurrentSpeed()));
  }

  engine::Random dice_;
  DataLong* keys_ = ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, "longs.keys");
};

TEST(Taxi, ManyRunsLeaveNothingBehind) {
  constexpr int32_t levels = 12;
  RandomTaxi player(7);
  // Taken after the player has been built, so that what his first runs made belongs to the stock.
  Stock stock;
  const auto play = [&](int32_t runs) {
    // Stops at the first failure, since later runs would only repeat it; the trace names the run.
    for (int32_t i = 0; i < runs && !HasFailure(); i++) {
      SCOPED_TRACE("run " + std::to_string(i));
      player.Run(i % levels);
    }
    player.Rest();
    stock.ExpectSame();
  };
  // Some windows are first used only after a few rounds, and the last level leaves what it needs until the
  // next.
  play(engine::RunLength(levels, 5 * levels));
  play(engine::RunLength(levels, 84 * levels));
}

}  // namespace
}  // namespace Morvik
