/*
 * Follows what a player finds or wins on the road through the run, the menu and a restart: the
 * key, a newly unlocked car and the present. Restarts are played by opening a second game on the
 * same temporary folder, where the first one has left its data. The blocks in braces matter, as
 * they close one game before the next one opens the folder. What is shown is read from the current
 * page, what is owned from the data.
 */
#include <gtest/gtest.h>

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/values/DataLong.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "economy/rewards/claims/RewardMono.h"
#include "projects/traffic/data/cars/DataUnitTraffic.h"
#include "projects/traffic/taxi/level/LevelTraffic.h"
#include "screens/hud/BattleResult.h"
#include "tests/projects/traffic/taxi/TaxiGame.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"

namespace Morvik {
namespace {

TEST(TaxiKey, IsPickedUpOnceOnItsRoad) {
  TaxiGame game(1);
  const auto* keys = ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, "longs.keys");
  game.Start();
  // Short drives stop soon after the pick-up, so that the picture still shows it; twenty of them
  // without a key make the test fail.
  for (int32_t i = 0; i < 20 && keys->Value() == 0; i++) game.Drive(3);
  EXPECT_EQ(keys->Value(), 1);
  game.client.Picture("taxi-got-key");
  // He drives on for a while, as a key that stayed on the road could be counted twice.
  game.Drive(1);
  EXPECT_EQ(keys->Value(), 1);
}

TEST(TaxiKey, AddsNoMoneyToThePay) {
  TaxiGame game(1);
  game.Start();
  // Claimed directly, so the result doesn't depend on how he drives; the key must not count as a
  // bonus of the level.
  game.client.scenes.First<RewardMono>()->Get();
  EXPECT_EQ(game.Level()->RewardBonus()->Amount(), 0);
}

TEST(TaxiKey, LiesOnNoRoadWhenNoCarIsLeftToWin) {
  const engine::TemporaryFolder folder;
  // The first game still has a key on its road and then buys every legendary car. The second one
  // loads that and must have none.
  for (const bool isBack : {false, true}) {
    TaxiGame game(1, 1, folder.Path());
    EXPECT_EQ(game.client.scenes.First<RewardMono>() == nullptr, isBack);
    // Each purchase makes the next call return another car, until there is none left and the loop
    // ends.
    auto* cars = ExtensionsBase::GetDatas<DataUnitsTraffic>(ReferenceType::Units);
    while (DataUnitTraffic* legendary = cars->NextLegendaryUnit()) legendary->SetBought(true);
  }
}

TEST(TaxiKey, LiesOnItsRoadOnlyOnceEvenAfterARestart) {
  const engine::TemporaryFolder folder;
  const auto keys = [] {
    return ExtensionsBase::GetData<DataLong>(ReferenceType::Longs, "longs.keys")->Value();
  };
  {
    TaxiGame game(1, 1, folder.Path());
    game.Start();
    game.client.scenes.First<RewardMono>()->Get();
    // He leaves for the menu without having won, so the same level is played again after the
    // restart with its key already taken.
    ExtensionsBase::Reaction(StaticType::UI, Message::ToHangar, {Page::Base, BattleResult::Defeat});
    game.client.Run(1);
  }
  TaxiGame game(1, 1, folder.Path());
  // Checked before the win as well, to tell a key that was lost on loading from one that was given
  // twice.
  EXPECT_EQ(keys(), 1);
  ASSERT_TRUE(game.Win());
  EXPECT_EQ(keys(), 1);
}

// The game is closed while he looks at the result of the run.
TEST(TaxiCar, ThatWasUnlockedIsShownOnceAfterARestart) {
  const engine::TemporaryFolder folder;
  {
    TaxiGame game(2, 1, folder.Path());
    ASSERT_TRUE(game.Win());
  }
  {
    // A plain client is enough here: the page must come up by itself in the menu, without a run.
    TestClient client({.project = "taxi", .dataFolder = folder.Path()});
    client.Run(4);
    EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::UnitFreeUpgrade);
    client.Picture("taxi-unlocked-before");
    client.driver.Click("NewCar(Clone)/Window/Skip");
    client.Run(1);
    EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::Base);
  }
  // The third start shows that closing the page was saved too.
  TestClient client({.project = "taxi", .dataFolder = folder.Path()});
  client.Run(4);
  EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::Base);
}

TEST(TaxiPresent, IsOpenedAfterTheRunOrWaitsInTheMenu) {
  const engine::TemporaryFolder folder;
  const auto page = [] { return BehaviourBase::UI()->CurrentPage(); };
  {
    TaxiGame game(3, 1, folder.Path());
    // No present waits in the menu before the win, so the one found later must come from this run.
    EXPECT_FALSE(game.client.driver.IsActive("Main(Clone)/Surprise"));
    ASSERT_TRUE(game.Win());
    game.client.Run(2);
    ExtensionsBase::Reaction(StaticType::UI, Message::ToHangar, {Page::Base, BattleResult::Victory});
    game.client.Run(3);
    ASSERT_EQ(page(), Page::LootBoxProcessing);
    game.client.Picture("taxi-surprise-found");
    // Closed without being opened, the present isn't lost but stays in the menu, also for the game
    // that is started next.
    game.client.driver.Click("Surprise(Clone)/Close");
    game.client.Run(1);
    ASSERT_EQ(page(), Page::Base);
    game.client.Picture("taxi-menu-surprise");
  }
  TaxiGame game(4, 1, folder.Path());
  game.client.driver.Click("Main(Clone)/Surprise");
  game.client.Run(0.5);
  game.client.driver.Click("Surprise(Clone)/Box/Open");
  // Leaves time for the opening to play out before the button under the prize is clicked.
  game.client.Run(14);
  game.client.driver.Click("Surprise(Clone)/Won/Buttons/Ok");
  game.client.Run(0.5);
  EXPECT_EQ(page(), Page::Base);
  EXPECT_FALSE(game.client.driver.IsActive("Main(Clone)/Surprise"));
}

}  // namespace
}  // namespace Morvik
