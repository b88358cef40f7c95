/*
 * Drives each camera with simulated keys, mouse, sticks and fingers, and checks where it ends up
 * looking and what it reports. A rig in JSON builds the camera with the joints it refers to; Begin
 * creates it and runs the first frame. Input reaches most cameras through the input controller of
 * the fixture, while pages, zoom and recoil arrive as messages. Phones have a fixture of their own
 * because touch has to be switched on before the cameras are made. The last tests cover the aim
 * assist and the field of view on narrow screens.
 */
#include "combat/aiming/AutoAimer.h"
#include "combat/aiming/IAimer.h"
#include "combat/aiming/IAimingTarget.h"
#include "combat/weapons/Recoil.h"
#include "engine/device/Input.h"
#include "engine/device/Screen.h"
#include "engine/graphics/Camera.h"
#include "engine/maths/Maths.h"
#include "tests/world/Listening.h"
#include "world/cameras/CameraInBase.h"
#include "world/cameras/CameraSwitcher.h"
#include "world/cameras/FirstPersonCamera.h"
#include "world/cameras/FixedCamera.h"
#include "world/cameras/ThirdPersonCamera.h"
#include "world/cameras/TopDownCamera.h"
#include "world/input/InputController.h"

namespace Morvik {

namespace {

constexpr char topDownRig[] =
    R"({"TopDownCamera": {"transform": ".", "mainCamera": "Pivot/Eye", "target": "Unit"},
    "children": {"Unit": {}, "Pivot": {"children": {"Eye": {"Camera": {}}}}}})";
// Low and High are the eye heights for crouching and standing, 1 and 2. The body turns sideways
// and the eye, its child, tilts up and down.
constexpr char firstPersonRig[] = R"({"children": {"Low": {"Transform": {"position": [0, 1, 0]}},
    "High": {"Transform": {"position": [0, 2, 0]}}, "Body": {"children": {"Eye": {"Transform": {"position": [0, 2, 0]},
    "Camera": {}, "FirstPersonCamera": {"camera": "Eye", "cameraTransform": "Eye", "rotationObject": "Body",
    "normalPosition": "High", "crouchPosition": "Low"}}}}}})";
constexpr char thirdPersonRig[] = R"({"ThirdPersonCamera": {"transform": ".", "yJoint": "Y", "xJoint": "Y/X",
    "camera": "Y/X/Eye", "cameraTransform": "Y/X/Eye", "mask": ["Default"]},
    "children": {"Y": {"children": {"X": {"children": {"Eye": {"Transform": {"position": [0, 0, -4]}, "Camera": {}}}}}}}})";
constexpr char plainRig[] = R"({"FPCamera": {"transform": ".", "mainCamera": "."}, "Camera": {}})";
// The eye is turned by 180 degrees against its parent, so it looks along negative z.
constexpr char boardRig[] =
    R"({"FixedCamera": {"camera": "Tilt/Eye", "swipeTransform": "Tilt", "mask": ["Default"]},
    "children": {"Tilt": {"children": {"Eye": {"Transform": {"rotation": [0, 180, 0]}, "Camera": {}}}}}})";

// Angles are read back as 0 to 360; this makes 350 into -10, so that up and down or left and right
// differ in sign.
float Signed(float degrees) { return engine::Maths::DeltaAngle(0, degrees); }

class CamerasTest : public testing::Test {
 protected:
  explicit CamerasTest(bool phone = false) : client({.phone = phone}) {
    input.SetTouchScreen(phone);
    service->AddButtons({ButtonKey::SwitchCamera, ButtonKey::LeftArrow, ButtonKey::RightArrow});
    service->AddAxises({Axis::Horizontal, Axis::Vertical, Axis::Mouse_X, Axis::Mouse_Y});
    service->axisAsDictionary = true;
  }
  template <class T>
  T* Begin(const char* rig) {
    // The component may sit on the root of the rig or on an object below it.
    T* made = client.Make(rig)->GetBelow<T>();
    client.driver.Frame();
    return made;
  }

