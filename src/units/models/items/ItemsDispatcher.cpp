/*
 * Looks up the scene object to use for a kind of spawn in an authored list.
 */
#include "units/models/items/ItemsDispatcher.h"

#include <algorithm>

#include "engine/objects/Type.h"
#include "engine/scene/SceneObject.h"

namespace Morvik {

engine::SceneObject* ItemsDispatcher::GetItemPrefab(SpawnType type) {
  const auto found = std::ranges::find(items, type, &ItemsPrefabs::type);
  // Of two entries for one type the first counts. Null can mean a missing entry or one without an
  // item.
  return found == items.end() ? nullptr : found->item.Get();
}

void ItemsPrefabs::Describe(engine::Type& type) {
  type.Field("type", &ItemsPrefabs::type);
  type.Field("item", &ItemsPrefabs::item);
}

void ItemsDispatcher::Describe(engine::Type& type) { type.Field("items", &ItemsDispatcher::items); }
ENGINE_TYPE(ItemsDispatcher)

}  // namespace Morvik
