/*
 * Compares a second of a whole game with the same second of a second launch that has only its
 * physics left. Both are built with the same settings and seed and led through the same steps, so
 * that Mark stores matching states in them. Each measured round then calls Rewind before it runs,
 * and so starts from the stored state instead of where the last round ended.
 */
#include <vector>

#include "Compare.h"
#include "core/messages/Message.h"
#include "core/services/BehaviourBase.h"
#include "core/services/ExtensionsBase.h"
#include "engine/objects/Log.h"
#include "engine/physics/BallJoint.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Wheel.h"
#include "engine/scene/Client.h"
#include "engine/scene/Scenes.h"
#include "projects/traffic/launch/run/GameControllerVelkarro.h"
#include "projects/traffic/launch/vehicle/VehicleVelkarro.h"
#include "ui/pages/Page.h"
#include "world/input/Axis.h"
#include "world/input/ButtonKey.h"
#include "world/input/ButtonMode.h"
#include "world/input/IInput.h"

namespace Morvik {
namespace {

// A launch that repeats the same second: each call of Rewind puts all bodies back to where they were at Mark.
class RepeatedLaunch : public engine::Client {
 public:
  RepeatedLaunch() : Client(engine::ClientSettings{.project = "launch", .development = false, .seed = 1}) {
    engine::LogRecorder unheard;
    scenes.Load("boot");
    Run(2);
    Scope scope(*this);
    ExtensionsBase::Reaction(StaticType::UI, Message::PrivatePolicyAgreed);
    // Gives the game frames to act on the agreement before it is sent to battle.
    Run(2);
    ExtensionsBase::Reaction(StaticType::UI, Message::ToBattle, {Page::GameMode});
    BehaviourBase::InputController()->SetExternalAxis(Axis::Vertical, 1);
    Run(1.5);
  }
  // Runs on in steps of 0.02 s until the vehicle is at 104 or beyond in z, holds the key for 0.8
  // s, lets it go and runs for one more second. The vehicle has to get that far, as nothing else
  // ends the loop.
  void Throw() {
    Scope scope(*this);
    engine::LogRecorder unheard;
    while (scenes.First<VehicleVelkarro>()->transform->Position().z < 104) Frame(0.02);
    Press(ButtonMode::Down);
    Run(0.8);
    Press(ButtonMode::Up);
    Run(1);
  }

  void Mark() {
    Scope scope(*this);
    for (auto* body : scenes.All<engine::Body>()) {
      // Kinematic bodies aren't stored, so Rewind leaves them where they are.
      if (!body->IsKinematic())
        marks_.push_back(
            {body, body->Position(), body->Rotation(), body->Velocity(), body->AngularVelocity()});
    }
  }
  void Rewind() {
    Scope scope(*this);
    for (const Pose& mark : marks_) {
      mark.body->SetPosition(mark.place);
      mark.body->SetRotation(mark.turn);
      // Without the velocities, a body would start the next round at its old place but with the
      // speed it had at the end of the last.
      mark.body->SetVelocity(mark.velocity);
      mark.body->SetAngularVelocity(mark.spin);
    }
  }
  // Switches off all but the physics.
  void KeepPhysics() {
    Scope scope(*this);
    for (engine::Component* part : scenes.All<engine::Component>()) {
      if (As<engine::Transform>(part) || As<engine::Collider>(part) || As<engine::Body>(part) ||
          As<engine::Wheel>(part) || As<engine::BallJoint>(part))
        continue;
      routines.StopAll(part);
      part->SetEnabled(false);
    }
  }

 private:
  struct Pose {
    Ref<engine::Body> body;
    engine::Vector3 place;
    engine::Quaternion turn;
    engine::Vector3 velocity, spin;
  };

  void Press(ButtonMode mode) {
    ExtensionsBase::Event(StaticType::Input, Message::Button, {ButtonKey::Space, mode});
  }

  std::vector<Pose> marks_;
};

// A second of the whole game, against the physics of the same second.
void RepeatSecond(benchmark::State& state, RepeatedLaunch& game, RepeatedLaunch& physics) {
  // One second in steps of 0.02 s: 1 / 0.02 = 50.
  constexpr int64_t frames = 50;
  game.Mark();
  physics.Mark();
  // Has to come after Throw, which needs the components that this switches off.
  physics.KeepPhysics();
  const auto play = [](RepeatedLaunch& launch) {
    launch.Rewind();
    launch.Run(1);
  };
  Compare(
      state, frames, [&] { play(game); }, [&] { play(physics); });
}

void LaunchRunUp(benchmark::State& state) {
  RepeatedLaunch game, physics;
  RepeatSecond(state, game, physics);
}
COMPARISON(LaunchRunUp);

void LaunchFlight(benchmark::State& state) {
  RepeatedLaunch game, physics;
  game.Throw();
  physics.Throw();
  RepeatSecond(state, game, physics);
}
COMPARISON(LaunchFlight);

}  // namespace
}  // namespace Morvik