  TestClient client;
  engine::Input& input = client.Of<engine::Input>();
  Ref<InputController> service = SceneObject::Create("Input")->Add<InputController>();
};

class PhoneCamerasTest : public CamerasTest {
 protected:
  PhoneCamerasTest() : CamerasTest(true) {}
};

TEST_F(PhoneCamerasTest, AllGoOnFromWhereTheyWereWhenTimeHasStood) {
  for (const char* rig : {topDownRig, firstPersonRig, thirdPersonRig, plainRig}) {
    // The two kinds of rig read their axes in different ways, so the controller is switched before
    // each rig is made.
    service->axisAsDictionary = rig == topDownRig || rig == firstPersonRig;
    engine::Transform* eye = Begin<engine::Camera>(rig)->transform;
    // Runs on through all the swipes, so the finger goes on from where it was and never jumps.
    float x = 600;
    const auto swipe = [&](int frames) {
      for (int i = 0; i < frames; i++) {
        input.MoveTouch(0, {x += 5, 500});
        client.driver.Frame();
      }
      // A point one unit before the eye shifts when the camera moves as well as when it turns, so
      // one distance covers both.
      return eye->PointToWorld(Vector3::Forward());
    };
    input.BeginTouch(0, {x, 500});
    const Vector3 before = swipe(10);
    client.clock.SetScale(0);
    // The finger travels 250 pixels while time stands still, and the view has to stay.
    EXPECT_LT(swipe(50).DistanceTo(before), 1e-4f) << rig;
    client.clock.SetScale(1);
    // The view moves again, but by less than 2: the way the finger went during the pause mustn't
    // be made up for in one jump.
    EXPECT_THAT(swipe(2).DistanceTo(before), testing::AllOf(testing::Gt(1e-4f), testing::Lt(2))) << rig;
    input.EndTouch(0, {x, 500});
    // The next rig must be the only one that follows the finger.
    engine::Scenes::Destroy(eye->Root()->object);
    client.driver.Frame();
  }
}

TEST_F(CamerasTest, TheSwitcherGoesRoundWhileThePlayerIsDead) {
  client.Make(R"({"children": {"A": {"tag": "CameraSlot"}, "B": {"tag": "CameraSlot"}}})");
  auto* switcher = SceneObject::Create("Switcher")->Add<CameraSwitcher>();
  auto* main = Begin<ThirdPersonCamera>(thirdPersonRig);
  // Joins the names of all cameras that are on, so a match with one name also proves that the
  // others are off.
  const auto seen = [&] {
    std::string names;
    for (auto* camera : client.scenes.All<engine::Camera>())
      names += camera->IsOn() ? camera->object->name : "";
    return names;
  };
  // The round goes through both slots, then the main camera, and starts again.
  for (const char* next : {"A", "B", "Eye", "A"}) {
    client.driver.Press(Key::V);
    EXPECT_EQ(seen(), next);
  }
  // A living player gets the main camera, and the key no longer leads away from it.
  service->Event(Message::Respawn, {});
  client.driver.Press(Key::V);
  EXPECT_EQ(seen(), "Eye");

  service->Event(Message::Destroy, {});
  engine::Scenes::DestroyNow(main->object);
  // The main camera is gone for good, so one step back from the start of the round reaches the
  // last slot.
  switcher->NextCamera(-1);
  EXPECT_EQ(seen(), "B");
}

TEST_F(CamerasTest, TheHubCameraRestsInTheShop) {
  auto* hub = Begin<CameraInBase>(
      R"({"Camera": {}, "CameraInBase": {"enablePages": ["Base", "Shop"], "senders": ["UI"],
      "rotationSpeed": 40, "zoom": [20, 40, 60]}})");
  // Shop comes twice on purpose. If the second visit stored the speed of 0 as the one to return
  // to, Base would not get its 40 back. Login isn't among the enabled pages and switches the
  // object off.
  for (const auto& [page, speed] :
       {std::pair(Page::Shop, 0), {Page::Shop, 0}, {Page::Login, 0}, {Page::Base, 40}}) {
    Publish(Message::SetPage, {page});
    EXPECT_EQ(hub->rotationSpeed, speed);
    EXPECT_EQ(hub->object->IsActive(), page != Page::Login);
  }

  hub->chase = true;
  const Routine turn = hub->Start(hub->Move(350));
  client.Run(0.1);
  // From 0 to 350 it is 10 degrees one way and 350 the other. Soon after the start the angle has
  // to be negative.
  EXPECT_LT(Signed(hub->transform->EulerAngles().y), 0) << "the shorter way";
  client.Run(3);
  EXPECT_FALSE(turn.IsRunning());
  EXPECT_NEAR(hub->transform->EulerAngles().y, 350, 0.01f);
}

