#pragma once

#include "combat/weapons/WeaponClass.h"
#include "units/models/ModelPoint.h"

namespace Morvik {

// Where a character holds weapons of one class.
class WeaponPoint : public ModelPoint {
 public:
  Morvik::WeaponClass weaponClass = WeaponClass::None;

  Morvik::WeaponClass WeaponClass() const { return weaponClass; }

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
