/*
 * Checks where the camera of the launch game stands and looks during fly-over, drive, aiming,
 * flight and landing. Some tests hang the rig on a weightless body that they place themselves,
 * which makes the expected position computable; others play a real attempt. States are changed by
 * the same message that the interface sends, and the rig then needs frames to blend into them. The
 * fly-over tests drive the start animation directly, and the last test measures how smoothly car
 * and driver move in the picture.
 */
#include <gtest/gtest.h>

#include <cmath>
#include <set>
#include <utility>

#include "core/messages/Message.h"
#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "engine/animation/AnimationClip.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/graphics/Camera.h"
#include "engine/maths/Maths.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/scene/SceneObject.h"
#include "projects/traffic/launch/cameras/CameraStartAnimation.h"
#include "projects/traffic/launch/cameras/CameraSystemVelkarro.h"
#include "projects/traffic/launch/driver/RagdollController.h"
#include "projects/traffic/launch/run/GameControllerVelkarro.h"
#include "projects/traffic/launch/stages/StageLogic.h"
#include "projects/traffic/launch/vehicle/VehicleVelkarro.h"
#include "tests/projects/traffic/launch/LaunchGame.h"
#include "tests/support/ExpectNear.h"
#include "world/input/Axis.h"
#include "world/input/IInput.h"

namespace Morvik {
namespace {

using engine::Quaternion;
using engine::Vector3;

class LaunchCamera : public testing::Test {
 protected:
  void Switch(CamState state) { ExtensionsBase::Reaction(StaticType::UI, Message::SwitchCamera, {state}); }
  // The rig is at the target then, and looks where that does.
  void Follow(const Vector3& place, float heading) {
    target->SetPosition(place);
    target->SetRotation(Quaternion::Euler(0, heading, 0));
    rig->SetTargetImmediately(target->transform);
    // Ends whatever state an earlier step has left, so that each case starts from the same one.
    Switch(CamState::None);
  }
  float Heading() { return rig->transform->EulerAngles().y; }

