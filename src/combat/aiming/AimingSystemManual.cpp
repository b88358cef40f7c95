/*
 * Turns the part by stick input. Reaction stores the latest value of each axis, and EachFrame goes
 * on turning towards the stored direction until it changes, so a held stick needs no further
 * messages.
 */
#include "combat/aiming/AimingSystemManual.h"

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "engine/maths/Maths.h"
#include "engine/maths/Quaternion.h"
#include "engine/objects/Type.h"

namespace Morvik {

void AimingSystemManual::WhenStarted() { ExtensionsBase::AddSubscriber(StaticType::Input, this); }

void AimingSystemManual::Reaction(Message message, const Params& parameters) {
  if (message != Message::Axis || parameters.Count<Axis>() == 0) return;
  const Axis moved = parameters.Get<Axis>();
  if (moved == xAxis) {
    // Negated, so a stick at 1 aims at -1. The other component keeps its last value.
    axisInput_.x = -parameters.Get<float>();
  } else if (moved == yAxis) {
    axisInput_.z = -parameters.Get<float>();
  }
}

void AimingSystemManual::EachFrame() {
  // A stick at rest gives no direction to look in, so the part stays where it points.
  if (!obj || axisInput_ == engine::Vector3::Zero()) return;
  obj->SetRotation(
      engine::Quaternion::LookRotation(engine::Maths::Slerp(obj->Forward(), axisInput_, Share())));
}

void AimingSystemManual::Describe(engine::Type& type) {
  type.Field("xAxis", &AimingSystemManual::xAxis);
  type.Field("yAxis", &AimingSystemManual::yAxis);
}
ENGINE_TYPE(AimingSystemManual)

}  // namespace Morvik
