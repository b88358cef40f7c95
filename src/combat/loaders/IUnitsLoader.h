#pragma once

#include <cstdint>

#include "core/services/IStatic.h"

namespace engine {
class SceneObject;
}

namespace Morvik {

// It tells UnitInstantiated [Transform] of the player's unit.
class IUnitsLoader : public virtual IStatic {
 public:
  // The id is the place of its template in the bundle. A bot is `isMine` on the client that runs it.
  virtual engine::SceneObject* Create(int32_t unitId, bool isMine, bool ai) = 0;
  // None when the level has no spawn point.
  virtual engine::SceneObject* GetRandomSpawn() = 0;
};

}  // namespace Morvik
