#include <gtest/gtest.h>

#include "core/messages/Message.h"
#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "data/levels/DataLevels.h"
#include "data/profile/IProfileCommon.h"
#include "engine/scene/SceneObject.h"
#include "projects/traffic/taxi/level/LevelTraffic.h"
#include "projects/traffic/taxi/run/GameControllerTraffic.h"
#include "projects/traffic/taxi/vehicle/VehicleTraffic.h"
#include "services/ads/interstitials/IInterstitialChecker.h"
#include "tests/projects/traffic/taxi/TaxiGame.h"
#include "tests/support/ExpectedError.h"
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
  EXPECT_FALSE(BehaviourBase::Profile()->AllowSave());
  const bool hasWon = game.Drive(60) || game.Win();
  game.client.Run(2);
  game.client.Picture("taxi-end");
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
  game.Taxi()->Crash();
  EXPECT_EQ(results(), 0) << "in the menu";

  game.GoTo(0);
  game.Start();
  game.messages.Clear();
  game.Taxi()->Crash();
  game.Taxi()->Crash();
  EXPECT_EQ(results(), 1);
  EXPECT_EQ(game.messages.Last(Message::RequestPage).Get<Page>(), Page::Fail);

  game.messages.Clear();
  ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::GameMode, true});
  game.client.Run(0.2);
  EXPECT_TRUE(game.Taxi()->InputOn) << "revived";
  EXPECT_FALSE(game.Taxi()->IsCrashed);
  game.messages.Clear();
  game.Taxi()->EndWay(true);
  game.Taxi()->Crash();
  EXPECT_EQ(results(), 1);
  EXPECT_EQ(game.messages.Last(Message::RequestPage).Get<Page>(), Page::Result);

  const double before = game.Money();
  ExtensionsBase::Reaction(StaticType::UI, Message::ToHangar, {Page::Base, BattleResult::Victory});
  game.client.Run(1);
  EXPECT_EQ(game.Money(), before + 100);
  EXPECT_EQ(game.Levels()->Current(), 1);
  ExtensionsBase::Reaction(StaticType::UI, Message::ToHangar, {Page::Base, BattleResult::Victory});
  game.client.Run(1);
  EXPECT_EQ(game.Money(), before + 100) << "paid twice";
}

TEST(Taxi, GuestsGetInAfterALostRunToo) {
  TaxiGame game;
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
  game.Levels()->CurrentLevel()->Reference()->prefab = "Prefabs/Levels/Nowhere";
  {
    engine::ExpectedError error("has no template");
    ExtensionsBase::Reaction(StaticType::UI, Message::ToHangar, {Page::Base});
    game.client.Run(2);
  }
  EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::Base);
  game.GoTo(0);
  game.Start();
  EXPECT_TRUE(game.Taxi()->InputOn);
}

TEST(Taxi, AdvertsAndTheRatingComeAfterTheFirstLevels) {
  TaxiGame game;
  std::string adverts, ratings;
  for (int64_t level = 0; level <= 30; level++) {
    game.Levels()->SetCurrent(level);
    game.client.clock.SetUtc(game.client.clock.Utc() + 90'000);
    game.messages.Clear();
    const std::string name = std::to_string(level) + " ";
    if (level < 6 && game.Game()->InterstitialChecker()->Check(nullptr)) adverts += name;
    game.Game()->rateUsHelper->Init(BehaviourBase::Payer(), nullptr);
    game.client.Run(0.5);
    if (game.messages.Last(Message::RequestPage).Get<Page>() == Page::RateUs) ratings += name;
    ExtensionsBase::Reaction(StaticType::UI, Message::RequestPage, {Page::Base});
    game.client.Run(0.5);
  }
  EXPECT_EQ(adverts, "3 4 5 ");
  EXPECT_EQ(ratings, "20 25 30 ");
}

}  // namespace
}  // namespace Morvik
