/*
 * Writes the weapon class that comes with one chosen message into an integer parameter of an
 * animator. The component is subscribed only between WhenEnabled and WhenDisabled. Reaction shows
 * the object and leaves the writing to a routine, as the animator may not be initialized yet.
 */
#include "units/animation/hands/AnimatorSwitcher.h"

#include "combat/weapons/WeaponClass.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "core/services/StaticType.h"
#include "engine/animation/Animator.h"
#include "engine/objects/Log.h"
#include "engine/objects/Type.h"

namespace Morvik {

void AnimatorSwitcher::Init(Morvik::Message message, const std::string& weaponParameter) {
  this->message = message;
  this->weaponParameter = weaponParameter;
  animator = object->GetBelow<engine::Animator>();
}

void AnimatorSwitcher::WhenEnabled() { ExtensionsBase::AddSubscriber(StaticType::Entities, this); }

void AnimatorSwitcher::WhenDisabled() { ExtensionsBase::RemoveSubscriber(StaticType::Entities, this); }

void AnimatorSwitcher::Reaction(Morvik::Message message, const Params& parameters) {
  if (message != this->message) return;
  const auto weaponClass = parameters.Get<WeaponClass>();
  // A message without a class changes nothing, and a wait for an earlier class goes on.
  if (weaponClass == WeaponClass::None) return;
  object->SetActive(true);
  // The earlier wait has to end first, or its older class could still be written.
  animatorCoroutine_.Stop();
  Start(WaitForAnimator(weaponClass), &animatorCoroutine_);
}

Routine AnimatorSwitcher::WaitForAnimator(WeaponClass value) {
  // The animator can vanish during the wait, which ends the loop too, hence the second check
  // below. Even one that is ready at once gets its value only after a frame end.
  for (bool isInitialized = false; !isInitialized && animator;) {
    isInitialized = animator->IsInitialized();
    co_await FrameEnd();
  }
  if (!animator) co_return;
  const std::string owner =
      ExtensionMethods::GetName(transform->Parent() ? transform->Parent()->object : object);
  engine::Log::Info(
      ExtensionMethods::Color(owner + " set WeaponClass: " + engine::ToText(value), "lightblue"), this);
  animator->SetInt(weaponParameter, static_cast<int32_t>(value));
}

void AnimatorSwitcher::Describe(engine::Type& type) {
  type.Field("message", &AnimatorSwitcher::message);
  type.Field("animator", &AnimatorSwitcher::animator);
  type.Field("weaponParameter", &AnimatorSwitcher::weaponParameter);
}
ENGINE_TYPE(AnimatorSwitcher)

}  // namespace Morvik
