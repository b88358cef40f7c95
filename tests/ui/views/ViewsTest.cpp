/*
 * Checks how a view plays its animation sets, how it treats calls that overlap, and how it finds
 * and changes its widgets. A helper builds a view from JSON fields and records completed events in
 * order, so a test can compare both the positions over time and the reports. Waits are chosen
 * between the ends of sequences, which makes the durations in the JSON part of the checks. The
 * last test needs no running UI and lets the content checker read a faulty file.
 */
#include <gmock/gmock.h>

#include <set>
#include <span>
#include <string>
#include <vector>

#include "engine/content/ContentChecker.h"
#include "engine/graphics/Texture.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/layout/Rectangle.h"
#include "tests/support/ContentFolder.h"
#include "tests/ui/UiTest.h"
#include "ui/views/UTView.h"

namespace Morvik {

namespace {

using testing::ElementsAre;
using Event = UIAnimationEvent;

class ViewsTest : public UiTest {
 protected:
  // With the images A and B, and the text Words.
  void MakeView(const std::string& fields) {
    // C sits in a nested view, which lets tests check that the outer view does not count it among
    // its own widgets.
    view = Make<UTView>("View",
                        R"("UTView": {)" + fields + R"(}, "children": {"A": {"Image": {}}, "B": {"Image": {}},
        "Words": {"Label": {"text": "old"}}, "Inner": {"UTView": {}, "children": {"C": {"Image": {}}}}})");
    view->OnAnimationCompleted.Add(view, [this](UTView*, Event event) { reports.push_back(event); });
  }
  // Starts Open and Close without a frame between them, so the mode alone decides what happens.
  // Open moves A for 0.4 seconds and Close moves B for 0.2, so the order of the reports tells
  // whether they ran together.
  void MakeOpenAndClose(const std::string& mode) {
    MakeView(
        R"("superposition": ")" + mode +
        R"(", "sets": [["Open", [["Move", "A", {"x": 100}, 0.4]]], ["Close", [["Move", "B", {"x": 100}, 0.2]]]])");
    view->PlayAnimation(Event::Open);
    view->PlayAnimation(Event::Close);
  }
  float X(const std::string& widget) { return view->GetWidget(widget)->Rect()->AnchoredPosition().x; }

  UTView* view = nullptr;
  std::vector<Event> reports;
};

TEST_F(ViewsTest, StackPlaysOneAfterTheOther) {
  MakeOpenAndClose("Stack");
  // 0.38 seconds is just short of the 0.4 that Open takes, so Close must not have begun. At 0.48
  // it is under way, and at 0.68 both are over.
  driver.Wait(0.38);
  EXPECT_EQ(X("B"), 0);
  driver.Wait(0.1);
  EXPECT_THAT(reports, ElementsAre(Event::Open));
  EXPECT_GT(X("B"), 0);
  driver.Wait(0.2);
  EXPECT_THAT(reports, ElementsAre(Event::Open, Event::Close));
}

TEST_F(ViewsTest, MergePlaysBoth) {
  MakeOpenAndClose("Merge");
  driver.Wait(0.5);
  // Both start together, so the shorter Close is reported first.
  EXPECT_THAT(reports, ElementsAre(Event::Close, Event::Open));
}

TEST_F(ViewsTest, BreakNeverReportsWhatItKills) {
  MakeOpenAndClose("Break");
  driver.Wait(0.5);
  EXPECT_THAT(reports, ElementsAre(Event::Close));
  // Open is killed before its first frame, so A has not moved at all.
  EXPECT_EQ(X("A"), 0);
  EXPECT_FALSE(view->IsAnimating());
}

TEST_F(ViewsTest, AKilledViewForgetsAllAndPlaysAgain) {
  MakeOpenAndClose("Stack");
  view->KillAnimations();
  view->GetSet(Event::Open)->enabled = false;  // would be reported when the frame ends
  view->PlayAnimation(Event::Open);
  view->KillAnimations();
  driver.Wait(0.5);
  EXPECT_THAT(reports, ElementsAre());
  // Killing leaves the view usable: a set played afterwards runs and reports as usual.
  view->PlayAnimation(Event::Close);
  driver.Wait(0.3);
  EXPECT_THAT(reports, ElementsAre(Event::Close));
}

TEST_F(ViewsTest, TheLaterOfTwoEqualSequencesReports) {
  MakeView(R"("sets": [["Open", [["Move", "A", {"x": 1}, 0.5], ["Move", "B", {"x": 1}, 0.5]]]])");
  view->PlayAnimation(Event::Open);
  // Both sequences last 0.5 seconds and the later one, that of B, carries the report. Losing A
  // must therefore not lose the event.
  engine::Scenes::Destroy(driver.Find("A"));  // and with it its sequence
  driver.Wait(0.6);
  EXPECT_THAT(reports, ElementsAre(Event::Open));
}

