#pragma once

#include <vector>

#include "combat/weapons/firing/ShellWeapon.h"
#include "engine/maths/Vector3.h"

namespace Morvik {

// Tells the arc of its grenade while it is readied, WeaponPrepared [points], and fires along it. An arc
// without points says that the shot won't come.
class GrenadeLauncher : public ShellWeapon {
 public:
  void Prepare() override;
  void CancelPrepare() override;
  void Perform() override;

 private:
  void Aim();

  std::vector<engine::Vector3> trajectory_ = std::vector<engine::Vector3>(12);
  bool isPrepared_ = false;  // for the next shot
};

}  // namespace Morvik
