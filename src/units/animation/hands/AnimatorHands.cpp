/*
 * Shows and hides the hands and steers their animator through the integer "State". Preparing a
 * weapon sets 1, using it sets 2 and starts Idle, which later sets 0 and hides the object.
 */
#include "units/animation/hands/AnimatorHands.h"

#include "core/helpers/ExtensionMethods.h"
#include "engine/animation/Animator.h"
#include "engine/objects/Type.h"

namespace Morvik::ANIMATOR {

void AnimatorHands::Reaction(Message message, const Params&) {
  if (message == Message::WeaponPrepared) Prepare();
  if (message == Message::WeaponUsed) Use();
}

void AnimatorHands::Prepare() {
  object->SetActive(true);
  ExtensionMethods::SafeSetInt(animator, "State", 1);
}

void AnimatorHands::Use() {
  ExtensionMethods::SafeSetInt(animator, "State", 2);
  Start(Idle());
}

Routine AnimatorHands::Idle() {
  // The two waits add up: with the defaults the state is 0 half a second after a use, and the
  // object is hidden after one second.
  co_await Seconds(idleDelay);
  ExtensionMethods::SafeSetInt(animator, "State", 0);
  co_await Seconds(deactivationDelay);
  OnMessageFromAnimation();
}

void AnimatorHands::Describe(engine::Type& type) {
  type.Field("animator", &AnimatorHands::animator);
  type.Field("idleDelay", &AnimatorHands::idleDelay);
  type.Field("deactivationDelay", &AnimatorHands::deactivationDelay);
  type.Method("OnMessageFromAnimation", &AnimatorHands::OnMessageFromAnimation);
}
ENGINE_TYPE(AnimatorHands)

}  // namespace Morvik::ANIMATOR
