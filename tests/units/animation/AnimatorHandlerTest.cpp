/*
 * Checks how a unit's handlers turn buttons, stick axes and events into AnimationRequest and
 * Movement messages. The tests feed Reaction by hand, let the stage advance, and read the outcome
 * from a MessageRecorder made for the handler or from the unit's transform. Requests are compared
 * as one string, so their order counts as much as their content. The jump tests run real physics
 * on a body with a capsule, while the direct input test needs a main camera before anything is
 * sent.
 */
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticBehaviour.h"
#include "tests/support/ExpectNear.h"
#include "tests/support/MessageRecorder.h"
#include "tests/units/Stage.h"
#include "units/animation/AnimatorDirectInputHandler.h"
#include "units/animation/AnimatorHandler.h"
#include "units/controllers/SpeedState.h"
#include "world/cameras/IMainCamera.h"
#include "world/input/Axis.h"
#include "world/input/ButtonKey.h"
#include "world/input/ButtonMode.h"

namespace Morvik {

namespace {

// Writes the whole velocity at each step, as the controller of a walker does.
class StandsStill : public engine::Component {
  // The vertical part is zeroed too, so a rise kept in the body's velocity would be wiped out by
  // this write.
  void EachStep() override { object->Get<engine::Body>()->SetVelocity({}); }
};

class CameraLookingRight : public StaticBehaviour, public virtual IMainCamera {
 public:
  Morvik::StaticType StaticType() override { return StaticType::MainCamera; }
  ICameraEffecter* Effecter() override { return nullptr; }
  engine::Camera* Camera() override { return nullptr; }
  // Sets the yaw at each query, so whoever asks sees a camera that faces +x and has -z on its
  // right.
  engine::Transform* Transform() override {
    transform->SetEulerAngles({0, 90, 0});
    return transform;
  }
  engine::Vector3 PointFromCamera() override { return {10, 2, 0}; }
  void SetTarget(engine::Transform*) override {}
};

// Keeps the texts that begin with the prefix, cuts it off and lowers the rest: "AnimationRequest
// Jump, 0" becomes "jump, 0; ". Movement messages drop out here.
std::string Requests(const MessageRecorder& messages) {
  const std::string_view start = "AnimationRequest ";
  std::string all;
  for (const std::string& text : messages.Texts()) {
    if (text.starts_with(start)) all += engine::Text::ToLower(text.substr(start.size())) + "; ";
  }
  return all;
}

class AnimatorHandlerTest : public testing::Test {
 protected:
  AnimatorHandlerTest() {
    unit->Add<StandsStill>();
    stage.Run(0.1);
  }
  void Press(ButtonKey key) { handler->Reaction(Message::Button, {key, ButtonMode::Down}); }
  // How high it gets within three seconds.
  float Jump() {
    float top = 0;
    Press(ButtonKey::Jump);
    for (int32_t i = 0; i < 150; i++) {
      // A second press 0.1 seconds later, in mid-air. The tests expect a single run of jump
      // requests, so it must start nothing.
      if (i == 5) Press(ButtonKey::Jump);
      stage.Step();
      top = std::max(top, unit->transform->Position().y);
    }
    return top;
  }

