/*
 * Turns a use into a pick-up by the local unit and reports it as the last one. The base Use isn't
 * called, so neither the animator nor oneTime plays a part.
 */
#include "combat/highlights/InteractiveReactorWeapon.h"

#include "combat/interaction/LocalUnit.h"
#include "combat/pickups/IPickUpItem.h"
#include "core/debug/ColoredDebug.h"
#include "core/helpers/RichColor.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

IPickUpItem* InteractiveReactorWeapon::PickUpItem() {
  if (!pickUpItem_) pickUpItem_ = object->Get<IPickUpItem>();
  return pickUpItem_;
}

void InteractiveReactorWeapon::Use(int32_t playerId) {
  ColoredDebug::Log("[" + Name() + "] use!", this, RichColor::Green);
  if (IPickUpItem* item = PickUpItem()) {
    IUnitController* unit = LocalUnit::Current();
    // Without a unit, or when the item refuses, nothing is reported and the reactor stays
    // registered for another try.
    if (!unit || !item->Interact(unit)) return;
  }
  Report(playerId, true);
}

ENGINE_TYPE(InteractiveReactorWeapon)

}  // namespace Morvik
