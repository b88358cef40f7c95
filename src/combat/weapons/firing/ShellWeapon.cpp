/*
 * Sends a ShellRequest for each shot instead of hitting anything itself; GrenadeLauncher adds its
 * arc to the same Request().
 */
#include "combat/weapons/firing/ShellWeapon.h"

#include "core/messages/Message.h"
#include "data/stats/Settings.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

void ShellWeapon::Perform() {
  WeaponLogic::Perform();
  Event(Message::ShellRequest, Request());
}

Params ShellWeapon::Request() const {
  return {shellId,  performerId, Point()->Position(), Point()->Rotation(), target, AimingPoint(),
          settings, team};
}

}  // namespace Morvik