  Stage stage;
  // The capsule reaches from 0.95 - 1.9 / 2 = 0 upwards, so the object's y is the height of its
  // feet.
  Ref<engine::SceneObject> unit = stage.Make(R"({"Body": {"mass": 75, "constraints": "FreezeRotation"},
      "CapsuleCollider": {"center": [0, 0.95, 0], "height": 1.9, "radius": 0.3}})");
  Ref<AnimatorHandler> handler = unit->Add<AnimatorHandler>();
  MessageRecorder messages{handler};
};

TEST_F(AnimatorHandlerTest, AJumpRisesToItsHeightAndLands) {
  EXPECT_NEAR(Jump(), 1.53, 0.05);
  EXPECT_EQ(Requests(messages), "jump, 0; jump, 1; jump, 2; jump, -1; ");
  EXPECT_LT(unit->transform->Position().y, 0.2);
}

TEST_F(AnimatorHandlerTest, AJumpEndsBelowALowRoof) {
  // A unit box centred at 3 has its underside at 2.5, which leaves 2.5 - 1.9 = 0.6 above the head.
  stage.Make(R"({"Transform": {"position": [0, 3, 0], "scale": [4, 1, 4]}, "BoxCollider": {}})");
  EXPECT_NEAR(Jump(), 0.6, 0.08);
  EXPECT_EQ(Requests(messages), "jump, 0; jump, 1; jump, 2; jump, -1; ");
  EXPECT_LT(unit->transform->Position().y, 0.2);
}

TEST_F(AnimatorHandlerTest, WhoIsHiddenInMidJumpComesDownAndJumpsAgain) {
  Press(ButtonKey::Jump);
  stage.Run(0.3);
  unit->SetActive(false);
  unit->SetActive(true);
  stage.Run(0.5);
  EXPECT_LT(unit->transform->Position().y, 0.2);
  EXPECT_GT(Jump(), 1.5);
}

TEST_F(AnimatorHandlerTest, TellsTheStickAndTurnsEventsIntoRequests) {
  handler->Reaction(Message::Axis, {Axis::Horizontal, 1.0f});
  handler->Reaction(Message::Axis, {Axis::Vertical, 1.0f});
  handler->Reaction(Message::SpeedChanged, {SpeedState::Sprint, 4.2f});
  for (ButtonKey key : {ButtonKey::Sit, ButtonKey::Sit, ButtonKey::Tab, ButtonKey::Grenade, ButtonKey::Use})
    Press(key);
  handler->Reaction(Message::Button, {ButtonKey::Grenade, ButtonMode::Press});
  handler->Reaction(Message::WeaponUsed, {});
  handler->Reaction(Message::WeaponUsed, {});
  stage.Run(0.1);
  handler->Reaction(Message::Destroy, {});
  EXPECT_EQ(
      Requests(messages),
      "crouch, true; crouch, false; state, 1; grenade, 1; shoot, 0; shoot, 0; shoot, 1; shoot, 0; death; ");
  // The last Movement carries 3, not the 4.2 that came with SpeedChanged.
  EXPECT_EQ(messages.Last(Message::Movement).Get<float>(), 3);
}

TEST(AnimatorDirectInputHandler, MovesAsTheCameraSeesItAndHoldsItsButtons) {
  Stage stage;
  auto* handler = engine::SceneObject::Create("Unit")->Add<AnimatorDirectInputHandler>();
  MessageRecorder messages(handler);
  stage.Run(0.1);
  EXPECT_TRUE(messages.Entries().empty());

  // Until now there was no main camera, and the handler sent nothing at all.
  engine::SceneObject::Create("Rig")->Add<CameraLookingRight>();
  stage.Run(0.1);
  handler->Reaction(Message::Axis, {Axis::Horizontal, 1.0f});
  handler->Reaction(Message::Axis, {Axis::Vertical, 1.0f});
  for (ButtonKey key : {ButtonKey::Sit, ButtonKey::Reload, ButtonKey::Jump}) {
    for (ButtonMode mode : {ButtonMode::Down, ButtonMode::Up})
      handler->Reaction(Message::Button, {key, mode});
  }
  stage.Step();
  EXPECT_EQ(Requests(messages), "crouch, true; crouch, false; reload, true; ");
  // Stick right is -z and stick up is +x for this camera, so (1, 1) gives (1, 0, -1). The length
  // isn't cut to 1: it stays at the root of 2.
  ExpectNear(messages.Last(Message::Movement).Get<engine::Vector3>(), {1, 0, -1});
  EXPECT_NEAR(messages.Last(Message::Movement).Get<float>(), 1.414, 0.001);
  ExpectNear(handler->transform->Forward(), engine::Vector3::Right());

  // Right below the aim point there is no direction to turn to.
  handler->transform->SetPosition({10, 0, 0});
  stage.Step();
  ExpectNear(handler->transform->Forward(), engine::Vector3::Right());
}

}  // namespace

}  // namespace Morvik
