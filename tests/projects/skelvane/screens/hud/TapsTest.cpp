/*
 * Checks up to which frame a tap at the end of the green moment still counts. The fixture starts a
 * long repair, and the test then steps network and screen by hand, one frame at a time, to press
 * exactly one or two frames after the circle closed.
 */
#include <gtest/gtest.h>

#include <functional>

#include "combat/interaction/IContextObject.h"
#include "combat/interaction/IInteractiveProcessor.h"
#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "combat/quests/IQuest.h"
#include "combat/quests/IQuestDispatcher.h"
#include "combat/quests/IQuestObject.h"
#include "core/messages/Message.h"
#include "core/services/StaticType.h"
#include "engine/device/Key.h"
#include "engine/ui/canvas/Image.h"
#include "projects/skelvane/screens/markers/ItemContextSkelvane.h"
#include "tests/projects/skelvane/HuntMatch.h"
#include "tests/support/MessageRecorder.h"
#include "units/bots/IInterestPointAI.h"

namespace Morvik {
namespace {

// Mona at a generator of the field.
class Repair : public HuntMatch {
 public:
  Repair() {
    auto* quests = BehaviourBase::QuestDispatcher();
    thing_ = As<InteractiveSimpleBehaviour>(
        quests->GetQuestByID("quests.fixMain")->Objects().front()->InterestPoint());
    // Long enough that the work isn't finished while the test still waits for its circles.
    thing_->Processors().front()->SetBaseTime(60);
    Move(0, thing_->TransformInterest()->Position());
    Run(0.6);
    Press(engine::Key::E);
  }

  void Press(engine::Key key) { Client(0).driver.Press(key); }
  // Searches anew on each call and gives null as long as no button belongs to the thing.
  ItemContextSkelvane* Button() {
    for (ItemContextSkelvane* each : Client(0).scenes.All<ItemContextSkelvane>()) {
      if (each->Context() == As<IContextObject>(thing_)) return each;
    }
    return nullptr;
  }

 private:
  InteractiveSimpleBehaviour* thing_ = nullptr;
};

TEST(HuntHud, ATapCountsIfThePlayerSawTheHandInGreenAlsoWhenFramesAreSlow) {
  Repair match;
  const auto isOpen = [&] { return match.Button()->miniGameCircle->object->IsActive(); };
  for (const double frame : {0.1, 0.2}) {
    match.Client(0).driver.frameTime = frame;
    const auto run = [&](const std::function<bool()>& isOver) {
      for (double passed = 0; !isOver(); passed += frame) {
        // Gives up after 20 seconds of match time, so that a circle that doesn't come can't hang
        // the test.
        ASSERT_LT(passed, 20);
        match.network.carrier.Step(frame);
        match.Client(0).driver.Frame();
      }
    };
    const auto waitForEnd = [&] {
      run(isOpen);
      run([&] { return !isOpen(); });
    };
    // A new recorder for each frame time, so that Last can't return an answer from the round
    // before.
    MessageRecorder messages(StaticType::UI);
    waitForEnd();
    match.Press(engine::Key::E);  // before this frame could be seen
    EXPECT_TRUE(messages.Last(Message::MiniGameInteraction).Get<bool>()) << frame;
    waitForEnd();
    // One more frame shows him the closed circle, so the next press comes too late.
    match.Client(0).driver.Frame();
    match.Press(engine::Key::E);
    EXPECT_FALSE(messages.Last(Message::MiniGameInteraction).Get<bool>()) << frame;
  }
}

}  // namespace
}  // namespace Morvik