TEST_F(CamerasTest, FromAboveTheStickPushesTheView) {
  auto* camera = Begin<TopDownCamera>(topDownRig);
  Vector3 unit{10, 0, 0};
  camera->Reaction(Message::Choose, {client.Make(R"({"Transform": {"position": [10, 0, 0]}})")->transform});
  // No frame has passed since the message: a newly chosen unit is jumped to, not glided to.
  EXPECT_EQ(camera->Transform()->Position(), unit);
  for (const auto& [page, ahead] : {std::pair(Page::Battle, 2.5f), {Page::Login, 0.0f}}) {
    Publish(Message::SetPage, {page});
    input.SetStick({0, 0.3f});
    client.driver.Frame();
    // The stick is pushed for a single frame and then let go. In a battle the view still ends up
    // 2.5 ahead of the unit and stays there; on another page it returns to the unit itself.
    input.SetStick({});
    client.Run(1);
    EXPECT_LT(camera->Transform()->Position().DistanceTo(unit + Vector3{0, 0, ahead}), 0.01f);
  }
}

TEST_F(CamerasTest, FromAboveItZoomsAndStagesTheShop) {
  // Made without Begin, so that the recorder listens before the first frame.
  auto* camera = client.Make(topDownRig)->Get<TopDownCamera>();
  MessageRecorder messages(camera);
  client.Run(0.5);
  for (float percent : {0.3f, 0.7f, 0.8f, 0.2f}) Publish(Message::Zoom, {percent});
  // Four requests give three messages: going from 0.7 to 0.8 stays on the same side of the
  // threshold and isn't reported again.
  EXPECT_THAT(messages.Texts(), ElementsAre("ZoomPercent True", "ZoomPercent False", "ZoomPercent True"));

  Publish(Message::SetPage, {Page::Shop});
  // 8 s in coarse steps, enough for the camera to settle in its place for the shop.
  for (int i = 0; i < 40; i++) client.Frame(0.2);
  EXPECT_LT(camera->Camera()->transform->LocalPosition().DistanceTo({0, -2, -34.08f}), 1e-3f);
  EXPECT_NEAR(camera->Transform()->EulerAngles().y, 180, 0.01f);
  EXPECT_EQ(camera->PointFromCamera(), Vector3::Zero()) << "nothing is there to hit";
}

// A growing crowd asks for a new zoom with every tenth member, and many may join at once.
TEST_F(CamerasTest, FromAboveItZoomsNoFasterWhenAskedOften) {
  auto* camera = Begin<TopDownCamera>(topDownRig);
  const auto distance = [&] { return camera->Camera()->transform->LocalPosition().z; };
  std::vector<float> steps;
  for (const int requests : {1, 10}) {
    Publish(Message::Zoom, {0.0f});
    // Gives the zoom time to come back to its start, so that both rounds are measured from the
    // same distance.
    client.Run(10);
    const float before = distance();
    for (int i = 0; i < requests; i++) Publish(Message::Zoom, {1.0f});
    client.driver.Frame();
    client.driver.Frame();
    steps.push_back(distance() - before);
  }
  EXPECT_GT(steps[0], 0);
  // Ten requests in one frame move the camera just as far as one does. A new request has to
  // replace the movement under way, because movements running side by side would add up.
  EXPECT_FLOAT_EQ(steps[1], steps[0]);
}

