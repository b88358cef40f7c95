/*
 * Turns a part towards its target while that is inside a cone before the carrier, and otherwise
 * eases it back to its rest position. Messages set `target`, which is only the candidate; Turn
 * decides in each frame whether it is held, and SetTarget passes changes of that on to
 * subscribers.
 */
#include "combat/aiming/AimingSystemAuto.h"

#include <cmath>

#include "combat/health/IHitPointsSystem.h"
#include "combat/weapons/firing/WeaponBehavior.h"
#include "core/debug/ColoredDebug.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/helpers/RichColor.h"
#include "core/messages/ISender.h"
#include "core/messages/Message.h"
#include "engine/maths/Maths.h"
#include "engine/maths/Quaternion.h"
#include "engine/maths/Vector3.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "units/controllers/PController.h"

namespace Morvik {

void AimingSystemAuto::Init(engine::Transform* carrier) {
  baseTransform = carrier;
  obj = transform;
}

void AimingSystemAuto::WhenStarted() {
  if (controller) {
    controller->AddSubscriber(this);
    if (auto* hitPoints = As<ISender>(controller->object->Get<IHitPointsSystem>()))
      hitPoints->AddSubscriber(this);
  }
  if (weaponBehavior) AddSubscriber(weaponBehavior);
}

void AimingSystemAuto::Reaction(Message message, const Params& parameters) {
  if (message == Message::Destroy) {
    ColoredDebug::Log(object->name + " [Reaction on Destroy!]", this, RichColor::Yellow);
    // Messages must still arrive while this is disabled, since Respawn is what enables it again.
    SetEnabled(false);
  } else if (message == Message::Respawn) {
    SetEnabled(true);
  } else if (message == Message::Targetting) {
    target = parameters.Get<engine::Transform>();
  }
}

void AimingSystemAuto::EachFrame() {
  if (!obj) return;
  // With both in one place the way has no length and so no direction to look in. The rotation and
  // the held target stay as they are.
  if (target && baseTransform && target->Position() == baseTransform->Position()) return;
  Turn();
  // Keeps only the turn about `axis`, which must have length 1. With (0, 1, 0), angles of (20, 45,
  // 5) give a dot product of 45 and become (0, 45, 0).
  obj->SetLocalEulerAngles(axis * obj->LocalEulerAngles().Dot(axis));
}

void AimingSystemAuto::Turn() {
  constexpr float cone = 30;
  if (target && baseTransform) {
    const engine::Vector3 way = target->Position() - baseTransform->Position();
    // Measured from the carrier's front, not the part's own, so turning the part doesn't widen its
    // reach. At 29 degrees to either side the target is held, at 30 it isn't.
    if (std::abs(ExtensionMethods::AngleSigned(baseTransform->Forward(), way, axis)) < cone) {
      SetTarget(target);
      return obj->SetRotation(
          engine::Maths::Slerp(obj->Rotation(), engine::Quaternion::LookRotation(way), Share()));
    }
  }
  // `target` itself stays, so the part takes it up again when it comes back into the cone.
  SetTarget(nullptr);
  obj->SetLocalRotation(engine::Maths::Slerp(obj->LocalRotation(), engine::Quaternion::Identity(), Share()));
}

void AimingSystemAuto::SetTarget(engine::Transform* held) {
  // Turn calls this in every frame; without the check each frame would log and send.
  if (held == priorTarget_.Get()) return;
  priorTarget_ = held;
  ColoredDebug::Log("AimingSystem set target: [" + ExtensionMethods::GetName(held) + "]", this,
                    RichColor::Orange);
  Event(Message::Targetting, {held});
}

void AimingSystemAuto::Describe(engine::Type& type) {
  type.Field("target", &AimingSystemAuto::target);
  type.Field("controller", &AimingSystemAuto::controller);
  type.Field("weaponBehavior", &AimingSystemAuto::weaponBehavior);
}
ENGINE_TYPE(AimingSystemAuto)

}  // namespace Morvik