  // Must stay the first member, as the rig and the target are both made from it.
  LaunchGame game;
  CameraSystemVelkarro* rig = game.Game()->Camera();
  // Without gravity it stays where a test puts it.
  engine::Body* target = game.client.Make(R"({"Body": {"useGravity": false}})")->Get<engine::Body>();
};

TEST_F(LaunchCamera, StaysBesideItsTargetButNeverBelow) {
  rig->offset = 3;
  rig->velocityOffset = 0.15f;
  // So fast that the rig has caught up within the 0.1 seconds below.
  rig->speed = 1000;
  for (bool canRotate : {true, false}) {
    Follow({0, 50, 0}, 0);
    rig->SetCanRotate(canRotate);
    target->SetVelocity({0, -30, 10});
    game.client.Run(0.1);
    // Moving at 10 with a velocity offset of 0.15 leaves the rig 1.5 behind. Together with the
    // offset of 3, whose sign depends on canRotate, that is 1.5 in front or 4.5 behind. The fall
    // at 30 must not show in the height, which stays 0.1 above the target.
    ExpectNear(rig->transform->Position(),
               target->DrawnPosition() + Vector3{0, 0.1f, (canRotate ? 3.0f : -3.0f) - 1.5f}, 0.01f);
  }
}

TEST_F(LaunchCamera, LooksAtALandingFromWhereItFirstStoodBack) {
  Follow({0, 2, 100}, 0);
  rig->transform->SetRotation(Quaternion::Euler(-40, 0, 0));  // up, so that it would go into the ground
  rig->SetStage(game.Game()->CurrentStage()->CamData());
  // The first switch fixes the standpoint. The second comes after the target has moved 50 aside
  // and must not choose a new one.
  Switch(CamState::Perspective);
  const float distance = rig->stageData->perspectiveViewDistance;
  target->SetPosition({50, 2, 100});
  Switch(CamState::Perspective);
  game.client.Run(12);
  // The rig steps back along its view, tilted by 40 degrees, so the level part is the distance
  // times 0.77: for a distance of 10 it would stand at z 92.3. The height is 2.5 instead of
  // somewhere under the ground.
  ExpectNear(rig->transform->Position(),
             {0, 2.5f, 100 - distance * std::cos(40 * engine::Maths::degreesToRadians)}, 0.01f);
}

TEST(LaunchSkittles, AreSeenFromAboveUntilTheNextAttempt) {
  LaunchGame game(1);
  game.Start();
  const CameraSystemVelkarro* rig = game.Game()->Camera();
  // The second state is that of the next attempt, which has to take the camera back from the
  // stage's own place to the usual one.
  for (const auto& [state, place] :
       {std::pair{CamState::Perspective, rig->stageData->perspectiveTransf.Get()},
        {CamState::TargetVehicleMove, rig->normalPosition.Get()}}) {
    ExtensionsBase::Reaction(StaticType::UI, Message::SwitchCamera, {state});
    game.client.Run(1);
    ExpectNear(rig->cameraParent->LocalPosition(), place->LocalPosition(), 0.001f);
  }
}

TEST_F(LaunchCamera, GoesOverFromTheCarToItsDriverWithoutAJump) {
  game.Start();
  game.DriveTo(104);
  game.Button(ButtonMode::Down);
  for (int i = 0; i < 20; i++) game.client.Frame(0.02);
  const Vector3 place = rig->transform->Position();
  game.Button(ButtonMode::Up);
  for (int i = 0; i < 2; i++) game.client.Frame(0.02);
  // The target changes at once, while the rig may have moved by no more than 0.1 in the two frames
  // since the release.
  EXPECT_EQ(rig->Target(), game.Driver()->transform);
  ExpectNear(rig->transform->Position(), place, 0.1f);
}

TEST_F(LaunchCamera, RisesOverTheRampWhileThePlayerAims) {
  game.Start();
  game.DriveTo(104);
  game.Button(ButtonMode::Down);
  // A second of frames, enough for the rise to finish although the world nearly stands still.
  for (int32_t i = 0; i < 50; i++) game.client.Frame(0.02);
  ExpectNear(rig->cameraParent->LocalPosition(), rig->cartapultPosition->LocalPosition(), 0.001f);
  game.Button(ButtonMode::Up);
  game.client.Run(2);
  ExpectNear(rig->cameraParent->LocalPosition(), rig->normalPosition->LocalPosition(), 0.001f);
}

TEST_F(LaunchCamera, TurnsInItsOwnWayInEachState) {
  struct Case {
    CamState state;
    float heading;  // after a fifth of a second, on the way from 0 to 90 degrees
  };
  rig->rotationSpeed = 5;
  // In the same 0.2 seconds the first state covers about two thirds of the turn, the second less
  // than a fifth and the third nothing.
  for (const Case& turn : {Case{CamState::TargetVehicleMove, 59}, Case{CamState::SlowToTargetChar, 16.5f},
                           Case{CamState::Animated, 0}}) {
    Follow({0, 50, 0}, 0);
    // Turned after Follow, which would otherwise align the rig at once and leave nothing to
    // measure.
    target->SetRotation(Quaternion::Euler(0, 90, 0));
    Switch(turn.state);
    game.client.Run(0.2);
    EXPECT_NEAR(Heading(), turn.heading, 1) << engine::ToText(turn.state);
  }
  // This one stands still and looks after him.
  Follow({0, 50, 0}, 0);
  Switch(CamState::TargetCharStop);
  // The target now lies straight along x, which is a heading of 90 degrees.
  target->SetPosition({20, 50, 0});
  game.client.Run(3);
  EXPECT_NEAR(Heading(), 90, 1);
  ExpectNear(rig->transform->Position(), {0, 50, 0}, 0.01f);
  // And this one turns back to the stage, while its eye follows him.
  Switch(CamState::TargetCharMove);
  game.client.Run(8);
  // A heading of 359.5 becomes -0.5 here, so both sides of zero count as near.
  EXPECT_NEAR(std::remainder(Heading(), 360), 0, 1);
  const engine::Transform* eye = rig->camera->transform;
  EXPECT_GT(eye->Forward().Dot((target->transform->Position() - eye->Position()).Normalized()), 0.99f);
}

TEST_F(LaunchCamera, AFlyOverRepeatsClipsOnlyWhenItHasTooFew) {
  CameraStartAnimation* film = rig->startAnimation;
  // Lets the three clips run for their full two seconds each, on which the sampling below relies.
  film->maxAnimTime = 0;
  // Five comes first, as a later resize to a larger count would add empty entries instead of the
  // lost clips.
  for (const size_t count : {5u, 2u}) {
    film->clips.resize(count);
    // The choice is random, so it is repeated to make a wrong one likely to show.
    for (int i = 0; i < 4; i++) {
      game.messages.Clear();
      film->PlayRandom();
      std::set<std::string> shown;
      for (int clip = 0; clip < 3; clip++) {
        // Stops in the middle of a clip, away from the change to the next.
        game.client.Run(1);
        for (const auto& each : film->clips) {
          if (film->animation->IsPlaying(each->name)) shown.insert(each->name);
        }
        film->PlayRandom();  // it is running already
        game.client.Run(1);
      }
      // Five clips must give three different ones. Two clips cannot, so one of them has to come
      // again.
      EXPECT_EQ(shown.size() == 3, count == 5) << shown.size();
      game.client.Run(0.1);
      // The calls during the film must neither restart nor queue anything, so one end is
      // announced.
      EXPECT_EQ(game.messages.Count(Message::ToBattle), 1);
      EXPECT_TRUE(film->mainCam->object->IsActive() && !film->previewCam->object->IsActive());
      game.ToHangar();
    }
  }
}

TEST(FlyOver, EndsBeforeTheWall) {
  for (const int32_t challenge : {2, 5}) {
    LaunchGame game(challenge);
    CameraStartAnimation* film = game.Game()->Camera()->startAnimation;
    film->animationQueueLength = 1;
    // The list is moved out before the loop, because the body replaces the member and would
    // otherwise destroy what it iterates over.
    for (const auto& clip : std::exchange(film->clips, {})) {
      film->clips = {clip};
      film->PlayRandom();
      // The preview camera is active for as long as the film runs.
      while (film->previewCam->object->IsActive()) {
        const engine::Transform* eye = film->previewCam->transform;
        constexpr float least = 8;  // metres
        const auto hit = engine::Physics::CastRay({eye->Position(), eye->Forward()}, least,
                                                  engine::Layers::Usual(), false);
        ASSERT_FALSE(hit) << clip->name << ": " << hit->collider->object->name << " in " << challenge;
        game.client.Frame(0.1);
      }
      game.ToHangar();
    }
  }
}

// Neither the steps of the physics nor the slow motion may show in the picture, whatever the frame rate.
TEST_F(LaunchCamera, KeepsTheCarAndTheDriverSteadyInThePicture) {
  constexpr float mostJerk = 0.06f;  // metres from one frame to the next
  // Returns the largest second difference of the body's place as the camera sees it. Steady motion
  // gives 0, while places of 1, 1.1 and 1.25 give 1.25 - 2.2 + 1 = 0.05, just within the limit.
  // Measuring in the camera's own space cancels the movement that both share.
  const auto film = [&](engine::Body* body, double frame, double seconds) {
    float jerk = 0;
    std::vector<Vector3> places;
    for (double time = 0; time < seconds; time += frame) {
      game.client.Frame(frame);
      places.push_back(rig->camera->transform->PointToLocal(body->DrawnPosition()));
      const size_t last = places.size() - 1;
      // A second difference needs three places.
      if (last >= 2) jerk = std::max(jerk, (places[last] - places[last - 1] * 2 + places[last - 2]).Length());
    }
    return jerk;
  };
  // The rates lie above and below the 50 physics steps a second, so frames without a step and
  // frames with more than one both occur.
  for (double frame : {1.0 / 144, 1.0 / 60, 1.0 / 35}) {
    SCOPED_TRACE(frame);
    game.Start();
    BehaviourBase::InputController()->SetExternalAxis(Axis::Vertical, 1);
    game.client.Run(1);
    EXPECT_LT(film(game.Car()->rigidbody, frame, 2), mostJerk) << "on the way";
    game.DriveTo(100);
    game.Button(ButtonMode::Down);
    game.client.Run(0.6);  // the camera has risen
    EXPECT_LT(film(game.Car()->rigidbody, frame, 0.5), mostJerk) << "while he aims";
    game.Button(ButtonMode::Up);
    game.client.Run(0.5);
    EXPECT_LT(film(game.Driver()->rigidbody, frame, 1), mostJerk) << "in flight";
    game.ToHangar();
  }
}

}  // namespace
}  // namespace Morvik
