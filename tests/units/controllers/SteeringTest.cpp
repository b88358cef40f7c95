/*
 * Checks how walkers, ships, player units and vehicles turn input into movement. A Track is a Yard
 * with Hands in the place of the input service and Eye in that of the camera; it builds each unit
 * from JSON with its stats. The tests send buttons and axes or set the axis directly, run some
 * frames, and compare speed, position or heading. Ordinary frames last 0.02 seconds, which many of
 * the expected numbers rest on.
 */
#include "engine/animation/Animator.h"
#include "engine/animation/AnimatorController.h"
#include "engine/maths/Maths.h"
#include "engine/maths/Ray.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CharacterController.h"
#include "tests/units/bots/Brains.h"
#include "units/controllers/FPController.h"
#include "units/controllers/ShipController.h"
#include "units/controllers/SimpleController.h"
#include "units/controllers/TopDownCar.h"
#include "world/cameras/IMainCamera.h"
#include "world/input/AxisValues.h"
#include "world/input/ButtonKey.h"
#include "world/input/ButtonMode.h"

namespace Morvik {

namespace {

using engine::Vector3;

// In the place of the input service and the camera: the test says what they tell.
class Hands : public StaticBehaviour {
 public:
  Morvik::StaticType StaticType() override { return StaticType::Input; }
  void Press(ButtonKey key, ButtonMode mode = ButtonMode::Down) { Event(Message::Button, {key, mode}); }
  // In both forms.
  void Stick(float x, float z) {
    // The axes go out one after the other, so between the two messages a listener has the new x
    // and still the old z.
    Event(Message::Axis, {Axis::Horizontal, x});
    Event(Message::Axis, {Axis::Vertical, z});
  }
  void Axes(float x, float z) {
    auto* axes = New<AxisValues>();
    axes->set(0, x);
    axes->set(1, z);
    Event(Message::Axis, {axes});
  }
};

// Stands in for the camera. The tests turn its transform or send Aiming through it; the rest
// answers with null or zero.
class Eye : public StaticBehaviour, public virtual IMainCamera {
 public:
  Morvik::StaticType StaticType() override { return StaticType::MainCamera; }
  ICameraEffecter* Effecter() override { return nullptr; }
  engine::Camera* Camera() override { return nullptr; }
  engine::Transform* Transform() override { return transform; }
  Vector3 PointFromCamera() override { return {}; }
  void SetTarget(engine::Transform*) override {}
};

struct Track : Yard {
  Track()
      : Yard(Files{{"Gait.json", R"({"class": "AnimatorController",
      "parameters": [{"name": "Speed", "kind": "Float"}], "states": [{"name": "Move"}]})"}}) {}

  // A unit with these components and stats, not yet started.
  template <class Controller>
  Ref<Controller> Unit(const std::string& components, const std::string& speed = "[0, 10, 10]") {
    // The components are pasted in as they are, so they must be JSON members without a comma at
    // either end. The unit is a child of what Make returns, hence GetBelow.
    return Make(R"({"children": {"Unit": {)" + components + R"(, "SettingsContainer": {"settings": {"list": [
        {"settingName": "Speed", "value": )" +
                speed + R"(}, {"settingName": "RotationSpeed", "value": [0, 10, 10]},
        {"settingName": "Accelerate", "value": [0, 5, 5]}]}}}}})")
        ->GetBelow<Controller>();
  }
  Ref<SimpleController> Walker() {
    // The three speeds are those the gaits show below: 1 walking, 4.2 running and 6 sprinting.
    return Unit<SimpleController>(R"("SimpleController": {"isMine": true}, "AnimatorHandler": {},
        "Body": {"mass": 70, "constraints": "FreezeRotation"}, "CapsuleCollider": {"center": [0, 0.9, 0], "height": 1.8},
        "Animator": {"controller": "Gait"},
        "AnimatorSystemBase": {"logicType": "ToonSoldiers"})",
                                  "[1, 4.2, 6]");
  }

  Ref<Hands> hands = Place<Hands>("Hands");
  Ref<Eye> eye = Place<Eye>("Eye");
};

