/*
 * Tilts the weapon by angle and back within time whenever it reports WeaponUsed, starting from the
 * rotation it had before the blow.
 */
#include "projects/samples/arena/player/ClubSwing.h"

#include <cmath>
#include <numbers>

#include "combat/weapons/IWeaponBehaviour.h"
#include "core/messages/Message.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik::Samples {

void ClubSwing::WhenStarted() {
  if (auto* weapon = object->Get<IWeaponBehaviour>()) weapon->AddSubscriber(this);
}

void ClubSwing::Reaction(Message message, const Params&) {
  if (message != Message::WeaponUsed) return;
  // Ends a swing still under way and restores its start, or rest_ would take up the tilted
  // rotation and the weapon would drift.
  WhenDisabled();
  rest_ = transform->LocalRotation();
  Start(Swing(), &swing_);
}

// It may be put away in the middle of a blow.
void ClubSwing::WhenDisabled() {
  if (!swing_.IsRunning()) return;
  swing_.Stop();
  transform->SetLocalRotation(rest_);
}

Routine ClubSwing::Swing() {
  for (float passed = 0; passed < time; passed += engine::Client::Current().clock.Delta()) {
    // Half a sine wave: 0 at the start, 1 after 0.175 of 0.35 seconds, where the tilt is the full
    // 40 degrees, then back towards 0.
    const float share = std::sin(std::numbers::pi_v<float> * passed / time);
    transform->SetLocalRotation(rest_ * engine::Quaternion::Euler(angle * share, 0, 0));
    co_await NextFrame();
  }
  transform->SetLocalRotation(rest_);
}

void ClubSwing::Describe(engine::Type& type) {
  type.Field("angle", &ClubSwing::angle);
  type.Field("time", &ClubSwing::time);
}
ENGINE_TYPE(ClubSwing)

}  // namespace Morvik::Samples
