/*
 * Drives the animation of a unit with a physics body, and the body's jumps. Messages from outside
 * become animation requests, and each physics step sends the movement. The coroutine Jump pushes
 * the body up while jump_ is set; otherwise EachStep pushes it down whenever it is off the ground.
 * Both use PushUp and GroundDistance, so a change to either affects rising and falling alike.
 */
#include "units/animation/AnimatorHandler.h"

#include <algorithm>

#include "engine/content/Layers.h"
#include "engine/objects/Type.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Client.h"
#include "units/animation/AnimationType.h"
#include "units/controllers/SpeedState.h"
#include "world/input/ButtonKey.h"

namespace Morvik {

namespace {

// The ground distance up to which a unit stands.
constexpr float standingDistance = 1.2f;
// Metres in a step. Who gains less is stuck below something.
constexpr float leastRise = 0.001f;

}  // namespace

void AnimatorHandler::WhenStarted() {
  rigidbody_ = object->Get<engine::Body>();
  if (jumpMask == 0) jumpMask = engine::Layers::Mask({"Default", "Terrain"});
}

void AnimatorHandler::Reaction(Message message, const Params& parameters) {
  switch (message) {
    case Message::WeaponUsed:
      // A shot during the last one's pulse starts the pulse anew. Otherwise the old routine's
      // closing 0 could cut the new shot short.
      shootRoutine_.Stop();
      Start(Shoot(), &shootRoutine_);
      return;
    case Message::Destroy:
      return Request({AnimationType::Death});
    case Message::AnimationRequest:
      return Request(parameters);
    case Message::SpeedChanged:
      currentSpeed_ = static_cast<float>(parameters.Get<SpeedState>());
      return;
    default:
      return AnimatorHandlerBase::Reaction(message, parameters);
  }
}

void AnimatorHandler::OnButton(ButtonKey key, bool isDown) {
  if (key == ButtonKey::Jump && isDown) {
    // The routine runs on until the landing is over, so a second press in the air does nothing.
    if (!jumpRoutine_.IsRunning()) Start(Jump(), &jumpRoutine_);
  } else if (key == ButtonKey::Sit && isDown) {
    crouch_ = !crouch_;
    Request({AnimationType::Crouch, crouch_});
  } else {
    AnimatorHandlerBase::OnButton(key, isDown);
  }
}

void AnimatorHandler::EachStep() {
  // A stick pushed to (1, 1) has a length of 1.41, which counts as 1, so diagonals are no faster.
  // Half a push at speed 2 gives 1.
  Event(Message::Movement, {axis_, std::min(1.0f, axis_.Length()) * currentSpeed_});
  // A jump ends without a word when its object is switched off.
  jump_ = jump_ && jumpRoutine_.IsRunning();
  if (jump_ || !rigidbody_) return;
  const std::optional<float> distance = GroundDistance();
  // The distance is measured from a metre up, so 1.2 means 0.2 metres of air below the unit. No
  // hit within five metres counts as being in the air too.
  if (!distance || *distance > standingDistance) PushUp(jumpForce * -1.2f);
}

Routine AnimatorHandler::Jump() {
  Request({AnimationType::Jump, 0});
  co_await FrameEnd();

  // From here EachStep leaves the body alone; its downward push would work against the rise.
  jump_ = true;
  const float top = Height() + jumpHeight;
  while (Height() < top) {
    const float before = Height();
    PushUp(jumpForce);
    co_await PhysicsStep();
    // Below a ceiling the target height is never reached. A step that gains less than a millimetre
    // ends the rise, or the loop would go on forever.
    if (Height() < before + leastRise) break;
  }
  Request({AnimationType::Jump, 1});
  jump_ = false;

  // Starts above the standing distance, by default at 2.5 against 1.2, so that the ground is
  // measured at least once. If no ground is in reach, the last distance stays and the wait goes
  // on.
  for (float distance = jumpHeight + 1; distance > standingDistance;) {
    distance = GroundDistance().value_or(distance);
    co_await PhysicsStep();
  }
  Request({AnimationType::Jump, 2});
  co_await Seconds(0.05f);
  // The landing is shown for 0.05 seconds, then -1 ends the sequence 0, 1, 2.
  Request({AnimationType::Jump, -1});
}

Routine AnimatorHandler::Shoot() {
  // The 0 before the 1 makes each shot a fresh change, even if the last one was broken off at 1.
  // The frame ends between them keep the values in separate frames.
  Request({AnimationType::Shoot, 0});
  co_await FrameEnd();
  Request({AnimationType::Shoot, 1});
  co_await FrameEnd();
  Request({AnimationType::Shoot, 0});
}

std::optional<float> AnimatorHandler::GroundDistance() const {
  const engine::Ray ray{transform->Position() + engine::Vector3::Up(), engine::Vector3::Down()};
  const std::optional<engine::RayHit> hit = engine::Physics::CastRay(ray, 5, jumpMask);
  return hit ? std::optional(hit->distance) : std::nullopt;
}

float AnimatorHandler::Height() const {
  return (rigidbody_ ? rigidbody_->Position() : transform->Position()).y;
}

// Controllers write the body's velocity anew at each step, which would wipe out an impulse. The same push
// spread over the step comes on top of what they write.
void AnimatorHandler::PushUp(float force) {
  using engine::PushMode;
  if (!rigidbody_) return;
  // An impulse of 250 at a step of 0.02 seconds becomes a force of 12500, which over that step
  // adds up to 250 again.
  if (jumpMode == PushMode::Impulse || jumpMode == PushMode::VelocityChange)
    force /= engine::Client::Current().clock.StepLength();
  // Only the scaling by time changes. Modes that take the mass into account still do so, and the
  // other two still ignore it.
  const bool massCounts = jumpMode == PushMode::Impulse || jumpMode == PushMode::Force;
  rigidbody_->Push({0, force, 0}, massCounts ? PushMode::Force : PushMode::Acceleration);
}

void AnimatorHandler::Describe(engine::Type& type) {
  type.Field("jumpMask", &AnimatorHandler::jumpMask);
  type.Field("jumpForce", &AnimatorHandler::jumpForce);
  type.Field("jumpMode", &AnimatorHandler::jumpMode);
  type.Field("jumpHeight", &AnimatorHandler::jumpHeight);
}
ENGINE_TYPE(AnimatorHandler)

}  // namespace Morvik