TEST_F(ViewsTest, CompletingEndsEverySequence) {
  MakeView(
      R"("sets": [["Open", [["Move", "A", {"x": 1}, 1], ["Move", "B", {"x": 2}, 2], ["Move", "Words", {"x": 3}, 1]]]])");
  view->PlayAnimation(Event::Open);
  // The items last up to 2 seconds, but no frame is run: all end values and the single report must
  // be there when the call returns.
  view->CompleteAnimations();
  EXPECT_THAT((std::vector{X("A"), X("B"), X("Words")}), ElementsAre(1, 2, 3));
  EXPECT_THAT(reports, ElementsAre(Event::Open));
}

TEST_F(ViewsTest, ACycleRunsUntilItIsStoppedAndLetsOthersIn) {
  MakeView(R"("sets": [{"evnt": "Hold", "cyclic": true, "items": [["Move", "A", {"x": 1}, 0.2]]}])");
  // Click has no set here, and its two calls give a single report. The first Hold makes way for
  // what waits behind it; the last one goes on until it is stopped.
  view->PlayAnimation(Event::Hold);
  view->PlayAnimation(Event::Click);
  view->PlayAnimation(Event::Click);
  view->PlayAnimation(Event::Hold);
  driver.Wait(0.3);
  view->StopCyclicAnimations();
  driver.Wait(1);
  EXPECT_THAT(reports, ElementsAre(Event::Hold, Event::Click, Event::Hold));
  EXPECT_FALSE(view->IsAnimating());
}

TEST_F(ViewsTest, ItemsLoopChainAndWait) {
  // Loops share the whole time: 0.9 seconds in 3 loops is 0.3 each, there, back and there again,
  // and 0 loops still plays once. Moves of one widget form a chain, so the relative 60 starts at
  // 30 and ends at 90, while its Scale and other widgets run beside it. A delay of the set holds
  // back all its items: after 0.6 seconds the move of A is 0.1 into its 0.2, at 10.
  const struct {
    std::string set;
    std::vector<float> a, b;  // x after each 0.3 seconds
  } cases[] = {
      {R"("items": [{"type": "Move", "target": "A", "newValue": {"x": 90}, "time": 0.9, "loops": 3}])",
       {90, 0, 90, 90},
       {}},
      {R"("items": [{"type": "Move", "target": "A", "newValue": {"x": 90}, "time": 0.6, "loops": 0}])",
       {45, 90},
       {}},
      {R"("items": [["Move", "A", {"x": 30}, 0.3], {"type": "Move", "target": "A", "newValue": {"x": 60}, "time": 0.6, "relative": true},
                    ["Scale", "A", {"x": 2, "y": 2}, 0.3], ["Move", "B", {"x": 5}]])",
       {30, 60, 90},
       {5}},
      {R"("delay": 0.5, "items": [["Move", "A", {"x": 20}, 0.2], ["Move", "B", {"x": 5}]])",
       {0, 10, 20},
       {0, 5}},
      {R"("items": [{"type": "Move", "target": "A", "newValue": {"x": 30}, "time": 0.3, "indexBasedDelay": 0.15}])",
       {0, 30},
       {}},
  };
  for (const auto& [set, a, b] : cases) {
    SCOPED_TRACE(set);
    // Index 2 matters to the last case: 2 * 0.15 delays its move by 0.3 seconds, so the first
    // reading is still 0.
    MakeView(R"("index": 2, "sets": [{)" + set + "}]");
    view->PlayAnimation(Event::Open);
    for (size_t i = 0; i < a.size(); i++) {
      driver.Wait(0.3);
      EXPECT_NEAR(X("A"), a[i], 0.1);
      // The list for B may be shorter than that for A; later readings of B are then not compared.
      if (i < b.size()) {
        EXPECT_NEAR(X("B"), b[i], 0.1);
      }
      EXPECT_EQ(view->GetWidget("A")->Scale().x, set.find("Scale") != set.npos ? 2 : 1);
    }
  }
}

