/*
 * Checks the records of the board, its slots, its places on the track and its earnings, through
 * MergeRecords and without clicks or drags. Place and SetUnit fill slots, Wait moves the time on,
 * and Look gives each slot as text, such as "1 Busy" for a unit of level 1 on the track or "-" for
 * an empty slot. Several tests send the profile through its JSON form or a data folder and compare
 * what comes back. The tests of earnings rest on two values, 100 gold at the start and 10 gold a
 * second for a unit of level 1.
 */
#include "economy/prices/ReferencePriceResource.h"
#include "economy/rewards/ReferenceRewardUniversal.h"
#include "tests/projects/merge/MergeRecords.h"

namespace Morvik {

using testing::ElementsAre;

TEST(MergeBoard, BeginsWithFourSlotsAndTwoPlacesOnTheTrack) {
  MergeRecords client;
  EXPECT_THAT(client.Look(), ElementsAre("-", "-", "-", "-"));
  EXPECT_EQ(client.Slot(3)->Id(), "3");
  EXPECT_EQ(client.Board()->Spawns, 2);
  // Without any unit owned there is no current one, so callers have to expect null here.
  EXPECT_EQ(client.Profile()->units->CurrentUnit(), nullptr);
}

TEST(MergeBoard, AnActionDecidesHowAUnitArrives) {
  // What a slot holds after a unit of level 1 has arrived by this action. Hidden means that it is
  // still in its crate, and the box tells which kind of crate that is.
  struct Case {
    UnitAction action;
    int64_t owned;
    UnitState state;
    UnitBoxType box;
  };
  constexpr Case cases[] = {
      {UnitAction::Moved, 0, UnitState::Normal, UnitBoxType::Usual},
      {UnitAction::Merged, 1, UnitState::Normal, UnitBoxType::Usual},
      {UnitAction::Bought, 1, UnitState::Hidden, UnitBoxType::Shop},
      {UnitAction::BoughtFast, 1, UnitState::Normal, UnitBoxType::Usual},
      {UnitAction::Generated, 1, UnitState::Hidden, UnitBoxType::Usual},
      {UnitAction::GeneratedGold, 1, UnitState::Hidden, UnitBoxType::Gold},
  };
  for (const Case& expected : cases) {
    SCOPED_TRACE(engine::ToText(expected.action));
    // A new client for each case, so that the number owned starts from 0. Moving a unit leaves it
    // there, while the other actions add one.
    MergeRecords client;
    client.Slot(0)->SetUnit("units.ship001", expected.action);
    EXPECT_EQ(client.Unit(1)->OwnNumber(), expected.owned);
    EXPECT_EQ(client.Slot(0)->State, expected.state);
    EXPECT_EQ(client.Slot(0)->BoxType, expected.box);
    // An empty id clears the slot whatever the action. The state goes back to Hidden, the same as
    // for a closed crate, so the state alone doesn't tell whether something is there.
    client.Slot(0)->SetUnit("", expected.action);
    EXPECT_TRUE(client.Slot(0)->IsEmpty());
    EXPECT_EQ(client.Slot(0)->State, UnitState::Hidden);
  }
}

TEST(MergeBoard, GrowsAndShrinksWithinItsLimits) {
  MergeRecords client;
  client.Board()->IncrementSlots(10);
  // 4 + 10 slots make 14, so index 13 is the last one.
  client.Place(13, 1);
  // 14 + 3 would be 17, but the board ends at 15.
  client.Board()->IncrementSlots(3);
  EXPECT_EQ(client.Look().size(), 15);
  // Taking two away from 15 leaves indices 0 to 12. The unit in slot 13 doesn't hold this up and
  // goes with its slot.
  client.Board()->IncrementSlots(-2);
  EXPECT_EQ(client.Look().size(), 13);
  // A copy of the board from the backend finds the slots that are there, also after some have gone.
  const std::string copy = client.Profile()->GetJSON();
  // The board has 12 slots when the copy with 13 arrives, so reading it has to add one.
  client.Board()->IncrementSlots(-1);
  client.Profile()->Deserealize(JsonHelper::FromJSON(copy));
  EXPECT_EQ(client.Look().size(), 13);
}

TEST(MergeBoard, FewerPlacesBringTheLastUnitsBackFromTheTrack) {
  MergeRecords client;
  client.Board()->IncrementSpawns(1);
  // Three units fill the three places. When one place goes, the unit in the last slot comes back
  // to the board as Normal, and the first two stay on the track.
  for (const int32_t place : {0, 1, 3}) client.Place(place, 1, UnitState::Busy);
  EXPECT_FALSE(client.Board()->HasFreeWay());
  client.Board()->IncrementSpawns(-1);
  EXPECT_THAT(client.Look(), ElementsAre("1 Busy", "1 Busy", "-", "1 Normal"));
  // The places end at 10, however many are added.
  client.Board()->IncrementSpawns(100);
  EXPECT_EQ(client.Board()->Spawns, 10);
}

TEST(MergeBoard, ARewardIsSlotsOrPlacesByItsSign) {
  MergeRecords client;
  // A positive amount pays slots, 4 + 1 = 5. The negative one below pays as many places as its
  // size, 2 + 2 = 4.
  New<ReferenceRewardUniversal>(ReferenceType::Slots, "slots.usual", 1)->Pay(client.Profile(), {}, 1);
  New<ReferenceRewardUniversal>(ReferenceType::Slots, "slots.usual", -2)->Pay(client.Profile(), {}, 1);
  EXPECT_EQ(client.Look().size(), 5);
  EXPECT_EQ(client.Board()->Spawns, 4);
}

TEST(MergeBoard, SurvivesARestart) {
  engine::TemporaryFolder folder;
  {
    // The block ends this client before the next one opens the same folder. The folder is declared
    // outside, so it outlives both.
    MergeRecords client({.dataFolder = folder.Path()});
    client.Board()->IncrementSlots(1);
    client.Board()->IncrementSpawns(1);
    client.Place(4, 2, UnitState::Busy);
    client.Slot(0)->SetUnit("units.ship001", UnitAction::GeneratedGold);
    client.Profile()->SaveImmediate();
  }
  MergeRecords client({.dataFolder = folder.Path()});
  EXPECT_THAT(client.Look(), ElementsAre("1 Hidden", "-", "-", "-", "2 Busy"));
  EXPECT_EQ(client.Slot(0)->BoxType, UnitBoxType::Usual);  // its gold isn't remembered
  EXPECT_EQ(client.Board()->Spawns, 3);
}

TEST(MergeBoard, AServerCopyWithoutAKeyLeavesThatPartAlone) {
  MergeRecords client;
  client.Board()->IncrementSpawns(3);
  client.Place(1, 2);
  // An empty list of items is treated like a missing key: slot 1 keeps its unit, and the places
  // stay at 2 + 3 = 5.
  client.Profile()->Deserealize(JsonHelper::FromJSON(R"({"slots": {"items": []}, "units": {"items": []}})"));
  client.Profile()->Deserealize(JsonHelper::FromJSON("{}"));
  EXPECT_EQ(client.Board()->Spawns, 5);
  EXPECT_THAT(client.Look(), ElementsAre("-", "2 Normal", "-", "-"));
}

// Earnings

TEST(MergeEarnings, AUnitOnTheTrackEarnsSinceItWasPaidLast) {
  MergeRecords client;
  client.Place(0, 1, UnitState::Busy);
  client.Wait(10);
  EXPECT_DOUBLE_EQ(client.Board()->EarningInSecond(), 10);
  // Earning pays and gives back what has gathered since the last payment, times its argument: 10
  // seconds at 10 gold are 100, and with the factor 4 they are 400. With the 100 from the start
  // that makes 600.
  EXPECT_NEAR(client.Slot(0)->Earning(1), 100, 0.01);
  client.Wait(10);
  EXPECT_NEAR(client.Slot(0)->Earning(4), 400, 0.01);
  EXPECT_NEAR(client.Gold(), 600, 0.01);
  // The device's clock is set back.
  client.Wait(-3600);
  // Time that runs backwards pays nothing, but the count begins anew from the earlier time.
  // Otherwise the next 10 seconds would pay nothing either, until the lost hour was made up.
  EXPECT_EQ(client.Slot(0)->Earning(1), 0);
  client.Wait(10);
  EXPECT_NEAR(client.Slot(0)->Earning(1), 100, 0.01);
}

TEST(MergeEarnings, TheNightIsPaidOnceHoweverThePlayerTakesIt) {
  // One way to take the night's earnings, with the gems the player has, whether an advert is
  // watched to its end, and the gold this pays.
  struct Case {
    const char* name;
    OfflineEarningGettingType type;
    double gems;
    bool isWatched;
    double paid;
  };
  // The plain amount is 7,200 seconds at 10 gold, 72,000. An advert doubles it and gems triple it,
  // for which two gems are enough and one is not.
  constexpr Case cases[] = {
      {"plain", OfflineEarningGettingType::Usual, 2, true, 72'000},
      {"advert", OfflineEarningGettingType::Ads, 2, true, 144'000},
      {"advert broken off", OfflineEarningGettingType::Ads, 2, false, 0},
      {"gems", OfflineEarningGettingType::Gems, 2, true, 216'000},
      {"too few gems", OfflineEarningGettingType::Gems, 1, true, 0},
  };
  for (const Case& expected : cases) {
    SCOPED_TRACE(expected.name);
    MergeRecords client;
    auto* gems = ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.gems");
    gems->Set(expected.gems);
    client.Place(0, 1, UnitState::Busy);
    client.Wait(36'000);
    EXPECT_NEAR(client.Board()->GetOfflineEarningValue(), 72'000, 1);  // two hours count
    // The call succeeds as soon as an advert has begun, even if it is broken off later. Among
    // these cases only too few gems make it fail.
    EXPECT_EQ(client.Board()->GetOfflineEarning(client.Profile(), expected.type),
              expected.paid > 0 || !expected.isWatched);
    if (client.ads->IsShowing()) client.ads->Finish(expected.isWatched);
    EXPECT_NEAR(client.Gold(), 100 + expected.paid, 1);
    // What wasn't paid stays there in full, so the plain way below can still fetch the 72,000.
    // After a payment it is 0, and the second call adds nothing.
    EXPECT_NEAR(client.Board()->OfflineEarned, expected.paid > 0 ? 0 : 72'000, 1);
    client.Board()->GetOfflineEarning(client.Profile(), OfflineEarningGettingType::Usual);
    EXPECT_NEAR(client.Gold(), 100 + (expected.paid > 0 ? expected.paid : 72'000), 1);
  }
}

}  // namespace Morvik
