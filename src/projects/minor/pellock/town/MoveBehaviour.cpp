/*
 * Turns raised flags into motion. In each frame EachFrame takes the flags down and, for moveOut
 * and move, starts one of three variants, which differ only in the Swing they hand to Play. Play
 * starts the tweens, and the tween engine carries them on from there. moveIn works without Play:
 * it sets lerp_, and Approach then drives the object frame by frame until it is near targetPoint.
 */
#include "projects/minor/pellock/town/MoveBehaviour.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "core/debug/DebugTools.h"
#include "core/helpers/ExtensionMethods.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "media/tweens/ITweenAnimation.h"
#include "media/tweens/RotateMode.h"

namespace Morvik::PELLOCK {

using engine::Transform;
using engine::Vector3;

void MoveBehaviour::WhenStarted() {
  // Kept in local terms, as reset writes them back the same way.
  startPos_ = transform->LocalPosition();
  startRot_ = transform->LocalEulerAngles();
}

void MoveBehaviour::EachFrame() {
  const int32_t variant = ExtensionMethods::GetRnd(3);
  // Runs ahead of the commands, so a moveIn raised now makes its first step in the next frame.
  if (lerp_) Approach();
  // Reading the flag also lowers it, so one raise starts one set of tweens and not a new one in
  // each frame.
  if (std::exchange(moveOut, false)) {
    constexpr std::array variants = {&MoveBehaviour::MoveOut1, &MoveBehaviour::MoveOut2,
                                     &MoveBehaviour::MoveOut3};
    (this->*variants[variant])(targetPoint);
  }
  if (std::exchange(move, false)) {
    constexpr std::array variants = {&MoveBehaviour::Move1, &MoveBehaviour::Move2, &MoveBehaviour::Move3};
    (this->*variants[variant])(targetPoint);
  }
  if (std::exchange(moveIn, false)) lerp_ = true;
  // Comes last, so it wins over a moveIn raised in the same frame: lerp_ is set above and cleared
  // here.
  if (std::exchange(reset, false)) {
    lerp_ = rotate_ = false;
    transform->SetLocalPosition(startPos_);
    transform->SetLocalEulerAngles(startRot_);
  }
}

// A third of a metre in each frame, however long that is.
void MoveBehaviour::Approach() {
  constexpr float nearby = 10, there = 1;
  transform->SetLocalPosition(transform->LocalPosition() + transform->Forward() / 3);
  const Vector3 way = targetPoint->Position() - transform->Position();
  // rotate_ lets the turn start once per approach, not in each frame within 10 of the point along
  // z. It stays set until a reset. As the step above follows Forward(), the turn also bends the
  // path towards the point.
  if (!rotate_ && std::abs(way.z) < nearby) {
    const Vector3 turn{0, way.x > 0 ? 90.0f : -90.0f, 0};
    const int32_t id =
        TweenEngine()->AnimLocalRotate(transform, turn, TurnTime(targetPoint), RotateMode::Fast);
    TweenEngine()->SetDelay(id, 0.1f);
    TweenEngine()->SetEase(id, Ease::Linear);
    rotate_ = true;
  }
  // A step of a third is shorter than this radius of 1, so an object heading straight for the
  // point can't leap over it.
  if (way.Length() < there) lerp_ = false;
}

float MoveBehaviour::TurnTime(Transform* target) const {
  const float angle = engine::Maths::Angle(Vector3::Forward(), target->Position() - transform->Position());
  // At 90 degrees this gives 0.3 + 0.2 = 0.5 seconds, at 45 it gives 0.8. The floor of 10 degrees
  // avoids a division by zero and caps the time at 2.9.
  return 0.3f * 90 / std::max(10.0f, angle) + 0.2f;
}

// Starts all tweens at once, so each delay counts from this call and not from the end of another
// tween. x and z run apart, which lets them differ in timing and curve the path; an axis without a
// timing stays as it is.
void MoveBehaviour::Play(Transform* target, const Swing& swing) {
  ITweenAnimation* tweens = TweenEngine();
  const auto start = [&](int32_t id, const Timing& timing) {
    tweens->SetDelay(id, timing.delay);
    tweens->SetEase(id, timing.ease);
  };
  const Vector3 place = target->LocalPosition();
  if (swing.x) start(tweens->AnimLocalMoveX(transform, place.x, swing.x->seconds, false), *swing.x);
  if (swing.z) start(tweens->AnimLocalMoveZ(transform, place.z, swing.z->seconds, false), *swing.z);
  start(tweens->AnimLocalRotate(transform, swing.turn, swing.turning.seconds, RotateMode::Fast),
        swing.turning);
  // Both rotations act on the same transform, so the delay of back should be no less than the
  // delay and seconds of turning together. In MoveOut1 that is 0.2 + 0.8 = 1.
  if (swing.back)
    start(tweens->AnimLocalRotate(transform, {}, swing.back->seconds, RotateMode::Fast), *swing.back);
  DebugTools::Log(this, DebugSubject::PROG, swing.name);
}

namespace {

// A car leans outwards.
Vector3 Roll(const Transform* car, const Transform* target) {
  // A target at a greater x gives -10 degrees, and one at the same x or less gives 10.
  return {0, 0, target->Position().x > car->Position().x ? -10.0f : 10.0f};
}

}  // namespace

// Sideways first, ahead from 0.2 on; both arrive at 1 second, and the car is upright again at 1.2.
void MoveBehaviour::MoveOut1(Transform* target) {
  Play(target, {.x = Timing{1, 0, Ease::InOutQuad},
                .z = Timing{0.8f, 0.2f, Ease::InOutQuad},
                .turn = Roll(transform, target),
                .turning = {0.8f, 0.2f, Ease::InOutCubic},
                .back = Timing{0.2f, 1, Ease::InSine},
                .name = "1"});
}

void MoveBehaviour::MoveOut2(Transform* target) {
  Play(target, {.x = Timing{0.8f, 0, Ease::InOutQuad},
                .z = Timing{0.7f, 0.1f, Ease::InOutSine},
                .turn = Roll(transform, target),
                .turning = {0.7f, 0.1f, Ease::InOutQuart},
                .back = Timing{0.2f, 0.8f, Ease::InSine},
                .name = "22"});
}

// The quickest of the three: in place after 0.7 seconds, upright after 0.9.
void MoveBehaviour::MoveOut3(Transform* target) {
  Play(target, {.x = Timing{0.7f, 0, Ease::InOutCubic},
                .z = Timing{0.5f, 0.2f, Ease::InOutCubic},
                .turn = Roll(transform, target),
                .turning = {0.4f, 0.2f, Ease::InOutSine},
                .back = Timing{0.2f, 0.7f, Ease::InSine},
                .name = "333"});
}

void MoveBehaviour::Move1(Transform* target) {
  // Differs from call to call: a draw of 3 gives -13 degrees. The pitch is reached at 0.2, held
  // until 0.4 and gone at 0.6, while the car moves on until 1.
  const auto pitch = static_cast<float>(-10 - ExtensionMethods::GetRnd(5));
  Play(target, {.x = {},
                .z = Timing{1, 0, Ease::InOutQuad},
                .turn = {pitch, 0, 0},
                .turning = {0.2f, 0, Ease::Linear},
                .back = Timing{0.2f, 0.4f, Ease::InQuad},
                .name = "1"});
}

void MoveBehaviour::Move2(Transform* target) {
  // Turns to zero both times, so this variant goes ahead without a pitch, and is the slowest with
  // 1.4 seconds.
  Play(target, {.x = {},
                .z = Timing{1.4f, 0, Ease::InOutQuad},
                .turn = {},
                .turning = {0.2f, 0, Ease::Linear},
                .back = Timing{0.2f, 0.4f, Ease::InQuad},
                .name = "22"});
}

void MoveBehaviour::Move3(Transform* target) {
  Play(target, {.x = {},
                .z = Timing{0.7f, 0, Ease::InOutQuad},
                .turn = {-20, 0, 0},
                .turning = {0.2f, 0, Ease::Linear},
                .back = Timing{0.2f, 0.4f, Ease::InQuad},
                .name = "333"});
}

// Turns on the spot, as neither axis has a timing. Without back, the -90 degrees remain, as they
// do in the other two.
void MoveBehaviour::MoveIn1(Transform* target) {
  Play(target, {.x = {},
                .z = {},
                .turn = {0, -90, 0},
                .turning = {TurnTime(target), 0.1f, Ease::Linear},
                .back = {},
                .name = "333"});
}

void MoveBehaviour::MoveIn2(Transform* target) {
  // z leads and x joins at half time, so the object drives ahead before it slides in; all of it
  // ends at 1 second.
  Play(target, {.x = Timing{0.5f, 0.5f, Ease::InOutSine},
                .z = Timing{1, 0, Ease::InOutCubic},
                .turn = {0, -90, 0},
                .turning = {0.8f, 0.2f, Ease::InOutSine},
                .back = {},
                .name = "333"});
}

// The path and times of MoveIn2, but with an even turn.
void MoveBehaviour::MoveIn3(Transform* target) {
  Play(target, {.x = Timing{0.5f, 0.5f, Ease::InOutSine},
                .z = Timing{1, 0, Ease::InOutCubic},
                .turn = {0, -90, 0},
                .turning = {0.8f, 0.2f, Ease::Linear},
                .back = {},
                .name = "333"});
}

void MoveBehaviour::Describe(engine::Type& type) {
  type.Field("targetPoint", &MoveBehaviour::targetPoint);
  type.Field("moveOut", &MoveBehaviour::moveOut);
  type.Field("move", &MoveBehaviour::move);
  type.Field("moveIn", &MoveBehaviour::moveIn);
  type.Field("reset", &MoveBehaviour::reset);
}
ENGINE_TYPE(MoveBehaviour)

}  // namespace Morvik::PELLOCK
