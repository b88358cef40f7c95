/*
 * Keeps the list of things to put back after an attempt and restores them in list order. An item
 * joins once, however often it is added, and may leave during a restoration, because that walks a
 * copy.
 */
#include "projects/traffic/launch/props/RestorableContainer.h"

#include <algorithm>

#include "engine/objects/Type.h"
#include "projects/traffic/launch/props/IRestorable.h"

namespace Morvik {

void RestorableContainer::AddItem(IRestorable* item) {
  if (std::find(items.begin(), items.end(), item) == items.end()) items.emplace_back(item);
}

void RestorableContainer::RemoveItem(IRestorable* item) { std::erase(items, item); }

void RestorableContainer::RestoreAllItems() {
  // One that is switched off by its own restoration leaves the list.
  for (IRestorable* item : std::vector(items)) {
    if (item) item->RestoreData();
  }
}

void RestorableContainer::Describe(engine::Type& type) { type.Field("items", &RestorableContainer::items); }
ENGINE_TYPE(RestorableContainer)

}  // namespace Morvik
