#pragma once

#include <vector>

#include "engine/graphics/MeshRenderer.h"

namespace engine {

class Transform;

// Shows a mesh that follows bones. It is drawn stiff, in the place of its object.
class SkinnedRenderer : public MeshRenderer {
 public:
  Ref<Transform> rootBone;
  std::vector<Ref<Transform>> bones;  // none where one is missing

  static void Describe(engine::Type& type);
};

}  // namespace engine
