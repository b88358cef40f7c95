/*
 * Subscribes to the common profile, and when that has loaded, takes the turning speed from the
 * gun's reference and hangs the gun's model on the mount. Each frame then moves the mount between
 * its two bounds. Until the speed is known it is 0, so the mount keeps its angle within the
 * bounds.
 */
#include "projects/minor/belmoth/gun/PlayerControllerBelmoth.h"

#include <cmath>

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/device/Input.h"
#include "engine/objects/NotImplemented.h"
#include "engine/objects/Type.h"
#include "engine/scene/Instantiate.h"
#include "projects/minor/belmoth/data/ReferenceWeaponBelmoth.h"
#include "world/levels/IResourcesLoader.h"

namespace Morvik::BELMOTH {

std::string PlayerControllerBelmoth::Description() {
  throw engine::NotImplemented("PlayerControllerBelmoth::Description");
}

void PlayerControllerBelmoth::SetDescription(const std::string&) {
  throw engine::NotImplemented("PlayerControllerBelmoth::SetDescription");
}

void PlayerControllerBelmoth::WhenStarted() {
  ExtensionsBase::AddSubscriber(StaticType::ProfileCommon, this);
}

void PlayerControllerBelmoth::Reaction(Message message, const Params&) {
  if (message == Message::ProfileLoaded) CreateModels();
}

void PlayerControllerBelmoth::CreateModels() {
  auto* weapon = ReferenceWeaponBelmoth::Find(weaponID);
  if (!weapon) return;
  // The speed is set before the model is loaded, so the mount swings even if there is no model.
  angularSpeed_ = weapon->Stat(SettingName::RotationSpeed);
  if (auto* model = ResourcesLoader()->Load<engine::SceneObject>(weapon->Prefab()))
    engine::Instantiate(model, weaponPoint);
}

void PlayerControllerBelmoth::EachFrame() {
  // Without a player it pauses at each bound: every picture of the swing takes the processor's time.
  constexpr float patience = 15, cycle = 20, start = 0.3f;  // seconds
  const float rest = engine::Client::Current().Of<engine::Input>().Rest();
  // The exact comparison works because Rotate assigns the bound itself when the angle passes it.
  const bool isAtBound = eulerAngles.x == minAngle || eulerAngles.x == maxAngle;
  // After 16 s of rest the mount stops at the next bound. At 20.1 s the remainder is 0.1, so it
  // sets off again, and being between the bounds then carries it to the other one.
  if (isAtBound && rest > patience && std::fmod(rest, cycle) > start) return;
  Rotate(angularSpeed_);
}

void PlayerControllerBelmoth::Rotate(float speed) {
  // With a speed of 30, a frame of 0.1 s adds 3 degrees: from -1, with the upper bound at 0, the
  // angle reaches 2, is put back to 0, and the next frame goes down.
  eulerAngles.x += direction_ * speed * engine::Client::Current().clock.Delta();
  if (eulerAngles.x > maxAngle) {
    eulerAngles.x = maxAngle;
    direction_ = -direction_;
  }
  if (eulerAngles.x < minAngle) {
    eulerAngles.x = minAngle;
    direction_ = -direction_;
  }
  weaponPoint->SetLocalEulerAngles(eulerAngles);
}

void PlayerControllerBelmoth::Describe(engine::Type& type) {
  type.Field("weaponID", &PlayerControllerBelmoth::weaponID);
  type.Field("weaponPoint", &PlayerControllerBelmoth::weaponPoint);
  type.Field("maxAngle", &PlayerControllerBelmoth::maxAngle);
  type.Field("minAngle", &PlayerControllerBelmoth::minAngle);
  type.Field("eulerAngles", &PlayerControllerBelmoth::eulerAngles);
}
ENGINE_TYPE(PlayerControllerBelmoth)

}  // namespace Morvik::BELMOTH
