/*
 * Plays the menus of the merge game from outside: a Harbour holds the running game, objects are
 * clicked by their scene path, time is let run, and then the current page, the active objects and
 * the texts are compared. The fixture holds the steps that many tests share, merging two ships to
 * open something new and closing the pages that come up by themselves. They belong in that order,
 * because a tile of the main page can be tapped sensibly once CloseNotices has come back to that
 * page. Resources and boosts are sometimes set straight in the game's data, where earning them
 * would not add to the test.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/services/ExtensionsBase.h"
#include "economy/bonuses/DataRandomBonuses.h"
#include "economy/bonuses/DataTimeBonus.h"
#include "economy/resources/DataResource.h"
#include "engine/graphics/TextLayout.h"
#include "engine/scene/SceneObject.h"
#include "engine/sound/SoundSource.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "media/music/MusicControllerBase.h"
#include "media/music/MusicSetting.h"
#include "online/leaderboards/DataTop.h"
#include "projects/merge/screens/quests/ItemQuestDunmarrows.h"
#include "projects/merge/screens/shop/ItemShopUnitDunmarrows.h"
#include "screens/wallet/ItemResource.h"
#include "services/ads/IADS.h"
#include "tests/projects/merge/Harbour.h"
#include "tests/support/RunUntil.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"

namespace Morvik {
namespace {

using testing::HasSubstr;

Page CurrentPage() { return BehaviourBase::UI()->CurrentPage(); }

// A player on the main page, who presses the buttons that he sees.
class MergeMenu : public testing::Test {
 protected:
  explicit MergeMenu(const HarbourSetup& setup = {}) : harbour(setup) {}

  // The 0.7 s let a page open or close, so the caller may check the result at once. Tests that
  // must look sooner call Click and choose their own Run.
  void Tap(const std::string& path) {
    harbour.Hand().Click(path);
    harbour.Run(0.7);
  }

  // Merges two ships of that level.
  void Merge(int64_t level) {
    // The drag leaves one ship of the next level in slot 1, so Merge(3) makes a ship of level 4.
    harbour.Put(0, level);
    harbour.Put(1, level);
    harbour.Drag(0, 1);
    harbour.Run(1);
    // The product is taken away again, so that both slots are free for the next call and the same
    // level can be merged repeatedly.
    harbour.Slot(1)->SetUnit("", UnitAction::Removed);
  }

  // Reads whatever opens by itself and closes it, until nothing more comes. Gives what was announced.
  std::string CloseNotices() {
    std::string features;
    // At first three quiet looks, 0.7 s apart, are needed before it gives up, so that a page which
    // comes late is still met. A page sets the count to 0 and the loop raises it to 1, so after a
    // page two more quiet looks are enough.
    for (int32_t quiet = 0; quiet < 3; quiet++) {
      harbour.Run(0.7);
      if (CurrentPage() == Page::Main) continue;
      quiet = 0;
      if (CurrentPage() == Page::CongratulationFeature) {
        // Features are reported, while other pages are closed in silence. The space after the name
        // is part of the result, so expected strings must end with it too.
        features += harbour.Hand().Text("NewFeature(Clone)/Window/Name") + " ";
        harbour.Client().Picture("merge-new-feature");
        Tap("NewFeature(Clone)/Window/Accept");
      } else {
        harbour.CloseWindow();
      }
    }
    return features;
  }

  Harbour harbour;
};

TEST_F(MergeMenu, TheWheelOpensWithItsShipAndIsAnnouncedOnce) {
  const std::string tile = "Dock/Menu/Wheel";
  Merge(2);
  EXPECT_EQ(CloseNotices(), "");
  EXPECT_FALSE(harbour.Hand().IsActive(tile));
  // This merge makes the ship of level 4 that brings the wheel. After the restart the tile must
  // still be there, but the announcement must not come again.
  Merge(3);
  EXPECT_EQ(CloseNotices(), "Wheel: spin it for presents ");
  Tap(tile);
  EXPECT_EQ(CurrentPage(), Page::Roulette);
  harbour.Restart();
  EXPECT_EQ(CloseNotices(), "");
  EXPECT_TRUE(harbour.Hand().IsActive(tile));
}

TEST(MergeMoments, ANewShipBringsARequestForARating) {
  Harbour harbour;
  // Levels 1 to 6 go into the same slot one after the other, so the ship that is dragged below is
  // the last of them, a 6, and the merge makes a 7.
  for (int64_t level = 1; level <= 6; level++) harbour.Put(0, level);
  harbour.Put(1, 6);
  harbour.Drag(0, 1);
  harbour.Run(1);
  EXPECT_EQ(CurrentPage(), Page::NewResearch);
  // The request for a rating waits behind the page of the new ship, so that page has to be closed
  // before the rating can be expected.
  harbour.CloseWindow();
  harbour.Run(1);
  EXPECT_EQ(CurrentPage(), Page::RateUs);
}

TEST_F(MergeMenu, ItsPagesOpenOneAfterTheOther) {
  std::string shown;
  for (int64_t merged = 3; merged < 6; merged++) {
    Merge(merged);
    CloseNotices();
    // Writes the first letter of a tile that is active and a dash for one that is not, in this
    // fixed order. After the ships of level 3 have been merged, only Shop and Wheel are there,
    // which gives "SW---"; the next two merges add Q and then B.
    for (const char* tile : {"Shop", "Wheel", "Quests", "Boosts", "Career"})
      shown += harbour.Hand().IsActive(std::string("Dock/Menu/") + tile) ? tile[0] : '-';
    shown += ' ';
  }
  EXPECT_EQ(shown, "SW--- SWQ-- SWQB- ");
}

TEST_F(MergeMenu, TheLockOfTheCaptainsSaysWhatOpensIt) {
  Merge(5);
  CloseNotices();
  harbour.Hand().Click("Water/Captains/Soon");
  harbour.Run(0.5);
  EXPECT_THAT(harbour.Hand().Text("Warning(Clone)/Strip/Message"), HasSubstr("level 5"));
}

TEST_F(MergeMenu, TheExchangeOpensToWhoeverCanPayForAGem) {
  const std::string exchange = "BoostShop(Clone)/Window/Exchange";
  for (const int64_t merged : {5, 18}) {
    // In the second round this closes the boost shop that the first round has left open; the merge
    // needs the main page.
    CloseNotices();
    Merge(merged);
    CloseNotices();
    Tap("Dock/Menu/Boosts");
    EXPECT_EQ(harbour.Hand().IsActive(exchange), merged > 5);
  }
  Tap(exchange);
  EXPECT_EQ(CurrentPage(), Page::CurrencyExchange);
  harbour.CloseWindow();
  // Closing the exchange must lead back to the shop it was opened from, not to the main page.
  EXPECT_EQ(CurrentPage(), Page::BoostShop);
}

TEST(MergeMoments, TheHarbourShowsHowLongABoostRuns) {
  Harbour harbour;
  const std::string boosts = "Top/Boosts/";
  EXPECT_FALSE(harbour.Hand().IsActive(boosts + "Earning") || harbour.Hand().IsActive(boosts + "Speed"));
  for (const char* id : {"timeBonuses.earningboost", "timeBonuses.speedboost"})
    ExtensionsBase::GetData<DataTimeBonus>(ReferenceType::TimeBonuses, id)->Activate();
  harbour.Run(1.5);
  harbour.Client().Picture("merge-boosts");
  // Only the beginning is compared, since some seconds have gone by: 50 to 59 s may be left of the
  // earning boost, and 2:20 to 2:29 of the speed boost.
  EXPECT_THAT(harbour.Hand().Text(boosts + "Earning/Time"), testing::StartsWith("00:5"));
  EXPECT_THAT(harbour.Hand().Text(boosts + "Speed/Time"), testing::StartsWith("02:2"));
  harbour.Restart(30);
  EXPECT_TRUE(harbour.Hand().IsActive(boosts + "Earning"));
  // At least 50 s were left before the restart, so these 31 s alone could not end the boost. It is
  // over only if the time of the restart counts as well.
  harbour.Run(31);
  EXPECT_FALSE(harbour.Hand().IsActive(boosts + "Earning"));
  EXPECT_TRUE(harbour.Hand().IsActive(boosts + "Speed"));
}

// The pause would make it speak of a boost that is over.
TEST(MergeMoments, ABoostIsToldAtOnceWhateverElseWaits) {
  Harbour harbour;
  harbour.Put(0, 5);
  harbour.Put(1, 5);
  harbour.Drag(0, 1);
  harbour.CloseWindows();
  ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.gems")->Set(100.0);
  harbour.Open({Page::RandomBonus, ExtensionsBase::GetData<DataRandomBonus>(ReferenceType::RandomBonuses,
                                                                            "randomBonuses.earnings")});
  harbour.Hand().Click("RandomBonus(Clone)/Window/Advert");
  harbour.Run(0.5);
  EXPECT_EQ(CurrentPage(), Page::BonusInfo);
  // Nothing is clicked here: the notice has to go away by itself and leave the main page.
  harbour.Run(3);
  EXPECT_EQ(CurrentPage(), Page::Main);
  harbour.Open({Page::SpeedBoost});
  harbour.Hand().Click("SpeedBoost(Clone)/Window/Gems");
  // Ten seconds pass with the boost window still open, and yet the notice must be the current page
  // half a second after that window is closed.
  harbour.Run(10);
  harbour.Hand().Click("SpeedBoost(Clone)/Window/Close");
  harbour.Run(0.5);
  EXPECT_EQ(CurrentPage(), Page::BonusInfo);
  EXPECT_THAT(harbour.Hand().Text("BonusInfo(Clone)/Window/Name"), testing::StartsWith("02:2"));
  // The tile is clicked while the notice is up. Four seconds later, when the notice has had time
  // to end, the shop must still be open.
  harbour.Hand().Click("Base(Clone)/Dock/Menu/Shop");
  harbour.Run(4);
  EXPECT_EQ(CurrentPage(), Page::Shop) << "the notice is in nobody's way";
}

// The same fixture, begun at step 18, where the guide still has a plate to dismiss and the menu
// has not come yet.
class MergeMenuToCome : public MergeMenu {
 protected:
  MergeMenuToCome() : MergeMenu({.step = 18}) {}
};

TEST_F(MergeMenuToCome, TheWheelIsAnnouncedOnlyWhenItsMenuIsThere) {
  // The ship is already of the level that brings the wheel, so the empty result below shows that
  // the announcement is held back and not lost.
  harbour.Put(0, 4);
  EXPECT_EQ(CloseNotices(), "");
  Tap("Guide(Clone)/Speech/Plate/Next");
  Tap("Water/Speed");
  EXPECT_EQ(CloseNotices(), "Wheel: spin it for presents ");
  EXPECT_TRUE(harbour.Hand().IsActive("Dock/Menu/Wheel"));
}

TEST_F(MergeMenu, TheCaptainsOpenWithALevelAndShowWhoIsAhead) {
  const std::string way = "Water/Captains/";
  Merge(1);
  CloseNotices();
  EXPECT_FALSE(harbour.Hand().IsActive(way + "Soon") || harbour.Hand().IsActive(way + "Open"));
  for (int32_t ship = 0; ship < 2; ship++) {
    Merge(5);
    CloseNotices();
  }
  EXPECT_TRUE(harbour.Hand().IsActive(way + "Soon"));
  // The third pair of level 5 brings the new player level, after two pairs had left the captains
  // locked.
  Merge(5);
  harbour.Run(0.3);
  EXPECT_EQ(CurrentPage(), Page::LevelUp);  // and then what the level has opened
  EXPECT_THAT(CloseNotices(), HasSubstr("Captains"));
  EXPECT_FALSE(harbour.Hand().IsActive(way + "Soon"));

  auto* top = ExtensionsBase::GetData<DataTop>(ReferenceType::Tops, "tops.earnings");
  harbour.Put(0, 6, UnitState::Busy);
  // A busy ship earns while time runs, and Place is negative until those earnings have a rank.
  RunUntil(
      harbour.Client(), "his ship has earned him a place", [&] { return top->Place() >= 0; }, 40);
  CloseNotices();
  // Place counts from 0 and the label from 1, so a place of 0 is shown as "1".
  EXPECT_EQ(harbour.Hand().Text(way + "Open/Place"), std::to_string(top->Place() + 1));
  Tap(way + "Open");
  ASSERT_EQ(CurrentPage(), Page::Tournament);
  harbour.Run(0.5);
  harbour.Client().Picture("merge-captains");
  const std::string rows = "Captains(Clone)/Window/Table/List/Rows";
  std::string names;
  for (auto* text : harbour.Hand().Find(rows)->GetAllBelow<engine::TextGraphic>())
    names += text->Text() + "\n";
  // The texts stand on lines of their own, so the line breaks on both sides demand a whole text
  // "Captain"; a longer name that contains the word would not do.
  EXPECT_THAT(names, HasSubstr("\nCaptain\n"));
  Tap("Captains(Clone)/Window/Close");
  EXPECT_EQ(CurrentPage(), Page::Main);
}

TEST_F(MergeMenu, AMarkOnTheQuestsTellsOfARewardThatWaits) {
  const std::string mark = "Dock/Menu/Quests/Mark";
  EXPECT_FALSE(harbour.Hand().IsActive(mark));
  Merge(4);
  CloseNotices();
  EXPECT_TRUE(harbour.Hand().IsActive(mark));
  harbour.Client().Picture("merge-menu");
  Tap("Dock/Menu/Quests");
  // Collects one reward after the other until the mark goes out. A mark that outlasts five
  // rewards, or that shows while no row can be claimed, fails the test instead of looping on.
  for (int32_t rewards = 0; harbour.Hand().IsActive(mark); rewards++) {
    ASSERT_LT(rewards, 5);
    // The rows are looked up again after each claim, since the list may have changed.
    const auto rows = harbour.Client().scenes.All<ItemQuestDunmarrows>();
    const auto paid = std::ranges::find_if(
        rows, [](ItemQuestDunmarrows* row) { return row->btnClaim->object->IsActive(); });
    ASSERT_NE(paid, rows.end());
    (*paid)->btnClaim->clicked();
    harbour.Run(0.7);
    Tap("Congratulation(Clone)/Window/Accept");
  }
}

// Presents bring gems long before the guide speaks of them.
TEST(MergePurse, ShowsTheGemsFromTheFirstMergeOn) {
  Harbour harbour({.step = 2});
  ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.gems")->Set(77.0);
  for (Page page : {Page::Main, Page::BoostShop, Page::Roulette, Page::SpeedBoost}) {
    harbour.Open({page});
    EXPECT_TRUE(std::ranges::any_of(harbour.Client().scenes.All<ItemResource>(), [](ItemResource* item) {
      return item->object->IsActive() && item->value->Text() == "77";
    })) << static_cast<int32_t>(page);
    EXPECT_EQ(harbour.Hand().IsActive("Player(Clone)/Gear"), page == Page::Main) << "it would end the window";
  }
}

// The button beside an amount leaves it room enough.
TEST(MergePurse, KeepsSixDigitsReadable) {
  for (bool lies : {false, true}) {
    Harbour harbour({.lies = lies});
    const std::string way = lies ? "-lying" : "";
    for (const char* id : {"resources.gold", "resources.gems"})
      ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, id)->Set(888888.0);
    harbour.Run(1);
    harbour.Client().Picture("merge-purse-main" + way);
    harbour.Open({Page::Shop});
    harbour.Client().Picture("merge-purse-shop" + way);
    const auto purse = harbour.Client().scenes.All<ItemResource>();
    EXPECT_EQ(purse.size(), 2);
    for (ItemResource* item : purse) {
      EXPECT_EQ(item->value->Text(), "888,888");
      // Measures the first run of the laid out text, so digits that are right but have been shrunk
      // to fit beside the button fail too.
      EXPECT_GE(item->value->Layout().Runs()[0].size, 40) << item->object->name;
    }
  }
}

TEST_F(MergeMenu, TheSpeedBoostShowsItsTimeAndMakesTheMusicFaster) {
  auto* music = harbour.Client().scenes.First<MusicControllerBase>();
  // Setting 0 is the ordinary music and setting 1 the one for the boost; the checks want exactly
  // one of them to play.
  const auto isHeard = [&](size_t which) { return music->settings[which]->source->IsPlaying(); };
  const std::string time = "Water/Speed/Time/Text";
  EXPECT_EQ(harbour.Hand().Text(time), "x2");
  harbour.Run(3);
  EXPECT_TRUE(isHeard(0) && !isHeard(1));
  Tap("Water/Speed");
  Tap("SpeedBoost(Clone)/Window/Gems");
  Tap("SpeedBoost(Clone)/Window/Close");
  CloseNotices();
  EXPECT_THAT(harbour.Hand().Text(time), testing::StartsWith("02:2"));
  EXPECT_TRUE(!isHeard(0) && isHeard(1));
  // The game may have stood still meanwhile.
  harbour.Client().clock.SetUtc(harbour.Client().clock.Utc() + 155);
  // At most 02:29, which is 149 s, was left, so the jump of 155 s is past the end of the boost.
  // The label and the music get three seconds to follow.
  harbour.Run(3);
  EXPECT_EQ(harbour.Hand().Text(time), "x2");
  EXPECT_TRUE(isHeard(0) && !isHeard(1));
}

TEST(MergeOnAPhone, TheFreeUpgradeOfAShipThatWasJustBoughtIsOffered) {
  Harbour harbour({.phone = true});
  harbour.Put(0, 1);
  harbour.Put(1, 2);
  ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.gold")->Set(1e6);
  // The purchase waits until an advert for "unit" is available, so that the offer does not depend
  // on how fast it loads.
  RunUntil(
      harbour.Client(), "its advert has been loaded",
      [] { return BehaviourBase::AdsManager()->AdAvailable("unit"); }, 30);
  harbour.Open({Page::Shop});
  harbour.Client().scenes.All<ItemShopUnitDunmarrows>()[1]->buttonBuy->clicked();
  harbour.Run(0.8);
  EXPECT_EQ(CurrentPage(), Page::UnitFreeUpgrade);
}

}  // namespace
}  // namespace Morvik
