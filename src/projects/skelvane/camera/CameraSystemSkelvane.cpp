/*
 * Moves the camera rig after its target, and adds a swaying projection and a turn towards camera
 * points. EachFrame does the following and the sway, and sets the distance when the local unit
 * changes; the turn runs in routines of its own, which write the rig's local rotation. WhenStarted
 * has to come first, because the routines and SetShown go back to the rotation and culling mask
 * recorded there. The map of occupied systems is shared with the animations, and hiding the rig
 * empties it.
 */
#include "projects/skelvane/camera/CameraSystemSkelvane.h"

#include <cmath>

#include "combat/interaction/LocalUnit.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/OptionalServices.h"
#include "data/stats/SettingName.h"
#include "engine/maths/Maths.h"
#include "engine/objects/Type.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/SphereCollider.h"
#include "media/tweens/ITweenAnimation.h"
#include "projects/skelvane/match/HuntTeams.h"
#include "units/controllers/IUnitController.h"
#include "world/cameras/CameraPoint.h"
#include "world/flow/IGameManager.h"

namespace Morvik {

using engine::Maths;
using engine::Quaternion;
using engine::Vector3;

namespace {

constexpr float pointTurnShare = 0.1f;  // of the remaining turn, in each frame

// A hunter with keener senses sees more of the map.
float DistanceFor(IUnitController* unit) {
  if (unit->Team() == HuntTeams::survivors) return 8;
  // A Perception of 14 gives 6 + 0.75 = 6.75, and from 112 on the distance stays at 12.
  return Maths::Clamp(6 + unit->GetSettingValue(SettingName::Perception) / 14 * 0.75f, 6.0f, 12.0f);
}

float ColliderRadius(engine::SceneObject* point) {
  if (auto* sphere = point->Get<engine::SphereCollider>()) return sphere->Radius();
  if (auto* box = point->Get<engine::BoxCollider>()) return std::max(box->Size().x, box->Size().y) / 2;
  if (auto* capsule = point->Get<engine::CapsuleCollider>()) return capsule->Height() / 2;
  return 0;
}

// From 1 at the point's centre to 0 at its edge.
float PullOf(engine::Transform* point, const Vector3& position) {
  auto* settings = point->object->Get<CameraPoint>();
  // With a radius of 4 and a power of 2 the pull reaches 8 metres, and at 2 metres it is 1 - 2 / 8
  // = 0.75. A point without a collider has radius 0 and doesn't pull, which also avoids a division
  // by zero.
  const float radius = ColliderRadius(point->object) * (settings ? settings->Power() : 1);
  return radius > 0 ? 1 - std::min(1.0f, position.DistanceTo(point->Position()) / radius) : 0;
}

}  // namespace

void CameraSystemSkelvane::WhenStarted() {
  defaultRotation_ = transform->LocalEulerAngles();
  defaultCullingMask_ = camera->cullingMask;
}

void CameraSystemSkelvane::EachFrame() {
  if (target) Follow();
  if (matrix_) Shear();
  SetDistanceByRole();
}

void CameraSystemSkelvane::SetShown(bool shown) {
  camera->object->SetActive(shown);
  if (shown) return;
  // The match may have ended on an upper floor, and with an escape, whose animation nobody stops.
  camera->cullingMask = defaultCullingMask_;
  // A ClearSystem that still waits finds no entry and does nothing, unless the same animation has
  // taken that system again.
  systemsInUse_.clear();
}

// Following

void CameraSystemSkelvane::SetTarget(engine::Transform* newTarget) {
  target = camera->subject = newTarget;
  if (target) transform->SetPosition(target->Position());
}

void CameraSystemSkelvane::Follow() {
  const float frameTime = engine::Client::Current().clock.Delta();
  const Vector3 aim = target->Position() + target->Forward() * offset;
  const Vector3 position = Maths::Lerp(transform->Position(), aim, frameTime * lerpSpeed);
  transform->SetPosition(position);
  // The exchange stores the new position and hands back the last one, so delta is how far the rig
  // moved in this frame. While it stands nearly still, the heading stays as it is.
  const float delta = position.DistanceTo(std::exchange(lastPosition_, position));
  if (rotation && delta > 0.01f)
    yRotator->SetRotation(
        Maths::Lerp(yRotator->Rotation(), target->Rotation(), frameTime * lerpRotationSpeed));
}

void CameraSystemSkelvane::SetDistanceByRole() {
  IUnitController* unit = LocalUnit::Current();
  if (!unit || current_ == unit) return;
  current_ = unit;
  camera->transform->SetLocalPosition({0, 0, -DistanceFor(unit)});
}

// The shear

void CameraSystemSkelvane::SetMatrix(bool on) {
  // matrix_ stays true while the strength fades, so that Shear goes on drawing the dying sway;
  // EndShear clears it at the end.
  if (!on) return TweenEngine()->OnComplete(FadeShear(0), {this, &CameraSystemSkelvane::EndShear});
  matrix_ = true;
  matrixCoeffX = ExtensionMethods::GetRndF(0.2f);
  matrixCoeffY = ExtensionMethods::GetRndF(0.2f);
  matrixTimeX = ExtensionMethods::GetRndF(2) + 0.5f;
  matrixTimeY = ExtensionMethods::GetRndF(2) + 0.5f;
  matrixCoeff = 0;
  TweenEngine()->SetEase(FadeShear(1), Ease::Linear);
}

int32_t CameraSystemSkelvane::FadeShear(float strength) {
  return TweenEngine()->To(
      this, [this] { return matrixCoeff; }, [this](float value) { matrixCoeff = value; }, strength, 3);
}

// The projection is made anew each time, so that it follows the window's shape and the field of view.
void CameraSystemSkelvane::Shear() {
  const float time = engine::Client::Current().clock.Now();
  // Without the reset each frame would add its shear to that of the frame before.
  camera->ResetProjection();
  engine::Projection projection = camera->Projection();
  projection[1][0] += matrixCoeff * matrixCoeffY * std::sin(time * matrixTimeY);
  projection[0][1] += matrixCoeff * matrixCoeffX * std::sin(time * matrixTimeX);
  camera->SetProjection(projection);
}

void CameraSystemSkelvane::EndShear() {
  matrix_ = false;
  camera->ResetProjection();
}

// Camera points

void CameraSystemSkelvane::StartPointAnimation(engine::Transform* point, const Vector3& angles) {
  Start(TurnToPoint(point, angles), &pointRoutine_);
}

void CameraSystemSkelvane::StopPointAnimation() {
  // Stopped before TurnBack starts, as both write the local rotation and would pull against each
  // other. TurnToPoint also comes here itself when the unit or the point is gone, and does nothing
  // after that call.
  std::exchange(pointRoutine_, {}).Stop();
  Start(TurnBack());
}

Routine CameraSystemSkelvane::TurnToPoint(Ref<engine::Transform> point, Vector3 angles) {
  while (true) {
    co_await FrameEnd();
    IUnitController* unit = LocalUnit::Current();
    if (!unit || !point) co_return StopPointAnimation();
    // With a usual angle of 30, a given one of 50 and a pull of 0.75 the rig aims at 45. Beyond
    // the edge it aims at the usual rotation, and the routine runs on.
    const Vector3 goal = Maths::Lerp(defaultRotation_, angles, PullOf(point, unit->Transform()->Position()));
    transform->SetLocalRotation(
        Maths::Lerp(transform->LocalRotation(), Quaternion::Euler(goal), pointTurnShare));
  }
}

Routine CameraSystemSkelvane::TurnBack() {
  constexpr float nearEnough = 0.3f;  // degrees
  const Quaternion rest = Quaternion::Euler(defaultRotation_);
  // Each frame leaves nine tenths of the turn, so 30 degrees take about 44 frames to come within
  // 0.3. The rest is then set directly, as the shares alone would never quite arrive.
  while (transform->LocalRotation().AngleTo(rest) > nearEnough) {
    transform->SetLocalRotation(Maths::Lerp(transform->LocalRotation(), rest, pointTurnShare));
    co_await FrameEnd();
  }
  transform->SetLocalRotation(rest);
}

void CameraSystemSkelvane::Describe(engine::Type& type) {
  type.Field("camera", &CameraSystemSkelvane::camera);
  type.Field("target", &CameraSystemSkelvane::target);
  type.Field("rotator", &CameraSystemSkelvane::rotator);
  type.Field("systems", &CameraSystemSkelvane::systems);
  type.Field("lerpSpeed", &CameraSystemSkelvane::lerpSpeed);
  type.Field("lerpRotationSpeed", &CameraSystemSkelvane::lerpRotationSpeed);
  type.Field("offset", &CameraSystemSkelvane::offset);
  type.Field("rotation", &CameraSystemSkelvane::rotation);
  type.Field("yRotator", &CameraSystemSkelvane::yRotator);
  type.Field("matrixCoeffX", &CameraSystemSkelvane::matrixCoeffX);
  type.Field("matrixCoeffY", &CameraSystemSkelvane::matrixCoeffY);
  type.Field("matrixTimeX", &CameraSystemSkelvane::matrixTimeX);
  type.Field("matrixTimeY", &CameraSystemSkelvane::matrixTimeY);
}
ENGINE_TYPE(CameraSystemSkelvane)

}  // namespace Morvik
