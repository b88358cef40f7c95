#pragma once

#include <vector>

#include "engine/graphics/renderers/MeshRenderer.h"
#include "engine/maths/Matrix.h"

namespace engine {

class Transform;

// Shows a mesh whose vertices follow bones. Those without a bone follow its object.
class SkinnedRenderer : public MeshRenderer {
 public:
  Ref<Transform> rootBone;
  // One for each bone of the mesh, none where one is missing. Left empty, they are found by their names when
  // it is created: from `rootBone` down, or else from its object's parent.
  std::vector<Ref<Transform>> bones;

  // Finds the bones by their names, unless they are given. It does so by itself when it is created.
  void FindBones();
  // Leads the vertices of one of the mesh's bones (or of none: -1) into the world.
  Matrix Pose(int32_t bone) const;
  // A new mesh without bones in the present pose, in the frame of its object; none without a mesh.
  Mesh* Bake() const;

  static void Describe(engine::Type& type);

 protected:
  void WhenCreated() override;
};

}  // namespace engine
