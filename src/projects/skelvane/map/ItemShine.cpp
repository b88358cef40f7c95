/*
 * Switches an item's shine on or off by whether the local unit's actor can take the item, asking
 * again at intervals.
 */
#include "projects/skelvane/map/ItemShine.h"

#include "combat/interaction/InteractiveSimpleBehaviour.h"
#include "combat/interaction/LocalUnit.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

void ItemShine::WhenEnabled() { Start(Watch()); }

Routine ItemShine::Watch() {
  for (;;) {
    IUnitController* unit = LocalUnit::Current();
    // Without a local unit or actor there is nobody to ask for, so the item shines.
    shine->SetActive(!unit || !unit->Actor() || item->GetAvailable(unit->Actor()));
    co_await Seconds(0.3f);
  }
}

void ItemShine::Describe(engine::Type& type) {
  type.Field("item", &ItemShine::item);
  type.Field("shine", &ItemShine::shine);
}
ENGINE_TYPE(ItemShine)

}  // namespace Morvik
