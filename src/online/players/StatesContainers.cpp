/*
 * Finds the area for a network state, through a map built from the described list on the first
 * call. Once the map holds something, later changes to the list have no effect on it.
 */
#include "online/players/StatesContainers.h"

#include "engine/objects/Type.h"
#include "engine/ui/layout/Rectangle.h"

namespace Morvik {

engine::Rectangle* StatesContainers::GetContainer(PlayerNetworkState state) {
  if (byState_.empty()) {
    for (const StateContainer& container : containers)
      byState_.set(container.state, container.containerPlace);
  }
  const Link<engine::Rectangle>* found = byState_.find(state);
  // The default serves only states that are not listed. A listed state whose container is none
  // gives none.
  return found ? found->Get() : defaultContainer.Get();
}

void StateContainer::Describe(engine::Type& type) {
  type.Field("id", &StateContainer::id);
  type.Field("state", &StateContainer::state);
  type.Field("containerPlace", &StateContainer::containerPlace);
}

void StatesContainers::Describe(engine::Type& type) {
  type.Field("containers", &StatesContainers::containers);
  type.Field("defaultContainer", &StatesContainers::defaultContainer);
}
ENGINE_TYPE(StatesContainers)

}  // namespace Morvik
