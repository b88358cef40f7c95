/*
 * Shifts and enlarges the use zones of the listed doors once, by adding fixed amounts to the
 * centre and size of the collider that each DoorInitializer hands out.
 */
#include "projects/skelvane/map/doors/DoorAdjuster.h"

#include "engine/objects/Type.h"
#include "engine/physics/BoxCollider.h"
#include "projects/skelvane/map/doors/DoorInitializer.h"

namespace Morvik {

void DoorAdjuster::WhenStarted() { Start(AdjustLater()); }

Routine DoorAdjuster::AdjustLater() {
  // A door has no zone before its own start, hence the wait; one that still has none is skipped.
  co_await Seconds(1);
  for (DoorInitializer* door : doorsToAdjust) {
    engine::BoxCollider* zone = door ? door->TriggerCollider() : nullptr;
    if (!zone) continue;
    zone->SetCenter(zone->Center() + deltaCenter);
    zone->SetSize(zone->Size() + deltaScale);
  }
}

void DoorAdjuster::Describe(engine::Type& type) {
  type.Field("doorsToAdjust", &DoorAdjuster::doorsToAdjust);
  type.Field("deltaCenter", &DoorAdjuster::deltaCenter);
  type.Field("deltaScale", &DoorAdjuster::deltaScale);
}
ENGINE_TYPE(DoorAdjuster)

}  // namespace Morvik
