#pragma once

#include "combat/weapons/firing/WeaponLogic.h"

namespace Morvik {

// Hits at once what stands between its muzzle and the point at which the camera aims.
class RayWeapon : public WeaponLogic {
 public:
  void Perform() override;
};

}  // namespace Morvik
