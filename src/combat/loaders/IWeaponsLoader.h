#pragma once

#include <string>

#include "core/services/IStatic.h"

namespace engine {
class SceneObject;
}

namespace Morvik {

class IWeaponsLoader : public virtual IStatic {
 public:
  // Makes a pick-up of it.
  virtual void PrepareModelToSpawn(engine::SceneObject* model) = 0;
  // Its template, or none.
  virtual engine::SceneObject* GetWeaponByName(const std::string& name) = 0;
};

}  // namespace Morvik
