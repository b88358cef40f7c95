/*
 * Walks an enemy to its target, lets it strike at intervals once in range, and moves the point
 * that the player's shots go to. EachFrame does the walking and striking, while two endless
 * routines begun by SetShootPoint sway the aim and lower its recoil. Both the pursuit and the sway
 * depend on target_, so clearing it halts them. SetUnit has to come before SetTarget and IsBoss,
 * which read the kind without a check.
 */
#include "projects/minor/krv/fight/EnemyKRV.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "media/sound/players/SoundEventsContainerMono.h"
#include "media/vibration/IVibrationSystem.h"
#include "projects/minor/krv/data/ReferenceUnitKRV.h"
#include "projects/minor/krv/fight/PartKRV.h"

namespace Morvik::KRV {

using engine::Quaternion;
using engine::Vector3;

void EnemyKRV::WhenStarted() {
  SimpleHPKRV::WhenStarted();
  soundEventsContainer = object->GetBelow<SoundEventsContainerMono>();
}

bool EnemyKRV::IsBoss() const { return unit_->IsBoss(); }

void EnemyKRV::SetUnit(ReferenceUnitKRV* kind) {
  unit_ = kind;
  // A clone, because hits and strikes change this speed and the kind's own setting must keep its
  // value for SetTarget to read.
  speed = kind->Settings()->Get(SettingName::Speed)->Clone();
}

void EnemyKRV::SetAimSpeed(float value) { AimSpeed->current = AimSpeed->max = value; }

void EnemyKRV::SetTarget(SimpleHPKRV* target) {
  target_ = target;
  if (animator) animator->SetInt("stateID", target ? 1 : 0);
  if (!target) return;
  // Back to its parent's place first, so that the distance below is measured from where it waited,
  // also when a fight is resumed.
  transform->SetLocalPosition(Vector3::Zero());
  Distance->current = Distance->max = transform->Position().DistanceTo(target->transform->Position());
  speed->current = speed->max = unit_->Settings()->Get(SettingName::Speed)->max;
  // Starting at the minimum, 0, makes the first strike due in the first frame within range; later
  // ones wait for max, 3 seconds by default.
  attackTime->current = attackTime->min;
}

void EnemyKRV::EachFrame() {
  if (!target_) return;
  const float seconds = engine::Client::Current().clock.Delta();
  const Vector3 way = target_->transform->Position() - transform->Position();
  if (way.Length() < Distance->min) {
    if (animator) animator->SetInt("stateID", 0);
    // The maximum goes to 0 as well, because HitEnd copies it into current. SetTarget takes the
    // real speed from the kind again.
    speed->current = speed->max = 0;
    attackTime->current -= seconds;
    if (attackTime->current >= 0) return;
    Attack();
    attackTime->current = attackTime->max;
    return;
  }
  transform->SetRotation(
      engine::Maths::Slerp(transform->Rotation(), Quaternion::LookRotation(way), seconds * 3));
  // It walks where it faces, not straight at the target, so it moves in a curve until the turn
  // above is complete.
  transform->Move(transform->Forward() * (speed->current * seconds));
  Distance->Set(transform->Position().DistanceTo(target_->transform->Position()));
}

void EnemyKRV::Attack() {
  if (animator) animator->SetTrigger("Attack");
  Start(Strike());
  PlaySound("attack");
}

Routine EnemyKRV::Strike() {
  co_await Seconds(0.5f);
  // The fight may have ended, or this enemy died, in the half second since the attack began; then
  // the blow doesn't land.
  if (!target_) co_return;
  PlaySound("hit");
  if (target_->Damage(1)) SetTarget(nullptr);
}

void EnemyKRV::Death() {
  SimpleHPKRV::Death();
  // Stops the walk, the sway of the aim and a strike that is still waiting to land.
  target_ = nullptr;
  Start(FallAside());
  if (VibrationSystem()) VibrationSystem()->Vibrate(100);
}

// Out of the way of the player's unit, which walks straight on.
Routine EnemyKRV::FallAside() {
  constexpr float distance = 1, time = 0.5f;
  for (float left = time; left > 0;) {
    // The last step is cut to the time left, so the sum is 1 metre at any frame rate: a frame of
    // 0.1 seconds moves it 0.2 metres, five times.
    const float step = std::min(left, engine::Client::Current().clock.Delta());
    transform->Move(-transform->Right() * (distance * step / time));
    left -= step;
    co_await NextFrame();
  }
}

void EnemyKRV::HitBegin() {
  SimpleHPKRV::HitBegin();
  // The aim almost stands still for the frame of a hit. HitEnd restores it from max, which is why
  // SetAimSpeed sets both values.
  AimSpeed->current = 0.1f;
}

void EnemyKRV::HitEnd() {
  SimpleHPKRV::HitEnd();
  AimSpeed->current = AimSpeed->max;
}

// The aim

void EnemyKRV::SetShootPoint() {
  Start(SwayAim());
  Start(LowerRecoil());
}

Vector3 EnemyKRV::LocalPlaceOf(engine::Transform* part) const {
  return transform->PointToLocal(part->Position());
}

Routine EnemyKRV::SwayAim() {
  AimPoint = engine::SceneObject::Create("AimPoint", transform)->transform;
  auto* parts = object->GetBelow<PartKRV>();
  // Both ends are measured once, in the enemy's own space: the aim point goes along with the
  // enemy, but not with later movements of its head or body.
  const Vector3 head = LocalPlaceOf(parts->Head());
  const Vector3 body = LocalPlaceOf(parts->Body());
  bool toHead = FirstStage || engine::Client::Current().random.Int(0, 100) > 50;
  aimPointPosition_ = (head + body) / 2;
  AimPoint->SetLocalPosition(aimPointPosition_);
  constexpr float pause = 0.1f;  // seconds at either end
  for (float wait = 0;;) {
    co_await NextFrame();
    if (!target_) continue;
    const float seconds = engine::Client::Current().clock.Delta();
    if (wait > 0) {
      wait -= seconds;
    } else {
      const Vector3 goal = toHead ? head : body;
      aimPointPosition_ = engine::Maths::MoveToward(aimPointPosition_, goal, AimSpeed->current * seconds);
      // Near enough counts as there. With the ends 1 metre apart and a speed of 1, a way takes
      // about 0.9 seconds, and the pause 0.1 more.
      if (aimPointPosition_.DistanceTo(goal) < 0.1f) {
        toHead = !toHead;
        wait = pause;
      }
    }
    // The recoil is added only here, so a kick never changes the path between head and body.
    AimPoint->SetLocalPosition(aimPointPosition_ + recoil_);
  }
}

// Each kick lasts as long as a frame should, so that a slow device doesn't drive the aim into the sky.
void EnemyKRV::Recoil(float value) {
  constexpr float kick = 1 / 60.0f;  // seconds
  // A value of 60 lifts the aim by 1 metre, whatever the frame took.
  recoil_.y += value * kick;
  lastRecoilTime_ = engine::Client::Current().clock.Now();
}

Routine EnemyKRV::LowerRecoil() {
  constexpr float highest = 6;
  while (true) {
    const engine::Clock& clock = engine::Client::Current().clock;
    // Steady fire holds the aim up, as each kick renews the delay, until it is above the highest
    // point. At the default rate a recoil of 0.3 metres is gone 0.2 seconds after the delay.
    if (clock.Now() - lastRecoilTime_ > recoilDelay || recoil_.y > highest)
      recoil_.y = std::max(0.0f, recoil_.y - clock.Delta() * recoilReduction);
    co_await NextFrame();
  }
}

void EnemyKRV::Describe(engine::Type& type) {
  type.Field("recoilDelay", &EnemyKRV::recoilDelay);
  type.Field("recoilReduction", &EnemyKRV::recoilReduction);
  type.Field("Distance", &EnemyKRV::Distance);
  type.Field("attackTime", &EnemyKRV::attackTime);
}
ENGINE_TYPE(EnemyKRV)

}  // namespace Morvik::KRV
