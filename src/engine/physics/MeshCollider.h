#pragma once

#include "engine/physics/Collider3D.h"

namespace engine {

// A skin stretched round a mesh: its dents and holes are filled.
class MeshCollider : public Collider3D {
 public:
  engine::Mesh* Mesh() const;
  void SetMesh(engine::Mesh* mesh);

  Shape LocalShape() const override;

  static void Describe(engine::Type& type);

 private:
  Ref<engine::Mesh> mesh_;
};

}  // namespace engine