TEST_F(PhoneCamerasTest, FromAboveAFingerTurnsTheShopInTheUpperHalfOnly) {
  auto* camera = Begin<TopDownCamera>(topDownRig);
  client.Run(0.5);  // the loaded profile sets the yaw back
  Publish(Message::SetPage, {Page::Shop});
  auto& screen = client.Of<engine::Screen>();
  std::swap(screen.width, screen.height);  // the phone has been turned meanwhile
  // The half is judged by the size the screen has now, not by the one it had when the camera was
  // made. Below the middle the yaw stays at 180; above it 10 pixels turn it by 10 degrees.
  for (const auto& [height, yaw] : {std::pair(100.0f, 180.0f), {900.0f, 190.0f}}) {
    input.BeginTouch(0, {300, height});
    client.Frame(0.02);
    input.MoveTouch(0, {310, height});
    client.Frame(0.02);
    input.EndTouch(0, {310, height});
    client.Run(0.1);
    EXPECT_NEAR(camera->Transform()->EulerAngles().y, yaw, 0.01f);
  }
}

TEST_F(CamerasTest, OneOfEachPairOfPointsIsSwitchedOff) {
  SceneObject* points = client.Make(R"({"CameraPointsManager": {"excludePairs": ["A", "B", "C", "D", "E"]},
      "children": {"A": {}, "B": {}, "C": {}, "D": {}, "E": {}}})");
  const auto isOn = [&](int32_t n) { return points->transform->Child(n)->object->IsActive(); };
  // Which one of a pair stays on is left open; that exactly one does is the rule. The fifth has no
  // partner and stays on.
  EXPECT_NE(isOn(0), isOn(1));
  EXPECT_NE(isOn(2), isOn(3));
  EXPECT_TRUE(isOn(4));
}

TEST_F(CamerasTest, TheEyesStopAtTheZenithAndAreKickedByShots) {
  auto* eyes = Begin<FirstPersonCamera>(firstPersonRig);
  const auto pitch = [&] { return Signed(eyes->transform->LocalEulerAngles().x); };
  // Two kicks before the next frame: the later one replaces the earlier, so the view rises by 3
  // degrees and not by 9 or 12.
  eyes->Reaction(Message::Recoil, {9.0f});
  eyes->Reaction(Message::Recoil, {3.0f});
  // Looking up is a negative pitch, so the highest view is the minimum and the lowest the maximum.
  float highest = 0, lowest = 0;
  for (int i = 0; i < 30; i++) {
    client.driver.Frame();
    highest = std::min(highest, pitch());
    lowest = std::max(lowest, pitch());
  }
  EXPECT_NEAR(highest, -3, 0.7f) << "the first kick never began";
  EXPECT_NEAR(pitch(), 0, 1e-3f);
  // On its way back from the kick the view must not dip below where it began.
  EXPECT_LT(lowest, 1e-3f);

  service->SetExternalAxis(Axis::Mouse_Y, 5);
  eyes->Reaction(Message::Crouch, {true});
  client.Run(2);
  // The axis keeps pushing up for 2 s, but the pitch stops 5 degrees short of the vertical.
  EXPECT_NEAR(pitch(), -85, 0.01f);
  EXPECT_NEAR(eyes->transform->Position().y, 1, 0.05f);
}

TEST_F(CamerasTest, BehindTheHeroItAimsPastHim) {
  service->axisAsDictionary = false;
  auto* camera = Begin<ThirdPersonCamera>(thirdPersonRig);
  // The collider surrounds the point that the camera follows and so lies in its line of sight. The
  // aim has to pass through it.
  SceneObject* hero = client.Make(R"({"BoxCollider": {"center": [0, 2, 0]},
      "children": {"Head": {"children": {"CameraPoint": {"Transform": {"position": [0, 2, 0]}}}}}})");
  camera->Reaction(Message::HeroChase, {hero->transform});
  MessageRecorder messages(camera);
  client.Run(0.1);
  EXPECT_EQ(camera->PointFromCamera(), (Vector3{0, 2, 501}));
  client.Make(R"({"BoxCollider": {"center": [0, 2, 9]}})");
  client.driver.Frame();
  // The box is centred at 9 with an edge of 1, so its near side is at 8.5.
  EXPECT_NEAR(messages.Last(Message::Aiming).Get<Vector3>().z, 8.5f, 0.01f);

  service->SetExternalAxis(Axis::Mouse_Y, 2);
  // Three frames of very different length with an axis of 2 give 3 * 2 = 6 degrees upwards.
  for (double seconds : {0.01, 0.1, 0.02}) client.Frame(seconds);
  EXPECT_NEAR(Signed(camera->xJoint->LocalEulerAngles().x), -6, 0.01f) << "by frames, not by seconds";
}

