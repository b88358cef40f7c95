/*
 * Pairs spawn types with scene objects and declares the service that answers the object for a
 * type; an entry starts with the type None and no object.
 */
#pragma once

#include <vector>

#include "core/services/StaticBehaviour.h"
#include "units/models/IItemsDispatcher.h"
#include "units/spawning/SpawnType.h"

namespace Morvik {

struct ItemsPrefabs {
  SpawnType type = SpawnType::None;
  Ref<engine::SceneObject> item;

  static void Describe(engine::Type& type);
};

class ItemsDispatcher : public StaticBehaviour, public virtual IItemsDispatcher {
 public:
  std::vector<ItemsPrefabs> items;  // of two with one type the first counts

  Morvik::StaticType StaticType() override { return StaticType::ItemsDispatcher; }
  engine::SceneObject* GetItemPrefab(SpawnType type) override;

  static void Describe(engine::Type& type);
};

}  // namespace Morvik
