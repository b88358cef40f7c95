/*
 * Wraps operations of WeaponLogic as IWeaponAction objects, so that the use of a weapon can be put
 * together from steps and run through Execute alone.
 */
#pragma once

#include "combat/weapons/firing/IWeaponAction.h"
#include "combat/weapons/firing/WeaponLogic.h"
#include "engine/objects/Object.h"
#include "engine/objects/Ref.h"

namespace Morvik {

// A step that is one operation of the weapon which holds it.
template <auto operation>
class WeaponAction : public engine::Object, public virtual IWeaponAction {
 public:
  explicit WeaponAction(WeaponLogic* weapon) : weapon_(weapon) {}

  // A virtual operation runs the override of the actual weapon. The weapon must still exist.
  void Execute() override { (weapon_.Get()->*operation)(); }

 private:
  Link<WeaponLogic> weapon_;
};

using WeaponUse = WeaponAction<&WeaponLogic::Perform>;
using WeaponUpdateTimer = WeaponAction<&WeaponLogic::UpdateTimer>;
using WeaponChangeCage = WeaponAction<&WeaponLogic::ChangeCage>;
using WeaponReload = WeaponAction<&WeaponLogic::Reload>;

}  // namespace Morvik
