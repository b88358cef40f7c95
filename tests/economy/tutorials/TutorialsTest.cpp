/*
 * Leads a client through a tutorial of three steps by sending the messages that each step waits
 * for, and watches what the step does to game time, saved progress, visible elements, raised
 * canvases and the Escape key. TutorialClient puts a recording controller in place while the
 * client is being built, so the steps entered can be compared afterwards. Tests of saved progress
 * start several such clients on one folder.
 */
#include "economy/tutorials/ItemTutorial.h"
#include "economy/tutorials/ReferenceTutorialStep.h"
#include "economy/tutorials/TutorialController.h"
#include "engine/device/Device.h"
#include "tests/economy/EconomyClient.h"
#include "tests/support/MessageRecorder.h"
#include "ui/pages/IUI.h"
#include "world/input/AxisValues.h"

namespace Morvik {
namespace {

class Guide : public TutorialController {
 public:
  std::vector<std::string> entered;

 protected:
  // Notes the id of each step that the controller enters; the step must not be null.
  void SetCurrentStep(ReferenceTutorialStep* step) override { entered.push_back(step->Id()); }
};

// Its steps: move twice, open the shop while the game stands still, and reach a rank; that one is forced.
class TutorialClient : public EconomyClient {
 public:
  // Version and controller are set in the prepare callback, which takes its own copy of the
  // version. The members below are filled after the base class is built, so they already find this
  // controller.
  explicit TutorialClient(const std::string& folder = "", const std::string& version = "1.0")
      : EconomyClient({.dataFolder = folder, .prepare = [version](engine::Client& client) {
                         client.Of<engine::Device>().version = version;
                         ServiceRecorder::Add<Guide>();
                       }}) {}

  static void Send(Message message, const Params& parameters = {}) {
    ExtensionsBase::Reaction(StaticType::UI, message, parameters);
  }

