/*
 * Plays the merge game through its windows and checks what a captain gains from free upgrades, new
 * levels, names, places and quests. A typical test builds a Harbour, opens a page, clicks a path
 * in its window and lets time pass with Run before it reads the outcome. Outcomes come from two
 * sides: the data that ExtensionsBase looks up by id, and the texts, sprites and buttons on the
 * screen. Several tests click twice or restart the game to see that a reward is paid once.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "data/profile/IProfileCommon.h"
#include "data/values/DataString.h"
#include "economy/bonuses/DataTimeBonus.h"
#include "economy/quests/DataQuest.h"
#include "economy/ranks/IRankSystem.h"
#include "economy/ranks/ReferenceRanks.h"
#include "economy/resources/DataResource.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/Slider.h"
#include "engine/ui/widgets/TextInput.h"
#include "online/leaderboards/DataTop.h"
#include "projects/merge/data/units/DataUnitMerge.h"
#include "projects/merge/screens/career/ItemAwardDunmarrows.h"
#include "projects/merge/screens/career/WindowCareerDunmarrow.h"
#include "projects/merge/screens/gains/WindowLevelUpDunmarrow.h"
#include "projects/merge/screens/quests/ItemQuestDunmarrows.h"
#include "tests/projects/merge/Harbour.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/RunUntil.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"
#include "ui/texts/DeviceLanguage.h"
#include "ui/texts/ILocalization.h"

namespace Morvik {
namespace {

using testing::ElementsAre;

DataResource* Resource(const std::string& id) {
  return ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, id);
}

TEST(MergeGains, AFreeUpgradeCostsGemsAndPresentsTheBetterShip) {
  // On phones this offer sells for gems as well; elsewhere its Gems button is hidden and there
  // would be nothing to click.
  Harbour harbour({.phone = true});
  harbour.Put(0, 2);
  harbour.Open({Page::UnitFreeUpgrade, harbour.Slot(0)});
  // The price lies above 2 gems and is met by 3: the first click leaves the ship at level 2 and
  // the window open for the second, which raises it to 3.
  Resource("resources.gems")->Set(2);
  harbour.Hand().Click("FreeUpgrade(Clone)/Window/Gems");
  harbour.Run(0.6);
  EXPECT_THAT(harbour.Levels(), ElementsAre(2, 0, 0, 0));
  Resource("resources.gems")->Set(3);
  harbour.Hand().Click("FreeUpgrade(Clone)/Window/Gems");
  harbour.Run(0.6);
  EXPECT_THAT(harbour.Levels(), ElementsAre(3, 0, 0, 0));
  EXPECT_EQ(harbour.Slot(0)->BoxType, UnitBoxType::Shop);
  EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::UnitFreeUpgradeWow);
  EXPECT_TRUE(harbour.Hand().IsActive("FreeUpgradeWow(Clone)/Window"));
}

TEST(MergeGains, TwoClicksOnTheAdvertOfAFreeUpgradeShowOne) {
  // Without the recorder the advert is over by itself; with it the advert stays open until Finish,
  // so the second click falls while it is still showing. Both ways the ship may rise from 2 to 3,
  // not to 4, and the second click is ignored without a warning.
  for (const bool endsAtOnce : {true, false}) {
    Harbour harbour;
    AdsRecorder* ads = endsAtOnce ? nullptr : harbour.TakeOverAdverts();
    harbour.Put(0, 2);
    harbour.Open({Page::UnitFreeUpgrade, harbour.Slot(0)});
    MessageRecorder messages(StaticType::UI);
    for (const double pause : {0.05, 0.3}) {
      harbour.Hand().Click("FreeUpgrade(Clone)/Window/Advert");
      harbour.Run(pause);
    }
    if (ads) {
      ads->Finish(true);
      EXPECT_FALSE(ads->IsShowing());
    }
    harbour.Run(0.6);
    EXPECT_THAT(harbour.Levels(), ElementsAre(3, 0, 0, 0));
    EXPECT_EQ(messages.Count(Message::ShowWarning), 0);
    EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::UnitFreeUpgradeWow);
  }
}

TEST(MergeGains, WhoeverLeavesTheAdvertOfAFreeUpgradeReadsWhenTheNextOneComes) {
  Harbour harbour;
  AdsRecorder* ads = harbour.TakeOverAdverts();
  harbour.Put(0, 2);
  harbour.Open({Page::UnitFreeUpgrade, harbour.Slot(0)});
  harbour.Hand().Click("FreeUpgrade(Clone)/Window/Advert");
  harbour.Run(0.3);
  const engine::ExpectedError refusal("Can't ads level up");
  ads->Finish(false);
  EXPECT_THAT(harbour.Hand().Text("Strip/Message"), testing::StartsWith("Ready again in "));
}

// Asks the window's own calculation how full the bar is at a level. It is empty at 1, full at 8
// and begins again at 9, less than half full; a level as far out as 1000 stays at 1 instead of
// running over.
TEST(MergeGains, TheWayToTheGemsGoesInRunsOfThreeLevels) {
  Harbour harbour;
  auto* window = harbour.Client().scenes.First<WindowLevelUpDunmarrow>(true);
  auto* ranks = ExtensionsBase::GetRefs<ReferenceRanks>(ReferenceType::Ranks);
  const auto fillAt = [&](int64_t level) {
    const Ref<ReferenceRank> rank = New<ReferenceRank>();
    rank->level = level;
    return window->GetFillAmount(window->GetCurrentInterval(rank), rank);
  };
  ASSERT_GT(ranks->items.size(), 10u);
  EXPECT_FLOAT_EQ(fillAt(1), 0);
  EXPECT_FLOAT_EQ(fillAt(8), 1);
  EXPECT_GT(fillAt(9), 0);
  EXPECT_LT(fillAt(9), 0.5f);
  EXPECT_FLOAT_EQ(fillAt(1000), 1);
}

// The level counts as settled when its window is closed, not when it is shown. Until then each
// restart tells it again and the slots stay at four; after closing there are five, and another
// restart neither tells it nor adds a slot.
TEST(MergeGains, ALevelIsToldAndPaidOnceEvenIfTheGameEndsWithItsWindowOpen) {
  Harbour harbour;
  harbour.Put(0, 1, UnitState::Busy);
  Resource("resources.experience")->Set(4);
  const auto isTold = [&] {
    harbour.Run(1);
    return BehaviourBase::UI()->CurrentPage() == Page::LevelUp;
  };
  ASSERT_TRUE(isTold());
  EXPECT_EQ(harbour.Hand().Text("LevelUp(Clone)/Window/Got"), "In the chest: 60 gold");
  for (const double away : {1, 3600}) {
    harbour.Restart(away, true);
    // Earnings made while away are offered first. The further second shows that the window of the
    // level waits behind that offer and does not push it aside.
    if (BehaviourBase::UI()->CurrentPage() == Page::OfflineEarning) {
      harbour.Run(1);
      EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::OfflineEarning);
      harbour.CloseWindow();
    }
    ASSERT_TRUE(isTold()) << "after " << away << " s";
    EXPECT_EQ(harbour.Slots()->Items().size(), 4u);
  }
  harbour.CloseWindow();
  harbour.Run(4);  // the gold flies
  EXPECT_EQ(harbour.Slots()->Items().size(), 5u);
  harbour.Restart();
  EXPECT_FALSE(isTold());
  EXPECT_EQ(harbour.Slots()->Items().size(), 5u);
}

TEST(MergeGains, ANameIsCleanedAndStoredOnce) {
  Harbour harbour;
  harbour.Open({Page::EditUserName, Page::Main});
  auto* field = harbour.Hand().Get<engine::TextInput>("EditUserName(Clone)/Window/Field");
  auto* accept = harbour.Hand().Get<engine::Button>("EditUserName(Clone)/Window/Accept");
  auto* name = ExtensionsBase::GetData<DataString>(ReferenceType::Strings, "strings.login");
  EXPECT_FALSE(accept->interactable);
  // Cleaning happens as the text is set, so the field itself already shows "ab" for "a b". A lone
  // space leaves an empty field, and then Accept must stay off.
  for (const auto& [typed, clean] :
       std::map<std::string, std::string>{{"a b", "ab"}, {"c<br>d", "cd"}, {" ", ""}}) {
    field->SetText(typed);
    EXPECT_EQ(field->Text(), clean);
    EXPECT_EQ(accept->interactable, !clean.empty());
  }
  // The stored name is clean and not empty, yet Accept stays off, because it would change nothing.
  field->SetText(name->Value());
  EXPECT_FALSE(accept->interactable);
  field->SetText("Ann");
  harbour.Hand().Click("EditUserName(Clone)/Window/Accept");
  harbour.Run(0.6);
  EXPECT_EQ(name->Value(), "Ann");
  EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::Main);

  harbour.Open({Page::EditUserName, Page::Main});
  harbour.Hand().Press(engine::Key::Enter);  // the name is not new
  harbour.Run(0.6);
  EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::EditUserName);
  // The click gives the field the keyboard; what is typed then replaces "Ann", or the stored name
  // would not be "Bob" alone.
  harbour.Hand().Click("EditUserName(Clone)/Window/Field");
  harbour.Hand().Type("Bob");
  harbour.Hand().Press(engine::Key::Enter);
  harbour.Run(0.6);
  EXPECT_EQ(name->Value(), "Bob");
  EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::Main);
}

// The field of the career takes the same names as the window for them.
TEST(MergeGains, TheCareerCleansANameToo) {
  Harbour harbour;
  auto* name = ExtensionsBase::GetData<DataString>(ReferenceType::Strings, "strings.login");
  harbour.Open({Page::Career});
  auto* window = harbour.Client().scenes.First<WindowCareerDunmarrow>();
  // The order counts: the lone space comes second and has to leave the "Captain" stored by the
  // first entry, in the data and in the field alike. A map would sort the space to the front.
  for (const auto& [typed, stored] : std::vector<std::pair<std::string, std::string>>{
           {"Cap tain", "Captain"}, {" ", "Captain"}, {"Sea<br>dog", "Seadog"}}) {
    window->inputFieldLogin->SetText(typed);
    window->OnFinishEdit();
    EXPECT_EQ(name->Value(), stored);
    EXPECT_EQ(window->inputFieldLogin->Text(), stored);
  }
  harbour.Hand().Click("Career(Clone)/Window/Stats/Who/Rename");
  harbour.Run(0.6);
  EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::EditUserName);
  harbour.Hand().Click("EditUserName(Clone)/Window/Close");
  harbour.Run(0.6);
  EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::Career);
}

// Nobody has typed a name here, so the field shows the default one in the language set before the
// page opens. As it is no new name, Accept stays off.
TEST(MergeGains, ThePageForTheNameFollowsTheLanguageToo) {
  Harbour harbour;
  ExtensionMethods::Localization()->SetSystemLanguage(DeviceLanguage::Russian);
  harbour.Open({Page::EditUserName, Page::Main});
  const auto* field = harbour.Hand().Get<engine::TextInput>("EditUserName(Clone)/Window/Field");
  EXPECT_EQ(field->Text(), "Капитан");
  EXPECT_FALSE(harbour.Hand().Get<engine::Button>("EditUserName(Clone)/Window/Accept")->interactable);
}

TEST(MergeGains, AShipEarnsTheSameOnEachPage) {
  Harbour harbour;
  auto* tug = ExtensionsBase::GetData<DataUnitMerge>(ReferenceType::Units, Harbour::UnitOfLevel(5));
  harbour.Open({Page::NewResearch, tug->Reference()});
  EXPECT_EQ(harbour.Hand().Text("NewResearch(Clone)/Window/Earning/ItemEarningView(Clone)/Value"), "84/s");
  // The running boost must not show on the second page: the ship is still listed with its own
  // 84/s.
  ExtensionsBase::GetData<DataTimeBonus>(ReferenceType::TimeBonuses, "timeBonuses.speedboost")->Activate();
  harbour.Open({Page::UnitFreeUpgradeWow, tug->Reference()});
  EXPECT_EQ(harbour.Hand().Text("FreeUpgradeWow(Clone)/Window/Earning/ItemEarningViewC(Clone)/Value"),
            "84/s");
}

// Or "57,599" would stand where anybody expects 57,600.
TEST(MergeGains, NoShipEarnsAlmostAWholeCoin) {
  Harbour harbour;
  for (DataUnitMerge* ship :
       ExtensionsBase::GetDatas<DataCollection>(ReferenceType::Units)->ItemsOf<DataUnitMerge>()) {
    const double earning = ship->EarningInSecond();
    // The two differ when the fraction is a half or more: 57,599.9999 gives 57,599 and 57,600. A
    // rate such as 3.2 passes, since both give 3.
    EXPECT_EQ(std::floor(earning), std::round(earning)) << ship->ReferenceId();
  }
}

TEST(MergeQuests, TheFirstPlaceAmongTheCaptainsIsPaid) {
  Harbour harbour;
  auto* quest = ExtensionsBase::GetData<DataQuest>(ReferenceType::Quests, "quests.rating001");
  // Opens the Glory tab anew for each count, so the sprites show the state of that moment. Awards
  // not yet earned carry a sprite whose name ends in Grey.
  const auto greyAwards = [&] {
    harbour.Open({Page::Career});
    harbour.Hand().Click("Career(Clone)/Window/Tabs/Glory");
    harbour.Run(0.3);
    const auto awards = harbour.Client().scenes.All<ItemAwardDunmarrows>();
    EXPECT_EQ(awards.size(), 10u);
    return std::ranges::count_if(
        awards, [](ItemAwardDunmarrows* award) { return award->icon->Sprite()->name.ends_with("Grey"); });
  };
  EXPECT_EQ(greyAwards(), 10);
  // Each change of the table passes one grade.
  auto* top = ExtensionsBase::GetData<DataTop>(ReferenceType::Tops, "tops.earnings");
  RunUntil(
      harbour.Client(), "the captain is the first",
      [&] {
        // One rise would pass one grade only, so the captain earns more on each check until the
        // quest is complete.
        Resource("resources.earned")->Increment(1e12);
        if (top->Place() >= 0) top->Send();
        return quest->State() == QuestState::Completed;
      },
      30);
  harbour.Open({Page::Quests});
  harbour.Client().Picture("merge-quests");
  // The space after the 1 keeps "place 10" or "place 12" from matching.
  EXPECT_THAT(quest->Reference()->Name(), testing::HasSubstr("place 1 "));
  const double gems = Resource("resources.gems")->Value();
  EXPECT_TRUE(quest->Collect(BehaviourBase::Payer()));
  EXPECT_EQ(Resource("resources.gems")->Value(), gems + 20);
  EXPECT_EQ(quest->State(), QuestState::Collected);
  EXPECT_EQ(greyAwards(), 0);
}

TEST(MergeQuests, TheBarOfAPlaceIsFullWhenThePlaceIsReached) {
  Harbour harbour;
  harbour.Open({Page::Quests});
  for (const auto& [place, share] : {std::pair{9999, 0.0f}, {24, 0.5f}, {12, 1.0f}}) {
    auto* quest = ExtensionsBase::GetData<DataQuest>(ReferenceType::Quests, "quests.rating001");
    quest->amount = place;
    // The amount is written directly into the quest, so the change has to be announced by hand
    // before the rows are read.
    quest->OnChangedItem();
    const auto rows = harbour.Client().scenes.All<ItemQuestDunmarrows>();
    const auto row = std::ranges::find_if(rows, [&](ItemQuestDunmarrows* one) {
      return one->txtProgress->Text() == std::to_string(place) + "/12";
    });
    ASSERT_NE(row, rows.end()) << place;
    EXPECT_NEAR((*row)->sliderProgress->Value(), share, 0.002f);
  }
}

TEST(MergeQuests, TwoClicksTakeOneReward) {
  Harbour harbour;
  auto* quest = ExtensionsBase::GetData<DataQuest>(ReferenceType::Quests, "quests.rank001");
  quest->SetState(QuestState::Completed);
  harbour.Open({Page::Quests});
  const double gems = Resource("resources.gems")->Value();
  for (ItemQuestDunmarrows* item : harbour.Client().scenes.All<ItemQuestDunmarrows>()) {
    if (!item->btnClaim->object->IsActive()) continue;
    // No time runs between the two calls, so the second comes before the window has had a frame to
    // change. The reward is 2 gems, and a second payment would show as 4.
    item->btnClaim->clicked();
    item->btnClaim->clicked();
  }
  harbour.Run(0.6);
  EXPECT_EQ(Resource("resources.gems")->Value(), gems + 2);
  EXPECT_EQ(quest->Level(), 1);
}

TEST(MergeQuests, ADailyOneBeginsAnewOnTheNextDay) {
  Harbour harbour;
  // Looks the quest up at each use, because the game is restarted twice in this test.
  const auto quest = [] {
    return ExtensionsBase::GetData<DataQuest>(ReferenceType::Quests, "quests.dailyMerge");
  };
  quest()->IncrementAmount(quest()->CurrentGrade()->amount);
  quest()->Reference()->Check();
  ASSERT_EQ(quest()->State(), QuestState::Completed);
  // 80,000 s are a little over 22 hours. A completed quest outlasts them until it is collected;
  // once collected, it starts again from amount and level 0 after the next such absence.
  harbour.Restart(80'000);
  EXPECT_EQ(quest()->State(), QuestState::Completed);  // its reward waits
  const double gems = Resource("resources.gems")->Value();
  quest()->Collect(BehaviourBase::Payer());
  EXPECT_GT(Resource("resources.gems")->Value(), gems);
  harbour.Run(1.2);
  harbour.Restart(80'000);
  EXPECT_EQ(quest()->State(), QuestState::Started);
  EXPECT_EQ(quest()->Amount(), 0);
  EXPECT_EQ(quest()->Level(), 0);
}

// With these two collected the tab has nothing left to do, and Done takes the place of Hint.
TEST(MergeQuests, TheDailyTabSaysWhenNothingIsLeftToDo) {
  Harbour harbour;
  for (const char* id : {"quests.dailyMerge", "quests.dailyAds"})
    ExtensionsBase::GetData<DataQuest>(ReferenceType::Quests, id)->SetState(QuestState::Collected);
  harbour.Open({Page::Quests});
  harbour.Hand().Click("Quests(Clone)/Window/Tabs/Daily");
  harbour.Run(0.3);
  EXPECT_TRUE(harbour.Hand().IsActive("Quests(Clone)/Window/List/Rows/Daily/Done"));
  EXPECT_FALSE(harbour.Hand().IsActive("Quests(Clone)/Window/List/Rows/Daily/Hint"));
}

}  // namespace
}  // namespace Morvik
