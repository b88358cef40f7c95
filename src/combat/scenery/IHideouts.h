#pragma once

#include "core/services/IStatic.h"

namespace engine {
class SceneObject;
}  // namespace engine

namespace Morvik {

class IHideoutSpawner;

// Puts cover on a map by chance.
class IHideouts : public virtual IStatic {
 public:
  virtual void AddSpawnerToGroup(IHideoutSpawner* spawner) = 0;
  // A new hideout at that place; none when its group is full, or the map has none of the size.
  virtual engine::SceneObject* Instantiate(IHideoutSpawner* spawner) = 0;
};

}  // namespace Morvik
