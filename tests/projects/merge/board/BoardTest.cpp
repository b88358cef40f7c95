/*
 * Plays the merge board of a running client and checks what becomes of units in their berths. A
 * Harbour carries the state of a test: Put, SetUnit and IncrementSlots change the slots directly,
 * while Click, Drag and Press go through the interface. Run lets falls, merges and notices take
 * their time, so the seconds between two expectations belong to what is checked. A MessageRecorder
 * has to exist before the action whose messages it counts.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/messages/Message.h"
#include "core/routines/ICoroutines.h"
#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "economy/bonuses/ICaseGenerator.h"
#include "economy/resources/DataResource.h"
#include "economy/tutorials/DataTutorial.h"
#include "engine/device/Input.h"
#include "engine/graphics/renderers/ParticleSystem.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "projects/merge/board/ItemSlotsRowDunmarrows.h"
#include "projects/merge/board/PanelNextUnit.h"
#include "projects/merge/data/units/DataUnitMerge.h"
#include "projects/merge/guide/PanelIdle.h"
#include "projects/merge/hud/PanelMain.h"
#include "tests/projects/merge/Harbour.h"
#include "tests/support/MessageRecorder.h"
#include "ui/pages/Page.h"

namespace Morvik {
namespace {

using testing::ElementsAre;

// Rows of the board, each with the number of its berths and their size.
std::vector<std::array<int32_t, 3>> Layout(Harbour& harbour) {
  // A changed number of slots builds the views anew, so they get a moment before they are
  // measured.
  harbour.Run(0.1);
  std::vector<std::array<int32_t, 3>> rows;
  for (ItemSlotsRowDunmarrows* row : harbour.Client().scenes.All<ItemSlotsRowDunmarrows>()) {
    const auto* first = As<engine::Rectangle>(row->transform->Child(0));
    // An entry is {berths, width, height}, with the size taken from the first berth of the row.
    // The casts cut fractions off, so a width of 188.9 is given as 188.
    rows.push_back({row->transform->ChildCount(), static_cast<int32_t>(first->Width()),
                    static_cast<int32_t>(first->Height())});
  }
  return rows;
}

TEST(MergeBoard, TwoCratesFallOpenAndMerge) {
  Harbour harbour;
  MessageRecorder messages(StaticType::UI);
  EXPECT_THAT(harbour.Levels(), ElementsAre(0, 0, 0, 0));
  EXPECT_EQ(harbour.Slots()->Spawns, 2);
  // Two crates are asked for at once and come down into berths 0 and 1. Both hold level 1, as the
  // merge below shows by making level 2.
  BehaviourBase::CaseGenerator()->Generate();
  BehaviourBase::CaseGenerator()->Generate();
  harbour.Run(0.5);
  harbour.Hand().Click(Harbour::Berth(0));
  EXPECT_EQ(messages.Count(Message::OpenBox), 0);  // it still falls
  // Together with the 0.5 seconds above this makes 1.2, by which time both crates have landed and
  // can be opened.
  harbour.Run(0.7);
  EXPECT_EQ(messages.Count(Message::LandingBox), 2);
  harbour.Hand().Click(Harbour::Berth(0));
  harbour.Hand().Click(Harbour::Berth(1));
  EXPECT_EQ(messages.Count(Message::OpenBox), 2);

  // A merge shows in two steps. Directly after the drop berth 0 is empty and berth 1 still holds
  // level 1; level 2 follows within the next 0.4 seconds.
  harbour.Drag(0, 1);
  EXPECT_THAT(harbour.Levels(), ElementsAre(0, 1, 0, 0));
  harbour.Run(0.4);
  EXPECT_THAT(harbour.Levels(), ElementsAre(0, 2, 0, 0));
  // The message carries the level of the unit that was made, 2, and not the level 1 of the two
  // that went into it.
  EXPECT_EQ(messages.Last(Message::MergeUnit).Get<int64_t>(), 2);
  auto* made = ExtensionsBase::GetData<DataUnitMerge>(ReferenceType::Units, "units.ship002");
  EXPECT_EQ(made->OwnNumber(), 1);
  EXPECT_EQ(messages.Last(Message::RequestPage).Get<Page>(), Page::NewResearch);
  int32_t splashes = 0;
  for (const auto* effect : harbour.Client().scenes.All<engine::ParticleSystem>()) {
    EXPECT_THAT(effect->object->name,
                testing::Not(testing::StartsWith("Spark")));  // it would fly across the window
    // The window covers what still splashes in the harbour.
    if (effect->object->IsActive() && effect->object->name.starts_with("Merge")) {
      EXPECT_TRUE(effect->transform->IsBelow(harbour.Client().scenes.First<PanelMain>()->effects));
      splashes++;
    }
  }
  EXPECT_EQ(splashes, 1);
}

TEST(MergeBoard, OtherLevelsSwapAndEmptyBerthsTakeUnitsAfterTheGuideAllowsIt) {
  // At step 14 of the guide, units of different levels already change places, 1 and 3 becoming 3
  // and 1, but a move into the empty berth 2 is refused and leaves the levels as they were.
  Harbour harbour({.step = 14});
  harbour.Put(0, 1);
  harbour.Put(1, 3);
  harbour.Drag(0, 1);
  EXPECT_THAT(harbour.Levels(), ElementsAre(3, 1, 0, 0));
  harbour.Drag(0, 2);
  EXPECT_THAT(harbour.Levels(), ElementsAre(3, 1, 0, 0));

  Harbour later;
  later.Put(0, 3);
  later.Drag(0, 2);
  EXPECT_THAT(later.Levels(), ElementsAre(0, 0, 3, 0));
}

TEST(MergeBoard, NoUnitIsLostWhenAMergeIsCutOff) {
  Harbour harbour;
  // Leaves a merge half done: two units of level 2 are dropped on each other, and berth 1 must
  // still read 2 afterwards. If it read 3 already, the interruptions below would have nothing to
  // cut off.
  const auto begin = [&] {
    harbour.CloseWindows();
    harbour.Slot(0)->SetUnit("", UnitAction::Removed);
    harbour.Put(0, 2);
    harbour.Put(1, 2);
    harbour.Drag(0, 1);
    ASSERT_THAT(harbour.Levels().at(1), 2);
  };
  // A new level may have added a berth.
  const auto ships = [&] {
    std::vector<int64_t> levels = harbour.Levels();
    // Empty berths count as level 0. Without them {0, 3, 0, 0} and {0, 3, 0, 0, 0} both become
    // {3}, so the number of berths doesn't matter.
    std::erase(levels, 0);
    return levels;
  };
  begin();
  harbour.Slots()->IncrementSlots(1);  // builds all views anew
  harbour.Run(0.1);
  EXPECT_THAT(ships(), ElementsAre(3));

  begin();
  // The profile is written while the merge is still pending, so the stored state has to be one
  // from which the ship of level 3 can be had.
  As<ProfileDunmarrows>(BehaviourBase::Profile())->SaveImmediate();
  harbour.Restart(1, true);
  EXPECT_THAT(ships(), ElementsAre(3));

  begin();
  // Unlike the round before, no explicit save comes ahead of this restart.
  harbour.Restart();
  EXPECT_THAT(ships(), ElementsAre(3));
}

TEST(MergeBoard, SharesThePierOutAmongItsBerths) {
  Harbour harbour;
  // Four berths make two rows of two, and each row's first berth is square.
  const auto four = Layout(harbour);
  ASSERT_EQ(four.size(), 2u);
  for (const auto& [count, width, height] : four) {
    EXPECT_EQ(count, 2);
    EXPECT_EQ(width, height);
  }
  const auto counts = [&](int64_t more) {
    // The increments add up over the calls: 4 + 2 gives 6 berths in two rows of three, and 6 + 20
    // stops at the limit of 15, laid out as 4, 4, 4 and 3.
    harbour.Slots()->IncrementSlots(more);
    std::vector<int32_t> found;
    for (const auto& row : Layout(harbour)) found.push_back(row[0]);
    return found;
  };
  EXPECT_THAT(counts(2), ElementsAre(3, 3));
  EXPECT_THAT(counts(20), ElementsAre(4, 4, 4, 3));
  // The least width a berth may have. It is checked on the fullest layout, whose rows of four
  // leave the least room for each berth; index 1 of an entry is the width.
  constexpr int32_t ship = 188;
  EXPECT_GE(Layout(harbour)[0][1], ship) << "it would reach into the next berth";
}

// Adds a berth after 0.7, 1.4 and 2.1 seconds, so the views are replaced while units are still on
// their way down. The board must outlive the coroutine, which keeps only the pointer.
Routine Grow(DataSlots* board) {
  for (int32_t i = 0; i < 3; i++) {
    co_await engine::Seconds(0.7f);
    board->IncrementSlots(1);
  }
}

// Nothing goes on falling that has been replaced.
TEST(MergeBoard, GrowsWhileSomethingComesDown) {
  Harbour harbour;
  harbour.Slot(0)->SetUnit("units.helicopter", UnitAction::Generated);
  harbour.Slot(1)->SetUnit(Harbour::UnitOfLevel(1), UnitAction::Generated);
  BehaviourBase::Coroutines()->StartStaticCoroutine(harbour.Slots(), Grow(harbour.Slots()));
  // Six seconds outlast the 2.1 that Grow needs, so the four berths have become seven by then.
  harbour.Run(6);
  EXPECT_EQ(harbour.Levels().size(), 7u);
}

TEST(MergeBoard, CratesStayWhereTheyLieWhenThePierGrows) {
  Harbour harbour;
  harbour.Slot(0)->SetUnit(Harbour::UnitOfLevel(1), UnitAction::Generated);
  // After 1.2 seconds the crate lies in its berth. The click below opens it only if the new views
  // show it lying there and don't let it fall once more.
  harbour.Run(1.2);
  harbour.Slots()->IncrementSlots(1);
  harbour.Run(0.1);
  harbour.Hand().Click(Harbour::Berth(0));
  EXPECT_EQ(harbour.Slot(0)->State, UnitState::Normal) << "it falls again";
}

TEST(MergeBoard, ShowsHowNearTheNextKindIs) {
  Harbour harbour;
  // The three levels go through the same berth one after the other, so berth 0 ends up with level
  // 3 beside the two units of level 4.
  for (int64_t level : {1, 2, 3}) harbour.Put(0, level);
  harbour.Put(1, 4);
  harbour.Put(2, 4);
  EXPECT_FLOAT_EQ(harbour.Client().scenes.First<PanelNextUnit>()->Progress(), 1.25f);
}

TEST(MergeBoard, NothingComesAfterTheBestKind) {
  Harbour harbour;
  auto* units = ExtensionsBase::GetDatas<DataUnitsMerge>(ReferenceType::Units);
  // Climbs until no unit has the next level, which finds the best one as long as the levels have
  // no gap.
  int64_t best = 1;
  while (units->OfLevel(best + 1)) best++;
  // Two of the best kind would call for the lesson about the bin.
  ExtensionsBase::GetData<DataTutorial>(ReferenceType::Tutorials, "tutorials.deleteShip")->SetCompleted();
  ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.gold")->Set(0);
  // Each level is put in turn, because the current unit stops below a level that was left out.
  for (int64_t level = 1; level <= best; level++) harbour.Put(0, level);
  EXPECT_EQ(harbour.Hand().Text("CurrentLevel"), std::to_string(best));
  EXPECT_EQ(harbour.Hand().Text("NextLevel"), "");
  EXPECT_FALSE(harbour.Hand().IsActive("Top/NextShip"));
  // With berths 2 and 3 taken, no crate finds room while isPairShown lets the time pass.
  harbour.Put(2, 1, UnitState::Busy);
  harbour.Put(3, 2, UnitState::Busy);
  // Whether an idle player is shown a pair to merge.
  const auto isPairShown = [&](int64_t level) {
    harbour.Put(0, level);
    harbour.Put(1, level);
    harbour.CloseWindows();
    harbour.Run(15);
    return harbour.Client().scenes.First<PanelIdle>()->hand->object->IsActive();
  };
  // A pair of the best kind can't become anything higher, so no hand shows it. The kind below it
  // is the highest that still merges, and its pair is shown.
  EXPECT_FALSE(isPairShown(best));
  EXPECT_TRUE(isPairShown(best - 1));
  // After the restart the panel is filled from what was stored and not by a change of level, and
  // it has to hide the next ship in that case too.
  harbour.Restart();
  harbour.Run(1);
  harbour.CloseWindows();
  EXPECT_FALSE(harbour.Hand().IsActive("Top/NextShip"));
}

TEST(MergeBoard, SellsUnitsThatGetDearerAsLongAsThereIsRoom) {
  Harbour harbour;
  auto* gold = ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.gold");
  auto* button = harbour.Hand().Get<engine::Button>("ButtonFastBuy");
  gold->Set(0);
  EXPECT_FALSE(button->interactable);
  gold->Set(10'000);
  EXPECT_TRUE(button->interactable);
  // The price paid last. It starts at 0, so the first ship must cost something and each later one
  // more than the one before.
  double last = 0;
  for (int32_t i = 0; i < 4; i++) {
    const double before = harbour.Gold();
    harbour.Hand().Click("ButtonFastBuy");
    harbour.Run(0.2);
    EXPECT_GT(before - harbour.Gold(), last);
    last = before - harbour.Gold();
    // Purchase i lands in berth i and is open at once, without a crate. Four of them fill the
    // pier.
    EXPECT_EQ(harbour.Slot(i)->State, UnitState::Normal);
  }
  const double before = harbour.Gold();
  harbour.Hand().Click("ButtonFastBuy");
  harbour.Run(1);
  EXPECT_TRUE(harbour.Hand().IsActive("ButtonFastBuy/NoRoom"));
  // A second click renews the notice. It still shows 2.5 seconds after the first click, but is
  // gone 2.5 seconds after the second, so the time runs from the latest one.
  harbour.Hand().Click("ButtonFastBuy");
  harbour.Run(1.5);
  EXPECT_TRUE(harbour.Hand().IsActive("ButtonFastBuy/NoRoom"));
  harbour.Run(1);
  EXPECT_FALSE(harbour.Hand().IsActive("ButtonFastBuy/NoRoom"));
  // Neither of the two refused clicks has cost gold.
  EXPECT_EQ(harbour.Gold(), before);
}

TEST(MergeBoard, ThrowsAwayWhatIsDroppedIntoTheBin) {
  Harbour harbour;
  harbour.Put(0, 2);
  MessageRecorder messages(StaticType::UI);
  const double gold = harbour.Gold();
  harbour.Hand().Press(Harbour::Berth(0));
  // A short move turns the press into a drag. The bin then needs a moment to grow, and its grown
  // part is the target of the next move.
  harbour.Hand().MoveBy({20, 0});
  harbour.Run(0.7);
  harbour.Hand().MoveTo("Bin/Grown/Back");
  EXPECT_TRUE(harbour.Hand().IsActive("Bin/Grown/Warning"));
  harbour.Hand().Release();
  EXPECT_THAT(harbour.Levels(), ElementsAre(0, 0, 0, 0));
  EXPECT_EQ(messages.Count(Message::UnitTrashed), 1);
  // Throwing a unit away pays nothing back.
  EXPECT_EQ(harbour.Gold(), gold);
}

// Unlike a finger, the mouse is still there when it does.
TEST(MergeBoard, TheBinShrinksAwayUnderTheMouse) {
  Harbour harbour;
  harbour.Put(0, 2);
  // Drives the mouse through engine::Input itself, in place of the Hand that the other tests use.
  // The position of the berth is taken first, since the moves start from it.
  auto& input = harbour.Client().Of<engine::Input>();
  const engine::Vector2 berth = harbour.Hand().Position(Harbour::Berth(0));
  input.MoveMouse(berth);
  harbour.Run(0.1);
  input.Press(engine::Key::Primary);
  harbour.Run(0.1);
  input.MoveMouse(berth + engine::Vector2{20, 0});
  harbour.Run(0.7);
  input.MoveMouse(harbour.Hand().Position("Bin/Grown/Back"));
  harbour.Run(0.1);
  input.Release(engine::Key::Primary);
  harbour.Run(1);
  EXPECT_THAT(harbour.Levels(), ElementsAre(0, 0, 0, 0));
  // The pointer hasn't moved since the release and is still where the grown bin was, yet the bin
  // has shrunk to nothing.
  EXPECT_EQ(harbour.Hand().Find("Bin/Grown")->transform->LocalScale().x, 0);
}

TEST(MergeBoard, OnlyTheFirstLargerShipAsksForARating) {
  Harbour harbour;
  MessageRecorder messages(StaticType::UI);
  // Merges two units of this level and tells whether a page that asks for a rating was requested.
  // Clearing the recorder first keeps requests of earlier levels out, and removing the result
  // frees berth 1 for the next call.
  const auto asks = [&](int64_t level) {
    messages.Clear();
    harbour.Put(0, level);
    harbour.Put(1, level);
    harbour.Drag(0, 1);
    harbour.CloseWindows();
    harbour.Slot(1)->SetUnit("", UnitAction::Removed);
    const std::vector<std::string> texts = messages.Texts();
    return std::ranges::any_of(
        texts, [](const std::string& text) { return text.starts_with("RequestPage RateUs"); });
  };
  for (int64_t level = 1; level < 5; level++) EXPECT_FALSE(asks(level)) << level;
  // Two ships of level 5 make the first of level 6. Merges that make levels 2 to 5 ask for
  // nothing.
  EXPECT_TRUE(asks(5));
  EXPECT_FALSE(asks(6)) << "three days have not passed";
}

}  // namespace
}  // namespace Morvik
