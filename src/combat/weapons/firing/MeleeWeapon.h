#pragma once

#include "combat/weapons/firing/WeaponLogic.h"

namespace Morvik {

// Strikes every collider within its reach, also through walls. Its hits name the performer 0.
class MeleeWeapon : public WeaponLogic {
 public:
  void Perform() override;
};

}  // namespace Morvik
