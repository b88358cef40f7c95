#pragma once

#include <vector>

#include "core/services/IStatic.h"
#include "engine/objects/Ref.h"

namespace engine {
class SceneObject;
}  // namespace engine

namespace Morvik {

// Cuts crashed objects with the tag "Exploder" into flying pieces.
class IExploder : public virtual IStatic {
 public:
  virtual void ExplodeObjects(const std::vector<Ref<engine::SceneObject>>& objects) = 0;
};

}  // namespace Morvik