TEST(Walker, ChangesItsGait) {
  Track track;
  Ref<SimpleController> walker = track.Walker();
  MessageRecorder messages(walker);
  const auto expect = [&](SpeedState state, float before, float now) {
    // Exactly one message since the last check, so a change told twice fails as well. Clearing at
    // the end starts the count anew for the next step.
    EXPECT_EQ(messages.Count(Message::SpeedChanged), 1);
    const Params told = messages.Last(Message::SpeedChanged);
    EXPECT_EQ(std::tuple(told.Get<SpeedState>(), told.Get<float>(), walker->Speed()),
              std::tuple(state, before, now));
    messages.Clear();
  };
  const auto animated = [&] {
    // Gives the animator three frames to take over the value.
    track.Run(0.06);
    return walker->object->Get<engine::Animator>()->GetFloat("Speed");
  };
  track.Run(0.02);
  expect(SpeedState::Run, 0, 4.2f);
  track.hands->Press(ButtonKey::Walk);
  // Walk is a switch: one press slows from 4.2 to 1, the next brings the run back, without a
  // release in between.
  expect(SpeedState::Walk, 4.2f, 1);
  track.hands->Press(ButtonKey::Walk);
  expect(SpeedState::Run, 1, 4.2f);
  track.hands->Stick(0, 1);
  EXPECT_EQ(animated(), 2);
  // Only the first of these presses changes anything. The repeated Sprint and the Walk during a
  // sprint are not told, or the count would exceed one.
  for (const ButtonKey key : {ButtonKey::Sprint, ButtonKey::Sprint, ButtonKey::Walk}) track.hands->Press(key);
  expect(SpeedState::Sprint, 4.2f, 6);
  EXPECT_EQ(animated(), 3);
  // Sprinting needs a moving stick. The key is still held, so the stick at rest brings the run,
  // and a push of only 0.1 the sprint again.
  track.hands->Stick(0, 0);
  expect(SpeedState::Run, 6, 4.2f);
  track.hands->Stick(0, 0.1f);
  expect(SpeedState::Sprint, 4.2f, 6);
  track.hands->Press(ButtonKey::Sprint, ButtonMode::Up);
  expect(SpeedState::Run, 6, 4.2f);
}

TEST(Walker, GoesByWhereTheCameraAims) {
  Track track;
  Ref<SimpleController> walker = track.Walker();
  const auto second = [&] {
    const Vector3 start = walker->transform->Position();
    track.Run(1);
    return walker->transform->Position() - start;
  };
  track.Run(0.02);
  // The ray points along x and downwards; only its flat part gives the direction, so forward is
  // now +x and right is -z.
  track.eye->Event(Message::Aiming, {Vector3{}, engine::Ray{{}, {1, -1, 0}}});
  track.Run(0.04);
  track.hands->Stick(0, -1);
  // Backwards the walker makes 0.8 of its running speed: 4.2 * 0.8 = 3.36.
  engine::ExpectNear(second(), {-3.36f, 0, 0}, 0.15f);
  track.hands->Stick(1, 0);
  engine::ExpectNear(second(), {0, 0, -4.2f}, 0.15f);
  track.hands->Stick(0, 0);
  track.Run(0.02);
  walker->Reaction(Message::Destroy, {});
  // Pushed while the walker is dead, this moves nothing, but it is remembered: after Respawn he
  // walks forward without a new push.
  track.hands->Stick(0, 1);
  engine::ExpectNear(second(), {}, 0.05f);
  walker->Reaction(Message::Respawn, {});
  engine::ExpectNear(second(), {4.2f, 0, 0}, 0.15f);
}

TEST(Ship, TurnsOnlyUnderWay) {
  Track track;
  Ref<ShipController> ship =
      track.Unit<ShipController>(R"("ShipController": {}, "Body": {"useGravity": false})", "[0, 4, 4]");
  // Making the ship one's own also makes it the current unit of the game.
  ship->SetIsMine(true);
  EXPECT_EQ(track.game->Current(), ship.Get());
  track.Run(0.02);
  track.hands->Stick(1, 0);
  track.Run(0.38);
  // After 0.38 seconds the ship still points ahead although the stick is hard to the right. Only
  // with some way on does it turn, and two seconds later it heads right at its full speed of 4.
  engine::ExpectNear(ship->transform->Forward(), Vector3::Forward());
  track.Run(2);
  engine::ExpectNear(ship->transform->Forward(), Vector3::Right(), 0.01f);
  EXPECT_NEAR(ship->object->Get<engine::Body>()->Velocity().Length(), 4, 0.1f);
}

