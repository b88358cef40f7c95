#pragma once

#include "core/services/IStatic.h"

namespace engine {
class SceneObject;
}  // namespace engine

namespace Morvik {

enum class SpawnType : int32_t;

// Knows the templates of the things that can be picked up.
class IItemsDispatcher : public virtual IStatic {
 public:
  virtual engine::SceneObject* GetItemPrefab(SpawnType type) = 0;
};

}  // namespace Morvik
