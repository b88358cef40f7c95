/*
 * Picks one target close to the camera's line of sight and then turns the view towards it a little
 * with each call. Init must come first, since the later steps read the camera and the root. Check
 * chooses, Update turns or lets go, and both change the held target through SetTarget, which keeps
 * the destroy event in step with it.
 */
#include "combat/aiming/AutoAimer.h"

#include "combat/aiming/IAimer.h"
#include "combat/aiming/IAimingTarget.h"
#include "core/services/OptionalServices.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Client.h"

namespace Morvik {

using engine::Maths;
using engine::Vector3;

void AutoAimer::Init(engine::Transform* root, engine::Transform* camera) {
  root_ = root;
  camera_ = camera;
}

IAimingTarget* AutoAimer::Target() { return target_; }

bool AutoAimer::Active() { return Target() != nullptr; }

void AutoAimer::SetTarget(IAimingTarget* target) {
  // The old subscription goes first, so a target that was replaced can't clear its successor when
  // it is destroyed.
  if (target_) target_->OnDestroyEvent().Remove(this, &AutoAimer::OnTargetDestroy);
  target_ = target;
  if (target) target->OnDestroyEvent().Add(this, &AutoAimer::OnTargetDestroy);
}

float AutoAimer::AngleTo(const Vector3& point) const {
  return Maths::Angle(camera_->Forward(), point - camera_->Position());
}

bool AutoAimer::IsHidden(const Vector3& point) const {
  return engine::Physics::CastLine(camera_->Position(), point, mask).has_value();
}

void AutoAimer::Check() {
  auto* aimer = OptionalServices::AutoAimerContainer();
  if (!aimer || Active()) return;
  IAimingTarget* best = nullptr;
  // Starts at the limit and shrinks to the best so far: of targets at 3, 1 and 2 degrees the
  // second wins, and the third is refused before any line is cast.
  float least = 4;
  for (IAimingTarget* target : aimer->Targets()) {
    if (!target) continue;
    const Vector3 point = target->Transform()->Position();
    const float angle = AngleTo(point);
    if (angle >= least || point.DistanceTo(camera_->Position()) < 10 || IsHidden(point)) continue;
    least = angle;
    best = target;
  }
  SetTarget(best);
}

engine::Vector2 AutoAimer::Update(float recoil) {
  if (!Active()) return {};
  const Vector3 point = target_->Transform()->Position();
  // Before the turn: it may have been held since long before the scope was opened.
  if (AngleTo(point) >= 6 || IsHidden(point)) {
    SetTarget(nullptr);
    return {};
  }
  Rotate(point + Vector3::Up() * recoil, camera_, Vector3::Right());
  Rotate(point + Vector3::Up() * recoil, root_, Vector3::Up());
  return {};
}

void AutoAimer::Rotate(const Vector3& point, engine::Transform* turned, const Vector3& axis) {
  const auto wanted = engine::Quaternion::LookRotation(point - turned->Position());
  // A share of the way that is left: a frame of 0.02 seconds covers 8 percent of it.
  turned->SetRotation(Maths::Lerp(turned->Rotation(), wanted, engine::Client::Current().clock.Delta() * 4));
  // Keeps the turn about one axis: with Up, the angles (10, 30, 5) become (0, 30, 0).
  turned->SetLocalEulerAngles(axis * axis.Dot(turned->LocalEulerAngles()));
}

void AutoAimer::Describe(engine::Type& type) { type.Field("mask", &AutoAimer::mask); }
ENGINE_TYPE(AutoAimer)

}  // namespace Morvik