TEST(PlayerController, TheOwnUnitGoesByTheCamera) {
  Track track;
  Ref<PController> unit =
      track.Unit<PController>(R"("PController": {"isMine": true, "rigidbody": "Unit"}, "Body": {})");
  // Looks along x and 60 degrees down. The pitch must not shorten the movement.
  track.eye->transform->SetEulerAngles({60, 90, 0});
  track.Run(0.02);
  EXPECT_EQ(track.game->Current(), unit.Get());
  const auto movement = [&](float x, float z) {
    track.hands->Axes(x, z);
    // Move is called by hand, so the result can be read without running a frame.
    unit->Move(0.02f);
    return unit->Movement();
  };
  // The stick is cut to length 1: a push of 2 gives the speed of 10 and not 20.
  engine::ExpectNear(movement(0, 2), {10, 0, 0});
  engine::ExpectNear(movement(0, 0), {});
  // A unit that cannot stop keeps its last direction when the stick is released.
  unit->canStop = false;
  movement(0, 1);
  engine::ExpectNear(movement(0, 0), {10, 0, 0});

  unit->Reaction(Message::Destroy, {});
  engine::ExpectNear(movement(0, 1), {});
  unit->Reaction(Message::Respawn, {});
  unit->SetIsMine(false);
  // A unit that is not one's own takes the axes as they come: x stays x whatever the camera does,
  // and 2 times 10 gives 20 uncut.
  engine::ExpectNear(movement(2, 0), {20, 0, 0});
  unit->Reaction(Message::Use, {});
  // After Use, a Respawn does not give the movement back, unlike after Destroy.
  unit->Reaction(Message::Respawn, {});
  engine::ExpectNear(movement(0, 1), {});
  EXPECT_EQ(unit->K(), 1);
}

TEST(PlayerController, TellsWhoIsAheadAndWhenHeIsGone) {
  Track track;
  Ref<PController> unit = track.Unit<PController>(R"("PController": {"findNear": true})");
  Ref<UnitControllerBase> other = Yard::Place<UnitControllerBase>("Other", {0, 0, 5});
  track.game->AddController(other);
  MessageRecorder messages(unit);
  track.Run(0.1);
  EXPECT_EQ(messages.Last(Message::Targetting).Get<engine::Transform>(), other->transform);
  engine::Scenes::Destroy(other->object);
  track.Run(0.1);
  // Two messages in ten frames: one when the target was found and one when it was lost. It is told
  // on a change, not in each frame.
  EXPECT_EQ(messages.Count(Message::Targetting), 2);
}

TEST(PlayerController, ItsInterpolatorEndsWithIt) {
  Track track;
  Ref<PController> unit =
      track.Unit<PController>(R"("PController": {"isMine": true}, "Transform": {"position": [4, 0, 0]})");
  // Held in a Ref, which turns false once the carrier is destroyed. The unit hangs below the
  // carrier but keeps its place in the world.
  const Ref<engine::Transform> carrier = unit->Interpolator();
  EXPECT_EQ(unit->transform->Parent(), unit->Interpolator());
  engine::ExpectNear(unit->transform->Position(), {4, 0, 0});
  engine::Scenes::Destroy(unit->object);
  track.Run(0.02);
  EXPECT_FALSE(carrier);
}

class CountingBrain : public AI {
 public:
  using AI::AI;
  int32_t thoughts = 0;
  // Replaces the thinking itself, so only the calls are counted.
  void Check() override { thoughts++; }
};

constexpr const char* firstPerson = R"("CharacterController": {"center": [0, 1, 0], "height": 2},
    "FPController": {"isMine": true, "character": "Unit", "direction": "Unit", "jump": 5})";

TEST(PlayerController, ABrainThinksEveryFifthFrameButFromTheOwnEyesAlways) {
  // 0.2 seconds are ten frames: every fifth makes 2 thoughts, each one makes 10.
  for (const auto& [components, thoughts] : {std::pair{R"("PController": {})", 2}, {firstPerson, 10}}) {
    Track track;
    Ref<PController> unit = track.Unit<PController>(components);
    Ref<CountingBrain> brain = AI::Create<CountingBrain>(unit->object);
    unit->SetAI(brain);
    track.Run(0.2);
    EXPECT_EQ(brain->thoughts, thoughts);
  }
}

