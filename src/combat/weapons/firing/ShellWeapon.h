#pragma once

#include "combat/weapons/firing/WeaponLogic.h"

namespace Morvik {

// Asks for a shell, which then flies by itself.
class ShellWeapon : public WeaponLogic {
 public:
  void Perform() override;

 protected:
  // The payload of ShellRequest.
  Params Request() const;
};

}  // namespace Morvik
