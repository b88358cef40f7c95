/*
 * Drives the input service frame by frame with scripted keys, pad, stick and touches, and compares
 * what it publishes with exact values; the last test does the same for drag and drop, with a card
 * that is item and target at once. The fixtures set up a client, the service and a recorder, and
 * input has to change before the frame that is to report it.
 */
#include "world/input/InputController.h"

#include "engine/device/Input.h"
#include "engine/device/Screen.h"
#include "tests/support/Allocations.h"
#include "tests/world/Listening.h"
#include "units/controllers/PController.h"
#include "world/input/DragAndDropController.h"
#include "world/input/IDraggableObject.h"
#include "world/input/IDroppableObject.h"
#include "world/input/InputMono.h"

namespace Morvik {

namespace {

class OpenInput : public InputController {
 public:
  using InputController::EachFrame;
};

// Members are built in the order of declaration: the client first, as the input is taken from it,
// and the service before its recorder.
class InputServiceTest : public testing::Test {
 protected:
  explicit InputServiceTest(bool phone = false) : client({.phone = phone}) {
    client.driver.frameTime = 1 / 60.0;
    service->AddButtons({ButtonKey::Fire1, ButtonKey::Jump});
    service->AddAxises({Axis::Horizontal, Axis::Mouse_X});
    service->axisAsDictionary = true;
    client.driver.Frame();
  }
  // What the next frame reports.
  float Next(Axis axis) {
    // Works only while axisAsDictionary is on, as the fixture sets it: one message then holds the
    // values of the axes.
    client.driver.Frame();
    return messages.Last(Message::Axis).Get<AxisValues>()->Of(axis);
  }

  TestClient client;
  engine::Input& input = client.Of<engine::Input>();
  Ref<OpenInput> service = SceneObject::Create("Input")->Add<OpenInput>();
  MessageRecorder messages{service.Get()};
};

class PhoneInputTest : public InputServiceTest {
 protected:
  PhoneInputTest() : InputServiceTest(true) { input.SetTouchScreen(true); }
};

TEST_F(InputServiceTest, ReportsTheListedButtons) {
  input.Press(Key::Space);
  input.Press(Key::E);
  client.driver.Frame();
  client.driver.Frame();
  input.Release(Key::Space);
  client.driver.Frame();
  EXPECT_THAT(Take(messages, {Message::Button}), ElementsAre("Button Jump, Down", "Button Jump, Press",
                                                             "Button Jump, Press", "Button Jump, Up"));
}

TEST_F(InputServiceTest, TheStrongestSourceOfAnAxisCounts) {
  input.TiltPad(engine::PadAxis::LeftX, 0.6f);
  const float desktop = Next(Axis::Horizontal);
  ASSERT_GT(desktop, 0.3f);
  // Size decides, not sign. At equal size the stick wins over the pad, while an external value
  // does not replace the stick's; 0.9 does, being larger.
  input.SetStick({-desktop, 0});
  EXPECT_EQ(Next(Axis::Horizontal), -desktop);
  service->SetExternalAxis(Axis::Horizontal, desktop);
  EXPECT_EQ(Next(Axis::Horizontal), -desktop);
  service->SetExternalAxis(Axis::Horizontal, 0.9f);
  EXPECT_EQ(Next(Axis::Horizontal), 0.9f);

  service->axisAsDictionary = false;
  messages.Clear();
  client.driver.Frame();
  EXPECT_THAT(messages.Texts(), ElementsAre("Axis Horizontal, 0.9", "Axis Mouse_X, 0"));
}

TEST_F(InputServiceTest, SmoothsTheLook) {
  // The first sample gives 0 and is not kept, or its 6 would pull the next look below 12. The 0
  // after that still carries a third of the 12, which is 4.
  for (const auto& [sample, look] : {std::pair(6.0f, 0.0f), {12, 12}, {0, 4}}) {
    client.driver.Frame();
    EXPECT_NEAR(service->GetSmoothLook(sample, 0).x, look, 1e-4f);
    EXPECT_NEAR(service->GetSmoothLook(99, 0).x, look, 1e-4f) << "once a frame";
  }

  service->mouseLookSmoothSteps = 50;
  // A frame of 1/60 s now counts for under two microseconds, where dividing by the time passed
  // could run to infinity. The 25 frames outnumber the 20 steps the setting is cut to.
  client.clock.SetScale(1e-4f);
  for (int i = 0; i < 25; i++) {
    client.driver.Frame();
    ASSERT_TRUE(std::isfinite(service->GetSmoothLook(1, 1).x));
  }
  EXPECT_EQ(service->mouseLookSmoothSteps, 20);
}

TEST_F(InputServiceTest, AQuietFrameAllocatesNothing) {
  const int64_t atFirst = engine::Allocations();
  service->RemoveSubscriber(&messages);
  service->sendMouse = true;
  // One pass before the measured ones, so that what it allocates is not held against them.
  service->EachFrame();
  service->SetEnabled(false);
  for (int i = 0; i < 30; i++) {
    service->axisAsDictionary = i % 2;
    client.driver.Frame();
    const int64_t before = engine::Allocations();
    service->EachFrame();
    ASSERT_EQ(engine::Allocations(), before);
  }
  EXPECT_GT(engine::Allocations(), atFirst) << "the count works";
}

TEST_F(PhoneInputTest, AFingerOnTheRightLooksAndNeverFires) {
  client.Of<engine::Screen>().width = 1600;  // it was smaller at the start
  input.BeginTouch(0, {100, 500});
  input.BeginTouch(1, {800, 500});
  input.BeginTouch(2, {900, 500});
  client.driver.Frame();
  // Finger 0 began on the left and stays out although it moves 500. Finger 1 began at 800, exactly
  // half the width, which counts as right, and its 50 make the look of 1. Adding the 200 that
  // finger 2 goes back would turn it negative.
  input.MoveTouch(0, {600, 500});
  input.MoveTouch(1, {850, 500});
  input.MoveTouch(2, {700, 500});
  EXPECT_NEAR(Next(Axis::Mouse_X), 1, 1e-4f);
  EXPECT_EQ(messages.Count(Message::Button), 0);

  client.clock.SetScale(0);
  for (int i = 1; i < 5; i++) {
    input.MoveTouch(1, {850.0f + i * 10, 500});
    EXPECT_EQ(Next(Axis::Mouse_X), 0);
  }
}

class Steered : public PController {
 public:
  std::vector<float> ways;
  void SetAxis(float x, float) override { ways.push_back(x); }
};

TEST_F(PhoneInputTest, AFingerSteersAUnitOnceItHasSeenOneComeOrGo) {
  input.BeginTouch(0, {100, 500});
  client.driver.Frame();
  SceneObject* object = SceneObject::Create("Unit");
  auto* unit = object->Add<Steered>();
  unit->SetEnabled(false);
  object->Add<InputMono>();
  input.MoveTouch(0, {110, 500});
  client.driver.Frame();
  EXPECT_THAT(unit->ways, IsEmpty());
  // Only the way since the last frame counts: 115 - 110 = 5, and only once. The unit gets it even
  // while disabled.
  input.EndTouch(0, {115, 500});
  client.Run(0.1);
  EXPECT_THAT(unit->ways, ElementsAre(5));
}

// An item and a target in one, which says what happens to it.
class DragCard : public BehaviourBase, public virtual IDraggableObject, public virtual IDroppableObject {
 public:
  std::string Icon() override { return {}; }
  engine::Sprite* Sprite() override { return nullptr; }
  DraggableObjectType Type() override { return {}; }
  void OnStartDragObject() override { DragAndDrop()->StartDragObject(this); }
  void OnEndDragObject() override { Publish(Message::Use, {object->name + " ends"}); }
  void OnDropObject(IDraggableObject* dropped) override {
    Publish(Message::Use, {object->name + " gets", dropped});
  }
  std::string ToString() override { return object->name; }

