/*
 * Checks the caption on the button of long work: the time that is left, and the reason why a tap
 * failed. The first test builds a button for a lever by hand and drives the work directly; the
 * others use a fixture that repairs by key presses, like a player. Times are read back from the
 * caption's text, so they are rounded to seconds, and the expectations leave some room for that.
 */
#include <gmock/gmock.h>

#include <cstdint>
#include <functional>
#include <string>

#include "combat/interaction/IContextObject.h"
#include "combat/interaction/IInteractiveProcessor.h"
#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "combat/quests/IQuest.h"
#include "combat/quests/IQuestDispatcher.h"
#include "combat/quests/IQuestObject.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/messages/Message.h"
#include "core/services/StaticType.h"
#include "engine/device/Key.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "projects/skelvane/screens/hud/PanelBattleSkelvane.h"
#include "projects/skelvane/screens/markers/ItemContextSkelvane.h"
#include "tests/projects/skelvane/units/UnitMatch.h"
#include "tests/support/MessageRecorder.h"
#include "ui/lists/UIItemType.h"
#include "units/bots/IInterestPointAI.h"

namespace Morvik {
namespace {

TEST(HuntHud, TheButtonOfLongWorkSaysHowLongItStillTakes) {
  UnitMatch match;
  InteractiveSimpleBehaviour* lever = match.PutLever(match.PlaceOf(0) + engine::Vector3{0, 0, 1});
  lever->textKey = "use_open_gates";
  // Must admit more than one, since a second unit joins the work at the end.
  lever->maxActors = 3;
  match.Run(0.2);
  auto* hud = match.Client(0).driver.Get<PanelBattleSkelvane>("Hud(Clone)");
  auto* button =
      ExtensionMethods::Create<ItemContextSkelvane>(UIItemType::ItemContext, hud->rootContext, {lever});
  IInteractiveProcessor* work = lever->Processors().front();
  work->SetBaseTime(60);
  lever->OnSetVisible()(true);
  match.Unit(0)->StartUse(lever, 1);
  EXPECT_EQ(button->caption->Text(), "Open");
  match.Run(2.2);
  // 2.2 of the 60 seconds have passed, which leaves 57.8; the caption may say 58 or 59.
  EXPECT_THAT(button->caption->Text(), testing::MatchesRegex("Open   00:5[89]"));

  work->ForceTimer(0.5f);  // a leap, like after a tap
  match.Run(0.7);
  // Half of 60 is 30, and 0.7 seconds later 29.3 are left.
  EXPECT_THAT(button->caption->Text(), testing::MatchesRegex("Open   00:(29|30)"));

  match.Move(1, match.PlaceOf(0) + engine::Vector3{1, 0, 0});
  match.Unit(1)->StartUse(lever, 1);
  match.Run(1.6);
  // The 29.3 seconds lose 3.2 while two work for 1.6, and the other 26.1 take the two of them
  // about 13.
  EXPECT_THAT(button->caption->Text(), testing::MatchesRegex("Open   00:1[34]")) << "two need half the time";
}

// Mona at a generator of the field.
class Repair : public HuntMatch {
 public:
  Repair() {
    auto* quests = BehaviourBase::QuestDispatcher();
    thing_ = As<InteractiveSimpleBehaviour>(
        quests->GetQuestByID("quests.fixMain")->Objects().front()->InterestPoint());
    thing_->Processors().front()->SetBaseTime(60);
    Move(0, thing_->TransformInterest()->Position());
    Run(0.6);
    Press(engine::Key::E);
  }

  void Press(engine::Key key) { Client(0).driver.Press(key); }
  ItemContextSkelvane* Button() {
    for (ItemContextSkelvane* each : Client(0).scenes.All<ItemContextSkelvane>()) {
      if (each->Context() == As<IContextObject>(thing_)) return each;
    }
    return nullptr;
  }
  std::string Caption() { return Button()->caption->Text(); }
  // Takes the last two characters, so "00:42" gives 42 and "01:05" gives 5. The caption must end
  // with the time; std::stoi throws if there are no digits.
  int32_t SecondsLeft() {
    const std::string text = Caption();
    return std::stoi(text.substr(text.size() - 2));
  }

