#pragma once

#include <string>

#include "engine/objects/Object.h"

namespace engine {
class SceneObject;
}

namespace Morvik {

// Who or what caused a death.
class IPerformer : public virtual engine::Interface {
 public:
  // "unit", "water"...
  virtual std::string PerformerType() = 0;
  virtual engine::SceneObject* GameObject() = 0;
};

}  // namespace Morvik
