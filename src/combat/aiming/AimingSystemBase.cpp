/*
 * Holds what the aiming components share: the part that turns, its carrier, and the pace of the
 * turn.
 */
#include "combat/aiming/AimingSystemBase.h"

#include "engine/objects/Type.h"
#include "engine/scene/Client.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

std::string AimingSystemBase::Description() { return "[AimingSystemBase]" + object->name; }

// Speed 10 gives about 0.17 at 60 frames a second, and 1, the whole remaining turn, at 10 frames.
float AimingSystemBase::Share() const { return engine::Client::Current().clock.Delta() * speed; }

void AimingSystemBase::Describe(engine::Type& type) {
  type.Field("obj", &AimingSystemBase::obj);
  type.Field("baseTransform", &AimingSystemBase::baseTransform);
  type.Field("axis", &AimingSystemBase::axis);
  type.Field("speed", &AimingSystemBase::speed);
}
ENGINE_TYPE(AimingSystemBase)

}  // namespace Morvik