TEST_F(CamerasTest, OnTheBoardAClickHitsUnlessTheMouseHasMoved) {
  auto* camera = Begin<FixedCamera>(boardRig);
  client.Make(R"({"tag": "Cube", "BoxCollider": {"size": [5, 5, 5]}})");
  MessageRecorder messages(StaticType::UI);
  // Clicks in the middle, moves by the given amount while the button is down, lets go and counts
  // the hits reported. Take empties the recorder, so each call starts from nothing.
  const auto hits = [&](Vector2 movement) {
    input.MoveMouse({540, 960});  // it gets there in the frame of the click
    input.Press(Key::Primary);
    client.driver.Frame();
    input.MoveMouse(Vector2{540, 960} + movement);
    client.driver.Frame();
    input.Release(Key::Primary);
    client.driver.Frame();
    return Take(messages, {Message::Hit}).size();
  };
  // A drag turns the board and isn't a hit; 10 pixels to the side make 2 degrees. A tremble of
  // 0.05 still counts as a click.
  EXPECT_EQ(hits({10, 3}), 0u);
  EXPECT_NEAR(camera->transform->LocalEulerAngles().y, 2, 0.01f);
  EXPECT_EQ(hits({0.05f, 0}), 1u);
  EXPECT_EQ(hits({3, 10}), 0u);
  EXPECT_NEAR(camera->swipeTransform->LocalEulerAngles().x, 42, 0.01f);

  for (Key key : {Key::Left, Key::Right, Key::Right}) client.driver.Press(key);
  client.Run(1);
  // Three presses in quick succession leave a single message and one unit of height.
  EXPECT_THAT(Take(messages, {Message::Movement}), ElementsAre("Movement 1"));
  EXPECT_EQ(camera->transform->LocalPosition().y, 1);
}

TEST_F(PhoneCamerasTest, OnTheBoardTwoFingersZoomOrPanAndOneTaps) {
  auto* camera = Begin<FixedCamera>(boardRig);
  client.Make(R"({"tag": "Field", "BoxCollider": {"size": [50, 50, 1]}})");
  MessageRecorder messages(StaticType::UI);
  input.BeginTouch(0, {500, 960});
  input.BeginTouch(1, {600, 960});
  client.driver.Frame();
  input.MoveTouch(1, {614, 960});
  client.driver.Frame();
  const Vector3 panned = camera->transform->Position();
  // The gap between the fingers grows by 14 pixels, from 100 to 114, which is still taken as
  // panning; the zoom stays at 20.
  EXPECT_NEAR(panned.x, 14, 0.01f);
  EXPECT_EQ(camera->zoomConstraints->current, 20);
  input.MoveTouch(1, {630, 960});
  client.driver.Frame();
  // Now the gap grows by 16 in one frame, which is a zoom: 20 + 16 = 36. The board doesn't pan at
  // the same time.
  EXPECT_NEAR(camera->camera->transform->LocalPosition().z, 36, 0.01f);
  EXPECT_EQ(camera->transform->Position(), panned);

  input.EndTouch(1, {630, 960});
  client.Run(0.1);
  // The finger left over from a gesture with two isn't a tap when it is lifted.
  input.EndTouch(0, {500, 960});
  client.Run(0.1);
  EXPECT_EQ(messages.Count(Message::Hit), 0);
  input.BeginTouch(0, {500, 960});
  // A touch that begins and ends between two frames has to count as a tap all the same.
  input.EndTouch(0, {500, 960});
  client.Run(0.1);
  EXPECT_EQ(messages.Count(Message::Hit), 1);
}