 protected:
  // Ends the drag before the card is gone, so that the service does not go on holding it. Without
  // a service there is nothing to end.
  void WhenDestroyed() override {
    if (auto* service =
            As<IDragAndDropController>(ExtensionsBase::Instance(StaticType::DragAndDropController))) {
      service->EndDragObject(this);
    }
  }
};

TEST(DragAndDrop, HandsTheItemToItsTarget) {
  TestClient client;
  auto* service = SceneObject::Create("Drag")->Add<DragAndDropController>();
  auto* a = SceneObject::Create("A")->Add<DragCard>();
  auto* b = SceneObject::Create("B")->Add<DragCard>();
  service->OnSetDraggable().Add(b, [](IDraggableObject* held) { Publish(Message::Use, {held != nullptr}); });
  MessageRecorder messages(StaticType::UI);

  a->OnStartDragObject();
  // The held item is a, so ending the drag for b leaves it going.
  service->EndDragObject(b);
  EXPECT_TRUE(service->IsOnDrag());
  service->DropObject(b);
  service->EndDragObject(a);
  EXPECT_THAT(messages.Texts(), ElementsAre("DragEvent A", "Use True", "Use A ends", "Use B gets, A",
                                            "DragEvent none", "Use False"));

  a->OnStartDragObject();
  messages.Clear();
  // Goes through WhenDestroyed, whose EndDragObject sends the one DragEvent counted; that of the
  // start was cleared.
  engine::Scenes::DestroyNow(a->object);
  EXPECT_EQ(messages.Count(Message::DragEvent), 1) << "the picture under the finger goes with its item";
}

}  // namespace

}  // namespace Morvik
