/*
 * Lets wheels carry, drive and brake their bodies by impulses of their own. WakeBody has to come
 * first in a step, as it looks up the body that the rest works on. PushBodies then has each wheel
 * find its ground, goes over all of them in several rounds and finally rolls them. FindGround
 * prepares a row each for up, across and along, with the direction, lever arms, mass and the sum
 * of impulses so far, and the rounds correct these sums bit by bit.
 */
#include "engine/physics/bullet/WheelProxy.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/physics/bullet/PhysicsWorld.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Transform.h"

namespace engine::detail {

namespace {

constexpr float degreesPerRadian = 180 / std::numbers::pi_v<float>;

}  // namespace

WheelProxy::WheelProxy(PhysicsWorld& world, Wheel* wheel)
    : world_(world), wheel_(wheel), place_(world.wheels.size()) {
  world.wheels.push_back(this);
}

WheelProxy::~WheelProxy() {
  world_.wheels[place_] = world_.wheels.back();
  world_.wheels[place_]->place_ = place_;
  world_.wheels.pop_back();
}

void WheelProxy::WakeBody() {
  // Looked up anew: a model with its wheels may have come below another body.
  const Body* body = wheel_->object->GetAbove<Body>();
  // Without a body to push, the wheel is left out of all that follows.
  body_ = body && !body->IsKinematic() ? BodyProxy::Of(body) : nullptr;
  if (body_ && wheel_->motorTorque != 0 && body_->IsSleeping()) body_->Wake();
}

void WheelProxy::PushBodies(const std::vector<WheelProxy*>& wheels, float seconds) {
  constexpr int rounds = 8;
  for (WheelProxy* wheel : wheels) wheel->FindGround(seconds);
  // A push at one wheel changes the speed at the others of the same body, so they take turns
  // instead of being solved once each.
  for (int round = 0; round < rounds; round++) {
    for (WheelProxy* wheel : wheels) {
      if (!wheel->body_ || !wheel->wheel_->onGround_) continue;
      // The load comes first, since the grip is measured by it.
      wheel->PushAway();
      wheel->HoldGround();
    }
  }
  for (WheelProxy* wheel : wheels) wheel->Roll(seconds);
}

void WheelProxy::FindGround(float seconds) {
  // Kept below a full turn before it is copied, so the number doesn't grow without end, and start
  // and end differ only by the turn of this step.
  wheel_->end_.roll = std::fmod(wheel_->end_.roll, 360.0f);
  wheel_->start_ = wheel_->end_;
  if (body_ && body_->IsSleeping()) body_ = nullptr;  // all stays as it is
  if (!body_) return;
  const Transform* transform = wheel_->transform;
  const Vector3 up = transform->Up();
  const float reach = wheel_->travel + wheel_->radius;
  const std::optional<RayHit> hit = world_.CastRay(
      {transform->Position(), -up}, reach, {Layers::MetBy(wheel_->object->Layer()), false, body_->Object()});
  // A surface more than about 84 degrees off the wheel's up, where the cosine falls to 0.1, is no
  // ground.
  wheel_->onGround_ = hit && hit->normal.Dot(up) > 0.1f;
  wheel_->end_.drop = wheel_->travel;
  wheel_->end_.steer = wheel_->steerAngle;
  if (!wheel_->onGround_) return;

  const float room = hit->distance - wheel_->radius;  // below 0 at the end of the spring
  wheel_->end_.drop = std::max(room, 0.0f);
  const Body* ground = static_cast<const Collider3D*>(hit->collider.Get())->Body();
  ground_ = ground && !ground->IsKinematic() ? &BodyProxy::Of(ground)->Rigid() : nullptr;
  // Ground that can be pushed has its velocity read afresh in each round by Speed, so only that of
  // other ground is noted here.
  groundVelocity_ = ToBullet(ground_ ? Vector3::Zero() : hit->collider->CarrierVelocity());

  const btVector3 normal = ToBullet(hit->normal);
  const Vector3 rolls =
      transform->Rotation() * (Quaternion::Euler(0, wheel_->steerAngle, 0) * Vector3::Forward());
  const btVector3 across = normal.cross(ToBullet(rolls)).normalized();
  // The tyre holds the body at the axle. Down at the ground its grip would throw a car over in each bend.
  const btVector3 axle = ToBullet(transform->Position() - up * wheel_->end_.drop);
  Prepare(up_, normal, ToBullet(hit->point));
  Prepare(across_, across, axle);
  Prepare(along_, across.cross(normal), axle);

  // A spring of any strength stays calm when it answers to where the body will be after the step.
  const float pressed = reach - hit->distance;
  // With spring 20000, damping 2000 and 0.02 s the stiffness is 2400 and softness_ 1 / 48. Pressed
  // by 0.1, wanted_ is 0.83. For a body that doesn't move, the sum settles at 0.83 * 48 = 40,
  // which is the spring's force of 2000 over 0.02 s.
  const float stiffness = wheel_->damping + seconds * wheel_->spring;
  softness_ = stiffness > 0 ? 1 / (seconds * stiffness) : 0;
  wanted_ = stiffness > 0 ? pressed * wheel_->spring / stiffness : 0;
  // At its end the spring gives way no more: softness 0 makes the contact rigid, and a fifth of
  // the overlap is undone per step. With room at -0.05 and 0.02 s that asks for 0.5 m/s.
  if (room < 0 || !(stiffness > 0)) {
    softness_ = 0;
    wanted_ = std::max(-room, 0.0f) * 0.2f / seconds;
  }
  const float radius = std::max(wheel_->radius, 0.01f);
  braked_ = 0;
  // Torque over radius is a force, and times the seconds an impulse, the unit of the sums.
  motor_ = wheel_->motorTorque / radius * seconds;
  brake_ = std::abs(wheel_->brakeTorque) / radius * seconds;
}

void WheelProxy::Prepare(Row& row, const btVector3& direction, const btVector3& point) {
  const btRigidBody& body = body_->Rigid();
  row.direction = direction;
  row.arm = point - body.getCenterOfMassPosition();
  row.sum = 0;
  btScalar ease = body.computeImpulseDenominator(point, direction);
  if (ground_) {
    row.groundArm = point - ground_->getCenterOfMassPosition();
    ease += ground_->computeImpulseDenominator(point, direction);
  }
  // The impulse that changes the speed along the direction by 1. Ground that isn't dynamic adds no
  // ease, as if its mass were endless.
  row.mass = ease > 0 ? 1 / ease : 0;
}

btScalar WheelProxy::Speed(const Row& row) const {
  const btVector3 ground = ground_ ? ground_->getVelocityInLocalPoint(row.groundArm) : groundVelocity_;
  return (body_->Rigid().getVelocityInLocalPoint(row.arm) - ground).dot(row.direction);
}

void WheelProxy::Push(Row& row, btScalar impulse) {
  row.sum += impulse;
  body_->Rigid().applyImpulse(row.direction * impulse, row.arm);
  if (ground_) ground_->applyImpulse(row.direction * -impulse, row.groundArm);
}

void WheelProxy::PushAway() {
  const btScalar mass = 1 / (1 / up_.mass + softness_);
  const btScalar push = mass * (wanted_ - Speed(up_) - softness_ * up_.sum);
  // One push may be negative to take back too much of an earlier one, but the sum can't fall below
  // 0: with a sum of 10, a push of -15 becomes -10.
  Push(up_, std::max(push, -up_.sum));  // it never pulls
}

void WheelProxy::HoldGround() {
  const btScalar hold = wheel_->grip * up_.sum;
  // The brake's share is limited by itself and then, along with the motor's, by the grip. Push
  // gets just the difference from what was given before.
  braked_ = std::clamp(braked_ - along_.mass * Speed(along_), -brake_, brake_);
  Push(along_, std::clamp(motor_ + braked_, -hold, hold) - along_.sum);

  // Both directions share one grip: with hold 5 and 3 used along, 4 are left across. The max keeps
  // rounding from putting a negative number under the root.
  const btScalar rest = std::sqrt(std::max(hold * hold - along_.sum * along_.sum, btScalar{0}));
  Push(across_, std::clamp(across_.sum - across_.mass * Speed(across_), -rest, rest) - across_.sum);
}

void WheelProxy::Roll(float seconds) {
  if (!body_) return;
  if (wheel_->onGround_) {
    // A brake that uses up all the grip has locked the wheel, which slides without turning.
    const bool isBlocked = brake_ > 0 && std::abs(along_.sum) >= wheel_->grip * up_.sum;
    spin_ = isBlocked ? 0 : Speed(along_) / std::max(wheel_->radius, 0.01f) * degreesPerRadian;
  } else if (wheel_->brakeTorque != 0) {
    spin_ = 0;
  }
  // In the air without a brake, spin_ keeps its last value and the wheel turns on.
  wheel_->end_.roll = wheel_->start_.roll + spin_ * seconds;
}

}  // namespace engine::detail