TEST_F(ViewsTest, RandomEndsLieBetweenTheStartAndTheValue) {
  MakeView(R"("sets": [["Open", [{"type": "Move", "target": "A", "newValue": {"x": 60}, "random": true}]]])");
  std::set<float> ends;
  for (int i = 0; i < 5; i++) {
    // The end is drawn between the current place and 60, so A must go back to 50 before each
    // round, or the range would shrink.
    view->GetWidget("A")->SetXPos(50);
    view->PlayAnimation(Event::Open);
    driver.Frame();
    EXPECT_THAT(X("A"), testing::AllOf(testing::Ge(50), testing::Lt(60)));
    ends.insert(X("A"));
  }
  EXPECT_GT(ends.size(), 1u);
}

TEST_F(ViewsTest, ItemsThatCannotPlayAreSkipped) {
  MakeView(
      R"("sets": [["Open", [["Color", "Entire", {}, 1], ["Size", "Entire"], ["Alpha", "Entire", {}, 1], ["Move", "C", {}, 1], ["Move", "A", {"x": 7}, 0.1]]]])");
  // Three messages starting with the names of the view and the set are expected. C belongs to the
  // inner view and cannot be reached from here. The last item still plays, and the set is reported
  // as complete.
  engine::ExpectedError error("View, Open: ", 3);
  view->PlayAnimation(Event::Open);
  driver.Wait(0.2);
  EXPECT_EQ(X("A"), 7);
  EXPECT_THAT(reports, ElementsAre(Event::Open));
}

TEST_F(ViewsTest, SetsAreTimedFromWhatWasAuthored) {
  MakeView(
      R"("sets": [["Open", [["Move", "A", {}, 0.2, "Linear", 0.1], ["Move", "A", {}, 0.3], ["Scale", "A", {}, 0.5]]]])");
  UTAnimation* set = view->GetSet(Event::Open);
  // The two moves of A follow each other: 0.1 delay + 0.2 + 0.3 = 0.6, longer than the Scale of
  // 0.5 beside them.
  EXPECT_FLOAT_EQ(set->TotalTime(), 0.6f);
  set->SetTime(2, true);
  set->SetTime(3, true);
  // Factors do not pile up: 0.3 * 3 = 0.9, and not 0.3 * 2 * 3 = 1.8.
  EXPECT_FLOAT_EQ(set->AnimationItem(1)->time, 0.9f);
  // The inner view has no widget A, so the copied item falls back to the view as a whole.
  EXPECT_EQ(set->Clone(driver.Get<UTView>("Inner"))->AnimationItem(0)->target, "Entire");
}

TEST_F(ViewsTest, WidgetsAreFoundByName) {
  MakeView("");
  EXPECT_EQ(view->Widgets().size(), 3u);
  EXPECT_EQ(view->GetWidget("C"), nullptr);
  view->SetWidget("Words", "new");
  // The new string becomes the key of the label, while the text on display stays as it was.
  EXPECT_EQ(view->GetWidget("Words")->Key(), "new");
  EXPECT_EQ(driver.Text("Words"), "old");
  view->SetWidget("A", engine::Vector2{-5, 20});
  // A negative side is raised to 0.
  EXPECT_EQ(view->GetWidget("A")->Size(), (engine::Vector2{0, 20}));
  view->EnableWidget("", false);
  EXPECT_FALSE(driver.IsActive("A"));
}

TEST_F(ViewsTest, ABrokenPictureLeavesTheOldOne) {
  MakeView("");
  const std::string png = engine::Texture::Create(3, 2)->EncodePng();
  const std::vector<uint8_t> bytes(png.begin(), png.end());
  view->SetWidget("A", bytes, true);
  // A PNG has 8 bytes of signature before its header chunk, so 20 bytes end inside that header and
  // cannot be decoded. The width of 3 shows that the first picture is still in place.
  view->SetWidget("A", std::span(bytes).first(20), true);
  EXPECT_EQ(view->GetWidget("A")->Image()->Sprite()->texture->width, 3);
}

TEST(ViewRules, FindWhatCannotPlay) {
  engine::ContentFolder folder;
  // One file with four mistakes: Alpha on a view without a Group, two children called A, a move of
  // a missing B, and a second set for Open. The checker is expected to report them in this order.
  folder.Write(
      "common/View.json",
      R"({"Rectangle": {}, "UTView": {"sets": [["Open", [["Alpha"], ["Move", "A"], ["Move", "B"]]], ["Open"]]},
      "children": {"A": [{"Image": {}}, {"Image": {}}]}})");
  using testing::HasSubstr;
  EXPECT_THAT(engine::ContentChecker::Check(folder.Path()),
              ElementsAre(HasSubstr("needs a Group"), HasSubstr("2 widgets are named \"A\""),
                          HasSubstr("0 widgets are named \"B\""), HasSubstr("two sets for Open")));
}

}  // namespace

}  // namespace Morvik
