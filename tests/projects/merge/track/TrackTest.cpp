/*
 * Plays the merge game's track through a simulated client: units are put on berths or dragged to
 * the lanes, time is moved on by Run, and the lanes, the pay, the speed factor and the labels are
 * read back. Each test builds its own Harbour, so nothing carries over from one test to another.
 * Track and Running look the panel up at each call, so they also work after a Restart.
 */
#include "core/messages/Message.h"
#include "economy/bonuses/DataTimeBonus.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/merge/hud/PanelGold.h"
#include "projects/merge/track/ItemUnitSpawnDunmarrows.h"
#include "projects/merge/track/ItemWayDunmarrows.h"
#include "projects/merge/track/PanelTrack.h"
#include "tests/projects/merge/Harbour.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/RunUntil.h"

namespace Morvik {

using testing::ElementsAre;

namespace {

PanelTrack* Track(Harbour& harbour) { return harbour.Client().scenes.First<PanelTrack>(); }

// The lanes on which a unit runs.
std::vector<int32_t> Running(Harbour& harbour) {
  // Lanes are collected by row, not by arrival: a unit on lane 6 followed by one on lane 1 gives
  // {1, 6}.
  std::vector<int32_t> lanes;
  for (int32_t row = 0; row < std::ssize(Track(harbour)->AllWays()); row++) {
    if (Track(harbour)->AllWays()[row]->Unit) lanes.push_back(row);
  }
  return lanes;
}

}  // namespace

TEST(MergeTrack, UnitsRunOnTheirLanesAndNoMoreThanThereArePlaces) {
  Harbour harbour;
  for (int32_t place = 0; place < 3; place++) harbour.Put(place, 1);
  harbour.Hand().Drag(Harbour::Berth(0), "Track");
  EXPECT_THAT(Running(harbour), ElementsAre(6));
  harbour.Hand().Drag(Harbour::Berth(1), "Track");
  EXPECT_THAT(Running(harbour), ElementsAre(1, 6));

  // Both places are taken, so this drag is refused: the unit stays Normal on its berth and a lane
  // blinks instead.
  harbour.Hand().Drag(Harbour::Berth(2), "Track");
  EXPECT_EQ(harbour.Slot(2)->State, UnitState::Normal);
  const engine::Group* lane = Track(harbour)->AllWays()[6]->group;
  bool hasBlinked = false;
  // Alpha is looked at in each of 30 short steps, 0.6 s in all, because a single look could fall
  // on a moment at which the lane is fully visible.
  for (int32_t i = 0; i < 30; i++) {
    harbour.Run(0.02);
    hasBlinked |= lane->alpha < 1;
  }
  EXPECT_TRUE(hasBlinked);
  harbour.Run(0.2);
  EXPECT_EQ(lane->alpha, 1);

  // With a third place the same drag succeeds and takes lane 9.
  harbour.Slots()->IncrementSpawns(1);
  harbour.Hand().Drag(Harbour::Berth(2), "Track");
  EXPECT_THAT(Running(harbour), ElementsAre(1, 6, 9));
  // Berth 0 was sent to lane 6, so that is the lane which empties.
  harbour.Slot(0)->SetState(UnitState::Normal);
  EXPECT_THAT(Running(harbour), ElementsAre(1, 9));
}

TEST(MergeTrack, OnAScreenThatLiesShipsMayBeDroppedBelowTheLanes) {
  Harbour harbour({.lies = true});
  harbour.Put(0, 1);
  const engine::Vector2 from = harbour.Hand().Position(Harbour::Berth(0));
  // Drag takes an offset here, so the start is subtracted to let the ship end at (400, 110)
  // wherever its berth lies.
  harbour.Hand().Drag(Harbour::Berth(0), engine::Vector2{400, 110} - from);
  EXPECT_EQ(harbour.Slot(0)->State, UnitState::Busy);
}

TEST(MergeTrack, ALaneWhoseUnitLeavesWhileItBlinksIsFreeAfterwards) {
  Harbour harbour;
  for (int32_t place = 0; place < 3; place++)
    harbour.Put(place, 1, place < 2 ? UnitState::Busy : UnitState::Normal);
  // The two busy units fill both places, so this drag only starts the blinking.
  harbour.Hand().Drag(Harbour::Berth(2), "Track");
  harbour.Slot(0)->SetState(UnitState::Normal);
  harbour.Run(1);
  // A free lane rests at 0.4 and a taken one at 1. A blink that ended by setting 1 everywhere
  // would make the empty lane 6 look taken.
  EXPECT_FLOAT_EQ(Track(harbour)->AllWays()[6]->group->alpha, 0.4f);
  EXPECT_EQ(Track(harbour)->AllWays()[1]->group->alpha, 1);
}

TEST(MergeTrack, ALapPaysForTheTimeThatItTook) {
  Harbour harbour;
  harbour.Put(0, 1, UnitState::Busy);
  MessageRecorder messages(StaticType::UI);
  const double before = harbour.Gold();
  const double rate = harbour.Slots()->EarningInSecond();
  const double begin = harbour.Client().clock.Utc();
  RunUntil(
      harbour.Client(), "a lap is paid", [&] { return messages.Count(Message::Earnings) > 0; }, 20);
  // The tolerance is what a tenth of a second earns.
  EXPECT_NEAR(harbour.Gold() - before, rate * (harbour.Client().clock.Utc() - begin), rate * 0.1);
}

TEST(MergeTrack, NoSecondIsPaidTwiceAfterARestart) {
  for (const bool crash : {false, true}) {
    Harbour harbour;
    harbour.Put(0, 5, UnitState::Busy);
    harbour.Client().Run(2);
    const double rate = harbour.Slots()->EarningInSecond();
    const double gold = harbour.Gold(), since = harbour.Slot(0)->LastEarnedTS;
    harbour.Run(40);
    harbour.Restart(60, crash);
    EXPECT_GT(harbour.Gold(), gold);
    // The time is taken between two LastEarnedTS stamps, not from the clock, so seconds that are
    // not yet paid at either end do not count.
    const double seconds = harbour.Slot(0)->LastEarnedTS - since;
    // Pay during play and OfflineEarned have to add up to the rate once: a second counted in both
    // would exceed the tolerance of 0.1 s.
    EXPECT_NEAR(harbour.Gold() + harbour.Slots()->OfflineEarned - gold, rate * seconds, rate * 0.1);
  }
}

TEST(MergeTrack, ATapSpeedsUpAllUnitsForAWhile) {
  Harbour harbour;
  harbour.Put(0, 1, UnitState::Busy);
  harbour.Run(0.3);
  PanelTrack* track = Track(harbour);
  track->OnAccelerate();  // nobody touches the screen
  harbour.Run(0.3);
  EXPECT_EQ(track->K(), 1);
  harbour.Hand().Click("ItemUnitDunmarrows [units.ship001_0]/Ship");
  harbour.Run(0.5);
  EXPECT_NEAR(track->K(), 4, 0.25);
  harbour.Run(0.5);
  const float falling = track->K();
  // The factor is already falling from 4. If this click counted, it would be higher 0.1 s later,
  // not lower.
  harbour.Hand().Click("ItemUnitDunmarrows [units.ship001_0]/Ship");  // too early
  harbour.Run(0.1);
  EXPECT_LT(track->K(), falling);
  harbour.Run(4.2);
  EXPECT_EQ(track->K(), 1);
}

TEST(MergeTrack, TheCounterNoticesTheEndOfABoost) {
  Harbour harbour;
  harbour.Put(0, 5, UnitState::Busy);
  const auto* counter = harbour.Client().scenes.First<PanelGold>();
  ExtensionsBase::GetData<DataTimeBonus>(ReferenceType::TimeBonuses, "timeBonuses.earningboost")->Activate();
  harbour.Run(1.1);
  EXPECT_EQ(counter->delta->Text(), "420/s");
  // Only time passes here, so the counter has to find out by itself that the rate has dropped to a
  // fifth, from 420 to 84.
  harbour.Run(62);
  EXPECT_EQ(counter->delta->Text(), "84/s");
}

TEST(MergeTrack, CountsThePlacesThatAreTaken) {
  Harbour harbour;
  EXPECT_EQ(harbour.Hand().Text("Places/Count"), "0/2");
  harbour.Put(0, 1, UnitState::Busy);
  harbour.Run(0.1);
  EXPECT_EQ(harbour.Hand().Text("Places/Count"), "1/2");
  harbour.Restart();
  EXPECT_THAT(Running(harbour), ElementsAre(6));
}

}  // namespace Morvik
