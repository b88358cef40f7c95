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
#include "projects/merge/board/ItemUnitDunmarrows.h"
#include "projects/merge/board/PanelNextUnit.h"
#include "projects/merge/data/units/DataUnitMerge.h"
#include "projects/merge/guide/PanelIdle.h"
#include "projects/merge/hud/PanelMain.h"
#include "tests/projects/merge/Harbour.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/RunUntil.h"
#include "ui/pages/Page.h"
#include "world/input/IDragAndDropController.h"

namespace Morvik {
namespace {

using testing::ElementsAre;

// Rows of the board, each with the number of its berths and their size.
std::vector<std::array<int32_t, 3>> Layout(Harbour& harbour) {
  harbour.Run(0.1);
  std::vector<std::array<int32_t, 3>> rows;
  for (ItemSlotsRowDunmarrows* row : harbour.Client().scenes.All<ItemSlotsRowDunmarrows>()) {
    const auto* first = As<engine::Rectangle>(row->transform->Child(0));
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
  BehaviourBase::CaseGenerator()->Generate();
  BehaviourBase::CaseGenerator()->Generate();
  harbour.Run(0.5);
  harbour.Hand().Click(Harbour::Berth(0));
  EXPECT_EQ(messages.Count(Message::OpenBox), 0);  // it still falls
  harbour.Run(0.7);
  EXPECT_EQ(messages.Count(Message::LandingBox), 2);
  harbour.Hand().Click(Harbour::Berth(0));
  harbour.Hand().Click(Harbour::Berth(1));
  EXPECT_EQ(messages.Count(Message::OpenBox), 2);

  harbour.Drag(0, 1);
  EXPECT_THAT(harbour.Levels(), ElementsAre(0, 1, 0, 0));
  harbour.Run(0.4);
  EXPECT_THAT(harbour.Levels(), ElementsAre(0, 2, 0, 0));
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
    std::erase(levels, 0);
    return levels;
  };
  begin();
  harbour.Slots()->IncrementSlots(1);  // builds all views anew
  harbour.Run(0.1);
  EXPECT_THAT(ships(), ElementsAre(3));

  begin();
  As<ProfileDunmarrows>(BehaviourBase::Profile())->SaveImmediate();
  harbour.Restart(1, true);
  EXPECT_THAT(ships(), ElementsAre(3));

  begin();
  harbour.Restart();
  EXPECT_THAT(ships(), ElementsAre(3));
}

TEST(MergeBoard, SharesThePierOutAmongItsBerths) {
  Harbour harbour;
  const auto four = Layout(harbour);
  ASSERT_EQ(four.size(), 2u);
  for (const auto& [count, width, height] : four) {
    EXPECT_EQ(count, 2);
    EXPECT_EQ(width, height);
  }
  const auto counts = [&](int64_t more) {
    harbour.Slots()->IncrementSlots(more);
    std::vector<int32_t> found;
    for (const auto& row : Layout(harbour)) found.push_back(row[0]);
    return found;
  };
  EXPECT_THAT(counts(2), ElementsAre(3, 3));
  EXPECT_THAT(counts(20), ElementsAre(4, 4, 4, 3));
  constexpr int32_t ship = 188;
  EXPECT_GE(Layout(harbour)[0][1], ship) << "it would reach into the next berth";
}

TEST(MergeBoard, LeavesTheLastBerthToWhoeverShopsOrDragsAShip) {
  Harbour harbour;
  for (int32_t berth = 0; berth < 3; berth++) harbour.Put(berth, berth + 1);
  harbour.Open({Page::Shop});
  BehaviourBase::CaseGenerator()->AddToQueue(1);
  harbour.Run(2);
  EXPECT_TRUE(harbour.Slot(3)->IsEmpty());
  harbour.Open({Page::UnitFreeUpgrade, Page::Shop, harbour.Slot(0)});  // the shop's own offer
  harbour.Run(2);
  EXPECT_TRUE(harbour.Slot(3)->IsEmpty());
  harbour.CloseWindows();
  EXPECT_FALSE(harbour.Slot(3)->IsEmpty());

  harbour.Slot(3)->SetUnit("", UnitAction::Removed);
  auto* ship = harbour.Client().scenes.First<ItemUnitDunmarrows>();
  BehaviourBase::DragAndDrop()->StartDragObject(ship);
  BehaviourBase::CaseGenerator()->AddToQueue(1);
  harbour.Run(2);
  EXPECT_TRUE(harbour.Slot(3)->IsEmpty());
  BehaviourBase::DragAndDrop()->EndDragObject(ship);
  harbour.Run(1);
  EXPECT_FALSE(harbour.Slot(3)->IsEmpty());
}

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
  harbour.Run(6);
  EXPECT_EQ(harbour.Levels().size(), 7u);
}

TEST(MergeBoard, CratesStayWhereTheyLieWhenThePierGrows) {
  Harbour harbour;
  harbour.Slot(0)->SetUnit(Harbour::UnitOfLevel(1), UnitAction::Generated);
  harbour.Run(1.2);
  harbour.Slots()->IncrementSlots(1);
  harbour.Run(0.1);
  harbour.Hand().Click(Harbour::Berth(0));
  EXPECT_EQ(harbour.Slot(0)->State, UnitState::Normal) << "it falls again";
}

TEST(MergeBoard, ShowsHowNearTheNextKindIsAndWhatBringsItNearer) {
  Harbour harbour;
  const auto advice = [&] {
    std::vector<std::string> shown;
    for (const std::string text : {"Hint", "Ready", "Crate", "Homecoming", "Room"}) {
      if (harbour.Hand().IsActive("NextShip/Progress/" + text)) shown.push_back(text);
    }
    return shown;
  };
  const auto called = [&] {
    std::vector<int32_t> berths;
    for (int32_t berth = 0; berth < 4; berth++) {
      const auto* ship = harbour.Hand().Find(Harbour::Berth(berth))->GetBelow<ItemUnitDunmarrows>();
      if (ship && ship->returnCallMark->object->IsActive()) berths.push_back(berth);
    }
    return berths;
  };
  for (int64_t level : {1, 2, 3}) harbour.Put(0, level);
  harbour.Put(1, 4);
  EXPECT_THAT(advice(), ElementsAre("Hint"));
  harbour.Put(2, 1, UnitState::Hidden);
  EXPECT_THAT(advice(), ElementsAre("Crate"));
  harbour.Put(2, 4, UnitState::Hidden);
  EXPECT_THAT(advice(), ElementsAre("Crate"));
  EXPECT_THAT(called(), testing::IsEmpty());
  harbour.Slot(2)->SetState(UnitState::Busy);
  EXPECT_THAT(advice(), ElementsAre("Homecoming"));
  EXPECT_THAT(called(), ElementsAre(2));
  harbour.Put(3, 3);
  EXPECT_THAT(advice(), ElementsAre("Homecoming")) << "the best two come before the others";
  harbour.Slot(1)->SetState(UnitState::Busy);
  EXPECT_THAT(advice(), ElementsAre("Homecoming"));
  harbour.Slot(1)->SetState(UnitState::Normal);
  harbour.Slot(2)->SetState(UnitState::Normal);
  EXPECT_THAT(advice(), ElementsAre("Ready"));
  EXPECT_THAT(called(), testing::IsEmpty());
  EXPECT_FLOAT_EQ(harbour.Client().scenes.First<PanelNextUnit>()->Progress(), 1.5f);
  for (int32_t berth = 0; berth < 4; berth++) harbour.Put(berth, berth + 1);
  EXPECT_THAT(advice(), ElementsAre("Room"));
  harbour.Put(0, 3, UnitState::Busy);
  EXPECT_THAT(advice(), ElementsAre("Homecoming"));
  EXPECT_THAT(called(), ElementsAre(0));
  harbour.Put(0, 2, UnitState::Busy);
  EXPECT_THAT(advice(), ElementsAre("Homecoming"));
  harbour.Put(3, 1, UnitState::Hidden);
  EXPECT_THAT(advice(), ElementsAre("Crate")) << "two small ships can wait until all crates are open";
}

// Whatever else can be merged.
TEST(MergeBoard, AFullBarLeadsToTheNextKind) {
  struct Case {
    const char* name;
    std::vector<std::pair<int64_t, UnitState>> ships;
    const char* advice;
  };
  constexpr UnitState open = UnitState::Normal, closed = UnitState::Hidden, away = UnitState::Busy;
  const Case cases[] = {
      {"one in a crate", {{5, closed}, {5, away}, {2, open}, {2, open}}, "Crate"},
      {"both away", {{5, away}, {5, away}, {2, open}, {2, open}, {1, closed}}, "Homecoming"},
      {"smaller ones away",
       {{5, open}, {4, away}, {4, away}, {2, open}, {2, open}, {1, closed}},
       "Homecoming"},
      {"four in crates", {{4, closed}, {4, closed}, {4, closed}, {4, closed}, {2, away}, {2, away}}, "Crate"},
      {"a smaller pair completes it", {{5, away}, {4, open}, {4, open}, {1, closed}}, "Ready"},
      {"a third one is in a crate", {{5, closed}, {5, open}, {5, open}}, "Ready"},
      {"a third one is away", {{5, away}, {5, open}, {5, closed}}, "Crate"},
      {"a long way", {{5, open}, {4, open}, {3, open}, {2, open}, {2, open}}, "Ready"},
      {"not full", {{5, closed}, {4, open}, {2, open}, {2, open}}, "Hint"},
  };
  for (const Case& test : cases) {
    SCOPED_TRACE(test.name);
    Harbour harbour;
    harbour.Slots()->IncrementSlots(4);
    for (int64_t level = 1; level <= 5; level++) harbour.Put(0, level);
    harbour.Slot(0)->SetUnit("", UnitAction::Removed);
    for (size_t berth = 0; berth < test.ships.size(); berth++)
      harbour.Put(static_cast<int32_t>(berth), test.ships[berth].first, test.ships[berth].second);
    harbour.Run(0.1);
    EXPECT_TRUE(harbour.Hand().IsActive(std::string("NextShip/Progress/") + test.advice));
  }
}

TEST(MergeBoard, NothingComesAfterTheBestKind) {
  Harbour harbour;
  auto* units = ExtensionsBase::GetDatas<DataUnitsMerge>(ReferenceType::Units);
  int64_t best = 1;
  while (units->OfLevel(best + 1)) best++;
  // Two of the best kind would call for the lesson about the bin.
  ExtensionsBase::GetData<DataTutorial>(ReferenceType::Tutorials, "tutorials.deleteShip")->SetCompleted();
  ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.gold")->Set(0);
  for (int64_t level = 1; level <= best; level++) harbour.Put(0, level);
  EXPECT_EQ(harbour.Hand().Text("CurrentLevel"), std::to_string(best));
  EXPECT_EQ(harbour.Hand().Text("NextLevel"), "");
  EXPECT_FALSE(harbour.Hand().IsActive("NextShip/Progress/Ready"));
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
  EXPECT_FALSE(isPairShown(best));
  EXPECT_TRUE(isPairShown(best - 1));
}

TEST(MergeBoard, ShowsAnIdlePlayerHowToMakeRoomOnAFullPier) {
  struct Case {
    const char* name;
    int64_t first;
    UnitState state;
    int32_t shown;  // the berth from which the hand starts
  };
  for (const Case& test : {Case{"the smallest ship goes into the bin", 2, UnitState::Normal, 0},
                           Case{"a ship comes home to its equal", 3, UnitState::Normal, 2},
                           Case{"a crate may hold an equal", 3, UnitState::Hidden, 0}}) {
    SCOPED_TRACE(test.name);
    Harbour harbour;
    harbour.Put(0, test.first, test.state);
    harbour.Put(1, 4, UnitState::Busy);
    harbour.Put(2, 3, UnitState::Busy);
    harbour.Put(3, 5);
    harbour.CloseWindows();
    const engine::Image* hand = harbour.Client().scenes.First<PanelIdle>()->hand;
    RunUntil(
        harbour.Client(), "the hand comes", [&] { return hand->object->IsActive(); }, 15);
    const auto* berth = harbour.Hand().Find(Harbour::Berth(test.shown));
    EXPECT_LT((hand->transform->Position() - berth->transform->Position()).Length(), 0.1f);
  }
}

TEST(MergeBoard, SendsTheBestShipOutBeforeItCallsASmallerOneHome) {
  for (const bool isBestAshore : {true, false}) {
    SCOPED_TRACE(isBestAshore);
    Harbour harbour;
    harbour.Put(0, isBestAshore ? 5 : 2);
    harbour.Put(1, 3, UnitState::Busy);
    harbour.Put(2, 3);
    harbour.Put(3, 1);
    harbour.CloseWindows();
    const engine::Image* hand = harbour.Client().scenes.First<PanelIdle>()->hand;
    RunUntil(
        harbour.Client(), "the hand comes", [&] { return hand->object->IsActive(); }, 15);
    const auto* berth = harbour.Hand().Find(Harbour::Berth(isBestAshore ? 0 : 1));
    EXPECT_LT((hand->transform->Position() - berth->transform->Position()).Length(), 0.1f);
  }
}

TEST(MergeBoard, CallsTheBestShipsHomeWhenTheyMakeANewOne) {
  for (const bool isNew : {true, false}) {
    SCOPED_TRACE(isNew);
    Harbour harbour;
    harbour.Slots()->IncrementSlots(4);
    if (!isNew) harbour.Put(2, 4);
    harbour.Slot(2)->SetUnit("", UnitAction::Removed);
    harbour.Put(0, 3, UnitState::Busy);
    harbour.Put(1, 3, UnitState::Busy);
    harbour.CloseWindows();
    harbour.Run(15);
    const engine::Image* hand = harbour.Client().scenes.First<PanelIdle>()->hand;
    const engine::Vector3 berth = harbour.Hand().Find(Harbour::Berth(0))->transform->Position();
    EXPECT_EQ(hand->transform->Position().DistanceTo(berth) < 1, isNew);
  }
}

TEST(MergeBoard, SellsUnitsThatGetDearerAsLongAsThereIsRoom) {
  Harbour harbour;
  auto* gold = ExtensionsBase::GetData<DataResource>(ReferenceType::Resources, "resources.gold");
  auto* button = harbour.Hand().Get<engine::Button>("ButtonFastBuy");
  gold->Set(0);
  EXPECT_FALSE(button->interactable);
  gold->Set(10'000);
  EXPECT_TRUE(button->interactable);
  double last = 0;
  for (int32_t i = 0; i < 4; i++) {
    const double before = harbour.Gold();
    harbour.Hand().Click("ButtonFastBuy");
    harbour.Run(0.2);
    EXPECT_GT(before - harbour.Gold(), last);
    last = before - harbour.Gold();
    EXPECT_EQ(harbour.Slot(i)->State, UnitState::Normal);
  }
  const double before = harbour.Gold();
  harbour.Hand().Click("ButtonFastBuy");
  harbour.Run(1);
  EXPECT_TRUE(harbour.Hand().IsActive("ButtonFastBuy/NoRoom"));
  harbour.Hand().Click("ButtonFastBuy");
  harbour.Run(1.5);
  EXPECT_TRUE(harbour.Hand().IsActive("ButtonFastBuy/NoRoom"));
  EXPECT_EQ(harbour.Hand().Text("ButtonFastBuy/NoRoom/Text"), "Pier full: merge two ships");
  harbour.Run(1);
  EXPECT_FALSE(harbour.Hand().IsActive("ButtonFastBuy/NoRoom"));
  EXPECT_EQ(harbour.Gold(), before);

  const auto advice = [&] {
    harbour.Hand().Click("ButtonFastBuy");
    harbour.Run(0.2);
    return harbour.Hand().Text("ButtonFastBuy/NoRoom/Text");
  };
  // A crate makes no room by itself, so it only counts when no two ships are alike.
  harbour.Slot(0)->State = UnitState::Hidden;
  EXPECT_EQ(advice(), "Pier full: merge two ships");
  for (int32_t i = 0; i < 4; i++) harbour.Put(i, i + 2);
  harbour.CloseWindows();
  harbour.Slot(0)->State = UnitState::Hidden;
  EXPECT_EQ(advice(), "Pier full: look for a pair in the crates");
  harbour.Slot(0)->State = UnitState::Normal;
  EXPECT_EQ(advice(), "Pier full: drag a ship down into the red bin");
}

TEST(MergeBoard, ThrowsAwayWhatIsDroppedIntoTheBin) {
  Harbour harbour;
  harbour.Put(0, 2);
  MessageRecorder messages(StaticType::UI);
  const double gold = harbour.Gold();
  harbour.Hand().Press(Harbour::Berth(0));
  harbour.Hand().MoveBy({20, 0});
  harbour.Run(0.7);
  harbour.Hand().MoveTo("Bin/Grown/Back");
  EXPECT_TRUE(harbour.Hand().IsActive("Bin/Grown/Warning"));
  harbour.Hand().Release();
  EXPECT_THAT(harbour.Levels(), ElementsAre(0, 0, 0, 0));
  EXPECT_EQ(messages.Count(Message::UnitTrashed), 1);
  EXPECT_EQ(harbour.Gold(), gold);
}

// Unlike a finger, the mouse is still there when it does.
TEST(MergeBoard, TheBinShrinksAwayUnderTheMouse) {
  Harbour harbour;
  harbour.Put(0, 2);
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
  EXPECT_EQ(harbour.Hand().Find("Bin/Grown")->transform->LocalScale().x, 0);
}

TEST(MergeBoard, OnlyTheFirstLargerShipAsksForARating) {
  Harbour harbour;
  harbour.HurryWindows();
  MessageRecorder messages(StaticType::UI);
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
  EXPECT_TRUE(asks(5));
  EXPECT_FALSE(asks(6)) << "three days have not passed";
}

}  // namespace
TEST(MergeBoard, OnAFullPierAFreedBerthIsThePlayersForAWhile) {
  Harbour harbour;
  for (int32_t berth = 0; berth < 4; berth++) harbour.Put(berth, berth < 2 ? 5 : berth);
  harbour.Run(20);  // a crate waits
  harbour.Drag(0, 1);
  harbour.Run(20);  // while a window shows the new ship
  EXPECT_TRUE(harbour.Slot(0)->IsEmpty());
  harbour.CloseWindows();
  harbour.Run(3);
  EXPECT_TRUE(harbour.Slot(0)->IsEmpty());
  harbour.Run(5);
  EXPECT_EQ(harbour.Slot(0)->State, UnitState::Hidden);
}

}  // namespace Morvik
