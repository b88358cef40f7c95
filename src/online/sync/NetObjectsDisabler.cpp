/*
 * Splits units into the player's own and all others, and switches their parts to match. Call it
 * once for a unit, when its controller is there: without one it does nothing, and each further
 * call adds another tag to the name.
 */
#include "online/sync/NetObjectsDisabler.h"

#include "engine/content/Layers.h"
#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"
#include "units/bots/IAI.h"
#include "units/controllers/IUnitController.h"

namespace Morvik {

void NetObjectsDisabler::Init() {
  auto* unitController = object->Get<IUnitController>();
  if (!unitController) return;
  IAI* brain = unitController->AI();
  // A unit with a brain counts as another's, even if its controller says that it is mine.
  const bool mine = unitController->IsMine() && !brain;
  const auto activate = [](const std::vector<Ref<engine::SceneObject>>& parts, bool active) {
    for (engine::SceneObject* part : parts) {
      if (part) part->SetActive(active);
    }
  };
  activate(mineObjects, mine);
  activate(otherObjects, !mine);
  // A project without the layer gives a negative number, and the unit then keeps its layer.
  if (const int32_t layer = engine::Layers::Find(mine ? "LocalPlayer" : "RemotePlayer"); layer >= 0)
    object->SetLayer(layer, true);
  object->name += mine ? "[MINE]" : brain && brain->Main() ? "[AI]" : "[REMOTE]";
}

void NetObjectsDisabler::Describe(engine::Type& type) {
  type.Field("mineObjects", &NetObjectsDisabler::mineObjects);
  type.Field("otherObjects", &NetObjectsDisabler::otherObjects);
}
ENGINE_TYPE(NetObjectsDisabler)

}  // namespace Morvik