TEST(FirstPerson, WalksJumpsAndCrouches) {
  Track track;
  Ref<FPController> unit = track.Unit<FPController>(firstPerson, "[0, 250, 250]");
  unit->transform->SetEulerAngles({0, 90, 0});
  track.Run(0.1);
  track.hands->Axes(0, 0.5f);
  track.Run(1);
  // Facing x, the unit covers 5 metres in a second, which is 250 times the 0.02 of a frame, even
  // with the stick at half.
  engine::ExpectNear(unit->transform->Position(), {5, 0, 0}, 0.1f);
  track.hands->Press(ButtonKey::Jump);
  track.Run(0.5);
  // With a jump of 5, half a second gives 5 * 0.5 - 9.81 * 0.25 / 2 = 1.27. It is back on the
  // ground after about 1.02 seconds, within the 0.8 that follow.
  EXPECT_NEAR(unit->transform->Position().y, 1.27f, 0.15f);
  track.Run(0.8);
  EXPECT_EQ(unit->jumpState, JumpState::Land);
  EXPECT_NEAR(unit->transform->Position().y, 0, 0.1f);
  // Sit is a switch like Walk: the first press halves the height, the second restores it.
  for (const float height : {1, 2}) {
    track.hands->Press(ButtonKey::Sit);
    EXPECT_EQ(unit->character->Height(), height);
  }

  // Under a low roof it stays down.
  track.hands->Press(ButtonKey::Sit);
  track.Run(0.5);
  auto* roof = engine::SceneObject::Create("Roof")->Add<engine::BoxCollider>();
  roof->SetSize({6, 0.2f, 6});
  // The centre stays 1 above the unit's position, so at height 1 its feet are 0.5 above it and the
  // position sinks to -0.5. The roof's underside is then at -0.5 + 2 - 0.1 = 1.4, enough for
  // crouching but not for standing 2 high.
  roof->transform->SetPosition(unit->transform->Position() + Vector3{0, 2, 0});
  track.Run(0.1);
  track.hands->Press(ButtonKey::Sit);
  track.Run(1);
  EXPECT_EQ(unit->character->Height(), 1);
  EXPECT_NEAR(unit->transform->Position().y, -0.5f, 0.05f);

  // Whoever died crouching comes back on his feet.
  unit->transform->SetPosition({});
  unit->Reaction(Message::Respawn, {});
  EXPECT_EQ(unit->character->Height(), 2);
}

TEST(Vehicle, DrivesAndSteers) {
  // By default the car turns towards the stick at up to 10 degrees a second and drives slower the
  // further it has to turn; a tank at 70 degrees turns on the spot. With "Relative" the stick is
  // split: at 60 degrees a tank gets 10 * cos 60 = 5 ahead and 10 * sin 60 = 8.66 of turn. At 120
  // it goes backwards, and the turn changes its sign too.
  const struct {
    std::string fields;
    float stickAngle, speed, turn;  // metres and degrees a second
  } cases[] = {
      {"", 5, 10, 10},
      {"", 70, 4.4f, 10},
      {"", -110, 2, -10},
      {R"("tank": true)", 70, 0, 10},
      {R"("controlType": "Relative")", 90, 0, 0},
      {R"("controlType": "Relative", "tank": true)", 60, 5, 8.66f},
      {R"("controlType": "Relative", "tank": true)", 120, -5, -8.66f},
  };
  for (const auto& [fields, stickAngle, speed, turn] : cases) {
    SCOPED_TRACE(fields + std::to_string(stickAngle));
    Track track;
    Ref<TopDownCar> car =
        track.Unit<TopDownCar>(R"("Body": {"useGravity": false}, "TopDownCar": {)" + fields + "}");
    car->steerWheels = {engine::SceneObject::Create("Wheel", car->transform)->transform};
    const Vector3 stick = engine::Quaternion::Euler(0, stickAngle, 0) * Vector3::Forward();
    car->SetAxis(stick.x, stick.z);
    track.Run(0.02);
    EXPECT_NEAR(car->Movement().z, speed, 0.01f);
    // DeltaAngle makes a small turn to the left negative instead of nearly 360. One frame at 10
    // degrees a second turns 0.2, and dividing by 0.02 gives the rate back.
    EXPECT_NEAR(engine::Maths::DeltaAngle(0, car->transform->EulerAngles().y) / 0.02f, turn, 0.05f);
    // The wheels show 3.5 times the turn: 35 degrees at a turn of 10.
    EXPECT_NEAR(engine::Maths::DeltaAngle(0, car->steerWheels[0]->LocalEulerAngles().y), turn * 3.5f, 0.05f);
  }
}

TEST(Vehicle, LeansToTheGround) {
  Track track;
  engine::BoxCollider* ramp = Yard::Box({0, 2, 0}, {10, 0.1f, 10});
  // Tilted about two axes, so the car has to match both pitch and roll.
  ramp->transform->SetEulerAngles({15, 0, -10});
  Ref<TopDownCar> car = track.Unit<TopDownCar>(
      R"("Body": {"useGravity": false}, "TopDownCar": {"gravityMask": ["Default"]}, "Transform": {"position": [0, 3, 0]})");
  track.Run(2);
  engine::ExpectNear(car->transform->Up(), ramp->transform->Up(), 0.01f);
}

}  // namespace

}  // namespace Morvik
