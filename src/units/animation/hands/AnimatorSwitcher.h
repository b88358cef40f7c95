#pragma once

#include <cstdint>
#include <string>

#include "core/messages/Subscriber.h"
#include "engine/scene/SceneObject.h"

namespace engine {
class Animator;
}  // namespace engine

namespace Morvik {

enum class WeaponClass : int32_t;

// On its message, shows its object and tells the animator which class of weapon is held.
class AnimatorSwitcher : public engine::Component, public Subscriber {
 public:
  Morvik::Message message = Morvik::Message::None;
  Ref<engine::Animator> animator;
  std::string weaponParameter = "WeaponClass";

  // Also takes the first animator here or below.
  void Init(Morvik::Message message, const std::string& weaponParameter);
  Morvik::Message Message() const { return message; }
  void SetMessage(Morvik::Message value) { message = value; }

  std::string Description() override { return object->name; }
  void Reaction(Morvik::Message message, const Params& parameters) override;

  static void Describe(engine::Type& type);

 protected:
  void WhenEnabled() override;
  void WhenDisabled() override;

 private:
  Routine WaitForAnimator(WeaponClass value);

  Routine animatorCoroutine_;
};

}  // namespace Morvik