  // Fetched once, at the start. Tests can go on asking it after the tutorial is complete.
  DataTutorial* const main = profile->tutorials->CurrentTutorial();
  ITutorial* const service = BehaviourBase::Tutorial();
};

// Movement is announced by the input service, so the tests need a sender of that static type;
// Send() speaks for the interface only.
class InputSender : public StaticBehaviour {
 public:
  Morvik::StaticType StaticType() override { return StaticType::Input; }
};

TEST(Tutorial, GoesOnWithWhatEachStepWaitsFor) {
  TutorialClient client;
  MessageRecorder messages(StaticType::UI);
  auto* input = ServiceRecorder::Add<InputSender>();
  // Drops what the start of the client recorded, so that both lists begin with ProfileLoaded.
  client.analytics->Take();
  As<Guide>(client.service)->entered.clear();
  client.Send(Message::ProfileLoaded);

  auto* axes = New<AxisValues>();
  // None of the next three events may count: axes at rest, a single axis at 0, and the page that
  // only the following step waits for.
  axes->set(0, 0);
  input->Event(Message::Axis, {axes, 1.0f});
  input->Event(Message::Axis, {Axis::Vertical, 0.0f});
  client.Send(Message::RequestPage, {Page::Shop});
  EXPECT_EQ(client.main->Amount(), 0);
  // Two axes moved in one event count as one move. The single axis further down makes the second,
  // which completes the step.
  axes->set(0, 1);
  axes->set(1, -1);
  input->Event(Message::Axis, {axes});
  EXPECT_EQ(client.main->Amount(), 1);
  input->Event(Message::Axis, {Axis::Vertical, 0.5f});
  EXPECT_EQ(client.main->Step(), 1);
  EXPECT_EQ(messages.Last(Message::TutorialStepComplete).Count<int64_t>(), 1);

  input->Event(Message::RankUp, {});  // no longer heard
  // Another page does not complete the shop step.
  client.Send(Message::RequestPage, {Page::Base});
  client.Send(Message::RequestPage, {Page::Shop});
  EXPECT_FALSE(client.service->IsComplete());
  // The second message comes after the end and must not complete anything again: the counts stay
  // at three steps and one tutorial.
  for (int32_t i = 0; i < 2; i++) client.Send(Message::RankUp);
  EXPECT_TRUE(client.service->IsComplete());
  EXPECT_EQ(messages.Count(Message::TutorialStepComplete), 3);
  EXPECT_EQ(messages.Count(Message::TutorialCompleted), 1);
  EXPECT_THAT(client.analytics->Take(),
              ElementsAre("tutorial step_name=move step_number=1", "tutorial step_name=move step_number=1",
                          "tutorial step_name=shop step_number=2", "tutorial step_name=rank step_number=3"));
  EXPECT_THAT(As<Guide>(client.service)->entered, ElementsAre("move", "shop", "rank"));
}

TEST(Tutorial, EasesTheGameToTheSpeedOfItsStep) {
  TutorialClient client;
  client.main->SetStep(1);
  // The scale falls by 0.2 with each frame of 0.02, measured in real time, as the drop does not
  // slow down with the game. After five frames rounding leaves a trace above 0, which is why the
  // sixth still starts above it and only then reaches 0 exactly.
  for (int32_t wait = 1; wait <= 6; wait++) {
    EXPECT_GT(client.clock.Scale(), 0) << wait;
    client.Frame(0.02);
    EXPECT_NEAR(client.clock.Scale(), std::max(0.0, 1 - wait * 0.2), 1e-5) << wait;
  }
  EXPECT_EQ(client.clock.Scale(), 0);

  // The later change wins.
  client.main->SetStep(2);
  // Long enough for the return to normal speed to begin but not to finish, so the step back
  // interrupts it.
  client.Run(0.04);
  client.main->DecrementStep();
  client.Run(0.2);
  EXPECT_EQ(client.clock.Scale(), 0);
}

TEST(Tutorial, ResumesAtItsCheckpoint) {
  engine::TemporaryFolder folder;
  // Each call is one session: a new client on the same folder, the step it resumes at, some
  // actions, and a save at the end.
  const auto play = [&](int64_t expectedStep, const std::string& version, auto actions) {
    TutorialClient client(folder.Path(), version);
    EXPECT_EQ(client.main->Step(), expectedStep);
    actions(client);
    client.profile->SaveImmediate();
  };
  play(0, "0.9", [](TutorialClient&) {});
  play(0, "1.0", [](TutorialClient& client) {
    client.main->IncrementStep();
    client.Send(Message::RankUp);  // forced: it jumps, and leaves the checkpoint behind
    EXPECT_TRUE(client.service->IsComplete());
  });
  play(1, "1.0", [](TutorialClient& client) {
    client.main->IncrementStep();  // this step saves itself
    EXPECT_EQ(client.main->Step(), 2);
  });
  // The session before was left at step 2, but it is the checkpoint at 1 that counts.
  play(1, "1.0", [](TutorialClient&) {});
  // With a newer version the stored tutorial is complete from the start, and it stays so in the
  // session after that.
  play(38, "1.1", [](TutorialClient& client) { EXPECT_TRUE(client.service->IsComplete()); });
  play(38, "1.1", [](TutorialClient& client) { EXPECT_TRUE(client.service->IsComplete()); });
}

TEST(Tutorial, BeginsAnewFromACheckpointThatIsNoStep) {
  TutorialClient client;
  Dictionary* stored = client.main->Serialize();
  // Puts a step into the saved data that cannot exist; loading it must still lead to a current
  // step.
  stored->Set("step", int64_t{-1});
  client.main->Deserealize(stored);
  EXPECT_TRUE(client.main->CurrentStep());
}

TEST(Tutorial, ShowsElementsFromTheirStepOn) {
  TutorialClient client;
  Ref<engine::SceneObject> element = client.Make(R"({"TutorialChecker": {"tutorialStepEnable": 2}})");
  // A new profile already stands at step 0, so that one is not set. Going back from 3 to 1 shows
  // that the element is hidden again.
  for (int64_t step : {0, 1, 2, 3, 1}) {
    if (step != 0) client.main->SetStep(step);
    EXPECT_EQ(element->IsActive(), step >= 2) << step;
  }
}

TEST(Tutorial, RaisesItsTargets) {
  TutorialClient client;
  Ref<engine::SceneObject> button = client.Make(R"({"ItemTutorial": {"id": "buy", "canvas": "Face"},
      "children": {"Face": {"Canvas": {"sortingOrder": 3}}}})");
  auto* canvas = button->GetBelow<engine::Canvas>();
  const auto sorting = [&] {
    return std::tuple(canvas->overrideSorting, canvas->sortingLayer, canvas->sortingOrder);
  };
  // The item raises the child named by "canvas". ResetCanvas() has to bring back the authored
  // order 3, not just a default.
  client.service->GetTutorialItem("buy")->SetCanvas(1, 20);
  EXPECT_EQ(sorting(), std::tuple(true, 1, 20));
  client.service->GetTutorialItem("buy")->ResetCanvas();
  EXPECT_EQ(sorting(), std::tuple(false, 0, 3));

  engine::Scenes::Destroy(button);
  // The new item has the id of the one just destroyed. Removing the old one must not take the
  // entry from its successor, and once that is destroyed too, the id gives null without another
  // frame.
  Ref<engine::SceneObject> successor = client.Make(R"({"ItemTutorial": {"id": "buy"}})");
  client.Wait(0);
  EXPECT_EQ(client.service->GetTutorialItem("buy"), successor->Get<ItemTutorial>());
  engine::Scenes::Destroy(successor);
  EXPECT_EQ(client.service->GetTutorialItem("buy"), nullptr);
}

TEST(Tutorial, KeepsWindowsFromClosingByEscape) {
  TutorialClient client;
  client.Make(R"({"Rectangle": {}, "Window": {"pages": ["Career"]}})");
  client.Wait(0);
  client.Send(Message::RequestPage, {Page::Career});
  // Ignored while the tutorial is unfinished; the same key closes the page after SetCompleted().
  client.driver.Press(engine::Key::Escape);
  EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::Career);
  client.main->SetCompleted();
  client.driver.Press(engine::Key::Escape);
  EXPECT_EQ(BehaviourBase::UI()->CurrentPage(), Page::Base);
}

}  // namespace
}  // namespace Morvik