// A target whose end can be announced on demand: Send raises the event without destroying the
// object, so the test can go on using it afterwards.
class Mark : public BehaviourBase, public virtual IAimingTarget {
 public:
  engine::Event<>& OnDestroyEvent() override { return gone_; }
  engine::Transform* Transform() override { return transform; }
  void Send() override { gone_(); }

 private:
  engine::Event<> gone_;
};

// Takes the place of the container of targets under its static type. Targets stay in the list even
// when RemoveTarget is called.
class Marks : public StaticBehaviour, public virtual IAimer {
 public:
  Morvik::StaticType StaticType() override { return StaticType::AutoAimerContainer; }
  std::vector<Ref<IAimingTarget>>& Targets() override { return targets_; }
  void AddTarget(IAimingTarget* target) override { targets_.push_back(target); }
  void RemoveTarget(IAimingTarget*) override {}

 private:
  std::vector<Ref<IAimingTarget>> targets_;
};

TEST_F(CamerasTest, TheAimAssistHoldsTheFarTargetNearestToTheSight) {
  auto* marks = SceneObject::Create("Marks")->Add<Marks>();
  const auto add = [&](float degrees, float metres) {
    auto* mark = SceneObject::Create("Mark")->Add<Mark>();
    // Puts the mark on a circle around the origin at height 2, the height of the eyes, so that
    // only the sideways angle matters.
    mark->transform->SetPosition(engine::Quaternion::Euler(0, degrees, 0) * Vector3{0, 2, metres});
    marks->AddTarget(mark);
    return mark;
  };
  // Straight ahead but only 9 away, which is too near to be chosen. Of the farther ones the mark
  // at 2 degrees lies closer to the sight than the one at -3.
  add(0, 9);
  add(-3, 11);
  Mark* best = add(2, 30);
  auto* eyes = Begin<FirstPersonCamera>(firstPersonRig);
  client.driver.Frame();
  AutoAimer* aimer = eyes->autoAimer;
  ASSERT_EQ(aimer->Target(), best);
  // Each call turns the view part of the way, even with no movement given, until it rests on the
  // target.
  for (int i = 0; i < 100; i++) aimer->Update(0);
  EXPECT_NEAR(eyes->rotationObject->LocalEulerAngles().y, 2, 0.05f);
  best->Send();
  // The announced end of the target releases the aim.
  EXPECT_FALSE(aimer->Active());

  aimer->SetTarget(best);
  // The target is now 90 degrees to the right. It is let go at once, and the view stays at the 2
  // degrees it had.
  best->transform->SetPosition({30, 2, 0});
  aimer->Update(0);
  EXPECT_FALSE(aimer->Active());
  EXPECT_NEAR(eyes->rotationObject->LocalEulerAngles().y, 2, 0.05f) << "the view doesn't jerk";
}

// An upright screen sees as far to the sides as the one for which the camera was set up.
TEST_F(CamerasTest, ACameraKeepsItsWidthAlsoWhileItsAngleIsAnimated) {
  auto* camera = Begin<engine::Camera>(R"({"Camera": {"fieldOfView": 40}, "CameraWidth": {"aspect": 1}})");
  auto& screen = client.Of<engine::Screen>();
  // Width, angle set and angle seen, at a height of 1000. At half the reference aspect the tangent
  // of the half angle doubles: tan 20 = 0.364 becomes 0.728, which is 36 degrees, so 40 turns into
  // 72. A screen wider than the reference keeps the angle as set.
  for (const auto& [width, set, seen] :
       {std::array{500, 40, 72}, {500, 60, 98}, {2000, 60, 60}, {2000, 45, 45}}) {
    screen.width = width;
    screen.height = 1000;
    // Written anew in each round, as an animation would do. The component has to take this as the
    // new angle to start from, and not widen its own result again in the second frame.
    camera->fieldOfView = static_cast<float>(set);
    client.driver.Frame();
    client.driver.Frame();
    EXPECT_NEAR(camera->fieldOfView, seen, 0.5);
  }
}

}  // namespace

}  // namespace Morvik
