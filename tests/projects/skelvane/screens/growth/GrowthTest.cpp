/*
 * Plays through the windows in which a player grows: upgrades of a character, rewards for new
 * ranks and the profile. The tests tap as a player would, move the clock on, and then compare the
 * page, the texts and the balances. Many of them are about timing, such as double taps, presses in
 * a window's first moment, or an upgrade that ends while something else is open. Where money
 * moves, some also compare what the server holds with what the client holds.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/messages/Message.h"
#include "core/services/BehaviourBase.h"
#include "core/services/StaticType.h"
#include "economy/prices/ReferencePriceTime.h"
#include "economy/prices/Reports.h"
#include "engine/device/Device.h"
#include "engine/objects/Text.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/TextInput.h"
#include "online/backend/BackendBoxes.h"
#include "online/players/IPlayer.h"
#include "projects/skelvane/data/characters/DataUnitSkelvane.h"
#include "tests/projects/skelvane/HuntClient.h"
#include "tests/projects/skelvane/screens/ScreensClient.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/RunUntil.h"
#include "tests/support/ServiceRecorders.h"
#include "tests/support/TemporaryFolder.h"
#include "ui/pages/Page.h"
#include "ui/windows/PanelType.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

// Starts each test on the characters page with enough for several upgrades. The 300 of hard
// currency covers one finish at the full price of 256 but not two. StartTimedUpgrade leaves the
// upgrade window open, and PressOk takes the player from there back to the character.
class HuntUpgradeWindow : public testing::Test {
 protected:
  HuntUpgradeWindow() {
    client.Give("resources.soft", 5000);
    client.Give("resources.hard", 300);
    client.Give("resources.cards.units.mona", 50);
    client.Tap("ToUnits");
  }

  // Mona's first upgrade, with a timer of 900 s and a price from 1 to 256.
  void StartTimedUpgrade() {
    // The time and price must be set before the purchase, since NextGrade() means another grade as
    // soon as the level has risen.
    mona->NextGrade()->priceTime->SetSeconds(900);
    mona->NextGrade()->priceTime->maxAmount = 256;
    client.DoubleTap("Offer/Buy");
    // A failed ASSERT leaves only this helper, and the test that called it goes on.
    ASSERT_EQ(client.CurrentPage(), Page::UnitUpgrade);
  }

  // The button doesn't listen in its first moment.
  void PressOk() {
    client.Run(0.6);
    client.Tap("Actions/Ok");
  }

  // Must stay declared before mona, whose initializer already uses it.
  ScreensClient client;
  DataUnitSkelvane* mona = client.Character("units.mona");
};

TEST_F(HuntUpgradeWindow, ADoubleTapBuysOneInstantGrade) {
  // Read before the purchase, because afterwards NextGrade() would give the price of the following
  // grade.
  const double price = mona->NextGrade()->price->amount;
  client.DoubleTap("Offer/Buy");
  // Levels count from 0 in the record and from 1 on the screen, so Level 1 is the "2" expected
  // further down.
  EXPECT_EQ(mona->Level, 1);
  EXPECT_FALSE(mona->LevelUpProcess);
  EXPECT_EQ(client.Amount("resources.soft"), 5000 - price);
  // Comes straight after the double tap, like the third press of an impatient player, and must not
  // close the window that has just opened.
  client.Tap("Actions/Ok");
  EXPECT_EQ(client.CurrentPage(), Page::UnitUpgrade) << "That was a press too many on the button below";
  EXPECT_FALSE(client.driver.IsActive("Upgrade(Clone)/Window/Actions/Finish"));
  client.Run(0.5);
  EXPECT_EQ(client.Text("Upgrade(Clone)/Window/Body/Level/Number"), "2");
  PressOk();
  EXPECT_EQ(client.CurrentPage(), Page::UnitInfo);
  EXPECT_EQ(client.Text("Character(Clone)/Window/Body/Level/Number"), "2");
}

TEST_F(HuntUpgradeWindow, NothingThatCostsMoneyComesToThePlaceOfOk) {
  client.Tap("Offer/Buy");
  // The first upgrade has no timer, so this is where Ok lies when there is nothing to finish. The
  // timed one adds the paid Finish button, which must not push Ok aside: a habitual press there
  // would then spend money.
  const engine::Vector2 ok = client.driver.Position("Actions/Ok");
  PressOk();
  StartTimedUpgrade();
  ASSERT_TRUE(client.driver.IsActive("Actions/Finish"));
  EXPECT_EQ(client.driver.Position("Actions/Ok"), ok);
}

TEST_F(HuntUpgradeWindow, ARunningUpgradeShowsWhatItWillBring) {
  client.Tap("Offer/Buy");  // at once, to level 2
  PressOk();
  StartTimedUpgrade();
  // The path of the first stat is kept, because its value is read twice: during the training, when
  // it already shows the outcome, and after the finish, when it must be the same.
  const std::string value = client.Child("Upgrade(Clone)/Window/Body/Stats", 0) + "/Value";
  const std::string promised = client.Text(value);
  EXPECT_EQ(client.Text("Upgrade(Clone)/Window/Body/Level/Number"), "2") << "It counts up only at the end";
  EXPECT_EQ(client.Text("Upgrade(Clone)/Window/Title"), "Mona is training");
  client.Tap("Actions/Finish");
  client.Run(0.5);
  EXPECT_EQ(client.Text("Upgrade(Clone)/Window/Title"), "Mona is stronger now");
  EXPECT_EQ(client.Text("Upgrade(Clone)/Window/Body/Level/Number"), "3");
  EXPECT_EQ(client.Text(value), promised);
}

TEST_F(HuntUpgradeWindow, WhatAStatMeansDoesNotCoverTheTitle) {
  StartTimedUpgrade();
  // Corner 2 of the tip is taken as its upper edge and corner 0 of the title as its lower one, so
  // the tip has to end below the title.
  const auto edges = [&](const std::string& path) {
    return As<engine::Rectangle>(client.driver.Find(path)->transform)->WorldCorners();
  };
  for (int32_t row = 0; row < 4; row++) {
    client.Tap(client.Child("Upgrade(Clone)/Window/Body/Stats", row));
    if (row == 0) client.Picture("hunt-upgrade-stat");
    ASSERT_TRUE(client.driver.IsActive("Upgrade(Clone)/Window/Body/Tip"));
    EXPECT_LT(edges("Upgrade(Clone)/Window/Body/Tip")[2].y, edges("Upgrade(Clone)/Window/Title")[0].y) << row;
  }
}

TEST_F(HuntUpgradeWindow, FinishingIsPaidOnceOnBothSides) {
  StartTimedUpgrade();
  EXPECT_EQ(client.Text("Actions/Finish/Price/Amount"), "256");
  client.Picture("hunt-upgrade");
  PressOk();
  // About half of the 900 s is left after this, so the price lies about halfway between 1 and 256:
  // 1 + 255 / 2 = 128.5, and the label reads 129.
  client.PassTime(449);
  const double coins = client.Amount("resources.soft");
  // During an upgrade this button leads back to its window and must not take the coins for
  // another.
  client.Tap("Offer/Buy");
  EXPECT_EQ(client.Amount("resources.soft"), coins);
  EXPECT_EQ(client.Text("Actions/Finish/Price/Amount"), "129");
  // After one payment 171 is left, which would cover a second 129. The balance can't stop the
  // second tap from paying again, so the check below would show it.
  client.DoubleTap("Actions/Finish");
  EXPECT_EQ(mona->Level, 1);
  EXPECT_EQ(client.Amount("resources.hard"), 300 - 129);
  EXPECT_EQ(client.CurrentPage(), Page::UnitUpgrade);
  EXPECT_EQ(client.OwnedOnServer(), client.OwnedHere());
}

TEST_F(HuntUpgradeWindow, EscapeStillLeavesTheCharacterAfterAWarning) {
  StartTimedUpgrade();
  // Takes away all the hard currency, so that Finish brings up the warning instead of ending the
  // upgrade.
  client.Give("resources.hard", -300);
  client.Tap("Actions/Finish");
  client.Tap("NoResource(Clone)/Window/Answers/Leave");
  // Each press must go back by exactly one page, from the upgrade to the character and from there
  // to the main page. The warning must leave no step of its own between them.
  for (const Page expected : {Page::UnitInfo, Page::Base}) {
    client.driver.Press(engine::Key::Escape);
    client.Run(0.6);
    EXPECT_EQ(client.CurrentPage(), expected);
  }
}

TEST_F(HuntUpgradeWindow, AnAdvertEndsAShortTimerAndTheAnnouncementClosesByItself) {
  StartTimedUpgrade();
  // Both recorders start after the purchase, so its events are not among the two that ElementsAre
  // expects below, in this order and with nothing besides.
  auto* analytics = ServiceRecorder::Add<AnalyticsRecorder>();
  MessageRecorder messages(StaticType::UI);
  client.Tap("Actions/Advert");
  client.ads->Finish(true);
  client.Run(0.1);
  EXPECT_EQ(client.CurrentPage(), Page::UnitLevelUp) << "It would still say that she trains";
  client.Run(1.9);
  EXPECT_EQ(mona->Level, 1);
  EXPECT_THAT(messages.Texts(), Contains("RequestPage UnitLevelUp, UnitInfo, units.mona"));
  EXPECT_THAT(analytics->Take(), ElementsAre(HasSubstr("reason=skip_ads"), HasSubstr("reason=finish_time")));
  EXPECT_THAT(client.Text("Upgraded(Clone)/Window/Line"),
              testing::MatchesRegex("Mona, <color=#[0-9A-F]+>level 2</color>"));
  // Nobody presses anything in these ten seconds, so the announcement has to leave by itself.
  client.Run(10);
  EXPECT_EQ(client.CurrentPage(), Page::UnitInfo);
}

TEST_F(HuntUpgradeWindow, AnAdvertThatEndsLateStillShortensTheUpgradeItWasWatchedFor) {
  StartTimedUpgrade();
  client.Tap("Actions/Advert");
  // While Mona's advert runs, a second character starts an upgrade of the same length and his
  // window is the one on the screen. The reward has to go by the character it was started for, not
  // by the window that is open at the end.
  DataUnitSkelvane* irons = client.Character("units.irons");
  irons->NextGrade()->priceTime->SetSeconds(900);
  irons->NextGrade()->Timer()->Update(nullptr);
  irons->LevelUpInProcess();
  client.Open(Page::UnitInfo);
  client.Open(Page::UnitUpgrade, irons);
  client.ads->Finish(true);
  client.Run(0.1);
  EXPECT_TRUE(mona->GradeUpCheck());
  EXPECT_FALSE(irons->GradeUpCheck());
}

TEST_F(HuntUpgradeWindow, AnUpgradeThatHasRunOutEndsWhenItsWindowOpens) {
  StartTimedUpgrade();
  PressOk();
  client.PassTime(1000);
  // 1000 s is more than the timer's 900, yet the level hasn't risen. Here the opening of the
  // window ends the upgrade; the next test gives the page time to do it by itself.
  EXPECT_EQ(mona->Level, 0);
  client.Tap("Offer/Buy");
  EXPECT_EQ(mona->Level, 1);
  client.Tap("Upgraded(Clone)/Window/Ok");
  EXPECT_EQ(client.CurrentPage(), Page::UnitInfo);
}

TEST_F(HuntUpgradeWindow, AnUpgradeThatHasRunOutEndsOnTheCharactersPageOnceNothingLiesOverIt) {
  StartTimedUpgrade();
  PressOk();
  // The warning is put up before the time runs out, so the upgrade becomes due while something
  // covers the page.
  BackendBoxes::Warn("message.server.failed.title", "message.server.failed.text");
  client.PassTime(1000);
  client.Run(1.5);
  EXPECT_TRUE(client.driver.IsActive("Warning(Clone)")) << "It would vanish unread";
  client.Tap("Warning(Clone)/Window/Accept");
  client.Run(1);
  EXPECT_EQ(mona->Level, 1);
  EXPECT_EQ(client.CurrentPage(), Page::UnitLevelUp);
  client.Tap("Upgraded(Clone)/Window/Ok");
  EXPECT_EQ(client.Text("Character(Clone)/Window/Body/Level/Number"), "2");
}

TEST_F(HuntUpgradeWindow, TheEscapeThatClosesAPanelDoesNotCloseTheNewsOfAnUpgrade) {
  StartTimedUpgrade();
  PressOk();
  ExtensionsBase::Reaction(StaticType::UI, Message::ShowPanel, {PanelType::Info});
  client.PassTime(1000);
  client.Run(1.5);
  // The upgrade is due already, but the panel is still open. This one press may close the panel
  // only, and the announcement must still be there after another 1.5 s.
  client.driver.Press(engine::Key::Escape);
  client.Run(1.5);
  EXPECT_EQ(client.CurrentPage(), Page::UnitLevelUp);
}

TEST_F(HuntUpgradeWindow, APressDuringWhichTheUpgradeEndsBuysNoOther) {
  StartTimedUpgrade();
  PressOk();
  const double coins = client.Amount("resources.soft");
  // Nothing runs between the click and OnGradeUp, so the grade arrives while the press is still
  // under way. The button would then stand for the next grade, and the coins show whether that was
  // bought.
  client.driver.Click("Offer/Buy");
  mona->OnGradeUp();
  client.Open(Page::UnitLevelUp, mona);
  EXPECT_EQ(client.CurrentPage(), Page::UnitLevelUp);
  EXPECT_EQ(client.Amount("resources.soft"), coins);
}

TEST(HuntRankWindow, ShowsAndPaysEachRankOnceAlsoAfterARestart) {
  // Declared before the clients, so the folder outlives both of them and the second finds what the
  // first has saved.
  const engine::TemporaryFolder data;
  const HuntSetup setup{.client = {.dataFolder = data.Path()}};
  // The rank is reached in the shop, and the return to the main page then brings up its window,
  // which gets 1.2 s to appear.
  const auto reach = [](ScreensClient& client, int32_t level) {
    client.Open(Page::Shop);
    client.ReachRank(level);
    client.Open(Page::Base);
    client.Run(1.2);
  };
  // The window counts from 1 where ReachRank counts from 0: reaching rank 3 in two steps shows
  // "2", "3" and "4". The double tap would take a reward twice, or the next one unseen, if the
  // button allowed it.
  const auto expect = [](ScreensClient& client, const char* level, const char* reward) {
    EXPECT_EQ(client.Text("Rank(Clone)/Window/Body/Level"), level);
    EXPECT_EQ(client.Text("Rank(Clone)/Window/Body/Reward/Amount"), reward);
    client.DoubleTap("Rank(Clone)/Window/Take");
  };
  {
    // This client ends with the window for the first rank open and its reward not taken, as when a
    // player closes the game there.
    ScreensClient client(setup);
    reach(client, 1);
  }
  ScreensClient client(setup);
  client.Run(1.2);
  reach(client, 3);  // the first was open when the game closed
  expect(client, "2", "300");
  expect(client, "3", "20");
  expect(client, "4", "500");
  EXPECT_EQ(client.CurrentPage(), Page::Base);
  EXPECT_EQ(client.Amount("resources.soft"), 300 + 500);
  EXPECT_EQ(client.Amount("resources.hard"), 20);
  EXPECT_EQ(client.OwnedOnServer(), client.OwnedHere());
  {
    const engine::ExpectedError refusal("That rank is paid already");
    // Asks the server directly, past the window, for a rank that was paid above as the one shown
    // as "3". The refusal must leave both sides with equal balances.
    Reports::RunScript("GetLevelUpReward", {{"Level", 2}});
    client.Run(0.5);
    EXPECT_EQ(client.OwnedOnServer(), client.OwnedHere());
  }

  reach(client, 5);
  // Added after the ranks are reached, so it records just what the taps send: four taps, two
  // requests.
  auto* server = ServiceRecorder::Add<ServerRecorder>();
  for (int32_t rank = 0; rank < 2; rank++) client.DoubleTap("Rank(Clone)/Window/Take");
  EXPECT_THAT(server->Take(), ElementsAre("GetLevelUpReward Level=4", "GetLevelUpReward Level=5"));
}

TEST(HuntRankWindow, TakesAPressAsSoonAsItIsThere) {
  ScreensClient client;
  client.ReachRank(1);
  client.Open(Page::Base);
  RunUntil(client, "the new rank", [&] { return client.CurrentPage() == Page::LevelUp; });
  // Only 0.1 s after the page appears the press already counts, unlike in the upgrade window,
  // where Ok ignores the first moment.
  client.Run(0.1);
  client.driver.Click("Rank(Clone)/Window/Take");
  client.Run(1);
  EXPECT_EQ(client.CurrentPage(), Page::Base);
}

TEST(HuntProfile, ChangesTheNameAndCopiesTheId) {
  ScreensClient client;
  client.Tap("Bar(Clone)/Player");
  auto* field = client.driver.Get<engine::TextInput>("Profile(Clone)/Window/Name");
  EXPECT_EQ(field->Text(), client.Text("Bar(Clone)/Player/Name"));
  EXPECT_FALSE(client.driver.Get<engine::Button>("Actions/Save")->interactable);
  // Two letters are too few and three are enough. "Ян" takes four bytes in UTF-8, so a limit that
  // counted bytes would let it through. "A<br>B" is accepted because its tag becomes a space,
  // which makes it "A B".
  for (const auto& [name, canSave] : {std::pair("Al", false), {"", false}, {"Ян", false}, {"A<br>B", true}}) {
    field->SetText(name);
    EXPECT_EQ(client.driver.Get<engine::Button>("Actions/Save")->interactable, canSave) << name;
  }
  client.Tap("Actions/Save");
  EXPECT_EQ(client.Text("Bar(Clone)/Player/Name"), "A B");
  // A name that was typed but not saved must give way to the saved one on Cancel.
  field->SetText("Another");
  client.Tap("Actions/Cancel");
  EXPECT_EQ(field->Text(), "A B");

  client.Tap("Window/Name");
  client.driver.Type("Zoe");
  EXPECT_EQ(field->Text(), "Zoe") << "It takes the place of the old name";

  client.Tap("Account/Copy");
  EXPECT_EQ(client.Of<engine::Device>().Clipboard(), BehaviourBase::GameManager()->MyPlayer()->Id());
  // The rank rises while the profile is open, so the points must follow without the window being
  // opened again.
  client.ReachRank(1);
  EXPECT_EQ(client.Text("Window/Rank/Points"), "300 / 2000");
  client.Tap("Profile(Clone)/Window/Close");
  EXPECT_FALSE(client.driver.IsActive("Profile(Clone)"));
}

}  // namespace

}  // namespace Morvik
