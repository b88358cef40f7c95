#pragma once

#include "combat/loaders/GameObjectsLoader.h"

namespace engine {
class SceneObject;
}

namespace Morvik {

// Scatters bonuses, which turn on the spot until they are taken.
class BonusesLoader : public GameObjectsLoader {
 public:
  void PrepareModelToSpawn(engine::SceneObject* model) override;
};

}  // namespace Morvik
