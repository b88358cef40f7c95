#pragma once

#include <string>

#include "combat/weapons/WeaponClass.h"
#include "engine/objects/Object.h"
#include "engine/objects/Ref.h"

namespace engine {
class AnimatorController;
}

namespace Morvik {

// How a unit moves with a weapon of one class.
class WeaponAnimatorController : public engine::Object {
 public:
  std::string name;  // for authors only
  Ref<engine::AnimatorController> animatorController;
  WeaponClass weaponClass = WeaponClass::AssaultRifle;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
