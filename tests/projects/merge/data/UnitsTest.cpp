/*
 * Checks the rules of units and of what depends on them: purchases, upgrades, prices paid in
 * units, settings, quests, features and ranks. Most tests change a unit or a slot through
 * MergeRecords and then read the gold, the slots or the counters that follow from it. What follows
 * is told by unit numbers such as OwnNumber, which is why some tests raise that number directly
 * and leave the board alone. The last test reads units from JSON and checks which fields are
 * derived and which are kept.
 */
#include "economy/prices/ReferencePriceResource.h"
#include "economy/quests/DataQuest.h"
#include "economy/ranks/ReferenceRank.h"
#include "projects/merge/data/progress/DataFeatureMerge.h"
#include "projects/merge/data/progress/RewardsInterval.h"
#include "projects/merge/data/units/ReferenceSettingsLevelHelper.h"
#include "tests/projects/merge/MergeRecords.h"

namespace Morvik {

using testing::ElementsAre;

TEST(MergeUnits, EachPurchaseMakesTheNextOneDearer) {
  MergeRecords client;
  // From 100 gold the prices are 10, 20 and 40, each twice the one before. By the same step the
  // fourth would cost 80, more than the 30 that are left.
  for (const double left : {90, 70, 30}) {
    EXPECT_TRUE(client.Unit(1)->Buy(client.Profile(), client.Board()->GetFree(), true));
    EXPECT_EQ(client.Gold(), left);
  }
  EXPECT_FALSE(client.Unit(1)->Buy(client.Profile(), client.Board()->GetFree(), true));
  // The refused purchase isn't counted, or it would raise the price too.
  EXPECT_EQ(client.Unit(1)->BuyNumber, 3);
  // With false as its last argument a purchase arrives in a crate, Hidden, where true gives an
  // open ship.
  EXPECT_TRUE(client.Unit(2)->Buy(client.Profile(), client.Board()->GetFree(), false));
  EXPECT_THAT(client.Look(), ElementsAre("1 Normal", "1 Normal", "1 Normal", "2 Hidden"));
}

TEST(MergeUnits, TheFreeUpgradeCostsGemsOrAnAdvert) {
  MergeRecords client;
  client.Place(0, 2);
  std::vector<bool> heard;
  const engine::Event<bool> callback(client.Board(), [&](bool watched) { heard.push_back(watched); });
  // Without an advert the upgrade costs gems, and the player hasn't enough. This refusal doesn't
  // call the callback, as the two entries of heard show at the end.
  EXPECT_FALSE(client.Unit(2)->LevelUp(client.Profile(), client.Slot(0), false, callback));  // three gems
  // Success here means only that the advert has begun. The unit changes when the advert finishes,
  // and only if it was watched to its end.
  EXPECT_TRUE(client.Unit(2)->LevelUp(client.Profile(), client.Slot(0), true, callback));
  client.ads->Finish(false);
  EXPECT_EQ(client.Look()[0], "2 Normal");
  // The requirement between two adverts is 300 seconds, so 301 are just enough.
  client.Wait(301);  // between two adverts
  EXPECT_TRUE(client.Unit(2)->LevelUp(client.Profile(), client.Slot(0), true, callback));
  client.ads->Finish(true);
  // The upgraded unit comes in a crate, one level higher than the 2 it had.
  EXPECT_EQ(client.Look()[0], "3 Hidden");
  EXPECT_THAT(heard, ElementsAre(false, true));
}

TEST(MergeUnits, APriceInUnitsTakesExactlyThose) {
  MergeRecords client;
  for (const int32_t place : {0, 2, 3}) client.Place(place, 1);
  const auto price = [](double amount) {
    return New<ReferencePriceResource>(ReferenceType::Units, "units.ship001", amount);
  };
  // A price of 0 is paid without taking a unit. The price of 4 fails as a whole, so the three
  // units stay, and the price of 2 then takes those in slots 0 and 2.
  EXPECT_TRUE(client.Unit(1)->Pay(price(0), client.Profile(), 1));
  EXPECT_FALSE(client.Unit(1)->Pay(price(4), client.Profile(), 1));
  EXPECT_TRUE(client.Unit(1)->Pay(price(2), client.Profile(), 1));
  EXPECT_THAT(client.Look(), ElementsAre("-", "-", "-", "1 Normal"));
}

TEST(MergeUnits, SettingsFollowTheBestUnitWithoutAGap) {
  MergeRecords client;
  ReferenceSettingsLevelHelper* helper = New<ReferenceSettingsLevelHelper>();
  EXPECT_EQ(helper->CurrentFastBuyUnitId(), "units.ship001");
  // Level 3 is left out, so the current unit stays at 2 although one of level 4 is owned. Once 3
  // is there as well, the current unit goes straight to 4.
  for (const int64_t level : {1, 2, 4}) client.Unit(level)->IncrementOwnNumber(false);
  EXPECT_EQ(client.Profile()->units->CurrentUnit(), client.Unit(2));
  // Without settings of its own, level 2 uses those of the nearest level below.
  EXPECT_EQ(helper->CurrentSettings()->maxUnitLevel, 1);  // none for level 2
  client.Unit(3)->IncrementOwnNumber(false);
  EXPECT_EQ(helper->CurrentFastBuyUnitId(), "units.ship002");
  EXPECT_EQ(client.Profile()->units->CurrentUnit(), client.Unit(4));
}

// Merges

TEST(MergeQuests, CountEachMergeOnceWhateverElseIsChecked) {
  MergeRecords client;
  auto* quest = ExtensionsBase::GetData<DataQuest>(ReferenceType::Quests, "quests.merge");
  const auto merge = [&] { client.Slot(0)->SetUnit("units.ship002", UnitAction::Merged); };
  merge();
  // The profile goes through its stored form between two merges, which may neither lose the first
  // one nor count it twice.
  client.Profile()->Deserealize(JsonHelper::FromJSON(client.Profile()->GetJSON()));
  merge();
  EXPECT_EQ(quest->amount, 2);
  EXPECT_EQ(quest->State(), QuestState::Completed);
  // Collecting pays 7 gold and keeps the amount, so the next goal of 5 merges starts from the 2
  // already made.
  quest->Collect(client.Profile());
  EXPECT_EQ(client.Gold(), 107);
  EXPECT_EQ(quest->amount, 2);
  merge();
  EXPECT_EQ(quest->amount, 3);
  EXPECT_EQ(quest->Reference()->Name(), "5 merges");
}

TEST(MergeFeatures, TellOfTheirUnitUntilTheyAreShown) {
  MergeRecords client;
  auto* feature = ExtensionsBase::GetData<DataFeatureMerge>(ReferenceType::Features, "features.second");
  ExtensionsBase::GetData<DataFeatureMerge>(ReferenceType::Features, "features.none")->Subscribe();
  feature->Subscribe();
  // A second subscription must not add a second listener, or the single change below would be told
  // twice.
  feature->Subscribe();
  int32_t told = 0;
  feature->OnChangedItem.Add(client.Board(), [&] { told++; });
  client.Unit(2)->IncrementOwnNumber(false);
  EXPECT_EQ(told, 1);
  feature->SetShow();
  // Once the feature has been shown, further changes of its unit are no longer told.
  client.Unit(2)->IncrementOwnNumber(false);
  EXPECT_EQ(told, 2);  // of being shown
}

TEST(MergeRanks, FourRanksFillAnInterval) {
  MergeRecords client;
  auto* interval = New<RewardsInterval>();
  const auto rank = [](int64_t level) {
    auto* made = New<ReferenceRank>();
    made->level = level;
    return made;
  };
  // Each rank takes the next free place of four. A place without a rank reads 0, as the last one
  // does here.
  EXPECT_TRUE(interval->FillRank(rank(1)) && interval->FillRank(rank(3)) && interval->FillRank(rank(5)));
  EXPECT_EQ(interval->GetLevels(), (engine::Vector4{1, 3, 5, 0}));
  // The rank of level 8 is still taken in, but the answer is false because the interval is now
  // full. The one of level 9 finds no place and leaves the levels alone.
  EXPECT_FALSE(interval->FillRank(rank(8)) || interval->FillRank(rank(9)));
  EXPECT_EQ(interval->GetLevels(), (engine::Vector4{1, 3, 5, 8}));
}

// The stored form

TEST(MergeUnits, AStoredUnitGetsWhatFollowsFromItsLevel) {
  MergeRecords client;
  // The given iconSlot names unit 7 and is replaced by the one that follows from level 5, while
  // iconAction is kept as it stands.
  auto* unit = New<ReferenceUnit>(JsonHelper::FromJSON(
      R"({"id": "units.ship005", "level": 5, "iconSlot": "UI/unit_7_slot", "iconAction": "UI/ship5"})"));
  EXPECT_EQ(unit->levelOnUpgrade, 6);
  EXPECT_EQ(unit->iconSlot, "UI/Icons/Units/unit_5_slot");
  EXPECT_EQ(unit->iconAction, "UI/ship5");
  EXPECT_EQ(unit->price->dependenceReferenceId, "units.ship005");
  EXPECT_EQ(unit->price->Id(), "units.ship005.price");
  EXPECT_EQ(unit->priceLevelUpAds->Requirement()->seconds, 300);
  EXPECT_EQ(unit->priceLevelUpInGems->Amount(), 3);
  EXPECT_EQ(unit->spriteFromAtlas.spriteId, "unit_5");

  auto* second = New<ReferenceUnit>(JsonHelper::FromJSON(R"({"id": "units.ship002", "level": 2})"));
  EXPECT_FLOAT_EQ(second->settings->Get(SettingName::Speed)->current, 1.2f);
  // The earning is divided by the speed, here 9 / 1.2 = 7.5.
  EXPECT_FLOAT_EQ(second->settings->Get(SettingName::Earning)->current, 9 / 1.2f);

  const ExpectedError traces("Add reference: settings", ExpectedError::anyNumber);
  auto* units = As<ReferenceUnits>(ExtensionsBase::GetRefs<ReferenceUnits>(ReferenceType::Units));
  // The new id follows the level of the last item, 9 + 1, and is filled up to three digits.
  units->items.back()->level = 9;
  EXPECT_EQ(units->NewItem()->Get<std::string>("id"), "units.ship010");
}

}  // namespace Morvik
