/*
 * Plays through the lessons of the guide and checks where its hand points, when it speaks and
 * which step comes next. A Harbour starts at a given step, the test brings the board, the gold or
 * the open page into some state, and a short Run lets PanelTutorial react. Steps that can't be
 * done in that state are passed over, so several tests set a step and expect the one after it.
 * Follow is a player who obeys the current step and carries one test from the first step to the
 * last. Levels below 0 in a berth stand for the helicopter.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "economy/bonuses/DataRandomBonuses.h"
#include "economy/resources/DataResource.h"
#include "economy/tutorials/DataTutorials.h"
#include "engine/objects/Text.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "online/leaderboards/DataTop.h"
#include "projects/merge/guide/PanelTutorial.h"
#include "tests/projects/merge/Harbour.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/RunUntil.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"

namespace Morvik {
namespace {

// Looks the tutorial up at each call, so that no pointer from before a Restart is used after it.
DataTutorial* Main() {
  return ExtensionsBase::GetData<DataTutorial>(ReferenceType::Tutorials, DataTutorials::mainId);
}

bool IsHandShown(Harbour& harbour) {
  const auto* panel = harbour.Client().scenes.First<PanelTutorial>();
  // The hand can be active and yet scaled down to nothing, so both are asked.
  return panel->hand->object->IsActive() && panel->hand->transform->LocalScale().x > 0;
}

// Whether this part of the shown hand points there.
bool IsOver(Harbour& harbour, const engine::Transform* part, int32_t berth) {
  // The part is the panel's hand or its image, depending on what a test looks at. Less than 1 unit
  // of distance counts as being there.
  const engine::Vector3 target = harbour.Hand().Find(Harbour::Berth(berth))->transform->Position();
  return IsHandShown(harbour) && part->Position().DistanceTo(target) < 1;
}

// Opens all crates, and gives the pairs of a kind that are there.
std::pair<int32_t, int32_t> FindPair(Harbour& harbour, bool takesOffers) {
  const auto count = static_cast<int32_t>(harbour.Slots()->Items().size());
  for (int32_t i = 0; i < count; i++) {
    // One crate is opened in a call, and the answer is then "no pair". The caller comes back in
    // its next round, when the crate has had time to open.
    if (harbour.Slot(i)->IsEmpty() || harbour.Slot(i)->State != UnitState::Hidden) continue;
    if (!takesOffers && harbour.Levels()[static_cast<size_t>(i)] < 0) continue;  // the helicopter
    harbour.Run(0.5);                                                            // it may still fall
    harbour.CloseWindows();
    harbour.Hand().Click(Harbour::Berth(i));
    return {-1, -1};
  }
  for (int32_t i = 0; i < count; i++) {
    // Starting at i + 1 compares no berth with itself. Of several pairs the first is given: equal
    // ships in berths 0, 2 and 3 give {0, 2}.
    for (int32_t j = i + 1; j < count; j++) {
      const auto isOpen = [&](int32_t n) {
        return !harbour.Slot(n)->IsEmpty() && harbour.Slot(n)->State == UnitState::Normal;
      };
      if (isOpen(i) && isOpen(j) && harbour.Slot(i)->UnitId == harbour.Slot(j)->UnitId) return {i, j};
    }
  }
  return {-1, -1};
}

void CallHome(Harbour& harbour) {
  // Calls back the first ship that is out and leaves the others there. With none out, it does
  // nothing.
  for (size_t i = 0; i < harbour.Slots()->Items().size(); i++) {
    const auto berth = static_cast<int32_t>(i);
    if (harbour.Slot(berth)->State == UnitState::Busy) return harbour.Hand().Click(Harbour::Berth(berth));
  }
}

// Does what the guide asks for, and no more than that.
void Follow(Harbour& harbour, ReferenceTutorialStep* step) {
  engine::Driver& hand = harbour.Hand();
  // Whether the step points into a window, which then has to stay open. A window that the step
  // doesn't need is closed below before anything on the board is touched.
  const bool isInWindow = step->scale > 0 && step->item.find("/Window/") != std::string::npos;
  if (step->character && hand.IsActive("Guide(Clone)/Speech")) {
    // The speech comes first, before the other demands of a step that has a character.
    hand.Click("Guide(Clone)/Speech/Plate/Next");
  } else if (BehaviourBase::UI()->CurrentPage() != Page::Main && !isInWindow) {
    harbour.CloseWindows();
  } else if (step->putIntoWay || (step->character && step->findUnit)) {
    // Sends the first open ship to the track. Empty berths are passed over, as are closed crates
    // and ships already out there.
    for (int32_t i = 0; i < 4; i++) {
      if (harbour.Slot(i)->IsEmpty() || harbour.Slot(i)->State != UnitState::Normal) continue;
      return hand.Drag(Harbour::Berth(i), "Track");
    }
  } else if (step->message == Message::ReturnUnit) {
    CallHome(harbour);
  } else if (step->merge || step->findBox) {
    // Only a step that looks for a box may touch the helicopter, so findBox decides whether
    // FindPair takes offers.
    const auto [from, to] = FindPair(harbour, step->findBox);
    // The click in FindPair may have opened a window. The next round deals with that, and nothing
    // is dragged or bought behind it.
    if (BehaviourBase::UI()->CurrentPage() != Page::Main) return;
    if (from >= 0) {
      harbour.Drag(from, to);
    } else if (step->merge && harbour.Slots()->GetFree() &&
               hand.Get<engine::Button>("ButtonFastBuy")->interactable) {
      // Without a pair a ship is bought, provided that a berth is free and the button can be
      // pressed.
      hand.Click("ButtonFastBuy");
    } else if (step->merge) {
      CallHome(harbour);  // perhaps the twin is on the water
    }
  } else if (step->ShowHand() && !step->HiddenStep() && !step->findUnit && !step->character) {
    // The hand may point at a place on a button.
    if (step->item.ends_with("/First/Arrow"))
      return hand.Click("ItemShopOthers[permanentBonuses.trackEarning.1]/Buy");
    // Cuts the place of the arrow off, so "Track/TutorialArrow" becomes "Track". An item without
    // that ending is used whole, since find then gives npos.
    hand.Click(step->item.substr(0, step->item.find("/TutorialArrow")));
  }
}

TEST(MergeGuide, LeadsWhoeverFollowsItToItsEnd) {
  Harbour harbour({.step = 0});
  // Seconds that a single step may take, not the whole guide.
  constexpr double patience = 90;
  const auto now = [&] { return harbour.Client().clock.NowExact(); };
  int64_t step = -1;
  for (double since = now(); !Main()->IsCompleted(); harbour.Run(0.9)) {
    // Remembers the current step and compares it with the one of the last round. A new step starts
    // its time anew, and the -1 from above makes the first round count as new.
    if (std::exchange(step, Main()->Step()) != Main()->Step()) since = now();
    ReferenceTutorialStep* current = Main()->CurrentStep();
    ASSERT_LT(now() - since, patience)
        << "stuck at " << current->Id() << " with " << testing::PrintToString(harbour.Levels()) << " on page "
        << engine::ToText(BehaviourBase::UI()->CurrentPage());
    Follow(harbour, current);
  }
}

TEST(MergeGuide, LeadsFromTheFirstCrateToTheFirstLap) {
  Harbour harbour({.step = 0});
  engine::Driver& hand = harbour.Hand();
  for (int32_t i = 0; i < 2; i++) {
    // A slot is filled as soon as its crate begins to fall, so the run after this lets it come
    // down before the click.
    RunUntil(harbour.Client(), "a crate has landed", [&] { return !harbour.Slot(i)->IsEmpty(); });
    harbour.Run(1.2);
    EXPECT_TRUE(IsHandShown(harbour));
    hand.Click(Harbour::Berth(i));
    harbour.Run(1.3);
  }
  // Each of the two opened crates has moved the guide on by one step.
  ASSERT_EQ(Main()->Step(), 2);
  harbour.Drag(0, 1);
  RunUntil(harbour.Client(), "the new ship is presented",
           [&] { return hand.IsActive("NewResearch(Clone)/Window"); });
  harbour.Run(0.4);
  hand.Click("NewResearch(Clone)/Window/Accept");
  harbour.Run(0.6);
  // Step 3 lasted until the window with the new ship was accepted.
  EXPECT_EQ(Main()->Step(), 4);
  hand.Drag(Harbour::Berth(1), "Track");
  RunUntil(
      harbour.Client(), "the first lap is paid", [&] { return Main()->Step() == 6; }, 30);
}

// Somebody who closes the shop before he has bought anything is led back to it, and nobody is bothered on
// other pages.
TEST(MergeGuide, LeadsBackToAWindowThatWasClosedTooSoon) {
  Harbour harbour({.step = 35});
  // Compares the position of the hand with that of a named object, and fails too when the hand
  // isn't shown.
  const auto isPointingAt = [&](const std::string& place) {
    const auto* panel = harbour.Client().scenes.First<PanelTutorial>();
    const engine::Vector3 target = harbour.Hand().Find(place)->transform->Position();
    return IsHandShown(harbour) && panel->hand->transform->Position().DistanceTo(target) < 1;
  };
  harbour.Run(0.3);
  EXPECT_TRUE(isPointingAt("Base(Clone)/Dock/Menu/Shop"));
  harbour.Open({Page::Shop});
  EXPECT_TRUE(isPointingAt("Shop(Clone)/Window/Tabs/Others"));
  harbour.Hand().Click("Shop(Clone)/Window/Tabs/Others");
  harbour.Run(0.3);
  EXPECT_TRUE(isPointingAt("Shop(Clone)/Window/Lists/Others/Rows/First/Arrow"));
  // On a page that has nothing to do with the lesson the hand disappears. Back on the main page it
  // starts with the menu again, and not with the tab reached before.
  harbour.Open({Page::Career});
  EXPECT_FALSE(IsHandShown(harbour));
  harbour.Open({Page::Main});
  EXPECT_TRUE(isPointingAt("Base(Clone)/Dock/Menu/Shop"));
}

// The guide asks the player to buy two ships, whenever he has read what it says.
TEST(MergeGuide, KeepsTheBerthsFreeForTheFirstPurchases) {
  Harbour harbour({.step = 6});
  // Much longer than a crate needs to come otherwise, so an empty pier means that crates are held
  // back during this step.
  harbour.Run(40);
  EXPECT_THAT(harbour.Levels(), testing::Each(0));
  // From step 9 on, crates come again.
  Main()->SetStep(9);
  RunUntil(
      harbour.Client(), "a crate comes", [&] { return harbour.Levels().front() > 0; }, 14);
}

TEST(MergeGuide, GoesOnAfterTheLoginForTheLeaderboard) {
  Harbour harbour({.step = 15});
  auto* earned = ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.earned");
  auto* top = ExtensionsBase::GetData<DataTop>(ReferenceType::Tops, "tops.earnings");
  RunUntil(
      harbour.Client(), "the captain has a place",
      [&] {
        // The condition also acts: each time it is asked it adds to what was earned, until the
        // leaderboard gives a place. The place is below 0 before that.
        earned->Increment(1);
        return top->Place() >= 0;
      },
      30);
  EXPECT_EQ(Main()->Step(), 15);
}

TEST(MergeGuide, AsksForAMergeOnlyWhenTwoEqualShipsStandOnTheBoard) {
  Harbour harbour({.step = 9});
  // This ship is on the water and has no equal, so it gives no reason for a merge in the rounds
  // below.
  harbour.Put(3, 3, UnitState::Busy);
  harbour.Put(0, 1);
  harbour.Run(0.2);
  EXPECT_FALSE(IsHandShown(harbour));
  harbour.Put(1, 2);
  harbour.Run(0.2);
  EXPECT_FALSE(IsHandShown(harbour));
  // Berths 0 and 2 now both hold level 1. Neither a single ship nor two of different levels had
  // brought the hand out.
  harbour.Put(2, 1);
  harbour.Run(0.2);
  EXPECT_TRUE(IsHandShown(harbour));
}

TEST(MergeGuide, FramesTheWholeButtonThatItPointsAt) {
  Harbour harbour({.step = 7});
  harbour.Run(1);
  ASSERT_TRUE(IsHandShown(harbour));
  const engine::Rectangle* frame = harbour.Client().scenes.First<PanelTutorial>()->image->rectangle;
  const auto* button = harbour.Hand().Get<engine::Rectangle>("ButtonFastBuy");
  // The frame goes beyond the button on both sides, but stays less than half as high as it is
  // wide, so it keeps to the shape of the button.
  EXPECT_GT(frame->Width(), button->Width());
  EXPECT_GT(frame->Height(), button->Height());
  EXPECT_LT(frame->Height(), frame->Width() / 2);
}

TEST(MergeGuide, AsksForNoShipOnTheWaterWhenThereIsNoneLeftOrNoRoomForIt) {
  Harbour harbour({.step = 13});
  harbour.Put(0, 2, UnitState::Busy);
  // Step 4 wants a ship on the water. The only one is there already, so nothing is left to drag
  // and step 5 follows.
  Main()->SetStep(4);
  harbour.Run(0.1);
  EXPECT_EQ(Main()->Step(), 5);
  // Now both places on the track are taken. The ship in berth 2 would be ready to go but finds no
  // room, and step 14 is passed over as well.
  for (int32_t berth = 0; berth < 2; berth++) harbour.Put(berth, 2, UnitState::Busy);
  harbour.Put(2, 1);
  Main()->SetStep(14);
  // Makes sure that step 14 is still the one that asks for a ship on the water; otherwise reaching
  // 15 would prove nothing.
  ASSERT_EQ(Main()->CurrentStep()->message, Message::PutUnitToWay);
  harbour.Run(0.1);
  EXPECT_EQ(Main()->Step(), 15);
}

TEST(MergeGuide, AsksForNoPurchaseWithoutAFreeBerth) {
  Harbour harbour({.step = 7});
  // Fills the pier with levels 1, 1, 2 and 1, of which the first two are at sea. The ship in berth
  // 3 has its equals out there, so the merge that follows needs one of them back.
  for (int32_t berth = 0; berth < 4; berth++)
    harbour.Put(berth, berth == 2 ? 2 : 1, berth < 2 ? UnitState::Busy : UnitState::Normal);
  Main()->SetStep(8);
  harbour.Run(0.5);
  EXPECT_EQ(Main()->Step(), 9);
  EXPECT_TRUE(IsOver(harbour, harbour.Client().scenes.First<PanelTutorial>()->hand->transform, 0))
      << "which can be called home";
}

TEST(MergeGuide, WaitsForNoShopToCloseThatIsNotOpen) {
  Harbour harbour({.step = 35});
  ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.gold")->Increment(1e6);
  // Reports the purchase while the shop isn't open. Step 36 would wait for it to close, which
  // can't happen any more, so the guide goes from 35 to 37.
  ExtensionsBase::Reaction(StaticType::UI, Message::ItemShopBuy,
                           {ReferenceType::PermatentBonuses, "permanentBonuses.trackEarning"});
  harbour.Run(0.1);
  EXPECT_EQ(Main()->Step(), 37);
}

// At the first merge, both ships may be at sea; at the first lap, the only one may have been called home.
TEST(MergeGuide, PointsAtTheShipThatIsOnTheWrongSide) {
  Harbour harbour({.step = 2});
  const auto* panel = harbour.Client().scenes.First<PanelTutorial>();
  for (int32_t berth = 0; berth < 2; berth++) harbour.Put(berth, 1);
  harbour.Run(0.4);
  // The states are changed directly, without clicks or drags, so the guide has to notice this by
  // itself.
  for (int32_t berth = 0; berth < 2; berth++) harbour.Slot(berth)->SetState(UnitState::Busy);
  harbour.Run(0.4);
  EXPECT_TRUE(IsOver(harbour, panel->image->transform, 0));
  Main()->SetStep(5);
  harbour.Run(0.4);
  // At step 5 both ships are out where they belong, and there is nothing to point at.
  EXPECT_FALSE(IsHandShown(harbour));
  for (int32_t berth = 0; berth < 2; berth++) harbour.Slot(berth)->SetState(UnitState::Normal);
  harbour.Run(0.4);
  EXPECT_TRUE(IsOver(harbour, panel->hand->transform, 0));
}

// There it earns the gold that the next step needs: for a ship, or for the equal of one that has none.
TEST(MergeGuide, ShowsThePoorHowAShipGoesToSea) {
  for (const int64_t step : {2, 7, 8}) {
    SCOPED_TRACE(step);
    Harbour harbour({.step = step});
    const auto isPointingAt = [&](const std::string& place) {
      // The hand needs a moment to move to its new place after a change of gold or state.
      harbour.Run(0.8);
      const auto* panel = harbour.Client().scenes.First<PanelTutorial>();
      const engine::Vector3 target = harbour.Hand().Find(place)->transform->Position();
      return IsHandShown(harbour) && panel->image->transform->Position().DistanceTo(target) < 1;
    };
    // Two ships of different levels can't merge, and there is no gold to buy an equal, so the way
    // leads to the track first.
    harbour.Put(0, 2);
    harbour.Put(1, 1);
    EXPECT_TRUE(isPointingAt("Track/TutorialArrow"));
    harbour.Slot(0)->SetState(UnitState::Busy);
    // With a ship at sea and enough gold, the hand turns to the purchase.
    ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.gold")->Increment(100);
    EXPECT_TRUE(isPointingAt("ButtonFastBuy"));
  }
}

TEST(MergeGuide, WaitsOnlyForAShipThatIsNew) {
  for (const bool isNew : {true, false}) {
    Harbour harbour({.step = 2});
    // A ship of level 2 that is there beforehand makes the merge below bring nothing new. No
    // window presents it then, and step 3, which waits for that window, is passed over.
    if (!isNew) harbour.Put(2, 2);
    harbour.Put(0, 1);
    harbour.Put(1, 1);
    harbour.Drag(0, 1);
    harbour.Run(1);
    EXPECT_EQ(Main()->Step(), isNew ? 3 : 4);
  }
}

TEST(MergeGuide, FollowsThePairThatThePlayerHasMoved) {
  Harbour harbour({.step = 22});
  const auto isPointingTo = [&](int32_t berth) {
    return IsOver(harbour, harbour.Client().scenes.First<PanelTutorial>()->image->transform, berth);
  };
  // The pair lies in berths 0 and 1. The ships in berths 2 and 3 have other levels and fill the
  // pier, so no crate comes in between.
  harbour.Put(0, 1);
  harbour.Put(1, 1);
  harbour.Put(2, 2);
  harbour.Put(3, 3, UnitState::Busy);
  harbour.Run(0.4);
  EXPECT_TRUE(isPointingTo(1));
  // Levels 1 and 2 change places, which gives 1, 2, 1 and 3, so the second ship of the pair is now
  // in berth 2.
  harbour.Drag(1, 2);
  harbour.Run(0.4);
  EXPECT_TRUE(isPointingTo(2));
  // The pair is broken up and made anew in the same berth. The hand has to come back although its
  // target is the same as before.
  harbour.Slot(2)->SetUnit("", UnitAction::Removed);
  harbour.Run(0.4);
  harbour.Put(2, 1);
  harbour.Run(0.8);
  EXPECT_TRUE(isPointingTo(2)) << "again";
}

TEST(MergeGuide, ShowsTheWayToAMergeThatIsNotPossibleYet) {
  Harbour harbour({.step = 22});
  const auto isPointingAt = [&](int32_t berth) {
    return IsOver(harbour, harbour.Client().scenes.First<PanelTutorial>()->hand->transform, berth);
  };
  harbour.Put(0, 1);
  harbour.Put(1, 3, UnitState::Busy);
  // No two open ships are equal, but the crate may hold one. A ship at sea without an equal at the
  // pier comes after it.
  harbour.Put(2, 1, UnitState::Hidden);
  harbour.Run(0.4);
  EXPECT_TRUE(isPointingAt(2)) << "at a crate";
  harbour.Put(2, 2);
  harbour.Put(3, 3);
  harbour.Run(0.4);
  EXPECT_TRUE(isPointingAt(1)) << "at a ship on the water whose equal lies at the pier";
  // Levels 1, 5, 2 and 4 fill the pier without a pair, a crate or an equal at sea. Only the bin
  // can make room now.
  harbour.Put(1, 5, UnitState::Busy);
  harbour.Put(3, 4);
  harbour.Run(0.4);
  EXPECT_TRUE(IsHandShown(harbour)) << "for the bin";
  // With a free berth a crate can come by itself, and the player needs no hint.
  harbour.Slot(0)->SetUnit("", UnitAction::Removed);
  harbour.Run(0.4);
  EXPECT_FALSE(IsHandShown(harbour));
}

TEST(MergeGuide, SellsNoShipBeforeTheFirstMerge) {
  Harbour harbour({.step = 0});
  // The button has to be off from what was stored too, and not just after a start at step 0.
  harbour.Restart();
  harbour.Run(0.5);
  EXPECT_FALSE(harbour.Hand().Find("ButtonFastBuy")->Get<engine::Button>()->interactable);
}

TEST(MergeGuide, OnAFullPierTheHelicopterGetsTheNextFreeBerth) {
  Harbour harbour({.step = 24});
  // Berths 0 and 1 get level 1 and berth 2 gets level 2. With the ship at sea in berth 3 none is
  // free, so the helicopter has to wait.
  for (int32_t berth = 0; berth < 3; berth++) harbour.Put(berth, berth < 2 ? 1 : berth);
  harbour.Put(3, 3, UnitState::Busy);
  harbour.Run(20);  // a crate waits too
  EXPECT_TRUE(IsHandShown(harbour));
  // The merge frees berth 0. The crate waits for it as well, but the helicopter goes first, which
  // shows as a level below 0.
  harbour.Drag(0, 1);
  harbour.Run(0.1);
  EXPECT_LT(harbour.Levels()[0], 0);
  harbour.Run(0.4);
  EXPECT_FALSE(IsHandShown(harbour));
}

TEST(MergeGuide, SendsOneCrateHoweverOftenItsLessonIsInterrupted) {
  Harbour harbour({.step = 0});
  // Long enough for the first crate to come. Changing the page and restarting both begin the
  // lesson again, and neither may send a second one.
  harbour.Run(1.5);
  harbour.Open({Page::Quests});
  harbour.Open({Page::Main});
  harbour.Restart();
  harbour.Run(1.5);
  EXPECT_THAT(harbour.Levels(), testing::ElementsAre(1, 0, 0, 0));
}

TEST(MergeGuide, PointsAtTheHelicopterAndNotAtACrateOrAnIdleShipBesideIt) {
  Harbour harbour({.step = 24});
  // The crate takes berth 0 and an idle ship berth 2, which leaves berth 1 to the helicopter.
  harbour.Slot(0)->SetUnit(Harbour::UnitOfLevel(1), UnitAction::Generated);
  harbour.Put(2, 2);
  const auto isSpeaking = [&] { return harbour.Hand().IsActive("Guide(Clone)/Speech"); };
  RunUntil(harbour.Client(), "it has landed", isSpeaking);
  harbour.Run(0.5);
  harbour.Hand().Click("Guide(Clone)/Speech/Plate/Next");
  harbour.Run(0.5);
  // Without the helicopter in berth 1 the position checked below would mean nothing.
  ASSERT_LT(harbour.Levels()[1], 0);
  const auto* panel = harbour.Client().scenes.First<PanelTutorial>();
  const auto* berth = harbour.Hand().Get<engine::Rectangle>(Harbour::Berth(1));
  EXPECT_TRUE(IsHandShown(harbour));
  EXPECT_LT(panel->hand->transform->Position().DistanceTo(berth->Position()), 1);
}

TEST(MergeGuide, FollowsTheHelicopterOfAPlayerWhoWasFasterThanIt) {
  Harbour harbour({.step = 24});
  RunUntil(
      harbour.Client(), "it comes", [&] { return harbour.Levels()[0] < 0; }, 3);
  harbour.Run(1);
  // The player opens the offer before the guide has spoken about it, and closes it again. The
  // guide catches up and stands at step 25.
  harbour.Hand().Click(Harbour::Berth(0));
  harbour.Run(0.5);
  harbour.Hand().Click("RandomBonus(Clone)/Window/Close");
  harbour.Run(0.5);
  ASSERT_EQ(Main()->Step(), 25);
  harbour.Hand().Click("Guide(Clone)/Speech/Plate/Next");
  const auto* panel = harbour.Client().scenes.First<PanelTutorial>();
  // The helicopter has left its berth by now, so the hand must follow it to the object in the sky.
  const engine::Transform* sky = harbour.Hand().Find("Air(Clone)/Sky/Touch")->transform;
  RunUntil(
      harbour.Client(), "the hand points at the sky",
      [&] {
        return IsHandShown(harbour) && panel->hand->transform->Position().DistanceTo(sky->Position()) < 1;
      },
      3);
}

// After a restart, the helicopter may be gone, and its window is closed.
TEST(MergeGuide, GoesOnWithAnotherHelicopterOrWithoutItsWindow) {
  Harbour harbour({.step = 26});
  RunUntil(
      harbour.Client(), "another one comes", [&] { return harbour.Levels()[0] < 0; }, 3);
  // Step 27 belongs to the window of the offer. It isn't open, so the step is passed over.
  Main()->SetStep(27);
  harbour.Run(0.1);
  EXPECT_EQ(Main()->Step(), 28);
}

TEST(MergeGuide, SpeaksWhenThePlayerHasClosedTheWindowThatPraisesHim) {
  Harbour harbour({.step = 35});
  const auto isSpeaking = [&] { return harbour.Hand().IsActive("Guide(Clone)/Speech"); };
  ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.gold")->Increment(1e6);
  harbour.Open({Page::Shop});
  ExtensionsBase::Reaction(StaticType::UI, Message::ItemShopBuy,
                           {ReferenceType::PermatentBonuses, "permanentBonuses.trackEarning"});
  // Leaves the shop, after which the page with the praise opens by itself.
  harbour.Open({Page::Main});
  RunUntil(harbour.Client(), "he is praised",
           [&] { return BehaviourBase::UI()->CurrentPage() == Page::Congratulation; });
  harbour.Run(0.5);
  ASSERT_EQ(Main()->Step(), 37);
  // The guide has reached step 37 but keeps silent while that page covers the board. Going back to
  // the main page is what lets it speak.
  EXPECT_FALSE(isSpeaking());
  harbour.Open({Page::Main});
  EXPECT_TRUE(isSpeaking());
}

TEST(MergeGuide, PointsAtTheShipThatCanBeCalledHome) {
  Harbour harbour({.step = 11});
  // With no ship at sea nobody can be called home, so the guide has already gone on from step 11
  // while the harbour started.
  ASSERT_EQ(Main()->Step(), 12) << "none is at sea";
  harbour.Put(1, 2, UnitState::Busy);
  // The step is set back now that there is a ship to call home. The click on its berth then
  // completes it in the ordinary way.
  Main()->SetStep(11);
  harbour.Run(0.3);
  EXPECT_TRUE(IsOver(harbour, harbour.Client().scenes.First<PanelTutorial>()->hand->transform, 1));
  harbour.Hand().Click(Harbour::Berth(1));
  harbour.Run(0.1);
  EXPECT_EQ(Main()->Step(), 12);
}

TEST(MergeGuide, ACountWaitsForAShipOfThatLevel) {
  Harbour harbour;
  auto* tutorials = ExtensionsBase::GetDatas<DataTutorials>(ReferenceType::Tutorials);
  harbour.Client().scenes.First<PanelTutorial>()->ChangeTutorial("tutorials.final");
  auto* last = tutorials->CurrentTutorial();
  // The message gives the level of the ship that was made. Level 7 doesn't count for this step,
  // and 8 does.
  ExtensionsBase::Reaction(StaticType::UI, Message::MergeUnit, {int64_t{7}});
  EXPECT_EQ(last->Step(), 0);
  ExtensionsBase::Reaction(StaticType::UI, Message::MergeUnit, {int64_t{8}});
  EXPECT_EQ(last->Step(), 1);
}

TEST(MergeGuide, ALessonThatAnUpdateHasCutOffHoldsNobodyUp) {
  Harbour harbour({.step = 30});
  auto* tutorials = ExtensionsBase::GetDatas<DataTutorials>(ReferenceType::Tutorials);
  tutorials->SetCurrentTutorialID("tutorials.deleteShip");
  const Ref<engine::Dictionary> stored = tutorials->Serialize();
  // A stored version that differs from the present one counts as coming from before an update. The
  // main guide is then taken as completed, although it stood at step 30.
  stored->Set("tutorialV", std::string("an older one"));
  tutorials->Load(stored);
  EXPECT_TRUE(Main()->IsCompleted());
  harbour.Put(0, 1);
  harbour.Put(1, 1);
  harbour.Drag(0, 1);
  harbour.Run(0.5);
  // The merge works as usual, so nothing of the lesson that was cut off blocks the board any
  // longer.
  EXPECT_THAT(harbour.Levels(), testing::ElementsAre(0, 2, 0, 0));
}

// Meanwhile the buttons of the dock are blocked.
TEST(MergeGuide, ALessonThatAnotherOneReplacesHoldsNobodyUp) {
  Harbour harbour({.step = 30});
  harbour.Client().scenes.First<PanelTutorial>()->ChangeTutorial("tutorials.deleteShip");
  // Two pieces of talk bring the lesson to the point where it blocks the dock.
  for (int32_t talk = 0; talk < 2; talk++) {
    harbour.Run(0.1);
    ExtensionsBase::Reaction(StaticType::UI, Message::NextItem);
  }
  ASSERT_TRUE(harbour.Hand().IsActive("Dock/Blocker"));
  // Leaving the main page and coming back must lift the block, though the lesson itself wasn't
  // finished.
  harbour.Open({Page::Tournament});
  harbour.Open({Page::Main});
  EXPECT_FALSE(harbour.Hand().IsActive("Dock/Blocker"));
}

TEST(MergeGuide, TheHelicopterLandsAndWaitsInTheAirWhenItsOfferIsNotTaken) {
  Harbour harbour({.step = 24});
  MessageRecorder messages(StaticType::UI);
  auto* bonuses = ExtensionsBase::GetDatas<DataRandomBonuses>(ReferenceType::RandomBonuses);
  RunUntil(
      harbour.Client(), "it comes", [&] { return bonuses->IsActive(); }, 3);
  EXPECT_EQ(bonuses->CurrentBonusID(), "randomBonuses.earnings");
  // The helicopter reports its arrival once it has come down, between 3.4 and 3.8 seconds after
  // the bonus became active.
  harbour.Run(3.4);
  EXPECT_EQ(messages.Count(Message::RandomBonusSpawn), 0);
  harbour.Run(0.4);
  EXPECT_EQ(messages.Count(Message::RandomBonusSpawn), 1);
  harbour.Run(1);
  // Ends the guide, so that the helicopter follows its ordinary rules from here on.
  Main()->SetCompleted();
  harbour.Run(0.2);
  harbour.Hand().Click(Harbour::Berth(0));
  harbour.Run(0.5);
  harbour.Hand().Click("RandomBonus(Clone)/Window/Close");
  // After the offer was declined the helicopter leaves its berth, and a little later it waits in
  // the sky with the time that is left.
  harbour.Run(1.5);
  EXPECT_TRUE(harbour.Slot(0)->IsEmpty());
  harbour.Run(3.2);
  EXPECT_TRUE(harbour.Hand().IsActive("Air(Clone)/Sky/Touch/Time"));
  harbour.Restart();
  // The restart has built the data anew, so the pointer from before it must not be used any more.
  bonuses = ExtensionsBase::GetDatas<DataRandomBonuses>(ReferenceType::RandomBonuses);
  EXPECT_FALSE(bonuses->IsExpiring());
  EXPECT_TRUE(harbour.Slot(0)->IsEmpty());
}

TEST(MergeGuide, AHelicopterThatHadNotTakenOffStillStandsThereAfterARestart) {
  Harbour harbour({.step = 24});
  const auto bonuses = [] {
    return ExtensionsBase::GetDatas<DataRandomBonuses>(ReferenceType::RandomBonuses);
  };
  // Opens the offer and leaves it without taking it, by the Escape key or by the button. Both ways
  // have to start the time after which the offer is gone.
  const auto leaveWindow = [&](bool byKey) {
    harbour.Hand().Click(Harbour::Berth(0));
    harbour.Run(0.5);
    if (byKey) {
      harbour.Hand().Press(engine::Key::Escape);
    } else {
      harbour.Hand().Click("RandomBonus(Clone)/Window/Close");
    }
    RunUntil(harbour.Client(), "the offer expires", [&] { return bonuses()->IsExpiring(); });
  };
  RunUntil(
      harbour.Client(), "it comes", [&] { return bonuses()->IsActive(); }, 3);
  harbour.Run(5);
  while (!Main()->IsCompleted()) Main()->IncrementStep();
  harbour.Run(0.2);
  leaveWindow(false);
  // The offer is already expiring, but the helicopter hasn't left its berth yet. The restart falls
  // into just this moment.
  ASSERT_FALSE(harbour.Slot(0)->IsEmpty());
  harbour.Restart();
  EXPECT_TRUE(bonuses()->IsActive()) << "or a second one would come";
  harbour.Run(5);
  // The helicopter can be visited and left a second time after the restart, and this time it does
  // take off and frees the berth.
  leaveWindow(true);
  harbour.Run(1.2);
  EXPECT_TRUE(harbour.Slot(0)->IsEmpty());
}

}  // namespace
}  // namespace Morvik