 private:
  InteractiveSimpleBehaviour* thing_ = nullptr;
};

TEST(HuntHud, TheTimeThatIsLeftDoesNotLeapWhenThePlayerConcentratesOrStops) {
  Repair match;
  match.Run(3);
  int32_t before = match.SecondsLeft();
  EXPECT_GT(before, 20);
  match.Press(engine::Key::Digit1);
  // The time may stand still or fall by up to 4 in each second: after 50, a reading from 46 to 50
  // passes, but 51 or 45 fails.
  for (int32_t second = 0; second < 15; second++) {
    match.Run(1);
    const int32_t left = match.SecondsLeft();
    EXPECT_LE(left, before);
    EXPECT_GT(left, before - 5);
    before = left;
  }
}

TEST(HuntHud, TheTimeThatIsLeftIsRightFromTheBeginningForWhoeverConcentratesAtOnce) {
  // Each wait gets its own match, as concentrating must happen at a different moment of a fresh
  // repair.
  for (const double wait : {0.3, 0.7, 1.2}) {
    Repair match;
    match.Run(wait);
    match.Press(engine::Key::Digit1);
    // The caption has no time at first, and SecondsLeft needs one.
    match.RunUntil("it is shown", [&] { return match.Caption().find(':') != std::string::npos; });
    EXPECT_THAT(match.Caption(), testing::HasSubstr("00:"));
    const int32_t first = match.SecondsLeft();
    match.Run(2);
    // While he concentrates, 2 seconds take about 4 off: a first reading of 40 must be followed by
    // one from 38 to 34.
    EXPECT_NEAR(match.SecondsLeft(), first - 4, 2) << wait;
  }
}

TEST(HuntHud, WhoeverTapsAtTheWrongMomentReadsWhy) {
  Repair match;
  match.Run(0.5);
  match.Press(engine::Key::E);
  EXPECT_EQ(match.Caption(), "Too early! Time lost");
  // The reason for the failed tap must have made room for the usual caption by then.
  match.Run(2);
  EXPECT_THAT(match.Caption(), testing::StartsWith("Repair"));
  const auto isOpen = [&] { return match.Button()->miniGameCircle->object->IsActive(); };
  match.RunUntil("the moment for a tap", isOpen);
  match.RunUntil("its end", [&] { return !isOpen(); });
  // Long enough after the circle has closed that the tap can't pass as one in time.
  match.Run(0.5);
  match.Press(engine::Key::E);
  EXPECT_EQ(match.Caption(), "Too late! Time lost");
}

TEST(HuntHud, ATapCountsIfThePlayerSawTheHandInGreenAlsoWhenFramesAreSlow) {
  Repair match;
  const auto isOpen = [&] { return match.Button()->miniGameCircle->object->IsActive(); };
  for (const double frame : {0.1, 0.2}) {
    match.Client(0).driver.frameTime = frame;
    const auto run = [&](const std::function<bool()>& isOver) {
      for (double passed = 0; !isOver(); passed += frame) {
        ASSERT_LT(passed, 20);
        match.network.carrier.Step(frame);
        match.Client(0).driver.Frame();
      }
    };
    const auto waitForEnd = [&] {
      run(isOpen);
      // In the second round this follows the "Too late!" with which the first one ended.
      EXPECT_THAT(match.Caption(), testing::StartsWith("Repair")) << "nothing about the last tap";
      run([&] { return !isOpen(); });
    };
    MessageRecorder messages(StaticType::UI);
    waitForEnd();
    // The circle closed in the frame that has just run, so the player was still reacting to the
    // open one.
    match.Press(engine::Key::E);  // before this frame could be seen
    EXPECT_TRUE(messages.Last(Message::MiniGameInteraction).Get<bool>()) << frame;
    waitForEnd();
    match.Client(0).driver.Frame();
    match.Press(engine::Key::E);
    EXPECT_FALSE(messages.Last(Message::MiniGameInteraction).Get<bool>()) << frame;
    EXPECT_EQ(match.Caption(), "Too late! Time lost");
  }
}

}  // namespace
}  // namespace Morvik
